namespace Sixways.Game.Battle;

/// <summary>One hit on some agents, before their own reductions.</summary>
/// <param name="damageBouns">The attacker's damage bonus has raised it.</param>
public sealed record AttackHit(
    IReadOnlyList<string> gpids, float hurtValue, SkillLevelEntity? skillEntity, string attackGpId,
    bool crit = false, bool damageBouns = false)
{
    /// <summary>The targets have taken it when this returns.</summary>
    public void Fire() => WQMsgDispatcher.FireMsg(SceneEvent.ON_ATTACK_HIT, this);
}

/// <summary>
/// A target's place among those of one hit. In a crowd only some show and sound it; the default, for no hit, does neither.
/// </summary>
public readonly record struct EnemyList(int Count, int Index)
{
    public bool IsHit => Count > 0;

    public bool ShowsEffect => IsHit && CalculateManager.IsPlaySoundAnfCreateEffect((Count, Index), isSound: false);

    public bool PlaysSound => IsHit && CalculateManager.IsPlaySoundAnfCreateEffect((Count, Index), isSound: true);
}
