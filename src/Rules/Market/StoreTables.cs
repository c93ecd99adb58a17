namespace Sixways.Rules;

/// <summary>The stores with what they sell, and the rules that both ends follow.</summary>
public sealed class StoreTables
{
    /// <summary>The tab of stores that the market does not show.</summary>
    public const int NoTab = -1;

    private const int SlotsPerStore = 100, CheapRefreshes = 10, DearerBy = 10;

    public StoreTables(TableSource tables) : this(tables.Load<GameConfigStore>().Root, tables.Load<GameConfigStoreGood>().Root)
    {
    }

    private StoreTables(IReadOnlyList<StoreEntity> stores, IReadOnlyList<StoreGoodEntity> goods)
    {
        Stores = stores.FirstWins(row => row.StoreType);
        Tabs = stores.Grouped(row => row.StoreTab);
        Goods = goods.Grouped(row => row.Type);
    }

    public static StoreTables None { get; } = new([], []);

    public OrderedDictionary<int, StoreEntity> Stores { get; }

    public OrderedDictionary<int, List<StoreEntity>> Tabs { get; }

    /// <summary>By store; of a store that the server stocks, by slot: 401 is the first of store 4.</summary>
    public OrderedDictionary<int, List<StoreGoodEntity>> Goods { get; }

    /// <summary>The choices for each place on the shelf of a store that the server stocks.</summary>
    public IEnumerable<List<StoreGoodEntity>> SlotsOf(int store) =>
        Goods.Where(slot => slot.Key / SlotsPerStore == store).Select(slot => slot.Value);

    /// <summary>In the cloister's store each refresh after the tenth is dearer than the one before.</summary>
    public int RefreshPrice(int store, int refreshed)
    {
        var price = Stores.GetValueOrDefault(store)?.RefreshCostInfo.FirstOrDefault()?.Num ?? 0;
        return store == (int)StoreType.ReincarnationStore ? price + DearerBy * Math.Max(0, refreshed - CheapRefreshes) : price;
    }
}
