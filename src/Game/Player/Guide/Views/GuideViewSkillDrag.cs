namespace Sixways.Game.Player;

/// <summary>Time stands still, and a hand shows whom to press and where to pull, until the skill is cast.</summary>
public sealed class GuideViewSkillDrag : GuideViewFinger
{
    /// <summary>In units of the screen: a shorter way of the hand looks like a click.</summary>
    private const float ShortestWay = 70;

    private const float Chest = 1;

    private Agents? caster;
    private bool isLed, isOver;

    private static BaseGuideDataManager Guides => BaseGuideDataManager.Instance;

    private static bool IsAiming => JoystickBase.Current is not null;

    protected override (Vector3 From, Vector3 To)? Way =>
        caster is null || !isLed || isOver || IsAiming ? null : (PlaceOf(caster), MapManger.RefreshHpPos(mStepData.ToPos));

    public static GuideViewSkillDrag CreateDrag() => GuideView.New<GuideViewSkillDrag>("guide_view_point4");

    /// <summary>The step whose hand shows an aim just now.</summary>
    public static GuideStepEntity? Shown =>
        GuideManager.Instance.IsGuiding() && Guides.GetCurStepData() is { Cmd: GuideCmd.CastSkill } step ? step : null;

    /// <summary>Somebody asks for an aim, with the hand or still in words.</summary>
    public static bool IsAsked => Shown is not null || (GuideManager.Instance.IsGuiding()
        && Guides.GetCurStepData() is { } words && Guides.GetStepData(words.Step + 1)?.Cmd == GuideCmd.CastSkill);

    /// <summary>The one whose cast the guide teaches: a hero, or the assist tower.</summary>
    public static Agents? FindCaster() =>
        Guides.GetCurBattleCastGuideInfo() is { } ready ? FindCaster(Guide, ready) : null;

    /// <summary>Nobody is told to use a skill that is not ready.</summary>
    public static bool CanCast(GuideTaskEntity guide, BattleCastGuideInfo ready) => CanCast(FindCaster(guide, ready));

    /// <summary>The aim that the hand would show; null while nobody could follow it.</summary>
    public static JoystickBase? FindAim(GuideTaskEntity guide, BattleCastGuideInfo ready) =>
        FindCaster(guide, ready) is { } caster && Guides.GetCastStep(guide.Id) is { } step && Wanted(step, caster) is not null
            ? AimOf(caster) : null;

    /// <summary>While one is taught, the others wait: their cast would end the lesson.</summary>
    public static bool MayTap(Agents agent) => Shown is null || (FindCaster() ?? agent) == agent;

    /// <summary>Where a caster is pressed, on the screen.</summary>
    public static Vector3 PlaceOf(Agents caster) => MapManger.RefreshHpPos(caster.Position + Vector3.UnitY * Chest);

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        caster = FindCaster();
        WQMsgDispatcher.RegisterMsg(SceneEvent.SKILL_CAST, OnSkillCast);
        OnFrame();
    }

    protected override void OnDestroyed() => WQMsgDispatcher.RemoveMsg(SceneEvent.SKILL_CAST, OnSkillCast);

    /// <summary>One who can no longer cast, or reaches nobody, would leave the battle standing.</summary>
    protected override void OnFrame()
    {
        if (IsAiming || isOver)
            return;
        if (!CanCast(caster) || (!isLed && !Lead(caster!)))
            End();
    }

    /// <summary>Whoever has become ready, unless the guide is about somebody else. One that names nobody is about heroes.</summary>
    private static Agents? FindCaster(GuideTaskEntity guide, BattleCastGuideInfo ready) =>
        LessonMoment.Casters.FirstOrDefault(agent => agent.agentController?.Object.Id == ready.InstanceId
            && (guide.BattlePlayerId == 0 ? agent.agentType == AgentType.HERO : agent.id == guide.BattlePlayerId));

    private static bool CanCast(Agents? caster) => caster?.agentController is AgentCasterController { CanAim: true };

    private static JoystickBase? AimOf(Agents caster) => (caster.agentController as AgentCasterController)?.joystickScrip;

    private bool Lead(Agents from)
    {
        if (Wanted(mStepData, from) is not { } place)
            return false;
        mStepData.ToPos = place;
        return isLed = true;
    }

    /// <summary>
    /// The place that the step names, or whoever is best aimed at from where the caster stands. Nobody can be shown a pull to one who
    /// stands just behind him.
    /// </summary>
    private static Vector3? Wanted(GuideStepEntity step, Agents caster)
    {
        if (step.GetGameStringByKey("toPos") is { } named
            && JsonValue.Parse(named).Select(value => value.GetFloat()).ToArray() is [var x, var y, var z])
            return new(x, y, z);
        return AimOf(caster)?.FindTarget(step.GetGameIntByKey("targetPos"))?.Position is { } place
            && Vector3.Distance(PlaceOf(caster), MapManger.RefreshHpPos(place)) > ShortestWay ? place : null;
    }

    private void OnSkillCast(object[] arguments) => End();

    private void End()
    {
        if (isOver)
            return;
        isOver = true;
        View.OnPostClickStep();
    }
}
