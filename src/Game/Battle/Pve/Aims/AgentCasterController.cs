namespace Sixways.Game.Battle;

/// <summary>One whose skill the player aims: a hero or the assist tower.</summary>
public abstract class AgentCasterController : AgentBaseController
{
    private readonly List<(ParticaleAnimator Effect, float Seconds)> prepareEffects = [];
    private readonly List<int> SendSkillIds = [];
    private ReadyMark? readyMark;
    private Quaternion facingBeforeAim;

    /// <summary>The aiming object; it is active from the press to the end of the aim.</summary>
    public SceneObject? joystick { get; private set; }

    /// <summary>The control of the skill that was armed last; null for a skill that cannot be aimed.</summary>
    public JoystickBase? joystickScrip { get; private set; }

    public bool CanAim => joystickScrip is not null && IsReady && ActiveAndEnabled && Battle.GameStart();

    /// <summary>A skill is armed, and nothing keeps it from being cast.</summary>
    protected abstract bool IsReady { get; }

    /// <summary>Casts the armed skill at a point.</summary>
    /// <param name="time">The real seconds that the aim has lasted.</param>
    public abstract void SpecialSkill(Vector3 targetPos, Agents? target, float time);

    public override void OnTap()
    {
        if (CanAim && JoystickBase.Current is null && GuideViewSkillDrag.MayTap(mAgent))
            joystick!.Active = true;
    }

    public void Face(Vector3 point) => Transform.Forward = (point - Transform.Position).OnGround();

    /// <summary>Plays the skill's wind-up in real time. The clip stops by itself at the release.</summary>
    internal virtual void BeginWindUp(SkillLevelEntity skill)
    {
        facingBeforeAim = Transform.Rotation;
        agentAnimator.AddEvent(ActionOf(skill), skill.SkillReleaseTime, nameof(AnimStatePause));
        (agentAnimator.Speed, agentAnimator.Time) = (1, TimeKind.Real);
        PlayAnimator(ActionOf(skill));
        BattleAudioManager.Instance.PlaySound(Object, BattleSoundType.PrepareSound, skill);
        foreach (var row in skill.PrepareEffect.Select(ViewManager.Instance.GetEffectEntityById).OfType<EffectEntity>())
        {
            if (HangEffect(row)?.Add<ParticaleAnimator>() is not { } effect)
                continue;
            effect.Init(row.LifeTime);
            prepareEffects.Add((effect, row.LifeTime));
        }
    }

    /// <summary>A cast plays on in battle time; without one, the caster stands as before.</summary>
    internal void EndWindUp(bool isCast, float time)
    {
        agentAnimator.Time = null;
        foreach (var (effect, seconds) in prepareEffects.Where(held => held.Effect.Alive()))
        {
            effect.Stop();
            if (isCast && seconds != ParticaleAnimator.Endless)
                effect.Object.Lasts(seconds - time);
            else
                CalculateManager.ReclaimEffect(effect.Object);
        }
        prepareEffects.Clear();
        if (isCast || agentAnimator.State == "Die")
            return;
        PlayAnimator(Animator.Rest);
        Transform.Rotation = facingBeforeAim;
    }

    /// <summary>Prepares the aim of a skill that has just been armed. A press that is still held goes on with it.</summary>
    protected void CreatSkillJoystick(SkillLevelEntity skill, bool isSuper)
    {
        angerBar?.SetSkillEffect(isSuper);
        var isPressed = joystick is { Active: true };
        DesJoystickBase();
        joystick ??= PveResources.Load(AimMarks.Path)!.Create();
        joystickScrip = CalculateManager.CrearJoystick(joystick, skill);
        joystickScrip?.Init(this, skill);
        joystick.Active = isPressed && joystickScrip is not null;
        (readyMark ??= ReadyMark.Create(this)).Show(skill, isSuper);
        if (SendSkillIds.Contains(skill.SkillId))
            return;
        SendSkillIds.Add(skill.SkillId);
        WQMsgDispatcher.FireMsg(SceneEvent.SKILL_CAN_CAST_EVENT, skill.SkillId, Object.Id);
    }

    protected override void OnDismissed()
    {
        DesJoystickBase();
        joystick?.Destroy();
        readyMark?.Object.Destroy();
    }

    private void DesJoystickBase()
    {
        joystickScrip?.ChangeSkill();
        joystickScrip?.Destroy();
        joystickScrip = null;
    }
}
