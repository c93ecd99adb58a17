/*
 * Makes three kinds of tiles from each recipe: the bare figure, and a framed face for either shape
 * of opening. Framed lays the ground first, then draws the figure in the square that Closer picks,
 * clipped to the opening. BustPictures uses the same Files and Sources.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Heroes, lords and strays: bare, and on their own ground cut to the openings of the square and the diamond frame.</summary>
internal sealed class FaceSprites() : SpriteStep("faces", Sources)
{
    public static readonly string[] Files = ["heroes", "monsters"];

    /// <summary>
    /// Must stay below Files, since static fields are set in the order of the text and this one
    /// reads it.
    /// </summary>
    public static readonly string[] Sources =
    [
        $"{Code}/Sprites", $"{Code}/Living", $"{Recipes}/parts", $"{Recipes}/{People.LayersFile}",
        .. Files.Select(file => $"{Recipes}/sprites/{file}.txt"),
    ];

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

    /// <summary>A closer square that still shows the whole head.</summary>
    public static SKRect Closer(SKRect square, SKRect head)
    {
        const float fill = 86, most = 1.18f, top = 4, cutAbove = .4f;
        // Enlarges by 86 / the longer side of the head, held between 1 and 1.18: a head of 80
        // gives 1.075, one of 70 gives 1.18, one of 100 stays as it is.
        var unit = square.Width / SpritePainter.Side * Math.Clamp(fill / Math.Max(head.Width, head.Height), 1, most);
        var side = unit * SpritePainter.Side;
        // Centres on the point halfway between the middle of the head and that of the picture.
        var x = square.MidX - unit * (head.MidX + SpritePainter.Side / 2) / 2;
        // Lifts the picture until the head starts 4 units below the top, so a head at 10 rises by
        // 6, but by no more than .4 of what the enlarged side exceeds the square. It is never
        // moved down.
        var y = square.Top + Math.Min(0, Math.Max(unit * (top - head.Top), cutAbove * (square.Height - side)));
        return SKRect.Create(x, y, side, side);
    }

    private static IEnumerable<Tile> Framed(SpritePainter painter, RecipeLine recipe, bool piece) =>
        Tile.Squares(QualityLook.Face(recipe.Name, piece), Frames.Sides, 0, (canvas, cell) =>
        {
            using var opening = Frames.Opening(cell.Grow(1), piece);
            var square = Closer(cell.Grow(-cell.Width * (piece ? .15f : .05f)), painter.Head(recipe));
            Frames.Ground(canvas, cell, opening, painter.Ground(recipe));
            canvas.Within(opening, () => painter.Draw(canvas, square, recipe));
        });
}
