namespace Sixways.Game.Battle;

/// <summary>Drives one agent's model: its clips, its bars, its shots, and the effects that it wears.</summary>
public abstract class AgentBaseController : Component
{
    /// <summary>An effect row with this life time lasts until its skill is released.</summary>
    private const float UntilRelease = 99;

    private readonly List<Shot> shots = [];
    private bool triggerTalent;

    public Agents mAgent { get; private set; } = null!;

    public Animator agentAnimator { get; private set; } = null!;

    public HitBox Box { get; private set; } = null!;

    /// <summary>Whom it attacked last.</summary>
    public Agents? targetAgent { get; protected set; }

    public HpBarBase? hpBar { get; private set; }

    public HeroAngerBar? angerBar { get; private set; }

    public bool isBoss { get; protected set; }

    protected HitFlash Flash { get; private set; } = null!;

    public List<TriggerBase> skillTriggerList { get; } = [];

    protected static BattleManager Battle => BattleManager.Instance;

    /// <summary>The tag and the layer of its kind.</summary>
    protected abstract string Kind { get; }

    public virtual void InitData(Agents agent)
    {
        mAgent = agent;
        agentAnimator = Object.GetOrAdd<Animator>();
        (agentAnimator.Speed, agentAnimator.Time) = (1, null);
        MapManger.SetTagAndLayer(Object, Kind);
        Flash = new(Object.Below<Model>());
        Box = Object.GetOrAdd<HitBox>();
        (Box.Centre, Box.Size) = (BattlePlan.Point(agent.modelEntity.ColliderCenter), BattlePlan.Point(agent.modelEntity.ColliderSize));
        (Box.Seen, Box.Enabled) = (agent.SeenSize, true);
        if (agent.agentType != AgentType.MONSTER || Battle.Rules.HasStandingBoss)
            WQMsgDispatcher.RegisterMsg(SceneEvent.ON_BATTLE_START, OnBattleStart);
    }

    public abstract void OnUpdate(float deltaTime);

    /// <summary>Follows every hit and every result of a buff, which has neither skill nor enemy list.</summary>
    public virtual void BeCombat(SkillLevelEntity? skill, bool isDie, EnemyList enemyList) { }

    /// <summary>One of its triggers has fired.</summary>
    public virtual void SkillTick(SkillLevelEntity skill) { }

    public virtual void SetUseSkillState(bool isOn, string actionName) { }

    /// <summary>The player has tapped it during the fight.</summary>
    public virtual void OnTap() { }

    /// <summary>Makes the triggers anew from the agent's skills.</summary>
    public void UpdateSkills()
    {
        skillTriggerList.Clear();
        foreach (var skill in mAgent.skills)
        {
            if (CalculateManager.GetTrigger(skill.Trigger) is not { } trigger)
                continue;
            trigger.Init(mAgent, skill);
            skillTriggerList.Add(trigger);
        }
    }

    public void PlayAnimator(string stateName) => agentAnimator.Play(stateName);

    /// <summary>An event of the cast's clip: the pose holds at the release while an aim has stopped battle time.</summary>
    public void AnimStatePause() => agentAnimator.Time = null;

    /// <summary>While it is on, the next fitting attack carries the talent's buffs.</summary>
    public void SetTalentTrigger(bool isOn) => triggerTalent = isOn;

    public bool TalentIsTrigger() => triggerTalent;

    public void UpdateHpBar() => hpBar?.UpdateHpBar();

    public void SetAngerBar() => angerBar?.SetAnger();

    /// <summary>A normal or passive attack: plays its clip, and shoots when that comes to the release.</summary>
    public void Combat(SkillLevelEntity skill, Agents target, bool isPassiveSkill)
    {
        PlayAnimator(ActionOf(skill));
        CreatPrepareEffect(skill, isPassiveSkill);
        BattleAudioManager.Instance.PlaySound(Object, BattleSoundType.PrepareSound, skill);
        var delay = CalculateManager.NeedWaitTime(skill.Kind) ? skill.SkillReleaseTime / (isPassiveSkill ? 1 : GetAttackSpeed()) : 0;
        shots.Add(new(skill, target, null, delay));
    }

    /// <summary>Releases a skill at a point, after what is left of its wind-up.</summary>
    /// <param name="elapsed">The seconds of it that were played while the player aimed.</param>
    public void Combat(SkillLevelEntity skill, Vector3 point, float elapsed, Agents? target) =>
        shots.Add(new(skill, target, point, skill.SkillReleaseTime - elapsed));

    /// <summary>Drops the normal shots that have not left yet.</summary>
    public void CancelNormalShots() => shots.RemoveAll(static shot => shot.Point is null);

    /// <summary>Drops all that have not left yet.</summary>
    public void CancelShots() => shots.Clear();

    /// <summary>How much faster than authored its normal attack plays.</summary>
    public virtual float GetAttackSpeed() => 1;

    public void CreatPrepareEffect(SkillLevelEntity skill, bool isPassiveSkill)
    {
        for (var i = 0; i < skill.PrepareEffect.Count; i++)
        {
            if (CreatSkillEffect(skill.PrepareEffect[i], skill) is { } effect)
                CalculateManager.ChangeEffectPlaySpeed(effect, isPassiveSkill ? 1 : GetAttackSpeed());
        }
    }

    /// <summary>
    /// Returns the timed effects that hang on the model. Those that have run out are no longer there, so none is returned
    /// twice.
    /// </summary>
    public void Clear()
    {
        foreach (var timed in Object.All<EffectLifeTime>())
            timed.ReclaimObject();
    }

    /// <summary>Gives back all that the controller holds and ends it; the model stays.</summary>
    public void Dismiss()
    {
        ReleaseHpBar();
        angerBar?.Object.Destroy();
        angerBar = null;
        Flash.End();
        OnDismissed();
        Clear();
        Destroy();
    }

    public void DestroyObj()
    {
        Dismiss();
        Object.Destroy();
    }

    internal virtual void OnBattleEnd()
    {
        shots.Clear();
        agentAnimator.Speed = 1;
    }

    protected static string ActionOf(SkillLevelEntity skill) => SkillManager.Instance.GetSkillConfigById(skill.SkillId)?.ActionName ?? "";

    protected virtual void OnBattleStart(object[] arguments) { }

    protected virtual void OnDismissed() { }

    protected override void OnFrame()
    {
        Flash.Update(Clock.Step);
        for (var i = 0; i < shots.Count && Clock.Step > 0; i++)
        {
            var shot = shots[i] = shots[i] with { Delay = shots[i].Delay - Clock.Step };
            if (shot.Delay > 0)
                continue;
            shots.RemoveAt(i--);
            if (shot.Point is { } point)
                Battle.ActionManager.CreatAmmoObj(shot.Skill, point, mAgent, null, shot.Target);
            else if (shot.Target is { IsOnField: true } target && !target.IsDie())
                Battle.ActionManager.CreatAmmoObj(shot.Skill, mAgent, target);
        }
    }

    protected float LengthOf(SkillLevelEntity? skill) =>
        skill is null ? 0 : ModelAnimatorManager.Instance.GetAnimatorLength(mAgent.modelEntity.Id, ActionOf(skill));

    protected void InitHpBar()
    {
        ReleaseHpBar();
        hpBar = isBoss ? BossHpBar.Create() : HpBar.Create();
        hpBar.Init(mAgent);
    }

    protected void ReleaseHpBar()
    {
        hpBar?.Release();
        hpBar = null;
    }

    protected void InitAngerBar() => angerBar ??= HeroAngerBar.Create(mAgent);

    protected void SkillStrike(SkillTriggerCondition condition, float deltaTime)
    {
        for (var i = 0; i < skillTriggerList.Count; i++)
        {
            if (skillTriggerList[i].skillEntity.Trigger == condition)
                skillTriggerList[i].Tick(deltaTime);
        }
    }

    /// <summary>Gives each buff of a triggered skill to those that its row names.</summary>
    protected void GiveBuffs(SkillLevelEntity skill, Func<BuffTargetType, IEnumerable<Agents>> receiversOf)
    {
        foreach (var buff in skill.BuffId.Select(HeroManager.Instance.GetBuffConfigById).OfType<BuffEntity>())
        {
            foreach (var receiver in receiversOf(buff.Receivers).ToArray())
                Battle.bufferManager.AddBuff(receiver.gpid, mAgent.gpid, buff.Id, skill);
        }
    }

    /// <summary>A timed effect on the model, at the hang point that its row names.</summary>
    protected SceneObject? CreatSkillEffect(int effectId, SkillLevelEntity skill)
    {
        if (ViewManager.Instance.GetEffectEntityById(effectId) is not { } row)
            return null;
        var effect = HangEffect(row);
        effect?.Lasts(row.LifeTime == UntilRelease ? skill.SkillReleaseTime : row.LifeTime);
        return effect;
    }

    protected SceneObject? HangEffect(EffectEntity row)
    {
        var holder = mAgent.HangPoint(row.HangPoint);
        return CalculateManager.LoadEntity(row.Path, holder.Transform.Position, Transform, holder);
    }

    protected void CreatBeAttackEffect(SkillLevelEntity? skill, EnemyList enemyList)
    {
        if (skill is not null && enemyList.ShowsEffect && ViewManager.Instance.GetEffectEntityById(skill.BeAttackerEffect) is { } row)
            CreatEffect(row.Path, (EffectOffsetType)row.EffectOffset, row.LifeTime);
    }

    /// <summary>A timed effect that stays where the agent is now.</summary>
    protected void CreatEffect(string path, EffectOffsetType at, float seconds) =>
        CalculateManager.LoadEntity(path, mAgent.PointAt(at), Transform)?.Lasts(seconds);

    /// <summary>A shot that waits for its release: at a target, or with a point at that.</summary>
    private readonly record struct Shot(SkillLevelEntity Skill, Agents? Target, Vector3? Point, float Delay);
}
