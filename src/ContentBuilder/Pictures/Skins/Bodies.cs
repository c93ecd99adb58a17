/*
 * Lists the tiles for controls that are pressed, filled, switched or counted, and holds the
 * painters that draw them. Tiles joins a name, a size and a painter for each, and the painters
 * work inside the box they are handed. Most of them go from back to front: a soft shadow, a body
 * in relief, then a dark outline. The two dictionaries set which colours exist, and their keys
 * become part of the tile names, so renaming a key renames its tiles.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The bodies of buttons, bars, badges and knobs. They stretch sideways only, so they are painted in many heights.</summary>
internal static class Bodies
{
    private const int Shadow = 10, SmallShadow = 6;

    /// <summary>
    /// One more height here adds ten tiles, a pressed and an unpressed one for each of the five
    /// kinds.
    /// </summary>
    private static readonly int[] ButtonHeights = [28, 32, 36, 40, 44, 48, 52, 56, 60, 66, 72, 80, 88];
    private static readonly int[] BarHeights = [8, 11, 14, 18, 22, 26, 32];
    private static readonly Shades Alarm = Shades.Hex("FF9B8C", "F0303A", "9C0A22");

    /// <summary>What can't be pressed steps back into the night blue of the windows, and its light caption is still read.</summary>
    private static readonly Shades Resting = Shades.Hex("8490B6", "4A5782", "2C3660");

    private static readonly Dictionary<string, Shades> ButtonKinds = new()
    {
        ["main"] = Palette.Amber,
        ["plain"] = Palette.Azure,
        ["claim"] = Palette.Jade,
        ["danger"] = Palette.Ruby,
        ["grey"] = Resting,
    };

    private static readonly Dictionary<string, Shades> Hues = new()
    {
        ["amber"] = Palette.Amber,
        ["azure"] = Palette.Azure,
        ["jade"] = Palette.Jade,
        ["ruby"] = Palette.Ruby,
        ["ash"] = Palette.Ash,
    };

    /// <summary>
    /// The list is built anew at each access. Tiles of different heights share one name, as with
    /// the 13 of button_main.
    /// </summary>
    public static IEnumerable<Tile> Tiles =>
    [
        .. ButtonKinds.SelectMany(kind => Buttons($"button_{kind.Key}", kind.Value, pressed: false)),
        .. ButtonKinds.SelectMany(kind => Buttons($"button_{kind.Key}_pressed", kind.Value, pressed: true)),
        .. BarHeights.Select(height => Tile.Strip("bar_track", height / 2, height, 2, Track)),
        .. Hues.SelectMany(hue => BarHeights.Select(height => Fill($"bar_{hue.Key}", Deepened(hue.Value), height))),
        .. Hues.Select(hue => Tile.Strip($"badge_{hue.Key}", 10, 24, SmallShadow, (canvas, box) => Badge(canvas, box, hue.Value))),
        .. Tile.Squares("knob_on", [30], .2f, (canvas, box) => Knob(canvas, box, Inks.Gold)),
        .. Tile.Squares("knob_off", [30], .2f, (canvas, box) => Knob(canvas, box, Palette.Silver)),
        new("red_dot", 18, 18, SmallShadow, RedDot),
        Tile.Strip("red_count", edge: 9, height: 20, SmallShadow, RedDot),
    ];

    /// <summary>Dark enough for small light letters to be read on it.</summary>
    private static Shades Deepened(Shades shades) => new(shades.Body, shades.Body.Mix(shades.Shade, .6f), shades.Shade.Mix(Inks.Line, .3f));

    /// <summary>
    /// The edge stays below half the height, and at most 20: a height of 28 gives 13, 40 gives 19,
    /// and 44 or more gives 20.
    /// </summary>
    private static IEnumerable<Tile> Buttons(string name, Shades shades, bool pressed) => ButtonHeights.Select(height =>
        Tile.Strip(name, Math.Min(20, height / 2 - 1), height, Shadow, (canvas, box) => Button(canvas, box, shades, pressed)));

    private static void Button(SKCanvas canvas, SKRect box, Shades shades, bool pressed)
    {
        // A box 30 high gets a radius of 10, and from 42 up it stays at 14. The inner shapes take
        // off as much radius as they are inset, so their curves run parallel to the rim.
        var radius = Math.Min(14, box.Height / 3);
        // The box must move before the paths are built from it, so that the whole button sinks by
        // 2. It is a struct, so the caller's box stays where it was.
        if (pressed)
            box.Offset(0, 2);
        using var rim = Brush.Box(box, radius);
        using var face = Brush.Box(box.Grow(-3), radius - 3);
        using var gloss = Brush.Box(box.Grow(-5) with { Bottom = box.MidY }, radius - 5);
        if (!pressed)
            canvas.Soft(rim, blur: 3, Inks.Line.Fade(.7f), down: 3);
        canvas.Relief(rim, shades == Palette.Amber ? Inks.Gold : Shades.Around(shades.Light), 1.2f);
        canvas.Stroke(rim, width: 1.5f, Inks.Line);
        // A pressed face starts from the body colour instead of the light one, and so looks
        // darker, with no gloss or shadow to raise it.
        canvas.Relief(face, pressed ? new(shades.Body, shades.Body.Mix(shades.Shade, .4f), shades.Shade) : shades, soft: 2.6f, shine: .35f);
        canvas.Stroke(face, width: 1.2f, shades.Shade.Mix(Inks.Line, .45f));
        if (!pressed)
            canvas.Fill(gloss, SKColors.White.Fade(.30f), SKColors.White.Fade(.04f));
    }

    private static void Track(SKCanvas canvas, SKRect box)
    {
        using var track = Brush.Box(box, box.Height / 2);
        canvas.Fill(track, Inks.Line, Palette.Well.Shade.Ink());
        // On a box less than 12 high a golden rim would take up too much of the track, so it gets
        // a plain dark line.
        canvas.Stroke(track, width: 1.5f, box.Height < 12 ? [Inks.Line] : [Inks.Gold.Body.Fade(.6f), Inks.Gold.Shade]);
    }

    /// <summary>What fills a track of this height, 2 inside its rim.</summary>
    private static Tile Fill(string name, Shades shades, int track) => Tile.Strip(name, (track - 4) / 2, track - 4, 1, (canvas, box) =>
    {
        // The tile is 4 lower than its track, 2 at the top and 2 at the bottom: a track of 8 takes
        // a fill of 4. The relief softens with the track, from about 1 at 8 to about 4 at 32.
        using var fill = Brush.Box(box, box.Height / 2);
        canvas.Relief(fill, shades, track * .13f);
    });

    private static void Badge(SKCanvas canvas, SKRect box, Shades shades)
    {
        using var ribbon = Brush.Gem(box, 7);
        canvas.Soft(ribbon, blur: 2, Inks.Line.Fade(.7f), down: 2);
        canvas.Relief(ribbon, shades, soft: 1.6f);
        canvas.Stroke(ribbon, width: 1.2f, Inks.Line);
    }

    private static void Knob(SKCanvas canvas, SKRect box, Shades metal)
    {
        using var knob = Brush.Box(box, box.Height / 2);
        canvas.Soft(knob, blur: 2, Inks.Line.Fade(.7f), down: 2);
        canvas.Relief(knob, metal, soft: 2);
        canvas.Stroke(knob, width: 1.2f, Inks.Line);
    }

    /// <summary>
    /// Half the height as radius makes a circle of the square red_dot and a capsule of red_count
    /// once that is wider than high.
    /// </summary>
    private static void RedDot(SKCanvas canvas, SKRect box)
    {
        using var dot = Brush.Box(box, box.Height / 2);
        canvas.Soft(dot, blur: 2, Inks.Line.Fade(.8f), down: 1);
        canvas.Relief(dot, Alarm, soft: 2);
        canvas.Stroke(dot, width: 1.5f, Inks.Ivory);
    }
}
