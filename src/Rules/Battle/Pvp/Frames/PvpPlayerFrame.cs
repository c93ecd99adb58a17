namespace Sixways.Rules;

/// <summary>What the units of one camp did in one logic frame.</summary>
public sealed class PvpPlayerFrame(int units)
{
    /// <summary>By the units' <see cref="PvpPlayerBase.UUID"/>: first what buffs did, the newest first, then at most one action.</summary>
    public Dictionary<string, List<PvpBattleFrame>> PlayerList { get; } = new(units);
}
