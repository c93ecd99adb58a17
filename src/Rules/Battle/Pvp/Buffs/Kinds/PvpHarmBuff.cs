namespace Sixways.Rules;

/// <summary>Harm of an amount or of a share of the holder's health, at most a multiple of the caster's attack.</summary>
internal class PvpHarmBuff(PvpBuffGift gift) : PvpRepeatedBuff(gift, values: 3)
{
    private readonly float mostHarm = gift.Row.HurtValue.Count >= 3 ? gift.Caster.Attack.Value * (float)gift.Row.HurtValue[2] : 0;

    protected virtual float ShownInterval => 0;

    protected override void Act()
    {
        if (Row.HurtValue.Count >= 3)
            Harm();
    }

    protected void Harm()
    {
        if (TargetPlayer.IsDead())
            return;
        PostEffect();
        var wanted = HurtType switch
        {
            HurtValueType.REAL => HurtValue,
            HurtValueType.PERCENT => TargetPlayer.MaxHp * HurtValue,
            _ => 0,
        };
        var harm = (long)MathF.Min(MathF.Floor(wanted), mostHarm);
        PostHarm(TargetPlayer, harm, ShownInterval);
        Battle.Damage.Add(TriggerPlayer, harm);
    }
}

/// <summary>Fire, poison and wounds: without an interval they harm in every frame.</summary>
internal sealed class PvpBurnBuff(PvpBuffGift gift) : PvpHarmBuff(gift)
{
    protected override bool IsRepeated => true;

    protected override float ShownInterval => Row.HurtInterval;

    /// <summary>Every open wound lets whoever is out for blood strike deeper.</summary>
    internal override void WhenStruck(PvpReactions blow)
    {
        if (BuffType != BuffType.Bleed || blow.Caster.Buffs is not { } ofCaster)
            return;
        foreach (var thirst in ofCaster.OfType<PvpBleedEctraHarmBuff>())
            thirst.Deepen(blow);
    }

    protected override void Act() => Harm();
}
