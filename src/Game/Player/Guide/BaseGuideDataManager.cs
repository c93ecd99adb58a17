using static BaseEntity.Types;

namespace Sixways.Game.Player;

/// <summary>
/// Runs the tutorial: chooses a guide when a screen closes, a scene begins or something happens in a battle, and leads through its
/// steps. Whoever leaves in the middle finds the game as it is, and meets the guide again at its next moment.
/// </summary>
public sealed partial class BaseGuideDataManager : Singleton<BaseGuideDataManager>
{
    private const int NothingReported = -1;

    /// <summary>The guides that only hint are known, but never play by themselves.</summary>
    private readonly OrderedDictionary<int, GuideTaskEntity> guides = [], weakGuides = [];
    private readonly Dictionary<int, OrderedDictionary<int, GuideStepEntity>> steps = [];
    private readonly HashSet<int> ended = [], played = [];
    private readonly Dictionary<int, int> casters = [];
    private BattleCastGuideInfo? happened;
    private int lastReported = NothingReported;
    private bool isNetFetch;

    private static GuideManager Switch => GuideManager.Instance;

    private static SVSceneManager Places => SVSceneManager.GetInstance();

    private static bool InTown => Places.GetCurrentScene().GetName() == SVSceneManager.SCENE_MAIN_SCENE;

    /// <summary>Loads the guides, with the steps meant for the player's own lord.</summary>
    public void InitConfig()
    {
        Clear();
        GuideInterface.Instance.Init();
        var lord = (int)PlayerManager.Instance.GetMainHeroType();
        var rows = Tables.Load<GameConfigGuideStep>().Root;
        foreach (var guide in Tables.Load<GameConfigGuideTask>().Root)
        {
            (guide.Type == TaskType.Gweak ? weakGuides : guides)[guide.Id] = guide;
            steps[guide.Id] = guide.StepsFor(lord, rows);
        }
    }

    /// <summary>Takes the player's progress. A guide that was left in the middle begins anew at its moment.</summary>
    [Reads("guideInfo", After = "mainHeroInfo")]
    public void LoadNetInfo(JsonValue guides)
    {
        InitConfig();
        if (!Switch.IsGuide())
            return;
        ended.UnionWith(guides.Where(guide => guide.GetInt("guideIsEnd") == 1).Select(guide => guide.GetInt("guideId")));
        isNetFetch = true;
    }

    /// <summary>At logout.</summary>
    public void Clear()
    {
        GuideInterface.Instance.Clear();
        ClearCurTaskData();
        foreach (var map in new System.Collections.IDictionary[] { guides, weakGuides, steps, casters })
            map.Clear();
        ended.Clear();
        played.Clear();
        (happened, isNetFetch, lastReported) = (null, false, NothingReported);
    }

    public bool IsNetFetch() => isNetFetch;

    /// <summary>The guide that was reported finished last since the login, or -1.</summary>
    public int GetLastGuideId() => lastReported;

    public void SetLastGuideId(int guide) => lastReported = guide;

    public GuideTaskEntity? GetTaskDataConfig(int guide) => guides.GetValueOrDefault(guide) ?? weakGuides.GetValueOrDefault(guide);

    /// <summary>Those that play by themselves.</summary>
    public OrderedDictionary<int, GuideTaskEntity> GetTaskDic() => guides;

    public int GetCount(int guide) => steps.GetValueOrDefault(guide)?.Count ?? 0;

    public bool IsEnd(int guide) => ended.Contains(guide);

    public void ResetGuideById(int guide) => ended.Remove(guide);

    public BattleCastGuideInfo? GetCurBattleCastGuideInfo() => happened;

    public void SetBattleCastGuideInfo(BattleCastGuideInfo? info) => happened = info;

    /// <summary>Another scene: what was being told is over.</summary>
    public void OnChangeScene()
    {
        played.Clear();
        ClearCurTaskData();
    }

    public GuideTaskEntity? GetNextTaskData() =>
        Places.IsLoadingScene() ? null : GuideChoice.Next(guides.Values.Where(guide => GetCount(guide.Id) > 0), Now());

    /// <summary>Begins the guide whose moment this is, if there is one.</summary>
    public void SelectTaskData()
    {
        if (Switch.IsGuide() && GetNextTaskData() is { } guide)
            StartNewGuideTask(guide);
        else
            ClearCurTaskData();
    }

    /// <summary>The report has been answered: the next guide may follow at once.</summary>
    public void OnEndGuideTask()
    {
        if (!Switch.IsGuiding())
            SelectTaskData();
    }

    /// <summary>Reports a guide that nobody needs any more: the player has done by himself what it would show.</summary>
    public void SendGuideTaskFinish(GuideTaskEntity? guide)
    {
        if (guide is null || IsEnd(guide.Id))
            return;
        ended.Add(guide.Id);
        new SocketIOCommand(NetProtocol.GUIDE_END) { BlockType = BlockType.NoBlock, DoGlobalHandle = false, ["guideId"] = guide.Id }.Send();
    }

    private static bool Holds(GuideTaskEntity guide, RewardInfo item)
    {
        const int OldBow = 770, Yarrow = 70009;
        if (guide.Id == OldBow)
            return EquipManager.Instance.GetEquipUuidOfEquipId(guide.BagItemInfo[0].Type, Yarrow) != "";
        var kind = (BagType)(KnapsackManager.Instance.GetItem_tab(item.Type)?.Type ?? 0);
        return kind switch
        {
            BagType.Hero => HeroManager.Instance.GetHeroInfoById(item.Type) is not null,
            BagType.Equip => EquipManager.Instance.GetEquipInfoListByHeroId(0).Exists(piece => piece.id == item.Type),
            _ => KnapsackManager.Instance.IsItemEnough(item.Type, item.Num),
        };
    }

    private GuideMoment Now() => new()
    {
        Level = PlayerInfo.Instance.Level,
        IsLevelShown = UIManager.Find<PlayerLevelUpController>() is not null,
        MainQuest = TaskManager.Instance.GetCurMainLineTaskId(),
        InTown = InTown,
        IsQuiet = UIManager.GetInstance().IsBasePanel() && !GotoFucManager.Instance.HasWaitingPopups,
        Battle = BattleManager.Instance.battleType,
        Wave = StoryManager.Instance.battleStoryChapterWaveEntity?.Key ?? 0,
        Event = happened,
        Ended = ended,
        Played = played,
        Casters = casters,
        IsOpen = StoryManager.Instance.IsOpen,
        IsWon = StoryManager.Instance.IsPassId,
        Holds = Holds,
    };
}
