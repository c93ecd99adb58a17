namespace Sixways.Game.Welfare;

/// <summary>The goals of the player's first seven days, with their chests.</summary>
public sealed class WeekGoalManager : FeatureManager<WeekGoalManager>
{
    /// <summary>The page of a day on which things are sold, and the task that is done by coming.</summary>
    private const int GoodsPage = 3, ByComing = 3;

    private IReadOnlyList<int> weekAchieveIds = [], weekAchieveBoxes = [];
    private OrderedDictionary<int, AchieveWeekEntity> mAchieveWeekDic = [];
    private OrderedDictionary<int, OrderedDictionary<int, List<AchieveWeekEntity>>> mSevenAchieveDic = [];
    private IReadOnlyList<AchieveWeekBoxEntity> mAchieveWeekBoxList = [];

    /// <summary>The days whose goods have been looked at today, and the weekend's packs.</summary>
    public DailyClicks Seen { get; } = new("sevenAchieveTabDailyRed_");

    /// <summary>The day of the goals, from 1 on.</summary>
    public int CurAchieveWeekDay { get; private set; }

    public int achieveWeekScore { get; private set; }

    public override void Init()
    {
        Clear();
        var rows = Tables.Load<GameConfigAchieveWeek>().Root;
        mAchieveWeekDic = rows.LastWins(row => row.Id);
        mSevenAchieveDic = rows.Grouped(row => row.Day).Mapped(day => day.Grouped(row => row.Type));
        mAchieveWeekBoxList = Tables.Load<GameConfigAchieveWeekBox>().Root;
    }

    public override void Clear()
    {
        (CurAchieveWeekDay, achieveWeekScore) = (0, 0);
        (weekAchieveIds, weekAchieveBoxes) = ([], []);
        Seen.Forget();
    }

    public int GetSevenAchieveTodays() => mSevenAchieveDic.Count;

    /// <summary>The pages of a day by their types; none for a day without goals.</summary>
    public IReadOnlyDictionary<int, List<AchieveWeekEntity>> GetAchieveWeekDayDicByDay(int day) =>
        mSevenAchieveDic.GetValueOrDefault(day) ?? [];

    /// <summary>What can be taken, then what is left to do, then what is done.</summary>
    public IReadOnlyList<AchieveWeekEntity> GetAchieveWeekDayTypeConfigs(int day, int type) =>
        [.. (GetAchieveWeekDayDicByDay(day).GetValueOrDefault(type) ?? []).OrderBy(Group).ThenBy(row => row.Id)];

    public AchieveWeekEntity? GetAchieveWeekEntityById(int id) => mAchieveWeekDic.GetValueOrDefault(id);

    public IReadOnlyList<AchieveWeekBoxEntity> GetAchieveWeekBoxList() => mAchieveWeekBoxList;

    public bool IsWeekBoxTaken(int id) => weekAchieveBoxes.Contains(id);

    public bool IsSevenAchieveGetRewardById(int id) => weekAchieveIds.Contains(id);

    public TaskState GetSevenAchieveStateById(int id)
    {
        if (GetAchieveWeekEntityById(id) is not { } row)
            return TaskState.None;
        if (IsSevenAchieveGetRewardById(id))
            return TaskState.GetedReward;
        if (row.Day > CurAchieveWeekDay)
            return TaskState.UnCondition;
        var isReached = row.Type == GoodsPage || row.TaskType == ByComing
            || TaskManager.Instance.GetAchieveTaskInfoOfTaskId(row.TaskId).operateValue >= row.Value;
        return isReached ? TaskState.Complete : TaskState.Doing;
    }

    public long GetSevenAchieveEndTimeSpan() => PlayerInfo.Instance.GetSevenAchieveEndTime() - ServerClock.Now;

    /// <summary>Something on this page of a day can be taken, or bought and has not been looked at today.</summary>
    public bool GetSevenAchieveTypeRedByType(int day, int type) => GetSevenAchieveEndTimeSpan() > 0
        && !(type == GoodsPage && Seen.Has(day))
        && (GetAchieveWeekDayDicByDay(day).GetValueOrDefault(type) ?? []).Exists(
            row => GetSevenAchieveStateById(row.Id) == TaskState.Complete);

    /// <summary>The player has opened a page of a day.</summary>
    public void SetSeen(int day, int type)
    {
        if (type != GoodsPage || day > CurAchieveWeekDay)
            return;
        Seen.Add(day);
        RedDots.Instance.Touch(WndType.SevenAchieve);
    }

    public bool GetSevenAchieveDayRedByDay(int day) =>
        GetAchieveWeekDayDicByDay(day).Keys.Any(type => GetSevenAchieveTypeRedByType(day, type));

    [Lights(WndType.SevenAchieve)]
    public bool IsSevenAchieveRed() => Enumerable.Range(1, GetSevenAchieveTodays()).Any(GetSevenAchieveDayRedByDay);

    /// <summary>Another row stands there afterwards, perhaps one that leads away: a double click claims once.</summary>
    public static void SendSevenAchieveMsg(int id) =>
        new SocketIOCommand(NetProtocol.SEVEN_ACHIEVE, _ => Pointer.EndClick()) { ["id"] = id }.Send();

    public static void SendSevenAchieveBoxMsg(int id) =>
        new SocketIOCommand(NetProtocol.GET_SERVEN_ACHIEVE_BOX) { ["id"] = id }.Send();

    private int Group(AchieveWeekEntity row) => GetSevenAchieveStateById(row.Id) switch
    {
        TaskState.Complete => 0,
        TaskState.Doing or TaskState.UnCondition => 1,
        TaskState.GetedReward => 2,
        _ => 3,
    };

    [Reads("weekAchieveIds")]
    private void ReadTakenGoals(JsonValue ids) => weekAchieveIds = [.. ids.Select(id => id.GetInt())];

    [Reads("weekAchieveBoxes")]
    private void ReadTakenChests(JsonValue ids) => weekAchieveBoxes = [.. ids.Select(id => id.GetInt())];

    [Reads("curAchieveWeekDay")]
    private void ReadDay(JsonValue day) => CurAchieveWeekDay = day.GetInt();

    [Reads("achieveWeekScore")]
    private void ReadScore(JsonValue score) => achieveWeekScore = score.GetInt();
}
