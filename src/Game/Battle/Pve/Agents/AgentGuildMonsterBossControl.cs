/*
 * Drives a boss that stays on its spot and fights the line-up of heroes. OnUpdate runs two
 * countdowns: attackInterval spaces the attacks, and superSkillTriggerTime decides when GetSkill
 * turns to the last skill in the list. Attack picks the heroes and starts the animation; Strike
 * deals the damage after the skill's release time, to the heroes picked earlier. Enter has to run
 * first, since it sets the second countdown.
 */
namespace Sixways.Game.Battle;

/// <summary>The guild or wild boss, who stands and strikes at the heroes.</summary>
public sealed class AgentGuildMonsterBossControl : AgentMonsterController
{
    private const float RestSeconds = 0.5f, TurnRate = 30, Percent = 100;

    private float attackInterval, superSkillTriggerTime;

    public override void OnUpdate(float deltaTime)
    {
        if (isDie || deltaTime <= 0)
            return;
        // Counted ahead of the checks below, so this time runs on while OnStrikeFly or StopMove
        // holds the boss up; attackInterval stands still meanwhile.
        superSkillTriggerTime -= deltaTime;
        if (OnStrikeFly(deltaTime) || StopMove() || mAgent.skills.Count == 0)
            return;
        if ((attackInterval -= deltaTime) <= 0)
            Attack(GetSkill());
        else if (targetAgent is not null)
            TurnTowards(targetAgent.Position, TurnRate * deltaTime);
    }

    /// <summary>The strike grows with the boss's own hit points; the row's flat damage is its spread in per cent.</summary>
    public float GetHurtValue(SkillLevelEntity skill)
    {
        if (GlobalConfig.Instance.bossAttackParameter is not [var factor, var exponent, ..])
            return 0;
        var spread = Chance.Float(-skill.BaseHurtValue, skill.BaseHurtValue);
        // With 10000 hit points, exponent 50 and factor 2, strength is 100 * 2 = 200; a SkillPower
        // of 150 and a spread of 10 then give 200 * 1.5 * 1.1 = 330.
        var strength = MathF.Pow(mAgent.GetMaxHp(), exponent / Percent) * factor;
        return MathF.Truncate(strength * (skill.SkillPower / Percent) * (1 + spread / Percent));
    }

    protected override void Enter()
    {
        hpBar!.Object.Active = false;
        superSkillTriggerTime = GlobalConfig.Instance.guildMonsterSuperSkillTrrigerTime;
    }

    protected override void OnBattleStart(object[] arguments) => hpBar?.Object.Active = true;

    protected override void ResetPosition() => Transform.LocalPosition = mAgent.birthPos;

    /// <summary>Any but the last, until the time is up; from then on always the last.</summary>
    private SkillLevelEntity GetSkill() =>
        superSkillTriggerTime <= 0 ? mAgent.skills[^1] : mAgent.skills[Chance.Int(0, mAgent.skills.Count - 1)];

    private void Attack(SkillLevelEntity skill)
    {
        // Set before the search for heroes, so with none alive the boss waits out an interval
        // instead of searching again in the next frame.
        attackInterval = LengthOf(skill) + RestSeconds;
        var heroes = Battle.agentManager.agentHeroList.FindAll(hero => !hero.IsDie());
        if (heroes.Count == 0)
            return;
        List<Agents> struck = skill.TargetCount > 1 ? [.. heroes.Take(skill.TargetCount)] : [heroes[Chance.Int(0, heroes.Count)]];
        targetAgent = struck[0];
        PlayAnimator(ActionOf(skill));
        foreach (var effectId in skill.SkillEffect)
            CreatSkillEffect(effectId, skill);
        After(skill.SkillReleaseTime, () => Strike(skill, struck));
    }

    private void Strike(SkillLevelEntity skill, List<Agents> struck)
    {
        // He may have died between the wind-up and the release.
        if (isDie)
            return;
        foreach (var effectId in skill.AttackPrepareEffect)
            CreatSkillEffect(effectId, skill);
        new AttackHit(struck.ConvertAll(hero => hero.gpid), GetHurtValue(skill), skill, "").Fire();
    }
}
