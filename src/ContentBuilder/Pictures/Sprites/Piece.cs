using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>One shape of a picture in its place.</summary>
internal sealed class Piece : IDisposable
{
    /// <summary>Ways to paint that are followed by a width.</summary>
    private const string RodWay = "rod", LineWay = "line", CreaseWay = "crease";

    private const string FaceWay = "face";

    private const char MirrorMark = '*';

    private static readonly string[] Ways = ["body", FaceWay, "icon", "inlay", "nose", "flat", "beam", "soft", "blush"];

    private readonly Stuff stuff;
    private readonly string how;
    private readonly float size;
    private SKPath path;

    /// <summary>What shades it, if it is a face.</summary>
    private SKPath above = new();

    /// <summary>Where the upper end of an arm or a leg grows out of the body: no edge is seen there.</summary>
    private readonly SKPoint? root;

    /// <param name="limb">The arm or leg with which the shape is bent.</param>
    /// <param name="fineStuff">Only in large pictures: the name of its material, which decides how finely it is drawn.</param>
    public Piece(Stuff stuff, string how, string outline, SKMatrix place, Limb? limb = null, string? fineStuff = null)
    {
        (IsPair, FineStuff) = (how.EndsWith(MirrorMark), fineStuff);
        this.stuff = stuff;
        this.how = how.TrimEnd(MirrorMark);
        if (!Open && !Ways.Contains(this.how))
            throw new FormatException($"'{how}' is no way to paint a part");
        path = how == "icon"
            ? Brush.Glyph(outline, SKRect.Create(SpritePainter.Side, SpritePainter.Side))
            : Outlines.Read(outline, mirrored: IsPair, Open);
        if (Rod)
            path = Thick(path, Width);
        if (limb != null)
        {
            root = path.Bounds.Top < 0 ? place.MapPoint(limb.Root) : null;
            path = IsLine ? limb.Bend(path) : Brush.WithoutHoles(limb.Bend(path));
        }
        path.Transform(place);
        size = MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY)) * (limb?.Size ?? 1);
    }

    public SKRect Bounds => path.Bounds;

    /// <summary>Whether its outline is drawn on both sides.</summary>
    public bool IsPair { get; }

    public string? FineStuff { get; }

    /// <summary>The light that falls on finely drawn shapes from behind.</summary>
    public SKColor BackLight { get; init; }

    /// <summary>Whether it is a shape, and not only light or shade on others.</summary>
    public bool Seen => how is not ("soft" or "blush" or "beam");

    public bool IsLine => Crease || how.StartsWith(LineWay);

    private bool Rod => how.StartsWith(RodWay);
    private bool Crease => how.StartsWith(CreaseWay);
    private bool Open => Rod || IsLine;
    private bool Solid => Rod || how is "body" or FaceWay or "icon";
    private float Width => RecipeLine.Number(how[(Rod ? RodWay : Crease ? CreaseWay : LineWay).Length..]);

    /// <summary>Lets hair and hats, which reach over the brow, shade the face behind them.</summary>
    public static void ShadeFaces(IReadOnlyList<Piece> pieces)
    {
        const float brow = .3f;
        for (var i = 0; i < pieces.Count; i++)
        {
            if (pieces[i] is not { how: FaceWay, Bounds: var box } face)
                continue;
            face.above = pieces.Skip(i + 1).Where(piece => piece.Solid && piece.Bounds.Top < box.Top + box.Height * brow)
                .Aggregate(new SKPath(), (whole, piece) => whole.Op(piece.path, SKPathOp.Union));
        }
    }

    public void Reshape(Func<SKPath, SKPath> shape)
    {
        using var old = path;
        path = shape(old);
    }

    /// <summary>The dark line and the shadow that set the whole picture off its ground.</summary>
    public void Edge(SKCanvas canvas, float width = 3.6f)
    {
        if (!Solid)
            return;
        canvas.Soft(path, blur: 3, Inks.Line.Fade(.5f), down: 3);
        canvas.Stroke(path, width, Inks.Line.Mix(stuff.Shades.Shade, .25f));
    }

    public void Draw(SKCanvas canvas)
    {
        var shades = stuff.Shades;
        if (stuff.Glows)
            Glow(canvas);
        if (Solid)
            DrawLine(canvas, shades);
        switch (how)
        {
            case "nose":
                var line = shades.Shade.Mix(Inks.Line, .25f);
                canvas.Stroke(path, width: 1.3f * size, line.Fade(0), line.Fade(0), line.Fade(.15f), line.Fade(.6f), line.Fade(.8f));
                canvas.Relief(path, shades with { Light = shades.Body }, soft: .7f * size, shine: .15f);
                canvas.ShadeNose(path, shades, size);
                break;
            case "flat":
                canvas.Fill(path, shades.Body);
                break;
            case "beam":
                canvas.Fill(path, shades.Body.Fade(.5f));
                break;
            case "soft":
                canvas.Soft(path, blur: .8f * size, shades.Body.Fade(.6f));
                break;
            case "blush":
                canvas.Soft(path, blur: 2.5f * size, shades.Body.Fade(.22f));
                break;
            case var _ when Crease:
                using (var crease = Pointed(path, Width * size))
                    canvas.Fill(crease, shades.Body);
                break;
            case var _ when IsLine:
                canvas.Stroke(path, Width * size, shades.Body);
                break;
            default:
                var slope = Math.Clamp(Math.Min(Bounds.Width, Bounds.Height) * .13f, min: .7f, max: 5) * stuff.Round;
                // A slow change from light to dark would blur the one clear shadow on skin.
                canvas.Relief(path, stuff.IsSkin ? shades.Even(.65f) : shades, slope, stuff.Gleam);
                break;
        }
        if (Solid && stuff.IsHair)
            canvas.Comb(path, shades, size);
        if (how == FaceWay)
            canvas.ShadeFace(path, above, shades, size);
        else if (Solid && stuff.IsSkin)
            canvas.ShadeLimb(path, shades, size);
        if (FineStuff != null && (Solid || how == "flat"))
            canvas.Finish(path, FineStuff, Solid, shades, size, BackLight);
        if (Solid && root != null)
            canvas.Within(path, () => PaintRoot(canvas, shades.Light.Mix(shades.Body, .7f), SKBlendMode.SrcOver));
    }

    public void Dispose()
    {
        path.Dispose();
        above.Dispose();
    }

    /// <summary>The dark line around a shape, with a gap where an arm or a leg grows out of the body.</summary>
    private void DrawLine(SKCanvas canvas, Shades shades)
    {
        if (root != null)
            canvas.SaveLayer();
        canvas.Soft(path, blur: 2.2f * size, Inks.Line.Fade(.45f), down: 1.8f * size);
        canvas.Stroke(path, width: 1.7f * size, shades.Shade.Mix(Inks.Line, .5f));
        if (root == null)
            return;
        PaintRoot(canvas, SKColors.Black, SKBlendMode.DstOut);
        canvas.Restore();
    }

    private void PaintRoot(SKCanvas canvas, SKColor colour, SKBlendMode mode)
    {
        var (x, y, reach) = (root!.Value.X, root.Value.Y, 27 * size);
        using var shader = Brush.Halo(x, y, reach, reach, [colour, colour, colour.Fade(0)], 0, .45f, 1);
        using var paint = new SKPaint { Shader = shader, BlendMode = mode, IsDither = true };
        canvas.DrawOval(x, y, reach, reach, paint);
    }

    private void Glow(SKCanvas canvas)
    {
        using var light = IsLine ? Thick(new SKPath(path), Width * size) : new SKPath(path);
        canvas.Soft(light, blur: 5 * size, stuff.Shades.Body.Fade(.8f));
    }

    /// <summary>The outline of a line as a brush draws it: full in the middle, thin at both ends.</summary>
    private static SKPath Pointed(SKPath line, float width) => Brush.Build(outline =>
    {
        const int steps = 20;
        const float tip = .3f, middle = 1.15f;
        using var measure = new SKPathMeasure(line);
        do
        {
            List<SKPoint> one = [], other = [];
            for (var i = 0; i <= steps; i++)
            {
                var share = (float)i / steps;
                var (at, along) = (measure.GetPosition(measure.Length * share), measure.GetTangent(measure.Length * share));
                var half = width / 2 * (tip + (middle - tip) * MathF.Sin(MathF.PI * share));
                one.Add(new(at.X - along.Y * half, at.Y + along.X * half));
                other.Insert(0, new(at.X + along.Y * half, at.Y - along.X * half));
            }
            outline.AddPoly([.. one, .. other]);
        }
        while (measure.NextContour());
    });

    /// <summary>The outline of a round rod of that width along the line.</summary>
    private static SKPath Thick(SKPath line, float width)
    {
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width };
        (pen.StrokeCap, pen.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        using (line)
            return pen.GetFillPath(line)!;
    }
}
