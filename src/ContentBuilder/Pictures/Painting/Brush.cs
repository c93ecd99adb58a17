using Material.Icons;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The few strokes that every picture is made of. Light always falls from above, a little from the left.</summary>
internal static class Brush
{
    public static SKPath Box(SKRect box, float radius = 0) => Build(path => path.AddRoundRect(box, radius, radius));
    public static SKPath Oval(float x, float y, float rx, float ry) =>
        Build(path => path.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry)));

    /// <summary>A plate whose corners are cut like a gem's; a cut of half its side makes it a diamond.</summary>
    public static SKPath Gem(SKRect box, float cut) => Build(path => path.AddPoly(
    [
        new(box.Left + cut, box.Top), new(box.Right - cut, box.Top), new(box.Right, box.Top + cut), new(box.Right, box.Bottom - cut),
        new(box.Right - cut, box.Bottom), new(box.Left + cut, box.Bottom), new(box.Left, box.Bottom - cut), new(box.Left, box.Top + cut),
    ]));

    public static SKPath Svg(string outline) =>
        SKPath.ParseSvgPathData(outline) ?? throw new FormatException($"'{outline}' is no outline");

    /// <summary>The outline of an icon of the icon package, by its name there.</summary>
    public static SKPath Glyph(string icon, SKRect into)
    {
        if (!Enum.TryParse<MaterialIconKind>(icon, out var kind) || !char.IsLetter(icon[0]))
            throw new FormatException($"no part or icon is called '{icon}'");
        var path = Svg(MaterialIconDataProvider.GetData(kind));
        path.Transform(SKMatrix.CreateScaleTranslation(into.Width / 24, into.Height / 24, into.Left, into.Top));
        return path;
    }

    /// <summary>The handle with which a smooth curve leaves a point, in the direction from the point before to the one behind.</summary>
    public static SKPoint Handle(SKPoint at, SKPoint before, SKPoint behind) =>
        new(at.X + (behind.X - before.X) / 6, at.Y + (behind.Y - before.Y) / 6);

    public static SKRect Square(float x, float y, float side) => SKRect.Create(x - side / 2, y - side / 2, side, side);
    public static SKRect Grow(this SKRect box, float by) => new(box.Left - by, box.Top - by, box.Right + by, box.Bottom + by);

    public static SKShader Gradient(SKPoint from, SKPoint to, SKColor[] colours, params float[] stops) =>
        SKShader.CreateLinearGradient(from, to, colours, stops.Length > 0 ? stops : null, SKShaderTileMode.Clamp);

    public static SKShader Halo(float x, float y, float rx, float ry, SKColor[] colours, params float[] stops) =>
        SKShader.CreateRadialGradient(new(0, 0), 1, colours, stops, SKShaderTileMode.Clamp, SKMatrix.CreateScaleTranslation(rx, ry, x, y));

    /// <summary>Fills the path with one colour, or with several from its top to its foot.</summary>
    public static void Fill(this SKCanvas canvas, SKPath path, params SKColor[] colours) => Draw(canvas, path, Paint(path, colours));

    public static void Stroke(this SKCanvas canvas, SKPath path, float width, params SKColor[] colours)
    {
        var pen = Paint(path, colours);
        pen.Style = SKPaintStyle.Stroke;
        pen.StrokeWidth = width;
        pen.StrokeJoin = SKStrokeJoin.Round;
        pen.StrokeCap = SKStrokeCap.Round;
        Draw(canvas, path, pen);
    }

    /// <summary>Shades an upright round body: lit at the left, dark at the right.</summary>
    public static void Across(this SKCanvas canvas, SKPath path, Shades shades)
    {
        SKColor[] colours = [shades.Body, shades.Light, shades.Body, shades.Shade];
        using var shader = Gradient(new(path.Bounds.Left, 0), new(path.Bounds.Right, 0), colours, 0, .25f, .6f, 1);
        Draw(canvas, path, new SKPaint { IsAntialias = true, Shader = shader });
    }

    /// <summary>Draws the path blurred: a shadow when dark and moved down, a glow when light.</summary>
    public static void Soft(this SKCanvas canvas, SKPath path, float blur, SKColor colour, float down = 0)
    {
        using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        canvas.Translate(0, down);
        Draw(canvas, path, new SKPaint { IsAntialias = true, Color = colour, MaskFilter = mask });
        canvas.Translate(0, -down);
    }

    /// <summary>Round light that fades out towards its rim; drawn over instead of added it is a stain or a shadow.</summary>
    public static void Light(
        this SKCanvas canvas, float x, float y, float rx, float ry, SKColor colour, SKBlendMode mode = SKBlendMode.Plus)
    {
        using var shader = Halo(x, y, rx, ry, [colour, colour.Thin(.4f), colour.Thin(0)], 0, .5f, 1);
        using var paint = new SKPaint { Shader = shader, BlendMode = mode, IsDither = true };
        canvas.DrawOval(x, y, rx, ry, paint);
    }

    /// <summary>Paints only what falls inside the outline.</summary>
    public static void Within(this SKCanvas canvas, SKPath outline, Action paint)
    {
        canvas.Save();
        canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
        paint();
        canvas.Restore();
    }

    /// <summary>A new picture with a clear ground.</summary>
    public static SKImage Picture(int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    public static SKPath Build(Action<SKPathBuilder> shape)
    {
        using var builder = new SKPathBuilder();
        shape(builder);
        return builder.Detach();
    }

    /// <summary>All that lies within the outline, also where it crosses itself, as that of a wide arm does inside the elbow.</summary>
    public static SKPath WithoutHoles(SKPath path)
    {
        using var simple = path.Simplify();
        using var measure = new SKPathMeasure(simple, forceClosed: true);
        var whole = new SKPath();
        do
        {
            using var before = whole;
            using var contour = Build(part => measure.GetSegment(0, measure.Length, part, startWithMoveTo: true));
            whole = before.Op(contour, SKPathOp.Union);
        }
        while (measure.NextContour());
        return whole;
    }

    /// <summary>The same outline with every point moved as it is seen from that place.</summary>
    public static SKPath Moved(SKPath path, SKMatrix place, Func<SKPoint, SKPoint> move)
    {
        using var straight = new SKPath(path);
        straight.Transform(place.Invert());
        var moved = Moved(straight, move);
        moved.Transform(place);
        return moved;
    }

    /// <summary>The same outline with every point moved; its curves stay curves.</summary>
    public static SKPath Moved(SKPath path, Func<SKPoint, SKPoint> move) => Build(moved =>
    {
        using var pieces = path.CreateRawIterator();
        var from = new SKPoint[4];
        for (var verb = pieces.Next(from); verb != SKPathVerb.Done; verb = pieces.Next(from))
        {
            var to = Array.ConvertAll(from, point => move(point));
            switch (verb)
            {
                case SKPathVerb.Move:
                    moved.MoveTo(to[0]);
                    break;
                case SKPathVerb.Line:
                    moved.LineTo(to[1]);
                    break;
                case SKPathVerb.Quad:
                    moved.QuadTo(to[1], to[2]);
                    break;
                case SKPathVerb.Conic:
                    moved.ConicTo(to[1], to[2], pieces.ConicWeight());
                    break;
                case SKPathVerb.Cubic:
                    moved.CubicTo(to[1], to[2], to[3]);
                    break;
                default:
                    moved.Close();
                    break;
            }
        }
    });

    private static SKPaint Paint(SKPath path, SKColor[] colours)
    {
        if (colours.Length == 1)
            return new SKPaint { IsAntialias = true, Color = colours[0] };
        using var shader = Gradient(new(0, path.Bounds.Top), new(0, path.Bounds.Bottom), colours);
        return new SKPaint { IsAntialias = true, Shader = shader };
    }

    private static void Draw(SKCanvas canvas, SKPath path, SKPaint paint)
    {
        canvas.DrawPath(path, paint);
        paint.Dispose();
    }
}
