namespace Sixways.Game.Battle;

/// <summary>An area that begins at the caster and turns with it towards the pointer.</summary>
public abstract class JoystickFront(AreaShape shape) : JoystickBase
{
    protected const float AcrossTheField = 30;

    /// <summary>Length and width, or radius and degrees.</summary>
    protected virtual Vector2 rangSize => new(CalculateManager.OwnReach(skillData, attackAgent), skillData.DamageRange[1]);

    protected override float FarthestBlow => rangSize.X;

    protected override Vector3 Aim(Vector3 pointed, Agents? agent)
    {
        Marks.direction.Forward = pointed - Origin;
        return pointed;
    }

    protected override bool Strikes(Vector3 place) => Strikes(place, rangSize);

    protected override bool IsMeant(Vector3 place, Vector3 pointed) => Strikes(place, rangSize with { X = AcrossTheField });

    /// <summary>It turns, and doesn't cross the caster.</summary>
    protected override Vector3 Between(Vector3 from, Vector3 to, float share)
    {
        var (begin, way) = (AngleOf(from), MathF.IEEERemainder(AngleOf(to) - AngleOf(from), MathF.Tau));
        var far = float.Lerp(Vector3.Distance(from, Origin), Vector3.Distance(to, Origin), share);
        return Origin + far * new Vector3(MathF.Sin(begin + way * share), 0, MathF.Cos(begin + way * share));

        float AngleOf(Vector3 place) => MathF.Atan2(place.X - Origin.X, place.Z - Origin.Z);
    }

    /// <summary>It turns after him, however far away the pointer is.</summary>
    protected override Vector3 Follow(Vector3 pointed, Vector3 from, Vector3 to) =>
        base.Follow(Origin + CalculateManager.Direction(pointed - Origin) * Vector3.Distance(from.OnGround(), Origin), from, to);

    protected bool Strikes(Vector3 place, Vector2 size) =>
        CalculateManager.IsInFront(place, Marks.direction.Forward, attackAgent.Position, Marks.direction.Rotation, shape, size);
}
