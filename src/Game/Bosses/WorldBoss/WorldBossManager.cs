using static BaseEntity.Types;

namespace Sixways.Game.Bosses;

/// <summary>The world boss: its hours, its state as last told, and the player's fights against it.</summary>
public sealed partial class WorldBossManager : FeatureManager<WorldBossManager>
{
    private const int LevelsShown = 10;

    private OrderedDictionary<(int Id, int Level), WorldBossEntity> bosses = [];
    private OrderedDictionary<int, WorldBossWaveEntity> battles = [];
    private Phase announced;

    /// <summary>What the banner tells of.</summary>
    private enum Phase { Away, Near, Here }

    public int BossId { get; private set; }

    public int BossLv { get; private set; }

    public long BossHp { get; private set; }

    /// <summary>The fights of today.</summary>
    public int battleCount { get; private set; }

    public int battleCountLimit { get; private set; }

    /// <summary>The server second at which the rest after the last fight ends.</summary>
    public long timeFlag { get; private set; }

    /// <summary>The hero that the player lends to others, or 0.</summary>
    public int helpHeroId { get; private set; }

    private static GlobalConfig Settings => GlobalConfig.Instance;

    private Phase Now => IsOpenTime() ? Phase.Here : IsDisTime() ? Phase.Near : Phase.Away;

    public override void Init()
    {
        Clear();
        bosses = Tables.Load<GameConfigWorldBoss>().Root.LastWins(row => (row.Id, row.Level));
        battles = Tables.Load<GameConfigWorldBossWave>().Root.LastWins(row => row.Id);
    }

    public override void Clear()
    {
        (bosses, battles, announced) = ([], [], Phase.Away);
        (BossId, BossLv, BossHp) = (0, 0, 0);
        (battleCount, battleCountLimit, timeFlag, helpHeroId) = (0, 0, 0, 0);
        ClearCrowd();
        ClearChests();
        ClearRedBags();
    }

    public bool IsOpenTime() => TimeUtility.IsOpenTime(Settings.worldBossOpenTime, Settings.worldBossOpenRelation);

    /// <summary>The boss is here, or comes soon.</summary>
    public bool IsDisTime() =>
        TimeUtility.IsDisTime(Settings.worldBossOpenTime, Settings.worldBossShowDisTime, Settings.worldBossOpenRelation);

    /// <summary>The seconds until the boss leaves, or else until it comes; 0 or less when it comes no more this week.</summary>
    public long GetOpenTime() => TimeUtility.GetEffectiveTime(Settings.worldBossOpenTime, Settings.worldBossOpenRelation);

    /// <summary>The server second at which the boss leaves, or else comes.</summary>
    public long ChangesAt => ServerClock.Now + GetOpenTime();

    /// <summary>The player's heroes have rested.</summary>
    public bool TimeOk() => ServerClock.Now >= timeFlag;

    public bool HasBattleCount() => battleCount < battleCountLimit;

    public bool CanFight() => IsOpenTime() && TimeOk() && HasBattleCount();

    /// <summary>What the banner says of the boss; nothing outside its hours.</summary>
    public string GetMsgTop() => Now switch
    {
        Phase.Here => LanguageTool.GetText(LanguageConstant.MESSAGE_TIPS_WORLD_BOSS_OPEN_TIME, TimeUtility.GetClockText(ChangesAt)),
        Phase.Near => LanguageTool.GetText(
            LanguageConstant.MESSAGE_TIPS_WORLD_BOSS_DIS_TIME, TimeUtility.GetTimeSingle((int)GetOpenTime())),
        _ => "",
    };

    /// <summary>True once as the boss nears, and once as it comes.</summary>
    public bool TakeNews()
    {
        var before = announced;
        announced = Now;
        return announced != Phase.Away && announced != before;
    }

    /// <summary>The boss as the battle and the screens need it; its first row tells everything but the level.</summary>
    public WorldBossEntity? GetCurWorldBossEntity() => bosses.GetValueOrDefault((BossId, 1));

    /// <summary>The hit points that it has when whole.</summary>
    public long GetCurWorldBossHp() => GetCurWorldBossEntity() is { } row ? BossHealth.At(Settings, row.BossHp, BossLv) : 0;

    /// <summary>What felling the boss brings, on this level and the next ones.</summary>
    public IReadOnlyList<(int Level, IReadOnlyList<RewardInfo> Rewards)> GetWorldBossKillReward(int id, int level) =>
    [
        .. Enumerable.Range(level, LevelsShown).Where(step => bosses.ContainsKey((id, step)))
            .Select(step => (step, (IReadOnlyList<RewardInfo>)bosses[(id, step)].KillRewardInfo)),
    ];

    public CostInfo? PriceOfHaste() => WorldBossRest.PriceOfHaste(Settings, timeFlag - ServerClock.Now);

    public void LoadInfo() => Ask(new(NetProtocol.WORLD_BOSS_LOAD, TakeInfo));

    public void EndRest()
    {
        if (PriceOfHaste() is { } price && KnapsackManager.Instance.IsItemEnoughWithTip([price]))
            new SocketIOCommand(NetProtocol.WORLD_BOSS_FINISH_CD, TakeInfo).Send();
    }

    /// <summary>A fight that the server settles. Afterwards other helpers offer themselves.</summary>
    public void FightByItself() => new SocketIOCommand(NetProtocol.WORLD_BOSS_AUTO_BATTLE, reply =>
    {
        TakeInfo(reply);
        LoadRanks();
        LoadHelpers(isPaid: false);
    }).Send();

    /// <summary>Asks for the line-up, and goes to the fight.</summary>
    /// <param name="lender">Whose hero comes along; empty for nobody's.</param>
    /// <param name="begun">The server has agreed.</param>
    public void OnBattle(string lender, Action begun)
    {
        new SocketIOCommand(NetProtocol.WORLD_BOSS_LOAD_EMTEAM, Open) { ["targetId"] = lender, BlockType = BlockType.BlockAndMask }.Send();

        void Open(JsonValue reply)
        {
            begun.Call();
            if (GetCurWorldBossEntity() is not { } boss || battles.GetValueOrDefault(BossId) is not { } battle)
                return;
            BattleManager.Instance.Open(
                BattlePlan.WorldBoss(battle, BossPlan.Of(boss, BossLv, BossHp)) with
                {
                    Title = $"{LanguageTool.GetText("function_name_52")}: {LanguageTool.GetText(boss.Name)}",
                    Page = new((int)WndType.WorldBoss),
                },
                NetReceiveManager.ExtractCommand(NetCall.WORLD_BOSS_EM_BATTLE_TEAM, reply));
        }
    }

    [ShowsIcon(1)]
    private static EventIcon? ShowIcon()
    {
        if (Instance.Now == Phase.Away || !GotoFucManager.Instance.OpenFunction((int)WndType.WorldBoss, tip: false))
            return null;
        return new("menu_item_52", LanguageTool.GetText("function_name_52"), () => WorldBossController.Create())
        {
            EndTime = ServerClock.Now + Instance.GetOpenTime(),
            TimeKey = Instance.Now == Phase.Here
                ? LanguageConstant.WORLD_BOSS_MAIN_MENU_CLOSE_DOWN_TIME : LanguageConstant.WORLD_BOSS_MAIN_MENU_OPEN_DOWN_TIME,
        };
    }

    /// <summary>What nobody waits for asks without a veil; the screens draw themselves when it has come.</summary>
    private static void Ask(SocketIOCommand command)
    {
        command.BlockType = BlockType.NoBlock;
        command.Send();
    }

    [Reads("worldBoss")]
    private void SetWorldBossInfo(JsonValue told)
    {
        if (told.HasKey("heroId"))
            helpHeroId = told.GetInt("heroId");
        if (told.HasKey("count"))
            battleCount = told.GetInt("count");
        if (told.HasKey("countLimit"))
            battleCountLimit = told.GetInt("countLimit");
        if (told.HasKey("timeFlag"))
            timeFlag = told.GetLong("timeFlag");
    }

    private void TakeInfo(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.WORLD_BOSS_BOSS_INFO) is not { } told)
            return;
        SetWorldBossInfo(told);
        (BossId, BossLv, BossHp) = (told.GetInt("bossId"), told.GetInt("level"), told.GetLong("bossHp"));
        (battleCount, timeFlag) = (told.GetInt("battleCount"), told.GetLong("timeFlag"));
    }

    [Lights(WndType.WorldBoss)]
    private bool ShowRed() => CanFight() || (IsBossBoxTime() && availbaleCount > 0) || GetWorldBossRedBagDic().Count > 0;
}
