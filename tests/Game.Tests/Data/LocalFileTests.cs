/*
 * Checks what the game writes to disk and reads back: records and notes through VeskDataManager,
 * raw saves, zip archives, and the checksum, scrambler and cipher helpers. Most tests write below
 * Application.DataPath, then look at the files themselves as well as at what the loader returns.
 * Failing writes must leave the old content in place, damaged downloads must fall back to the
 * packaged table, and names that lead out of their folder must be refused.
 */
using System.IO.Compression;

namespace Sixways.Game.Tests.Data;

public sealed class LocalFileTests : HeadlessTest
{
    private const string Form = VeskDataManager.DATA_LOG_FORMAT;

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    private static string Root => Application.DataPath;

    [Theory]
    [InlineData(false, "Note.wqs", "0acdasiCSK4=")]
    [InlineData(true, "Note.json", "hello")]
    public void FilesAreExactToTheByteAndAllThreeFormsComeBack(bool debugBuild, string file, string content)
    {
        // The flag is set before the first write because it decides both the extension and the
        // content: plain text in .json for a debug build, an encoded form in .wqs otherwise.
        PlatformMetaData.Instance.isDebugMode = debugBuild;
        // Each ü takes two bytes in UTF-8, so the text has 5,000 characters but 10,000 bytes, and
        // a length counted in characters would cut the record.
        var record = new VeskApplicationEntity { UniqueId = new string('ü', 5000) };
        Files.WriteData("Note", "hello", Form, VeskDataType.Text);
        Files.WriteData("Record", record, Form);
        Files.WriteData("List", new List<int> { 1, 2 }, Form, VeskDataType.JSON);

        Assert.Equal(content, File.ReadAllText($"{Root}/DataLog/{file}"));
        Assert.Equal("hello", Files.LoadData<string>("Note", Form, VeskDataType.Text));
        Assert.Equal(record, Files.LoadData("Record", VeskApplicationEntity.Parser, Form));
        Assert.Equal([1, 2], Files.LoadData<List<int>>("List", Form, VeskDataType.JSON));
    }

    [Fact]
    public void ARecordIsRememberedAfterARestart()
    {
        var folder = Directory.CreateTempSubdirectory("sixways-");
        // Both restarts get the same folder, so the language can only come from what the first run
        // saved. The last one, without it, comes before the folder is deleted.
        Restart(folder.FullName);
        LanguageManager.GetInstance().SetLanguage("_tw");
        Restart(folder.FullName);
        Assert.Equal("_tw", ApplicationManager.GetInstance().GetLanguage());
        Restart();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void ARecordOfAnotherVersionLosesTheFieldsThatThisOneDoesNotKnow()
    {
        // The two record types share a place for their first text, so LoginId comes back as
        // UniqueId, while the music flag has no counterpart and must leave no trace that makes the
        // records unequal.
        Files.WriteData("Session", new VeskSessionEntity { LoginId = "me", IsMusicOn = true }, Form);

        var read = Files.LoadData("Session", VeskApplicationEntity.Parser, Form);

        Assert.Equal(new VeskApplicationEntity { UniqueId = "me" }, read);
    }

    [Fact]
    public void TheOldRecordStaysWhileAWriteRunsAndAfterItFails()
    {
        Files.WriteData("Note", "old", Form, VeskDataType.Text);
        string? meanwhile = null;
        // The sequence is lazy, so its code runs in the middle of the write: number 90,000 reads
        // the note as it stands at that moment, and 90,001 throws.
        var failing = Enumerable.Range(0, 99_999).Select(number =>
        {
            meanwhile = number == 90_000 ? Files.LoadData<string>("Note", Form, VeskDataType.Text) : meanwhile;
            return number > 90_000 ? throw new IOException("disk full") : number;
        });

        Assert.False(Files.WriteData("Note", failing, Form, VeskDataType.JSON));
        Assert.Equal(("old", "old"), (meanwhile, Files.LoadData<string>("Note", Form, VeskDataType.Text)));
        // One file in the folder means that the failed write left no half-finished file beside the
        // old note.
        Assert.Single(Directory.GetFiles(Root + "/DataLog"));
        ExpectErrors("[VeskUtility] Write file");
    }

    [Theory]
    [InlineData("")]
    [InlineData("                \n")]
    [InlineData("0ac")]
    [InlineData("no cipher text at all!")]
    [InlineData("AAAAAAAAAAAAAAAA")]
    public void ADamagedDownloadGivesWayToThePackagedTable(string content)
    {
        // The damaged text lies where a downloaded table would lie. Loading must neither throw nor
        // return an empty table, but go on to the packaged one.
        File.WriteAllText(Files.GetConfigWritablePath("GameConfigHero")!, content);
        Assert.NotEmpty(Files.LoadData("GameConfigHero", GameConfigHero.Parser, VeskDataManager.CONFIG_FILE_FORMAT)!.Root);
    }

    [Theory]
    [InlineData("../DataLog/VeskSession")]
    [InlineData("../../outside")]
    [InlineData("/etc/outside")]
    [InlineData(@"..\outside")]
    public void NamesThatLeaveTheirFolderAreRefused(string name)
    {
        Assert.Null(Files.GetConfigWritablePath(name));
        Assert.False(Files.WriteData(name, "text", Form, VeskDataType.Text));
        // The empty root shows that the refusal comes before any folder or file is made.
        Assert.Empty(Directory.GetFileSystemEntries(Root));
    }

    [Fact]
    public void SavedBytesStayWhenTheirRewriteFails()
    {
        Assert.True(WQAndroidFileUtility.SaveData("saves/slot", [1]));
        Assert.True(WQAndroidFileUtility.SaveData("saves/slot", [2]));
        // A folder under the name of the draft keeps a file of that name from being opened, so the
        // third save fails before it reaches the slot.
        Directory.CreateDirectory(Root + "/saves/slot.draft");

        Assert.False(WQAndroidFileUtility.SaveData("saves/slot", [3]));
        Assert.False(WQAndroidFileUtility.SaveData("../slot", [3]));
        Assert.Equal([2], File.ReadAllBytes(WQAndroidFileUtility.GetPersistentFile("saves/slot")!));
    }

    [Fact]
    public void ArchivesKeepTheirNamesAndStayInTheirFolder()
    {
        // Root is an absolute path and occurs twice in this one. Cutting it out wherever it
        // occurs, instead of only at the front, would lose the inner part of the name.
        WholeFile.Replace($"{Root}/res{Root}/res/b.txt", [1]);
        new FileZipCompress().PackFiles(Root + "/", Root + "/res");
        using (var archive = ZipFile.Open(Root + "/data.zip", ZipArchiveMode.Update))
            archive.CreateEntry("../escaped.txt");

        List<(int, int)> progress = [];
        // The archive has two entries, but only the first is unpacked and reported, hence the
        // single progress of 1 out of 2. The other would land beside the out folder.
        new FileZipUnZip().UnpackFiles(File.ReadAllBytes(Root + "/data.zip"), Root + "/out", (done, all) => progress.Add((done, all)));
        Assert.Equal([1], File.ReadAllBytes($"{Root}/out{Root}/res/b.txt"));
        Assert.False(File.Exists(Root + "/escaped.txt"));
        Assert.Equal([(1, 2)], progress);
    }

    [Fact]
    public void ChecksumScramblerAndCipherHold()
    {
        var digits = "123456789"u8.ToArray();
        FileReadWrite.Instance.WriteAllBytes(Root + "/scrambled", digits, isEncrypt: true);
        Assert.Throws<ArgumentOutOfRangeException>(() => new ByteArrEncryptDecrypt().Encode(digits, 4, [1], 0, 8));
        // This is the well-known check value of CRC-32 for the digits 1 to 9.
        Assert.Equal(0xCBF43926, Crc32.GetStreamCRC32(new MemoryStream(digits)));
        Assert.NotEqual(digits, FileReadWrite.Instance.ReadAllBytes(Root + "/scrambled", isDecrypt: false));
        Assert.Equal(digits, FileReadWrite.Instance.ReadAllBytes(Root + "/scrambled", isDecrypt: true));
        Assert.Equal(digits, AESHelper.AESDecrypt(AESHelper.AESEncrypt(digits)));
    }
}
