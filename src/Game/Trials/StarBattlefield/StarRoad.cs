/*
 * Draws a map's path scaled to the block, with stars at even distances along its length and small
 * dots between them. Show stores the road and the count of battles, and Compose places each mark
 * through At.
 */
namespace Sixways.Game.Trials;

/// <summary>A road of the star battlefield as a constellation: a star for each of its battles, lit once that is won.</summary>
public sealed class StarRoad : Block
{
    /// <summary>
    /// Parts from star to star, so four dots lie between. Three battles make 10 parts: stars at 0,
    /// 5 and 10, dots at the rest.
    /// </summary>
    private const int DotsBetween = 5;
    private const float DotSide = 7, StarSide = 70, NextSide = 92;

    private Vector2[] road = [];
    private (int Won, int Of) battles;

    /// <param name="points">The road's corners on the ground of the battlefield.</param>
    public void Show(IReadOnlyList<Vector3> points, int won, int of)
    {
        using var changes = Together();
        Set(ref battles, (won, of));
        Set(ref road, [.. points.Select(point => new Vector2(point.X, point.Z))]);
    }

    protected override void Compose()
    {
        // At needs two corners for a stretch, and a single battle would make it divide by zero
        // parts.
        if (road.Length < 2 || battles.Of < 2)
            return;
        var dots = (battles.Of - 1) * DotsBetween;
        for (var dot = 0; dot <= dots; dot++)
        {
            if (dot % DotsBetween != 0)
                DrawSquare($"dot{dot}", "circle", At(dot, dots).X, At(dot, dots).Y, DotSide).Colour = Palette.Sky;
        }
        for (var battle = 0; battle < battles.Of; battle++)
        {
            var (isWon, isNext, place) = (battle < battles.Won, battle == battles.Won, At(battle * DotsBetween, dots));
            DrawSquare($"light{battle}", "glow", place.X, place.Y, 2.2f * (isNext ? NextSide : StarSide)).Colour =
                isNext ? Palette.Ivory : isWon ? Palette.Honey : Palette.Azure.Body;
            DrawSquare($"star{battle}", isWon ? "star_lit" : "star_unlit", place.X, place.Y, isNext ? NextSide : StarSide);
            Write($"number{battle}", isWon ? "" : $"{battle + 1}", Lettering.Count(isNext ? 30 : 24), place.X, place.Y - 1);
        }
    }

    /// <summary>The place that lies so many parts of the whole along the road.</summary>
    private Vector2 At(int part, int of)
    {
        var (least, most) = (road.Aggregate(Vector2.Min), road.Aggregate(Vector2.Max));
        // One scale for both axes keeps the road's shape. NextSide is left free so that the
        // largest star fits at the edge, and Max guards a road without width or height.
        var scale = Math.Min((Width - NextSide) / Math.Max(1, most.X - least.X), (Height - NextSide) / Math.Max(1, most.Y - least.Y));
        var way = road.Zip(road.Skip(1), Vector2.Distance).Sum() * part / of;
        var corner = 0;
        // Uses up whole stretches first. With stretches of 30 and 50, half the way is 40, which
        // leaves 10 on the second, a share of 0.2.
        while (corner < road.Length - 2 && Vector2.Distance(road[corner], road[corner + 1]) is var stretch && stretch < way)
            (way, corner) = (way - stretch, corner + 1);
        var share = Math.Min(1, way / Math.Max(0.001f, Vector2.Distance(road[corner], road[corner + 1])));
        return (Vector2.Lerp(road[corner], road[corner + 1], share) - (least + most) / 2) * scale;
    }
}
