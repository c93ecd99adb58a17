namespace Sixways.Game.Items;

/// <summary>The item tables and the player's bag. Counts change only when the server says so.</summary>
public sealed partial class KnapsackManager : FeatureManager<KnapsackManager>
{
    /// <summary><see cref="ChangeOf"/> the coins, as a constant for attributes.</summary>
    public const string CoinsChanged = SceneEvent.ON_KNAPSACK_CHANGE + "_10001";

    /// <summary>These change all the time, so only those who ask for them by id hear of it.</summary>
    public static readonly IReadOnlyList<int> QuietItems =
        [KnapsackType.Diamond, KnapsackType.Coin, KnapsackType.Power, KnapsackType.PlayerExp];

    private readonly OrderedDictionary<int, KnapsackItem> mItemDict = [];
    private OrderedDictionary<int, GetPathEntity> getPathDict = [];
    private ItemRows? rows;

    /// <summary>Loaded at the first use, so that items can be drawn before the login too.</summary>
    public ItemRows Rows => rows ??= new(Tables.Source);

    /// <summary>The where-to-get rows of all artifacts.</summary>
    public List<int> artifactPath { get; private set; } = [];

    /// <summary>The message that is fired when this item's count has changed.</summary>
    public static string ChangeOf(int itemId) => $"{SceneEvent.ON_KNAPSACK_CHANGE}_{itemId}";

    public override void Init()
    {
        Clear();
        getPathDict = Tables.Load<GameConfigGetPath>().Root.Unique(row => row.Id);
        artifactPath = [.. Rows.Items.Values.Where(row => row.Type == (int)BagType.Artifact).SelectMany(row => row.GetPath).Distinct()];
    }

    public override void Clear()
    {
        mItemDict.Clear();
        redItems.Clear();
        addNewRed = false;
        (rows, getPathDict, artifactPath) = (null, [], []);
    }

    public int GetItemNum(int itemId) => GetItem(itemId)?.num ?? 0;

    public KnapsackItem? GetItem(int itemId) => mItemDict.GetValueOrDefault(itemId);

    public ItemEntity? GetItem_tab(int itemId)
    {
        var row = Rows.Items.GetValueOrDefault(itemId);
        if (row == null && PlatformMetaData.Instance.isDebugMode)
            WeakTipCtrl.Create($"Item {itemId} has no row.");
        return row;
    }

    public string GetIcon(int itemId) => GetItem_tab(itemId)?.Icon ?? GameUtil.NoSprite;

    /// <summary>The key of the item's name.</summary>
    public string GetName(int itemId) => GetItem_tab(itemId)?.Name ?? "null";

    public int GetItemBagType(int itemId) => Rows.Items.GetValueOrDefault(itemId)?.Type ?? (int)BagType.Null;

    public List<BoxExchangeEntity>? GetBoxExchangeList(int boxId) => Rows.Boxes.GetValueOrDefault(boxId);

    /// <summary>Sets the counts of the listed items, or of one; all others keep theirs, and no message is fired.</summary>
    [Push(NetCall.ON_UPDATE_BAG_INFO, Member = "data")]
    public void LoadBag(JsonValue? bag)
    {
        if (bag is null || bag.IsNull())
            return;
        foreach (var record in bag.Records)
            Store(record.GetInt("type"), record.GetInt("num"), isGain: true);
        UpdateRed();
    }

    [Reads("bagInfo")]
    private void ReplaceBag(JsonValue bag)
    {
        LoadBag(bag);
        WQMsgDispatcher.FireMsg(ChangeOf(KnapsackType.Diamond));
    }

    /// <summary>Sets the count of an item that the server tells by other means, such as stamina, and tells nobody.</summary>
    public void AddBagInfo(int itemId, int num) => Store(itemId, num, isGain: false);

    [Push(NetCall.ON_BAG_CHANGE)]
    public void OnBagInfoChange(JsonValue push)
    {
        var (entries, changed) = (NetReceiveManager.DataOf(push), new List<int>());
        foreach (var entry in entries)
        {
            var command = entry.GetInt("cmd");
            if (command is not (NetCall.ON_BAG_ADD_TIP or NetCall.ON_BAG_ADD or NetCall.ON_BAG_REDUCE))
                continue;
            foreach (var record in NetReceiveManager.DataOf(entry))
            {
                var itemId = record.GetInt("type");
                if (Change(itemId, record.GetInt("num"), isGain: command != NetCall.ON_BAG_REDUCE) && !changed.Contains(itemId))
                    changed.Add(itemId);
            }
            if (command == NetCall.ON_BAG_ADD_TIP)
                ShowGain(RewardTip.TransformToReward(NetReceiveManager.DataOf(entry)));
        }
        // The heroes hear of all else by the general message.
        if (changed.Contains(KnapsackType.Coin))
            HeroManager.Instance.UpdateHeroRed();
        Announce(changed);
        UpdateRed();
    }

    private static void ShowGain(IReadOnlyList<BaseEntity.Types.RewardInfo> gain) => SVSceneManager.WhenThere(() => RewardTip.Create(gain));

    private static void Announce(List<int> changed)
    {
        changed.ForEach(itemId => WQMsgDispatcher.FireMsg(ChangeOf(itemId)));
        if (changed.Except(QuietItems).ToList() is { Count: > 0 } others)
            WQMsgDispatcher.FireMsg(SceneEvent.ON_KNAPSACK_CHANGE, others);
    }

    /// <returns>False when the bag is as it was: gear and artifacts come by pushes of their own.</returns>
    private bool Change(int itemId, int amount, bool isGain)
    {
        if ((BagType)GetItemBagType(itemId) is BagType.Equip or BagType.Artifact || (!isGain && GetItem(itemId) == null))
            return false;
        Store(itemId, GetItemNum(itemId) + (isGain ? amount : -amount), isGain);
        if (itemId == KnapsackType.ArtifactChangeItem)
            ArtifactManager.Instance.IsArtifactChangeRed = true;
        if (itemId == KnapsackType.PlayerExp)
            PlayerInfo.Instance.UpdateExp(GetItemNum(itemId));
        return true;
    }

    private void Store(int itemId, int count, bool isGain)
    {
        if (count < 1)
            mItemDict.Remove(itemId);
        else if (GetItem(itemId) is { } item)
            item.num = count;
        else
            mItemDict.Add(itemId, new(itemId, count));
        UpdateRedInfo(itemId, isGain);
        CallAltarManager.Instance.isNewReel |= isGain && itemId == KnapsackType.CallAltarReel;
    }
}
