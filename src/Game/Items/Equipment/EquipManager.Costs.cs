namespace Sixways.Game.Items;

// What the player can afford for a piece, and what it gives back.
public sealed partial class EquipManager
{
    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>Whether the bag holds what it takes to make the piece.</summary>
    public bool IsCostInfoEnough(int equipId) => GetEquipConfigOfId(equipId)?.CostInfo is { Count: > 0 } price && Bag.IsCostEnough(price);

    /// <param name="money">Below 0 for the coins in the bag.</param>
    public (int NextPrice, int Levels, int Total) GetCostAndCountForCurStrengthenEquip(EquipInfo piece, int money = -1) =>
        Costs.Afford(piece.id, piece.intensifyLv, PlayerInfo.Instance.Level, money < 0 ? Bag.GetItemNum(KnapsackType.Coin) : money);

    public int GetCostForStrengthenEquip(EquipInfo piece) => Costs.PriceOf(piece.id, piece.intensifyLv + 1);

    /// <summary>The highest level in the table, but no more than the player's.</summary>
    public int GetEquipCurQualityMaxLevel(int type, int quality) => Math.Min(
        PlayerInfo.Instance.Level,
        Growth.Levels.Keys.Where(key => key.Slot == type && key.Quality == quality).Select(key => key.Level).DefaultIfEmpty().Max());

    /// <summary>The piece has no higher level, or none that a player can ever reach.</summary>
    public bool IsAtEnd(EquipInfo piece) =>
        piece.intensifyLv >= PlayerManager.Instance.playerMaxLevel || GetNextEquipStrengt(piece) == null;

    /// <summary>The piece has to wait for the player's next level, if it can rise at all.</summary>
    public bool IsAtLimit(EquipInfo piece) => piece.intensifyLv >= PlayerInfo.Instance.Level || IsAtEnd(piece);

    /// <summary>Only worn pieces count, here and for the stars: these are the smithy's red dots.</summary>
    public bool CanStrength(EquipInfo? piece) => piece is { userId: > 0 } && CanPayNextLevel(piece);

    public bool CanStrength(string uuid) => CanStrength(GetEquipInfoOfUUid(uuid));

    public bool CanUpgrade(EquipInfo? piece) => piece is { userId: > 0 } && CanFeedStar(piece);

    public bool CanUpgrade(string uuid) => CanUpgrade(GetEquipInfoOfUUid(uuid));

    public bool CanStrength(SmithyFunctionType page) => page switch
    {
        SmithyFunctionType.strengthen => mEquipInfosDic.Values.Any(CanStrength),
        SmithyFunctionType.upgrade => mEquipInfosDic.Values.Any(CanUpgrade),
        _ => false,
    };

    /// <summary>Whether the bag holds the fragments that the piece still needs for its next stage.</summary>
    public bool CanDevourNextLevel(EquipInfo? piece)
    {
        var settings = GlobalConfig.Instance;
        if (piece?.NextStage is not { } stage)
            return false;
        if (PlayerInfo.Instance.Level < settings.devourOpenLv || piece.GetQuality() < settings.equipDevourQuality)
            return false;
        var food = Bag.GetItem(BagType.EquipFragment).Where(fragment => Costs.Feeds(fragment.id, stage))
            .Sum(fragment => (long)fragment.num);
        return food > 0 && food >= stage.OptionalEquipNum - piece.devourProgress;
    }

    public bool IsHasDevourNextLevel() => GetDevourEquipInfoList().Any(CanDevourNextLevel);

    /// <summary>What melting gives back for the strengthening, as counts by item.</summary>
    public OrderedDictionary<int, int> GetTotalStrengthenCostInfoByEquipInfo(EquipInfo piece) =>
        Costs.StrengtheningReturn(piece.id, piece.intensifyLv);

    /// <summary>All that melting gives back, as counts by item.</summary>
    public OrderedDictionary<int, int> GetTotalStarCostInfoByEquipInfo(EquipInfo piece) =>
        Costs.MeltingReturn(piece.id, piece.intensifyLv, piece.starExp);

    private bool HasNextLevel(EquipInfo piece) => GetNextEquipStrengt(piece)?.Level <= PlayerInfo.Instance.Level;

    internal bool CanPayNextLevel(EquipInfo piece) => HasNextLevel(piece) && Bag.IsCostEnough(GetNextEquipStrengt(piece)!.CostInfo);

    internal bool CanFeedStar(EquipInfo piece) =>
        piece.upLevelExp > 0 && GlobalConfig.Instance.equipUpStarCostList.Any(material => Bag.IsItemEnough(material, 1));
}
