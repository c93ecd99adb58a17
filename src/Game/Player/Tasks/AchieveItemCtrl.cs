namespace Sixways.Game.Player;

/// <summary>The present step of one chain of achievements.</summary>
public sealed class AchieveItemCtrl : Component
{
    private AchieveTaskEntity step = new();
    private AchieveCtrl? screen;
    private Card ground = null!;
    private Label nameLab = null!, contentLab = null!;
    private Badge achieveVal = null!;
    private Progress targetVal = null!;
    private RewardRow rewardPos = null!;
    private Button operateBtn = null!;
    private SceneObject complete = null!, whole = null!;

    private static TaskManager Tasks => TaskManager.Instance;

    public void Init(AchieveTaskEntity row, AchieveCtrl owner)
    {
        (step, screen) = (row, owner);
        var (value, isClaimed) = (Tasks.GetAchieveTaskInfoOfTaskId(row.TaskId).operateValue, Tasks.GetIsGetedAchieveTask(row.Id));
        var isReached = !isClaimed && Tasks.IsAchieveReached(row);
        nameLab.Text = LanguageTool.GetText(row.Title);
        achieveVal.Text = row.AchieveScore;
        // The row's text ends with the count, which the bar shows.
        contentLab.Text = LanguageTool.GetText(row.Content, GameUtil.GetAmountText(row.Target), GameUtil.GetAmountText(value))
            .Split('\n')[0];
        (targetVal.Value, targetVal.Text) = Share(row, value, isReached || isClaimed);
        targetVal.Object.Active = !isReached && !isClaimed;
        rewardPos.Show(row.RewardInfo);
        rewardPos.Object.Active = !isClaimed;
        // What is reached is claimed by a press anywhere, also on the reward, which explains itself until then.
        ground.Chosen = operateBtn.Object.Active = whole.Active = isReached;
        complete.Active = isClaimed;
    }

    private static (float, string) Share(AchieveTaskEntity row, long value, bool isDone)
    {
        // Ranks count downwards, and a battle's key is no amount.
        if (isDone || row.TaskId == TaskRows.RankKind || row.TaskId > 200000)
            return (isDone ? 1 : 0, row.TaskId == TaskRows.RankKind && value < 9999 ? $"{value:N0}" : isDone ? "1/1" : "0/1");
        return ((float)value / row.Target, $"{GameUtil.GetAmountText(value)}/{GameUtil.GetAmountText(row.Target)}");
    }

    private void OnClaim() => screen?.Claim(step.Id);
}
