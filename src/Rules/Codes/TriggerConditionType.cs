namespace Sixways.Rules;

/// <summary>How a trigger reads its threshold: as a count or as a chance.</summary>
public enum TriggerConditionType
{
    REAL = 1,
    PERCENT = 2,
}
