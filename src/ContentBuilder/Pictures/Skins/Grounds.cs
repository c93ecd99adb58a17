/*
 * Defines the tiles that lie behind content, together with a few plain shapes, and the painters
 * for them. Tiles pairs names and sizes with painters; the simple panels share Plate and differ
 * only in edge, radius and colours. Painters build their paths from the box they receive and paint
 * from back to front, so reordering their calls changes what covers what. Band differs, as it
 * paints into a layer and then masks its ends.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The backgrounds of windows, rows and cards.</summary>
internal static class Grounds
{
    /// <summary>
    /// The band's rims and hairlines end within 10 of its top and bottom, so they fit inside
    /// BandRim; BandFade is the length over which each end fades.
    /// </summary>
    private const int Shadow = 10, BandFade = 100, BandRim = 14;

    /// <summary>
    /// The toast band comes to 208 by 36, twice its fade and twice its rim with 8 more in the
    /// middle.
    /// </summary>
    public static IEnumerable<Tile> Tiles =>
    [
        Tile.Plate("ground_window", 34, Shadow, Window),
        Plate("ground_card", edge: 12, radius: 10, Palette.Card, Palette.Card.Light),
        Plate("ground_chosen", edge: 12, radius: 10, Palette.Chosen, Palette.Honey),
        Plate("ground_tip", edge: 15, radius: 14, Palette.Night, Palette.Gold.Body),
        Plate("ground_paper", edge: 16, radius: 8, Palette.Paper, Palette.Gold.Shade),
        Plate("ground_well", edge: 11, radius: 9, Palette.Well, Palette.Card.Body),
        Plate("ground_typed", edge: 11, radius: 9, Palette.Well, Palette.Honey),
        Tile.Strip("ground_bar", edge: 6, height: 64, Shadow, Bar),
        Tile.Strip("ground_ribbon", edge: 30, height: 34, Shadow, Ribbon),
        new("toast_band", 2 * BandFade + 8, 2 * BandRim + 8, 0, Band, BandFade, BandRim),
        new("white", 4, 4, 0, (canvas, _) => canvas.Clear(SKColors.White)),
        new("circle", 96, 96, 1, Disc),
        new("band_stud", 64, 22, 4, BandStud),
        new("divider", 128, 2, 0, (canvas, box) => FadingOut(canvas, box, Inks.Gold.Body.Fade(.6f), .2f)),
        new("shade", 4, 64, 0, Shade),
        new("glow", 128, 128, 0, Glow),
        new("spot", 96, 96, 0, Spot),
    ];

    private static void Window(SKCanvas canvas, SKRect box)
    {
        using var rim = Brush.Gem(box, 18);
        // Rim, face and hairline are inset by 0, 4 and 9, and their corner sizes shrink along,
        // from 18 to 16.5 and 14.5.
        using var face = Brush.Gem(box.Grow(-4), 16.5f);
        using var hairline = Brush.Gem(box.Grow(-9), 14.5f);
        canvas.Soft(rim, blur: 5, Inks.Line.Fade(.75f), down: 3);
        canvas.Relief(rim, Inks.Gold, soft: 1.4f);
        canvas.Stroke(rim, width: 1.5f, Inks.Line);
        canvas.Fill(face, Inks.Night.Body, Inks.Night.Body, Inks.Night.Shade, Inks.Night.Shade);
        canvas.Stroke(face, width: 1.5f, Inks.Line.Fade(.8f));
        canvas.Stroke(hairline, width: 1, Inks.Sky.Fade(.22f));
        // Uses the hairline's box and comes last, so the gems cover the corners of that line.
        Studs(canvas, box.Grow(-9), Inks.Gold);
    }

    /// <summary>A small gem on each corner of the box.</summary>
    public static void Studs(SKCanvas canvas, SKRect box, Shades metal)
    {
        (float, float)[] corners = [(box.Left, box.Top), (box.Right, box.Top), (box.Left, box.Bottom), (box.Right, box.Bottom)];
        // The outline is stroked before the gem is filled, so only its outer part remains visible.
        foreach (var (x, y) in corners)
        {
            using var stud = Brush.Gem(Brush.Square(x, y, 13), 6.5f);
            canvas.Stroke(stud, width: 3, Inks.Line);
            canvas.Relief(stud, metal, soft: 1.2f);
        }
    }

    /// <summary>Sits on the middle of a band's rim: a gem between two small ones.</summary>
    private static void BandStud(SKCanvas canvas, SKRect box)
    {
        foreach (var (x, side) in new[] { (box.Left + 10, 11), (box.Right - 10, 11), (box.MidX, 22) })
        {
            // Dividing by 2f keeps the half: a side of 11 gives 5.5, where whole numbers would
            // give 5.
            using var stud = Brush.Gem(Brush.Square(x, box.MidY, side), side / 2f);
            canvas.Stroke(stud, width: 3, Inks.Line);
            canvas.Relief(stud, Inks.Gold, soft: 1.2f);
        }
    }

    /// <summary>
    /// Turns the palette's colour into one that can be painted with, then hands over to the painter
    /// of the same name.
    /// </summary>
    private static Tile Plate(string name, int edge, float radius, Shades shades, Colour rim) =>
        Tile.Plate(name, edge, Shadow, (canvas, box) => Plate(canvas, box, radius, shades, rim.Ink()));

    private static void Plate(SKCanvas canvas, SKRect box, float radius, Shades shades, SKColor rim)
    {
        using var body = Brush.Box(box, radius);
        // The inset and the loss of radius are equal, so the coloured rim keeps an even distance
        // from the dark outline around corners.
        using var inner = Brush.Box(box.Grow(-1.5f), radius - 1.5f);
        canvas.Soft(body, blur: 3, Inks.Line.Fade(.5f), down: 2);
        canvas.Fill(body, shades.Body, shades.Body, shades.Shade, shades.Shade);
        canvas.Stroke(inner, width: 1.6f, rim, shades.Shade.Mix(rim, .35f));
        canvas.Stroke(body, width: 1, Inks.Line.Fade(.8f));
    }

    private static void Bar(SKCanvas canvas, SKRect box)
    {
        // Pushes both ends 20 beyond the box, so that the shadow and outline of the ends fall
        // outside and the bar looks the same along its whole width. Only this method's copy of the
        // box grows.
        box.Inflate(2 * Shadow, 0);
        using var body = Brush.Box(box);
        using var trim = Brush.Box(box with { Top = box.Bottom - 4 });
        canvas.Soft(body, blur: 4, Inks.Line.Fade(.6f), down: 2);
        canvas.Fill(body, Inks.Night.Light, Inks.Night.Body, Inks.Night.Shade);
        canvas.Fill(trim, Inks.Gold.Light, Inks.Gold.Body, Inks.Gold.Shade);
        canvas.Stroke(trim, width: 1, Inks.Line.Fade(.8f));
    }

    /// <summary>The paper ribbon that carries a name on a map.</summary>
    private static void Ribbon(SKCanvas canvas, SKRect box)
    {
        Shades paper = Palette.Paper;
        // The notch fits a box 34 high: the ends run from 6 to 34, and 20 is halfway. Another
        // height would need another number here.
        var (top, notch) = (box.Top + 6, box.Top + 20);
        using var ends = Brush.Build(path => path.AddPoly(
        [
            new(box.Left, top), new(box.Right, top), new(box.Right - 10, notch), new(box.Right, box.Bottom), new(box.Left, box.Bottom),
            new(box.Left + 10, notch),
        ]));
        // The band begins 18 from each side, past the notches at 10, and both fall within the
        // tile's edge of 30. It stops 4 above the bottom, so the ends show behind and below it.
        using var band = Brush.Box(new(box.Left + 18, box.Top, box.Right - 18, box.Bottom - 4), 2);
        canvas.Soft(ends, blur: 3, Inks.Line.Fade(.5f), down: 3);
        canvas.Fill(ends, paper.Body, paper.Shade);
        canvas.Soft(band, blur: 2, Inks.Line.Fade(.35f), down: 1);
        canvas.Fill(band, paper.Light, paper.Body);
    }

    /// <summary>A window without sides, which fades out to both ends. Its rims are as thin on a high band as on a low one.</summary>
    private static void Band(SKCanvas canvas, SKRect box)
    {
        // The layer is needed for the mask at the end: DstIn thins whatever lies beneath it, and
        // here that is the band alone.
        canvas.SaveLayer();
        using var body = Brush.Box(box);
        canvas.Fill(body, Inks.Night.Body, Inks.Night.Shade);
        // Each pair is the top of a metal strip 4 high and of a hairline 1 high. The hairline lies
        // towards the middle, so the order of the offsets turns round at the bottom.
        foreach (var (rim, hairline) in new[] { (box.Top + 1, box.Top + 9), (box.Bottom - 5, box.Bottom - 10) })
        {
            using var metal = Brush.Box(SKRect.Create(box.Left, rim, box.Width, 4));
            using var line = Brush.Box(SKRect.Create(box.Left, hairline, box.Width, 1));
            canvas.Fill(metal, Inks.Gold.Light, Inks.Gold.Body, Inks.Gold.Shade);
            canvas.Stroke(metal, width: 1.4f, Inks.Line);
            canvas.Fill(line, Inks.Sky.Fade(.22f));
        }
        // Gradient stops are shares of the width, so the fixed length is divided by it: 100 of 208
        // is about .48, which leaves a short middle at full strength.
        var fade = BandFade / box.Width;
        SKColor[] ends = [SKColors.White.Fade(0), SKColors.White, SKColors.White, SKColors.White.Fade(0)];
        using var across = Brush.Gradient(new(box.Left, 0), new(box.Right, 0), ends, 0, fade, 1 - fade, 1);
        using var mask = new SKPaint { Shader = across, BlendMode = SKBlendMode.DstIn };
        // Only the alpha of the mask counts with DstIn; its white adds no colour.
        canvas.DrawRect(box, mask);
        canvas.Restore();
    }

    /// <summary>
    /// Here the ends are a share of the width, .2 of 128 being about 26. They may not exceed .5, or
    /// the stops would run out of order.
    /// </summary>
    private static void FadingOut(SKCanvas canvas, SKRect box, SKColor colour, float ends)
    {
        SKColor[] colours = [colour.Fade(0), colour, colour, colour.Fade(0)];
        using var across = Brush.Gradient(new(box.Left, 0), new(box.Right, 0), colours, 0, ends, 1 - ends, 1);
        using var paint = new SKPaint { Shader = across };
        canvas.DrawRect(box, paint);
    }

    private static void Glow(SKCanvas canvas, SKRect box) =>
        canvas.Light(box.MidX, box.MidY, box.Width / 2, box.Height / 2, SKColors.White, SKBlendMode.SrcOver);

    /// <summary>As dark or bright as its colour nearly up to its soft rim: a shadow on the ground.</summary>
    private static void Spot(SKCanvas canvas, SKRect box)
    {
        // The inset leaves room for the blur: in a box 96 wide it is about 15 at each side,
        // against a blur of nearly 6.
        using var spot = Brush.Box(box.Grow(-box.Width * .16f), box.Width);
        canvas.Soft(spot, blur: box.Width * .06f, SKColors.White);
    }

    private static void Disc(SKCanvas canvas, SKRect box)
    {
        using var disc = Brush.Box(box, box.Width / 2);
        canvas.Fill(disc, SKColors.White);
    }

    /// <summary>Night that rises from the foot of the screen, behind the dock.</summary>
    private static void Shade(SKCanvas canvas, SKRect box)
    {
        using var all = Brush.Box(box);
        // The top uses the night colour at no strength, so the tile begins without a visible edge
        // and ends in the full line colour.
        canvas.Fill(all, Inks.Night.Shade.Fade(0), Inks.Night.Shade.Fade(.8f), Inks.Line);
    }
}
