namespace Sixways.Rules;

/// <summary>What raising gear costs, and what melting it gives back.</summary>
public sealed class GearCosts(TableSource tables)
{
    private readonly GameSettings settings = new(tables);
    private readonly OrderedDictionary<int, ItemEntity> items = tables.Load<GameConfigItem>().Root.FirstWins(row => row.Id);

    public GearGrowth Growth { get; } = new(tables);

    /// <summary>The row that holds the price of reaching a level. It goes by the quality of the piece's item.</summary>
    public EquipStrengthEntity? LevelRow(int equipId, int level) =>
        Growth.Pieces.TryGetValue(equipId, out var piece) && items.TryGetValue(equipId, out var item)
            ? Growth.Levels.GetValueOrDefault((piece.Type, item.Quality, level))
            : null;

    /// <summary>The coins for reaching a level; 0 when there is no such level.</summary>
    public int PriceOf(int equipId, int level) => LevelRow(equipId, level)?.CostInfo.FirstOrDefault()?.Num ?? 0;

    /// <summary>How far a budget strengthens a piece, level after level, up to the player's level.</summary>
    public (int NextPrice, int Levels, int Total) Afford(int equipId, int level, int playerLevel, int budget)
    {
        var (levels, total) = (0, 0);
        for (var next = level + 1; next <= playerLevel && LevelRow(equipId, next) != null; next++)
        {
            var price = PriceOf(equipId, next);
            if (price > budget - total)
                break;
            levels++;
            total += price;
        }
        return (level < playerLevel ? PriceOf(equipId, level + 1) : 0, levels, total);
    }

    /// <summary>The share of the strengthening's price that comes back, rounded down for each level.</summary>
    public OrderedDictionary<int, int> StrengtheningReturn(int equipId, int level)
    {
        var back = new OrderedDictionary<int, int>();
        for (var paid = 2; paid <= level; paid++)
        {
            foreach (var cost in LevelRow(equipId, paid)?.CostInfo ?? [])
                Add(back, cost.Type, (int)MathF.Floor(settings.equipDecomposeStrengthRate * cost.Num));
        }
        return back;
    }

    /// <summary>What melting gives, as counts by item: star materials, the piece's own salvage, then the strengthening's share.</summary>
    public OrderedDictionary<int, int> MeltingReturn(int equipId, int level, long starExp)
    {
        var back = new OrderedDictionary<int, int>();
        var exp = (long)(settings.equipDecomposeStarRate * starExp);
        var materials = settings.equipUpStarCostList.Where(items.ContainsKey).Select(id => items[id]);
        foreach (var material in materials.Where(row => row.SpecialParam > 0).OrderByDescending(row => row.Quality))
        {
            Add(back, material.Id, (int)(exp / material.SpecialParam));
            exp %= material.SpecialParam;
        }
        foreach (var reward in Growth.Pieces.GetValueOrDefault(equipId)?.DecomposeReward ?? [])
            Add(back, reward.Type, reward.Num);
        foreach (var (item, count) in StrengtheningReturn(equipId, level))
            Add(back, item, count);
        return back;
    }

    /// <summary>The sum for several pieces, in the order in which the items first appear.</summary>
    public OrderedDictionary<int, int> MeltingReturn(IEnumerable<(int EquipId, int Level, long StarExp)> pieces)
    {
        var back = new OrderedDictionary<int, int>();
        foreach (var (item, count) in pieces.SelectMany(piece => MeltingReturn(piece.EquipId, piece.Level, piece.StarExp)))
            Add(back, item, count);
        return back;
    }

    /// <summary>The star experience that one item gives; 0 for what is no star material.</summary>
    public int StarExpOf(int itemId) =>
        settings.equipUpStarCostList.Contains(itemId) ? items.GetValueOrDefault(itemId)?.SpecialParam ?? 0 : 0;

    /// <summary>The owned star materials that cover the experience, the plainest first; all of them when they do not.</summary>
    public List<(int Material, int Count)> MaterialsFor(long exp, Func<int, int> owned)
    {
        var taken = new List<(int, int)>();
        foreach (var material in settings.equipUpStarCostList.Where(id => StarExpOf(id) > 0).OrderBy(id => items[id].Quality))
        {
            long worth = StarExpOf(material);
            var count = (int)Math.Min(owned(material), (exp + worth - 1) / worth);
            if (count < 1)
                continue;
            taken.Add((material, count));
            exp -= count * worth;
        }
        return taken;
    }

    /// <summary>Whether the item is a fragment that feeds the stage: of gear for the same slot, and of an accepted quality.</summary>
    public bool Feeds(int itemId, EquipDevourEntity stage) =>
        items.TryGetValue(itemId, out var item) && item.Type == (int)BagType.EquipFragment
        && stage.OptionalEquipQuality.Contains(item.Quality)
        && Growth.Pieces.TryGetValue(item.SpecialParam, out var whole) && whole.Type == Growth.Pieces.GetValueOrDefault(stage.Id)?.Type;

    private static void Add(OrderedDictionary<int, int> counts, int item, int count)
    {
        if (count > 0)
            counts[item] = counts.GetValueOrDefault(item) + count;
    }
}
