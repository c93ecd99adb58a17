namespace Sixways.Game.Battle;

/// <summary>An area that begins at the caster and turns with it towards the pointer.</summary>
public abstract class JoystickFront(AreaShape shape) : JoystickBase
{
    protected const float AcrossTheField = 30;

    /// <summary>Length and width, or radius and degrees.</summary>
    protected virtual Vector2 rangSize => new(CalculateManager.OwnReach(skillData, attackAgent), skillData.DamageRange[1]);

    protected override float FarthestBlow => rangSize.X;

    /// <summary>Its direction shows that it is pulled long before the pointer has left the caster.</summary>
    protected override float OwnReach => 55;

    protected override Vector3 Aim(Vector3 pointed, Agents? agent)
    {
        Marks.direction.Forward = pointed - Origin;
        return pointed;
    }

    protected override bool Strikes(Vector3 place) => Strikes(place, rangSize);

    protected override bool IsMeant(Vector3 place, Vector3 pointed) => Strikes(place, rangSize with { X = AcrossTheField });

    /// <summary>It turns after him, however far away the pointer is.</summary>
    protected override Vector3 Follow(Vector3 pointed, Vector3 from, Vector3 to) =>
        base.Follow(Origin + CalculateManager.Direction(pointed - Origin) * Vector3.Distance(from.OnGround(), Origin), from, to);

    protected bool Strikes(Vector3 place, Vector2 size) =>
        CalculateManager.IsInFront(place, Marks.direction.Forward, attackAgent.Position, Marks.direction.Rotation, shape, size);
}
