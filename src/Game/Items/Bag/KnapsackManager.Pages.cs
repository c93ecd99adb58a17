namespace Sixways.Game.Items;

// The pages of the bag, their order and their red dots.
public sealed partial class KnapsackManager
{
    private readonly HashSet<int> redItems = [];

    /// <summary>Something usable has come since the bag was last opened.</summary>
    private bool addNewRed;

    /// <summary>The page that lists a kind of item, besides "all"; <see cref="BagType.Null"/> for what the bag never shows.</summary>
    public static BagType PageOf(BagType kind) => kind switch
    {
        BagType.NoShwo or BagType.Auto or BagType.IconFrame => BagType.Null,
        BagType.RuneFragment => BagType.Rune,
        BagType.HeroFragment or BagType.EquipFragment or BagType.Equip or BagType.Rune or BagType.Artifact or BagType.ArtifactFragment
            or BagType.LifeSoul => kind,
        _ => BagType.Other,
    };

    /// <summary>What a page or a kind holds now, unsorted. Later changes do not reach its stacks.</summary>
    public List<ItemBase> GetItem(BagType page) => page switch
    {
        BagType.Equip => GetEquipInfoList(),
        BagType.Artifact => GetArtifactList(),
        _ => BackItem(page),
    };

    /// <summary>Whether the player has reached the level from which on the item can be used.</summary>
    public static bool CanUse(ItemEntity row) => PlayerInfo.Instance.Level >= row.UseLevel;

    /// <summary>The pieces that nobody wears.</summary>
    public List<ItemBase> GetEquipInfoList() => [.. EquipManager.Instance.GetUndressEquipInfoList()];

    /// <summary>The artifacts that nobody wears.</summary>
    public List<ItemBase> GetArtifactList() => [.. ArtifactManager.Instance.GetArtifactIdleList()];

    /// <summary>A page in the order of the bag. Pieces of one kind stand with the strongest first.</summary>
    public List<ItemBase> GetSortedItems(BagType page) =>
        [.. GetItem(page).OrderByDescending(item => (IsBagRed(item.id), RankOf(item), item.GetWorth()))];

    /// <summary>Red dots first, then by kind, quality, an artifact's grade, and id, each falling.</summary>
    public int KnapsackContainsSort(ItemBase a, ItemBase b) => (IsBagRed(b.id), RankOf(b)).CompareTo((IsBagRed(a.id), RankOf(a)));

    /// <summary>The same without regard to red dots.</summary>
    public int KnapsackContainsSort1(ItemBase a, ItemBase b) => RankOf(b).CompareTo(RankOf(a));

    public void UpdateRed() => RedDots.Instance.Touch(WndType.Knapsack);

    [Lights(WndType.Knapsack)]
    public bool IsBagRed() => addNewRed;

    public void ClearRed()
    {
        addNewRed = false;
        UpdateRed();
    }

    public bool IsBagRed(int itemId) => redItems.Contains(itemId);

    public bool IsBagRed(BagType page) => page == BagType.All ? IsBagRed() : redItems.Any(id => IsOn(page, (BagType)GetItemBagType(id)));

    public void DelRedList(int itemId) => redItems.Remove(itemId);

    private static (int Kind, int Quality, int Grade, int Id) RankOf(ItemBase item) =>
        (item.GetBagType(), item.GetQuality(), (item as ArtifactInfo)?.grade ?? 0, item.id);

    private static bool IsOn(BagType page, BagType kind) =>
        PageOf(kind) is var own and not BagType.Null && (page == BagType.All || page == own || page == kind);

    private List<ItemBase> BackItem(BagType page) =>
    [
        .. mItemDict.Values.Where(item => IsOn(page, (BagType)item.GetBagType())).Select(item => new KnapsackItem(item.id, item.num)),
        .. page == BagType.All ? GetEquipInfoList().Concat(GetArtifactList()) : [],
    ];

    private void UpdateRedInfo(int itemId, bool isGain)
    {
        if (!IsRedFull(itemId))
        {
            DelRedList(itemId);
            return;
        }
        redItems.Add(itemId);
        addNewRed |= isGain;
    }

    /// <summary>Whether the item can be opened, or there are enough of it to make something.</summary>
    private bool IsRedFull(int itemId)
    {
        if (GetItem(itemId) == null || !Rows.Items.TryGetValue(itemId, out var row))
            return false;
        return (BagType)row.Type switch
        {
            BagType.Package => CanUse(row) && Rows.ContentsOf(row).Count > 0,
            BagType.Box => CanUse(row),
            BagType.HeroFragment => HeroManager.Instance.IsSummonCostInfoEnough(row.SpecialParam),
            _ => CanCombine(itemId),
        };
    }
}
