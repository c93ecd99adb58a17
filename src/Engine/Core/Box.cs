/*
 * Immutable rectangle arithmetic in which each operation returns a new box, mostly by computing
 * two corners and handing them to Between, which does not reorder them.
 */
namespace Sixways.Engine;

/// <summary>A rectangle, given by the corner with the least x and y, and its size.</summary>
public readonly record struct Box(float X, float Y, float Width, float Height)
{
    public float Left => X;
    public float Right => X + Width;
    public float Bottom => Y;
    public float Top => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(Right, Top);
    public Vector2 Size => new(Width, Height);
    public Vector2 Centre => Min + Size / 2;
    public float Area => Width * Height;
    /// <summary>
    /// Asked as a negation so that a side that is NaN counts as empty, just like one that is 0 or
    /// negative.
    /// </summary>
    public bool IsEmpty => !(Width > 0 && Height > 0);

    public static Box Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    public static Box Around(Vector2 centre, Vector2 size) => Between(centre - size / 2, centre + size / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;

    public bool Contains(Box other) => other.X >= X && other.Right <= Right && other.Y >= Y && other.Top <= Top;

    /// <summary>
    /// Strict, unlike Contains: boxes that only share an edge don't overlap. (0, 0, 10, 10) and
    /// (10, 0, 5, 5) give false, though both contain the point (10, 0).
    /// </summary>
    public bool Overlaps(Box other) => other.X < Right && other.Right > X && other.Y < Top && other.Top > Y;

    /// <summary>What both cover; empty when they don't meet.</summary>
    public Box Intersect(Box other)
    {
        // Raising the upper corner to min keeps sides from going negative: for x from 0 to 10 and
        // from 20 to 30, min is 20 and the right edge rises from 10 to 20, so the width is 0.
        var min = Vector2.Max(Min, other.Min);
        return Between(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }

    public Box Union(Box other) => Between(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public Box Moved(Vector2 by) => this with { X = X + by.X, Y = Y + by.Y };

    /// <summary>Counted from (0, 0).</summary>
    public Box Scaled(float by) => new(X * by, Y * by, Width * by, Height * by);

    public Box Grown(Vector2 eachSide) => Between(Min - eachSide, Max + eachSide);

    public override string ToString() => $"{X},{Y},{Width},{Height}";
}
