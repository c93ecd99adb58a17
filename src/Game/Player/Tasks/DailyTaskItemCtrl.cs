/*
 * Fills one row from a quest and its state in TaskManager, and passes presses on. SetData keeps
 * the quest for OnClaim and OnGo and sets each part whether it is shown or not, so that a row can
 * be given another quest without traces of the last.
 */
namespace Sixways.Game.Player;

/// <summary>One quest of the day: what it asks, how far it is, what it gives, and the way to it.</summary>
public sealed class DailyTaskItemCtrl : Component
{
    private DailyTaskEntity quest = new();
    private Card ground = null!;
    private Label title = null!, contentLab = null!, targetVal = null!, mealHours = null!;
    private Badge scoreVal = null!;
    private RewardRow rewardGrid = null!;
    private Button operateBtn = null!, goBtn = null!;
    private SceneObject getedBtn = null!;

    private static TaskManager Tasks => TaskManager.Instance;

    public void SetData(DailyTaskEntity row)
    {
        quest = row;
        var state = Tasks.GetDailyTaskStateOfTaskId(row.TaskId);
        // Ahead means not finished yet. Complete shows the claim button, GetedReward the mark, and
        // a quest ahead the way to it if it has a function; None shows none of the three.
        var (isAhead, isMeal) = (state is TaskState.Doing or TaskState.UnCondition, row.TaskId == DailyQuestId.Meal);
        title.Text = LanguageTool.GetText($"daily_name_{row.TaskId}");
        // The VIP gift has the player's VIP level in its text where others have their target, and
        // its reward is looked up by that level too.
        contentLab.Text = LanguageTool.GetText(row.Content, row.TaskId == DailyQuestId.VipGift ? PlayerInfo.Instance.VipLevel : row.Target);
        (scoreVal.Text, scoreVal.Object.Active) = (LanguageTool.GetText("points_format", row.ActiveScore), row.ActiveScore >= 0);
        rewardGrid.Show(row.TaskId == DailyQuestId.VipGift
            ? PlayerManager.Instance.GetVipLevelGift(PlayerInfo.Instance.VipLevel)?.RewardGift ?? []
            : row.RewardInfo);
        ground.Chosen = operateBtn.Object.Active = state == TaskState.Complete;
        goBtn.Object.Active = isAhead && row.FunctionId > 0;
        getedBtn.Active = state == TaskState.GetedReward;
        mealHours.Text = isAhead && isMeal ? NextMeal() : "";
        // A meal depends on the clock and not on a count, so it gets a fixed text; others read
        // like 3/5.
        targetVal.Text = !isAhead ? ""
            : isMeal ? LanguageTool.GetText("daily_power_time")
            : $"{Tasks.GetDailyTaskInfoOfTaskId(row.TaskId).operateValue:N0}/{row.Target:N0}";
    }

    /// <summary>The hours of the next meal, which may be tomorrow's first.</summary>
    private static string NextMeal()
    {
        var meals = PlayerInfo.Instance.PhyPowerTimeInfo;
        // Find takes the first match in list order, so the meals must be listed by time. With
        // meals at 12 and 18, the second is named at 13 and the first again at 19.
        var next = meals.Find(meal => meal.Begin > ServerClock.Now) ?? meals.FirstOrDefault();
        return next is not null && GlobalConfig.Instance.dailyTaskPhysicPowerTimeConfig.TryGetValue(next.Id, out var hours)
            ? LanguageTool.GetText("daily_power_des", hours.Begin, hours.End)
            : "";
    }

    private void OnClaim() => operateBtn.SendOnce(() => Tasks.ClaimDaily(quest.TaskId));

    private void OnGo() => GotoFucManager.Instance.GotoFunctionOfId(quest.FunctionId, quest.FunctionValue);
}
