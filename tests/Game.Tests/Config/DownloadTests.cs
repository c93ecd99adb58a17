/*
 * Plays the config sync of a headless game against a raw TCP listener on the loopback address,
 * which replays queued byte arrays as HTTP answers. Offer queues the answers and returns the reply
 * that announces a table with its digest, Sync runs the download to its end, and HeartRate reloads
 * the settings to show which copy of the table now counts. Restart swaps the application but keeps
 * the data folder, so what is seen afterwards must come from disk. The test's thread and the one
 * that runs Serve share the queues and the event that holds a connection open.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Sixways.Game.Tests.Config;

public sealed class DownloadTests : IDisposable
{
    private const string Name = nameof(GameConfigValues);

    private readonly string dataPath = Directory.CreateTempSubdirectory("sixways-config-").FullName;
    /// <summary>
    /// Port 0 lets the system pick a free port; List reads the real one from LocalEndpoint, so the
    /// listener must have started by then.
    /// </summary>
    private readonly TcpListener web = new(IPAddress.Loopback, 0);
    private readonly ConcurrentQueue<byte[]> answers = [];
    private readonly ConcurrentQueue<string> requests = [];
    /// <summary>
    /// Set from the start, so the server closes each connection right after its answer. A test
    /// resets it to keep a download waiting for bytes that never come.
    /// </summary>
    private readonly ManualResetEventSlim mayHangUp = new(true);
    private Application app;

    /// <summary>
    /// The listener starts before the thread does: AcceptTcpClient throws InvalidOperationException
    /// on a listener that isn't started, and Serve would take that for the end of the test.
    /// </summary>
    public DownloadTests()
    {
        app = Application.Headless(dataPath: dataPath);
        web.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    private static ConfigFileManager Manager => ConfigFileManager.GetInstance();

    private static VeskDataConfigManager Registry => VeskDataConfigManager.GetInstance();

    private string[] Drafts => Directory.GetFiles(dataPath, "*.part", SearchOption.AllDirectories);

    /// <summary>
    /// The order matters: setting the event frees a server thread that still holds a connection,
    /// closing the listener then ends its loop, and the application is gone before its data folder
    /// is deleted.
    /// </summary>
    public void Dispose()
    {
        mayHangUp.Set();
        web.Dispose();
        app.Dispose();
        Directory.Delete(dataPath, recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyAChangedTableComesFromTheLocalServerAndOnlyOnce(bool isDebugMode)
    {
        using var tables = new ChangedTables().WithSetting("heartRate", "77");
        using var server = new TestServer(options => options with { Tables = tables.Tables });
        // This test alone takes its reply and its file from a TestServer; the local listener has
        // no part in it.
        var reply = server.Connect().Ask(NetProtocol.ON_SYNC_CONFIG_HTTP);
        PlatformMetaData.Instance.isDebugMode = isDebugMode;

        Assert.Equal([Name], Manager.GetDownloadList(reply).Select(file => file.ConfigId));
        Assert.True(Sync(reply));
        Restart();
        // Set again after the restart, so that the copy is read in the same mode in which it was
        // written.
        PlatformMetaData.Instance.isDebugMode = isDebugMode;
        Assert.Equal(77, HeartRate());
        Assert.Empty(Manager.GetDownloadList(reply));
        var copy = File.ReadAllBytes(VeskDataManager.GetInstance().GetConfigWritablePath(Name)!);
        // In debug mode the stored copy has the very bytes of the server's file; otherwise it is
        // stored in another form, yet gives the same 77.
        Assert.Equal(isDebugMode, copy.SequenceEqual(File.ReadAllBytes(tables.Tables.PathOf(Name))));

        // Without the downloads the packaged value is back, and the same reply lists the table as
        // missing once more.
        ConfigFileManager.DiscardDownloads();
        Assert.Equal(PackagedTables.Shipped.Settings.heartRate, HeartRate());
        Assert.Single(Manager.GetDownloadList(reply));
    }

    [Theory]
    [InlineData("404")]
    [InlineData("500")]
    [InlineData("short")]
    [InlineData("short without a length")]
    [InlineData("altered")]
    [InlineData("silent")]
    public void ThreeBadAnswersLeaveTheOldCopyAndTwoDoNoHarm(string kind)
    {
        Assert.True(Sync(Offer(1, Answer(Table(1)))));
        // Each answer is wrong in one way. The numbers send the right body under a bad status,
        // "short" breaks its own Content-Length by 100 bytes, "altered" is a whole table with
        // another digest, and "silent" closes without a byte. Without a length the end of the
        // connection looks like the end of the file, so just the content can betray the cut.
        var bad = kind switch
        {
            "short" => Answer(Table(2))[..^100],
            "short without a length" => [.. "HTTP/1.1 200 OK\r\n\r\n"u8, .. Table(2)[..^100]],
            "altered" => Answer(Table(3)),
            "silent" => [],
            _ => Answer(Table(2), kind),
        };

        Assert.False(Sync(Offer(2, bad, bad, bad)));
        // Table and registry must stay in step: a registry that already held the digest of table 2
        // would make the next sync pass over a file that never arrived.
        Assert.Equal((1, Digest(1)), (HeartRate(), Registry.GetConfig(Name)!.ConfigMD5));
        Assert.Empty(Drafts);
        // Two bad answers followed by a good one succeed, so one sync asks at least three times
        // for a file.
        Assert.True(Sync(Offer(2, bad, bad, Answer(Table(2)))));
        Assert.Equal(2, HeartRate());
        Assert.All(requests, head => Assert.StartsWith($"GET /{Name}.json ", head));
    }

    [Fact]
    public void AFullDiskFailsTheSyncAndKeepsTheOldCopy()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "This system has no device that is always full.");
        Assert.True(Sync(Offer(1, Answer(Table(1)))));
        // The download is written beside its target under this name. The first sync has left no
        // such file, or the link could not be created.
        var draft = VeskDataManager.GetInstance().GetConfigWritablePath(Name) + ".part";
        // Writes through the link reach a device that answers each with "no space left". The link
        // itself must be gone at the end, too, since Drafts would find it.
        File.CreateSymbolicLink(draft, "/dev/full");

        // The first try writes to the full device; the server has nothing for the others.
        Assert.False(Sync(Offer(2, Answer(Table(2)))));
        Assert.Equal(1, HeartRate());
        Assert.Empty(Drafts);
    }

    [Fact]
    public void AGameThatEndsInTheMiddleOfASyncFetchesWhatItCannotVouchFor()
    {
        Assert.True(Sync(Offer(1, Answer(Table(1)))));
        // From here the server keeps the connection open after its answer, so the client goes on
        // waiting for the last 100 bytes instead of seeing a failed try.
        mayHangUp.Reset();
        Manager.Run(Manager.Sync(Offer(2, Answer(Table(2))[..^100])));
        // Run isn't waited for; the application is driven just until part of the table is on disk,
        // which is the moment to end the game.
        app.Until(() => Drafts is [var draft] && new FileInfo(draft).Length > 0);
        Assert.Equal(1, HeartRate());
        Restart();
        mayHangUp.Set();
        // After the restart the copy of table 1 still counts as current, and the half draft has
        // not taken its place.
        Assert.Empty(Manager.GetDownloadList(Offer(1)));

        // This time the file is whole, but the registry is never saved; and the server goes back to its older table.
        var registry = VeskDataManager.GetInstance().GetConfigWritablePath("GameConfigConfigFile")!;
        // The registry on disk keeps digest 1 while the copy becomes table 2. Going by that digest
        // alone, the last sync would download nothing and the heart rate would be 2. The earlier
        // time makes the registry plainly older than the table.
        File.SetLastWriteTimeUtc(registry, DateTime.UtcNow.AddHours(-1));
        // Called for what it leaves behind, not for its result: DownLoadConfigFile gets a bare
        // name, so address and digest must be known from the list.
        Manager.GetDownloadList(Offer(2, Answer(Table(2))));
        var download = Manager.Run(Manager.DownLoadConfigFile(Name))!;
        app.Until(() => download.Done);
        Restart();
        Assert.True(Sync(Offer(1, Answer(Table(1)))));
        Assert.Equal(1, HeartRate());
    }

    [Fact]
    public void HostileNamesAndOtherLanguagesAreLeftOutAndAReplyWithoutAListFails()
    {
        LanguageManager.GetInstance().FetchLanguage();
        // The suffix is that of the language just fetched, so this table is wanted, while the one
        // for "_vn" belongs to another language.
        var own = $"GameConfigLanguage{LanguageManager.GetInstance().GetLanguageSuffix()}_99";
        string[] names =
            ["../VeskSession", "/etc/x", "a?b", "", "{0}", "GameConfigConfigFile", "GameConfigLanguage_vn_1", own, "Brand_New"];
        // The digest "x" fits no table, so a name is missing from the list because of the name
        // itself. A plain name that the game doesn't know still passes.
        Assert.Equal([own, "Brand_New"], Manager.GetDownloadList(List(names, "x")).Select(file => file.ConfigId));

        // A list without entries is a success with nothing to do; a reply without the
        // notification, or with one that has no data, is an error.
        Assert.True(Sync(List([], "")));
        Assert.False(Sync(JsonValue.Parse("""{"sc":0,"notifyList":[]}""")));
        Assert.False(Sync(JsonValue.Parse("""{"sc":0,"notifyList":[{"resCmd":50006}]}""")));
    }

    [Fact]
    public void ADamagedCopyIsPassedOverForThePackagedTable()
    {
        // The damaged file lies where a download would, ahead of the packaged table. A name that
        // has neither copy gives an empty table, not null.
        File.WriteAllText(VeskDataManager.GetInstance().GetConfigWritablePath(nameof(GameConfigHero))!, "not a table at all");
        Assert.Equal(PackagedTables.Shipped.Load<GameConfigHero>(), Tables.Load<GameConfigHero>());
        Assert.Empty(Tables.Load<GameConfigHero>("GameConfigNowhere").Root);
    }

    /// <summary>
    /// Init reads the table again; without it the value of an earlier load would be returned.
    /// </summary>
    private static int HeartRate()
    {
        GlobalConfig.Instance.Init();
        return GlobalConfig.Instance.heartRate;
    }

    /// <summary>
    /// The long description brings the table above 20,000 bytes, so an answer that lacks 100 is
    /// still nearly whole. One heart rate gives the same bytes each time, which lets Digest
    /// announce what Answer will send.
    /// </summary>
    private static byte[] Table(int heartRate) =>
        new GameConfigValues { Root = { new ValuesEntity { Key = "heartRate", Value = $"{heartRate}", Desc = new string('x', 20_000) } } }
            .ToByteArray();

    private static string Digest(int heartRate) => Convert.ToHexString(MD5.HashData(Table(heartRate)));

    /// <summary>
    /// The length is that of the whole body, so cutting the returned array makes the header promise
    /// more than arrives. Serve takes one request per connection, hence "close".
    /// </summary>
    private static byte[] Answer(byte[] body, string status = "200") =>
        [.. Encoding.ASCII.GetBytes($"HTTP/1.1 {status} X\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n"), .. body];

    /// <summary>
    /// Answers left from an earlier offer are dropped first. Once the queue is empty, further
    /// requests get no bytes at all.
    /// </summary>
    private JsonValue Offer(int heartRate, params byte[][] next)
    {
        answers.Clear();
        Array.ForEach(next, answers.Enqueue);
        return List([Name], Digest(heartRate));
    }

    /// <summary>
    /// All names share one digest. The address ends in a slash because the file name is put
    /// straight after it.
    /// </summary>
    private JsonValue List(string[] names, string digest)
    {
        var configs = JsonValue.Array(names.Select(name => new JsonValue { ["configId"] = name, ["configMD5"] = digest }));
        var data = new JsonValue { ["downloadUrl"] = $"http://{web.LocalEndpoint}/", ["configs"] = configs };
        return new JsonValue { ["notifyList"] = JsonValue.Array(new JsonValue { ["resCmd"] = 50006, ["data"] = data }) };
    }

    private bool Sync(JsonValue reply)
    {
        var sync = Manager.Run(Manager.Sync(reply))!;
        app.Until(() => sync.Done);
        return !Manager.IsError();
    }

    private void Restart()
    {
        app.Dispose();
        app = Application.Headless(dataPath: dataPath);
    }

    /// <summary>
    /// Handles one connection at a time: the request line is kept, the headers are read up to the
    /// blank line, and the next answer goes out as it stands.
    /// </summary>
    private void Serve()
    {
        try
        {
            while (true)
            {
                using var peer = web.AcceptTcpClient();
                var reader = new StreamReader(peer.GetStream());
                requests.Enqueue(reader.ReadLine() ?? "");
                while (reader.ReadLine() is not (null or ""))
                {
                }
                // A client may give up and close while the answer is being written; that must not
                // end the server thread, or later tries would find nobody.
                Record.Exception(() => peer.GetStream().Write(answers.TryDequeue(out var answer) ? answer : []));
                // The connection closes when the loop's body ends, so waiting here is what keeps
                // it open.
                mayHangUp.Wait();
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The test is over.
        }
    }
}
