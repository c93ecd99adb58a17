namespace Sixways.Protocol;

/// <summary>The lines that are no documents.</summary>
public static class WireWords
{
    /// <summary>The client's heartbeat; it travels plain.</summary>
    public const string Heartbeat = "H";

    /// <summary>The answer to a heartbeat; it travels compressed.</summary>
    public const string HeartbeatAnswer = "R";

    /// <summary>How a battle frame begins; it travels plain.</summary>
    public const string BattleFrame = "F&";
}
