namespace Sixways.Game.Player;

/// <summary>Time stands still, and a hand shows whom to press and where to pull, until the skill is cast.</summary>
public sealed class GuideViewSkillDrag : GuideViewFinger
{
    private const float Chest = 1;

    private Agents? caster;
    private bool isLed, isOver;

    private static AgentManager Agents => BattleManager.Instance.agentManager;

    private static bool IsAiming => JoystickBase.Current is not null;

    protected override (Vector3 From, Vector3 To)? Way =>
        caster is null || !isLed || isOver || IsAiming ? null : (PlaceOf(caster), MapManger.RefreshHpPos(mStepData.ToPos));

    public static GuideViewSkillDrag CreateDrag() => GuideView.New<GuideViewSkillDrag>("guide_view_point4");

    /// <summary>The one whose cast the guide teaches: a hero, or the assist tower.</summary>
    public static Agents? FindCaster() => FindCaster(Guide);

    /// <summary>Nobody is told to use a skill that is not ready.</summary>
    public static bool CanCast(GuideTaskEntity guide) => CanCast(FindCaster(guide));

    /// <summary>A lesson that nobody could follow as it is shown has to wait.</summary>
    public static bool HasTarget(GuideTaskEntity guide) =>
        FindCaster(guide) is { } caster && BaseGuideDataManager.Instance.GetCastStep(guide.Id) is { } step
        && Wanted(step, caster) is not null;

    /// <summary>While one is taught, the others wait: their cast would end the lesson.</summary>
    public static bool MayTap(Agents agent) => !GuideManager.Instance.IsGuiding() || Guide.BattlePlayerId == 0
        || BaseGuideDataManager.Instance.GetCurStepData()?.Cmd != GuideCmd.CastSkill || agent == FindCaster();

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

    private static Agents? FindCaster(GuideTaskEntity guide) =>
        Agents.agentHeroList.Concat(Agents.assistTowerHeroList).FirstOrDefault(agent => agent.id == guide.BattlePlayerId)
        ?? Agents.assistTowerHeroList.FirstOrDefault();

    private static bool CanCast(Agents? caster) => caster?.agentController is AgentCasterController { CanAim: true };

    private bool Lead(Agents from)
    {
        if (Wanted(mStepData, from) is not { } place)
            return false;
        mStepData.ToPos = place;
        return isLed = true;
    }

    /// <summary>The place that the step names, or whoever is best aimed at from where the caster stands.</summary>
    private static Vector3? Wanted(GuideStepEntity step, Agents caster)
    {
        if (step.GetGameStringByKey("toPos") is { } named
            && JsonValue.Parse(named).Select(value => value.GetFloat()).ToArray() is [var x, var y, var z])
            return new(x, y, z);
        var aim = (caster.agentController as AgentCasterController)?.joystickScrip;
        return aim?.FindTarget(step.GetGameIntByKey("targetPos"))?.Position;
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
