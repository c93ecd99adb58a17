namespace Sixways.Rules;

/// <summary>How a buff reads its amount: as it stands or as a share.</summary>
public enum HurtValueType
{
    NONE = 0,
    REAL = 1,
    PERCENT = 2,
}
