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
            yield return ([recipe.Name], () => Brush.Picture(Side, Side, canvas => painter.Draw(canvas, square, recipe)));
    }
}
