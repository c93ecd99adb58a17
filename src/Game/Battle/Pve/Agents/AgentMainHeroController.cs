/*
 * Looks after the lord's hit points on screen, his reactions to hits and the buffs of his talents.
 * BeCombat shows each hit and, on a deadly one, has the agent manager decide the battle. Talents
 * come in through SkillTick or, for those of the battle's start, OnBattleStart; both end in
 * SendBuff, which picks the receivers.
 */
namespace Sixways.Game.Battle;

/// <summary>The lord: he takes the hits of those who get through, and his talents give buffs.</summary>
public sealed class AgentMainHeroController : AgentBaseController
{
    protected override string Kind => TagType.TAG_TYPE_HOMELAND;

    public override void InitData(Agents agent)
    {
        base.InitData(agent);
        InitHpBar();
        // AgentMainHero calls this again when the server's talents are added later.
        UpdateSkills();
    }

    public override void OnUpdate(float deltaTime)
    {
        SkillStrike(SkillTriggerCondition.INTERVAL_TIME, deltaTime);
        // Exactly half counts too: 500 of 1000.
        agentAnimator.Suffers = mAgent.curHp <= mAgent.GetMaxHp() / 2;
    }

    public override void BeCombat(SkillLevelEntity? skill, bool isDie, EnemyList enemyList)
    {
        UpdateHpBar();
        if (isDie)
        {
            PlayAnimator("Die");
            BattleAudioManager.Instance.PlayDieSound(Object, mAgent.modelEntity);
            // The return below keeps a dead lord from flinching and from setting off his
            // UNDER_BLOOD talents.
            Battle.agentManager.Decide();
            return;
        }
        // A cure or a shield comes this way too, and is no reason to flinch.
        if (enemyList.IsHit)
        {
            var isDying = mAgent.curHp / mAgent.GetMaxHp() <= GlobalConfig.Instance.mainHeroDyingRatio;
            WQMsgDispatcher.FireMsg(SceneEvent.ON_MAIN_HERO_BE_ATTACK, isDying);
            if (skill is null)
                BattleAudioManager.Instance.PlayArrivalSound(Object);
            else
                BattleAudioManager.Instance.PlaySound(Object, BattleSoundType.BeAttackSound, skill);
            PlayAnimator("Attacked");
        }
        // Outside the check for a hit, so cures and shields reach these talents as well.
        SkillStrike(SkillTriggerCondition.UNDER_BLOOD, 0);
    }

    public override void SkillTick(SkillLevelEntity skill)
    {
        if (skill.SkillReleaseTime <= 0)
        {
            SendBuff(skill);
            return;
        }
        CreatPrepareEffect(skill, isPassiveSkill: true);
        After(skill.SkillReleaseTime, () => SendBuff(skill));
    }

    internal override void OnBattleEnd()
    {
        base.OnBattleEnd();
        // A survivor stands upright again, even with less than half his hit points.
        agentAnimator.Suffers = mAgent.IsDie();
    }

    protected override void OnBattleStart(object[] arguments)
    {
        // These buffs skip SkillTick, and with it the prepare effect and the release time.
        foreach (var skill in mAgent.skills.Where(skill => skill.Trigger == SkillTriggerCondition.ENTER_ARENA))
            SendBuff(skill);
    }

    /// <summary>
    /// Receivers are looked up when the buff is given, after any delay; other target types reach
    /// nobody.
    /// </summary>
    private void SendBuff(SkillLevelEntity skill) => GiveBuffs(skill, receivers => receivers switch
    {
        BuffTargetType.SELF => [mAgent],
        BuffTargetType.ENEMY_ALL => Battle.agentManager.agentMonsterList,
        BuffTargetType.ALL_SELEF_HEROS => Battle.agentManager.agentHeroList,
        _ => [],
    });
}
