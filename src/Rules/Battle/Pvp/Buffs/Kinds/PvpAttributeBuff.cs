using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// Raises or lowers an attribute of its holder until it ends. A change of the greatest health stays, and fills up the health.
/// </summary>
internal sealed class PvpAttributeBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    private AttributeType Attribute => (AttributeType)Code;

    /// <summary>Null for a species that changes nothing. Only attack speed knows changes that can't be taken off.</summary>
    private bool? IsRaised => Species switch
    {
        BuffSpeciesType.BUFF => true,
        BuffSpeciesType.DEBUFF => false,
        BuffSpeciesType.CANNOT_REMOVE_BUFF when Attribute == AttributeType.AttackSpeed => true,
        BuffSpeciesType.CANNOT_REMOVE_DEBUFF when Attribute == AttributeType.AttackSpeed => false,
        _ => null,
    };

    internal override bool IsCanAdd() => HasRoom();

    internal override void End()
    {
        base.End();
        if (IsRaised is { } isRaised)
            Stat()?.Change(HurtType, HurtValue, !isRaised);
        ReckonInterval();
    }

    protected override void Begin()
    {
        PostEffect();
        if (IsRaised is { } isRaised)
        {
            Stat()?.Change(HurtType, HurtValue, isRaised);
            if (Attribute == AttributeType.MaxHp)
                TargetPlayer.ChangeMaxHp(HurtType, HurtValue, isRaised);
        }
        if (Attribute == AttributeType.MaxHp && HurtType != HurtValueType.NONE)
            TargetPlayer.SetHp(TargetPlayer.MaxHp);
        ReckonInterval();
        Post(new() { Buff = this, Player = TargetPlayer, AttributeType = Attribute, CurHp = TargetPlayer.CurHp });
    }

    private PvpStat? Stat() => Attribute switch
    {
        AttributeType.Attack => TargetPlayer.Attack,
        AttributeType.Defence => TargetPlayer.Defense,
        AttributeType.Dodge => TargetPlayer.Dodge,
        AttributeType.Hit => TargetPlayer.Hit,
        AttributeType.Crit => TargetPlayer.Crit,
        AttributeType.AttackSpeed => TargetPlayer.AttackSpeed,
        AttributeType.DamageBonus => TargetPlayer.DamageBonus,
        _ => null,
    };

    private void ReckonInterval()
    {
        if (Attribute == AttributeType.AttackSpeed && HurtType != HurtValueType.NONE)
            TargetPlayer.ResetAttackIntervalTime();
    }
}
