namespace Sixways.Game.Guild;

// The warehouse that all members fill: what lies there, and who has rolled what for it this evening.
public sealed partial class SocietyManager
{
    private readonly OrderedDictionary<int, KnapsackItem> wares = [];
    private readonly OrderedDictionary<int, SocietyWareHouseData> rolls = [];

    /// <summary>In the order of the bag.</summary>
    public IReadOnlyList<KnapsackItem> Wares => [.. wares.Values.Order(Comparer<KnapsackItem>.Create(KnapsackManager.Instance.KnapsackContainsSort1))];

    /// <summary>Asks what lies there, without keeping the player from anything. Until the logout, the server's news of it are heard, too.</summary>
    public void LoadWarehouse()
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
            rollsToldOf = ServerClock.Calendar.Today;
        new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_LOAD_WAREHOUSE) { BlockType = BlockType.NoBlock }.Send();
    }

    /// <summary>How the rolls for a thing stand; nobody has rolled for one that the server has not named.</summary>
    public SocietyWareHouseData GetWareHouseData(KnapsackItem ware) =>
        rolls.GetValueOrDefault(ware.id) ?? new(ware.id, Math.Min(ware.num, GetSocietyItemEntity(ware.id)?.GroupNum ?? ware.num), "", 0, 0, false);

    /// <summary>What a lot of the thing costs; null for one that has no price.</summary>
    public SocietyItemEntity? GetSocietyItemEntity(int item) => Rows.Lot(KnapsackManager.Instance.GetItem_tab(item));

    /// <summary>Whether the dice are out.</summary>
    public bool CheckWareHouseTime() => ServerClock.Calendar.IsWithin(GlobalConfig.Instance.societyPotLotTime);

    private void ReadRoll(JsonValue told) => rolls[told.GetInt("type")] = SocietyWareHouseData.Of(told);

    private void ForgetWarehouse()
    {
        wares.Clear();
        rolls.Clear();
    }
}
