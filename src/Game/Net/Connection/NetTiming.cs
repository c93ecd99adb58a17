namespace Sixways.Game.Net;

/// <summary>How long the network waits for what, in milliseconds.</summary>
public sealed record NetTiming
{
    /// <summary>For a connection to open, a line to be taken, and a blocking command to be answered.</summary>
    public int TimeOut { get; init; } = 10_000;

    public int ShortConnectTimeOut { get; init; } = 15_000;

    public int ShortReplyTimeOut { get; init; } = 30_000;

    public int HeartbeatInterval { get; init; } = 30_000;

    /// <summary>How long one attempt goes on knocking at a closed port: four of them outlast the restart of a server.</summary>
    public int Patience { get; init; } = 2_500;

    /// <summary>The least time between two rebuilt connections, so that a server which hangs up at once is not hammered.</summary>
    public int RebuildPause { get; init; } = 1_000;

    /// <summary>Holds for the connections that are opened from now on.</summary>
    public static NetTiming Current { get; set; } = new();
}
