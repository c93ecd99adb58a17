namespace Sixways.Rules;

/// <summary>What a cast did to one target, hit by hit.</summary>
public sealed class PvpDamagePlayerInfo(PvpPlayerBase player, long damage, PvpSkillActionType outcome, int hits)
{
    public PvpPlayerBase Player => player;

    public long[] DamageValues { get; } = Enumerable.Repeat(damage, hits).ToArray();

    public PvpSkillActionType[] SkillActionTypes { get; } = Enumerable.Repeat(outcome, hits).ToArray();

    /// <summary>The target's health after the cast.</summary>
    public float CurHp { get; internal set; }
}
