using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What hangs in the air or changes the whole picture: stars, sparks, rain, reflections.</summary>
internal static class Weather
{
    private static readonly SKRect All = new(-Scenery.Side, 0, Scenery.Wide + Scenery.Side, Scenery.High);

    public static float Across(this Random chance) => All.Left + chance.NextSingle() * All.Width;

    public static void Stars(this SKCanvas canvas, Random chance, float bottom)
    {
        for (var i = 0; i < 170; i++)
        {
            var (x, y, size) = (chance.Across(), chance.NextSingle() * bottom, 1.5f + i % 4 * .8f + (i % 23 == 0 ? 4 : 0));
            canvas.Light(x, y, size, size, SKColors.White.Fade((.35f + i % 5 * .14f) * (1 - y / bottom * .6f)));
        }
    }

    /// <summary>Small lights in the air: sparks, fireflies, dust in the sun.</summary>
    public static void Motes(this SKCanvas canvas, Random chance, int count, SKRect area, float size, SKColor colour)
    {
        for (var i = 0; i < count; i++)
        {
            var (x, y) = (area.Left + chance.NextSingle() * area.Width, area.Top + chance.NextSingle() * area.Height);
            var r = size * (.4f + chance.NextSingle());
            canvas.Light(x, y, r * 3, r * 3, colour.Thin(.35f));
            canvas.Light(x, y, r, r, colour);
        }
    }

    public static void Rain(this SKCanvas canvas, Random chance, int count, float slant, SKColor colour)
    {
        var drops = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var (x, y, length) = (chance.Across(), chance.NextSingle() * All.Height, 14 + 26 * chance.NextSingle());
            drops.MoveTo(x, y);
            drops.LineTo(x + length * slant, y + length);
        }
        using var path = drops.Detach();
        canvas.Stroke(path, 1.2f, colour);
    }

    /// <summary>Darkens the rim of the picture, where the controls stand.</summary>
    public static void Edge(this SKCanvas canvas, SKColor colour)
    {
        SKColor[] colours = [colour.Thin(0), colour.Thin(.18f), colour.Thin(.46f), colour];
        using var shader = Brush.Halo(
            Scenery.Wide / 2, Scenery.High / 2, Scenery.Wide * .68f, Scenery.High * .74f, colours, .35f, .6f, .8f, 1);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawPaint(paint);
    }

    /// <summary>Shows what stands above the line upside down below it, as still water does.</summary>
    public static void Mirror(this SKCanvas canvas, float line, float bottom, float strength)
    {
        using var picture = canvas.Surface!.Snapshot();
        var (from, to) = (canvas.TotalMatrix.MapPoint(0, line).Y, canvas.TotalMatrix.MapPoint(0, bottom).Y);
        using var fade = Brush.Gradient(new(0, from), new(0, to), [SKColors.White.Fade(strength), SKColors.White.Fade(strength * .25f)]);
        using var mask = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(new(0, from, picture.Width, to));
        canvas.SaveLayer();
        canvas.Translate(0, 2 * from);
        canvas.Scale(1, -1);
        canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default);
        canvas.ResetMatrix();
        canvas.DrawPaint(mask);
        canvas.Restore();
        canvas.Restore();
    }
}
