namespace Sixways.Rules;

/// <summary>
/// Lets the buffs of the target, then those of the caster, rewrite the hits of a cast before they cost health. A buff that ends meanwhile
/// gives its place in the list to the next, which is then passed over.
/// </summary>
internal sealed class PvpReactions(PvpSkillFrame cast, PvpDamagePlayerInfo result)
{
    public PvpSkillFrame Cast => cast;

    public PvpPlayerBase Caster => cast.AttackPlayer;

    public PvpPlayerBase Target => result.Player;

    public long[] Hits => result.DamageValues;

    /// <summary>A target that can still resist hits needs no shield, and feeds no leech. Asked once, before anything is used up.</summary>
    public bool IsResisting { get; } = result.Player.Buffs?.Exists(buff => buff is PvpResistSkillHarmBuff { CanResist: true }) == true;

    public bool IsDodged(int hit) => result.SkillActionTypes[hit] == PvpSkillActionType.Dodge;

    /// <summary>From the cast's start until the hit lands, if it does not have to fly.</summary>
    public float SecondsTo(int hit) => Cast.Entity.SkillReleaseTime + Cast.Entity.DamageCount[hit];

    public void Run()
    {
        for (var i = 0; i < Target.Buffs?.Count; i++)
            Target.Buffs[i].WhenStruck(this);
        for (var i = 0; i < Caster.Buffs?.Count; i++)
            Caster.Buffs[i].WhenStriking(this);
    }
}
