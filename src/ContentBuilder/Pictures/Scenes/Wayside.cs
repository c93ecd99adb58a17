/*
 * Paints the wear of roads and the current of rivers onto a canvas, and builds or paints piles,
 * parapets and footprints, all measured along a centre line. Wear and Flow first paint inside the
 * line's ribbon, then let Grown scatter growth and stones about its edges. The scattering helpers
 * mostly take their places from Along, which walks the line in uneven steps, and their sizes from
 * Near. One Random passes through the calls, so a seed repeats its picture only while the order
 * and number of draws stay the same.
 */
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What feet, wheels and weather make of a road, and the current of a river, so that they lie in the land and not on it.</summary>
internal static class Wayside
{
    /// <summary>
    /// The basic stride along a line, in the line's own units; scattering helpers multiply it, so a
    /// smaller value makes ruts, verges, stones, tufts and waves denser at once.
    /// </summary>
    private const float Step = 4;
    /// <summary>
    /// The foot lies at the origin and the blades rise to 11 above it, so Tufts can scale the shape
    /// and move it without lifting it off its place.
    /// </summary>
    private const string Tuft = "M-1 0Q-4 -4 -7 -8Q-3 -5 0 -1Q-.6 -6 0 -11Q1 -6 1 -1Q4 -5 7 -8Q4 -4 2 0Z";

    /// <param name="colours">Of its shadows and ruts, of its crumbs, of what grows at its sides, and of the light on that.</param>
    public static void Wear(this SKCanvas canvas, SKPath line, Random chance, float wide, SKColor[] colours)
    {
        // The colours go by position, so the array needs at least four entries in this order.
        var (shade, crumb, green, lit) = (colours[0], colours[1], colours[2], colours[3]);
        using var road = Terrain.Ribbon(line, wide, up: 0);
        canvas.Within(road, () =>
        {
            canvas.Patches(line, chance, wide, shade, crumb);
            // Rut gets the signed distance from the middle in place of a width; the two shares
            // differ a little, so the tracks don't lie as mirror images.
            foreach (var side in new[] { -.42f, .4f })
                canvas.Rut(line, chance, wide * side, shade, crumb);
            canvas.Bank(road, shade);
        });
        // This comes after the clipped painting, because crumbs must be able to spill over the
        // ribbon's edge.
        canvas.Verge(line, chance, wide, crumb, size: 2.6f, reach: .1f);
        canvas.Grown(line, chance, wide, shade, crumb, green, lit);
    }

    /// <param name="colours">Of the bank's shadow, of the waves, of what grows at the water, and of the light on that.</param>
    public static void Flow(this SKCanvas canvas, SKPath line, Random chance, float wide, SKColor[] colours)
    {
        var (shade, wave, green, lit) = (colours[0], colours[1], colours[2], colours[3]);
        using var river = Terrain.Ribbon(line, wide, up: 0);
        canvas.Within(river, () =>
        {
            // Each pass draws new random places, so the three colours form separate strokes, with
            // the thin bright ones painted last.
            foreach (var (colour, width) in new[] { (shade.Thin(.5f), 3f), (wave.Thin(.6f), 1.6f), (wave, 1f) })
                canvas.Waves(line, chance, wide, colour, width);
            canvas.Bank(river, shade);
        });
        canvas.Grown(line, chance, wide, shade, wave, green, lit);
    }

    /// <summary>The piles of a pier and its shadow on the water, before the planks are laid.</summary>
    public static void Piles(this SKCanvas canvas, SKPath line, float wide, float gap, SKColor shade, SKColor wood)
    {
        const float Deep = 30, Thick = 5;
        using var pier = Terrain.Ribbon(line, wide, up: 0);
        // Soft is given only a shift downwards, so the canvas itself moves 14 to the right for the
        // shadow and back again; without the second move the piles would stand beside the pier.
        canvas.Translate(14, 0);
        canvas.Soft(pier, blur: 4, shade, down: 26);
        canvas.Translate(-14, 0);
        using var way = new SKPathMeasure(line);
        // The gap must be above zero, since it alone moves the loop on.
        for (var at = 0f; at < way.Length; at += gap)
        {
            way.GetPositionAndTangent(at, out var here, out var ahead);
            foreach (var side in new[] { -wide, wide })
            {
                // The size comes from the height of the middle line, so both piles of a pair are
                // equally large.
                var (foot, near) = (Terrain.Beside(here, ahead, side), Near(here.Y));
                using var pile = Brush.Box(SKRect.Create(foot.X - Thick * near / 2, foot.Y, Thick * near, Deep * near), radius: 1);
                canvas.Fill(pile, wood, wood.Mix(shade, .8f));
                canvas.Light(foot.X, foot.Y + Deep * near, Thick * near * 2.4f, Thick * near * .7f, SKColors.White.Fade(.6f));
            }
        }
    }

    /// <summary>The walls of a bridge, where a road crosses water between two places from left to right.</summary>
    public static IEnumerable<SKPath> Parapets(SKPath line, float wide, float left, float right)
    {
        // The raised edge is 13 above the road's edge. The wall at wide ends on that edge, the
        // other reaches 17 below it: an edge at y 200 gives a wall from 187 to 200, or from 187 to
        // 217.
        const float High = 13, Deep = 17;
        using var way = new SKPathMeasure(line);
        var places = new List<(SKPoint Here, SKPoint Ahead)>();
        for (var at = 0f; at < way.Length; at += Step)
        {
            way.GetPositionAndTangent(at, out var here, out var ahead);
            if (here.X > left && here.X < right)
                places.Add((here, ahead));
        }
        foreach (var (side, foot) in new[] { (wide, 0), (-wide, Deep) })
        {
            var edge = places.Select(place => Terrain.Beside(place.Here, place.Ahead, side)).ToList();
            // The lower edge runs backwards, so that the polygon goes around the wall instead of
            // crossing itself. Paths are built while the caller enumerates, and are the caller's
            // to dispose.
            yield return Brush.Build(path => path.AddPoly(
                [.. edge.Select(at => at with { Y = at.Y - High }), .. edge.Select(at => at with { Y = at.Y + foot }).Reverse()]));
        }
    }

    /// <summary>Feet that have gone along a road, one before the other, but not on its places.</summary>
    public static void Footprints(this SKCanvas canvas, SKPath line, IReadOnlyList<SKPoint> places, float size, SKColor colour)
    {
        const float Pace = 2.1f, Aside = .42f, HeelBehind = .62f, PlaceReach = 36;
        using var way = new SKPathMeasure(line);
        var prints = new SKPathBuilder();
        for (var (at, side) = (size, 1); at < way.Length; side = -side)
        {
            way.GetPositionAndTangent(at, out var here, out var ahead);
            var foot = size * Near(here.Y);
            // Moving on before the check for places keeps the loop going when a print is left out;
            // the side changes then too, so left and right stay in step beyond the place.
            at += foot * Pace;
            if (places.Any(place => SKPoint.Distance(place, here) < PlaceReach))
                continue;
            // A print is built in units of one foot, heading along x, with the heel behind the
            // sole and both shifted to the current side.
            using var print = Brush.Build(path =>
            {
                path.AddOval(Spot(0, side * Aside, .46f, .24f));
                path.AddOval(Spot(-HeelBehind, side * Aside, .2f, .17f));
            });
            var turn = MathF.Atan2(ahead.Y, ahead.X);
            // PreConcat makes the last matrix act first: the print is turned to the path, then
            // sized and flattened, then moved. Flattening after the turn squeezes it along the
            // picture's height, whatever way the road runs.
            print.Transform(SKMatrix.CreateTranslation(here.X, here.Y)
                .PreConcat(SKMatrix.CreateScale(foot, foot * .85f)).PreConcat(SKMatrix.CreateRotation(turn)));
            prints.AddPath(print);
        }
        canvas.Fill(prints, colour);
    }

    /// <summary>
    /// The common finish of roads and rivers. The order is that of the layers: low growth, then
    /// stones, then tufts over both.
    /// </summary>
    private static void Grown(
        this SKCanvas canvas, SKPath line, Random chance, float wide, SKColor shade, SKColor crumb, SKColor green, SKColor lit)
    {
        canvas.Verge(line, chance, wide, green, size: 4.4f, reach: .1f);
        canvas.Stones(line, chance, wide, shade, crumb);
        canvas.Tufts(line, chance, wide, green.Mix(shade, .45f), green, lit);
    }

    /// <summary>Short strokes with the current.</summary>
    private static void Waves(this SKCanvas canvas, SKPath line, Random chance, float wide, SKColor colour, float width)
    {
        const float Longest = 34;
        using var way = new SKPathMeasure(line);
        var waves = new SKPathBuilder();
        // A wave is at most 34 long, as the share goes from .2 to 1, so stopping 34 before the end
        // keeps its last point on the line. A shorter line gets no waves.
        for (var at = 0f; at < way.Length - Longest; at += Step * chance.Vary(1.5f, 3))
        {
            var aside = wide * chance.Vary(-.9f, 1.8f);
            var length = Longest * chance.Vary(.2f, .8f);
            // Start, middle and end keep the same distance from the centre line, so the stroke
            // bends with the river.
            for (var part = 0; part <= 2; part++)
            {
                way.GetPositionAndTangent(at + length * part / 2, out var here, out var ahead);
                var point = Terrain.Beside(here, ahead, aside);
                if (part == 0)
                    waves.MoveTo(point);
                else
                    waves.LineTo(point);
            }
        }
        using var path = waves.Detach();
        canvas.Stroke(path, width, colour);
    }

    /// <summary>The side towards the sun throws its shadow on the road.</summary>
    private static void Bank(this SKCanvas canvas, SKPath road, SKColor shade)
    {
        // Taking a copy moved 2 right and 5 down away from the ribbon leaves a thin strip along
        // its upper and left edges, which is then blurred.
        using var lower = new SKPath(road);
        lower.Transform(SKMatrix.CreateTranslation(2, 5));
        using var bank = road.Op(lower, SKPathOp.Difference);
        canvas.Soft(bank, blur: 2, shade);
    }

    private static void Patches(this SKCanvas canvas, SKPath line, Random chance, float wide, SKColor shade, SKColor crumb)
    {
        // The side is ignored here, because the share itself runs from -.8 to .8 and so covers
        // both halves of the road.
        foreach (var (at, near) in Along(line, chance, wide, Step * 3, _ => chance.Vary(-.8f, 1.6f)))
        {
            var size = near * chance.Vary(8, 16);
            canvas.Light(at.X, at.Y, size, size * .36f, (chance.Next(2) == 0 ? shade : crumb).Thin(.4f), SKBlendMode.SrcOver);
        }
    }

    /// <summary>A track of wheels: broken, with light on its far side.</summary>
    private static void Rut(this SKCanvas canvas, SKPath line, Random chance, float aside, SKColor shade, SKColor crumb)
    {
        var (dark, light) = (new SKPathBuilder(), new SKPathBuilder());
        foreach (var (at, near) in Along(line, chance, aside, Step, _ => 1))
        {
            // The gaps follow from the position and not from chance, so neighbouring spots vanish
            // together and leave real breaks. Adding aside shifts one wave, so the two ruts break
            // at different places.
            if (MathF.Sin(at.X / 31 + aside) + MathF.Sin(at.X / 13 + at.Y / 17) < -.7f)
                continue;
            var (x, y) = (at.X + near * chance.Vary(-.6f, 1.2f), at.Y + near * chance.Vary(-.6f, 1.2f));
            dark.AddOval(Spot(x, y, near * 4.4f, near * 1.3f));
            // With near at 1 the dark spot ends 1.3 below its centre and the light one begins at
            // 1.4, so the light shows as a rim beneath it.
            light.AddOval(Spot(x, y + near * 2.2f, near * 4.4f, near * .8f));
        }
        canvas.Fill(light, crumb.Thin(.6f));
        canvas.Fill(dark, shade.Thin(.5f));
    }

    /// <summary>What spills over both edges, so that they are no lines.</summary>
    private static void Verge(this SKCanvas canvas, SKPath line, Random chance, float wide, SKColor colour, float size, float reach)
    {
        var spots = new SKPathBuilder();
        // Centres lie from 1.02 to 1.02 + reach of the half width, just outside the edge; the size
        // of the spots carries them back across it.
        foreach (var (at, near) in Along(line, chance, wide, Step, side => side * chance.Vary(1.02f, reach)))
        {
            var high = near * size * chance.Vary(.3f, .9f);
            spots.AddOval(Spot(at.X, at.Y, high * chance.Vary(1.4f, 1.4f), high));
        }
        canvas.Fill(spots, colour);
    }

    private static void Stones(this SKCanvas canvas, SKPath line, Random chance, float wide, SKColor shade, SKColor light)
    {
        var (below, above) = (new SKPathBuilder(), new SKPathBuilder());
        foreach (var (at, near) in Along(line, chance, wide, Step * 5, side => side * chance.Vary(.3f, .9f)))
        {
            var size = near * chance.Vary(1.2f, 2.4f);
            below.AddOval(Spot(at.X + size * .4f, at.Y + size * .5f, size * 1.5f, size));
            above.AddOval(Spot(at.X, at.Y, size * 1.2f, size * .8f));
        }
        // The shadows are filled together before the stones, so no stone is darkened by its
        // neighbour's shadow.
        canvas.Fill(below, shade);
        canvas.Fill(above, light);
    }

    private static void Tufts(this SKCanvas canvas, SKPath line, Random chance, float wide, params SKColor[] colours)
    {
        // Along is walked anew for each colour, so the colours stand at different places, and
        // later ones cover earlier ones.
        foreach (var colour in colours)
        {
            var tufts = new SKPathBuilder();
            foreach (var (at, near) in Along(line, chance, wide, Step * 3, side => side * chance.Vary(1.04f, .3f)))
            {
                using var tuft = Brush.Svg(Tuft);
                var size = near * chance.Vary(.5f, .7f);
                tuft.Transform(SKMatrix.CreateScaleTranslation(size, size, at.X, at.Y));
                tufts.AddPath(tuft);
            }
            canvas.Fill(tufts, colour);
        }
    }

    /// <summary>How large things look at this height of the picture.</summary>
    private static float Near(float y) => .45f + .75f * y / Scenery.High;

    /// <summary>
    /// Takes a centre and two radii, not a width and a height.
    /// </summary>
    private static SKRect Spot(float x, float y, float rx, float ry) => new(x - rx, y - ry, x + rx, y + ry);

    /// <summary>Places on both sides of a road, and the size of things there.</summary>
    /// <param name="aside">For a side, -1 or 1, the distance from the middle as a share of half the width.</param>
    private static IEnumerable<(SKPoint At, float Near)> Along(
        SKPath line, Random chance, float wide, float step, Func<float, float> aside)
    {
        using var way = new SKPathMeasure(line);
        // A stride is .6 to 1.4 times the step, which must be above zero. Since this runs lazily,
        // the caller's own draws for a place fall between the choice of its side and the next
        // stride.
        for (var at = 0f; at < way.Length; at += step * chance.Vary(.6f, .8f))
        {
            way.GetPositionAndTangent(at, out var here, out var ahead);
            var side = chance.Next(2) * 2 - 1;
            yield return (Terrain.Beside(here, ahead, wide * aside(side)), Near(here.Y));
        }
    }
}
