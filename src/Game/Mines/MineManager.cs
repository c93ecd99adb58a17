namespace Sixways.Game.Mines;

/// <summary>The mines: what lies where, who digs there as far as the client has heard, and the player's own two shifts.</summary>
public sealed partial class MineManager : FeatureManager<MineManager>
{
    public const int NormalArea = 1, SuperArea = 2;

    private readonly Dictionary<(int Area, int Page, int Index), MineInfo> mineInfos = [];
    private OrderedDictionary<int, MineEntity> mineDic = [];
    private Dictionary<(int Area, int Page), IReadOnlyList<int>> areaPageDic = [];

    /// <summary>The chests that the player has opened today.</summary>
    public int RobCount { get; private set; }

    /// <summary>Today's fights and moves into empty mines.</summary>
    public int OccupyCount { get; private set; }

    public int RobsLeft => Math.Max(0, GlobalConfig.Instance.minePlunderTimes - RobCount);

    private static SceneObject Clock => GameManager.Instance.Object;

    public override void Init()
    {
        Clear();
        mineDic = Tables.Load<GameConfigMine>().Root.Unique(row => row.Id);
        foreach (var row in Tables.Load<GameConfigMineMap>().Root)
            areaPageDic[(row.Area, row.Page)] = row.Map;
        NetReceiveManager.Instance.AddHandler(NetCall.UPDATE_CUR_MINE, item => UpdateMine(item[NetStatus.DATA]));
    }

    public override void Clear()
    {
        ClockTimer.Remove(Clock, RefreshTime);
        mineInfos.Clear();
        (mineDic, areaPageDic, RobCount, OccupyCount) = ([], [], 0, 0);
        (enemies, mates) = ([], []);
        ClearLogs();
    }

    public MineEntity? GetMineEntity(int id) => mineDic.GetValueOrDefault(id);

    public IReadOnlyList<int> GetAreaPageMap(int area, int page) => areaPageDic.GetValueOrDefault((area, page)) ?? [];

    public int GetAreaPageCount(int area) => areaPageDic.Keys.Count(key => key.Area == area);

    /// <summary>Null, and a toast, for a place that the tables don't know.</summary>
    public MineEntity? GetAreaPageMineEntity(int area, int page, int index)
    {
        var entity = GetMineEntity(GetAreaPageMap(area, page).ElementAtOrDefault(index));
        if (entity is null)
            WeakTipCtrl.Create("找不到配置");
        return entity;
    }

    /// <summary>The one record of a place.</summary>
    public MineInfo? GetMine(int area, int page, int index)
    {
        if (mineInfos.TryGetValue((area, page, index), out var mine) || GetAreaPageMineEntity(area, page, index) is not { } entity)
            return mine;
        return mineInfos[(area, page, index)] = new(area, page, index, entity);
    }

    public List<MineInfo> GetPage(int area, int page) =>
        [.. Enumerable.Range(0, GetAreaPageMap(area, page).Count).Select(index => GetMine(area, page, index)).OfType<MineInfo>()];

    /// <summary>The mine in which the player digs; null without one in this area.</summary>
    public MineInfo? GetMyMine(int area) =>
        mineInfos.Values.FirstOrDefault(mine => mine.Area == area && mine is { IsOwn: true, IsRunning: true });

    public bool HasMine() => GetMyMine(NormalArea) is not null || GetMyMine(SuperArea) is not null;

    [Lights(WndType.Mine)]
    public bool CanOccupy() => GetMyMine(NormalArea) is null;

    /// <summary>The guilds that dig on a page, in the order in which one meets them there.</summary>
    public List<MineMemberNum> GetGuilds(int area, int page) =>
    [
        .. GetPage(area, page).Where(mine => mine is { IsRunning: true, Player.Society.Length: > 0 })
            .GroupBy(mine => mine.Player!.Society, (guild, mines) => new MineMemberNum(guild, area, page, mines.Count())),
    ];

    [Reads("minePlunderCount")]
    private void SetRobCount(JsonValue count) => RobCount = count.GetInt();

    [Reads("mineOccupyCount")]
    private void SetOccupyCount(JsonValue count) => OccupyCount = count.GetInt();

    /// <summary>The player digs in these mines, and in no others.</summary>
    [Push(NetCall.UPDATE_MY_MINE, Member = NetStatus.DATA)]
    private void LoadMyMine(JsonValue mines)
    {
        var formers = mineInfos.Values.Where(mine => mine.IsOwn).ToList();
        formers.ForEach(former => former.Clear());
        foreach (var mine in mines)
            UpdateMine(mine);
        // Somebody else may dig there by now.
        if (formers.Exists(former => !former.IsOwn))
            WQMsgDispatcher.FireMsg(SceneEvent.MINE_PAGE);
    }

    private void UpdateMine(JsonValue json)
    {
        var mine = GetMine(json.GetInt("area"), json.GetInt("page"), json.GetInt("index"));
        mine?.Init(json);
        if (mine is { IsOwn: true })
            ClockTimer.AddFixed(Clock, RefreshTime, 1, 1);
        RedDots.Instance.Touch(WndType.Mine);
    }

    /// <summary>Ends the player's shifts when their time is over, whatever screen is open.</summary>
    private void RefreshTime()
    {
        foreach (var mine in mineInfos.Values.Where(mine => mine.IsOwn && mine.endTime < ServerClock.Now).ToList())
        {
            mine.Clear();
            RequestRewardMsg(mine.Area);
        }
        if (!HasMine())
            ClockTimer.Remove(Clock, RefreshTime);
    }
}
