using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>
/// One use of a skill, from its release to its last hit. However it ends, it gives back every effect that it holds and puts its
/// caster back on the milestone.
/// </summary>
public abstract partial class ActionBase
{
    /// <summary>An action is over this much before the caster's animation is.</summary>
    private const float AnimationTail = 0.05f;

    /// <summary>That of a plain frame. A slow machine or a fast battle has longer ones, in which a shot would fly past somebody.</summary>
    private const float LongestStep = 1 / 60f;

    private readonly Queue<float> hurtTimeList = [];
    private bool isEnd, isCasterAway;
    private int shakesPlayed;
    private string casterGpid = "";

    public SkillLevelEntity skillData { get; private set; } = null!;

    protected Agents attackAgent { get; private set; } = null!;

    /// <summary>Null when the skill was aimed at a place.</summary>
    protected Agents? targetAgent { get; private set; }

    /// <summary>The target of a kind that is never started without one.</summary>
    protected Agents Target => targetAgent!;

    protected AgentType skillTargetType { get; private set; }

    protected SkillTypeEnum skillType { get; private set; }

    /// <summary>Seconds of the animation that the caster was playing at the release.</summary>
    protected float actionTime { get; private set; }

    protected float skillLifeTime { get; set; }

    /// <summary>The action's own clock; a shot starts it only when it arrives.</summary>
    protected float startTime { get; set; }

    protected bool IsNormalSkill => skillType is SkillTypeEnum.TowerNormalAttack or SkillTypeEnum.TowerPassiveSkill;

    protected bool IsSuperSkill => skillType is SkillTypeEnum.TowerSmallSkill or SkillTypeEnum.TowerBigSkill;

    /// <summary>How many times faster than written the skill runs: only normal attacks follow the attack speed.</summary>
    protected float Haste => skillType == SkillTypeEnum.TowerNormalAttack ? AttackSpeed : 1;

    protected float AttackSpeed => Hero?.GetAttackSpeed() is > 0 and var speed ? speed : 1;

    /// <summary>The wind-up that an attack still has before it when its action began with the swing.</summary>
    protected float WindUp => IsNormalSkill ? skillData.SkillReleaseTime : 0;

    /// <summary>Where an area skill comes down: on the target of an attack, or at the place that was aimed at.</summary>
    protected Vector3 CastPoint { get; private set; }

    protected bool HasHitsLeft => hurtTimeList.Count > 0;

    protected bool TargetDie => Target.IsDie() || !Target.ActiveSelf;

    /// <summary>Whether the hero dropped this attack to aim a rage skill.</summary>
    protected bool ChangeNormalSkill => IsNormalSkill && Hero is { changeNormalSkill: true };

    protected AgentHeroController? Hero => attackAgent.agentController as AgentHeroController;

    /// <summary>Whether the action ends at once when its hero turns to a rage skill in mid-swing.</summary>
    protected virtual bool YieldsToAim => false;

    /// <summary>Whether the caster itself is on its way, which ends with the battle: the winners are glad in their places.</summary>
    protected virtual bool CarriesCaster => false;

    /// <summary>Seconds by which the row's camera shakes come later on this action's clock.</summary>
    protected virtual float ShakeDelay => 0;

    /// <summary>False once the caster has been taken off the field, also when it has been placed anew.</summary>
    private bool IsCasterThere => attackAgent.IsOnField && attackAgent.gpid == casterGpid;

    public void Init(SkillLevelEntity skill, SceneObject effect, Agents caster, Agents? target)
    {
        (skillData, attackAgent, casterGpid, targetAgent) = (skill, caster, caster.gpid, target);
        object0 = Hold(effect);
        skillTargetType = CalculateManager.GetCampType(skill.Side);
        skillType = caster.agentType == AgentType.ASSIST_TOWER ? SkillTypeEnum.TowerSmallSkill : SkillManager.Instance.TypeOf(skill);
        CastPoint = IsNormalSkill && target is not null ? target.Position : effect.Transform.Position;
        actionTime = (caster.obj!.Get<Animator>()?.StateLength ?? 0) - AnimationTail;
        skillLifeTime = IsNormalSkill ? actionTime : actionTime - skill.SkillReleaseTime;
        if (IsSuperSkill && skill.AttackPrepareEffect.Count > 0)
            FrameTimer.Add(caster.obj, CreatPrepareEffect, 1, 1);
        BattleAudioManager.Instance.PlaySound(caster.obj, BattleSoundType.AttackSound, skill);
        Begin();
    }

    public void Update(float deltaTime)
    {
        var steps = Math.Max(1, (int)MathF.Round(deltaTime / LongestStep));
        for (var step = 0; step < steps && !isEnd; step++)
        {
            if (!IsCasterThere || (YieldsToAim && ChangeNormalSkill) || (CarriesCaster && !BattleManager.Instance.GameStart()))
                SetEnd();
            else if (deltaTime > 0)
                Advance(deltaTime / steps);
        }
    }

    public bool IsEnd() => isEnd;

    /// <summary>Ends the action, once, and strikes nobody.</summary>
    public void SetEnd()
    {
        if (isEnd)
            return;
        isEnd = true;
        ReleaseAll();
        ReturnCaster();
        OnEnded();
    }

    /// <summary>Places the effects and sets the hit times.</summary>
    protected abstract void Begin();

    protected abstract void Advance(float deltaTime);

    protected virtual void OnEnded() { }

    /// <summary>The row's hit times, each after <paramref name="beginTime"/> and then divided by the pace.</summary>
    protected void SetHurtTime(float beginTime = 0, float pace = 1)
    {
        for (var i = 0; i < skillData.DamageCount.Count; i++)
            hurtTimeList.Enqueue((skillData.DamageCount[i] + beginTime) / pace);
    }

    /// <summary>Uses up the next hit time when the clock has reached it: at most one a call.</summary>
    protected bool TakeDueHit() => hurtTimeList.TryPeek(out var next) && startTime >= next && hurtTimeList.TryDequeue(out _);

    /// <summary>Uses up the next hit time whatever the clock says, for kinds whose hits come when their shots arrive.</summary>
    protected void TakeHit() => hurtTimeList.TryDequeue(out _);

    /// <summary>Takes the caster off its milestone, until <see cref="ReturnCaster"/> or the action's end.</summary>
    protected void MoveCaster(Vector3 position)
    {
        isCasterAway = true;
        attackAgent.Transform.Position = position;
    }

    protected void ReturnCaster()
    {
        if (isCasterAway && IsCasterThere)
        {
            attackAgent.obj!.Active = true;
            attackAgent.Transform.Position = attackAgent.birthPos;
        }
        isCasterAway = false;
    }

    /// <summary>Plays the next of the row's shakes when the clock has reached it.</summary>
    protected void ShakeScreen(float time)
    {
        if (shakesPlayed < skillData.ShakeCoefCount.Count && skillData.ShakeCoefCount[shakesPlayed].Time + ShakeDelay <= time)
        {
            ShakeScreen();
            shakesPlayed++;
        }
    }

    /// <summary>Plays the next of the row's shakes now, without using it up.</summary>
    protected void ShakeScreen()
    {
        if (skillData.ShakeCoefCount.At(shakesPlayed) is { } shake)
            CameraShake.Main?.Execute(shake.Decay, shake.Intensity, true, false);
    }

    protected static bool IsOffField(Vector3 point) => MapManger.OutScreenRange(point);
}
