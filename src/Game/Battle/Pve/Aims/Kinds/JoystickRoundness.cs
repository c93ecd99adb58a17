namespace Sixways.Game.Battle;

/// <summary>A circle anywhere within the caster's reach.</summary>
public sealed class JoystickRoundness : JoystickBase
{
    private const float GuideSnap = 1;

    protected override float FarthestBlow => base.FarthestBlow + skillData.DamageRange[0];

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
        return Marks.center.Transform.Position = GuidePoint is { } wanted && Vector3.Distance(point, wanted) < GuideSnap ? wanted : point;
    }

    protected override bool Strikes(Vector3 place) => CalculateManager.IsInCircle(place, targetPoint, skillData.DamageRange[0]);

    protected override bool IsMeant(Vector3 place, Vector3 pointed) =>
        CalculateManager.IsInCircle(place, pointed, skillData.DamageRange[0]);

    /// <summary>Also by the shots that leave the circle in a cross.</summary>
    protected override bool MayStrike(Vector3 place) => Strikes(place) || (skillData.Kind == SkillDamageType.DIRECTION_DIFFUSE
        && MathF.Min(MathF.Abs(place.X - targetPoint.X), MathF.Abs(place.Z - targetPoint.Z)) <= skillData.DamageRange[1]);

    protected override bool IsGuideN(GuideStepEntity step) => targetPoint != GuidePoint;
}
