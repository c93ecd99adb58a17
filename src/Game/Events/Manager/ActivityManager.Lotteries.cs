namespace Sixways.Game.Events;

// The spins of the Big Wheel, and the lottery of cards.
public sealed partial class ActivityManager
{
    private IReadOnlyList<DiamondTurntableEntity> mDiamondTurntableEntityList = [];
    private OrderedDictionary<int, HappyLotteryEntity> mHappyLotteryEntityDic = [];
    private HappyLotteryInfo happyLotterInfo = new();

    /// <summary>The next spin, which after the last one is that; null without spins.</summary>
    public DiamondTurntableEntity? GetCurDiamonTurntable(int drawCount) =>
        mDiamondTurntableEntityList.FirstOrDefault(row => row.Gear > drawCount) ?? mDiamondTurntableEntityList.LastOrDefault();

    /// <summary>The spin that more diamonds would unlock.</summary>
    public DiamondTurntableEntity? GetNextDiamonTurntable(int money) =>
        mDiamondTurntableEntityList.FirstOrDefault(row => row.Target > money) ?? mDiamondTurntableEntityList.LastOrDefault();

    /// <summary>How many spins are unlocked.</summary>
    public int GetDiamonTurntableTimes(int money) => mDiamondTurntableEntityList.Count(row => row.Target <= money);

    public HappyLotteryEntity? GetLotteryConfig(int id) => mHappyLotteryEntityDic.GetValueOrDefault(id);

    public IReadOnlyCollection<HappyLotteryEntity> GetHappyLotteryConfigs() => mHappyLotteryEntityDic.Values;

    public HappyLotteryInfo GetHappyLotteryInfo() => happyLotterInfo;

    /// <summary>
    /// Asks for the board. What was known of it may be that of an earlier lottery, or from before an order that is on its way.
    /// </summary>
    public void LoadLottery()
    {
        happyLotterInfo = new();
        new SocketIOCommand(NetProtocol.ON_LOAD_LOTTERY_INFO).Send();
    }

    [Push(NetCall.ON_UPDATE_LOTTERY_INFO, Member = NetStatus.DATA)]
    private void UpdateHappyLotteryInfo(JsonValue board) => happyLotterInfo.Load(board);

    private void LoadLotteryRows()
    {
        mDiamondTurntableEntityList = Tables.Load<GameConfigDiamondTurntable>().Root;
        mHappyLotteryEntityDic = Tables.Load<GameConfigHappyLottery>().Root.FirstWins(row => row.Id);
    }
}
