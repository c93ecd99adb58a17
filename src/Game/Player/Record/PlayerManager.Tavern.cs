namespace Sixways.Game.Player;

/// <summary>One of the player's tasks in the tavern; its finish time is 0 until heroes have been sent.</summary>
public sealed record BarTaskInfo(int taskId, long finishTime, IReadOnlyList<int> heroIds)
{
    public bool IsStarted => finishTime != 0;

    /// <summary>The heroes are home.</summary>
    public bool IsFinished => IsStarted && finishTime <= ServerClock.Now;
}

public sealed partial class PlayerManager
{
    private readonly List<BarTaskInfo> barTaskInfos = [];
    private OrderedDictionary<int, BarTaskEntity> barTaskDic = [];

    /// <summary>When the next task comes, or 0.</summary>
    public long produceNextTaskTime { get; private set; }

    public int barTaskRefreshedCount { get; private set; }

    public BarTaskEntity? GetBarTaskEntity(int id) => barTaskDic.GetValueOrDefault(id);

    public List<BarTaskInfo> GetBarTaskInfos() => barTaskInfos;

    /// <summary>An empty list of tasks leaves the former ones.</summary>
    public void LoadBarTask(JsonValue json)
    {
        if (!json.HasKey("barTaskInfo"))
            return;
        produceNextTaskTime = json["barTaskInfo"].GetLong("produceNextTaskTime");
        var tasks = json["barTaskInfo"]["taskList"];
        if (tasks.Any())
            barTaskInfos.Clear();
        foreach (var task in tasks)
            barTaskInfos.Add(new(task.GetInt("taskId"), task["finishTime"].GetLong(), [.. task["heroIdList"].Select(id => id.GetInt())]));
    }

    /// <summary>The task is over, or the server knows it no longer. A push may have brought the list anew since it was asked for.</summary>
    public void RemoveBarTask(BarTaskInfo task) =>
        barTaskInfos.RemoveAll(known => (known.taskId, known.finishTime) == (task.taskId, task.finishTime));

    [Lights(WndType.Pub)]
    public bool PubShowRed() => RedDots.Instance.IsLit(WndType.Pandora)
        || barTaskInfos.Any(task => GetBarTaskEntity(task.taskId) is { } row && CheckBarTaskRed(task, row));

    /// <summary>The task is done, or each camp that it asks for has a free hero.</summary>
    public bool CheckBarTaskRed(BarTaskInfo task, BarTaskEntity row) =>
        task.IsStarted ? ServerClock.Now >= task.finishTime : row.Camps.All(HasFree);

    /// <summary>Somebody of the camp is not out on a task.</summary>
    private bool HasFree(int camp) => HeroManager.Instance.GetHeroInfoList()
        .Exists(hero => hero.config.Camp == camp && !barTaskInfos.Exists(task => task.IsStarted && task.heroIds.Contains(hero.heroId)));

    public void LoadBarTaskRefreshCount(JsonValue json)
    {
        if (!json["barTaskRefreshedCount"].IsNull())
            barTaskRefreshedCount = json.GetInt("barTaskRefreshedCount");
    }
}
