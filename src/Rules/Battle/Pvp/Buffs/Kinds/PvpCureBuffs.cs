namespace Sixways.Rules;

/// <summary>Heals its holder at once.</summary>
internal sealed class PvpCureBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void OnUpdate(float seconds)
    {
        if (CurTime > Row.TriggerInterval)
            End();
        else
            Pass(seconds);
    }

    internal override bool IsCanAdd() => CurTime >= Row.TriggerInterval;

    protected override void Begin()
    {
        if (TargetPlayer.IsDead())
            return;
        PostEffect();
        Heal(TargetPlayer, AmountOf(TargetPlayer), Row.HurtInterval);
    }
}

/// <summary>Heals its holder at once or by time, as much as the caster's attack was worth when the buff was given.</summary>
internal class PvpCureTriggerHpBuff : PvpRepeatedBuff
{
    private readonly float amount;

    public PvpCureTriggerHpBuff(PvpBuffGift gift) : base(gift) => amount = AmountOf(TriggerPlayer);

    protected virtual PvpPlayerBase Receiver => TargetPlayer;

    protected override void Act()
    {
        if (TargetPlayer.IsDead())
            return;
        TargetPlayer = Receiver;
        Heal(TargetPlayer, amount, Row.HurtInterval);
    }
}

/// <summary>Heals whoever of the caster's camp has the smallest share of health left, be it the dead, and moves on to them.</summary>
internal sealed class PvpCureLowestrHpBuff(PvpBuffGift gift) : PvpCureTriggerHpBuff(gift)
{
    protected override PvpPlayerBase Receiver =>
        Battle.GetCamp(TriggerPlayer.CampType).GetCampPlayers().MinBy(unit => unit.CurHp / unit.MaxHp) ?? TargetPlayer;
}

/// <summary>Takes ills off its holder, and heals for each. What follows an ill that ended is passed over.</summary>
internal sealed class PvpClearDebuffAndCureBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    protected override void Begin()
    {
        var ended = 0;
        for (var i = 0; i < TargetPlayer.Buffs?.Count; i++)
        {
            if (TargetPlayer.Buffs[i].Species != BuffSpeciesType.DEBUFF)
                continue;
            TargetPlayer.Buffs[i].End();
            ended++;
        }
        if (ended == 0 || TargetPlayer.IsDead())
            return;
        PostEffect();
        var amount = HurtType switch
        {
            HurtValueType.REAL => HurtValue * ended,
            HurtValueType.PERCENT => MathF.Floor(TargetPlayer.Attack.Value * HurtValue * ended),
            _ => 0,
        };
        Heal(TargetPlayer, amount, Row.HurtInterval);
    }
}
