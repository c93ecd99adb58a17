using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>Raises the attribute that the row's fourth value names, by an amount or by a share.</summary>
public class BuffPropertyChange : BuffBase
{
    /// <summary>Haste saves at most this share of the time between two attacks.</summary>
    private const float MostHaste = 0.8f;

    private static readonly Dictionary<AttributeType, (Action<Agents, float>? ByAmount, Action<Agents, float> ByShare)> Raises = new()
    {
        [AttributeType.MaxHp] = ((a, v) => a.IncMaxHp(v), (a, v) => a.IncMaxHpRatio(v)),
        [AttributeType.Attack] = ((a, v) => a.IncAttack(v), (a, v) => a.IncAttackRatio(v)),
        [AttributeType.Dodge] = ((a, v) => a.IncDadge(v), (a, v) => a.IncDadgeRatio(v)),
        [AttributeType.Hit] = ((a, v) => a.IncHit(v), (a, v) => a.IncHitRatio(v)),
        [AttributeType.Crit] = ((a, v) => a.IncCrit(v), (a, v) => a.IncCritRatio(v)),
        [AttributeType.Tenacity] = ((a, v) => a.IncTenacity(v), (a, v) => a.IncTenacityRatio(v)),
        [AttributeType.SkillRate] = ((a, v) => a.IncSkillRate(v), (a, v) => a.IncSkillRateRatio(v)),
        [AttributeType.AttackSpeed] = ((a, v) => a.IncAttackSpeed(v), (a, v) => a.IncAttackSpeedRatio(v)),
        [AttributeType.DamageBonus] = ((a, v) => a.IncDamageBonus(v), (a, v) => a.IncDamageBonusRatio(v)),
        [AttributeType.DamageReduce] = (null, (a, v) => a.IncDamageReduceRatio(v)),
        [AttributeType.TowerSkillRate] = ((a, v) => a.IncTowerSkillRate(v), (a, v) => a.IncTowerSkillRateRatio(v)),
        [AttributeType.MoveSpeed] = ((a, v) => a.IncMoveSpeed(v), (a, v) => a.IncMoveSpeedRatio(v)),
    };

    private float applied;

    protected virtual int Sign => 1;

    private AttributeType propType => (AttributeType)Value(3);

    protected override void Apply()
    {
        applied = Sign * (propType == AttributeType.DamageBonus ? Chance.Float(initialValue, maxValue) : initialValue);
        if (propType == AttributeType.AttackSpeed && resultValueType == HurtValueType.PERCENT)
            applied = MathF.Min(applied, MostHaste - targetAgent.GetAttackSpeedTempRatio());
        Raise(applied);
    }

    protected override void TakeBack() => Raise(-applied);

    private void Raise(float by)
    {
        if (Raises.TryGetValue(propType, out var raise) && resultValueType is HurtValueType.REAL or HurtValueType.PERCENT)
            (resultValueType == HurtValueType.REAL ? raise.ByAmount : raise.ByShare)?.Invoke(targetAgent, by);
    }
}

/// <summary>Lowers an attribute.</summary>
public sealed class BuffPropertyDeduct : BuffPropertyChange
{
    protected override int Sign => -1;
}
