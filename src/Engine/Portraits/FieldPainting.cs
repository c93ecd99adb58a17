using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>
/// A painted person or stray that stands on a field in place of a figure. It is flat and always faces the camera, and is mirrored towards
/// the side on which it acts.
/// </summary>
internal abstract class FieldPainting
{
    /// <summary>It turns only if it acts further aside than this.</summary>
    private const float LeastAside = .2f;

    /// <summary>How fast it turns round, from -1 to 1, and how narrow it grows on the way.</summary>
    private const float TurnsASecond = 12, Narrowest = .75f;

    /// <summary>1 if it acts to the player's right, -1 to the left; and how far it has turned there.</summary>
    private float side = 1, turned;

    /// <summary>Whether it can be drawn at once.</summary>
    public abstract bool IsReady { get; }

    protected Cutout Cutout { get; } = new();
    protected float SecondsUnseen { get; set; }

    /// <summary>The width at which it is shown; below 0 if it is mirrored.</summary>
    public float Width => turned == 0 ? 1 : MathF.CopySign(MathF.Max(Narrowest, MathF.Abs(turned)), turned);

    /// <param name="placement">Where the figure stands on the stage, and where it looks.</param>
    public void Advance(in Matrix4x4 placement, Vector3 toEye, float seconds)
    {
        var ahead = Vector3.Normalize(placement.Z.AsVector3());
        var aside = Vector3.Dot(ahead, Vector3.Normalize(Vector3.Cross(Vector3.UnitY, toEye)));
        if (MathF.Abs(aside) > LeastAside)
            side = MathF.Sign(aside);
        turned = turned == 0 ? side : Math.Clamp(turned + side * TurnsASecond * seconds, -1, 1);
        SecondsUnseen += seconds;
    }

    /// <summary>Where the painting has what the figure holds there; in the figure's own space.</summary>
    public Vector3 Seen(Vector3 place) => place with { X = -place.X * side };

    public abstract PaintedPerson Instead(in Figure figure, Animator? animator);
}
