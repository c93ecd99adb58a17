/*
 * Makes a sprite of each moving thing in the sceneries and a second list that tells where it
 * belongs. Build lets the base class paint and index the tiles, then writes the rows. Both passes
 * gather the pieces anew through Pieces, so the order of the moving things must be the same each
 * time, or the sprite names would no longer match.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What the game lays over the sceneries: the moving things as sprites with their places.</summary>
internal sealed class MovingPieces() : SpriteStep(SceneryLayout.Family, $"{Code}/Scenes", $"{Recipes}/scenes")
{
    /// <summary>Room around a thing for its soft edges.</summary>
    private const int Room = 48;

    /// <summary>The share of its size by which a light reaches beyond its outline.</summary>
    private const float LightReach = .3f;

    /// <summary>
    /// No tile is higher than this, so all pieces share the ordinary pages.
    /// </summary>
    protected override int MostUsedHeight => int.MaxValue;

    public override void Build(string root, string output)
    {
        base.Build(root, output);
        File.WriteAllLines(Path.Combine(output, SceneryLayout.PiecesFile), Pieces(new(root)).Select(Row));
    }

    protected override IEnumerable<Tile> Tiles(string root)
    {
        var scenery = new Scenery(root);
        // The margin is 0 because the box already has the room in it; the shift brings the box's
        // corner to the sprite's.
        return Pieces(scenery).Select(piece => new Tile(piece.Sprite, piece.Box.Width, piece.Box.Height, 0, (canvas, _) =>
        {
            canvas.Translate(piece.Prop.X - piece.Box.Left, piece.Prop.Y - piece.Box.Top);
            scenery.Paint(canvas, piece.Prop);
        }));
    }

    private static IEnumerable<Placed> Pieces(Scenery scenery) => scenery.Moving.Select((moving, number) => moving.Step.Follow(() =>
    {
        // The first word is the step's own name. The number in the sprite's name keeps two equal
        // things apart.
        var prop = Prop.Read(moving.Step.Words[1..], scenery.Things.Paint);
        return new Placed(moving.Scene, $"moving_{prop.Name}_{number}", prop, BoxOf(prop, scenery.Things));
    }));

    private static SKRectI BoxOf(Prop prop, Things things)
    {
        var place = SKMatrix.CreateScaleTranslation(prop.Size, prop.Size, prop.X, prop.Y);
        // A light 100 wide gains 30 on either side.
        var lights = things.Parts(prop.Name).Where(part => part.How == "shine").Select(part => place.MapRect(part.Outline.Bounds))
            .Select(light => SKRect.Inflate(light, light.Width * LightReach, light.Height * LightReach));
        return SKRectI.Round(lights.Aggregate(things.Around(prop).Grow(Room), SKRect.Union));
    }

    private static string Row(Placed piece) => string.Join(
        '\t', piece.Scene, piece.Prop.Name, piece.Sprite, piece.Box.MidX, piece.Box.MidY, piece.Box.Width, piece.Box.Height,
        piece.Prop.X, piece.Prop.Y);

    private sealed record Placed(string Scene, string Sprite, Prop Prop, SKRectI Box);
}
