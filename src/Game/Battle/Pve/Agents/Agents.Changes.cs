/*
 * Offers named calls for buffs, each of which hands one attribute and one number to Raise. A plain
 * Inc or Dec changes the amount, which joins the base before shares multiply; the Ratio forms
 * change the share, where 0.1 means a tenth. A Dec is the Inc with a minus, so whoever ends a buff
 * must pass the number it began with.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

// What raises and lowers a single attribute, by an amount or by a share.
public abstract partial class Agents
{
    /// <summary>
    /// All four calls for this attribute reach SetMaxHp by way of Raise.
    /// </summary>
    public void IncMaxHp(float v) => Raise(AttributeType.MaxHp, v, 0);
    public void DecMaxHp(float v) => Raise(AttributeType.MaxHp, -v, 0);
    public void IncMaxHpRatio(float v) => Raise(AttributeType.MaxHp, 0, v);
    public void DecMaxHpRatio(float v) => Raise(AttributeType.MaxHp, 0, -v);

    public void IncAttack(float v) => Raise(AttributeType.Attack, v, 0);
    public void DecAttack(float v) => Raise(AttributeType.Attack, -v, 0);
    /// <summary>
    /// Shares add up before they multiply: two of 0.1 on an attack of 500 give 600, not 605.
    /// </summary>
    public void IncAttackRatio(float v) => Raise(AttributeType.Attack, 0, v);
    public void DecAttackRatio(float v) => Raise(AttributeType.Attack, 0, -v);

    public void IncHit(float v) => Raise(AttributeType.Hit, v, 0);
    public void DecHit(float v) => Raise(AttributeType.Hit, -v, 0);
    public void IncHitRatio(float v) => Raise(AttributeType.Hit, 0, v);
    public void DecHitRatio(float v) => Raise(AttributeType.Hit, 0, -v);

    public void IncDadge(float v) => Raise(AttributeType.Dodge, v, 0);
    public void DecDadge(float v) => Raise(AttributeType.Dodge, -v, 0);
    public void IncDadgeRatio(float v) => Raise(AttributeType.Dodge, 0, v);
    public void DecDadgeRatio(float v) => Raise(AttributeType.Dodge, 0, -v);

    public void IncCrit(float v) => Raise(AttributeType.Crit, v, 0);
    public void DecCrit(float v) => Raise(AttributeType.Crit, -v, 0);
    public void IncCritRatio(float v) => Raise(AttributeType.Crit, 0, v);
    public void DecCritRatio(float v) => Raise(AttributeType.Crit, 0, -v);

    public void IncTenacity(float v) => Raise(AttributeType.Tenacity, v, 0);
    public void DecTenacity(float v) => Raise(AttributeType.Tenacity, -v, 0);
    public void IncTenacityRatio(float v) => Raise(AttributeType.Tenacity, 0, v);
    public void DecTenacityRatio(float v) => Raise(AttributeType.Tenacity, 0, -v);

    public void IncSkillRate(float v) => Raise(AttributeType.SkillRate, v, 0);
    public void DecSkillRate(float v) => Raise(AttributeType.SkillRate, -v, 0);
    public void IncSkillRateRatio(float v) => Raise(AttributeType.SkillRate, 0, v);
    public void DecSkillRateRatio(float v) => Raise(AttributeType.SkillRate, 0, -v);

    public void IncTowerSkillRate(float v) => Raise(AttributeType.TowerSkillRate, v, 0);
    public void DecTowerSkillRate(float v) => Raise(AttributeType.TowerSkillRate, -v, 0);
    public void IncTowerSkillRateRatio(float v) => Raise(AttributeType.TowerSkillRate, 0, v);
    public void DecTowerSkillRateRatio(float v) => Raise(AttributeType.TowerSkillRate, 0, -v);

    /// <summary>
    /// Works on the agent's own moveSpeed, not on the MoveSpeed in baseBattleProp.
    /// </summary>
    public void IncMoveSpeed(float v) => Raise(AttributeType.MoveSpeed, v, 0);
    public void DecMoveSpeed(float v) => Raise(AttributeType.MoveSpeed, -v, 0);
    public void IncMoveSpeedRatio(float v) => Raise(AttributeType.MoveSpeed, 0, v);
    public void DecMoveSpeedRatio(float v) => Raise(AttributeType.MoveSpeed, 0, -v);

    /// <summary>
    /// As the base is 1, an amount of 0.2 or a share of 0.2 gives 1.2 alone; both together give
    /// 1.44.
    /// </summary>
    public void IncDamageBonus(float v) => Raise(AttributeType.DamageBonus, v, 0);
    public void DecDamageBonus(float v) => Raise(AttributeType.DamageBonus, -v, 0);
    public void IncDamageBonusRatio(float v) => Raise(AttributeType.DamageBonus, 0, v);
    public void DecDamageBonusRatio(float v) => Raise(AttributeType.DamageBonus, 0, -v);

    /// <summary>
    /// The amount is in seconds taken off the interval between attacks, so more of it means faster.
    /// </summary>
    public void IncAttackSpeed(float v) => Raise(AttributeType.AttackSpeed, v, 0);
    public void DecAttackSpeed(float v) => Raise(AttributeType.AttackSpeed, -v, 0);
    /// <summary>
    /// The sum is stored without a limit and clamped only when read, so taking back works out: two
    /// shares of 0.5 read as 0.8, and after one ends the other still reads as 0.5.
    /// </summary>
    public void IncAttackSpeedRatio(float v) => Raise(AttributeType.AttackSpeed, 0, v);
    public void DecAttackSpeedRatio(float v) => Raise(AttributeType.AttackSpeed, 0, -v);

    /// <summary>
    /// There is a share only, since GetDamageReduce reads no amount. Here too the limit applies on
    /// reading, not to the stored sum.
    /// </summary>
    public void IncDamageReduceRatio(float v) => Raise(AttributeType.DamageReduce, 0, v);
    public void DecDamageReduceRatio(float v) => Raise(AttributeType.DamageReduce, 0, -v);
}
