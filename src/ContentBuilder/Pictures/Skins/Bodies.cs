using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The bodies of buttons, bars, badges and knobs. They stretch sideways only, so they are painted in many heights.</summary>
internal static class Bodies
{
    private const int Shadow = 10, SmallShadow = 6;

    private static readonly int[] ButtonHeights = [28, 32, 36, 40, 44, 48, 52, 56, 60, 66, 72, 80, 88];
    private static readonly int[] BarHeights = [8, 11, 14, 18, 22, 26, 32];
    private static readonly Shades Alarm = Shades.Hex("FF9B8C", "F0303A", "9C0A22");

    private static readonly Dictionary<string, Shades> ButtonKinds = new()
    {
        ["main"] = Palette.Amber,
        ["plain"] = Palette.Azure,
        ["claim"] = Palette.Jade,
        ["danger"] = Palette.Ruby,
        ["grey"] = Palette.Ash,
    };

    private static readonly Dictionary<string, Shades> Hues = new()
    {
        ["amber"] = Palette.Amber,
        ["azure"] = Palette.Azure,
        ["jade"] = Palette.Jade,
        ["ruby"] = Palette.Ruby,
        ["ash"] = Palette.Ash,
    };

    public static IEnumerable<Tile> Tiles =>
    [
        .. ButtonKinds.SelectMany(kind => Buttons($"button_{kind.Key}", kind.Value, pressed: false)),
        .. ButtonKinds.SelectMany(kind => Buttons($"button_{kind.Key}_pressed", kind.Value, pressed: true)),
        .. BarHeights.Select(height => Tile.Strip("bar_track", height / 2, height, 2, Track)),
        .. Hues.SelectMany(hue => BarHeights.Select(height => Fill($"bar_{hue.Key}", hue.Value, height))),
        .. Hues.Select(hue => Tile.Strip($"badge_{hue.Key}", 10, 24, SmallShadow, (canvas, r) => Badge(canvas, r, hue.Value))),
        .. Tile.Squares("knob_on", [30], .2f, (canvas, r) => Knob(canvas, r, Inks.Gold)),
        .. Tile.Squares("knob_off", [30], .2f, (canvas, r) => Knob(canvas, r, Palette.Silver)),
        new("red_dot", 14, 14, SmallShadow, RedDot),
        Tile.Strip("red_count", 9, 20, SmallShadow, RedDot),
    ];

    private static IEnumerable<Tile> Buttons(string name, Shades shades, bool pressed) => ButtonHeights.Select(height =>
        Tile.Strip(name, Math.Min(20, height / 2 - 1), height, Shadow, (canvas, r) => Button(canvas, r, shades, pressed)));

    private static void Button(SKCanvas canvas, SKRect r, Shades shades, bool pressed)
    {
        var radius = Math.Min(14, r.Height / 3);
        if (pressed)
            r.Offset(0, 2);
        using var rim = Brush.Box(r, radius);
        using var face = Brush.Box(r.Grow(-3), radius - 3);
        using var gloss = Brush.Box(r.Grow(-5) with { Bottom = r.MidY }, radius - 5);
        if (!pressed)
            canvas.Soft(rim, 3, Inks.Line.Fade(.7f), 3);
        canvas.Relief(rim, shades == Palette.Amber ? Inks.Gold : Shades.Around(shades.Light), 1.2f);
        canvas.Stroke(rim, 1.5f, Inks.Line);
        canvas.Relief(face, pressed ? new(shades.Body, shades.Body.Mix(shades.Shade, .4f), shades.Shade) : shades, 2.6f, .35f);
        canvas.Stroke(face, 1.2f, shades.Shade.Mix(Inks.Line, .45f));
        if (!pressed)
            canvas.Fill(gloss, SKColors.White.Fade(.30f), SKColors.White.Fade(.04f));
    }

    private static void Track(SKCanvas canvas, SKRect r)
    {
        using var track = Brush.Box(r, r.Height / 2);
        canvas.Fill(track, Inks.Line, Palette.Well.Shade.Ink());
        canvas.Stroke(track, 1.5f, r.Height < 12 ? [Inks.Line] : [Inks.Gold.Body.Fade(.6f), Inks.Gold.Shade]);
    }

    /// <summary>What fills a track of this height, 2 inside its rim.</summary>
    private static Tile Fill(string name, Shades shades, int track) => Tile.Strip(name, (track - 4) / 2, track - 4, 1, (canvas, r) =>
    {
        using var fill = Brush.Box(r, r.Height / 2);
        canvas.Relief(fill, shades, track * .13f);
    });

    private static void Badge(SKCanvas canvas, SKRect r, Shades shades)
    {
        using var ribbon = Brush.Gem(r, 7);
        canvas.Soft(ribbon, 2, Inks.Line.Fade(.7f), 2);
        canvas.Relief(ribbon, shades, 1.6f);
        canvas.Stroke(ribbon, 1.2f, Inks.Line);
    }

    private static void Knob(SKCanvas canvas, SKRect r, Shades metal)
    {
        using var knob = Brush.Box(r, r.Height / 2);
        canvas.Soft(knob, 2, Inks.Line.Fade(.7f), 2);
        canvas.Relief(knob, metal, 2);
        canvas.Stroke(knob, 1.2f, Inks.Line);
    }

    private static void RedDot(SKCanvas canvas, SKRect r)
    {
        using var dot = Brush.Box(r, r.Height / 2);
        canvas.Soft(dot, 2, Inks.Line.Fade(.8f), 1);
        canvas.Relief(dot, Alarm, 2);
        canvas.Stroke(dot, 1.5f, Inks.Ivory);
    }
}
