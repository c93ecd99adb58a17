namespace Sixways.Rules;

/// <summary>
/// What a unit did in a logic frame. The computation makes no frames of <see cref="Die"/> and <see cref="Attacked"/>; the view may.
/// </summary>
public enum PvpActionType
{
    None,
    Move,
    NormalSkill,
    PassiveSkill,
    /// <summary>The skill that costs rage.</summary>
    StrokesSkill,
    Die,
    Attacked,
    Buff,
}
