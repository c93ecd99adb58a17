namespace Sixways.Game.Guild;

/// <summary>The war of the guilds: the land, the board and the log as they were last told, and the player's own part in it.</summary>
public sealed class GuildWarManager : FeatureManager<GuildWarManager>
{
    private const int MostLines = 20, RewardReady = 10;

    private readonly OrderedDictionary<int, WarPointInfo> points = [];
    private List<WarSocirtyInfo> board = [], own = [];
    private List<SocietyWarLogInfo> log = [];
    private OrderedDictionary<int, SocietyWarPointEntity>? rows;
    private long loadWarLogTime, toldOf;

    /// <summary>The war that is on, or the next one.</summary>
    public WarHours Hours =>
        WarHours.Of(PvpBattleLogManager.Instance.GetBattleTotalFunctionEntity(PvpPlayId.SocietyWar), ServerClock.Calendar);

    public int societyBattleCount { get; private set; }

    public int societyBattleBuyCount { get; private set; }

    /// <summary>The point at which the player stands guard; 0 for none.</summary>
    public int currentSocietyPointId { get; private set; }

    public bool HasRankReward { get; private set; }

    public bool HasJoinReward { get; private set; }

    public bool HasReward => HasRankReward || HasJoinReward;

    /// <summary>The rank, in the last war, of the guild for which the player stood then: it pays, whatever guild he is in now.</summary>
    public int LastPlace { get; private set; }

    public int AttacksLeft => Math.Max(0, GlobalConfig.Instance.societyBattleFreeCount + societyBattleBuyCount - societyBattleCount);

    public int PurchasesLeft => Math.Max(0, GlobalConfig.Instance.societyBattleBuyCountLimit - societyBattleBuyCount);

    public int GetBuyBattleCountCost => GlobalConfig.Instance.societyBattleBuyCost.AtOrLast(societyBattleBuyCount);

    /// <summary>The guilds that have earned something, by what each has earned until now.</summary>
    public IReadOnlyList<WarSocirtyInfo> Board
    {
        get
        {
            List<WarSocirtyInfo> guilds = [.. own.Concat(board).DistinctBy(guild => guild.SocietyId).Where(guild => guild.Rank > 0)
                .OrderByDescending(guild => guild.Score)];
            // Above the player's guild there may be more than the board tells of.
            return [.. guilds.Select((guild, place) => guild with
            {
                Rank = place < guilds.Count - 1 ? place + 1 : Math.Max(place + 1, guild.Rank),
            })];
        }
    }

    /// <summary>The player's guild as it stands on the board; null while it has earned nothing.</summary>
    public WarSocirtyInfo? OwnStanding => Board.FirstOrDefault(guild => guild.IsOwn);

    /// <summary>The player's guild is large enough to fight.</summary>
    public static bool IsOpenForGuild => SocietyManager.Instance.IsOpenAt(GlobalConfig.Instance.societyWarOpenLevel, tip: false);

    /// <summary>Newest first.</summary>
    public IReadOnlyList<SocietyWarLogInfo> GetWarLogList() => log;

    public override void Clear()
    {
        ForgetGuild();
        (societyBattleCount, societyBattleBuyCount, currentSocietyPointId, LastPlace, HasRankReward, HasJoinReward) =
            (0, 0, 0, 0, false, false);
        (rows, toldOf) = (null, 0);
    }

    /// <summary>The player has left it.</summary>
    public void ForgetGuild()
    {
        points.Clear();
        (board, own, log, loadWarLogTime) = ([], [], [], 0);
    }

    /// <param name="tip">Tells the player when it is not.</param>
    public bool IsOpenWar(bool tip)
    {
        if (!Hours.IsOpen && tip)
            WeakTipCtrl.CreateTip("society_war_not_open");
        return Hours.IsOpen;
    }

    /// <summary>Whether the player may come along to an attack. If not, it says why.</summary>
    public bool MayAttack()
    {
        if (currentSocietyPointId == 0 && AttacksLeft > 0)
            return IsOpenWar(tip: true);
        WeakTipCtrl.Refuse(currentSocietyPointId == 0 ? Refused.NoneLeftToday : Refused.OnGuard);
        return false;
    }

    /// <summary>Null for a place of the map that has no row.</summary>
    public SocietyWarPointEntity? GetWarPoint(int id) =>
        (rows ??= Tables.Load<GameConfigSocietyWarPoint>().Root.FirstWins(row => row.Id)).GetValueOrDefault(id);

    public string GetWarPointName(int id) => GetWarPoint(id) is { } row ? LanguageTool.GetText(row.Name) : "";

    /// <summary>Null until the server has told of it.</summary>
    public WarPointInfo? StateOf(int id) => points.GetValueOrDefault(id);

    public void Load()
    {
        if (Hours.IsOpen)
            toldOf = Hours.Start;
        LoadPoints();
        LoadBoard();
    }

    public void LoadPoints() => Ask(NetProtocol.WAR_POINT_LIST, NetCall.WAR_POINT_LIST, ReadPoints);

    public void LoadPoint(int id) =>
        Ask(NetProtocol.SOCIETY_WAR_POINT, NetCall.SOCIETY_WAR_POINT, ReadPoints, ("pointId", id));

    /// <summary>The board, which may end above the player's guild, that guild, and what has happened since the last time.</summary>
    public void LoadBoard()
    {
        Ask(NetProtocol.SOCIETY_WAR_TIME_RANK, NetCall.SOCIETY_WAR_RANK, ReadBoard);
        Ask(NetProtocol.SOCIETY_WAR_MY_RANK, NetCall.SOCIETY_WAR_RANK, told => own = [WarSocirtyInfo.Of(told)]);
        new SocketIOCommand(NetProtocol.SOCIETY_WAR_LOG) { BlockType = BlockType.NoBlock, ["fromTime"] = loadWarLogTime }.Send();
    }

    /// <summary>The board down to the last guild.</summary>
    public void LoadRanking() => Ask(NetProtocol.SOCIETY_WAR_RANK, NetCall.SOCIETY_WAR_RANK, ReadBoard);

    /// <param name="button">Waits for the answer; the question has shown the price of one.</param>
    public void BuyAttack(SceneObject button)
    {
        if (PurchasesLeft < 1)
        {
            WeakTipCtrl.CreateTip("refresh_count_not_enough");
            return;
        }
        CostConfirmDlg.Create(
            KnapsackType.Diamond, GetBuyBattleCountCost, rewardType: 0, LanguageTool.GetText("one_challenge_time"), PurchasesLeft, Buy,
            title: LanguageTool.GetText("buy_count"));

        // The war may have ended while the question stood open.
        void Buy()
        {
            if (IsOpenWar(tip: true))
                button.SendOnce(new SocketIOCommand(NetProtocol.SOCIETY_WAR_BUY_ACT).Send);
        }
    }

    /// <summary>Shows a battle of the war again.</summary>
    public void PlayBattleRec(SocietyWarLogInfo line) =>
        new SocketIOCommand(NetProtocol.SOCIETY_WAR_BATTLE_REC) { BlockType = BlockType.BlockAndMask, ["battleId"] = line.BattleId }.Send();

    /// <summary>True once for each war, for members who can take part and have not been there already.</summary>
    public bool TakeNews()
    {
        if (!Hours.IsOpen || toldOf == Hours.Start || !GotoFucManager.Instance.IsLevelFull(WndType.SocietyWar) || !IsOpenForGuild)
            return false;
        toldOf = Hours.Start;
        return true;
    }

    /// <summary>Asks without keeping the player from anything: the answer is drawn when it comes.</summary>
    private static void Ask(int code, int item, Action<JsonValue> read, params ReadOnlySpan<(string Name, int Value)> fields)
    {
        var command = new SocketIOCommand(code, reply =>
        {
            if (GameUtil.GetServerJsonToData(reply, item) is { } told)
                read(told);
        }) { BlockType = BlockType.NoBlock };
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();
    }

    /// <summary>Only this answer says that no line is missing up to now: a change that is told in town has others before it.</summary>
    [Push(NetCall.SOCIETY_WAR_LOG, Member = NetStatus.DATA)]
    private void RecvSocietyWarLog(JsonValue lines)
    {
        loadWarLogTime = ServerClock.Now;
        AddToLog(lines);
    }

    /// <summary>The push of a change tells how the point stands now, and those whom it concerns what has happened there.</summary>
    [Push(NetCall.SOCIETY_WAR_LOG_ADD, Member = NetStatus.DATA)]
    private void RecvChange(JsonValue told)
    {
        ReadPoints(told);
        AddToLog(told.Where(point => point.HasKey("result")));
    }

    /// <summary>What is told last knows whether the battle can still be watched.</summary>
    private void AddToLog(IEnumerable<JsonValue> lines) => log =
    [
        .. lines.Select(SocietyWarLogInfo.Of).Concat(log).DistinctBy(line => line with { BattleId = 0 })
            .OrderByDescending(line => line.Time).Take(MostLines),
    ];

    private void ReadBoard(JsonValue told) => board = [.. told.Select(WarSocirtyInfo.Of)];

    private void ReadPoints(JsonValue told)
    {
        foreach (var point in told.Records.Where(point => point.HasKey("societyId")).Select(WarPointInfo.Of))
            points[point.PointId] = point;
    }

    /// <summary>A point is being fought for.</summary>
    [Push(NetCall.SOCIETY_WAR_POINT_MSG, Member = NetStatus.DATA)]
    private void SetMsg(JsonValue told)
    {
        WQMsgDispatcher.FireMsg(SceneEvent.SOCIETY_WAR_POINT_REFRESH);
        if (GetWarPointName(told.GetInt("pointId")) is not { Length: > 0 } point)
            return;
        WeakTipCtrl.Create(told["attack"].GetBoolean()
            ? LanguageTool.GetText(LanguageConstant.WAR_ATTACK_TIP, point)
            : LanguageTool.GetText(LanguageConstant.WAR_DEF_TIP, Label.Plain(told["attackSociety"].GetText()), point));
    }

    [Reads("societyBattleCount", "societyBattleBuyCount", "currentSocietyPointId", "societyBattleRankReward",
        "joinSocietyBattleReward", "societyWarPlace")]
    private void Read(JsonValue document)
    {
        societyBattleCount = document.GetInt("societyBattleCount", societyBattleCount);
        societyBattleBuyCount = document.GetInt("societyBattleBuyCount", societyBattleBuyCount);
        currentSocietyPointId = document.GetInt("currentSocietyPointId", currentSocietyPointId);
        LastPlace = document.GetInt("societyWarPlace", LastPlace);
        if (document.HasKey("societyBattleRankReward"))
            HasRankReward = document.GetInt("societyBattleRankReward") == RewardReady;
        if (document.HasKey("joinSocietyBattleReward"))
            HasJoinReward = document.GetInt("joinSocietyBattleReward") == RewardReady;
    }
}
