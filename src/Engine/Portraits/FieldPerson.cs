using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>
/// The person of a portrait who stands on a field in a figure's place. Flat as it is, it always faces the player; it looks to the side on
/// which it has something to do, and holds its better hand there.
/// </summary>
/// <param name="stance">Its clips, in place of the figure's.</param>
internal sealed class FieldPerson(PortraitKind kind, FigureKind? stance)
{
    /// <summary>The field's units for one of the painting's.</summary>
    private const float UnitSize = 1 / 74f;

    /// <summary>Whoever looks less aside than that stays turned as it is.</summary>
    private const float LeastAside = .2f;

    /// <summary>How fast it turns round, from -1 to 1, and how narrow it grows on the way.</summary>
    private const float TurnsASecond = 12, Narrowest = .75f;

    /// <summary>How far its head looks aside, in radians.</summary>
    private const float LookAside = .9f;

    private readonly PortraitPose pose = new(kind, stance);
    private readonly Cutout cutout = new();

    /// <summary>1 for whoever has something to do to the player's right, and -1 to the left; and how far it has turned there.</summary>
    private float side = 1, turned;

    private float secondsUnseen;

    /// <summary>Whether it can be drawn at once.</summary>
    public bool IsReady => kind.Picture.IsReady;

    /// <param name="placement">Where the figure stands on the stage, and where it looks.</param>
    public void Advance(in Matrix4x4 placement, Vector3 toEye, float seconds)
    {
        var ahead = Vector3.Normalize(placement.Z.AsVector3());
        var aside = Vector3.Dot(ahead, Vector3.Normalize(Vector3.Cross(Vector3.UnitY, toEye)));
        if (MathF.Abs(aside) > LeastAside)
            side = MathF.Sign(aside);
        turned = turned == 0 ? side : Math.Clamp(turned + side * TurnsASecond * seconds, -1, 1);
        secondsUnseen += seconds;
    }

    /// <summary>Where the painting has what the figure holds there; in the figure's own space.</summary>
    public Vector3 Seen(Vector3 place) => place with { X = -place.X * side };

    public PaintedPerson Instead(in Figure figure, Animator? animator)
    {
        var hand = kind.IsLeftHanded ? -1 : 1;
        pose.Advance(animator, LookAside * hand, null, secondsUnseen);
        secondsUnseen = 0;
        var width = MathF.CopySign(MathF.Max(Narrowest, MathF.Abs(turned)), turned * hand);
        var size = Matrix4x4.CreateScale(new Vector3(width, 1, 1) * UnitSize);
        return new(kind.Picture.Id, pose.Corners(), size * figure.Placement, new(figure.Tint, figure.Alpha), kind.Height)
        {
            Flash = figure.Flash,
            Dims = figure.Dims,
            Cutout = cutout,
        };
    }
}
