using System.Diagnostics;
using System.Net.Sockets;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server;

public sealed class DurabilityTests : IDisposable
{
    private const int Item = 14001;

    private static readonly JsonValue GiveOne = new() { ["module"] = "addBag", ["type"] = Item, ["num"] = 1 };

    private readonly TestServer server = new();

    private string Journal => Path.Combine(server.Folder, "journal");

    public void Dispose() => server.Dispose();

    [Fact]
    public void ARepeatedCommandRunsOnceAndIsAnsweredOncePerConnection()
    {
        var bot = server.NewPlayer();
        var first = bot.Send(20000, GiveOne, "same");
        bot.Write(bot.Line(20000, GiveOne, "same"));
        bot.Do(NetProtocol.HEART);
        Assert.Empty(bot.Pushes);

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
        void SendAll() => Enumerable.Range(0, many).ToList().ForEach(number => bot.Send(20000, GiveOne, $"op{number}"));
        SendAll();
        foreach (var interrupt in (Action[])[() => { }, () => { server.Running.Dispose(); server.Restart(); }])
        {
            interrupt();
            bot.Dispose();
            bot.Pushes.Clear();
            SendAll();
            var counts = bot.Pushes.SelectMany(push => push.Notified(NetCall.ON_UPDATE_BAG_INFO)).ToList();
            Assert.All(counts, held => Assert.Equal(many, held.Find("type", Item).GetInt("num")));
            Assert.NotEmpty(counts);
        }
        Assert.Equal(many, bot.Count(Item));
    }

    [Fact]
    public void ALogThatCannotBeWrittenCostsOnlyItsLines()
    {
        using var mute = new TestServer(options => options with { Log = _ => throw new IOException("No space left on device") });
        var bot = mute.NewPlayer();
        var hostile = mute.Connect();
        hostile.Write("no command\n"u8);
        Assert.Null(hostile.Read());
        Directory.CreateDirectory(Path.Combine(mute.Folder, bot.PlayerId + ".json.new"));
        bot.Do(20000, GiveOne);
        mute.Running.Dispose();
        mute.Restart();
        bot.Dispose();
        Assert.Equal(1, bot.Count(Item));
    }

    [Fact]
    public void AJournalCutAtAnyByteHoldsTheWholeCommandOrNoneOfIt()
    {
        var bot = server.NewPlayer();
        server.Running.Dispose();
        var saved = Directory.GetFiles(server.Folder).ToDictionary(file => file, File.ReadAllBytes);
        byte[] journal;
        // A timed checkpoint may empty the journal under the test's hands.
        do
        {
            Restore([]);
            bot.Send(20000, GiveOne, "cut");
            server.Running.Kill();
        }
        while ((journal = File.ReadAllBytes(Journal)).Length == 0);

        foreach (var length in Enumerable.Range(0, journal.Length + 1).Where(at => at % 37 == 0 || at > journal.Length - 4))
        {
            Restore(journal[..length]);
            Assert.Equal(length == journal.Length ? 1 : 0, bot.Count(Item));
            bot.Send(20000, GiveOne, "cut");
            server.Restart();
            bot.Dispose();
            Assert.Equal(1, bot.Count(Item));
        }

        void Restore(byte[] lines)
        {
            server.Running.Kill();
            foreach (var (file, bytes) in saved)
                File.WriteAllBytes(file, file == Journal ? lines : bytes);
            server.Restart();
            bot.Dispose();
        }
    }

    [Fact]
    public void ADamagedWorldIsKeptAndBeginsAnew()
    {
        var bot = server.NewPlayer();
        server.Running.Dispose();
        var file = Path.Combine(server.Folder, "server.json");
        File.WriteAllText(file, """{"sections":{"clo""");
        server.Restart();

        Assert.Equal(bot.PlayerId, server.NewPlayer().PlayerId);
        Assert.Equal("""{"sections":{"clo""", File.ReadAllText(file + ".damaged"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADamagedDocumentIsKeptAndCostsOnlyItsOwnPlayer(bool hasChangesInTheJournal)
    {
        var (hurt, other) = (server.NewPlayer("one"), server.NewPlayer("two"));
        server.Running.Dispose();
        if (hasChangesInTheJournal)
        {
            server.Restart();
            hurt.Dispose();
            hurt.Do(20000, GiveOne);
            server.Running.Kill();
        }
        var file = Path.Combine(server.Folder, hurt.PlayerId + ".json");
        File.WriteAllText(file, """{"sections":{"gpId""");
        server.Restart();

        var fields = new JsonValue { ["loginId"] = hurt.LoginId, ["areaId"] = 1, ["heroId"] = 1000 };
        Assert.Equal(StatusCode.UnknownError, server.Connect("one").Send(NetProtocol.CREATE_USER_INFO, fields).GetInt("sc"));
        Assert.Equal(other.PlayerId, server.NewPlayer("two").PlayerId);
        server.Running.Dispose();
        Assert.Equal("""{"sections":{"gpId""", File.ReadAllText(file));
    }

    [Fact]
    public void ACheckpointThatCannotBeWrittenLosesNothing()
    {
        var bot = server.NewPlayer();
        var obstacle = Directory.CreateDirectory(Path.Combine(server.Folder, bot.PlayerId + ".json.new"));
        bot.Do(20000, GiveOne);
        server.Running.Dispose();
        Assert.NotEmpty(server.Log);

        obstacle.Delete();
        server.Restart();
        Assert.Equal(1, server.NewPlayer().Count(Item));
    }

    [Fact]
    public void ASecondServerDoesNotShareTheFolder() => Assert.Throws<IOException>(() => new GameServer(server.Running.Options));

    [Fact]
    public void AKilledProcessLosesNoCommandAndRunsNoneTwice()
    {
        server.Running.Kill();
        var (playerId, sent) = ("", 0);
        for (var life = 0; life < 3; life++)
        {
            using var process = Start(out var port);
            try
            {
                using var bot = new Bot(port, TestServer.DefaultKey, "device") { PlayerId = playerId };
                playerId = life == 0 ? bot.EnterAsGuest().PlayerId : playerId;
                for (var killAt = sent + 50; ; sent++)
                {
                    if (sent == killAt)
                        ThreadPool.QueueUserWorkItem(_ => process.Kill());
                    Assert.Equal(1, bot.Send(20000, GiveOne, $"op{sent}").BagChange(Item));
                }
            }
            catch (Exception error) when (error is IOException or SocketException)
            {
                // The command that was under way is sent again in the next life.
            }
            finally
            {
                process.Kill();
                process.WaitForExit();
            }
        }

        server.Restart();
        var last = server.Connect();
        last.PlayerId = playerId;
        last.Send(20000, GiveOne, $"op{sent}");
        Assert.InRange(sent, 150, int.MaxValue);
        Assert.Equal(sent + 1, last.Count(Item));
    }

    private Process Start(out int port)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "..", "..", "LocalServer", "current", "Sixways.LocalServer");
        string[] arguments = ["--data", server.Folder, "--sign-key", TestServer.DefaultKey, "--console", "on"];
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardInput = true };
        var process = Process.Start(start)!;
        port = int.Parse(process.StandardOutput.ReadLine()!.Split(':')[^1]);
        return process;
    }
}
