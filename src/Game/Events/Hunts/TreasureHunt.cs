using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>One of the two treasure hunts: when it runs, what can be had, and how far the player is.</summary>
public sealed class TreasureHunt(HuntKind kind, HuntCodes codes)
{
    /// <summary>The pages of tasks: those for many draws, and those that everybody does on the side.</summary>
    public const int Rewards = 1, Deeds = 2;

    private readonly Dictionary<int, int> taskInfo = [], exchangeInfo = [];
    private readonly HashSet<int> receiveInfo = [];
    private IReadOnlyList<TreasurehuntTaskEntity> tasks = [];
    private IReadOnlyList<TreasurehuntExchangeEntity> exchanges = [];

    /// <summary>The server's seconds of the first and of the last moment.</summary>
    public long beginTime { get; private set; }

    public long endTime { get; private set; }

    public int Score { get; private set; }

    public HuntPrices Prices => kind.Prices(GlobalConfig.Instance);

    public HuntCodes Codes => codes;

    public FunctionEntity Row => GotoFucManager.Instance.GetFunctionConfigOfId((int)kind.Function)!;

    private string Name => LanguageTool.GetText(Row.FunctionName);

    public bool IsOpen => ServerClock.Now >= beginTime && ServerClock.Now <= endTime && GotoFucManager.Instance.IsLevelFull(kind.Function);

    public string Period => $"{LanguageTool.GetText("act_time")} {TellDays("hunt_treasure_open_format")}";

    /// <summary>The first and the last day in the words of this text.</summary>
    public string TellDays(string key) =>
        LanguageTool.GetText(key, TimeUtility.GetDateText(beginTime), TimeUtility.GetDateText(endTime));

    /// <summary>"Dig 10".</summary>
    public string DrawText(int count) => LanguageTool.GetText($"hunt_draw_{(int)kind.Function}", count);

    /// <summary>The way in from the town; null while there is no hunt.</summary>
    public EventIcon? Icon => !IsOpen ? null : new(
        $"menu_item_{(int)kind.Function}", Name, () => GotoFucManager.Instance.GotoFunctionOfId(kind.Function))
    {
        IsRed = IsHuntTreasureRed(),
        EndTime = endTime,
    };

    /// <summary>The same for whoever was sent here, perhaps with the reason why not.</summary>
    public bool CheckOpen(bool tip) => WeakTipCtrl.Unless(IsOpen, "hunt_treasure_over", tip);

    public void Init()
    {
        Clear();
        (tasks, exchanges) = (kind.Tasks(Tables.Source), kind.Exchanges(Tables.Source));
    }

    public void Clear()
    {
        (tasks, exchanges, beginTime, endTime, Score) = ([], [], 0, 0, 0);
        taskInfo.Clear();
        exchangeInfo.Clear();
        receiveInfo.Clear();
    }

    /// <summary>From the time sync, as "begin,end". A hunt that has just begun is asked for at once, for its red dot in town.</summary>
    public void InitTime(string value)
    {
        if (value.Split(',') is not [var begin, var end, ..] || !long.TryParse(begin, out var from) || !long.TryParse(end, out var to))
            return;
        var isNew = from != beginTime;
        (beginTime, endTime) = (from, to);
        if (isNew && IsOpen)
            Load();
    }

    public void LoadInfo(JsonValue window) =>
        (beginTime, endTime) = (window.GetLong("beginTime", beginTime), window.GetLong("endTime", endTime));

    /// <summary>What the server leaves out stays as it is.</summary>
    public void LoadDetailInfo(JsonValue record)
    {
        Refill(taskInfo, record["taskInfo"], "taskType");
        Refill(exchangeInfo, record["exchangeInfo"], "id");
        if (record.HasKey("receiveInfo"))
        {
            receiveInfo.Clear();
            receiveInfo.UnionWith(record["receiveInfo"].Select(id => id.GetInt()));
        }
        Score = record.GetInt("score", Score);
        RedDots.Instance.Touch(kind.Function);
    }

    public int GetProgress(TreasurehuntTaskEntity task) => taskInfo.GetValueOrDefault(task.TaskType);

    public bool IsReceiveReward(TreasurehuntTaskEntity task) => receiveInfo.Contains(task.Id);

    public bool IsCanReceive(TreasurehuntTaskEntity task) => GetProgress(task) >= task.Target && !IsReceiveReward(task);

    /// <summary>A page of tasks: first what can be taken, last what has been.</summary>
    public List<TreasurehuntTaskEntity> GetTaskList(int tab) =>
        [.. tasks.Where(task => task.Tab == tab).OrderBy(IsReceiveReward).ThenByDescending(IsCanReceive).ThenBy(task => task.Id)];

    public IReadOnlyList<TreasurehuntExchangeEntity> GetExchangeList() => exchanges;

    /// <summary>How often the good can still be taken; null without a limit.</summary>
    public int? GetRemaining(TreasurehuntExchangeEntity good) =>
        good.RemainingTimes == HuntKind.Unlimited ? null : Math.Max(0, good.RemainingTimes - exchangeInfo.GetValueOrDefault(good.Id));

    public bool IsCanExchange(TreasurehuntExchangeEntity good) => Score >= good.Integral && GetRemaining(good) != 0;

    public bool HasCall() => Prices is { One: { } price, Ten: not null } && KnapsackManager.Instance.GetItemNum(price.Type) >= price.Num;

    public bool HasReward() => tasks.Any(task => task.Tab == Rewards && IsCanReceive(task));

    public bool HasTaskComplete() => tasks.Any(task => task.Tab == Deeds && IsCanReceive(task));

    public bool HasExchange() => exchanges.Any(IsCanExchange);

    public bool IsHuntTreasureRed() => IsOpen && (HasCall() || HasReward() || HasTaskComplete() || HasExchange());

    public void Load() => new SocketIOCommand(codes.Load).Send();

    /// <param name="found">Gets what was drawn, in the order in which it is dug up.</param>
    public void Draw(int count, Action<List<RewardInfo>> found) => new SocketIOCommand(codes.Draw, reply =>
    {
        var finds = GameUtil.GetServerJsonToData(reply, codes.Finds) ?? JsonValue.Array();
        found([.. finds.Select(find => new RewardInfo { Type = find.GetInt("itemType"), Num = find.GetInt("itemNum") })]);
    })
    {
        ["count"] = count,
    }.Send();

    /// <summary>A double click takes one reward, and puts away nothing that tells of it.</summary>
    public void TakeReward(TreasurehuntTaskEntity task) =>
        new SocketIOCommand(codes.TakeReward, _ => Pointer.EndClick()) { ["taskId"] = task.Id }.Send();

    public void Exchange(TreasurehuntExchangeEntity good) => new SocketIOCommand(codes.Exchange) { ["id"] = good.Id }.Send();

    private static void Refill(Dictionary<int, int> counts, JsonValue list, string key)
    {
        if (list.IsNull())
            return;
        counts.Clear();
        foreach (var entry in list)
            counts[entry.GetInt(key)] = entry.GetInt("count");
    }
}
