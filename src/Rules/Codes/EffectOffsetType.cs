namespace Sixways.Rules;

/// <summary>Where on a figure an effect hangs.</summary>
public enum EffectOffsetType
{
    DOWN = 1,
    MIDDLE = 2,
    UP = 3,
}
