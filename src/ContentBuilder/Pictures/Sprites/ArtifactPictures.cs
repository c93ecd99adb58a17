/*
 * Offers a picture of 400 by 400 for each artifact among the item recipes. Painting waits in a
 * function, and these functions share one SpritePainter.
 */
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The artifacts as large pictures, for their own page.</summary>
internal sealed class ArtifactPictures() : PictureStep("artifacts", $"{Code}/Sprites", $"{Recipes}/parts", $"{Recipes}/sprites/items.txt")
{
    private const string Item = "item_", Relic = "relic_", Artifacts = "item_400";
    private const int Side = 400, ShadowRoom = 20;

    protected override IEnumerable<(string[] Names, Func<SKImage> Paint)> Pictures(string root)
    {
        var painter = new SpritePainter(root);
        // Leaves 20 free on all sides, so the artifact is fitted into 360 by 360.
        var square = SKRect.Create(Side, Side).Grow(-ShadowRoom);
        // Relics are published under item names: relic_7 becomes item_7.
        foreach (var recipe in painter.Recipes("items").Where(IsArtifact))
            yield return ([recipe.Name.Replace(Relic, Item)], () =>
                Brush.Picture(Side, Side, canvas => painter.Draw(canvas, square, recipe, fitted: true)));

        static bool IsArtifact(RecipeLine recipe) => recipe.Name.StartsWith(Artifacts) || recipe.Name.StartsWith(Relic);
    }
}
