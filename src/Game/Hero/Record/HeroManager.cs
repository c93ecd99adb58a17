using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The hero tables and the player's heroes. Every change of a hero fires <see cref="SceneEvent.ON_HERO_CHANGE"/>.</summary>
public sealed partial class HeroManager : FeatureManager<HeroManager>
{
    /// <summary>The guides that lead to the altar. Until the next one ends, nobody is presented.</summary>
    private const int AltarGuide = 320, TicketGuide = 710;

    private readonly OrderedDictionary<int, HeroInfo> owned = [];

    /// <summary>Each player's, also after he has logged out.</summary>
    private readonly HashSet<(string Player, string Comment)> likedComments = [];

    /// <summary>Another player's hero that fights in the present battle.</summary>
    public HeroInfo? assistHero { get; set; }

    public override void Init()
    {
        Clear();
        LoadTables();
    }

    public override void Clear()
    {
        ClearTables();
        owned.Clear();
        assistHero = null;
    }

    /// <summary>Takes the heroes of the login data. One that has no row is logged and left out.</summary>
    [Reads("heroInfo", After = "equipInfo")]
    public void InitHeroInfo(JsonValue json)
    {
        owned.Clear();
        foreach (var record in json)
            Add(record);
    }

    /// <summary>A place that gives a hero is open for as long as the player lacks that hero.</summary>
    [FunctionCheck(WndType.Hero)]
    private static bool IsStillWanted(IReadOnlyList<int> values, bool tip) =>
        values is not [var hero, ..] || (hero < 1 ? Instance.GetOneHeroInfo() is null : !Instance.IsOwnHero(hero));

    public bool IsOwnHero(int heroId) => owned.ContainsKey(heroId);

    /// <summary>For whatever raises or dresses a hero: never the one who is lent.</summary>
    public HeroInfo? GetOwnHero(int heroId) => owned.GetValueOrDefault(heroId);

    /// <summary>An owned hero, or the one lent for the present battle.</summary>
    public HeroInfo? GetHeroInfoById(int heroId) => owned.GetValueOrDefault(heroId) ?? (assistHero?.heroId == heroId ? assistHero : null);

    /// <summary>The owned heroes by id, in the order in which they joined.</summary>
    public IReadOnlyDictionary<int, HeroInfo> GetHeroInfo() => owned;

    public HeroInfo? GetOneHeroInfo() => owned.Values.FirstOrDefault();

    /// <summary>The owned heroes, strongest first.</summary>
    public List<HeroInfo> GetHeroInfoList() =>
        Descending(owned.Values, hero => (hero.battleSword, hero.config.Quality, hero.level, hero.starLevel, hero.grade, hero.heroId));

    public List<HeroInfo> GetHeroInfoWithEquipList() =>
        Descending(owned.Values.Where(hero => hero.IsEquipByPartTypesAll()), hero => (hero.battleSword, hero.gradeStep, hero.heroId));

    /// <summary>What a line-up is worth in a play of camps, by those of its heroes who are owned. Null stands for none.</summary>
    public long PowerOf(IEnumerable<int>? lineUp, int play) => LineUps.Power(
        PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(play)!,
        (lineUp ?? []).Select(hero => (long)(GetHeroInfoById(hero)?.battleSword ?? 0)),
        PlayerManager.Instance.GetPlayerMainHeroInfo().battleSword);

    /// <summary>How many heroes of a camp are owned; 0 stands for all camps.</summary>
    public int GetHeroNumber(int camp) => owned.Values.Count(hero => camp == 0 || hero.config.Camp == camp);

    public int GetHeroNumber(HeroType type) => owned.Values.Count(hero => type == HeroType.All || hero.config.Type == type);

    public Dictionary<int, int> CampHeros() => owned.Values.CountBy(hero => hero.config.Camp).ToDictionary();

    public Dictionary<int, int> CampHeroStars() =>
        owned.Values.AggregateBy(hero => hero.config.Camp, 0, (stars, hero) => stars + hero.starLevel).ToDictionary();

    public List<HeroEntity> GetNotOwnHero() => [.. heroes.Values.Where(row => !IsOwnHero(row.Id))];

    /// <summary>The stage number of a grade's step; a grade below 1 stands for the hero's own grade and step.</summary>
    public int GetStage(int heroId, int grade = 0, int step = 0) => GetHeroInfoById(heroId) is not { } hero
        ? 0
        : GetHeroGradeConfigByHeroId(heroId, grade < 1 ? hero.grade : grade, grade < 1 ? hero.gradeStep : step)?.Stage ?? 0;

    /// <summary>The hero that a fate asks for is owned, with enough stars and a grade high enough.</summary>
    public bool IsMet(HeroFateCondition condition) =>
        owned.GetValueOrDefault(condition.HeroId) is { } hero && hero.starLevel >= condition.Star && hero.grade >= condition.Grade;

    public SkillLevelEntity? GetMasterInfo(int heroId, int material) =>
        GetHeroInfoById(heroId) is { } hero && hero.IsMaster(material) ? hero.GetMasterInfo(material) : null;

    public SkillLevelEntity? GetUnlockGradMasterInfo(int heroId, int unlockGrad) =>
        GetHeroInfoById(heroId) is { } hero && hero.IsLockGradSkill(unlockGrad) ? hero.GetUnlockGradMasterInfo(unlockGrad) : null;

    public void SaveHeroCommentLikeInfo(string uuid) => likedComments.Add((PlayerInfo.Instance.GpId, uuid));

    public bool IsCommentLike(string uuid) => likedComments.Contains((PlayerInfo.Instance.GpId, uuid));

    private static List<HeroInfo> Descending<TKey>(IEnumerable<HeroInfo> some, Func<HeroInfo, TKey> rank) =>
        [.. some.OrderByDescending(rank)];

    private HeroInfo? Add(JsonValue record)
    {
        if (GetHeroConfigById(record.GetInt("heroId")) is not { } row)
        {
            WQDebug.LogError($"[HeroManager] Hero {record["heroId"]} has no row.");
            return null;
        }
        var hero = owned[row.Id] = new HeroInfo(record);
        // Only now can the worn pieces find their wearer.
        hero.UpdateEquipInfo();
        if (row.SummonCostInfo is [var fragments, ..])
            KnapsackManager.Instance.DelRedList(fragments.Type);
        return hero;
    }

    [Push(NetCall.ON_HERO_ADD, Member = "data")]
    private void OnHeroAdd(JsonValue record)
    {
        // After a broken connection the server may tell of a hero once more.
        if (IsOwnHero(record.GetInt("heroId")))
        {
            OnHeroUpdate(record);
            return;
        }
        if (Add(record) is not { } hero)
            return;
        Present(hero.heroId);
        if (!PlayerInfo.Instance.headRed.Contains(hero.heroId))
            PlayerInfo.Instance.headRed.Add(hero.heroId);
        UpdataPyxRed();
        UpdateHeroRed();
        KnapsackManager.Instance.UpdateRed();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_KNAPSACK_RED);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_HERO_CHANGE, hero.heroId);
    }

    /// <summary>A hero who is owned already has come again, as fragments.</summary>
    [Push(NetCall.ON_HERO_TRANSLATE, Member = "data")]
    private static void ShowTranslate(JsonValue notice) => Present(notice.GetInt("heroId"), notice.GetInt("num", 1));

    /// <summary>
    /// One hero after the other. Who joins by a victory waits until that has been shown, and who comes beside the Lucky Wheel until its
    /// prize has. The altar presents whom it draws.
    /// </summary>
    /// <param name="doubles">How often somebody who is owned already has come; 0 for a new hero.</param>
    private static void Present(int heroId, int doubles = 0)
    {
        if (CallAltarPanelController.AwaitsDraw || BaseGuideDataManager.Instance.GetLastGuideId() is AltarGuide or TicketGuide)
            return;
        if ((FightWnd.Instance is not null && PlayerInfo.Instance.IsDelay) || UIManager.Find<LuckeyTurntablePanel>() is { IsClosed: false }
            || UIManager.Find<NewHeroPanelCtrl>() is { IsClosed: false })
            GotoFucManager.Instance.EnqueueFunc(Show);
        else
            GotoFucManager.Instance.OpenOrEnqueue(Show);

        void Show() => NewHeroPanelCtrl.Create(heroId, doubles);
    }

    [Push(NetCall.ON_HERO_UPDATE, Member = "data")]
    private void OnHeroUpdate(JsonValue record)
    {
        if (owned.GetValueOrDefault(record.GetInt("heroId")) is not { } hero)
        {
            WQDebug.LogError($"[HeroManager] Hero {record["heroId"]} has changed, but is not owned.");
            return;
        }
        hero.Refresh(record);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_HERO_CHANGE, hero.heroId);
    }

    [Push(NetCall.ON_UPDATE_ALL_EXIST_HERO, Member = "data")]
    private void OnUpdateAllExistHero(JsonValue records)
    {
        foreach (var record in records)
            OnHeroUpdate(record);
    }
}
