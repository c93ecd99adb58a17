using System.Net.Sockets;

namespace Sixways.LocalServer;

/// <summary>The login server and the game server in one, running on threads of its own from construction until it is disposed.</summary>
public sealed class GameServer : IDisposable
{
    private static readonly TimeSpan CheckpointEvery = TimeSpan.FromSeconds(5), TickEvery = TimeSpan.FromSeconds(1);

    private readonly Listener commands;
    private readonly Listener downloads;
    private readonly Realm realm;
    private readonly Timer checkpoints, ticks;

    /// <exception cref="IOException">The data folder is in use by another server, or cannot be written.</exception>
    /// <exception cref="SocketException">The port is taken.</exception>
    public GameServer(ServerOptions options)
    {
        (Options, Faults) = (options, new(options.KeepsCommands));
        var log = new PeerLog(options.Log, options.Time);
        try
        {
            commands = new Listener(options.Address, options.Port, log);
            downloads = new Listener(options.Address, 0, log);
            realm = new Realm(options, downloads.Port);
        }
        catch
        {
            commands?.Dispose();
            downloads?.Dispose();
            throw;
        }
        commands.Serve((socket, stop) => new Connection(socket, realm, Faults, log) { KeyShown = () => commands.Trust(socket) }.Run(stop));
        downloads.Serve((socket, stop) => TableDownloads.Serve(socket, realm.Tables, stop));
        checkpoints = new Timer(_ => realm.Checkpoint(), null, CheckpointEvery, CheckpointEvery);
        // Whoever comes back after weeks looks at the splash meanwhile.
        ticks = new Timer(_ => realm.Tick(), null, TimeSpan.Zero, TickEvery);
    }

    public ServerOptions Options { get; }

    public string Host => Options.Address.ToString();

    public int Port => commands.Port;

    /// <summary>For tests: what the server has heard, and ways to make it misbehave.</summary>
    public Faults Faults { get; }

    /// <summary>Runs a line of the console, such as "give 10000 50", for a player; without an id, for the one who logged in last.</summary>
    public void Console(string line, string? playerId = null) => Change(player => DeveloperConsole.RunLine(player, line), playerId);

    /// <summary>Changes a player as a command would. The changes are stored, and pushed to the client.</summary>
    public void Change(Action<Player> change, string? playerId = null) => Read(player =>
    {
        change(player);
        return true;
    }, playerId);

    /// <summary>Looks at a player; JSON comes back as a copy.</summary>
    public T Read<T>(Func<Player, T> read, string? playerId = null) =>
        realm.Play(playerId, player => read(player) is var result && result is JsonValue json ? (T)(object)json.DeepCopy() : result);

    /// <summary>Stops as a killed process would: connections break, and nothing more is written.</summary>
    public void Kill()
    {
        checkpoints.Dispose();
        ticks.Dispose();
        realm.Dispose();
        commands.Dispose();
        downloads.Dispose();
    }

    public void Dispose()
    {
        realm.Checkpoint();
        Kill();
    }
}
