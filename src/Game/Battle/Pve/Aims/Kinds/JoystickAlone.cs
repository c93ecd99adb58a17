namespace Sixways.Game.Battle;

/// <summary>One agent within the caster's reach, hidden or not. Without one, a release casts nothing.</summary>
public sealed class JoystickAlone : JoystickBase
{
    /// <summary>The marker's radius, and how far beyond the reach a target may stand.</summary>
    private const float areaScale = 1.5f;
    private const float GuideSnap = 2;

    private Agents? chosen, guideAgents, shownTarget;
    private string[] layerMask = [];

    protected override Agents? Target => chosen is { IsOnField: true } && !chosen.IsDie() ? chosen : null;

    protected override bool NeedsTarget => true;

    protected override void InitSomething()
    {
        layerMask = [CalculateManager.GetTagByCampType(skillData.Side), TagType.TAG_TYPE_HID];
        AimMarks.ShowCircle(Marks.area, joystickRadius);
        AimMarks.ShowCircle(Marks.center, areaScale);
        // A step whose stray is not there, or out of reach, could never be met: any target will do.
        var wantedId = guideStep?.GetGameIntByKey("targetPos");
        guideAgents = Candidates.FirstOrDefault(agent => agent.id == wantedId && IsInReach(agent));
        shownTarget = guideAgents ?? (guideStep is { } step
            ? Candidates.Where(IsInReach).MinBy(agent => Vector3.Distance(agent.Position, step.ToPos))
            : null);
        if (shownTarget is null)
            return;
        AimMarks.ShowCircle(Marks.guideTarget, areaScale);
        AimMarks.ShowLine(Marks.guideLine, Origin, Marks.guideTarget.Transform.Position = shownTarget.Position.OnGround());
    }

    protected override Agents? Pick(Ray ray) =>
        CalculateManager.FindAgent(Physics.Ray(ray, MouseClickListener.RayLength, layerMask)?.Object.Name);

    protected override Vector3 Aim(Vector3 pointed, Agents? agent)
    {
        // The hand ends on the ground below whoever flies.
        if (shownTarget is not null && Vector3.Distance(pointed, shownTarget.Position.OnGround()) < GuideSnap)
            agent = shownTarget;
        chosen = agent?.agentType == TargetType && IsInReach(agent) ? agent : null;
        var place = Target is { } target ? target.Position.OnGround() : WithinReach(pointed);
        // A hero stands higher, on a milestone.
        Marks.center.Transform.Position = Target is { agentType: AgentType.HERO } hero ? hero.Position : place;
        return place;
    }

    protected override List<string> SelectRangeEnemys()
    {
        Marks.targetLine.Object.Active = false;
        if (Target is not { } target)
            return [];
        AimMarks.ShowLine(Marks.targetLine, attackAgent.Middle, target.Middle);
        Marks.targetLine.Tint = AimLight.ColourOf(target);
        return [target.gpid];
    }

    protected override bool IsGuideN(GuideStepEntity step) => Target is null || (guideAgents is not null && Target.id != guideAgents.id);

    private bool IsInReach(Agents agent) => DistanceOf(agent) <= joystickRadius + areaScale;
}
