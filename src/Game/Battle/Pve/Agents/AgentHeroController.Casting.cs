using static BaseEntity.Types;

namespace Sixways.Game.Battle;

// Arming and casting the two anger skills, by the player's aim or by the automatic battle.
public sealed partial class AgentHeroController
{
    protected override bool IsReady => specailSkillReady && !onUseSpecialSkill && Hero.CanUseSpecialSkill() && !mAgent.IsDie();

    /// <summary>A skill has been armed: first the special one, later the super one.</summary>
    public void CalculateAnge()
    {
        specailSkillReady = true;
        curSkill = Hero.useSuperSkill ? superSkill : specailSkill;
        CreatSkillJoystick(curSkill!, Hero.useSuperSkill);
    }

    public bool SelfmotionReady() => Battle.selfmotionBattle && specailSkillReady;

    /// <summary>An aim begins: a normal attack that has not reached its release is given up.</summary>
    public void ChangeNormalAttack()
    {
        changeNormalSkill = intervalAttackTime - curAttackTime < curSkillEntity?.SkillReleaseTime / attackSpeed;
        if (changeNormalSkill)
            CancelNormalShots();
    }

    public override void SpecialSkill(Vector3 targetPos, Agents? target, float time)
    {
        if (!this.Alive() || !specailSkillReady || curSkill is not { } skill)
            return;
        (specailSkillReady, onUseSpecialSkill) = (false, true);
        WQMsgDispatcher.FireMsg(SceneEvent.SKILL_CAST);
        TalentStrike(SkillTriggerCondition.INITIATIVE_SKILL);
        Face(targetPos);
        SetAnimSpeedAndInterval(1, LengthOf(skill) - MathF.Min(time, skill.SkillReleaseTime));
        Hero.DeductAnger(skill == superSkill ? Hero.CurAnger : skill.AngerConsume);
        angerBar?.CloseEffect();
        Combat(skill, targetPos, time, target);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_USE_ANGER_SKILL, mAgent.gpid);
    }

    /// <summary>For the skill editor: casts a skill at the nearest stray, whatever else is under way. False without one in reach.</summary>
    public bool Rehearse(SkillLevelEntity skill)
    {
        if (!FindCandidates(skill))
            return false;
        var target = NearestTarget()!;
        Face(target.Position);
        agentAnimator.Speed = attackSpeed;
        var type = SkillManager.Instance.TypeOf(skill);
        if (type is SkillTypeEnum.TowerNormalAttack or SkillTypeEnum.TowerPassiveSkill)
        {
            Combat(skill, target, isPassiveSkill: type == SkillTypeEnum.TowerPassiveSkill);
            return true;
        }
        WindUp(skill);
        Combat(skill, target.Position, 0, target);
        return true;
    }

    internal override void BeginWindUp(SkillLevelEntity skill)
    {
        ChangeNormalAttack();
        base.BeginWindUp(skill);
    }

    private void WindUp(SkillLevelEntity skill)
    {
        PlayAnimator(ActionOf(skill));
        CreatPrepareEffect(skill, isPassiveSkill: true);
        BattleAudioManager.Instance.PlaySound(Object, BattleSoundType.PrepareSound, skill);
    }

    /// <summary>An armed skill waits for somebody in its reach, and the hero with it.</summary>
    private void CastBySelf()
    {
        if (curSkill is not { } skill || !FindCandidates(skill))
        {
            SetAnimSpeedAndInterval(1, LookAgainSeconds);
            return;
        }
        var heroes = Battle.agentManager.agentHeroList;
        var target = skill.Side switch
        {
            SkillCampType.SELF => mAgent,
            SkillCampType.OUR => heroes[Chance.Int(0, heroes.Count)],
            _ => NearestTarget()!,
        };
        WindUp(skill);
        FightWnd.Instance?.SetCurSkillId(skill.SkillId);
        SpecialSkill(target.Position, target, 0);
    }
}
