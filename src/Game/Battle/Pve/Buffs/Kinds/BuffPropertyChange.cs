using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>Raises the attribute that the row's fourth value names, by an amount or by a share.</summary>
public class BuffPropertyChange : BuffBase
{
    /// <summary>Haste saves at most this share of the time between two attacks.</summary>
    private const float MostHaste = 0.8f;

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
        if (resultValueType == HurtValueType.REAL)
            targetAgent.Raise(propType, by, 0);
        else if (resultValueType == HurtValueType.PERCENT)
            targetAgent.Raise(propType, 0, by);
    }
}

/// <summary>Lowers an attribute.</summary>
public sealed class BuffPropertyDeduct : BuffPropertyChange
{
    protected override int Sign => -1;
}
