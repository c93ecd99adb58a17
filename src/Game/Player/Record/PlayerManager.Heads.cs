/*
 * Looks up heads, head frames and emblems in tables that Init fills and Clear empties. Heads are
 * filtered by one shared helper, and a head's model is found by way of HeroManager. Emblem checks
 * ask KnapsackManager, so their answers change with the knapsack while the tables stay fixed.
 */
namespace Sixways.Game.Player;

public sealed partial class PlayerManager
{
    /// <summary>The tabs of the emblems' panel.</summary>
    public const int SYNTHESIS = 0, CHANGE = 1;

    /// <summary>
    /// Icons 1 and 2 lead straight to models 100 and 200. Other icons go through the UnlockValue of
    /// their row, taken as a hero id, and end at 100 if no model is found.
    /// </summary>
    private const int LordHead = 2, BoyIcon = 1, GirlIcon = 2, BoyModel = 100, GirlModel = 200;

    private OrderedDictionary<int, IconEntity> playerHeadDic = [];
    private OrderedDictionary<int, IconFrameEntity> iconFrameDic = [];
    private OrderedDictionary<int, EmblemEntity> emblemDic = [];

    public IconEntity? GetPlayerHeadConfig(int icon) => playerHeadDic.GetValueOrDefault(icon);

    public OrderedDictionary<int, IconEntity> GetPlayerHeadHero() => Heads(row => row.Type != LordHead);

    public OrderedDictionary<int, IconEntity> GetPlayerHeadSuzerainByType(int sex) =>
        Heads(row => row.Type == LordHead && row.Gender == sex);

    /// <summary>The figure behind a head: a lord, or the hero who unlocks it.</summary>
    public int GetModelIdFromIcon(int icon) => icon switch
    {
        BoyIcon => BoyModel,
        GirlIcon => GirlModel,
        _ => HeroManager.Instance.GetHeroConfigById(GetPlayerHeadConfig(icon)?.UnlockValue ?? 0)?.ModelId ?? BoyModel,
    };

    public IconFrameEntity? GetIconFrameEntity(int id) => iconFrameDic.GetValueOrDefault(id);

    public IReadOnlyDictionary<int, IconFrameEntity> GetIconFrameDic() => iconFrameDic;

    public List<EmblemEntity> GetEmblemListByType(int type) => [.. emblemDic.Values.Where(row => row.Type == type)];

    public EmblemEntity? GetEmblemEntity(int type, int id) => emblemDic.GetValueOrDefault(id) is { } row && row.Type == type ? row : null;

    public bool CanEmblem(int tabType) => tabType == SYNTHESIS && emblemDic.Values.Any(HasEnoughOf);

    public bool CanEmblem(int tabType, int type) => tabType == SYNTHESIS && GetEmblemListByType(type).Any(HasEnoughOf);

    /// <summary>
    /// An emblem is paid for in items of its own id: with Id 7 and CostNum 3, three of item 7 are
    /// needed. A CostNum of 0 never counts.
    /// </summary>
    private static bool HasEnoughOf(EmblemEntity emblem) =>
        emblem.CostNum > 0 && KnapsackManager.Instance.IsItemEnough(emblem.Id, emblem.CostNum);

    private OrderedDictionary<int, IconEntity> Heads(Func<IconEntity, bool> fits) =>
        playerHeadDic.Values.Where(fits).LastWins(row => row.Icon);
}
