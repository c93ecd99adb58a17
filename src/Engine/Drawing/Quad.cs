namespace Sixways.Engine;

/// <summary>A piece of a texture on four corners, in units of the interface: (0, 0) in the middle, y up.</summary>
public struct Quad
{
    public Vector2 BottomLeft, TopLeft, TopRight, BottomRight;

    /// <summary>In pixels of the texture, from its upper left corner; a negative width or height mirrors.</summary>
    public Box Source;

    /// <summary>The tint along the upper and the lower edge.</summary>
    public Colour Top, Bottom;

    public bool Grey;

    /// <summary>Cuts the ellipse that fits the quad.</summary>
    public bool Round;

    /// <summary>Adds its light to what lies below.</summary>
    public bool Additive;

    public Quad(Box rect, Box source, Colour tint)
    {
        (BottomLeft, TopLeft, TopRight, BottomRight) = (rect.Min, new(rect.Left, rect.Top), rect.Max, new(rect.Right, rect.Bottom));
        (Source, Top, Bottom) = (source, tint, tint);
    }

    /// <summary>A rectangle of an object's plane, placed by the object's matrix.</summary>
    public Quad(Box rect, in Matrix4x4 toWorld, Box source, Colour tint) : this(rect, source, tint)
    {
        BottomLeft = Vector2.Transform(BottomLeft, toWorld);
        TopLeft = Vector2.Transform(TopLeft, toWorld);
        TopRight = Vector2.Transform(TopRight, toWorld);
        BottomRight = Vector2.Transform(BottomRight, toWorld);
    }

    /// <summary>True when its edges are those of its bounds.</summary>
    public readonly bool IsUpright =>
        BottomLeft.X == TopLeft.X && BottomRight.X == TopRight.X && TopLeft.Y == TopRight.Y && BottomLeft.Y == BottomRight.Y;

    /// <summary>The part of an upright quad within a box that it touches.</summary>
    public readonly Quad Cropped(Box box)
    {
        if (box.Contains(Bounds))
            return this;
        var size = TopRight - BottomLeft;
        var from = (Vector2.Clamp(BottomLeft, box.Min, box.Max) - BottomLeft) / size;
        var to = (Vector2.Clamp(TopRight, box.Min, box.Max) - BottomLeft) / size;
        var (min, max) = (BottomLeft + from * size, BottomLeft + to * size);
        var (top, bottom) = Top == Bottom ? (Top, Bottom) : (Colour.Lerp(Bottom, Top, to.Y), Colour.Lerp(Bottom, Top, from.Y));
        return this with
        {
            BottomLeft = min,
            TopLeft = new(min.X, max.Y),
            TopRight = max,
            BottomRight = new(max.X, min.Y),
            Source = new(Source.X + from.X * Source.Width, Source.Y + (1 - to.Y) * Source.Height,
                (to.X - from.X) * Source.Width, (to.Y - from.Y) * Source.Height),
            Top = top,
            Bottom = bottom,
        };
    }

    /// <summary>Counted from (0, 0).</summary>
    public readonly Quad Scaled(float by) => this with
    {
        BottomLeft = BottomLeft * by, TopLeft = TopLeft * by, TopRight = TopRight * by, BottomRight = BottomRight * by,
    };

    public readonly Box Bounds => Box.Between(
        Vector2.MinNative(Vector2.MinNative(BottomLeft, TopLeft), Vector2.MinNative(TopRight, BottomRight)),
        Vector2.MaxNative(Vector2.MaxNative(BottomLeft, TopLeft), Vector2.MaxNative(TopRight, BottomRight)));
}
