/*
 * Keeps the chapters, battles and rules from the tables beside the player's progress from the
 * server, and derives from both what is passed, what comes next and which chest waits. Init must
 * run before the state arrives, since a rule's id is looked up in the loaded table. Requests
 * change nothing here by themselves: progress and the rule change when LoadStarChapterInfo or
 * UpdateChapterInfo takes in what the server sends. EnterBattle joins the next battle and the
 * current rule into a plan for BattleManager.
 */
namespace Sixways.Game.Trials;

/// <summary>The star battlefield: its chapters, how far the player has come, and the rule for who may fight today.</summary>
public sealed class StarBattlefieldMgr : FeatureManager<StarBattlefieldMgr>
{
    /// <summary>
    /// Keyed by chapter id. A chapter without a record counts as having no battle won.
    /// </summary>
    private readonly Dictionary<int, StarChapterWaveInfo> progress = [];
    private IReadOnlyList<StarChapterEntity> chapters = [];
    private ILookup<int, StarChapterWaveEntity> waves = Array.Empty<StarChapterWaveEntity>().ToLookup(row => row.ChapterId);
    private OrderedDictionary<int, StarChapterConditionEntity> conditions = [];
    private bool hasLooked;

    public IReadOnlyList<StarChapterEntity> Chapters => chapters;

    public int currChapterId { get; private set; }

    public int conditionRefreshCount { get; private set; }

    /// <summary>The server second of the next rule.</summary>
    public long refreshTime { get; private set; }

    /// <summary>Null until the server has told one.</summary>
    public StarChapterConditionEntity? Condition { get; private set; }

    /// <summary>The battle to fight next; null once all are won.</summary>
    public StarChapterWaveEntity? NextWave => WavesOf(currChapterId).ElementAtOrDefault(GetChapterWaveInfo(currChapterId)?.Won ?? 0);

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public override void Init()
    {
        Clear();
        chapters = Tables.Load<GameConfigStarChapter>().Root;
        waves = Tables.Load<GameConfigStarChapterWave>().Root.ToLookup(row => row.ChapterId);
        conditions = Tables.Load<GameConfigStarChapterCondition>().Root.LastWins(row => row.Id);
    }

    public override void Clear()
    {
        (chapters, conditions, Condition, hasLooked) = ([], [], null, false);
        (currChapterId, conditionRefreshCount, refreshTime) = (0, 0, 0);
        waves = Array.Empty<StarChapterWaveEntity>().ToLookup(row => row.ChapterId);
        progress.Clear();
    }

    /// <summary>
    /// An unknown chapter gives an empty list. The order of the table is kept, and NextWave relies
    /// on it: with 3 won it takes index 3, the fourth battle.
    /// </summary>
    public IReadOnlyList<StarChapterWaveEntity> WavesOf(int chapterId) => [.. waves[chapterId]];

    public StarChapterWaveInfo? GetChapterWaveInfo(int chapterId) => progress.GetValueOrDefault(chapterId);

    /// <summary>
    /// Falls below zero if the server counts more wins than the table has battles, which is why
    /// IsPassed tests for zero or less.
    /// </summary>
    public int LeftWaves(int chapterId) => WavesOf(chapterId).Count - (GetChapterWaveInfo(chapterId)?.Won ?? 0);

    /// <summary>
    /// The record is required, or a chapter without battles in the table would pass with 0 - 0
    /// left.
    /// </summary>
    public bool IsPassed(int chapterId) => GetChapterWaveInfo(chapterId) is not null && LeftWaves(chapterId) <= 0;

    public bool HasChest => chapters.Any(row => CanReceiveReward(row.ChapterId));

    /// <summary>
    /// IsPassed is true only with a record, so the lookup after it can't be null.
    /// </summary>
    public bool CanReceiveReward(int chapterId) => IsPassed(chapterId) && GetChapterWaveInfo(chapterId)!.HasChest;

    /// <summary>What another rule costs; null when none is left today.</summary>
    public int? RefreshPrice => conditionRefreshCount < Settings.starConditionRefreshMaxCount
        ? Settings.starConditionRefreshCost.AtOrLast(conditionRefreshCount)
        : null;

    /// <summary>
    /// Reaches 0 exactly when RefreshPrice turns null. A count above the maximum is held at 0.
    /// </summary>
    public int RefreshesLeft => Math.Max(0, Settings.starConditionRefreshMaxCount - conditionRefreshCount);

    /// <summary>
    /// No reply handler is given, because the state comes in through LoadStarChapterInfo.
    /// </summary>
    public void Load() => new SocketIOCommand(NetProtocol.ON_LOAD_STAR_BATTLEFIELD_INFO).Send();

    /// <summary>
    /// The reply just ends the click and shows a tip. The new rule and the higher count are set by
    /// LoadStarChapterInfo.
    /// </summary>
    public void ChangeCondition() => new SocketIOCommand(NetProtocol.ON_STAR_BATTLEFIELD_REFRESH_CONDITION, _ =>
    {
        Pointer.EndClick();
        WeakTipCtrl.CreateTip("team_invitation_update_list_success");
    }).Send();

    /// <summary>
    /// The chest counts as waiting until a new record of the chapter comes in.
    /// </summary>
    public void TakeChest(int chapterId) =>
        new SocketIOCommand(NetProtocol.ON_STAR_BATTLEFIELD_GET_PASS_REWARD) { ["chapterId"] = chapterId }.Send();

    /// <summary>Asks for the line-up, and goes to the next battle.</summary>
    public void EnterBattle()
    {
        new SocketIOCommand(NetProtocol.ON_LOAD_STAR_BATTLEFIELD_EMBATILE, Open) { BlockType = BlockType.BlockAndMask }.Send();

        void Open(JsonValue reply)
        {
            // The battle is chosen when the reply comes, not when the request is sent, so it
            // follows the newest progress. If none is left, nothing opens.
            if (NextWave is { } wave)
                BattleManager.Instance.Open(PlanOf(wave), reply);
        }
    }

    /// <summary>The rule in words.</summary>
    public string GetUpTip() => Rule is { } rule && Condition is { } row
        ? row.Type == 3
            ? LanguageTool.GetText(row.ConditionDesc, NameOfWhom(row.Type, rule.Whom))
            : LanguageTool.GetText(row.ConditionDesc, rule.Number, NameOfWhom(row.Type, rule.Whom))
        : "";

    private StarCondition? Rule => Condition is { } row ? new(row, HeroManager.Instance.GetHeroConfigById) : null;

    /// <summary>
    /// The arms are tried from the top, so 4 and 5 must stand before the ranges. Type 6 then passes
    /// the first three and is named by its kind of attack, while 8 and above are named by quality.
    /// </summary>
    private static string NameOfWhom(int type, int whom) => type switch
    {
        4 or 5 => "",
        <= 2 => GameUtil.GetHeroCampName(whom),
        3 => GameUtil.GetCampName(whom),
        <= 7 => LanguageTool.GetText(whom == 1 ? "physical_attack" : "magic_attack"),
        _ => GameUtil.GetHeroQualityTxt(whom),
    };

    /// <summary>
    /// Type 3 also bars its camp's heroes outright; other types work through the rule alone. Again
    /// and Next both ask the server anew and take whatever NextWave is by then. Outlook counts the
    /// battles left when it is called, not when the plan is made.
    /// </summary>
    private BattlePlan PlanOf(StarChapterWaveEntity wave) =>
        BattlePlan.Star(wave, chapters.FirstOrDefault(row => row.ChapterId == wave.ChapterId)?.SceneMusic ?? "") with
        {
            Title = LanguageTool.GetText("star_battle_title", wave.ChapterId, wave.Id),
            EndFields = [("waveId", wave.Id), ("chapterId", wave.ChapterId)],
            BarredHeroes = Condition is { Type: 3 } row ? HeroManager.Instance.GetCampHeroKeysByCamp(row.ConditionPara[0]) : [],
            Rule = Rule is { } rule ? RuleOf(rule, Condition!.Type) : null,
            Again = EnterBattle,
            // After the last battle of a chapter its chest waits.
            Next = wave == WavesOf(wave.ChapterId)[^1] ? null : EnterBattle,
            Outlook = () => LeftWaves(wave.ChapterId) is > 0 and var left
                ? LanguageTool.GetText("left_chapter_wave_format", left)
                : $"{LanguageTool.GetText("chapter_passed")} {LanguageTool.GetText("back_star_battlefield_get_reward_txt")}",
            Page = new((int)WndType.StarBattlefield),
        };

    /// <summary>
    /// In Refuses and Lacks, null means that nothing stands in the way; a text is the reason shown
    /// to the player.
    /// </summary>
    private LineUpRule RuleOf(StarCondition rule, int type) => new(GetUpTip())
    {
        Refuses = (hero, replaced, placed) => rule.MayStand(hero, replaced, placed) ? null
            : type == 3 ? LanguageTool.GetText("hero_can_not_up_camp_for_ban", NameOfWhom(3, rule.Whom))
            : LanguageTool.GetText("out_num_for_tower"),
        Lacks = placed => rule.IsKept(placed) ? null : WhatIsMissing(type, rule.Whom),
        Mark = hero => HeroManager.Instance.GetHeroConfigById(hero) is { } row ? MarkOf(type, row) : "",
    };

    private static string WhatIsMissing(int type, int whom) => type switch
    {
        2 => LanguageTool.GetText("not_enough_hero_for_camp", GameUtil.GetCampName(whom)),
        5 => LanguageTool.GetText("not_enough_camp_num"),
        7 => LanguageTool.GetText("not_enough_hero_num", NameOfWhom(type, whom)),
        9 => LanguageTool.GetText("not_enough_quality_num", NameOfWhom(type, whom)),
        _ => LanguageTool.GetText("out_num_for_tower"),
    };

    /// <summary>
    /// Follows the same ranges as NameOfWhom, but types 4 and 5 must not go through it, as it would
    /// give them an empty name. They get the hero's camp here.
    /// </summary>
    private static string MarkOf(int type, HeroEntity hero) => type switch
    {
        <= 5 => GameUtil.GetHeroCampName(hero.Camp),
        <= 7 => NameOfWhom(type, hero.DamageType),
        _ => NameOfWhom(type, (int)hero.Quality),
    };

    /// <summary>Takes whatever members the state has; the others stay.</summary>
    [Reads("starChapter")]
    [Push(NetCall.ON_LOAD_STAR_BATTLEFIELD_INFO, NetCall.ON_UPDATE_STAR_BATTLEFIELD_INFO, Member = NetStatus.DATA)]
    private void LoadStarChapterInfo(JsonValue state)
    {
        // A full chapterInfo replaces the progress, so chapters missing from it are forgotten. The
        // push for UpdateChapterInfo skips the clearing and overwrites just the chapters it names.
        if (state.HasKey("chapterInfo"))
        {
            progress.Clear();
            UpdateChapterInfo(state["chapterInfo"]);
        }
        // An id that the table doesn't have leaves no rule: GetUpTip is then empty and the battle
        // plan carries none.
        if (state.HasKey("conditionId"))
            Condition = conditions.GetValueOrDefault(state.GetInt("conditionId"));
        if (state.HasKey("currChapterId"))
            currChapterId = state.GetInt("currChapterId");
        if (state.HasKey("conditionRefreshCount"))
            conditionRefreshCount = state.GetInt("conditionRefreshCount");
        if (state.HasKey("refreshTime"))
            refreshTime = state.GetLong("refreshTime");
    }

    [Push(NetCall.ON_UPDATE_STAR_BATTLEFIELD_CHAPTER_INFO, Member = NetStatus.DATA)]
    private void UpdateChapterInfo(JsonValue records)
    {
        foreach (var record in records)
            progress[record.GetInt("chapterId")] = new(record);
    }

    /// <summary>A chest waits, or the player has not looked in since he came.</summary>
    [Lights(WndType.StarBattlefield)]
    private bool ShowRed() => !hasLooked || HasChest;

    /// <summary>
    /// Ends the red dot of a first visit; ShowRed still lights it while a chest waits.
    /// </summary>
    internal void Look()
    {
        hasLooked = true;
        RedDots.Instance.Touch(WndType.StarBattlefield);
    }
}
