namespace Sixways.Game.Events;

/// <summary>The page of an exchange: what one has too much of becomes what one lacks, so many times.</summary>
[ActivityPage("TimeExchangeObj", EventKind.Swap)]
public sealed class TimeExchangeCtrl : ComAct
{
    private ActTitle title = null!;
    private UIEndlessList endlessList = null!;

    public override void Refresh()
    {
        title.Show(EventId);
        endlessList.Show(Manager.GetFestivalAct(EventId).targets,
            (ExchangeItemCtrl item, FestivalTargets swap) => item.Show(EventId, swap));
    }

    protected override void OnStarted() => Manager.SetExchangeSeen(EventId);
}

/// <summary>One swap: up to two costs, an arrow, and what they become.</summary>
public sealed class ExchangeItemCtrl : Component
{
    private Table rewardGrid = null!;
    private KnapsackItemCtr[] costs = [];
    private KnapsackItemCtr reward = null!;
    private SceneObject plushObj = null!, transObj = null!;
    private Label remainLab = null!;
    private Button btn = null!;
    private int eventId, gear;

    /// <summary>A swap that this version has no row for can't be made.</summary>
    public void Show(int ofEvent, FestivalTargets swap)
    {
        (eventId, gear) = (ofEvent, swap.Gear);
        var row = ActivityManager.Instance.GetLimitExchange(gear);
        foreach (var (place, icon) in costs.Index())
        {
            icon.Object.Active = place < row?.CostInfo.Count;
            if (icon.Object.Active)
                icon.Init(row!.CostInfo[place], showIsEnough: true, showOwnNum: false);
        }
        plushObj.Active = row?.CostInfo.Count > 1;
        transObj.Active = reward.Object.Active = row != null;
        if (row != null)
            reward.Init(row.RewardInfo[0]);
        rewardGrid.Arrange();
        var left = Math.Max(0, (row?.Count ?? 0) - swap.FinishCount);
        remainLab.Text = row == null ? "" : $"{LanguageTool.GetText("remain_count")} {left}/{row.Count}";
        btn.Grey = !ActivityManager.Instance.CanSwap(swap);
    }

    private void OnBtn()
    {
        if (!btn.Grey)
            btn.SendOnce(() => ActivityManager.Instance.GetActReward(eventId, gear));
    }
}
