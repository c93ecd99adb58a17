/*
 * Runs one hero from its placing on a base to its removal. InitData looks up the skills and sets
 * the rhythm, and OnBattleStart adds the anger bar and arms what the starting anger allows. From
 * then on OnUpdate counts curAttackTime down and, at zero, either casts the armed skill or makes a
 * normal attack. Both ways first call FindCandidates, which refills the shared lists that
 * NearestTarget reads. TalentStrike reports occasions by message, and ClearHero undoes the
 * placing.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A hero on its milestone: it picks targets, shoots in its rhythm, and tells its talent what happens.</summary>
public sealed partial class AgentHeroController : AgentCasterController
{
    private const float LookAgainSeconds = 0.5f, FallSeconds = 1.5f;
    private const int LeastLevelForCarriedAnger = 11;

    /// <summary>
    /// Both lists belong to the latest FindCandidates call; chosen then collects those who have
    /// been given a shot in the same normal attack.
    /// </summary>
    private readonly List<AgentMonster> candidates = [], chosen = [];
    private float attackBaseSpeed = 1, passiveAttackTime, talentTickTime, curTriggerPassiveSkillTime;
    /// <summary>
    /// Null until a passive attack has been rolled successfully, which lets the first one pass the
    /// interval check.
    /// </summary>
    private float? preTriggerPassiveSkillTime;

    public AgentHero Hero => (AgentHero)mAgent;

    /// <summary>
    /// This and the four skills below are looked up in InitData and stay null when the hero lacks
    /// that type.
    /// </summary>
    public SkillLevelEntity? normalSkill { get; private set; }

    public SkillLevelEntity? passiveSkill { get; private set; }

    public SkillLevelEntity? specailSkill { get; private set; }

    public SkillLevelEntity? superSkill { get; private set; }

    public SkillLevelEntity? talentSkill { get; private set; }

    /// <summary>The skill of the last normal or passive attack.</summary>
    public SkillLevelEntity? curSkillEntity { get; private set; }

    /// <summary>The anger skill that is armed.</summary>
    public SkillLevelEntity? curSkill { get; private set; }

    /// <summary>
    /// Set when a skill is armed and cleared when it is cast, so it also stays true while an armed
    /// skill waits for a target.
    /// </summary>
    public bool specailSkillReady { get; private set; }

    /// <summary>An anger skill is being cast.</summary>
    public bool onUseSpecialSkill { get; private set; }

    /// <summary>An aim has cut the running normal attack off.</summary>
    public bool changeNormalSkill { get; private set; }

    /// <summary>Seconds until the next attack.</summary>
    public float curAttackTime { get; private set; }

    /// <summary>
    /// The full length of a normal attack. ChangeNormalAttack subtracts curAttackTime from it to
    /// learn how much has passed: 1.2 with 0.9 left means 0.3 seconds.
    /// </summary>
    public float intervalAttackTime { get; private set; }

    /// <summary>The animator's speed in normal attacks.</summary>
    public float attackSpeed { get; private set; } = 1;

    /// <summary>
    /// ClearHero does not reset this, so compare the base's curHeroGpId before treating the base as
    /// this hero's.
    /// </summary>
    public TowerBottom? preTowerBottom { get; private set; }

    protected override string Kind => TagType.TAG_TYPE_HERO;

    public override void InitData(Agents agent)
    {
        base.InitData(agent);
        Hero.Refill();
        SetTowerBottom();
        normalSkill = Hero.SkillOf(SkillTypeEnum.TowerNormalAttack);
        passiveSkill = Hero.SkillOf(SkillTypeEnum.TowerPassiveSkill);
        specailSkill = Hero.SkillOf(SkillTypeEnum.TowerSmallSkill);
        superSkill = Hero.SkillOf(SkillTypeEnum.TowerBigSkill);
        talentSkill = Hero.SkillOf(SkillTypeEnum.TowerTalentSkill);
        passiveAttackTime = LengthOf(passiveSkill);
        // Needs normalSkill, whose id goes into the reckoning of the animator's speed.
        SetAttackSpeed(Hero.GetAttackSpeed());
        TalentStrike(SkillTriggerCondition.ENTER_ARENA);
        PlayAnimator("Leisure");
        if (Battle.Rules.HasStandingBoss)
            InitHpBar();
        // A hero placed while the battle is already running gets its start here.
        if (Battle.GameStart())
            OnBattleStart([]);
        // A guide is about to present him.
        if (BaseGuideDataManager.Instance.NeedHide(agent.id))
            HideHero();
    }

    /// <summary>Takes the attributes that the server has reckoned for this battle.</summary>
    public void InitBattleProp(JsonValue hero)
    {
        mAgent.baseBattleProp.SetProp(hero.Get("battleProp"));
        // Has to follow SetProp, so that the hit points are filled up to the new maximum.
        Hero.Refill();
    }

    public void SetTowerBottom()
    {
        if (!mAgent.isBattle || GameMgr.Instance?.towerBottomDic.GetValueOrDefault(mAgent.towerBottomId) is not { } bottom)
            return;
        preTowerBottom = bottom;
        bottom.SetCurHero(mAgent.gpid, Object);
        WQMsgDispatcher.FireMsg(SceneEvent.EMBATTLE_CHANGE, bottom.towerBottomId, mAgent.id);
    }

    public void SetAttackSpeed(float interval)
    {
        // In the editor a clip plays as it was made, whatever the hero's attributes.
        if (Battle.plan.IsPreview)
            interval = 0;
        intervalAttackTime = interval;
        attackSpeed = BattleManager.GetAttackSpeed(mAgent.modelEntity.Id, normalSkill?.SkillId ?? 0, interval, out attackBaseSpeed);
    }

    public override float GetAttackSpeed() => attackSpeed * attackBaseSpeed;

    public void SetAnimSpeedAndInterval(float speed, float time) => (agentAnimator.Speed, curAttackTime) = (speed, time);

    public void SetCurAttackTime(float time) => curAttackTime = time;

    public void HideHero() => SetShown(false);

    public void ShowHero() => SetShown(true);

    public override void OnUpdate(float deltaTime)
    {
        if (!Object.Active || mAgent.IsDie() || deltaTime <= 0 || Battle.plan.IsPreview)
            return;
        // Stands before the countdown's early return, so interval talents and the passive skill's
        // clock advance between attacks too.
        TalentStrike(SkillTriggerCondition.INTERVAL_TIME, deltaTime);
        angerBar?.UpdateAngerBar(deltaTime);
        curTriggerPassiveSkillTime += deltaTime;
        // The next attack sets curAttackTime afresh, so an overshoot is dropped: 0.01 left and a
        // step of 0.03 do not shorten the following interval by 0.02.
        if ((curAttackTime -= deltaTime) > 0)
            return;
        // The cast or the cut-off attack has now run its time. IsReady stays false until
        // onUseSpecialSkill is cleared here.
        onUseSpecialSkill = changeNormalSkill = false;
        if (SelfmotionReady())
            CastBySelf();
        else
            NormalAttack();
    }

    public override void BeCombat(SkillLevelEntity? skill, bool isDie, EnemyList enemyList)
    {
        CreatBeAttackEffect(skill, enemyList);
        if (enemyList.IsHit)
            Flash.Begin();
        UpdateHpBar();
        if (!isDie)
            return;
        // Only in battles with a standing boss does a hero fall for good; elsewhere it is filled
        // up at once and fights on.
        if (!Battle.Rules.HasStandingBoss)
        {
            Hero.Refill();
            return;
        }
        ReleaseHpBar();
        CancelNormalShots();
        agentAnimator.Speed = 1;
        PlayAnimator("Die");
        After(FallSeconds, ClearHero);
    }

    public void SceneHeroUseAngerSkill(string casterGpid)
    {
        // The hero's own cast raises the first occasion only, a comrade's raises both. A talent
        // has a single trigger, so it answers at most once.
        TalentStrike(SkillTriggerCondition.OUR_USE_ANGERSKILL_INCLUDE_SELF);
        if (casterGpid != mAgent.gpid)
            TalentStrike(SkillTriggerCondition.OUR_USE_ANGERSKILL_EXCLUDE_SELF);
    }

    /// <summary>The battle is won: it jumps for joy until it is taken off the field.</summary>
    public void Rejoice()
    {
        const string Cheer = "Jump";
        Transform.Forward = -Vector3.UnitZ;
        PlayAnimator(Cheer);
        Repeat(agentAnimator.StateLength, agentAnimator.StateLength, () => PlayAnimator(Cheer));
    }

    /// <summary>The battle is lost: it stands with its head bowed.</summary>
    public void Grieve()
    {
        Transform.Forward = -Vector3.UnitZ;
        agentAnimator.Speed = 1;
        agentAnimator.Play("Grief", restart: false);
    }

    public void KillEnemy() => TalentStrike(SkillTriggerCondition.KILLER_ANYONE);

    /// <summary>Takes the hero off its base and out of the line-up, with all that it holds. Its agent can be placed again.</summary>
    public void ClearHero()
    {
        // Another hero may have taken the base since; then it must not be emptied.
        if (preTowerBottom is { } bottom && bottom.curHeroGpId == mAgent.gpid)
        {
            bottom.SetCurHero(null, null);
            GameMgr.Instance?.battleHeros[bottom.towerBottomId] = 0;
        }
        Battle.agentManager.RemoveAgent(AgentType.HERO, mAgent.gpid);
        MapManger.ReclaimHeroObj(mAgent.templateName, Object);
        (mAgent.isBattle, mAgent.towerBottomId) = (false, -1);
    }

    protected override void OnBattleStart(object[] arguments)
    {
        // The bar marks a start that has already been made, so a second call neither builds
        // another bar nor resets the anger.
        if (angerBar is not null)
            return;
        InitAngerBar();
        angerBar!.Object.Active = Object.Active;
        // Otherwise the hero keeps the anger it was given when placed.
        if (Battle.pveUseAnger && Battle.Rules.CarriesAnger && PlayerInfo.Instance.Level >= LeastLevelForCarriedAnger)
            Hero.InitAnger(Battle.GetHeroAngerForHeroId(mAgent.id));
        // One gain of nothing for each skill that the starting anger may reach.
        Hero.DeductAnger(0);
        // With skills at 100 and 200 and a starting anger of 250, the first call arms the special
        // skill and the second the super one; with 150 the second arms nothing.
        Hero.SetAnger(0, killEnemy: false);
        Hero.SetAnger(0, killEnemy: false);
        if (Battle.plan.HeroSeconds.TryGetValue(mAgent.id, out var seconds))
            CountDownWnd.Create(mAgent, seconds, timeIsUp: ClearHero);
    }

    private void SetShown(bool isShown)
    {
        // Hiding also halts the hero, because OnUpdate returns while the object is inactive.
        Object.Active = isShown;
        angerBar?.Object.Active = isShown;
    }

    private void NormalAttack()
    {
        if (normalSkill is null || !FindCandidates(normalSkill))
        {
            SetAnimSpeedAndInterval(1, LookAgainSeconds);
            return;
        }
        targetAgent = NearestTarget()!;
        Face(targetAgent.Position);
        // The roll comes last because a success records the time; rolled before CanStrike, it
        // could use up the interval without an attack.
        if (passiveSkill is not null && CalculateManager.CanStrike(passiveSkill, mAgent, targetAgent)
            && IsTriggerPassiveSkill(passiveSkill))
        {
            curSkillEntity = passiveSkill;
            SetAnimSpeedAndInterval(1, passiveAttackTime);
            TalentStrike(SkillTriggerCondition.PASSIVITY_SKILL);
            Combat(passiveSkill, targetAgent, isPassiveSkill: true);
            return;
        }
        curSkillEntity = normalSkill;
        SetAnimSpeedAndInterval(attackSpeed, intervalAttackTime);
        TalentStrike(SkillTriggerCondition.NORMAL_ATTACK);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_REFRESH_ATTACK_COUNT);
        // Three shots at two strays end after two, since NearestTarget then returns null; a lone
        // stray takes all three. A TargetCount of 0 still gives one shot.
        for (var shot = 0; shot < Math.Max(1, normalSkill.TargetCount) && NearestTarget() is { } target; shot++)
        {
            chosen.Add(target);
            Combat(normalSkill, target, isPassiveSkill: false);
        }
    }

    /// <summary>Gathers the strays whose boxes reach into the range, and whom the skill would strike; hidden ones do not count.</summary>
    private bool FindCandidates(SkillLevelEntity skill)
    {
        var (centre, reach) = (Transform.Position, mAgent.GetAttackRange(skill.AttackRange));
        candidates.Clear();
        chosen.Clear();
        foreach (var agent in Battle.agentManager.agentMonsterList)
        {
            if (agent is not AgentMonster monster || monster.IsDie())
                continue;
            // Against a standing boss, layer, height, reach and CanStrike are all passed over.
            // Otherwise the box's nearest point counts, not its centre: with a reach of 5, a stray
            // centred 5.6 away is in range if its box begins at 4.9.
            if (Battle.Rules.HasStandingBoss || (monster.obj!.Layer == TagType.TAG_TYPE_MONSTER
                && MathF.Abs(monster.Position.Y - centre.Y) <= GlobalConfig.Instance.pveAttackRangeHeight
                && Vector3.Distance(monster.Controller.Box.Nearest(centre), centre) <= reach
                && CalculateManager.CanStrike(skill, mAgent, monster)))
                candidates.Add(monster);
        }
        return candidates.Count > 0;
    }

    /// <summary>The one nearest to the lord that has no shot yet, the later of equals. A lone stray gets every shot.</summary>
    private AgentMonster? NearestTarget()
    {
        if (candidates.Count == 1)
            return candidates[0];
        var (best, least) = ((AgentMonster?)null, float.MaxValue);
        foreach (var monster in candidates)
        {
            // In endless battles the weakest is taken instead of the nearest: of 300, 120 and 120
            // hit points, the third stray.
            var value = Battle.Rules.IsEndless ? monster.curHp : monster.Controller.GetDistanceForTarget();
            if (value <= least && !chosen.Contains(monster))
                (best, least) = (monster, value);
        }
        return best;
    }

    private bool IsTriggerPassiveSkill(SkillLevelEntity skill)
    {
        // A forced trigger skips the roll and leaves the recorded time as it is.
        if (mAgent.TriggerPassiveSkill)
            return true;
        var isLimited = skill.Trigger == SkillTriggerCondition.PROBABILITY_INTERVAL_LIMIT;
        // With an interval of 5 and the last success at 12, a try at 16 is refused and one at 17.5
        // goes on to the roll. Any trigger but these two is refused.
        if (isLimited ? curTriggerPassiveSkillTime - preTriggerPassiveSkillTime <= IntervalOf(skill)
            : skill.Trigger != SkillTriggerCondition.PROBABILITY)
            return false;
        var rate = mAgent.GetTowerSkillRate();
        // A rate of 50 against a skillTrigger of 150 gives 25, so rolls from 0 to 25 succeed.
        var isTriggered = rate / (rate + GlobalConfig.Instance.skillTrigger) * 100 >= Chance.Int(0, 100);
        if (isTriggered)
            preTriggerPassiveSkillTime = curTriggerPassiveSkillTime;
        return isTriggered;
    }

    /// <summary>
    /// The second value holds the seconds; a shorter list gives 0, which means no waiting.
    /// </summary>
    private static float IntervalOf(SkillLevelEntity skill) => skill.TriggerConditionValues is [_, var seconds, ..] ? seconds : 0;

    private void TalentStrike(SkillTriggerCondition condition, float deltaTime = 0)
    {
        if (talentSkill is not { Talent: TalentType.TOWER_PVE } talent || talent.Trigger != condition)
            return;
        // Time is added up only for a talent with this trigger. Reaching the interval resets it to
        // 0, without carrying the surplus over.
        if (condition == SkillTriggerCondition.INTERVAL_TIME && (talentTickTime += deltaTime) < IntervalOf(talent))
            return;
        talentTickTime = 0;
        WQMsgDispatcher.FireMsg(SceneEvent.ON_TALENT_UPDATE, mAgent.gpid, talent);
    }
}
