namespace Sixways.Game.Battle;

/// <summary>Watches the condition of one skill of a monster or of the lord, and has its owner use the skill when it is met.</summary>
public abstract class TriggerBase
{
    public SkillLevelEntity skillEntity { get; private set; } = null!;

    protected Agents attackAgent { get; private set; } = null!;

    /// <summary>The count, share, seconds or distance of the condition. Null, which nothing reaches, for a row without one.</summary>
    protected float? Threshold => ValueAt(1);

    public virtual void Init(Agents owner, SkillLevelEntity skill) => (attackAgent, skillEntity) = (owner, skill);

    /// <summary>The event of the condition has happened; for time and distance that is every frame.</summary>
    public abstract void Tick(float deltaTime);

    protected void Strike() => attackAgent.agentController?.SkillTick(skillEntity);

    protected float? ValueAt(int index) =>
        index < skillEntity.TriggerConditionValues.Count ? skillEntity.TriggerConditionValues[index] : null;
}

/// <summary>Strikes when its owner falls.</summary>
public sealed class TtiggerDie : TriggerBase
{
    public override void Tick(float deltaTime) => Strike();
}

/// <summary>Strikes once, when its owner's health has fallen to a share.</summary>
public sealed class TriggerUnderBlood : TriggerBase
{
    private bool usedSkill;

    public override void Tick(float deltaTime)
    {
        if (usedSkill || !(attackAgent.curHp / attackAgent.GetMaxHp() <= Threshold))
            return;
        // The skill's buffs tick this trigger again.
        usedSkill = true;
        Strike();
    }
}
