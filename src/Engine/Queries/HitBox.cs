namespace Sixways.Engine;

/// <summary>A component that covers a rectangle of its object's plane, as widgets do.</summary>
public interface IRectangular
{
    /// <summary>The rectangle about the object's origin.</summary>
    Box LocalRect { get; }
}

/// <summary>A box that takes touches in the interface and is found by queries outside it.</summary>
public sealed class HitBox : Component
{
    private static readonly PerApplication<List<HitBox>> Switched = new(() => []);

    private Vector3 centre;
    private Vector3 size = Vector3.One;

    /// <summary>Reports <c>OnContact</c> to its own and the other box's object.</summary>
    public bool Trigger { get; set; }

    /// <summary>Follows the rectangle of the object's widget, until a centre or size is set.</summary>
    public bool FitsWidget { get; set; }

    /// <summary>
    /// How wide and high a figure is seen that turns its face to the camera, in its own space. The pointer's ray meets that; all else goes
    /// by the box.
    /// </summary>
    public Vector2? Seen { get; set; }

    public Vector3 Centre
    {
        get => Fitted is { } widget ? new(widget.LocalRect.Centre, 0) : centre;
        set => (size, centre, FitsWidget) = (Size, value, false);
    }

    public Vector3 Size
    {
        get => Fitted is { } widget ? new(widget.LocalRect.Size, 0) : size;
        set => (centre, size, FitsWidget) = (Centre, value, false);
    }

    /// <summary>
    /// The boxes that are switched on, in the order of creation. Those that were destroyed in this frame are still included.
    /// </summary>
    internal static List<HitBox> Active => Switched.Value;

    private IRectangular? Fitted => FitsWidget ? Object.Get<IRectangular>() : null;

    /// <summary>Whether a point of the world lies in the box, seen along z.</summary>
    public bool Covers(Vector2 point)
    {
        var (middle, half) = (Centre, Vector3.Abs(Size) / 2);
        var m = Transform.Matrix;
        if (!Matrix3x2.Invert(new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42), out var inverse))
            return false;
        var local = Vector2.Transform(point, inverse);
        return MathF.Abs(local.X - middle.X) <= half.X && MathF.Abs(local.Y - middle.Y) <= half.Y;
    }

    /// <summary>The point of the box that is nearest to a point of the world.</summary>
    public Vector3 Nearest(Vector3 point)
    {
        var half = Vector3.Abs(Size) / 2;
        return Transform.ToWorld(Vector3.Clamp(Transform.ToLocal(point), Centre - half, Centre + half));
    }

    protected override void OnActivated() => Active.AddByAge(this);

    protected override void OnDeactivated() => Active.RemoveByAge(this);
}
