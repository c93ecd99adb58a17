using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>Changes defence by as much of the amount as its holder has lost of its health when the buff is given.</summary>
internal sealed class PvpAttributeShieldBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    private float change;

    private AttributeType Attribute => (AttributeType)Code;

    internal override void End()
    {
        PostState(PvpSkillActionType.AttributeShield, isEnd: true, Attribute);
        ChangeDefense(isUndone: true);
        base.End();
    }

    protected override void Begin()
    {
        change = HurtValue * (1 - TargetPlayer.CurHp / TargetPlayer.MaxHp);
        if (HurtType == HurtValueType.REAL)
            change = MathF.Floor(change);
        PostEffect();
        ChangeDefense(isUndone: false);
        PostState(PvpSkillActionType.AttributeShield, isEnd: false, Attribute);
    }

    private void ChangeDefense(bool isUndone)
    {
        if (Attribute == AttributeType.Defence && HurtType != HurtValueType.NONE
            && Species is BuffSpeciesType.BUFF or BuffSpeciesType.DEBUFF)
            TargetPlayer.Defense.Change(HurtValueType.REAL, change, isRaised: Species == BuffSpeciesType.BUFF != isUndone);
    }
}

/// <summary>Every hit on its holder costs more, if it already holds a buff of another kind.</summary>
internal sealed class PvpSpecialBuffExtraDamageBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    private bool isOn;

    private bool HasOther => TargetPlayer.Holds((BuffType)Code);

    /// <summary>The change stays when the other buff has ended before.</summary>
    internal override void End()
    {
        base.End();
        if (!isOn || !HasOther)
            return;
        isOn = false;
        TargetPlayer.ChangeExtraDamage(HurtType, HurtValue, isRaised: false);
    }

    protected override void Begin()
    {
        if (TargetPlayer.Buffs is not { Count: > 0 })
            return;
        PostEffect();
        if (!HasOther)
            return;
        isOn = true;
        TargetPlayer.ChangeExtraDamage(HurtType, HurtValue, isRaised: true);
    }
}

/// <summary>Gives or takes rage.</summary>
internal sealed class PvpAngerBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    protected override void Begin()
    {
        PostEffect();
        if (Species == BuffSpeciesType.BUFF)
            TargetPlayer.TotalAngerRecover += (int)HurtValue;
        else if (Species == BuffSpeciesType.DEBUFF)
            TargetPlayer.TotalAngerRecover -= (int)HurtValue;
        Battle.Trace?.Anger(TargetPlayer);
    }
}

/// <summary>Less damage from every hit.</summary>
internal sealed class PvpReduceHarmBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    private bool Applies => (AttributeType)Code == AttributeType.DamageReduce;

    internal override void End()
    {
        base.End();
        if (Applies)
            TargetPlayer.DamageReduce.DecRatio(HurtValue);
    }

    protected override void Begin()
    {
        PostEffect();
        if (Applies)
            TargetPlayer.DamageReduce.IncRatio(HurtValue);
    }
}

/// <summary>Changes how its holder takes damage, for the length of each cast that meets it: any cast, or rage skills alone.</summary>
internal sealed class PvpCastBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    private bool isOn;

    internal override void TriggerEffect(PvpPlayerBase unit)
    {
        Change(unit, isUndone: false);
        isOn = true;
    }

    internal override void InvalidEffect(PvpPlayerBase unit)
    {
        if (isOn)
            Change(unit, isUndone: true);
        isOn = false;
    }

    private void Change(PvpPlayerBase unit, bool isUndone)
    {
        var stat = ((AttributeType)Code, BuffType) switch
        {
            (AttributeType.DamageReduce, BuffType.StrokesReduceHarm) => unit.DamageReduce,
            (AttributeType.Defence, BuffType.AttackIgnoreDefense) => unit.Defense,
            _ => null,
        };
        if (Species is BuffSpeciesType.CANNOT_REMOVE_BUFF or BuffSpeciesType.CANNOT_REMOVE_DEBUFF)
            stat?.Change(HurtType, HurtValue, isRaised: Species == BuffSpeciesType.CANNOT_REMOVE_BUFF != isUndone);
    }
}

/// <summary>More damage while its holder's health is below a share. It stays on when the buff ends meanwhile.</summary>
internal sealed class PvpHeroLowLifeUpHarmBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    private bool isOn;

    internal override void TriggerEffect(PvpPlayerBase unit)
    {
        if (unit.CurHp < Number(0) * unit.MaxHp == isOn)
            return;
        isOn = !isOn;
        unit.DamageBonus.Change(HurtValueType.PERCENT, HurtValue, isRaised: isOn);
    }
}

/// <summary>More damage for its holder during a cast that meets someone whose health is below a share.</summary>
internal sealed class PvpHpUnderAddDamageBonusBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    private bool isOn;

    internal override void TriggerEffect(PvpPlayerBase unit)
    {
        if (isOn || unit.CurHp >= Number(0) * unit.MaxHp)
            return;
        isOn = true;
        TargetPlayer.DamageBonus.IncRatio(HurtValue);
    }

    internal override void InvalidEffect(PvpPlayerBase unit)
    {
        if (isOn)
            TargetPlayer.DamageBonus.DecRatio(HurtValue);
        isOn = false;
    }
}

/// <summary>Changes attack for good with every friend who falls.</summary>
internal sealed class PvpHeroDeadAddAttackBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    internal override void TriggerEffect(PvpPlayerBase unit)
    {
        if ((AttributeType)Code == AttributeType.Attack
            && Species is BuffSpeciesType.CANNOT_REMOVE_BUFF or BuffSpeciesType.CANNOT_REMOVE_DEBUFF)
            unit.Attack.Change(HurtType, HurtValue, isRaised: Species == BuffSpeciesType.CANNOT_REMOVE_BUFF);
    }
}
