/*
 * Adds the effects that belong to a whole scene, and gives Random the helpers Across and Vary that
 * spread things over it. Stars, Motes, Rain and Edge paint on top of what is there. Blur and
 * Mirror instead take a snapshot of the canvas's surface and draw it back changed, so they affect
 * only what was painted before them and need a canvas that has a surface.
 */
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What hangs in the air or changes the whole picture: stars, sparks, rain, reflections.</summary>
internal static class Weather
{
    /// <summary>
    /// Wider than the scene by Side at the left and right, so that stars and rain also cover the
    /// margins.
    /// </summary>
    private static readonly SKRect All = new(-Scenery.Side, 0, Scenery.Wide + Scenery.Side, Scenery.High);

    /// <summary>An x anywhere in the scene.</summary>
    public static float Across(this Random chance) => chance.Vary(All.Left, All.Width);

    /// <summary>
    /// The second number is a range and not an upper limit: Vary(-.9f, 1.8f) gives values from -.9
    /// to .9.
    /// </summary>
    public static float Vary(this Random chance, float least, float range) => least + range * chance.NextSingle();

    public static void Stars(this SKCanvas canvas, Random chance, float bottom)
    {
        const int Count = 170, GreatEvery = 23;
        for (var star = 0; star < Count; star++)
        {
            var x = chance.Across();
            var y = chance.NextSingle() * bottom;
            // Sizes go round through 1.5, 2.3, 3.1 and 3.9, and each 23rd star, counting from the
            // first, gets 4 more. Brightness goes round in fives, so size and brightness don't
            // keep pace.
            var size = 1.5f + star % 4 * .8f + (star % GreatEvery == 0 ? 4 : 0);
            var brightness = .35f + star % 5 * .14f;
            // Falls from 1 at the top to .4 at the bottom, so stars grow faint towards the
            // horizon; bottom must be above zero.
            var clearness = 1 - y / bottom * .6f;
            canvas.Light(x, y, size, size, SKColors.White.Fade(brightness * clearness));
        }
    }

    /// <summary>Small lights in the air: sparks, fireflies, dust in the sun.</summary>
    public static void Motes(this SKCanvas canvas, Random chance, int count, SKRect area, float size, SKColor colour)
    {
        for (var i = 0; i < count; i++)
        {
            var x = chance.Vary(area.Left, area.Width);
            var y = chance.Vary(area.Top, area.Height);
            var core = size * chance.Vary(least: .4f, range: 1);
            var halo = core * 3;
            canvas.Light(x, y, halo, halo, colour.Thin(.35f));
            canvas.Light(x, y, core, core, colour);
        }
    }

    public static void Rain(this SKCanvas canvas, Random chance, int count, float slant, SKColor colour)
    {
        var drops = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var x = chance.Across();
            var y = chance.NextSingle() * All.Height;
            var length = chance.Vary(least: 14, range: 26);
            drops.MoveTo(x, y);
            // Slant is the sideways shift for each unit of fall: a drop 20 long with a slant of
            // -.2 ends 4 to the left.
            drops.LineTo(x + length * slant, y + length);
        }
        using var path = drops.Detach();
        canvas.Stroke(path, width: 1.2f, colour);
    }

    /// <summary>Darkens the rim of the picture, where the controls stand.</summary>
    public static void Edge(this SKCanvas canvas, SKColor colour)
    {
        SKColor[] colours = [colour.Thin(0), colour.Thin(.18f), colour.Thin(.46f), colour];
        using var shader = Brush.Halo(
            All.MidX, All.MidY, rx: Scenery.Wide * .68f, ry: Scenery.High * .74f, colours, stops: [.35f, .6f, .8f, 1]);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawPaint(paint);
    }

    /// <summary>Takes all that has been painted out of focus.</summary>
    public static void Blur(this SKCanvas canvas, float size)
    {
        using var picture = canvas.Surface!.Snapshot();
        // The size is in scene units, but the snapshot is drawn in pixels, so the scale must be
        // read before the matrix is reset. Clamp repeats the border pixels, which keeps the rim
        // from fading.
        var sigma = size * canvas.TotalMatrix.ScaleX;
        using var filter = SKImageFilter.CreateBlur(sigma, sigma, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { ImageFilter = filter };
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, paint);
        canvas.Restore();
    }

    /// <summary>Shows what stands above the line upside down below it, as still water does.</summary>
    public static void Mirror(this SKCanvas canvas, float line, float bottom, float strength)
    {
        using var picture = canvas.Surface!.Snapshot();
        // Both heights are turned into pixels while the scene's matrix still holds, for the
        // snapshot is drawn without it.
        var (from, to) = (canvas.TotalMatrix.MapPoint(0, line).Y, canvas.TotalMatrix.MapPoint(0, bottom).Y);
        using var fade = Brush.Gradient(new(0, from), new(0, to), [SKColors.White.Fade(strength), SKColors.White.Fade(strength * .25f)]);
        using var mask = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(new(0, from, picture.Width, to));
        // The layer keeps the reflection apart, so that the DstIn mask thins only it and not the
        // picture beneath.
        canvas.SaveLayer();
        // Together with the flip, this sends y to 2 * from - y: the row 10 below the line shows
        // the one 10 above it.
        canvas.Translate(0, 2 * from);
        canvas.Scale(1, -1);
        canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default);
        canvas.ResetMatrix();
        canvas.DrawPaint(mask);
        // The first call lays the layer on the picture, the second gives back the clip and the
        // matrix.
        canvas.Restore();
        canvas.Restore();
    }
}
