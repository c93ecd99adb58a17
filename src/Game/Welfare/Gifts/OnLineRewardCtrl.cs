/*
 * Draws the chain of gifts for time spent online and sends the claim for the one whose turn it is.
 * Current picks the first row not yet received, and both Refresh and OnBox start from it, so the
 * countdown, the box and the click agree on one gift. OnStarted has Refresh repeated, which keeps
 * the countdown moving. The page keeps no progress of its own: states and seconds come from the
 * Manager each time.
 */
namespace Sixways.Game.Welfare;

/// <summary>A gift every few minutes, one after the other: the clock begins anew with each that is taken.</summary>
[ActivityPage("OnlineRewardObj", EventKind.OnlineGifts)]
public sealed class OnLineRewardCtrl : ComAct
{
    private Label wait = null!, allTaken = null!;
    private SceneObject box = null!, openBox = null!, light = null!;
    private KnapsackItemCtr[] rewards = [];
    private UIEndlessList ItemGrid = null!;

    /// <summary>The gift whose minutes run, or that waits; null when all of today are taken.</summary>
    private PermanentActivityEntity? Current =>
        Manager.GetPermanentActivity(EventId).FirstOrDefault(row => Manager.StateOf(row) != ActItemState.received);

    public override void Refresh()
    {
        var current = Current;
        var isReady = current != null && Manager.StateOf(current) == ActItemState.canReceive;
        allTaken.Object.Active = current == null;
        wait.Object.Active = current != null && !isReady;
        if (current != null)
        {
            // What is still missing: a gift of 300 seconds with 120 done shows 180.
            var left = ActivityManager.SecondsFor(current) - Manager.SecondsOn(current);
            wait.Text = LanguageTool.GetText("online_reward_time_format", TimeUtility.ConvertTimeFromTimeSpan2(left));
        }
        (box.Active, openBox.Active, light.Active) = (!isReady, isReady, isReady);
        foreach (var (place, icon) in rewards.Index())
        {
            // Without a current gift the comparison with null is false, so all icons go dark and
            // current! below is never reached with null.
            icon.Object.Active = place < current?.RewardInfo.Count;
            if (icon.Object.Active)
                icon.Init(current!.RewardInfo[place]);
        }
        ItemGrid.Show(Manager.GetPermanentActivity(EventId),
            (ComActContentItem item, PermanentActivityEntity row) => item.Show(StepOf(row)));
    }

    protected override void OnStarted() => Repeat(1, 1, Refresh);

    /// <summary>
    /// Progress is told in units of Target, not seconds: 120 of 300 seconds with a Target of 5
    /// gives 120 * 5 / 300 = 2.
    /// </summary>
    private ActStep StepOf(PermanentActivityEntity row) =>
        new(EventId, row.Gear, LanguageTool.GetText("online_minute_format", row.Target), row.RewardInfo, Manager.StateOf(row))
        {
            Progress = (Manager.SecondsOn(row) * row.Target / ActivityManager.SecondsFor(row), row.Target),
        };

    private void OnBox()
    {
        if (Current is not { } gift)
            WeakTipCtrl.CreateTip("none_online_reward_num");
        else if (Manager.StateOf(gift) != ActItemState.canReceive)
            WeakTipCtrl.CreateTip("online_reward_time_none");
        else
            box.SendOnce(() => Manager.GetActReward(EventId, gift.Gear));
    }
}
