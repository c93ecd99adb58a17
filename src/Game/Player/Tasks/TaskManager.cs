namespace Sixways.Game.Player;

/// <summary>Main quest, daily quests and achievements: the rows, the player's counters and what has been claimed.</summary>
public sealed partial class TaskManager : FeatureManager<TaskManager>
{
    public const int MONTH_CARD_ID = DailyQuestId.MonthCard, LIFE_CARD_ID = DailyQuestId.LifeCard, RECHARGE_ID = 34;

    private const int LevelCounter = 1, NoRank = 9999;

    private readonly Dictionary<int, OperateInfo> counters = [];
    private OrderedDictionary<int, MainLineTaskEntity> mainLine = [];
    private OrderedDictionary<int, OrderedDictionary<int, List<AchieveTaskEntity>>> chains = [];
    private OrderedDictionary<int, TaskScoreBoxEntity> boxes = [];
    private int mainLineId, mainLineValue;
    private Action? mainLineChanged;

    public override void Init()
    {
        Clear();
        mainLine = Tables.Load<GameConfigMainlineTask>().Root.Unique(row => row.Id);
        dailyRows = Tables.Load<GameConfigDailyTask>().Root.Unique(row => row.TaskId);
        chains = Tables.Load<GameConfigAchieveTask>().Root.Grouped(row => row.Type).Mapped(type => type.Grouped(row => row.SubType));
        var chests = Tables.Load<GameConfigTaskScoreBox>().Root;
        boxes = chests.LastWins(row => row.Id);
        // A chest of these is known by its id alone, so two of one id are a broken table.
        foreach (var type in (int[])[ScoreBoxType.Achievements, ScoreBoxType.DailyQuests, ScoreBoxType.GuildActivity])
            chests.Where(chest => chest.Type == type).Unique(chest => chest.Id);
    }

    public override void Clear()
    {
        counters.Clear();
        claimedSteps.Clear();
        claimedAchieveBoxes.Clear();
        ClearDay();
        (mainLine, dailyRows, chains, boxes) = ([], [], [], []);
        (mainLineId, mainLineValue) = (0, 0);
    }

    /// <summary>An update may name only the achievements and chests that have just been claimed.</summary>
    [Reads("operateTaskInfo", "achieveBoxIds", "achieveTaskIds")]
    public void InitTaskInfo(JsonValue user)
    {
        Refill(counters, user["operateTaskInfo"]);
        claimedAchieveBoxes.UnionWith(user["achieveBoxIds"].Select(id => id.GetInt()));
        claimedSteps.UnionWith(user["achieveTaskIds"].Select(id => id.GetInt()));
    }

    public int GetCurMainLineTaskId() => mainLineId;

    public int GetCurMainLineValue() => mainLineValue;

    /// <summary>Its reward waits in town.</summary>
    public bool IsMainQuestDone() => GetMainLineTaskStateOfId(mainLineId) == TaskState.Complete;

    public MainLineTaskEntity? GetMainLineConfigOfId(int id) => mainLine.GetValueOrDefault(id);

    public TaskState GetMainLineTaskStateOfId(int id) =>
        GetMainLineConfigOfId(id) is not { } row ? TaskState.None
        : row.IsReached(mainLineValue) ? TaskState.Complete
        : PlayerInfo.Instance.Level < row.OpenLevel ? TaskState.UnCondition
        : TaskState.Doing;

    /// <summary>One that the server has not told of yet is begun here: at the worst rank, or at 0.</summary>
    public OperateInfo GetAchieveTaskInfoOfTaskId(int counter)
    {
        if (!counters.TryGetValue(counter, out var info))
            counters[counter] = info = new(counter, counter == TaskRows.RankKind ? NoRank : 0);
        if (counter == LevelCounter)
            info.operateValue = Math.Max(1, info.operateValue);
        return info;
    }

    public TaskScoreBoxEntity? GetTaskBoxById(int id) => boxes.GetValueOrDefault(id);

    public List<TaskScoreBoxEntity> GetTaskScoreBoxWithType(int type) => [.. boxes.Values.Where(box => box.Type == type)];

    /// <summary>Is told of every change of the main quest.</summary>
    public void AddUpdateMainLineTaskDel(Action listener) => mainLineChanged += listener;

    public void RemoveUpdateMainLineTaskDel(Action listener) => mainLineChanged -= listener;

    [Reads("mainlineInfo")]
    public void UpdateMainLineTaskId(JsonValue present)
    {
        (mainLineId, mainLineValue) = (present.GetInt("id"), present.GetInt("value"));
        mainLineChanged.Call();
    }

    [Push(NetCall.ON_MAIN_LINE_TASK_UPDATE, Member = NetStatus.DATA)]
    public void UpdateMainLineTaskInfo(JsonValue changed)
    {
        foreach (var record in changed)
            GetAchieveTaskInfoOfTaskId(record.GetInt("taskId")).operateValue = record.GetLong("taskValue");
        // The goals of the first week and the feast's gifts look at them, too.
        RedDots.Instance.TouchAll();
    }

    private static void Refill(Dictionary<int, OperateInfo> map, JsonValue records)
    {
        if (!records.IsArray())
            return;
        map.Clear();
        foreach (var record in records)
            map[record.GetInt("taskId")] = new(record);
    }

    private static void Refill(HashSet<int> ids, JsonValue now)
    {
        if (!now.IsArray())
            return;
        ids.Clear();
        ids.UnionWith(now.Select(id => id.GetInt()));
    }
}
