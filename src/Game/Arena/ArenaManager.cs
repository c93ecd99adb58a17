using static BaseEntity.Types;

namespace Sixways.Game.Arena;

/// <summary>The arena: the player's place on its ladder, whom to challenge there, and what the server has told of the rewards.</summary>
public sealed partial class ArenaManager : FeatureManager<ArenaManager>
{
    /// <summary>The type of the gifts for today's fights.</summary>
    private const int FightsOfTheDay = 6;

    private ILookup<int, RankRewardEntity> rankRewards = Array.Empty<RankRewardEntity>().ToLookup(row => row.Type);
    private List<int> todayReciveList = [], topRankRewarList = [];
    private SocketIOCommand? request;

    /// <summary>The fights that were bought, and the start of the day on which the server told of them.</summary>
    private (int Count, long Day) bought;

    /// <summary>The gifts for so many fights on a day.</summary>
    public IReadOnlyList<PermanentActivityEntity> FightGifts { get; private set; } = [];

    public IReadOnlyList<ArenaHistoryRushRankEntity> ArenaHistoryRushRankList { get; private set; } = [];

    /// <summary>From 1; 0 before the first visit.</summary>
    public int myArenaRank { get; private set; }

    /// <summary>9999 without one.</summary>
    public int myArenaTopRank { get; private set; }

    /// <summary>The best rank before the last better one; 0 when there was none.</summary>
    public int myArenaLastTop { get; private set; }

    public int todayBattleCout { get; private set; }

    /// <summary>Somebody has taken the player's place, and the records have not been read since.</summary>
    public bool HasFallen { get; private set; }

    /// <summary>What climbing has brought and nobody has taken yet.</summary>
    public IReadOnlyList<RewardInfo> sprintRankRewarList { get; private set; } = [];

    /// <summary>What climbing has paid so far.</summary>
    public IReadOnlyList<RewardInfo> recvRewardInfoList { get; private set; } = [];

    public IReadOnlyList<ArenaEnemyData> Enemies { get; private set; } = [];

    /// <summary>The fights that are left today.</summary>
    public int BattleTimes => Settings.maxBattleCountOfArena + HasBuyTimes - todayBattleCout;

    public int HasBuyTimes => bought.Day == ServerClock.Calendar.Today ? bought.Count : 0;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public override void Init()
    {
        Clear();
        rankRewards = Tables.Load<GameConfigRankReward>().Root.ToLookup(row => row.Type);
        ArenaHistoryRushRankList = Tables.Load<GameConfigArenaHistoryRushRank>().Root;
        InitStars();
        FightGifts = [.. Tables.Load<GameConfigPermanentActivity>().Root.Where(row => row.Type == FightsOfTheDay)];
    }

    public override void Clear()
    {
        (myArenaRank, myArenaTopRank, myArenaLastTop, todayBattleCout, HasFallen) = (0, 0, 0, 0, false);
        (todayReciveList, topRankRewarList, sprintRankRewarList, recvRewardInfoList) = ([], [], [], []);
        (Enemies, bought, request) = ([], default, null);
        records.Forget();
        ClearStars();
    }

    /// <summary>The bands of any ranking, in the table's order.</summary>
    public IReadOnlyList<RankRewardEntity> GetRankRewardListByType(int type) => [.. rankRewards[type]];

    /// <summary>What a rank brings on a board; of overlapping bands the first counts.</summary>
    public IReadOnlyList<RewardInfo> GetRankReward(int type, int rank) =>
        rankRewards[type].FirstOrDefault(band => band.Holds(rank))?.RewardInfo ?? [];

    public bool IsRecivBattleReward(int gear) => todayReciveList.Contains(gear);

    public bool IsRecivTopRankReward(int id) => topRankRewarList.Contains(id);

    public bool CanGetRankReward(RankRewardEntity band) => myArenaTopRank <= band.RankEnd;

    public bool HasSprintReward() => sprintRankRewarList.Any(reward => reward.Num > 0);

    public bool HasRecivBattleReward() => FightGifts.Any(gift => gift.Target <= todayBattleCout && !IsRecivBattleReward(gift.Gear));

    public bool HasRecivTopRankReward() =>
        rankRewards[RankType.historyTopRank].Any(band => CanGetRankReward(band) && !IsRecivTopRankReward(band.Id));

    [Lights(WndType.KingdomWar, SceneEvent.NEW_DAY_UPDATE, SceneEvent.STARS_UPDATE)]
    public bool IsRed() => IsRewardRed() || IsStarRed() || todayBattleCout < Settings.maxBattleCountOfArena;

    public bool IsRewardRed() => HasSprintReward() || HasRecivBattleReward() || HasRecivTopRankReward();

    /// <summary>
    /// Asks for four opponents, the fights that are left, and what has happened since the newest record. Each answer brings others, and the
    /// server soon forgets those that the player still sees: so nothing is asked while an answer is on its way.
    /// </summary>
    public void RequestData()
    {
        if (request is { HasEnded: false })
            return;
        request = new(NetProtocol.ON_GET_ARENA_DATA, Take)
        {
            ["isGuide"] = GuideManager.Instance.IsGuiding() ? 1 : 0,
            ["lastLogTime"] = Records.LastLogTime,
        };
        request.Send();
    }

    /// <summary>The battle comes as a push, and takes the place of whatever is open.</summary>
    public void Fight(string gpId) =>
        new SocketIOCommand(NetProtocol.ON_ARENA_BATTLE) { BlockType = BlockType.BlockAndMask, ["targetGpId"] = gpId }.Send();

    public void BuyCount() => new SocketIOCommand(NetProtocol.ON_BUY_ARENA_COUNT, Take).Send();

    public void TakePrize(ArenaPrize prize)
    {
        var command = new SocketIOCommand(prize.Command, _ => Pointer.EndClick());
        if (prize.Gear > 0)
            command["gear"] = prize.Gear;
        if (prize.Command == NetProtocol.ON_ARENA_REWARD_RANK)
            command["eventId"] = FightsOfTheDay;
        command.Send();
    }

    /// <summary>What a further fight costs today.</summary>
    public int PriceOfAFight() => Settings.buyArenaCountMoney.AtOrLast(HasBuyTimes);

    private static List<int> Numbers(JsonValue list) => [.. list.Select(number => number.GetInt())];

    private void Take(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.ON_ARENA_DATA) is not { } data)
            return;
        bought = (data.GetInt("hasBuyTimes", HasBuyTimes), ServerClock.Calendar.Today);
        if (data.HasKey("ranks"))
            Enemies = [.. data["ranks"].Select(ArenaEnemyData.Read)];
        if (data.HasKey("arenaLogs"))
            SaveLogToFile(data["arenaLogs"]);
    }

    [Reads("currentArenaRank")]
    private void SetMyArenaRank(JsonValue rank) => myArenaRank = rank.GetInt();

    [Reads("arenaRankDecRedPoint")]
    private void SetArenaRankDecRedPoint(JsonValue fell)
    {
        HasFallen = fell.GetInt() == 1;
        WQMsgDispatcher.FireMsg(SceneEvent.ARENA_RANK_BATTLE_RED);
    }

    [Reads("arenaDailyBattleReward")]
    private void SetArenaDailyBattleReward(JsonValue today)
    {
        todayBattleCout = today.GetInt("currentValue", todayBattleCout);
        if (today.HasKey("recvInfo"))
            todayReciveList = Numbers(today["recvInfo"]);
    }

    [Reads("arenaHistoryRankRushReward")]
    private void SetArenaHistoryRankRushReward(JsonValue climb)
    {
        SetTop(climb);
        myArenaLastTop = climb.GetInt("lastTop", myArenaLastTop);
        if (climb.HasKey("rewardInfo"))
            sprintRankRewarList = RewardTip.TransformToReward(climb["rewardInfo"]);
        if (climb.HasKey("recvRewardInfo"))
            recvRewardInfoList = RewardTip.TransformToReward(climb["recvRewardInfo"]);
    }

    [Reads("arenaHistoryRankReward")]
    private void SetArenaHistoryRankReward(JsonValue best)
    {
        SetTop(best);
        if (best.HasKey("recvInfo"))
            topRankRewarList = Numbers(best["recvInfo"]);
    }

    private void SetTop(JsonValue rewards)
    {
        if (rewards.HasKey("top"))
            myArenaTopRank = rewards.GetInt("top");
    }
}
