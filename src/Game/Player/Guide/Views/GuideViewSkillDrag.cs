namespace Sixways.Game.Player;

/// <summary>Time stands still, and a hand shows whom to press and where to pull, until the skill is cast.</summary>
public sealed class GuideViewSkillDrag : GuideViewFinger
{
    private const float Chest = 1;

    private Agents? caster, target;
    private bool isOver;

    private static AgentManager Agents => BattleManager.Instance.agentManager;

    private static bool IsAiming => JoystickBase.Current is not null;

    protected override (Vector3 From, Vector3 To)? Way =>
        caster is null || target is null || IsAiming ? null : (PlaceOf(caster), MapManger.RefreshHpPos(target.Position));

    public static GuideViewSkillDrag CreateDrag() => GuideView.New<GuideViewSkillDrag>("guide_view_point4");

    /// <summary>The one whose cast the guide teaches: a hero, or the assist tower.</summary>
    public static Agents? FindCaster() => FindCaster(Guide);

    /// <summary>Nobody is told to use a skill that is not ready.</summary>
    public static bool CanCast(GuideTaskEntity guide) => CanCast(FindCaster(guide));

    /// <summary>Where a caster is pressed, on the screen.</summary>
    public static Vector3 PlaceOf(Agents caster) => MapManger.RefreshHpPos(caster.Position + Vector3.UnitY * Chest);

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        caster = FindCaster();
        target = caster is null ? null : Wanted(step, caster);
        WQMsgDispatcher.RegisterMsg(SceneEvent.SKILL_CAST, OnSkillCast);
        step.ToPos = target?.Position ?? default;
        if (target is null)
            End();
    }

    protected override void OnDestroyed() => WQMsgDispatcher.RemoveMsg(SceneEvent.SKILL_CAST, OnSkillCast);

    /// <summary>One who can no longer cast would leave the battle standing.</summary>
    protected override void OnFrame()
    {
        if (!IsAiming && !isOver && !CanCast(caster))
            End();
    }

    private static Agents? FindCaster(GuideTaskEntity guide) =>
        Agents.agentHeroList.Concat(Agents.assistTowerHeroList).FirstOrDefault(agent => agent.id == guide.BattlePlayerId)
        ?? Agents.assistTowerHeroList.FirstOrDefault();

    private static bool CanCast(Agents? caster) => caster?.agentController is AgentCasterController { CanAim: true };

    /// <summary>The stray that the step names, else the nearest one, which is in reach if any is.</summary>
    private static Agents? Wanted(GuideStepEntity step, Agents caster)
    {
        var strays = Agents.agentMonsterList.Where(stray => !stray.IsDie()).OrderBy(stray => Vector3.Distance(stray.Position, caster.Position)).ToList();
        return strays.Find(stray => stray.id == step.GetGameIntByKey("targetPos")) ?? strays.FirstOrDefault();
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
