using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>
/// Somebody painted who stands on a field in a figure's place. Flat as it is, it always faces the player; it looks to the side on which it
/// has something to do.
/// </summary>
internal abstract class FieldPainting
{
    /// <summary>Whoever looks less aside than that stays turned as it is.</summary>
    private const float LeastAside = .2f;

    /// <summary>How fast it turns round, from -1 to 1, and how narrow it grows on the way.</summary>
    private const float TurnsASecond = 12, Narrowest = .75f;

    /// <summary>1 for whoever has something to do to the player's right, and -1 to the left; and how far it has turned there.</summary>
    private float side = 1, turned;

    /// <summary>Whether it can be drawn at once.</summary>
    public abstract bool IsReady { get; }

    protected Cutout Cutout { get; } = new();
    protected float SecondsUnseen { get; set; }

    /// <summary>How wide it is seen; below 0 for whoever has turned to the left.</summary>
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
