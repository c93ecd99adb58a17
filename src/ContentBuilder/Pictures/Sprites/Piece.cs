using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>One shape of a picture in its place.</summary>
internal sealed class Piece : IDisposable
{
    private static readonly string[] Ways = ["body", "icon", "inlay", "nose", "flat", "beam", "soft", "blush"];

    private readonly Stuff stuff;
    private readonly string how;
    private readonly SKPath path;
    private readonly float size;

    public Piece(Stuff stuff, string how, string outline, SKMatrix place)
    {
        this.stuff = stuff;
        this.how = how.TrimEnd('*');
        if (!Open && !Ways.Contains(this.how))
            throw new FormatException($"'{how}' is no way to paint a part");
        path = how == "icon" ? Brush.Glyph(outline, new(0, 0, 100, 100)) : Outlines.Read(outline, how[^1] == '*', Open);
        if (Rod)
            path = Thick(path, Width);
        path.Transform(place);
        size = MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY));
    }

    public SKRect Bounds => path.Bounds;

    /// <summary>Whether it has a shape of its own, and is not only light or shade on others.</summary>
    public bool Seen => how is not ("soft" or "blush" or "beam");

    private bool Rod => how.StartsWith("rod");
    private bool Line => how.StartsWith("line");
    private bool Open => Rod || Line;
    private bool Solid => Rod || how is "body" or "icon";
    private float Width => RecipeLine.Number(how[(Rod ? 3 : 4)..]);

    /// <summary>The dark line and the shadow that set the whole picture off its ground.</summary>
    public void Edge(SKCanvas canvas)
    {
        if (!Solid)
            return;
        canvas.Soft(path, 3, Inks.Line.Fade(.5f), 3);
        canvas.Stroke(path, 3.6f, Inks.Line.Mix(stuff.Shades.Shade, .25f));
    }

    public void Draw(SKCanvas canvas)
    {
        var shades = stuff.Shades;
        if (stuff.Glows)
            Glow(canvas);
        if (Solid)
        {
            canvas.Soft(path, 2.2f * size, Inks.Line.Fade(.45f), 1.8f * size);
            canvas.Stroke(path, 1.7f * size, shades.Shade.Mix(Inks.Line, .5f));
        }
        switch (how)
        {
            case "nose":
                canvas.Relief(path, shades, 1.6f * size, .25f);
                break;
            case "flat":
                canvas.Fill(path, shades.Body);
                break;
            case "beam":
                canvas.Fill(path, shades.Body.Fade(.5f));
                break;
            case "soft":
                canvas.Soft(path, .8f * size, shades.Body.Fade(.6f));
                break;
            case "blush":
                canvas.Soft(path, 2.5f * size, shades.Body.Fade(.35f));
                break;
            case var _ when Line:
                canvas.Stroke(path, Width * size, shades.Body);
                break;
            default:
                canvas.Relief(path, shades, Math.Clamp(Math.Min(Bounds.Width, Bounds.Height) * .13f, .7f, 5), stuff.Gleam);
                break;
        }
    }

    public void Dispose() => path.Dispose();

    private void Glow(SKCanvas canvas)
    {
        using var light = Line ? Thick(new SKPath(path), Width * size) : new SKPath(path);
        canvas.Soft(light, 5 * size, stuff.Shades.Body.Fade(.8f));
    }

    /// <summary>The outline of a round rod of that width along the line.</summary>
    private static SKPath Thick(SKPath line, float width)
    {
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width };
        (pen.StrokeCap, pen.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        using (line)
            return pen.GetFillPath(line)!;
    }
}
