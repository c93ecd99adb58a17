/*
 * Holds the day's counters, claims and score, and works out the state of each quest from them.
 * UpdateDailyTask fills the stores from the server's document, and UpdateDailyTaskInfo changes a
 * single counter. Sorting, Finished and the red dot all rest on GetDailyTaskStateOfTaskId, so a
 * change there reaches all three. The two cards and the meal take their state from the shop and
 * the clock instead of these stores.
 */
namespace Sixways.Game.Player;

// The quests of the day, their score and its chests.
public sealed partial class TaskManager
{
    private readonly Dictionary<int, OperateInfo> dailyCounters = [];
    private readonly HashSet<int> claimedDaily = [], claimedDailyBoxes = [];
    private OrderedDictionary<int, DailyTaskEntity> dailyRows = [];
    private int score;

    private static PlayerInfo Me => PlayerInfo.Instance;

    /// <summary>One of the day's meals can be eaten now.</summary>
    public bool IsTaskPhyPower => CurrentMeal is { } meal && !Me.physicPowerTimeRecord.Contains(meal.Id);

    /// <summary>
    /// Both ends are excluded: a meal from 12:00 to 14:00 is not yet there at 12:00 sharp.
    /// </summary>
    private static PhysicPowerTimeInfo? CurrentMeal =>
        Me.PhyPowerTimeInfo.FirstOrDefault(meal => meal.Begin < ServerClock.Now && ServerClock.Now < meal.End);

    public int GetScore() => score;

    public DailyTaskEntity? GetDailyConfigOfTaskId(int id) => dailyRows.GetValueOrDefault(id);

    public bool IsGetedDailyTaskBox(int box) => claimedDailyBoxes.Contains(box);

    /// <summary>The gift of the VIP level always reads that level.</summary>
    public OperateInfo GetDailyTaskInfoOfTaskId(int id)
    {
        // A missing counter is stored at 0 before it is returned, so that UpdateDailyTaskInfo can
        // write its value straight into the object it gets.
        if (!dailyCounters.TryGetValue(id, out var info))
            dailyCounters[id] = info = new(id, 0);
        // Set at each read, since the VIP level may rise after the counter was stored, and a
        // refill puts the server's number in its place.
        if (id == DailyQuestId.VipGift)
            info.operateValue = Me.VipLevel;
        return info;
    }

    public TaskState GetDailyTaskStateOfTaskId(int id)
    {
        var shop = ShopManager.Instance;
        // These ids return before the row and claimedDaily are looked at, so a claim noted there
        // does not change their state.
        switch (id)
        {
            case LIFE_CARD_ID:
                return CardState(shop.IsOwnLifeCard, shop.IsTodayGetLifeCardReward);
            case MONTH_CARD_ID:
                return CardState(shop.IsOwnMonthCard, shop.IsTodayGetMonthCardReward);
            case DailyQuestId.Meal:
                return IsTaskPhyPower ? TaskState.Complete : TaskState.Doing;
        }
        if (GetDailyConfigOfTaskId(id) is not { } row)
            return TaskState.None;
        // Asked before the counter, which may still stand at its target after the claim and would
        // make the quest look claimable again.
        if (claimedDaily.Contains(id))
            return TaskState.GetedReward;
        // Comes before the level: a counter of 5 of 5 gives Complete even at level 8 when the
        // quest opens at 10. Finished therefore checks the level itself, as the daily panel does.
        if (GetDailyTaskInfoOfTaskId(id).operateValue >= row.Target)
            return TaskState.Complete;
        return Me.Level < row.OpenLevel ? TaskState.UnCondition : TaskState.Doing;
    }

    /// <summary>What can be claimed first, then what can be done, then the rest.</summary>
    public List<DailyTaskEntity> GetDailyTaskConfigs() =>
        [.. dailyRows.Values.OrderBy(row => GetDailyTaskStateOfTaskId(row.TaskId)).ThenBy(row => row.OrderId)];

    /// <summary>The quests that wait to be claimed.</summary>
    public IEnumerable<int> Finished =>
        dailyRows.Values.Where(row => Me.Level >= row.OpenLevel && GetDailyTaskStateOfTaskId(row.TaskId) == TaskState.Complete)
            .Select(row => row.TaskId);

    /// <summary>Claims a finished quest, or what a card gives today.</summary>
    public void ClaimDaily(int id)
    {
        var code = id switch
        {
            MONTH_CARD_ID => NetProtocol.ON_GET_MONTH_CARD_REWARD,
            LIFE_CARD_ID => NetProtocol.ON_GET_LIFE_CARD_REWARD,
            _ => NetProtocol.GET_DAILY_TASK_REWARD,
        };
        // Another row may stand there now, such as one that leads away.
        var claim = new SocketIOCommand(code, _ => Pointer.EndClick(), OnRefused);
        // The cards are told apart by their code alone; only a quest's claim has to name its id.
        if (code == NetProtocol.GET_DAILY_TASK_REWARD)
            claim["taskId"] = id;
        claim.Send();

        void OnRefused(JsonValue reply)
        {
            // Noting the id turns the quest to GetedReward. After any other refusal it stays
            // claimable.
            if (reply.GetInt(NetStatus.SC) == Refused.AlreadyClaimed)
                AddDailyTaskGetedRewards(id);
        }
    }

    /// <summary>For a claim that the server refuses as made already.</summary>
    public void AddDailyTaskGetedRewards(int id) => claimedDaily.Add(id);

    public void AddDailyTaskBoxGetedRewards(int box) => claimedDailyBoxes.Add(box);

    [Reads("dailyTaskInfo", "dailyTaskFinish", "dailyTaskBoxIds", "dailyTaskScore")]
    public void UpdateDailyTask(JsonValue document)
    {
        // A part that is no array leaves its store as it was, while an empty array clears it. The
        // score, too, changes only when it is named, so a partial document does no harm to the
        // rest.
        Refill(dailyCounters, document["dailyTaskInfo"]);
        Refill(claimedDaily, document["dailyTaskFinish"]);
        Refill(claimedDailyBoxes, document["dailyTaskBoxIds"]);
        if (document.HasKey("dailyTaskScore"))
            score = document.GetInt("dailyTaskScore");
    }

    [Push(NetCall.ON_DAILY_UPDATE, Member = NetStatus.DATA)]
    public void UpdateDailyTaskInfo(JsonValue record)
    {
        // The record carries the new total and not a step: 3 followed by 5 leaves 5.
        GetDailyTaskInfoOfTaskId(record.GetInt("taskId")).operateValue = record.GetLong("taskValue");
        RedDots.Instance.Touch(WndType.DailyTask);
    }

    /// <summary>
    /// Owning is asked first, so the mark of today's reward counts only for a card that the player
    /// has.
    /// </summary>
    private static TaskState CardState(bool isOwned, bool isTaken) =>
        !isOwned ? TaskState.Doing : isTaken ? TaskState.GetedReward : TaskState.Complete;

    /// <summary>
    /// Lit by a finished quest or by an unopened chest within reach: a score of 60 lights for a
    /// chest at 60, but not for one at 80.
    /// </summary>
    [Lights(WndType.DailyTask)]
    private bool IsDailyRed() =>
        Finished.Any()
        || GetTaskScoreBoxWithType(ScoreBoxType.DailyQuests).Exists(box => !IsGetedDailyTaskBox(box.Id) && score >= box.TargetScore);

    /// <summary>
    /// The rows stay, since they belong to the tables and not to the day; Clear empties them
    /// separately.
    /// </summary>
    private void ClearDay()
    {
        dailyCounters.Clear();
        claimedDaily.Clear();
        claimedDailyBoxes.Clear();
        score = 0;
    }
}
