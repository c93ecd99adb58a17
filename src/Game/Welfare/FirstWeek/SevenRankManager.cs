namespace Sixways.Game.Welfare;

/// <summary>The races of the server's first week, one a day.</summary>
public sealed class SevenRankManager : FeatureManager<SevenRankManager>
{
    /// <summary>The rewards of a race are those of its board's type and this.</summary>
    private const int RewardTypes = 700;

    private readonly OrderedDictionary<int, SevenRankData> sevenRankDatas = [];

    /// <summary>The races whose pages the player has opened today.</summary>
    private readonly DailyClicks seen = new("sevenDayRankTabDailyRed_");

    public override void Clear()
    {
        sevenRankDatas.Clear();
        seen.Forget();
    }

    public IReadOnlyDictionary<int, SevenRankData> GetSevenRankDatas() => sevenRankDatas;

    public static void LoadSevenRank(Action<JsonValue>? refused = null) =>
        new SocketIOCommand(NetProtocol.SEVEN_RANK_LOAD, null, refused) { BlockType = BlockType.NoBlock }.Send();

    public static void GetSevenRankReward(int rankType) =>
        new SocketIOCommand(NetProtocol.GET_SEVEN_RANK_REWARD) { ["rankType"] = rankType }.Send();

    public static IReadOnlyList<RankRewardEntity> SevenRankRewards(int rankType) =>
        ArenaManager.Instance.GetRankRewardListByType(rankType + RewardTypes);

    public bool IsOpenSevenRankAct() => ServerClock.Now < EndOfSevenRank;

    public static long EndOfSevenRank => PlayerInfo.Instance.Dates.StartOf(GlobalConfig.Instance.sevenDayRankActivityPeriod);

    /// <summary>The race is over, and the player's place has a reward that waits.</summary>
    public bool GetTabCanReceive(int rankType) =>
        sevenRankDatas.GetValueOrDefault(rankType) is { } race && SevenRankRewards(rankType).Any(race.IsWaiting);

    /// <summary>A race that runs is worth a look each day.</summary>
    public bool GetTabRed(int rankType) => GetTabCanReceive(rankType)
        || (sevenRankDatas.GetValueOrDefault(rankType)?.Status == SevenRankData.DOING_STATUS && !seen.Has(rankType));

    [Lights(WndType.SevenDayRank)]
    public bool IsSevenRankRed() => IsOpenSevenRankAct() && sevenRankDatas.Keys.Any(GetTabRed);

    /// <summary>The player has opened the page of a race.</summary>
    public void SetClick(int rankType)
    {
        seen.Add(rankType);
        RedDots.Instance.Touch(WndType.SevenDayRank);
    }

    /// <summary>A place of yesterday's race may have a reward that waits.</summary>
    [OnLogin]
    private void LoadAtLogin()
    {
        if (IsOpenSevenRankAct())
            LoadSevenRank();
    }

    [Push(NetCall.SEVEN_RANK_DATA, Member = NetStatus.DATA)]
    private void LoadSevenRankData(JsonValue races)
    {
        foreach (var race in races.Where(race => race.GetInt("rankType") != 0))
        {
            if (!sevenRankDatas.TryGetValue(race.GetInt("rankType"), out var held))
                sevenRankDatas[race.GetInt("rankType")] = held = new();
            held.Init(race);
        }
        RedDots.Instance.Touch(WndType.SevenDayRank);
    }

    [Push(NetCall.UPDATE_SEVEN_RANK_REC, Member = NetStatus.DATA)]
    private void LoadSevenRankRec(JsonValue taken)
    {
        sevenRankDatas.GetValueOrDefault(taken.GetInt("rankType"))?.Received = taken["received"].GetBoolean();
        RedDots.Instance.Touch(WndType.SevenDayRank);
    }
}
