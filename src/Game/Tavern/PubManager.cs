using static BaseEntity.Types;

namespace Sixways.Game.Tavern;

/// <summary>
/// What the player does with the tavern's errands: chooses heroes, sends them, and has them tell. The errands themselves are kept by
/// <see cref="PlayerManager"/>.
/// </summary>
public sealed class PubManager : FeatureManager<PubManager>
{
    // By errand, a hero or 0 for each place. A choice is made by the player, so neither a turned card nor a new list drops it.
    private readonly Dictionary<int, int[]> choices = [];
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

    public override void Clear()
    {
        (barTaskRefreshCostDic, isAsking) = ([], false);
        choices.Clear();
    }

    public CostInfo? GetCostByCount(int useCount) => barTaskRefreshCostDic.Values.GetCostByCount(useCount);

    /// <summary>Whether the hero is away, or about to go.</summary>
    public bool IsDispatchId(int hero) => Board.GetBarTaskInfos().Exists(task => task.heroIds.Contains(hero));

    /// <summary>Those who are away on the errand, or whom the player has chosen for it: a hero or 0 for each place.</summary>
    public IReadOnlyList<int> HeroesOf(BarTaskInfo task) => task.IsStarted ? task.heroIds : ChoiceOf(task);

    /// <summary>The free heroes of the camp that a place asks for, without those on the errand's other places.</summary>
    public List<HeroInfo> SelectCamp(BarTaskInfo task, int place)
    {
        var (camp, others) = (Board.GetBarTaskEntity(task.taskId)!.Camps[place], ChoiceOf(task).Where((_, other) => other != place));
        return [.. Heroes.Where(hero => hero.config.Camp == camp && !IsDispatchId(hero.heroId) && !others.Contains(hero.heroId))];
    }

    public void Choose(BarTaskInfo task, int place, int hero) => ChoiceOf(task)[place] = hero;

    /// <summary>Fills the places that are still empty; false when somebody is missing.</summary>
    public bool ChooseQuickly(BarTaskInfo task)
    {
        var choice = ChoiceOf(task);
        for (var place = 0; place < choice.Length; place++)
        {
            if (choice[place] == 0)
                choice[place] = SelectCamp(task, place).FirstOrDefault()?.heroId ?? 0;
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

    /// <param name="left">Runs when the heroes are on their way.</param>
    public void Start(BarTaskInfo task, Action? left = null)
    {
        var command = Command(NetProtocol.START_BAR_TASK, task, _ =>
        {
            choices.Remove(task.taskId);
            AudioManager.Instance.PlaySound("stamp");
            left?.Invoke();
        });
        command["heroIds"] = JsonValue.Array(ChoiceOf(task));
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

    /// <summary>Whoever has left on another errand meanwhile is no longer chosen.</summary>
    private int[] ChoiceOf(BarTaskInfo task)
    {
        if (!choices.TryGetValue(task.taskId, out var choice))
            choices[task.taskId] = choice = new int[Board.GetBarTaskEntity(task.taskId)!.Camps.Count];
        for (var place = 0; place < choice.Length; place++)
        {
            if (IsDispatchId(choice[place]))
                choice[place] = 0;
        }
        return choice;
    }
}
