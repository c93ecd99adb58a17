namespace Sixways.Game.Battle;

/// <summary>A shell that strikes a circle around its landing point.</summary>
public sealed class ActionRoundnessSkill : LobbedAction
{
    protected override Vector3 LandingPoint() => CastPoint;

    protected override void Fire() => Hit(Circle(endPos));
}
