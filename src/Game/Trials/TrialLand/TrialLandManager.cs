namespace Sixways.Game.Trials;

/// <summary>The hub of the trials, and the trials of the day: which are open, what was won, and what fights are left.</summary>
public sealed class TrialLandManager : FeatureManager<TrialLandManager>
{
    private const int Thousandths = 1000;

    private readonly Dictionary<int, int> trialStoryBattleCountDic = [];
    private readonly Dictionary<(int Kind, int Level), int> trialStoryWaveStarDic = [];
    private IReadOnlyList<TrialLandEntity> trialLandList = [];
    private IReadOnlyList<TrialStoryEntity> trialStoryList = [];
    private ILookup<int, TrialStoryWaveEntity> levels = Array.Empty<TrialStoryWaveEntity>().ToLookup(row => row.Type);

    public override void Init()
    {
        Clear();
        trialLandList = Tables.Load<GameConfigTrialLand>().Root;
        trialStoryList = Tables.Load<GameConfigTrialStory>().Root;
        levels = Tables.Load<GameConfigTrialStoryWave>().Root.ToLookup(row => row.Type);
    }

    public override void Clear()
    {
        (trialLandList, trialStoryList) = ([], []);
        levels = Array.Empty<TrialStoryWaveEntity>().ToLookup(row => row.Type);
        trialStoryBattleCountDic.Clear();
        trialStoryWaveStarDic.Clear();
    }

    public IReadOnlyList<TrialLandEntity> GetTrialLandList() => trialLandList;

    public IReadOnlyList<TrialStoryEntity> GetTrialStoryList() => trialStoryList;

    public TrialStoryEntity? GetTrialStoryEntity(int kind) => trialStoryList.FirstOrDefault(row => row.Type == kind);

    public IReadOnlyList<TrialStoryWaveEntity> GetTrialStoryWaveList(int kind) => [.. levels[kind]];

    /// <summary>The fights of this kind that today has seen.</summary>
    public int GetTrialStoryBattleCount(int kind) => trialStoryBattleCountDic.GetValueOrDefault(kind);

    public int GetTrialStoryWaveStar(int kind, int level) => trialStoryWaveStarDic.GetValueOrDefault((kind, level));

    public bool IsOpen(TrialStoryEntity kind) => kind.OpenTime.Contains(ServerClock.Calendar.Weekday);

    public bool IsEnoughCount(TrialStoryEntity kind) => GetTrialStoryBattleCount(kind.Type) < kind.FightCount;

    /// <summary>A hero helps in one trial a day: how many have not yet.</summary>
    public int HeroCount() => HeroManager.Instance.GetHeroInfoList()
        .Count(hero => !PlayerInfo.Instance.trialStoryUsedHeroList.Contains(hero.heroId));

    /// <summary>The player is far enough for the level, whether he may fight today or not.</summary>
    public bool IsReached(TrialStoryWaveEntity row) => PlayerInfo.Instance.Level >= row.OpenLevel && IsAfterVictory(row);

    /// <summary>Why the level cannot be fought; null when it can.</summary>
    public string? WhyNot(TrialStoryWaveEntity row) =>
        !IsAfterVictory(row) ? LanguageTool.GetText("pass_pre_level")
        : PlayerInfo.Instance.Level < row.OpenLevel ? LanguageTool.GetText("player_level_up_openlevel", row.OpenLevel)
        : HeroCount() == 0 ? LanguageTool.GetText("trial_no_battle_tips")
        : GetTrialStoryEntity(row.Type) is not { } kind || !IsOpen(kind) ? LanguageTool.GetText("trial_story_open_tip")
        : !IsEnoughCount(kind) ? ErrorStatus.GetText(Refused.NoAttemptsLeft)
        : null;

    /// <summary>Asks for the line-up of a level, and goes to its battle.</summary>
    public void EnterBattle(TrialStoryWaveEntity row)
    {
        if (WhyNot(row) is { } refusal)
            WeakTipCtrl.Create(refusal);
        else
            About(row, new(NetProtocol.TRIAL_STORY_BATTLE_INFO, Open) { BlockType = BlockType.BlockAndMask }).Send();

        void Open(JsonValue reply) => BattleManager.Instance.Open(PlanOf(row) with
        {
            Team = [.. (GameUtil.GetServerJsonToData(reply, NetCall.LOAD_TRIAL_STORY_EMBATTLE)
                ?? JsonValue.Array()).Select(id => id.GetInt())],
        });
    }

    public void Sweep(TrialStoryWaveEntity row) => About(row, new(NetProtocol.TRIAL_STORY_SWEEP)).Send();

    /// <summary>Whether the entry of a function in the hub has something new; some are red until they have been looked at once.</summary>
    public bool ShowRed(int function) => GotoFucManager.Instance.OpenFunction(function, tip: false)
        && (RedDots.Instance.IsLit((WndType)function) || (IsNews(function) && !PlayerManager.Instance.ShowRed(function)));

    /// <summary>Puts an entry out that is red only until it has been looked at. A locked one has still to become news.</summary>
    public void See(int function, Pressable door)
    {
        if (IsNews(function) && GotoFucManager.Instance.IsLevelFull(function))
            PlayerManager.Instance.SetBtnRed(function, door);
    }

    private bool IsAfterVictory(TrialStoryWaveEntity row) => row.Level == 1 || GetTrialStoryWaveStar(row.Type, row.Level - 1) > 0;

    private static bool IsNews(int function) => (WndType)function is WndType.LostCloister or WndType.TrialStory;

    private static SocketIOCommand About(TrialStoryWaveEntity row, SocketIOCommand command)
    {
        (command["type"], command["level"]) = (row.Type, row.Level);
        return command;
    }

    private BattlePlan PlanOf(TrialStoryWaveEntity row)
    {
        var kind = GetTrialStoryEntity(row.Type)!;
        return BattlePlan.Trial(row) with
        {
            Title = $"{LanguageTool.GetText(kind.Name)} {LanguageTool.GetText($"trial_story_level_{row.Level}")}",
            Names = [("type", row.Type), ("level", row.Level)],
            BarredHeroes = PlayerInfo.Instance.trialStoryUsedHeroList,
            LordHpRatio = kind.HpAmplification / Thousandths,
            Music = kind.SceneMusic,
            // The coins of the first entry rain in the battle.
            Gold = StoryManager.Instance.GetDropEntityById(row.RewardDropId)?.DropInfo.FirstOrDefault()?.Max ?? 0,
            Again = () => EnterBattle(row),
            Page = new((int)WndType.TrialStory, row.Type),
        };
    }

    [Reads("trialStoryCount")]
    private void UpdateStoryCount(JsonValue counts)
    {
        if (counts.GetLength() == 0)
            trialStoryBattleCountDic.Clear();
        foreach (var count in counts.Records)
            trialStoryBattleCountDic[count.GetInt("type")] = count.GetInt("fightCount");
    }

    [Reads("trialStoryStar")]
    private void LoadTrialInfo(JsonValue stars)
    {
        trialStoryWaveStarDic.Clear();
        foreach (var star in stars)
            trialStoryWaveStarDic[(star.GetInt("type"), star.GetInt("level"))] = star.GetInt("star");
    }

    [Lights(WndType.TrialLand, SceneEvent.NEW_DAY_UPDATE)]
    private bool ShowRed() => trialLandList.Any(row => row.IsOpen != 0 && ShowRed(row.FunctionId));
}
