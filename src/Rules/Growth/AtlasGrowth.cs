namespace Sixways.Rules;

/// <summary>The two atlases: the book of heroes, whose entries pay star points, and the pages of stars on which they are spent.</summary>
public sealed class AtlasGrowth(TableSource tables)
{
    /// <summary>The star that every page has from the start.</summary>
    public const int Origin = 0;

    /// <summary>The large star at the end of a chain.</summary>
    public const int Senior = 2;

    /// <summary>An entry's row holds its whole bonus, and what reaching it pays.</summary>
    public OrderedDictionary<(int HeroId, int Level), HeroAtlasEntity> Heroes { get; } =
        tables.Load<GameConfigHeroAtlas>().Root.LastWins(row => (row.HeroId, row.AtlasLevel));

    public OrderedDictionary<int, StarAtlasEntity> Pages { get; } = tables.Load<GameConfigStarAtlas>().Root.LastWins(row => row.Id);

    public OrderedDictionary<int, OrderedDictionary<int, StarPositionEntity>> Stars { get; } = new(
        tables.Load<GameConfigStarPosition>().Root.Grouped(row => row.StarAtlasId)
            .Select(page => KeyValuePair.Create(page.Key, page.Value.LastWins(row => row.StarPositionId))));

    public StarPositionEntity? GetStarPositionEntity(int page, int star) => Stars.GetValueOrDefault(page)?.GetValueOrDefault(star);

    /// <summary>A star that is still dark and all dark ones on the way to it, the nearest first. They are lit together.</summary>
    public List<StarPositionEntity> Dark(int page, int star, IReadOnlyCollection<int> lit)
    {
        var dark = new List<StarPositionEntity>();
        for (var next = GetStarPositionEntity(page, star);
            next != null && dark.Count < Stars[page].Count; next = GetStarPositionEntity(page, next.Front))
        {
            if (!lit.Contains(next.StarPositionId))
                dark.Add(next);
        }
        return dark;
    }

    /// <summary>The star points that lie in these stars of a page.</summary>
    public int PointsIn(int page, IEnumerable<int> stars) =>
        stars.SelectMany(star => GetStarPositionEntity(page, star)?.Cost ?? [])
            .Where(cost => cost.Type == KnapsackType.StarRating).Sum(cost => cost.Num);

    /// <summary>What several stars cost together, in the order in which the items first appear.</summary>
    public static OrderedDictionary<int, int> CostOf(IEnumerable<StarPositionEntity> stars)
    {
        var sum = new OrderedDictionary<int, int>();
        foreach (var cost in stars.SelectMany(star => star.Cost))
            sum[cost.Type] = sum.GetValueOrDefault(cost.Type) + cost.Num;
        return sum;
    }
}
