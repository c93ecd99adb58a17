namespace Sixways.Engine;

/// <summary>The point of a rectangle that lies at its object's origin.</summary>
public enum Pivot { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight }

public static class Pivots
{
    /// <summary>Shares of width and height, from the bottom left.</summary>
    public static Vector2 Shares(this Pivot pivot) => new((int)pivot % 3 / 2f, 1 - (int)pivot / 3 / 2f);

    /// <summary>Bottom left, top left, top right, bottom right, in the world.</summary>
    internal static Vector3[] CornersOf(this Transform transform, Box rect) =>
    [
        transform.ToWorld(new(rect.Min, 0)),
        transform.ToWorld(new(rect.Left, rect.Top, 0)),
        transform.ToWorld(new(rect.Max, 0)),
        transform.ToWorld(new(rect.Right, rect.Bottom, 0)),
    ];

    /// <summary>The upright box around a rectangle that a matrix has placed.</summary>
    internal static Box Placed(this Box rect, in Matrix4x4 m)
    {
        var size = Vector2.Abs(new(m.M11, m.M12)) * rect.Width + Vector2.Abs(new(m.M21, m.M22)) * rect.Height;
        return Box.Around(Vector2.Transform(rect.Centre, m), size);
    }

    /// <summary>Clamps to 0..1; not-a-number is 0.</summary>
    internal static float AsShare(this float value) => value > 0 ? Math.Min(value, 1) : 0;
}
