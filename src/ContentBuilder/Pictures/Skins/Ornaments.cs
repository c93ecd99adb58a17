/*
 * Supplies the tiles for picture frames, the tail of a speech, rays and a ring, which
 * SkinSprites.Tiles lists among its own. A tile joins a name and measures with a painter, which is
 * handed a canvas and the box to draw in. Both frames go through Frame and differ in name and
 * metal alone. The painters share no state beyond the constants.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What sets things off: rims around pictures, the tail of a speech, the light behind a prize.</summary>
internal static class Ornaments
{
    private const int Shadow = 10, RayCount = 14, RingParts = 3;

    public static IEnumerable<Tile> Tiles =>
    [
        Frame("frame", Palette.Gold),
        Frame("frame_chosen", Palette.Amber),
        new("paper_tail", 30, 22, 4, PaperTail),
        new("rays", 480, 480, 0, Rays),
        new("ring", 200, 200, 0, Ring),
    ];

    /// <summary>Its studs cover the corners of the picture within.</summary>
    private static Tile Frame(string name, Shades metal) => Tile.Plate(name, 16, Shadow, (canvas, box) =>
    {
        using var outer = Brush.Box(box, 3);
        using var inner = Brush.Box(box.Grow(-4), 2);
        using var rim = outer.Op(inner, SKPathOp.Difference);
        canvas.Save();
        // Keeps the shadow out of the opening, where it would darken the picture that shows
        // through. Restore ends this clip before the strokes, as the line on the inner edge lies
        // on both sides of it.
        canvas.ClipPath(inner, SKClipOperation.Difference, antialias: true);
        canvas.Soft(outer, blur: 4, Inks.Line.Fade(.7f), down: 3);
        canvas.Restore();
        canvas.Relief(rim, metal, soft: 1.3f);
        canvas.Stroke(outer, width: 1.4f, Inks.Line);
        canvas.Stroke(inner, width: 1.4f, Inks.Line);
        Grounds.Studs(canvas, box.Grow(-3), metal);
    });

    /// <summary>The tail of a speech bubble.</summary>
    private static void PaperTail(SKCanvas canvas, SKRect box)
    {
        Shades paper = Palette.Paper;
        SKPoint[] corners = [new(box.Left, box.Top), new(box.MidX - 2, box.Bottom), new(box.Right, box.Top)];
        using var body = Brush.Build(path => path.AddPoly(corners));
        // Left open, this outline has no line along the top, so no seam is drawn where the tail
        // meets its bubble.
        using var rim = Brush.Build(path => path.AddPoly(corners, close: false));
        canvas.Fill(body, paper.Shade.Mix(paper.Body, .5f), paper.Shade.Mix(paper.Body, .3f));
        canvas.Stroke(rim, width: 1.6f, Inks.Gold.Shade);
    }

    /// <summary>White, to be tinted and added; every second ray is a thin one.</summary>
    private static void Rays(SKCanvas canvas, SKRect box)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
        for (var ray = 0; ray < RayCount; ray++)
        {
            var (share, strength) = ray % 2 == 0 ? (.27f, .9f) : (.15f, .6f);
            // A step is 360 / 14 = 25.7 degrees; half a wide ray takes .27 of it, 6.9 degrees, and
            // half a thin one .15, 3.9 degrees, which leaves a gap between neighbours. RayCount
            // must be even, or two wide rays would be neighbours where the circle closes.
            var (middle, half) = (MathF.Tau * ray / RayCount, MathF.Tau * share / RayCount);
            using var path = Brush.Build(shape => shape.AddPoly([new(box.MidX, box.MidY), End(middle - half), End(middle + half)]));
            var light = SKColors.White.Fade(strength);
            using var halo = Brush.Halo(box.MidX, box.MidY, box.Width / 2, box.Height / 2,
                [light, light.Fade(.4f), light.Fade(0)], 0, .45f, .97f);
            using var paint = new SKPaint { IsAntialias = true, Shader = halo, MaskFilter = blur, IsDither = true };
            canvas.DrawPath(path, paint);
        }

        SKPoint End(float angle) => new(box.MidX + box.Width / 2 * MathF.Cos(angle), box.MidY + box.Height / 2 * MathF.Sin(angle));
    }

    /// <summary>White, to be tinted; its studs show that it turns.</summary>
    private static void Ring(SKCanvas canvas, SKRect box)
    {
        const float width = 3.5f, part = 360f / RingParts, gap = 26, stud = 13;
        var circle = box.Grow(-stud / 2);
        // With three parts of 120 degrees, the arc runs from 13 to 107, so the stud at 0 sits in
        // the middle of a gap of 26. The loop then turns the canvas by a part to repeat both.
        using var arc = Brush.Build(path => path.AddArc(circle, gap / 2, part - gap));
        using var diamond = Brush.Gem(Brush.Square(circle.Right, circle.MidY, stud), stud / 2);
        for (var drawn = 0; drawn < RingParts; drawn++)
        {
            canvas.Stroke(arc, width, SKColors.White);
            canvas.Fill(diamond, SKColors.White);
            canvas.RotateDegrees(part, box.MidX, box.MidY);
        }
    }
}
