using System.Collections.Concurrent;
using System.Net.Sockets;
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Support;

/// <summary>
/// The real local server on a free port with a data folder of its own, the console open, fixed luck, and a clock that stands at a
/// quiet hour of a Wednesday, with no boss and no meal, until the test moves it.
/// </summary>
public sealed class TestServer : IDisposable
{
    public const string DefaultKey = "test-key";
    public const long Noon = 1_767_787_200, Start = Noon + 3 * 3600;

    private readonly List<Bot> bots = [];

    public TestServer(Func<ServerOptions, ServerOptions>? adjust = null, string signKey = DefaultKey)
    {
        SignKey = signKey;
        var options = new ServerOptions
        {
            DataFolder = Directory.CreateTempSubdirectory("sixways-server-").FullName,
            SignKey = signKey,
            AllowConsole = true,
            KeepsCommands = true,
            Seed = 1,
            TimeZone = 0,
            Time = new StandingClock(Start),
            Log = Log.Enqueue,
        };
        Running = new GameServer(adjust?.Invoke(options) ?? options);
    }

    public GameServer Running { get; private set; }

    public string SignKey { get; }

    public int Port => Running.Port;

    public Faults Faults => Running.Faults;

    public string Folder => Running.Options.DataFolder;

    public ConcurrentQueue<string> Log { get; } = [];

    /// <summary>A client that has not logged in.</summary>
    public Bot Connect(string device = "device")
    {
        var bot = new Bot(Port, SignKey, device);
        bots.Add(bot);
        return bot;
    }

    /// <summary>A guest with a new role, logged in.</summary>
    public Bot NewPlayer(string device = "device") => Connect(device).EnterAsGuest();

    /// <summary>Makes a player so strong that any damage to a boss is believed, until the next login.</summary>
    public void Arm(Bot bot) => Running.Change(
        player => player[LocalServer.Lord.Record]["battleProp"].Find("attr", (int)AttributeType.Attack)!["value"] = int.MaxValue,
        bot.PlayerId);

    /// <summary>Kills the server, if it still runs, and starts it again with the same folder and port.</summary>
    public void Restart() => Restart(options => options);

    public void Restart(Func<ServerOptions, ServerOptions> adjust)
    {
        Running.Kill();
        Running = Reopen(adjust(Running.Options with { Port = Port }));
    }

    /// <summary>Nobody runs the game for so many seconds.</summary>
    public void StayOff(long seconds) =>
        Restart(options => options with { Time = new StandingClock(options.Time.GetUtcNow().ToUnixTimeSeconds() + seconds) });

    /// <summary>The machine sleeps for so many seconds, with the server and the games open.</summary>
    public void Sleep(long seconds) => ((StandingClock)Running.Options.Time).Slept += seconds;

    public void Dispose()
    {
        bots.ForEach(bot => bot.Dispose());
        Running.Kill();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>On a busy machine somebody else's connection may stand on the port for a moment.</summary>
    private static GameServer Reopen(ServerOptions options)
    {
        for (var patience = 50; ; patience--)
        {
            try
            {
                return new GameServer(options);
            }
            catch (SocketException) when (patience > 0)
            {
                Thread.Sleep(100);
            }
        }
    }

    private sealed class StandingClock(long seconds) : TimeProvider
    {
        public long Slept { get; set; }

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(seconds + Slept);
    }
}
