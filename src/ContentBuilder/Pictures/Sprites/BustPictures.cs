using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Heroes, lords and strays as large pictures, for those who speak or are shown off.</summary>
internal sealed class BustPictures() : PictureStep("busts", FaceSprites.Sources)
{
    private const int Side = 480;

    protected override IEnumerable<(string[] Names, Func<SKImage> Paint)> Pictures(string root)
    {
        var painter = new SpritePainter(root);
        var square = SKRect.Create(Side, Side);
        foreach (var recipe in painter.Recipes(FaceSprites.Files))
        {
            yield return ([recipe.Name], () => Brush.Picture(Side, Side, canvas =>
            {
                painter.Draw(canvas, square, recipe);
                Fade(canvas, new(Side, 0));
                Fade(canvas, new(0, Side));
            }));
        }
    }

    /// <summary>What reaches beyond the picture fades at its edges; only the foot is cut, where it stands on something.</summary>
    private static void Fade(SKCanvas canvas, SKPoint along)
    {
        const float edge = .11f;
        var isSideways = along.X > 0;
        using var shader = SKShader.CreateLinearGradient(
            SKPoint.Empty, along, [SKColors.Transparent, SKColors.Black, SKColors.Black, isSideways ? SKColors.Transparent : SKColors.Black],
            [0, isSideways ? edge : edge / 2, 1 - edge, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
    }
}
