using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>A low sun at the upper left, behind the scene: shadows fall towards the viewer, and each thing has a bright side.</summary>
/// <param name="Lean">How far a shadow goes to the right for each unit of height.</param>
/// <param name="Length">How far it reaches towards the viewer.</param>
/// <param name="Shade">The colour of shadows and of sides away from the sun.</param>
/// <param name="Gleam">The colour of sides towards the sun.</param>
internal sealed record Sun(float Lean, float Length, SKColor Shade, SKColor Gleam)
{
    private const float Softness = 1.6f, OwnShade = .8f, EavesLean = 2, EavesDepth = 7;

    private static readonly Shades black = Shades.Around(SKColors.Black);

    /// <summary>Lays the outline of a thing, whose foot is at the canvas's origin, on the ground.</summary>
    public void CastShadow(SKCanvas canvas, Things things, string name)
    {
        using var blur = SKImageFilter.CreateBlur(Softness * canvas.TotalMatrix.ScaleX, Softness * canvas.TotalMatrix.ScaleX);
        using var veil = new SKPaint { ImageFilter = blur, ColorFilter = SKColorFilter.CreateBlendMode(Shade, SKBlendMode.SrcIn) };
        canvas.SaveLayer(veil);
        canvas.Concat(new SKMatrix(1, -Lean, 0, 0, -Length, 0, 0, 0, 1));
        Trace(canvas, things, name);
        canvas.Restore();
    }

    /// <summary>Paints a thing and shades it as a whole, from the sun's side to the other.</summary>
    public void Model(SKCanvas canvas, SKRect body, Action paint)
    {
        canvas.SaveLayer();
        paint();
        SKColor[] colours = [Gleam, Gleam.Thin(0), Shade.Thin(0), Shade.Thin(OwnShade)];
        using var shader = Brush.Gradient(new(body.Left, body.Top), new(body.Right, body.Bottom), colours, 0, .4f, .5f, 1);
        using var light = new SKPaint { Shader = shader, BlendMode = SKBlendMode.SrcATop, IsDither = true };
        canvas.DrawRect(body.Grow(4), light);
        canvas.Restore();
    }

    /// <summary>The shadow of a roof on the wall below it, before the roof itself: only within <see cref="Model"/>.</summary>
    public void ShadeBelow(SKCanvas canvas, SKPath roof)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness);
        using var shade = new SKPaint { Color = Shade, MaskFilter = blur, BlendMode = SKBlendMode.SrcATop };
        canvas.Translate(EavesLean, EavesDepth);
        canvas.DrawPath(roof, shade);
        canvas.Translate(-EavesLean, -EavesDepth);
    }

    /// <summary>The room of a thing and of its shadow on the ground.</summary>
    public SKRect WithShadow(SKRect body) =>
        new(body.Left, body.Top, body.Right + body.Height * Math.Max(0, Lean), body.Bottom + body.Height * Length);

    private static void Trace(SKCanvas canvas, Things things, string name)
    {
        foreach (var part in things.Parts(name).Where(static part => part.How != "shine"))
        {
            if (!part.IsThing)
            {
                canvas.Shade(part.Outline, part.How.StartsWith("line", StringComparison.Ordinal) ? part.How : "flat", black, dark: 0);
                continue;
            }
            var thing = part.Thing(static _ => default);
            canvas.Save();
            canvas.Translate(thing.X, thing.Y);
            canvas.Scale(thing.Size);
            Trace(canvas, things, thing.Name);
            canvas.Restore();
        }
    }
}
