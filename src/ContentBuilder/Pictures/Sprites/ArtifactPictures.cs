using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The artifacts as large pictures, for their own page.</summary>
internal sealed class ArtifactPictures() : PictureStep("artifacts", $"{Code}/Sprites", $"{Recipes}/parts", $"{Recipes}/sprites/items.txt")
{
    private const string Artifacts = "item_400";
    private const int Side = 400, ShadowRoom = 20;

    protected override IEnumerable<(string[] Names, Func<SKImage> Paint)> Pictures(string root)
    {
        var painter = new SpritePainter(root);
        var square = SKRect.Create(Side, Side).Grow(-ShadowRoom);
        foreach (var recipe in painter.Recipes("items").Where(recipe => recipe.Name.StartsWith(Artifacts)))
            yield return ([recipe.Name], () => Brush.Picture(Side, Side, canvas => painter.Draw(canvas, square, recipe, fitted: true)));
    }
}
