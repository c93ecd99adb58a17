/*
 * Turns one sprite's rectangle into textured quads on its canvas. Paint picks the way of cutting,
 * and each way ends in Add, which drops empty pieces, colours the rest by height and hands them to
 * the canvas. Rectangles count upwards from the bottom, pixels of the source downwards from the
 * top, so the two are paired in opposite order. Sprite's own Paint rules out an empty rectangle
 * and a fill of 0 beforehand; the divisions by the rectangle's size rely on that.
 */
namespace Sixways.Engine;

/// <summary>Cuts a sprite into quads: nine slices, tiles, mirrored halves, or the part that is filled.</summary>
internal readonly struct SpriteShape(Sprite sprite, Canvas canvas, Texture page, SpriteFrame frame, Quad look)
{
    private readonly Box rect = sprite.LocalRect;
    private readonly Box source = frame.Source;

    public void Paint()
    {
        // The order is a precedence: a border counts before Round, and Round before the type.
        // Round and mirrored sprites are drawn whole, whatever their fill.
        if (frame.IsSliced)
            PaintSliced();
        else if (sprite.Round)
            Add(rect, frame.Body);
        else if (sprite.Type == SpriteType.Tiled)
            PaintTiled();
        else if (sprite.Type is SpriteType.Mirrored or SpriteType.Quarter)
            PaintMirrored(sprite.Type == SpriteType.Quarter);
        else
            PaintSimple();
    }

    /// <summary>The part of a box that the sprite's fill covers, but never less than a least size.</summary>
    private Box Filled(Box whole, Vector2 least = default)
    {
        var size = Vector2.Min(Vector2.Max(whole.Size * sprite.Fill, least), whole.Size);
        return sprite.FillFrom switch
        {
            FillFrom.Left => whole with { Width = size.X },
            FillFrom.Right => whole with { X = whole.Right - size.X, Width = size.X },
            FillFrom.Bottom => whole with { Height = size.Y },
            FillFrom.Top => whole with { Y = whole.Top - size.Y, Height = size.Y },
            _ => whole,
        };
    }

    private void PaintSimple()
    {
        // The body covers the rectangle and the margin sticks out in proportion: a margin of 5
        // around a body of 50, shown at 100, adds 10 on each side.
        var whole = rect.Grown(frame.Margin * rect.Size / frame.Body.Size);
        if (sprite.Fill >= 1)
        {
            Add(whole, source);
        }
        else if (sprite.FillFrom is FillFrom.Clockwise or FillFrom.Anticlockwise)
        {
            var side = sprite.FillFrom == FillFrom.Clockwise ? 1 : -1;
            // Each call paints up to half a turn, the second what is left beyond that. A clockwise
            // fill of 0.75 gives 270 degrees, capped to the whole right half, then 90 degrees for
            // the lower left quarter.
            PaintSweep(whole, sprite.Fill * MathF.Tau, new(side, 1));
            PaintSweep(whole, sprite.Fill * MathF.Tau - MathF.PI, new(-side, -1));
        }
        else
        {
            AddPart(whole, source, Filled(whole));
        }
    }

    /// <summary>One half of a round fill, row by row of pixels; <paramref name="way"/> turns the right half into this one.</summary>
    private void PaintSweep(Box whole, float angle, Vector2 way)
    {
        if (angle <= 0)
            return;
        var half = whole.Size / 2;
        var slope = MathF.Tan(Math.Min(angle, MathF.PI));
        // One pixel of the window, but never so thin that a half takes more than about
        // Screen.Height rows.
        var row = Math.Max(1 / canvas.Zoom, whole.Height / Screen.Height);
        for (var y = half.Y; y > -half.Y; y -= row)
        {
            // Where the fill's edge crosses the middle of this row. At 45 degrees a row 30 above
            // the centre is filled from 0 to 30; at 135 degrees one 30 below it is filled from 30
            // outwards.
            var edge = Math.Clamp((y - row / 2) * slope, 0, half.X);
            var upper = y - row / 2 > 0;
            var (from, to) = angle < MathF.PI / 2 ? (0, upper ? edge : 0) : (upper ? 0 : edge, half.X);
            var (a, b) = (whole.Centre + way * new Vector2(from, y), whole.Centre + way * new Vector2(to, y - row));
            AddPart(whole, source, Box.Between(Vector2.Min(a, b), Vector2.Max(a, b)));
        }
    }

    private void PaintSliced()
    {
        var border = new Vector2(frame.BorderX, frame.BorderY);
        // Room for both ends without their margins: a border of 20 with a margin of 4 needs 32,
        // but a bar 30 high allows only 30.
        var ends = Vector2.Min(2 * (border - new Vector2(frame.Margin)), new(Math.Min(rect.Width, rect.Height)));
        var whole = Filled(rect, ends).Grown(new(frame.Margin));

        // In a rectangle smaller than its borders the corners lose their inner part; they are not squeezed.
        border = Vector2.Min(border, whole.Size / 2);
        ReadOnlySpan<float> xs = [whole.Left, whole.Left + border.X, whole.Right - border.X, whole.Right];
        // Runs downwards, as vs does in the source, so that one row index serves both.
        ReadOnlySpan<float> ys = [whole.Top, whole.Top - border.Y, whole.Bottom + border.Y, whole.Bottom];
        var middle = source.Grown(-border * frame.Density);
        ReadOnlySpan<float> us = [source.Min.X, middle.Min.X, middle.Max.X, source.Max.X];
        ReadOnlySpan<float> vs = [source.Min.Y, middle.Min.Y, middle.Max.Y, source.Max.Y];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var piece = Box.Between(new(xs[column], ys[row + 1]), new(xs[column + 1], ys[row]));
                Add(piece, Box.Between(new(us[column], vs[row]), new(us[column + 1], vs[row + 1])));
            }
        }
    }

    private void PaintTiled()
    {
        var tile = frame.Body;
        var shown = Filled(rect);
        // Tiles start at the upper left, one unit to a pixel; those that overhang are cut by
        // AddPart. The loops end only if the tile has a size.
        for (var top = rect.Top; top > rect.Bottom; top -= tile.Height)
        {
            for (var left = rect.Left; left < rect.Right; left += tile.Width)
                AddPart(new Box(left, top - tile.Height, tile.Width, tile.Height), tile, shown);
        }
    }

    /// <summary>The picture is the left half, or the upper left quarter.</summary>
    private void PaintMirrored(bool quarter)
    {
        var upright = canvas.Matrix;
        var first = Box.Between(new(rect.Left, quarter ? rect.Centre.Y : rect.Bottom), new(rect.Centre.X, rect.Top));
        for (var i = 0; i < (quarter ? 4 : 2); i++)
        {
            canvas.Matrix = Matrix4x4.CreateScale(i % 2 == 0 ? 1 : -1, i < 2 ? 1 : -1, 1, new Vector3(rect.Centre, 0)) * upright;
            Add(first, frame.Body);
        }
        // The canvas must get its matrix back, since a lit sprite is painted a second time on it.
        canvas.Matrix = upright;
    }

    private void AddPart(Box whole, Box pixels, Box shown)
    {
        var part = whole.Intersect(shown);
        // Measured on the uncut box, so that cutting never stretches the picture: 50 pixels on 100
        // units give 0.5, and a part from 20 to 60 shows pixels 10 to 30.
        var density = pixels.Size / whole.Size;
        var corner = pixels.Min + new Vector2(part.Left - whole.Left, whole.Top - part.Top) * density;
        Add(part, Box.Between(corner, corner + part.Size * density));
    }

    private void Add(Box piece, Box pixels)
    {
        if (piece.IsEmpty)
            return;
        // White brings in the canvas's alpha alone; the look's colours follow, taken at the
        // piece's own edges so that a gradient runs on across the pieces.
        var quad = canvas.Place(piece, pixels, Colour.White);
        quad.Top *= ColourAt(piece.Top);
        quad.Bottom *= ColourAt(piece.Bottom);
        (quad.Grey, quad.Round, quad.Additive) = (look.Grey, look.Round && piece == rect, look.Additive);
        canvas.Add(page, quad);
    }

    /// <summary>
    /// A margin outside the rectangle keeps the nearest end colour.
    /// </summary>
    private Colour ColourAt(float y) => Colour.Lerp(look.Bottom, look.Top, ((y - rect.Bottom) / rect.Height).AsShare());
}
