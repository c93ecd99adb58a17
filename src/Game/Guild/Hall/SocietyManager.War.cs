namespace Sixways.Game.Guild;

// The war of the guilds: the land, the board and the log as they were last told, and the player's own part in it.
public sealed partial class SocietyManager
{
    private const int MostWarLines = 20, RewardReady = 10;

    private readonly OrderedDictionary<int, WarPointInfo> warPoints = [];
    private List<WarSocirtyInfo> warBoard = [];
    private List<SocietyWarLogInfo> warLog = [];
    private OrderedDictionary<int, SocietyWarPointEntity>? warRows;
    private long loadWarLogTime;
    private long resultSeenUntil;

    /// <summary>The war that is on, or the next one.</summary>
    public WarHours War => WarHours.Of(PvpBattleLogManager.Instance.GetBattleTotalFunctionEntity(PvpPlayId.SocietyWar), ServerClock.Calendar);

    public int societyBattleCount { get; private set; }

    public int societyBattleBuyCount { get; private set; }

    /// <summary>The point at which the player stands guard; 0 for none.</summary>
    public int currentSocietyPointId { get; private set; }

    public bool HasWarRankReward { get; private set; }

    public bool HasWarJoinReward { get; private set; }

    public int WarAttacksLeft => Math.Max(0, GlobalConfig.Instance.societyBattleFreeCount + societyBattleBuyCount - societyBattleCount);

    public int WarPurchasesLeft => Math.Max(0, GlobalConfig.Instance.societyBattleBuyCountLimit - societyBattleBuyCount);

    public int GetBuyBattleCountCost => GlobalConfig.Instance.societyBattleBuyCost.AtOrLast(societyBattleBuyCount);

    /// <summary>The guilds that have earned something, by what each has earned until now.</summary>
    public IReadOnlyList<WarSocirtyInfo> WarBoard =>
        [.. warBoard.Where(guild => guild.Rank > 0).OrderByDescending(guild => guild.Score).Select((guild, place) => guild with { Rank = place + 1 })];

    /// <summary>The player's guild as it stands on the board; null while it has earned nothing.</summary>
    public WarSocirtyInfo? OwnWarStanding => WarBoard.FirstOrDefault(guild => guild.IsOwn);

    /// <summary>Newest first.</summary>
    public IReadOnlyList<SocietyWarLogInfo> GetWarLogList() => warLog;

    /// <param name="tip">Tells the player when it is not.</param>
    public bool IsOpenWar(bool tip)
    {
        if (!War.IsOpen && tip)
            WeakTipCtrl.CreateTip("society_war_not_open");
        return War.IsOpen;
    }

    /// <summary>Null for a place of the map that has no row.</summary>
    public SocietyWarPointEntity? GetWarPoint(int id) =>
        (warRows ??= Tables.Load<GameConfigSocietyWarPoint>().Root.FirstWins(row => row.Id)).GetValueOrDefault(id);

    public string GetWarPointName(int id) => GetWarPoint(id) is { } row ? LanguageTool.GetText(row.Name) : "";

    /// <summary>Null until the server has told of it.</summary>
    public WarPointInfo? WarPointState(int id) => warPoints.GetValueOrDefault(id);

    public void LoadWar()
    {
        if (War.IsOpen)
            warToldOf = War.Start;
        LoadWarPoints();
        LoadWarBoard();
    }

    public void LoadWarPoints() => Ask(NetProtocol.WAR_POINT_LIST, NetCall.WAR_POINT_LIST, told => ReadWarPoints(told));

    public void LoadWarPoint(int id) =>
        Ask(NetProtocol.SOCIETY_WAR_POINT, NetCall.SOCIETY_WAR_POINT, told => ReadWarPoints(JsonValue.Array(told)), ("pointId", id));

    /// <summary>The board, and what has happened since the last time.</summary>
    public void LoadWarBoard()
    {
        Ask(NetProtocol.SOCIETY_WAR_TIME_RANK, NetCall.SOCIETY_WAR_RANK, told => warBoard = [.. told.Select(WarSocirtyInfo.Of)]);
        new SocketIOCommand(NetProtocol.SOCIETY_WAR_LOG) { BlockType = BlockType.NoBlock, ["fromTime"] = loadWarLogTime }.Send();
    }

    public void BuyWarAttack()
    {
        if (WarPurchasesLeft < 1)
        {
            WeakTipCtrl.CreateTip("refresh_count_not_enough");
            return;
        }
        CostConfirmDlg.Create(
            KnapsackType.Diamond, GetBuyBattleCountCost, rewardType: 0, LanguageTool.GetText("one_challenge_time"), WarPurchasesLeft, Buy,
            title: LanguageTool.GetText("society_war_buy"));

        void Buy()
        {
            if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, GetBuyBattleCountCost, true))
                new SocketIOCommand(NetProtocol.SOCIETY_WAR_BUY_ACT).Send();
        }
    }

    /// <summary>Shows a battle of the war again.</summary>
    public void PlayBattleRec(SocietyWarLogInfo line) => new SocketIOCommand(NetProtocol.SOCIETY_WAR_BATTLE_REC) { ["battleId"] = line.BattleId }.Send();

    /// <summary>True for the first look at the land after a war: then the player wants to know how it has ended.</summary>
    public bool TakeResultOfWar()
    {
        if (War.IsOpen || resultSeenUntil == War.Start)
            return false;
        resultSeenUntil = War.Start;
        return true;
    }

    [Lights(WndType.SocietyWar)]
    public bool IsWarRed() => GotoFucManager.Instance.IsLevelFull(WndType.SocietyWar) && (HasWarRankReward || HasWarJoinReward
        || (War.IsOpen && WarAttacksLeft > 0 && IsOpenAt(GlobalConfig.Instance.societyWarOpenLevel, tip: false)));

    /// <summary>Asks without keeping the player from anything: the answer is drawn when it comes.</summary>
    private static void Ask(int code, int item, Action<JsonValue> read, params ReadOnlySpan<(string Name, int Value)> fields)
    {
        var command = new SocketIOCommand(code, reply =>
        {
            if (NetReceiveManager.ExtractCommand(item, reply) is { } told)
                read(told[NetStatus.DATA]);
        }) { BlockType = BlockType.NoBlock };
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();
    }

    /// <summary>The push of a change tells how the point stands now, and those whom it concerns what has happened there.</summary>
    [Push(NetCall.SOCIETY_WAR_LOG, NetCall.SOCIETY_WAR_LOG_ADD, Member = NetStatus.DATA)]
    private void RecvSocietyWarLog(JsonValue told)
    {
        loadWarLogTime = GameManager.Instance.GetCurrentTime();
        ReadWarPoints(told);
        warLog = [.. told.Where(line => line.HasKey("result")).Select(SocietyWarLogInfo.Of).Concat(warLog)
            .Distinct().OrderByDescending(line => line.Time).Take(MostWarLines)];
    }

    private void ReadWarPoints(JsonValue told)
    {
        foreach (var point in told.Where(point => point.HasKey("societyId")).Select(WarPointInfo.Of))
            warPoints[point.PointId] = point;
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

    private void ReadWar(JsonValue document)
    {
        societyBattleCount = document.GetInt("societyBattleCount", societyBattleCount);
        societyBattleBuyCount = document.GetInt("societyBattleBuyCount", societyBattleBuyCount);
        currentSocietyPointId = document.GetInt("currentSocietyPointId", currentSocietyPointId);
        if (document.HasKey("societyBattleRankReward"))
            HasWarRankReward = document.GetInt("societyBattleRankReward") == RewardReady;
        if (document.HasKey("joinSocietyBattleReward"))
            HasWarJoinReward = document.GetInt("joinSocietyBattleReward") == RewardReady;
        RedDots.Instance.Touch(WndType.SocietyWar);
    }

    private void ForgetWar()
    {
        warPoints.Clear();
        (warBoard, warLog, loadWarLogTime) = ([], [], 0);
    }
}
