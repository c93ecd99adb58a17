namespace Sixways.Game.Player;

/// <summary>One of the player's tasks in the tavern; its finish time is 0 until heroes have been sent.</summary>
public sealed record BarTaskInfo(int taskId, long finishTime, IReadOnlyList<int> heroIds)
{
    public bool IsStarted => finishTime != 0;
}

public sealed partial class PlayerManager
{
    private readonly List<BarTaskInfo> barTaskInfos = [];
    private OrderedDictionary<int, BarTaskEntity> barTaskDic = [];

    /// <summary>When the next task comes, or 0.</summary>
    public int produceNextTaskTime { get; private set; }

    public int barTaskRefreshedCount { get; private set; }

    public BarTaskEntity? GetBarTaskEntity(int id) => barTaskDic.GetValueOrDefault(id);

    public List<BarTaskInfo> GetBarTaskInfos() => barTaskInfos;

    /// <summary>An empty list of tasks leaves the former ones.</summary>
    public void LoadBarTask(JsonValue json)
    {
        if (!json.HasKey("barTaskInfo"))
            return;
        produceNextTaskTime = json["barTaskInfo"].GetInt("produceNextTaskTime");
        var tasks = json["barTaskInfo"]["taskList"];
        if (tasks.Any())
            barTaskInfos.Clear();
        foreach (var task in tasks)
            barTaskInfos.Add(new(task.GetInt("taskId"), task["finishTime"].GetLong(), [.. task["heroIdList"].Select(id => id.GetInt())]));
    }

    public void LoadBarTaskRefreshCount(JsonValue json)
    {
        if (!json["barTaskRefreshedCount"].IsNull())
            barTaskRefreshedCount = json.GetInt("barTaskRefreshedCount");
    }
}
