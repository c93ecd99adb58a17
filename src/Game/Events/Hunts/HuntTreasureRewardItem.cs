/*
 * Draws one hunt task and switches its go, take and taken widgets by the progress and receipts
 * that the hunt holds. Init stores the hunt and task that both click handlers use, so it must come
 * first.
 */
namespace Sixways.Game.Events;

/// <summary>A task of a hunt: how far it is, what it gives, and the button that goes there or takes it.</summary>
public sealed class HuntTreasureRewardItem : Component
{
    private Label descLab = null!, notBtn = null!;
    private Progress slider = null!;
    private RewardRow rewardGrid = null!;
    private Button getBtn = null!, goBtn = null!;
    private TreasureHunt hunt = null!;
    private TreasurehuntTaskEntity _entity = null!;

    public void Init(TreasureHunt current, TreasurehuntTaskEntity task)
    {
        (hunt, _entity) = (current, task);
        var (count, isTaken) = (hunt.GetProgress(task), hunt.IsReceiveReward(task));
        descLab.Text = LanguageTool.GetText(task.ContentDesc, task.Target);
        // The bar is capped, so 12 of 10 shows as 10 of 10; the button tests below use the
        // uncapped count.
        slider.Show(Math.Min(count, task.Target), task.Target);
        rewardGrid.Show(task.RewardInfo);
        goBtn.Object.Active = count < task.Target;
        // This is the same test as TreasureHunt.IsCanReceive, which drives the red dots and the
        // order of rows, so the two must change together.
        getBtn.Object.Active = count >= task.Target && !isTaken;
        notBtn.Object.Active = isTaken;
    }

    private void OnGet() => getBtn.SendOnce(() => hunt.TakeReward(_entity));

    private void OnGo() => GotoFucManager.Instance.GotoFunctionOfId(_entity.FunctionId, _entity.FunctionValue);
}
