namespace Sixways.Game.Bosses;

/// <summary>The wild bosses: which are there, the one that the player looks at, and his rests and chests.</summary>
public sealed class WildBossManager : FeatureManager<WildBossManager>
{
    private const int FightRest = 1, RobRest = 2;

    private OrderedDictionary<int, WildBossEntity> wildBossDic = [];

    /// <summary>The settlement that waits to be shown.</summary>
    private JsonValue? beKilled;

    public WildBossInfo Mine { get; private set; } = new(JsonValue.Object());

    public IReadOnlyList<WildBossListConfig> Bosses { get; private set; } = [];

    /// <summary>The boss whose screen is open; null before the server has told of it.</summary>
    public WildBossConfig? Detail { get; private set; }

    public WildBossLog Log { get; private set; } = new();

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public override void Init()
    {
        Clear();
        wildBossDic = Tables.Load<GameConfigWildBoss>().Root.LastWins(row => row.Id);
    }

    public override void Clear()
    {
        (wildBossDic, Mine, Bosses, Detail) = ([], new(JsonValue.Object()), [], null);
        (Log, beKilled) = (new(), null);
    }

    public WildBossEntity? GetWildBossEntityById(int id) => wildBossDic.GetValueOrDefault(id);

    /// <summary>What the banner says when somebody has called a boss.</summary>
    public string GetMsgTop(int bossId) =>
        LanguageTool.GetText(LanguageConstant.MESSAGE_TIPS_WILD_BOSS, LanguageTool.GetText(GetWildBossEntityById(bossId)?.Name ?? ""));

    /// <summary>When the heroes have rested from the last fight against a boss.</summary>
    public long FightRestEnd => Mine.fightBossTime + Settings.wildBossFightCdTime * ServerCalendar.Minute;

    public long RobRestEnd => Mine.fightPlayerTime + Settings.wildBossFightCdTime * ServerCalendar.Minute;

    public long BoxRestEnd => Mine.openBoxTime + Settings.wildBossOpenBoxCdTime * ServerCalendar.Minute;

    /// <summary>Both rests are priced by the same list, each by how often it was ended today.</summary>
    public int PriceOfFightRest => Settings.wildBossFightBossCdCosList.AtOrLast(Mine.clearFightBossCount);

    public int PriceOfRobRest => Settings.wildBossFightBossCdCosList.AtOrLast(Mine.clearFightPlayerCount);

    public int PriceOfBox => WildBossShare.PriceOfHaste(Settings, BoxRestEnd - ServerClock.Now);

    public void LoadList() => new SocketIOCommand(NetProtocol.ON_LOAD_WILD_BOSS_LIST_INFO) { BlockType = BlockType.NoBlock }.Send();

    /// <summary>Keeps the list as the server has sent it.</summary>
    public void UpdateBossList(JsonValue item)
    {
        if (item[NetStatus.DATA]["bossInfo"] is { } told && told.IsArray())
            Bosses = [.. told.Select(WildBossListConfig.Of)];
    }

    public void Call(int ball) => new SocketIOCommand(NetProtocol.ON_CALL_WILD_BOSS, _ =>
    {
        LoadList();
        AudioManager.Instance.PlaySound("guild_horn");
    }) { ["ballId"] = ball }.Send();

    public void Compose(int count) => new SocketIOCommand(NetProtocol.ON_WILD_BOSS_CALL_COMPOSE)
    {
        ["type"] = KnapsackType.NormalBossCallTicket,
        ["num"] = count,
    }.Send();

    public void OpenBox(int box) => new SocketIOCommand(NetProtocol.ON_OPEN_WILD_BOSS_BOX) { ["type"] = box }.Send();

    /// <summary>Turns to another boss, of which nothing is known yet but its line in the list.</summary>
    public void LookAt(WildBossListConfig boss) => Detail = new(boss, 0, []);

    /// <param name="lost">The boss is no longer there.</param>
    /// <param name="told">The server has told all of it.</param>
    public void LoadDetail(Action lost, Action? told = null)
    {
        if (Detail?.wildBossListConfig.id is not { } boss)
            return;
        // The list may have been opened above the boss's screen, and has read the file again.
        Log.TurnTo(boss);
        new SocketIOCommand(NetProtocol.ON_LOAD_WILD_BOSS_INFO, Take, reply => CloseIfGone(reply, lost))
        {
            ["bossId"] = boss,
            ["lastLoadTime"] = Log.LastLoadTime,
            BlockType = BlockType.NoBlock,
        }.Send();

        void Take(JsonValue reply)
        {
            if (GameUtil.GetServerJsonToData(reply, NetCall.ON_LOAD_WILD_BOSS_INFO) is not { } data
                || Detail?.wildBossListConfig.id != boss)
                return;
            Detail = WildBossConfig.Of(data);
            Log.ForgetBefore(data.GetLong("roseAt"));
            Log.Add(data["allLogs"], data["myLogs"]);
            told.Call();
        }
    }

    /// <summary>Asks for the line-up, and goes to the fight against the boss that is looked at.</summary>
    public void OnBattle() =>
        new SocketIOCommand(NetProtocol.ON_WILD_BOSS_GAME_START, Open) { BlockType = BlockType.BlockAndMask }.Send();

    public void FightByItself(Action lost) =>
        new SocketIOCommand(NetProtocol.ON_WILD_BOSS_AUTO_BATTLE, null, reply => CloseIfGone(reply, lost)).Send();

    public void EndFightRest() => EndRest(FightRest, WildBossStatue.Live);

    public void EndRobRest() => EndRest(RobRest, WildBossStatue.Rob);

    /// <summary>Takes points from another member, or back from a robber, and says how many.</summary>
    public void Rob(string member, Action lost) =>
        new SocketIOCommand(NetProtocol.ON_WILD_BOSS_ROB_OTHER_PLAYER, _ => LoadDetail(lost, () => TellRobbery(member)))
        {
            ["bossId"] = Detail!.wildBossListConfig.id,
            ["targetGpId"] = member,
        }.Send();

    private void TellRobbery(string member)
    {
        if (Log.Mine.FirstOrDefault(line => line.BattleGpId == PlayerInfo.Instance.GpId && line.TargetGpId == member) is { } robbery)
            WeakTipCtrl.CreateTip("wild_boss_robbed", Label.Plain(robbery.TargetName), $"{robbery.DeltaScore:N0}");
    }

    private static void CloseIfGone(JsonValue reply, Action lost)
    {
        if (reply.GetInt(NetStatus.SC) is Refused.WildBossGone or Refused.WildBossBeaten)
            lost.Call();
    }

    /// <summary>The boss may have fallen or been shared out while the question stood open: then nobody pays.</summary>
    private void EndRest(int which, WildBossStatue state)
    {
        if (Detail?.wildBossListConfig.IsStill(state) == true)
            new SocketIOCommand(NetProtocol.ON_WILD_BOSS_CLEAR_COOL_TIME) { ["type"] = which }.Send();
    }

    private void Open(JsonValue reply)
    {
        if (Detail?.wildBossListConfig is not { Row: { } row } boss)
            return;
        var plan = BattlePlan.WildBoss(row, boss.bossLevel, boss.hp);
        BattleManager.Instance.Open(
            plan with
            {
                Title = boss.Name,
                Boss = plan.Boss! with { FullHp = boss.MaxHp },
                Names = [("bossId", boss.id)],
                Again = OnBattle,
                Page = new((int)WndType.WildBossList),
            },
            NetReceiveManager.ExtractCommand(NetCall.ON_WILD_BOSS_HERO_TEAM, reply));
    }

    [Reads("wildBoss")]
    private void LoadInfo(JsonValue told)
    {
        Mine = new(told);
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_COOL_TIME);
    }

    /// <summary>
    /// The boss's chests have been shared out. The last such news waits for the end of a battle or of a change of scene, and for
    /// the town.
    /// </summary>
    [SyncMessage(SyncMessageType.WildBossKilled)]
    private void WildBossBeKilled(JsonValue message)
    {
        var isQueued = beKilled is not null;
        beKilled = message;
        WQMsgDispatcher.FireMsg(SceneEvent.CLOSE_WILD_BOSS_BATTLE_PANEL);
        Log.Empty();
        if (!BattleManager.Instance.IsUnderWay && !SVSceneManager.GetInstance().IsLoginScene())
            CreateKillPanel();
        else if (!isQueued)
            GotoFucManager.Instance.EnqueueFunc(CreateKillPanel);
    }

    private void CreateKillPanel()
    {
        if (beKilled is { } settlement)
            WildBossKillCtrl.Create(settlement);
        else
            GotoFucManager.Instance.DequeueFunc();
        beKilled = null;
    }

    [Lights(WndType.WildBossList, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.UPDATE_COOL_TIME)]
    private bool ShowRed() => KnapsackManager.Instance.GetItemNum(KnapsackType.NormalBossCallTicket) > 0
        || (Mine.boxList.Count > 0 && ServerClock.Now >= BoxRestEnd);
}
