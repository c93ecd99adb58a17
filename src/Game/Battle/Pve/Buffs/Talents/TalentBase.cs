namespace Sixways.Game.Battle;

/// <summary>One hero's talent, which counts its events and decides when it fires.</summary>
public abstract class TalentBase(string heroGpid, SkillLevelEntity talentSkill)
{
    protected TriggerConditionType Mode => (TriggerConditionType)talentSkill.TriggerConditionValues[0];

    /// <summary>The count, or the chance from 0 to 1.</summary>
    protected float Threshold => talentSkill.TriggerConditionValues[1];

    public abstract void Tick();

    /// <summary>The hero gets all the talent's buffs, whatever their chances and targets say.</summary>
    protected void BuffHero()
    {
        foreach (var buffId in talentSkill.BuffId)
            BattleManager.Instance.bufferManager.AddBuff(heroGpid, heroGpid, buffId, null);
    }

    protected void ArmNextAttack() => CalculateManager.FindAgent(heroGpid)?.agentController?.SetTalentTrigger(true);
}

/// <summary>After so many attacks the next one carries the talent's buffs; or each attack has a chance to buff the hero.</summary>
public sealed class TalentRepeatedlyAttack(string heroGpid, SkillLevelEntity talentSkill) : TalentBase(heroGpid, talentSkill)
{
    private int attakCount;

    public override void Tick()
    {
        if (Mode == TriggerConditionType.REAL && ++attakCount > Threshold)
        {
            attakCount = 0;
            ArmNextAttack();
        }
        else if (Mode == TriggerConditionType.PERCENT && Chance.Float(0, 1) <= Threshold)
        {
            BuffHero();
        }
    }
}

/// <summary>Buffs the hero at every so many kills or rage skills.</summary>
public sealed class TalentTimelyTrriger(string heroGpid, SkillLevelEntity talentSkill) : TalentBase(heroGpid, talentSkill)
{
    private int attakCount;

    public override void Tick()
    {
        if (++attakCount < Threshold)
            return;
        attakCount = 0;
        BuffHero();
    }
}

/// <summary>Buffs the hero at an interval, which the hero's controller times.</summary>
public sealed class TalentTimeInterval(string heroGpid, SkillLevelEntity talentSkill) : TalentBase(heroGpid, talentSkill)
{
    public override void Tick() => BuffHero();
}
