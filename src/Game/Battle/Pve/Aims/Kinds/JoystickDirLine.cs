/*
 * Aims a strip that turns about the caster after the pointer, and lets the tutorial's direction
 * catch an aim that comes close to it.
 */
using static Sixways.Rules.SkillDamageType;

namespace Sixways.Game.Battle;

/// <summary>A strip from the caster towards the pointer.</summary>
public sealed class JoystickDirLine() : JoystickFront(AreaShape.Rectangle)
{
    private const float GuideSnapDegrees = 20;

    /// <summary>
    /// Mark and hits share this size, so both widen together: for these three kinds a width of 2
    /// becomes 3.8.
    /// </summary>
    protected override Vector2 rangSize =>
        base.rangSize * new Vector2(1, skillData.Kind is DIR_LINE_MOVE or DIR_LINE_MULTI_BULLET or DIR_HERO_MOVE ? SweptWidth : 1);

    protected override void InitSomething()
    {
        AimMarks.ShowAhead(Marks.dirLine, rangSize.X, rangSize.Y);
        if (guideStep is not { } step)
            return;
        AimMarks.ShowAhead(Marks.guideDirLine, rangSize.X, rangSize.Y);
        (Marks.guideDirection.Active, Marks.guideDirection.Transform.Forward) = (true, step.ToPos.OnGround() - Origin);
    }

    protected override Vector3 Aim(Vector3 pointed, Agents? agent) =>
        base.Aim(guideStep is { } step && IsNear(pointed, step.ToPos.OnGround()) ? step.ToPos.OnGround() : pointed, agent);

    /// <summary>
    /// Exact comparison works because a snapped aim returns the step's own point.
    /// </summary>
    protected override bool IsGuideN(GuideStepEntity step) => targetPoint != step.ToPos.OnGround();

    /// <summary>
    /// Distance plays no part: the cosine falls as the angle grows, so a greater dot product means
    /// under 20 degrees apart.
    /// </summary>
    private bool IsNear(Vector3 pointed, Vector3 wanted) =>
        Vector3.Dot(CalculateManager.Direction(pointed - Origin), CalculateManager.Direction(wanted - Origin))
        > MathF.Cos(float.DegreesToRadians(GuideSnapDegrees));
}
