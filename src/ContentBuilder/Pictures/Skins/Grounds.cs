using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The grounds that everything else stands on.</summary>
internal static class Grounds
{
    private const int Shadow = 10;

    public static IEnumerable<Tile> Tiles =>
    [
        Tile.Plate("ground_window", 34, Shadow, Window),
        Plate("ground_card", 12, 10, Palette.Card, Palette.Card.Light),
        Plate("ground_chosen", 12, 10, Palette.Chosen, Palette.Honey),
        Plate("ground_tip", 15, 14, Palette.Night, Palette.Gold.Body),
        Plate("ground_paper", 16, 8, Palette.Paper, Palette.Gold.Shade),
        Plate("ground_well", 11, 9, Palette.Well, Palette.Card.Body),
        Tile.Strip("ground_bar", 6, 64, Shadow, Bar),
        Tile.Strip("ground_ribbon", 30, 34, Shadow, Ribbon),
        Tile.Strip("toast_band", 100, 58, 0, Band),
        new("white", 4, 4, 0, (canvas, _) => canvas.Clear(SKColors.White)),
        new("circle", 96, 96, 1, Disc),
        new("divider", 128, 2, 0, (canvas, r) => FadingOut(canvas, r, Inks.Gold.Body.Fade(.6f), .2f)),
        new("shade", 4, 64, 0, Shade),
        new("glow", 128, 128, 0, (canvas, r) => canvas.Light(r.MidX, r.MidY, r.MidX, r.MidY, SKColors.White, SKBlendMode.SrcOver)),
        new("dais", 412, 70, 30, Dais),
    ];

    private static void Window(SKCanvas canvas, SKRect r)
    {
        using var rim = Brush.Gem(r, 18);
        using var face = Brush.Gem(r.Grow(-4), 16.5f);
        using var hairline = Brush.Gem(r.Grow(-9), 14.5f);
        canvas.Soft(rim, 5, Inks.Line.Fade(.75f), 3);
        canvas.Relief(rim, Inks.Gold, 1.4f);
        canvas.Stroke(rim, 1.5f, Inks.Line);
        canvas.Fill(face, Inks.Night.Body, Inks.Night.Body, Inks.Night.Shade, Inks.Night.Shade);
        canvas.Stroke(face, 1.5f, Inks.Line.Fade(.8f));
        canvas.Stroke(hairline, 1, Inks.Sky.Fade(.22f));
        var inner = r.Grow(-9);
        (float, float)[] corners =
            [(inner.Left, inner.Top), (inner.Right, inner.Top), (inner.Left, inner.Bottom), (inner.Right, inner.Bottom)];
        foreach (var (x, y) in corners)
        {
            using var stud = Brush.Gem(Brush.Square(x, y, 13), 6.5f);
            canvas.Stroke(stud, 3, Inks.Line);
            canvas.Relief(stud, Inks.Gold, 1.2f);
        }
    }

    private static Tile Plate(string name, int edge, float radius, Shades shades, Colour rim) =>
        Tile.Plate(name, edge, Shadow, (canvas, r) => Plate(canvas, r, radius, shades, rim.Ink()));

    private static void Plate(SKCanvas canvas, SKRect r, float radius, Shades shades, SKColor rim)
    {
        using var body = Brush.Box(r, radius);
        using var inner = Brush.Box(r.Grow(-1.5f), radius - 1.5f);
        canvas.Soft(body, 3, Inks.Line.Fade(.5f), 2);
        canvas.Fill(body, shades.Body, shades.Body, shades.Shade, shades.Shade);
        canvas.Stroke(inner, 1.6f, rim, shades.Shade.Mix(rim, .35f));
        canvas.Stroke(body, 1, Inks.Line.Fade(.8f));
    }

    private static void Bar(SKCanvas canvas, SKRect r)
    {
        r.Inflate(2 * Shadow, 0);
        using var body = Brush.Box(r);
        using var trim = Brush.Box(r with { Top = r.Bottom - 4 });
        canvas.Soft(body, 4, Inks.Line.Fade(.6f), 2);
        canvas.Fill(body, Inks.Night.Light, Inks.Night.Body, Inks.Night.Shade);
        canvas.Fill(trim, Inks.Gold.Light, Inks.Gold.Body, Inks.Gold.Shade);
        canvas.Stroke(trim, 1, Inks.Line.Fade(.8f));
    }

    /// <summary>The paper ribbon that carries a name on a map.</summary>
    private static void Ribbon(SKCanvas canvas, SKRect r)
    {
        Shades paper = Palette.Paper;
        var (top, notch) = (r.Top + 6, r.Top + 20);
        using var ends = Brush.Build(path => path.AddPoly(
        [
            new(r.Left, top), new(r.Right, top), new(r.Right - 10, notch), new(r.Right, r.Bottom), new(r.Left, r.Bottom),
            new(r.Left + 10, notch),
        ]));
        using var band = Brush.Box(new(r.Left + 18, r.Top, r.Right - 18, r.Bottom - 4), 2);
        canvas.Soft(ends, 3, Inks.Line.Fade(.5f), 3);
        canvas.Fill(ends, paper.Body, paper.Shade);
        canvas.Soft(band, 2, Inks.Line.Fade(.35f), 1);
        canvas.Fill(band, paper.Light, paper.Body);
    }

    /// <summary>A dark band between two golden lines.</summary>
    private static void Band(SKCanvas canvas, SKRect r)
    {
        const float Fading = .48f;
        FadingOut(canvas, r with { Top = r.Top + 2, Bottom = r.Bottom - 2 }, Inks.Line, Fading);
        FadingOut(canvas, r with { Bottom = r.Top + 2 }, Inks.Gold.Body, Fading);
        FadingOut(canvas, r with { Top = r.Bottom - 2 }, Inks.Gold.Body, Fading);
    }

    private static void FadingOut(SKCanvas canvas, SKRect r, SKColor colour, float ends)
    {
        SKColor[] colours = [colour.Fade(0), colour, colour, colour.Fade(0)];
        using var across = Brush.Gradient(new(r.Left, 0), new(r.Right, 0), colours, 0, ends, 1 - ends, 1);
        using var paint = new SKPaint { Shader = across };
        canvas.DrawRect(r, paint);
    }

    private static void Disc(SKCanvas canvas, SKRect r)
    {
        using var disc = Brush.Box(r, r.Width / 2);
        canvas.Fill(disc, SKColors.White);
    }

    /// <summary>Night that rises from the foot of the screen, behind the dock.</summary>
    private static void Shade(SKCanvas canvas, SKRect r)
    {
        using var all = Brush.Box(r);
        canvas.Fill(all, Inks.Night.Shade.Fade(0), Inks.Night.Shade.Fade(.8f), Inks.Line);
    }

    private static void Dais(SKCanvas canvas, SKRect r)
    {
        using var foot = Brush.Oval(r.MidX, r.MidY + 1, 206, 34);
        using var top = Brush.Oval(r.MidX, r.MidY - 7, 188, 27);
        canvas.Soft(foot, 10, Inks.Line.Fade(.7f), 8);
        canvas.Relief(foot, Inks.Gold, 4);
        canvas.Relief(top, Palette.Chosen, 5);
        canvas.Within(top, () => canvas.Light(r.MidX, r.MidY - 9, 180, 38, Inks.Sky.Fade(.8f)));
    }
}
