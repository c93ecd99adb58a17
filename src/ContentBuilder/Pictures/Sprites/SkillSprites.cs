namespace Sixways.ContentBuilder.Pictures;

/// <summary>Skills, each in its golden octagon on a ground in its hero's colour.</summary>
internal sealed class SkillSprites() : SpriteStep("skills", $"{Code}/Sprites", $"{Recipes}/parts", $"{Recipes}/sprites/skills.txt")
{
    private static readonly int[] Sides = [52, 84];

    protected override IEnumerable<Tile> Tiles(string root)
    {
        var painter = new SpritePainter(root);
        return painter.Recipes(Family).SelectMany(recipe => Tile.Squares(recipe.Name, Sides, Frames.Margin, (canvas, cell) =>
            Frames.Octagon(canvas, cell, painter.Ground(recipe), square => painter.Draw(canvas, square, recipe))));
    }
}
