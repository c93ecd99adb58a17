namespace Sixways.Game.Guild;

/// <summary>The warehouse that all members of a guild fill: what lies there, and who has rolled what for it this evening.</summary>
public sealed class WarehouseManager : FeatureManager<WarehouseManager>
{
    private readonly OrderedDictionary<int, KnapsackItem> wares = [];
    private readonly OrderedDictionary<int, SocietyWareHouseData> rolls = [];
    private long toldOf;

    /// <summary>In the order of the bag.</summary>
    public IReadOnlyList<KnapsackItem> Wares =>
        [.. wares.Values.Order(Comparer<KnapsackItem>.Create(KnapsackManager.Instance.KnapsackContainsSort1))];

    /// <summary>The lots that the player has rolled for today, also those that have gone since.</summary>
    public IReadOnlyList<KnapsackItem> RolledFor =>
        [.. rolls.Values.Where(roll => roll.myLotNum > 0).Select(roll => new KnapsackItem(roll.itemType, roll.itemNum))];

    public override void Clear()
    {
        ForgetGuild();
        toldOf = 0;
    }

    /// <summary>The player has left it.</summary>
    public void ForgetGuild()
    {
        wares.Clear();
        rolls.Clear();
    }

    /// <summary>
    /// Asks what lies there, without keeping the player from anything. Until the logout, the server's news of it are heard, too.
    /// </summary>
    public void Load()
    {
        var receiver = NetReceiveManager.Instance;
        receiver.AddHandler(NetCall.ON_SOCIETY_STORY_LOAD_WAREHOUSE, item =>
        {
            wares.Clear();
            foreach (var ware in item[NetStatus.DATA])
                wares[ware.GetInt("type")] = new(ware.GetInt("type"), ware.GetInt("num"));
        });
        receiver.AddHandler(NetCall.ON_SOCIETY_WARE_HOUSE_DATA_ROCK_DETAIL, item =>
        {
            rolls.Clear();
            foreach (var roll in item[NetStatus.DATA])
                ReadRoll(roll);
        });
        receiver.AddHandler(NetCall.ON_SOCIETY_WARE_HOUSE_DATA_ROCK_DETAIL_UPDATE, item => ReadRoll(item[NetStatus.DATA]));
        if (CheckWareHouseTime())
            toldOf = ServerClock.Calendar.Today;
        new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_LOAD_WAREHOUSE) { BlockType = BlockType.NoBlock }.Send();
    }

    /// <summary>How the rolls for a thing stand; nobody has rolled for one that the server has not named.</summary>
    public SocietyWareHouseData GetWareHouseData(KnapsackItem ware) =>
        rolls.GetValueOrDefault(ware.id)
            ?? new(ware.id, Math.Min(ware.num, GetSocietyItemEntity(ware.id)?.GroupNum ?? ware.num), "", 0, 0, false);

    /// <summary>How many of a thing lie there now.</summary>
    public int StockOf(int item) => wares.GetValueOrDefault(item)?.num ?? 0;

    /// <summary>How many of it officers can hand out: what members roll for waits for its winner.</summary>
    public int FreeOf(KnapsackItem ware) => ware.num - (rolls.GetValueOrDefault(ware.id) is { IsAllocated: false } lot ? lot.itemNum : 0);

    /// <summary>What a lot of the thing costs; null for one that has no price.</summary>
    public SocietyItemEntity? GetSocietyItemEntity(int item) =>
        SocietyManager.Instance.Rows.Lot(KnapsackManager.Instance.GetItem_tab(item));

    /// <summary>Whether the dice are out.</summary>
    public bool CheckWareHouseTime() => ServerClock.Calendar.IsWithin(GlobalConfig.Instance.societyPotLotTime);

    /// <summary>The server second in which today's dice are put away.</summary>
    public long LastRoll => ServerClock.Calendar.PeriodToday(GlobalConfig.Instance.societyPotLotTime)?.To ?? long.MaxValue;

    /// <summary>True once each evening when the dice are out, for members who have not been there already.</summary>
    public bool TakeNews()
    {
        var today = ServerClock.Calendar.Today;
        if (GlobalConfig.Instance.societyPotLotTime == "" || !CheckWareHouseTime() || toldOf == today
            || !GotoFucManager.Instance.IsLevelFull(WndType.SocietyHouse))
            return false;
        toldOf = today;
        return true;
    }

    private void ReadRoll(JsonValue told) => rolls[told.GetInt("type")] = SocietyWareHouseData.Of(told);
}
