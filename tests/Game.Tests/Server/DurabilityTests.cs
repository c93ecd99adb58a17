/*
 * Checks that a player's progress outlives repeated commands, restarts, kills, full disks and
 * damaged, lost, swapped or old files. A Bot plays against a TestServer, the server is stopped or
 * its folder altered, and after a restart the item count, name or player id shows what was kept.
 * Disposing the running server ends it in peace and leaves the journal empty, while Kill leaves in
 * the journal what no document holds yet. Save, JournalOf and Restore build on that: they take the
 * files of a stopped server, record what one command adds to the journal, and lay both back. After
 * most restarts the bot is disposed too, so that its next command uses a new connection.
 */
using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server;

public sealed partial class DurabilityTests : IDisposable
{
    private const int Item = 14001, UsualKills = 4;

    /// <summary>
    /// Half is JSON that breaks off, and Holes has zero characters inside a string. OneDigit is no
    /// content at all but a mark that Damage compares with, to change one digit of the file as it
    /// stands.
    /// </summary>
    private const string Half = """{"sections":{"clo""", Holes = "{\"sections\":{\"clock\":\"\0\0\0\"}}", OneDigit = "one digit";

    /// <summary>
    /// Adds exactly one item each time it runs, so a count of 0 shows a lost command and 2 a
    /// doubled one.
    /// </summary>
    private static readonly JsonValue GiveOne = new() { ["module"] = "addBag", ["type"] = Item, ["num"] = 1 };

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the folder of
    /// another.
    /// </summary>
    private readonly TestServer server = new();

    private string Journal => Path.Combine(server.Folder, "journal");

    public void Dispose() => server.Dispose();

    [Fact]
    public void ARepeatedCommandRunsOnceAndIsAnsweredOncePerConnection()
    {
        var bot = server.NewPlayer();
        var first = bot.Send(20000, GiveOne, "same");
        // The same line goes out again under the same id. Pushes must still be empty after the
        // heartbeat, so the repeat brought nothing more on this connection.
        bot.Write(bot.Line(20000, GiveOne, "same"));
        bot.Do(NetProtocol.HEART);
        Assert.Empty(bot.Pushes);

        // On a new connection the repeat must bring the first answer again, whether the server ran
        // on, was restarted, or was stopped in peace first. The answer therefore has to be stored
        // along with the gain.
        foreach (var interrupt in (Action[])[() => { }, server.Restart, () => { server.Running.Dispose(); server.Restart(); }])
        {
            interrupt();
            bot.Dispose();
            Assert.Equal(first, bot.Send(20000, GiveOne, "same"));
        }
        Assert.Equal(1, bot.Count(Item));
    }

    [Fact]
    public void MoreCommandsThanAnswersAreKeptRunOnceAndTheirGainsAreToldAgain()
    {
        const int many = 200;
        var bot = server.NewPlayer();
        // Each round uses the ids op0 to op199 again, so three rounds send 600 commands but may
        // add only 200 items.
        void SendAll() => Enumerable.Range(0, many).ToList().ForEach(number => bot.Send(20000, GiveOne, $"op{number}"));
        SendAll();
        foreach (var interrupt in (Action[])[() => { }, () => { server.Running.Dispose(); server.Restart(); }])
        {
            interrupt();
            bot.Dispose();
            bot.Pushes.Clear();
            SendAll();
            // A repeat must tell the total held now, 200, and not the count at the time the
            // command first ran.
            var counts = bot.Pushes.SelectMany(push => push.Notified(NetCall.ON_UPDATE_BAG_INFO)).ToList();
            Assert.All(counts, held => Assert.Equal(many, held.Find("type", Item).GetInt("num")));
            // Assert.All passes on an empty list, so this makes sure that something was told at
            // all.
            Assert.NotEmpty(counts);
        }
        Assert.Equal(many, bot.Count(Item));
    }

    [Fact]
    public void ALogThatCannotBeWrittenCostsOnlyItsLines()
    {
        // Each line that this server logs throws, so whatever logs during the test also tries how
        // the server bears it.
        using var mute = new TestServer(options => options with { Log = _ => throw new IOException("No space left on device") });
        var bot = mute.NewPlayer();
        var hostile = mute.Connect();
        hostile.Write("no command\n"u8);
        Assert.Null(hostile.Read());
        // A folder under the name that the document's new version is written to makes that write
        // fail, which gives the server something to log.
        Directory.CreateDirectory(Path.Combine(mute.Folder, bot.PlayerId + ".json.new"));
        bot.Do(20000, GiveOne);
        mute.Running.Dispose();
        mute.Restart();
        bot.Dispose();
        Assert.Equal(1, bot.Count(Item));
    }

    [Fact]
    public void WhoeverPlaysWhileHisSavesAreDeletedIsSavedAnew()
    {
        var bot = server.NewPlayer();
        // The folder goes while the server runs, so the gift and the peaceful stop both have to do
        // without it.
        Directory.Delete(server.Folder, recursive: true);
        bot.Do(20000, GiveOne);
        server.Running.Dispose();
        server.Restart();
        bot.Dispose();
        Assert.Equal(1, bot.Count(Item));
        Assert.Contains("made anew", Assert.Single(server.Log));
    }

    [Fact]
    public void AJournalCutAtAnyByteHoldsTheWholeCommandOrNoneOfIt()
    {
        var bot = server.NewPlayer();
        var saved = Save();
        var journal = JournalOf(saved, bot, () => bot.Send(20000, GiveOne, "cut"));
        // Tries each 37th length and the last four. A journal of 100 bytes is cut at 0, 37, 74,
        // 97, 98, 99 and 100, so the loss of the final byte alone is covered.
        foreach (var length in Enumerable.Range(0, journal.Length + 1).Where(at => at % 37 == 0 || at > journal.Length - 4))
        {
            Restore(saved, bot, journal[..length]);
            // Only the full journal may count. One byte less and the command must be gone as a
            // whole.
            Assert.Equal(length == journal.Length ? 1 : 0, bot.Count(Item));
            // Sent under its old id, the command fills the gap after a cut and adds nothing after
            // the full journal, so both ways end at 1.
            bot.Send(20000, GiveOne, "cut");
            server.Restart();
            bot.Dispose();
            Assert.Equal(1, bot.Count(Item));
        }
    }

    /// <summary>A power cut may leave zeros in the middle of the journal, or what stood there before.</summary>
    [Theory]
    [InlineData("\0\0\0\0\0\0\0")]
    [InlineData("Forward")]
    public void ALostBlockOfTheJournalGetsIntoNoSave(string block)
    {
        var bot = server.NewPlayer();
        var (name, saved) = (bot.Data.GetString("name"), Save());
        var journal = JournalOf(saved, bot, () => bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Wayward" }));
        // Latin-1 turns each byte into one character and back, so nothing else changes. Both
        // blocks have the seven characters of "Wayward", which keeps the line's length, and
        // "Forward" even leaves it readable: only a checksum can tell.
        Restore(saved, bot, Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(journal).Replace("Wayward", block)));
        server.Running.Dispose();
        server.Restart();
        bot.Dispose();
        Assert.Equal(name, bot.EnterAsGuest().Data.GetString("name"));
        Assert.Contains("journal.damaged", Assert.Single(server.Log));
    }

    /// <summary>A backup of a running server may copy the journal first, and the documents after the next checkpoint.</summary>
    [Fact]
    public void AJournalThatIsOlderThanTheDocumentsTakesNothingBack()
    {
        var bot = server.NewPlayer();
        var journal = JournalOf(Save(), bot, () => bot.Do(20000, GiveOne));
        server.Restart();
        bot.Dispose();
        bot.Do(20000, GiveOne);
        // Save runs first and stops the server with both gifts in its documents. The journal laid
        // beside them knows only the first gift, so 1 would mean a step back and 3 a gift counted
        // twice.
        Restore(Save(), bot, journal);
        Assert.Equal(2, bot.Count(Item));
    }

    /// <summary>Older servers wrote no names into the files, and no checksums anywhere.</summary>
    [Fact]
    public void TheFilesOfAnOlderServerAreRead()
    {
        var bot = server.NewPlayer();
        var saved = Save();
        var journal = JournalOf(saved, bot, () => bot.Do(20000, GiveOne));
        // Empty files are passed over because Without insists on a match, and the journal is empty
        // after Save.
        foreach (var (file, bytes) in saved.Where(file => file.Value.Length > 0).ToList())
            saved[file] = Without("""(?<=^{)"checksum":"\w+","name":"\w+",""", bytes);
        Restore(saved, bot, Without("(?<=})[0-9a-f]+(?=\n)", journal));
        Assert.Equal(1, bot.Count(Item));
        Assert.Empty(server.Log);

        static byte[] Without(string pattern, byte[] file)
        {
            var text = Encoding.Latin1.GetString(file);
            // Without this check a changed file format would leave the pattern matching nothing,
            // and the test would pass on files of today's form.
            Assert.Matches(pattern, text);
            return Encoding.Latin1.GetBytes(Regex.Replace(text, pattern, ""));
        }
    }

    /// <summary>No text that a peer can send makes a file look damaged.</summary>
    [Fact]
    public void AZeroInAnAccountsNameSpoilsNoSave()
    {
        var bot = server.NewPlayer();
        server.Connect("hostile").Ask(NetProtocol.ON_THIRD_LOGIN, new() { ["account"] = "quick_\0", ["accountType"] = 105 }, "a\0b");
        server.Running.Dispose();
        server.Restart();
        Assert.Equal(bot.PlayerId, server.NewPlayer().PlayerId);
        Assert.Empty(server.Log);
    }

    [Theory]
    [InlineData("accounts", "server")]
    [InlineData("one", "two")]
    [InlineData("one", "accounts")]
    public void FilesThatHaveChangedPlacesCostNothing(string file, string other)
    {
        var players = new[] { "one", "two" }.ToDictionary(device => device, device => server.NewPlayer(device).PlayerId);
        server.Running.Dispose();
        // A device's name is turned into its player's id, while "accounts" and "server" are no
        // keys and stay as they are.
        var (path, otherPath) = (FileOf(players.GetValueOrDefault(file, file)), FileOf(players.GetValueOrDefault(other, other)));
        var content = File.ReadAllBytes(path);
        // Both files stay whole and only trade places, so their checksums still hold. The name
        // written inside is what gives them away, once for each file.
        File.Move(otherPath, path, overwrite: true);
        File.WriteAllBytes(otherPath, content);
        server.Restart();
        foreach (var (device, id) in players)
            Assert.Equal(id, server.NewPlayer(device).Data.GetString("gpId"));
        Assert.Equal(2, server.Log.Count);
    }

    /// <summary>
    /// Three files with five kinds of damage make 15 cases. PLAYER stands for an id that is known
    /// only once the test runs.
    /// </summary>
    public static TheoryData<string, string?> Damages =>
        [.. from file in (string[])["server", "accounts", "PLAYER"] from content in (string?[])[
            null, "", Holes, Half, OneDigit
        ] select (file, content)];

    /// <param name="content">Null for a file that has gone; one digit may have changed, which leaves it readable.</param>
    [Theory]
    [MemberData(nameof(Damages))]
    public void AFileThatIsDamagedOrGoneCostsNothing(string file, string? content)
    {
        var bot = server.NewPlayer();
        bot.Do(20000, GiveOne);
        // The peaceful stop empties the journal, so the gift cannot come back from there after the
        // damage.
        server.Running.Dispose();
        Damage(FileOf(file == "PLAYER" ? bot.PlayerId : file), content);
        server.Restart();

        Assert.Equal(bot.PlayerId, server.NewPlayer().PlayerId);
        Assert.Equal(1, server.NewPlayer().Count(Item));
        Assert.NotEmpty(server.Log);
    }

    [Theory]
    [InlineData("server")]
    [InlineData("accounts")]
    public void WhateverIsSharedBeginsAnewWhenItsCopyIsDamagedToo(string file)
    {
        var player = HonestCommands.NewPlayer(server);
        player.Console("grow 60");
        // Joining a guild ties the player to the shared documents that are about to be lost.
        server.Running.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.All(player.Turn)[0], player));
        PlayAll(player);
        server.Running.Dispose();
        Damage(FileOf(file), Half);
        Damage(FileOf(file) + ".copy", Half);
        server.Restart();

        var again = server.NewPlayer();
        // Without "server" the accounts still lead to the same player. Without "accounts" nothing
        // links the device to him, so a new player must appear.
        Assert.Equal(file == "server", player.PlayerId == again.PlayerId);
        PlayAll(again);
        again.Console("wait 700000");
        Assert.All(server.Log, line => Assert.Contains("damaged", line));
        Assert.Equal(Half, File.ReadAllText(FileOf(file) + ".damaged"));
    }

    /// <summary>A slip of the hand in an edited file may stop what happens by itself, and nobody's play.</summary>
    [Fact]
    public void AWorldWhoseClockCannotBeReadStillAnswers()
    {
        var bot = server.NewPlayer();
        server.Running.Dispose();
        // The text is sound JSON without a checksum, as older files are, so it is read and only
        // the clock's value is of no use.
        File.WriteAllText(FileOf("server"), """{"sections":{"clock":{"latest":"noon"}}}""");
        server.Restart();
        bot.Dispose();
        bot.Do(NetProtocol.HEART);
        Assert.NotEmpty(server.Log);
    }

    /// <summary>Whoever has played as another user of the system has damaged nothing.</summary>
    [Theory]
    [InlineData("server")]
    [InlineData("accounts")]
    public void WhatMayNotBeReadDoesNotBeginAnew(string file)
    {
        const string closed = "/proc/sys/net/ipv4/route/flush";
        Assert.SkipUnless(File.Exists(closed), "This system has no file that even its owner may not read.");
        server.NewPlayer();
        server.Running.Dispose();
        foreach (var path in (string[])[FileOf(file), FileOf(file) + ".copy"])
        {
            File.Delete(path);
            _ = File.CreateSymbolicLink(path, closed);
        }
        // A file that cannot be read may still be whole, so the server must refuse to start and
        // not replace it with an empty one.
        Assert.Throws<IOException>(server.Restart);
        Assert.False(File.Exists(FileOf(file) + ".damaged"));
    }

    /// <summary>Everything that a player can do, whether or not it is possible just now.</summary>
    private static void PlayAll(Bot player)
    {
        // The answers are not looked at, since many of these commands will be refused. Only the
        // console is left out.
        foreach (var command in HonestCommands.ByCode.Values.Where(command => command.Code != NetProtocol.CONSOLE_OPERATION))
            player.Send(command.Code, command.Json);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void ADamagedPlayerIsKeptAndCostsNobodyElse(bool hasChangesInTheJournal, bool isReadable)
    {
        // Opening this file works, but reading it from the start gives an input/output error.
        const string badSector = "/proc/self/mem";
        Assert.SkipUnless(isReadable || File.Exists(badSector), "This system has no file that gives an error of the disk.");
        var (hurt, other) = (server.NewPlayer("one"), server.NewPlayer("two"));
        hurt.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Hurt" });
        hurt.Console("grow 60");
        server.Running.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.All(player.Turn)[0], player), hurt.PlayerId);
        server.Running.Dispose();
        if (hasChangesInTheJournal)
        {
            server.Restart();
            hurt.Dispose();
            hurt.Do(20000, GiveOne);
            // Killed before a peaceful stop, the server leaves the gift in the journal, to be met
            // at the next start without a readable document to go with it.
            server.Running.Kill();
        }
        // For the unreadable case both files are deleted, because a link cannot be made where a
        // file stands.
        Damage(FileOf(hurt.PlayerId), isReadable ? Half : null);
        Damage(FileOf(hurt.PlayerId) + ".copy", isReadable ? Half : null);
        if (!isReadable)
            File.CreateSymbolicLink(FileOf(hurt.PlayerId), badSector);
        server.Restart();

        var fields = new JsonValue { ["loginId"] = hurt.LoginId, ["areaId"] = 1, ["heroId"] = 1000 };
        // The owner has to be told of the damage. A new character here would take the place of the
        // old save.
        Assert.Equal(Refused.SaveDamaged, server.Connect("one").Send(NetProtocol.CREATE_USER_INFO, fields).GetInt("sc"));
        // Ladders, guilds and wars go on without him.
        var next = server.NewPlayer("two");
        Assert.Equal(other.PlayerId, next.PlayerId);
        next.Console("wait 700000");
        Assert.All(server.Log, line => Assert.Contains("damaged", line));
        server.Running.Dispose();
        // LinkTarget is null for an ordinary file, whose text is compared then. For the link its
        // target is enough, and nothing tries to read it.
        Assert.Equal(isReadable ? Half : badSector,
            new FileInfo(FileOf(hurt.PlayerId)).LinkTarget ?? File.ReadAllText(FileOf(hurt.PlayerId)));
    }

    [Fact]
    public void ACheckpointThatCannotBeWrittenLosesNothing()
    {
        var bot = server.NewPlayer();
        var obstacle = Directory.CreateDirectory(Path.Combine(server.Folder, bot.PlayerId + ".json.new"));
        bot.Do(20000, GiveOne);
        // The final checkpoint fails on the obstacle, so the gift has to stay in the journal until
        // the next start.
        server.Running.Dispose();
        Assert.NotEmpty(server.Log);

        obstacle.Delete();
        server.Restart();
        Assert.Equal(1, server.NewPlayer().Count(Item));
    }

    /// <summary>A pipe that is full, and that nobody empties, stands in for a disk that takes its time.</summary>
    [Fact]
    public void ASlowDiskHoldsUpNobodyAndKeepsWhatComesMeanwhile()
    {
        const int longestWait = 10_000;
        var bot = server.NewPlayer();
        // The name has 131072 characters, twice the 65536 bytes that a Linux pipe holds by
        // default, so the document cannot slip into the pipe at once.
        server.Running.Change(player => player[Profile.Name] = JsonValue.Text(new string('x', 1 << 17)));
        var pipe = FileOf(bot.PlayerId) + ".copy.new";
        Run("mkfifo", pipe);
        using var isAnswered = new ManualResetEvent(false);
        // Dispose gets stuck at the pipe until somebody reads it, so it needs a thread of its own.
        var ending = new Thread(server.Running.Dispose);
        var disk = new Thread(() =>
        {
            // The time limit empties the pipe even if no answer comes, so a failing test does not
            // hang.
            isAnswered.WaitOne(longestWait);
            Run("cp", pipe, "/dev/null");
        });
        ending.Start();
        // The document appears before its copy is written, which shows that the checkpoint is
        // under way.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(FileOf(bot.PlayerId)), longestWait));
        disk.Start();

        bot.Do(20000, GiveOne);
        // Dispose must still be running here, or the command was not answered during the slow
        // write.
        Assert.True(ending.IsAlive);
        isAnswered.Set();
        ending.Join();
        server.Restart();
        Assert.Equal(1, server.NewPlayer().Count(Item));

        static void Run(string program, params string[] arguments) => Process.Start(program, arguments).WaitForExit();
    }

    [Fact]
    public void ASecondServerDoesNotShareTheFolder() => Assert.Throws<IOException>(() => new GameServer(server.Running.Options));

    /// <summary>KILLS=1000 kills the server that often.</summary>
    [Fact]
    public void AKilledServerHoldsWhatItHasConfirmedAndNothingTwice()
    {
        // Two servers cannot share a folder, so this one has to let go before the Survivor takes
        // it over.
        server.Running.Kill();
        // A missing or unreadable KILLS gives 4. The number is also the seed, so the same number
        // of lives starts from the same seed.
        var lives = int.TryParse(Environment.GetEnvironmentVariable("KILLS"), out var asked) ? asked : UsualKills;
        using var survivor = new Survivor(server.Folder, seed: lives);
        survivor.Live(lives);
        Assert.Empty(survivor.Log);
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"{survivor.Deaths} kills, {survivor.Confirmed} commands confirmed, {survivor.SentAgain} sent again.");
    }

    /// <summary>Stops the server in peace. Its journal is empty then.</summary>
    private Dictionary<string, byte[]> Save()
    {
        // The keys are full paths, which lets Restore write each file back and recognise the
        // journal among them.
        server.Running.Dispose();
        return Directory.GetFiles(server.Folder).ToDictionary(file => file, File.ReadAllBytes);
    }

    private void Restore(Dictionary<string, byte[]> saved, Bot bot, byte[] journal)
    {
        // Killing comes first, so that no checkpoint overwrites what is restored. Files that are
        // not in the saved set stay in the folder.
        server.Running.Kill();
        foreach (var (file, bytes) in saved)
            File.WriteAllBytes(file, file == Journal ? journal : bytes);
        server.Restart();
        bot.Dispose();
    }

    /// <summary>What a command writes into the journal before the server is killed.</summary>
    private byte[] JournalOf(Dictionary<string, byte[]> saved, Bot bot, Action command)
    {
        // Returns with the server killed, so the caller has to restart it. The command must write
        // something, or the loop never ends.
        byte[] journal;
        // A timed checkpoint may empty the journal under the test's hands.
        do
        {
            Restore(saved, bot, []);
            // The first command on a connection is followed by news, which may store something too.
            bot.Do(NetProtocol.HEART);
            command();
            server.Running.Kill();
        }
        while ((journal = File.ReadAllBytes(Journal)).Length == 0);
        return journal;
    }

    private string FileOf(string document) => Path.Combine(server.Folder, document + ".json");

    private static void Damage(string file, string? content)
    {
        // Takes the last digit from 1 to 8 and makes it a 9, so the value surely changes:
        // {"num":120} becomes {"num":190}.
        if (content == OneDigit)
            File.WriteAllText(file, LastDigit().Replace(File.ReadAllText(file), "9"));
        else if (content == null)
            File.Delete(file);
        else
            File.WriteAllText(file, content);
    }

    [GeneratedRegex("[1-8](?=[^1-8]*$)")]
    private static partial Regex LastDigit();
}
