namespace Sixways.Rules;

/// <summary>Its holder strikes the bleeding deeper, while they themselves bear the mark that the row names.</summary>
internal sealed class PvpBleedEctraHarmBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    public void Deepen(PvpReactions blow)
    {
        PostEffect();
        if (!TargetPlayer.Holds((BuffType)Code))
            return;
        for (var hit = 0; hit < blow.Hits.Length; hit++)
            blow.Hits[hit] += (long)MathF.Floor(HurtValue * blow.Hits[hit]);
    }
}

/// <summary>Every hit that its holder deals heals them.</summary>
internal sealed class PvpCureDamageRateHpBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void WhenStriking(PvpReactions blow)
    {
        for (var hit = 0; hit < blow.Hits.Length && !blow.IsResisting && !TargetPlayer.IsDead(); hit++)
        {
            var amount = HurtType switch
            {
                HurtValueType.REAL => HurtValue,
                HurtValueType.PERCENT => HurtValue * blow.Hits[hit],
                _ => 0,
            };
            Heal(TargetPlayer, MathF.Floor(amount), damageIndex: hit);
        }
    }
}

/// <summary>Its holder is hurt by striking the hero who cast it. Another hero of the same name will do.</summary>
internal sealed class PvpHurtByItselfBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void WhenStriking(PvpReactions blow)
    {
        if (blow.Target.ID != TriggerPlayer.ID)
            return;
        PostEffect();
        PostHarm(TargetPlayer, (long)MathF.Floor(TargetPlayer.Attack.BaseValue * HurtValue));
    }
}
