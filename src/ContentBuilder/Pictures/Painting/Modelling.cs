/*
 * Gives a flat outline the look of a rounded, lit body, working in device pixels rather than the
 * canvas's units. Relief paints a coloured fill and a blurred height map with a wider border.
 * Shade then takes a slope from the map for each visible pixel, and Light recolours that pixel in
 * place, before the fill is drawn onto the canvas.
 */
using System.Numerics;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Models flat outlines as raised bodies: the blurred outline is a height map, and its slopes catch the light.</summary>
internal static class Modelling
{
    private const int Channels = 4, AlphaChannel = 3;
    private const float Steepness = 2.2f, LampStrength = 1.35f, Brightest = 1.04f, GleamSharpness = 12;

    private static readonly Vector3 Lamp = Vector3.Normalize(new(-.35f, -.75f, .75f));
    private static readonly Vector3 Mirror = Vector3.Normalize(Lamp + Vector3.UnitZ);

    /// <summary>Fills the path as a rounded body; soft is the width of its slopes, shine the strength of its gleam.</summary>
    public static void Relief(this SKCanvas canvas, SKPath path, Shades shades, float soft = 2.5f, float shine = .55f)
    {
        using var outline = new SKPath(path);
        outline.Transform(canvas.TotalMatrix);
        // The clip only limits the pixels worked on; the outline stays whole, so gradient and
        // slopes don't change where it is cut.
        var area = SKRectI.Intersect(SKRectI.Ceiling(outline.Bounds.Grow(1)), canvas.DeviceClipBounds);
        if (area.Width <= 0 || area.Height <= 0)
            return;
        var blur = soft * canvas.TotalMatrix.ScaleX;
        // At least 1, because it is a divisor below: a blur of 1.5 would give 0.
        var step = Math.Max(1, (int)(blur / 2));
        SKColor[] colours = [shades.Light.Mix(shades.Body, .35f), shades.Body, shades.Body.Mix(shades.Shade, .5f)];
        // Wider by step on each side, so that border pixels have neighbours to read too.
        using var heights = Paint(SKRectI.Inflate(area, step, step), SKColorType.Alpha8, on => on.Soft(outline, blur, SKColors.White));
        using var picture = Paint(area, SKColorType.Rgba8888, on => on.Fill(outline, colours));
        // Scaled so that a full height difference of 255 at blur 10 and step 5 gives a slope of
        // 2.2.
        Shade(picture, heights, step, blur * Steepness / (2 * byte.MaxValue * step), Darkest(shades), shine);
        canvas.Save();
        // The picture is already in device pixels; the matrix would transform it twice.
        canvas.ResetMatrix();
        canvas.DrawBitmap(picture, area.Left, area.Top, SKSamplingOptions.Default);
        canvas.Restore();
    }

    private static SKBitmap Paint(SKRectI area, SKColorType kind, Action<SKCanvas> paint)
    {
        var bitmap = new SKBitmap(area.Width, area.Height, kind, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-area.Left, -area.Top);
        paint(canvas);
        return bitmap;
    }

    private static void Shade(SKBitmap picture, SKBitmap heights, int step, float steepness, Vector3 darkest, float shine)
    {
        var pixels = picture.GetPixelSpan();
        var (height, row) = (heights.Bytes, heights.RowBytes);
        var width = picture.Width;
        for (var i = 0; i < pixels.Length / Channels; i++)
        {
            var pixel = pixels.Slice(i * Channels, Channels);
            if (pixel[AlphaChannel] == 0)
                continue;
            // The map has one byte a pixel but its own row length, and starts step pixels further
            // up and left.
            var at = (i / width + step) * row + i % width + step;
            var slope = new Vector2(height[at - step] - height[at + step], height[at - step * row] - height[at + step * row]);
            Light(pixel, Vector3.Normalize(new(slope * steepness, 1)), darkest, shine);
        }
    }

    private static void Light(Span<byte> pixel, Vector3 normal, Vector3 darkest, float shine)
    {
        // A flat spot facing the viewer gets about .91 here, so slopes towards the lamp soon reach
        // the limit.
        var lit = Vector3.Lerp(darkest, new(Brightest), Math.Clamp(LampStrength * Vector3.Dot(normal, Lamp), 0, 1));
        var gleam = shine * MathF.Pow(Math.Max(0, Vector3.Dot(normal, Mirror)), GleamSharpness);
        var cover = pixel[AlphaChannel];
        for (var channel = 0; channel < AlphaChannel; channel++)
        {
            // Colours are premultiplied, so none may exceed the alpha; the gleam moves them
            // towards it, which is white at that cover.
            var colour = Math.Min(cover, pixel[channel] * lit[channel]);
            pixel[channel] = (byte)(colour + gleam * (cover - colour));
        }
    }

    /// <summary>What full darkness leaves of the body's colour: the material's own shade, so that shadows keep its hue.</summary>
    private static Vector3 Darkest(Shades shades)
    {
        // The 8 avoids division by zero and calms near-black channels: shade 40 on body 120 gives
        // .375.
        static float Part(byte shade, byte body) => Math.Clamp((shade + 8f) / (body + 8f), .2f, .85f);
        var (dark, body) = (shades.Shade, shades.Body);
        return new(Part(dark.Red, body.Red), Part(dark.Green, body.Green), Part(dark.Blue, body.Blue));
    }
}
