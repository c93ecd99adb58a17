/*
 * Draws one ActStep and acts on its buttons. Show keeps the row and derives from its state which
 * button, mark and bar are seen; OnBtn and OnGo later read that same row. Show must therefore have
 * run before a click can be handled.
 */
namespace Sixways.Game.Events;

/// <summary>A step of an event in a column of its own: the goal, the gifts, and the button that takes them.</summary>
public sealed class ComActContentItem : Component
{
    private Card ground = null!;
    private Label Text1 = null!, note = null!;
    private RewardPile rewards = null!;
    private Progress progress = null!;
    private Button getBtn = null!, noBtn = null!;
    private SceneObject getedObj = null!;
    private ActStep? step;

    public void Show(ActStep row)
    {
        step = row;
        Text1.Text = row.Text;
        rewards.Show(row.Rewards);
        ground.Chosen = getBtn.Object.Active = row.State == ActItemState.canReceive;
        // A step that asks for money keeps this button in colour, as a way to the shop. Elsewhere
        // it is grey and just says that the goal is not reached.
        noBtn.Object.Active = row.State == ActItemState.noReach;
        (noBtn.Grey, noBtn.Text) = (!row.AsksForMoney, LanguageTool.GetText(row.AsksForMoney ? "recharge" : "no_reach"));
        note.Text = row.Note;
        getedObj.Active = row.State == ActItemState.received;
        var (value, target) = row.Progress;
        // A target of 0 means that there is nothing to measure: the bar is hidden and the division
        // below is skipped. Otherwise 30 of 100 fills 0.3, and 150 of 100 is cut to a full bar
        // reading 100/100.
        progress.Object.Active = target > 0 && row.State is ActItemState.canReceive or ActItemState.noReach;
        (progress.Value, progress.Text) =
            (target > 0 ? Math.Min(1, (float)value / target) : 0, $"{Math.Min(value, target):N0}/{target:N0}");
    }

    private void OnGo()
    {
        if (!step!.AsksForMoney)
            return;
        // Windows are closed before the shop is opened, so that the shop is not among those
        // closed.
        UIManager.GetInstance().CloseAllUI();
        GotoFucManager.Instance.GotoMainShop(ShopCtrl.Diamond);
    }

    private void OnBtn() => getBtn.SendOnce(() => ActivityManager.Instance.GetActReward(step!.EventId, step.Gear));
}
