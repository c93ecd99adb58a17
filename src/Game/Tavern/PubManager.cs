using static BaseEntity.Types;

namespace Sixways.Game.Tavern;

/// <summary>
/// What the player does with the tavern's errands: finds heroes, sends them, and has them tell. The errands themselves are kept by
/// <see cref="PlayerManager"/>.
/// </summary>
public sealed class PubManager : FeatureManager<PubManager>
{
    private OrderedDictionary<int, BarTaskRefreshCostEntity> barTaskRefreshCostDic = [];
    private bool isAsking;

    private static PlayerManager Board => PlayerManager.Instance;

    private static bool IsDue => Board.produceNextTaskTime > 0 && Board.produceNextTaskTime <= ServerClock.Now;

    private static IEnumerable<HeroInfo> Heroes => HeroManager.Instance.GetHeroInfoList();

    /// <summary>An errand that is due has its nail, though the server has yet to say which it is.</summary>
    public bool IsFull => Board.GetBarTaskInfos().Count + (IsDue ? 1 : 0) >= GlobalConfig.Instance.barTaskInitCount;

    public int PurchasesLeft => Math.Max(0, Board.GetBarTaskRefreshCount() - Board.barTaskRefreshedCount);

    /// <summary>Of the next errand that is bought.</summary>
    public CostInfo Price => GetCostByCount(Board.barTaskRefreshedCount + 1)
        ?? new() { Type = KnapsackType.Diamond, Num = GlobalConfig.Instance.barTaskRefreshMoneyCost };

    public override void Init()
    {
        Clear();
        barTaskRefreshCostDic = Tables.Load<GameConfigBarTaskRefreshCost>().Root.LastWins(row => row.Id);
    }

    public override void Clear() => (barTaskRefreshCostDic, isAsking) = ([], false);

    public CostInfo? GetCostByCount(int useCount) => barTaskRefreshCostDic.Values.GetCostByCount(useCount);

    /// <summary>Whether the hero is away.</summary>
    public bool IsDispatchId(int hero) => Board.GetBarTaskInfos().Exists(task => task.heroIds.Contains(hero));

    /// <summary>The free heroes of the camp that a place asks for, without those on the errand's other places.</summary>
    /// <param name="choice">A hero or 0 for each place.</param>
    public List<HeroInfo> SelectCamp(BarTaskInfo task, int place, IReadOnlyList<int> choice)
    {
        var (camp, others) = (Board.GetBarTaskEntity(task.taskId)!.Camps[place], choice.Where((_, other) => other != place));
        return [.. Heroes.Where(hero => hero.config.Camp == camp && !IsDispatchId(hero.heroId) && !others.Contains(hero.heroId))];
    }

    /// <summary>Fills the places that are still empty; false when somebody is missing.</summary>
    public bool ChooseQuickly(BarTaskInfo task, int[] choice)
    {
        for (var place = 0; place < choice.Length; place++)
        {
            if (choice[place] == 0)
                choice[place] = SelectCamp(task, place, choice).FirstOrDefault()?.heroId ?? 0;
        }
        return !choice.Contains(0);
    }

    /// <summary>Asks for the errand that is due. The screen may call this as often as it likes.</summary>
    public void ProduceNextTask()
    {
        if (isAsking || !IsDue)
            return;
        isAsking = true;
        new SocketIOCommand(NetProtocol.PRODUCE_NEXT_TASK, _ => isAsking = false, _ => isAsking = false).Send();
    }

    public void Buy() => new SocketIOCommand(NetProtocol.REFRESH_BAR_TASK).Send();

    public void Change(BarTaskInfo task) => Command(NetProtocol.DEL_AND_REFRESH_BAR_TASK, task).Send();

    public void GiveUp(BarTaskInfo task) => Command(NetProtocol.GIVE_UP_BAR_TASK, task, _ => Board.RemoveBarTask(task)).Send();

    public void Start(BarTaskInfo task, IEnumerable<int> heroes)
    {
        var command = Command(NetProtocol.START_BAR_TASK, task, _ => AudioManager.Instance.PlaySound("stamp"));
        command["heroIds"] = JsonValue.Array(heroes);
        command.Send();
    }

    public void Collect(BarTaskInfo task) => Command(NetProtocol.COMPLETE_BAR_TASK, task, _ =>
    {
        Board.RemoveBarTask(task);
        PubTaskCompleteCtr.Create(Board.GetBarTaskEntity(task.taskId)!, task.heroIds);
    }).Send();

    private static SocketIOCommand Command(int code, BarTaskInfo task, Action<JsonValue>? success = null) => new(code, success, reply =>
    {
        if (reply.GetInt(NetStatus.SC) == Refused.ErrandGone)
            Board.RemoveBarTask(task);
    })
    {
        ["taskId"] = task.taskId,
    };
}
