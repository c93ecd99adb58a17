/*
 * Draws the recipes of one family in four sizes with a shared SpritePainter. The family names the
 * step and its recipe file alike, so a derived class has nothing to add but that name.
 */
namespace Sixways.ContentBuilder.Pictures;

/// <summary>Sprites that fill their square and get their frame from the screen.</summary>
internal abstract class FittedSprites(string family)
    : SpriteStep(family, $"{Code}/Sprites", $"{Recipes}/parts", $"{Recipes}/sprites/{family}.txt")
{
    /// <summary>
    /// Room around the square for the shadow, as a share of its side.
    /// </summary>
    private const float ShadowMargin = .05f;
    private static readonly int[] Sides = [34, 52, 74, 144];

    protected override IEnumerable<Tile> Tiles(string root)
    {
        var painter = new SpritePainter(root);
        return painter.Recipes(Family).SelectMany(recipe =>
            Tile.Squares(recipe.Name, Sides, ShadowMargin, (canvas, square) => painter.Draw(canvas, square, recipe, fitted: true)));
    }
}

internal sealed class ItemSprites() : FittedSprites("items");

internal sealed class SignSprites() : FittedSprites("signs");

internal sealed class MarkSprites() : FittedSprites("marks");

internal sealed class EmoticonSprites() : FittedSprites("emoticons");
