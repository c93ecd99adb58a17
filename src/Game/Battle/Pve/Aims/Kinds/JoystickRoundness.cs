/*
 * Aims a circle whose centre is held within the caster's reach, and draws it onto the tutorial's
 * point when it comes near.
 */
namespace Sixways.Game.Battle;

/// <summary>A circle anywhere within the caster's reach.</summary>
public sealed class JoystickRoundness : JoystickBase
{
    private const float GuideSnap = 1;

    /// <summary>
    /// Held within reach like the aim itself, so a step that lies too far out can still be met.
    /// </summary>
    private Vector3? GuidePoint => guideStep is { } step ? WithinReach(step.ToPos) : null;

    protected override void InitSomething()
    {
        AimMarks.ShowCircle(Marks.area, joystickRadius);
        AimMarks.ShowCircle(Marks.center, skillData.DamageRange[0]);
        if (GuidePoint is not { } wanted)
            return;
        AimMarks.ShowCircle(Marks.guideTarget, skillData.DamageRange[0]);
        Marks.guideTarget.Transform.Position = wanted;
    }

    protected override Vector3 Aim(Vector3 pointed, Agents? agent)
    {
        var point = WithinReach(pointed);
        // At 0.9 from the wanted point the circle jumps onto it; at exactly 1 it stays with the
        // pointer.
        return Marks.center.Transform.Position = GuidePoint is { } wanted && Vector3.Distance(point, wanted) < GuideSnap ? wanted : point;
    }

    protected override List<string> SelectRangeEnemys() =>
        CalculateManager.CalculateRoundessEnemy(TargetType, targetPoint, skillData.DamageRange[0]);

    /// <summary>
    /// Only the snap makes this exact match practical for a hand-held pointer.
    /// </summary>
    protected override bool IsGuideN(GuideStepEntity step) => targetPoint != GuidePoint;
}
