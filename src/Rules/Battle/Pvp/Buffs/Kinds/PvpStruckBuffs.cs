/*
 * Changes or answers the hits of a cast before they cost the holder health. Every class overrides
 * WhenStruck, which either rewrites blow.Hits in place, so that whoever reads the array later sees
 * what is left, or heals the holder, or posts harm for the striker. Posted harm waits in
 * PendingEffects until PvpBuffManager.GetBuffFrames subtracts it, while Heal raises CurHp at once.
 * PvpBuffBase.Create runs Begin first; OnUpdate then ends a buff after its duration, unless the
 * class overrides that.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// A shield of an amount or of a share of its holder's attack. It knows no duration: it ends when the hit that broke it has landed.
/// </summary>
internal sealed class PvpAbsorbHarmBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    private float left;
    private float brokenFor;
    private float landing;
    private bool isBroken;

    internal override void OnUpdate(float seconds)
    {
        Pass(seconds);
        if (!isBroken)
            return;
        // Keeps the broken shield until its last hit arrives: with a landing of 0.5, End waits
        // until the frames since the break add up to 0.5 seconds.
        if (brokenFor >= landing)
            End();
        brokenFor += seconds;
    }

    internal override void WhenStruck(PvpReactions blow)
    {
        for (var hit = 0; hit < blow.Hits.Length && !blow.IsResisting; hit++)
        {
            var delay = blow.SecondsTo(hit);
            // A hit of zero, or one after the break, absorbs nothing and posts nothing.
            if (Absorb(blow.Hits[hit], delay) is not (> 0 and var absorbed))
                continue;
            blow.Hits[hit] -= (long)absorbed;
            Post(new()
            {
                Buff = this, Player = TargetPlayer, AttributeType = AttributeType.MaxHp, Value = (long)absorbed,
                SkillActionType = PvpSkillActionType.AbsorbHarm, DelayShowTime = delay,
            });
        }
    }

    protected override void Begin()
    {
        // Fixed once, so later changes of attack don't resize the shield. Without a valid type it
        // holds 0 and breaks at the first hit.
        left = HurtType switch
        {
            HurtValueType.REAL => HurtValue,
            HurtValueType.PERCENT => HurtValue * TargetPlayer.Attack.Value,
            _ => 0,
        };
        PostEffect();
        PostState(PvpSkillActionType.AbsorbHarm);
    }

    /// <summary>
    /// With 100 left, hits of 60, 50 and 30 lose 60, 40 and 0: the second breaks the shield and
    /// keeps 10, the third passes whole. A hit equal to what is left breaks it too.
    /// </summary>
    private float Absorb(float damage, float delay)
    {
        if (isBroken)
            return 0;
        if (damage < left)
        {
            left -= damage;
            return damage;
        }
        (isBroken, landing) = (true, delay);
        return left;
    }
}

/// <summary>Sends back a share of every hit; the holder is spared it.</summary>
internal sealed class PvpReboundHarmBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void WhenStruck(PvpReactions blow)
    {
        for (var hit = 0; hit < blow.Hits.Length; hit++)
        {
            // A share for either type: 0.3 of a hit of 105 is 31 after rounding down, and 74 stays
            // for the holder.
            var sentBack = HurtType == HurtValueType.NONE ? 0 : (long)MathF.Floor(HurtValue * blow.Hits[hit]);
            blow.Hits[hit] -= sentBack;
            if (sentBack > 0)
                PostState(PvpSkillActionType.ReboundHarm);
            PostHarm(blow.Caster, sentBack);
        }
    }

    protected override void Begin() => PostState(PvpSkillActionType.ReboundHarm);
}

/// <summary>Resists a number of hits. Dodged ones don't count.</summary>
internal sealed class PvpResistSkillHarmBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    private int resisted;

    public bool CanResist => resisted < (int)HurtValue;

    internal override void WhenStruck(PvpReactions blow)
    {
        for (var hit = 0; hit < blow.Hits.Length && CanResist; hit++)
        {
            if (blow.IsDodged(hit))
                continue;
            resisted++;
            // The last hit that counts ends the buff but is still zeroed below. With an amount of
            // 2, the third hit lands.
            if (!CanResist)
                End();
            blow.Hits[hit] = 0;
            PostState(PvpSkillActionType.ResistSkillHarm, delay: blow.SecondsTo(hit));
        }
    }

    protected override void Begin() => PostEffect();
}

/// <summary>Whoever strikes its holder is struck by the buff's caster, once for each cast. It never ends by time.</summary>
internal sealed class PvpCounterattackBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void OnUpdate(float seconds) => Pass(seconds);

    /// <summary>
    /// Doesn't look at the hits, so even a cast whose hits are all zero is answered.
    /// </summary>
    internal override void WhenStruck(PvpReactions blow) =>
        PostHarm(blow.Caster, (long)MathF.Floor(TriggerPlayer.Attack.BaseValue * HurtValue));
}

/// <summary>Every hit also heals its holder, before it costs health.</summary>
internal sealed class PvpCureHarmHpBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void WhenStruck(PvpReactions blow)
    {
        foreach (var damage in blow.Hits)
        {
            // The cap applies before the hit is subtracted, so a holder at full health gains
            // nothing.
            if (damage > 0 && !TargetPlayer.IsDead())
                Heal(TargetPlayer, MathF.Floor(HurtValue * damage));
        }
    }
}

/// <summary>No hit finds its holder.</summary>
internal sealed class PvpHidBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void OnUpdate(float seconds)
    {
        // The same test as in the base, which ends the buff in this very call, so the state's end
        // is posted just before the removal.
        if (CurTime > Row.Duration)
            PostState(PvpSkillActionType.Hid, isEnd: true);
        base.OnUpdate(seconds);
    }

    internal override void WhenStruck(PvpReactions blow)
    {
        for (var hit = 0; hit < blow.Hits.Length; hit++)
        {
            blow.Hits[hit] = 0;
            PostState(PvpSkillActionType.Miss, delay: blow.SecondsTo(hit));
        }
    }

    protected override void Begin()
    {
        PostEffect();
        PostState(PvpSkillActionType.Hid);
    }
}

/// <summary>Only normal attacks harm its holder.</summary>
internal sealed class PvpImmuneSkillBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void WhenStruck(PvpReactions blow)
    {
        // Clearing keeps the array's length: loops over the hits still run, but find zeros.
        if (blow.Cast.IsSkillAttack())
            Array.Clear(blow.Hits);
    }
}
