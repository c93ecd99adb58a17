namespace Sixways.Game.Battle;

public static partial class CalculateManager
{
    /// <summary>A new trigger for a condition; null for those that no monster or lord watches.</summary>
    public static TriggerBase? GetTrigger(SkillTriggerCondition condition) => condition switch
    {
        SkillTriggerCondition.DEATH => new TtiggerDie(),
        SkillTriggerCondition.UNDER_BLOOD => new TriggerUnderBlood(),
        SkillTriggerCondition.INTERVAL_TIME => new TriggerIntervalTime(),
        SkillTriggerCondition.INTERVAL_DISTANCE => new TriggerIntervalDistance(),
        SkillTriggerCondition.BE_ATTACK_COUNT => new TriggerBeAttck(),
        _ => null,
    };
}
