using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>One event of a buff, to be shown on a unit.</summary>
public sealed class PvpBuffFrameEffect
{
    public required PvpBuffBase Buff { get; init; }

    public int BuffId => Buff.BuffId;

    public int SkillId => Buff.SkillId;

    public required PvpPlayerBase Player { get; init; }

    public int ModelId => Player.GetModelId();

    /// <summary><see cref="AttributeType.MaxHp"/> marks a change of health.</summary>
    public AttributeType AttributeType { get; init; }

    /// <summary>The health lost, healed or absorbed.</summary>
    public long Value { get; init; }

    public PvpSkillActionType SkillActionType { get; init; }

    public bool IsEnd { get; init; }

    /// <summary>Seconds from one effect of the buff to its next.</summary>
    public float Duration { get; init; }

    /// <summary>Seconds after the frame's start.</summary>
    public float DelayShowTime { get; init; }

    /// <summary>The unit's health after the event, as it was reckoned when the event was posted; a heal may exceed the maximum.</summary>
    public float CurHp { get; init; }

    /// <summary>The hit of the cast that caused the event.</summary>
    public int DamageIndex { get; init; }

    /// <summary>Whether the buff's picture is to be shown or, at its end, removed.</summary>
    public bool IsEffect { get; init; }

    /// <summary>False for a heal that found nothing to heal.</summary>
    public bool IsAddHp { get; init; } = true;

    /// <summary>The part of a heal that fitted under the maximum.</summary>
    public float CureHp { get; init; }
}
