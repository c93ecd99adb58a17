using System.Net;

namespace Sixways.LocalServer;

/// <summary>How a <see cref="GameServer"/> is to run.</summary>
public sealed record ServerOptions
{
    /// <summary>Holds the accounts and the players' documents. One server at a time may use it.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The key that clients sign their commands with.</summary>
    public required string SignKey { private get; init; }

    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The one port of login server and game server; 0 lets the system give one.</summary>
    public int Port { get; init; }

    /// <summary>The packaged tables, unless others are given.</summary>
    public PackagedTables? Tables { get; init; }

    /// <summary>New players get a grown account.</summary>
    public bool StartAdvanced { get; init; }

    /// <summary>Clients may use the developers' console.</summary>
    public bool AllowConsole { get; init; }

    /// <summary>For tests: the latest commands can be looked up in <see cref="GameServer.Faults"/>.</summary>
    public bool KeepsCommands { get; init; }

    public int? Seed { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Whole hours east of UTC. The first start settles it for good: the day ends at that zone's midnight.</summary>
    public int TimeZone { get; init; } = (int)TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow).TotalHours;

    /// <summary>Gets each log line, on any thread. A line that can't be written is lost, and nothing else is.</summary>
    public Action<string> Log
    {
        get;
        init => field = line => Try(value, line);
    } = line => Try(text => Console.Error.WriteLine("[LocalServer] " + text), line);

    internal string Key => SignKey;

    /// <summary>Writes a line where it may be impossible to write.</summary>
    internal static void Try(Action<string> write, string line)
    {
        try
        {
            write(line);
        }
        catch (Exception)
        {
            // There is nowhere left to say so: the disk is full, or the terminal has gone.
        }
    }
}
