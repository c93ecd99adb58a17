using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Large pictures of heroes, lords and strays, for dialogs and shop pages.</summary>
internal sealed class BustPictures() : PictureStep("busts", FaceSprites.Sources)
{
    private const int Side = 480;

    /// <summary>The dark line and the shadow around what is drawn.</summary>
    private const float Rim = 3;

    protected override IEnumerable<(string[] Names, Func<SKImage> Paint)> Pictures(string root)
    {
        var painter = new SpritePainter(root);
        foreach (var recipe in painter.Recipes(FaceSprites.Files))
            yield return ([recipe.Name], () => Brush.Picture(Side, Side, canvas => Draw(canvas, painter, recipe)));
    }

    /// <summary>Persons who are too tall for the picture are painted smaller, so that hats and horns are whole.</summary>
    private static void Draw(SKCanvas canvas, SpritePainter painter, RecipeLine recipe)
    {
        const float whole = SpritePainter.Side, middle = whole / 2;
        var reach = painter.Reach(recipe).Grow(Rim);
        var size = whole / (whole - Math.Min(0, reach.Top));
        painter.Draw(canvas, SKRect.Create(Side * (1 - size) / 2, Side * (1 - size), Side * size, Side * size), recipe, isLarge: true);
        if ((middle - reach.Left) * size > middle)
            Fade(canvas, SKPoint.Empty);
        if ((reach.Right - middle) * size > middle)
            Fade(canvas, new(Side, 0));
    }

    /// <summary>Parts that reach beyond a side fade out there; the foot is cut.</summary>
    private static void Fade(SKCanvas canvas, SKPoint edge)
    {
        const float width = Side * .11f;
        using var shader = SKShader.CreateLinearGradient(
            edge, new(Math.Abs(edge.X - width), 0), [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
    }
}
