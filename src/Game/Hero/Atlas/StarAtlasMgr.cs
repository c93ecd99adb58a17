using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The book of heroes and the pages of stars, as the server told of them.</summary>
public sealed partial class StarAtlasMgr : FeatureManager<StarAtlasMgr>
{
    private const float PageSeconds = 1;

    private readonly Dictionary<int, int> heroLevels = [];
    private readonly Dictionary<int, List<int>> litStars = [];
    private AtlasGrowth? growth;

    public AtlasGrowth Growth => growth ??= new(Tables.Source);

    /// <summary>The server second from which a page can be reset again.</summary>
    public long resetAtlasCdTime { get; private set; }

    /// <summary>The star points that lie in stars. Those in the bag come on top.</summary>
    public int starPositionCost { get; private set; }

    public int TotalPoints => starPositionCost + KnapsackManager.Instance.GetItemNum(KnapsackType.StarRating);

    private static RoutineHost Timer => Lasting<RoutineHost>.Instance;

    public override void Clear()
    {
        Timer.Cancel(TellOfNewPage);
        heroLevels.Clear();
        litStars.Clear();
        (growth, resetAtlasCdTime, starPositionCost) = (null, 0, 0);
    }

    /// <summary>The level of a hero's entry in the book; null until it is made.</summary>
    public int? GetHeroAtlasLevel(int heroId) => heroLevels.TryGetValue(heroId, out var level) ? level : null;

    public bool IsHeroActive(int heroId) => heroLevels.ContainsKey(heroId);

    /// <summary>The hero has joined and has no entry yet, or more stars than the entry tells of.</summary>
    public bool IsHeroCanStarUp(int heroId) => HeroManager.Instance.IsOwnHero(heroId)
        && (GetHeroAtlasLevel(heroId) ?? -1) < HeroManager.Instance.GetOwnHero(heroId)!.starLevel;

    /// <summary>What all entries give to every hero.</summary>
    public IEnumerable<AddBattleProp> GetAllHeroBonuses() =>
        heroLevels.SelectMany(entry => Growth.Heroes.GetValueOrDefault((entry.Key, entry.Value))?.AddBattleProp ?? []);

    /// <summary>The stars that are lit on a page; null while it is closed.</summary>
    public IReadOnlyList<int>? GetLitStars(int page) => litStars.GetValueOrDefault(page);

    public IEnumerable<StarPositionEntity> GetLitRows(int page) =>
        (GetLitStars(page) ?? []).Select(star => Growth.GetStarPositionEntity(page, star)).OfType<StarPositionEntity>();

    public bool CanLight(int page, int star) => GetLitStars(page) is { } lit && !lit.Contains(star)
        && AtlasGrowth.CostOf(Growth.Dark(page, star, lit)).All(cost => KnapsackManager.Instance.IsItemEnough(cost.Key, cost.Value));

    public static List<CostInfo> PriceOf(IEnumerable<StarPositionEntity> stars) =>
        [.. AtlasGrowth.CostOf(stars).Select(static cost => new CostInfo { Type = cost.Key, Num = cost.Value })];

    /// <summary>The bag covers the price of a dark star, whether or not others have to be lit before it.</summary>
    public bool IsStarAtlasRedById(int page) => GetLitStars(page) is { } lit && Growth.Stars[page].Values.Any(
        star => !lit.Contains(star.StarPositionId) && KnapsackManager.Instance.IsCostEnough(star.Cost));

    /// <summary>Some star can be lit.</summary>
    [Lights(WndType.StarAtlas, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.UPDATE_STAR_ATLAS_RIGHT)]
    public bool IsStarAtlasRed() => litStars.Keys.Any(IsStarAtlasRedById);

    /// <summary>Some hero's entry can be made or raised.</summary>
    public bool IsCallAtlasRed() => HeroManager.Instance.GetHeroInfo().Keys.Any(IsHeroCanStarUp);

    /// <summary>The book has something to do. Its entries are open to everybody, its stars only later.</summary>
    public bool ShowRed() => IsCallAtlasRed() || RedDots.Instance.IsLit(WndType.StarAtlas);

    [Reads("heroAtlasInfo", "starAtlasInfo", "resetAtlasCdTime", "starPositionCost")]
    private void LoadHeroStarAtlas(JsonValue data)
    {
        if (data.HasKey("heroAtlasInfo"))
            heroLevels.Clear();
        if (data.HasKey("starAtlasInfo"))
            litStars.Clear();
        StoreHeroes(data["heroAtlasInfo"]);
        StorePages(data["starAtlasInfo"]);
        UpdateHeroStarAtlas(data);
    }

    private void UpdateHeroStarAtlas(JsonValue data)
    {
        resetAtlasCdTime = data.GetLong("resetAtlasCdTime", resetAtlasCdTime);
        starPositionCost = data.GetInt("starPositionCost", starPositionCost);
    }

    [Push(NetCall.ON_ADD_HERO_ATLAS, NetCall.ON_UPDATE_HERO_ATLAS, Member = "data")]
    private void UpdateHeroAtlas(JsonValue records) => StoreHeroes(records);

    [Push(NetCall.ON_UPDATE_STAR_ATLAS, Member = "data")]
    private void UpdateStarAtlas(JsonValue records)
    {
        StorePages(records);
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_STAR_ATLAS_RIGHT);
    }

    [Push(NetCall.ON_ADD_STAR_ATLAS, Member = "data")]
    private void AddNewStarAtlas(JsonValue records)
    {
        UpdateStarAtlas(records);
        // After the word on the star that has opened it.
        Timer.After(PageSeconds, TellOfNewPage, TimeKind.Real);
    }

    [Push(NetCall.ON_DELETE_STAR_ATLAS, Member = "data")]
    private void DeleteStarAtlas(JsonValue pages)
    {
        foreach (var page in pages)
            litStars.Remove(page.GetInt());
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_STAR_ATLAS_RIGHT);
    }

    private void TellOfNewPage() => WeakTipCtrl.CreateTip("unlock_new_star_atlas_txt");

    private void StoreHeroes(JsonValue records)
    {
        foreach (var record in records)
            heroLevels[record.GetInt("heroId")] = record.GetInt("level");
    }

    /// <summary>A page that has no row is left out.</summary>
    private void StorePages(JsonValue records)
    {
        foreach (var record in records.Where(record => Growth.Stars.ContainsKey(record.GetInt("starAtlasId"))))
            litStars[record.GetInt("starAtlasId")] = [.. record["positions"].Select(star => star.GetInt())];
    }
}
