using Sixways.Engine;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Heroes, lords and strays: bare, and on their own ground cut to the openings of the square and the diamond frame.</summary>
internal sealed class FaceSprites() : SpriteStep("faces", Sources)
{
    public static readonly string[] Files = ["heroes", "monsters"];

    public static readonly string[] Sources =
        [$"{Code}/Sprites", $"{Recipes}/parts", .. Files.Select(file => $"{Recipes}/sprites/{file}.txt")];

    protected override IEnumerable<Tile> Tiles(string root)
    {
        var painter = new SpritePainter(root);
        return painter.Recipes(Files).SelectMany<RecipeLine, Tile>(recipe =>
        [
            .. Tile.Squares(recipe.Name, [.. Frames.Sides, 200], 0, (canvas, square) => painter.Draw(canvas, square, recipe)),
            .. Framed(painter, recipe, piece: false),
            .. Framed(painter, recipe, piece: true),
        ]);
    }

    private static IEnumerable<Tile> Framed(SpritePainter painter, RecipeLine recipe, bool piece) =>
        Tile.Squares(QualityLook.Face(recipe.Name, piece), Frames.Sides, 0, (canvas, cell) =>
        {
            using var opening = Frames.Opening(cell.Grow(1), piece);
            var square = cell.Grow(-cell.Width * (piece ? .15f : .05f));
            Frames.Ground(canvas, cell, opening, painter.Ground(recipe));
            canvas.Within(opening, () => painter.Draw(canvas, square, recipe));
        });
}
