namespace Sixways.Game.Player;

/// <summary>Time stands still, and a hand shows whom to press and where to pull, until the skill is cast.</summary>
public sealed class GuideViewSkillDrag : GuideViewFinger
{
    private const float Chest = 1;

    private Agents? caster;
    private bool isOver;

    private static AgentManager Agents => BattleManager.Instance.agentManager;

    private static bool IsAiming => JoystickBase.Current is not null;

    /// <summary>The step that teaches a cast just now.</summary>
    public static GuideStepEntity? Shown =>
        GuideManager.Instance.IsGuiding() && BaseGuideDataManager.Instance.GetCurStepData() is { Cmd: GuideCmd.CastSkill } step
            ? step
            : null;

    protected override (float Way, float Pause) Beat => (2.5f, 0);

    protected override (Vector3 From, Vector3 To)? Way =>
        caster is null || isOver || IsAiming ? null : (PlaceOf(caster), MapManger.RefreshHpPos(mStepData.ToPos));

    public static GuideViewSkillDrag CreateDrag() => GuideView.New<GuideViewSkillDrag>("guide_view_point4");

    /// <summary>The one whose cast the guide teaches: a hero, or the assist tower.</summary>
    public static Agents? FindCaster() =>
        Agents.agentHeroList.Concat(Agents.assistTowerHeroList).FirstOrDefault(static agent => agent.id == Guide.BattlePlayerId);

    /// <summary>While one is taught, the others wait.</summary>
    public static bool MayTap(Agents agent) => Shown is null || (FindCaster() ?? agent) == agent;

    /// <summary>Where a caster is pressed, on the screen.</summary>
    public static Vector3 PlaceOf(Agents caster) => MapManger.RefreshHpPos(caster.Position + Vector3.UnitY * Chest);

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        caster = FindCaster();
        WQMsgDispatcher.RegisterMsg(SceneEvent.SKILL_CAST, OnSkillCast);
        if (Wanted(step) is { } place)
            step.ToPos = place;
        else
            End();
    }

    protected override void OnDestroyed() => WQMsgDispatcher.RemoveMsg(SceneEvent.SKILL_CAST, OnSkillCast);

    /// <summary>One who can no longer cast would leave the battle standing.</summary>
    protected override void OnFrame()
    {
        if (!IsAiming && caster?.agentController is not AgentCasterController { CanAim: true })
            End();
    }

    /// <summary>
    /// The place or the stray that the step names, one drawn by lot, or else the nearest; null if there is none, or none that the skill
    /// could be aimed at.
    /// </summary>
    private Vector3? Wanted(GuideStepEntity step)
    {
        if (caster?.agentController is not AgentCasterController { joystickScrip.skillData: var skill })
            return null;
        if (step.GetGameStringByKey("toPos") is { } named
            && JsonValue.Parse(named).Select(static value => value.GetFloat()).ToArray() is [var x, var y, var z])
            return new(x, y, z);
        var strays = Agents.agentMonsterList.OrderBy(DistanceOf)
            .Where(stray => !stray.IsDie() && (!CalculateManager.AimsAtOne(skill.Kind) || DistanceOf(stray) <= skill.AttackRange)).ToList();
        if (step.GetGameIntByKey("isRandom") == 1 && strays.Count > 0)
            return strays[Chance.Int(0, strays.Count)].Position;
        return (strays.Find(stray => stray.id == step.GetGameIntByKey("targetPos")) ?? strays.FirstOrDefault())?.Position;

        float DistanceOf(Agents stray) => Vector3.Distance(stray.Position, caster.Position);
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
