/*
 * Paints a round stone seen from a low angle, in two sizes for a quality's sprite. Of scales the
 * canvas, so that Paint and its helpers work in one fixed space of 420 by 104. Paint builds the
 * drum from flattened discs and lays its parts from back to front: shadow, side, studs, rim, top
 * and inlay. Studs and Inlay rely on the clip and the matrix that Paint sets up for them.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The stone that a person stands on: round, with a golden rim, and the six ways in the colour of a quality.</summary>
internal static class Daises
{
    private const int Width = 420, Height = 104, Ways = 6, PlainQuality = 1;
    /// <summary>
    /// These fit the size above: a radius of 200 leaves 10 at each side, and flattened to 34 it
    /// puts the top disc between 4 and 72 and the foot's lowest point at 38 + 24 + 34 = 96 of 104.
    /// </summary>
    private const float Radius = 200, Flatness = .17f, TopAt = 38, Thickness = 24;

    private static readonly Shades Stone = Shades.Hex("94A4D8", "4E60A0", "1C2450");

    /// <summary>Twice as fine for large windows.</summary>
    public static IEnumerable<Tile> Of(QualityLook look) => new[] { 1, 2 }.Select(fineness =>
        new Tile(look.DaisSprite, Width * fineness, Height * fineness, 16 * fineness, (canvas, box) =>
        {
            // The move comes before the scaling because the box is given in the tile's own pixels.
            canvas.Translate(box.Left, box.Top);
            canvas.Scale(fineness);
            Paint(canvas, look);
        }));

    private static void Paint(SKCanvas canvas, QualityLook look)
    {
        // Number 0 takes gold for its inlay and a sky glow, where others use their frame's
        // colours; number 1 alone has silver metal.
        Shades inlay = look.Number == 0 ? Inks.Gold : look.Frame;
        var metal = look.Number == PlainQuality ? Palette.Silver : Inks.Gold;
        var glow = (look.Number == 0 ? Inks.Sky : inlay.Body).Mix(SKColors.White, .3f);
        using var foot = Disc(Radius, TopAt + Thickness);
        using var rim = Disc(Radius, TopAt);
        using var top = Disc(Radius - 13, TopAt);
        using var step = Brush.Box(new(Width / 2f - Radius, TopAt, Width / 2f + Radius, TopAt + Thickness));
        // Joining foot, side and rim gives one outline. Its stroke is painted before the stone,
        // which covers the inner half and leaves a line about 2 wide outside.
        using var whole = foot.Op(step, SKPathOp.Union).Op(rim, SKPathOp.Union);
        canvas.Soft(foot, blur: 7, Inks.Line.Fade(.75f), down: 7);
        canvas.Stroke(whole, width: 4, Inks.Line);
        canvas.Across(whole, Stone);
        canvas.Within(whole, () => Studs(canvas, metal));
        canvas.Relief(rim, metal, soft: 2.4f, shine: .8f);
        canvas.Stroke(rim, width: 1.4f, Inks.Line.Fade(.8f));
        canvas.Fill(top, Stone.Shade, Stone.Body);
        canvas.Stroke(top, width: 1.6f, Inks.Line.Fade(.9f));
        canvas.Within(top, () =>
        {
            canvas.Light(Width / 2f, TopAt, 190, 36, glow.Fade(.8f));
            canvas.Save();
            canvas.Translate(Width / 2f, TopAt);
            // Flattening the canvas lets Inlay draw true circles and plain turns around the
            // origin, and they still lie in the stone's perspective.
            canvas.Scale(1, Flatness);
            Inlay(canvas, inlay, glow);
            canvas.Restore();
        });
    }

    private static SKPath Disc(float radius, float y) => Brush.Oval(Width / 2f, y, radius, radius * Flatness);

    /// <summary>The studs around the stone's side, nearer to each other where it turns away.</summary>
    private static void Studs(SKCanvas canvas, Shades metal)
    {
        for (var angle = 12f; angle < 180; angle += 12)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            // Equal angles give unequal gaps: around the front the studs are about 42 apart, near
            // the ends only 13. At 90 degrees the stud sits at x 210, y 86.
            var (x, y) = (Width / 2f - cos * Radius, TopAt + sin * Radius * Flatness + Thickness * .58f);
            using var stud = Brush.Gem(Brush.Square(x, y, 9), 4.5f);
            canvas.Stroke(stud, width: 2, Inks.Line.Fade(.7f));
            canvas.Relief(stud, metal, soft: 1);
        }
    }

    private static void Inlay(SKCanvas canvas, Shades inlay, SKColor glow)
    {
        foreach (var radius in (float[])[168, 96])
        {
            using var ring = Brush.Oval(0, 0, radius, radius);
            canvas.Stroke(ring, width: 5, inlay.Shade.Mix(Inks.Line, .4f));
            canvas.Stroke(ring, width: 2.4f, inlay.Light);
        }
        for (var way = 0; way < Ways; way++)
        {
            using var point = Brush.Svg("M0 -160L18 -112L8 -112L15 -58L0 -42L-15 -58L-8 -112L-18 -112Z");
            // The shape points straight up, so the added 30 degrees puts the points at 30, 90 and
            // so on to 330, with none straight at the front or back.
            point.Transform(SKMatrix.CreateRotationDegrees(360f * way / Ways + 30));
            canvas.Stroke(point, width: 4, inlay.Shade.Mix(Inks.Line, .5f));
            canvas.Fill(point, inlay.Light.Mix(glow, .4f));
        }
    }
}
