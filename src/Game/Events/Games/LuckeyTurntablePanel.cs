/*
 * Shows one of two wheels with its prices, chests and winners, and sends the player's spins,
 * refreshes and chest requests. A spin sets IsBusy on the wheel, waits for the server's answer,
 * lets the wheel turn to the first prize won and ends in Free, which clears the flag and draws
 * again. While the flag is set, DrawState only greys the buttons, and tabs, spins and refreshes
 * are turned away. The sectors known at the press are carried along to the result, so both speak
 * of the same prizes.
 */
namespace Sixways.Game.Events;

/// <summary>The wheels that are always there. One spin shows the first prize, and then all of them are told.</summary>
public sealed class LuckeyTurntablePanel : UIComponent
{
    private LuckeyTurntable turntableMachine = null!;
    private KnapsackItemCtr[] sectors = [];
    private SceneObject turntableBg1 = null!, turntableBg2 = null!;
    private SubTabs iconTabItemList = null!;
    private WinnerListCtrl winners = null!;
    private ScoreTrack rewardProgress = null!;
    private Countdown nextFreeTime = null!;
    private PriceButton refreshFreeTimeBtn = null!, oneBtnInfo = null!, tenBtnInfo = null!;

    /// <summary>
    /// The tab drawn last, to which OnSelectTap returns when another is picked during a spin.
    /// </summary>
    private int shownTab;

    private static LuckeyTurntableManager Wheels => LuckeyTurntableManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private TurntableType Wheel => iconTabItemList.Index == 0 ? TurntableType.Normal : TurntableType.Senior;

    private static bool IsRefreshFree => ServerClock.Now >= Wheels.NextRefreshTime;

    public static LuckeyTurntablePanel Create()
    {
        if (UIManager.FindSeen<LuckeyTurntablePanel>() is { IsClosed: false } open)
            return open;
        ActivityManager.Instance.LoadWinners(ActivityManager.LuckyWheel);
        return Create<LuckeyTurntablePanel>("LuckeyTurntablePanel");
    }

    protected override void DrawState()
    {
        // The buttons are set before the early return, so that they turn grey even while the rest
        // of the screen is held.
        oneBtnInfo.Grey = tenBtnInfo.Grey = refreshFreeTimeBtn.Grey = turntableMachine.IsBusy;
        // While the wheel turns, the screen keeps what it showed.
        if (turntableMachine.IsBusy)
            return;
        shownTab = iconTabItemList.Index;
        (turntableBg1.Active, turntableBg2.Active) = (Wheel == TurntableType.Normal, Wheel == TurntableType.Senior);
        // Sectors and icons are paired by position, and the shorter of the two lists ends the
        // loop.
        foreach (var (sector, icon) in Wheels.GetTurnableDataByType(Wheel).Zip(sectors))
        {
            icon.Init(sector.ToRewardInfo());
            icon.SetQualityEffect(sector.rewardType > 0);
        }
        (iconTabItemList[0].Red, iconTabItemList[1].Red) =
            (LuckeyTurntableManager.IsShowRed(TurntableType.Normal), LuckeyTurntableManager.IsShowRed(TurntableType.Senior));
        ShowCost(oneBtnInfo, ten: false);
        ShowCost(tenBtnInfo, ten: true);
        rewardProgress.Show(Wheels.DrawCount, LuckeyTurntableManager.GetBoxes(), Wheels.IsRecvBoxReward);
        winners.Show(ActivityManager.LuckyWheel);
        nextFreeTime.End = Wheels.NextRefreshTime;
        if (IsRefreshFree)
            refreshFreeTimeBtn.ShowFree();
        else
            refreshFreeTimeBtn.Show(GlobalConfig.Instance.turntableRefreshCost, 1);
    }

    private void ShowCost(PriceButton button, bool ten) => button.Show(LuckeyTurntableManager.GetCost(Wheel, ten), 1);

    /// <summary>The wheel that turns stays.</summary>
    private void OnSelectTap(int tab)
    {
        // The tab list has already moved on by now, and Wheel is derived from it, so the index is
        // put back to match the wheel on screen.
        if (turntableMachine.IsBusy)
            iconTabItemList.Index = shownTab;
        else
            Stale();
    }

    private void OnOne() => Spin(oneBtnInfo, ten: false);

    private void OnTen() => Spin(tenBtnInfo, ten: true);

    private void Spin(PriceButton button, bool ten)
    {
        // Each cost is checked in turn, and the first one that the bag cannot meet ends the spin
        // before anything is sent.
        if (turntableMachine.IsBusy
            || !LuckeyTurntableManager.GetCost(Wheel, ten).TrueForAll(cost => Bag.IsItemEnoughWithTip(cost.Type, cost.Num)))
            return;
        button.SendOnce(() =>
        {
            // Kept from before the command, because a push may replace the manager's list while
            // the answer is under way or the wheel turns.
            var shown = Wheels.GetTurnableDataByType(Wheel);
            // Set before sending; from here each way out, a failed command included, has to pass
            // through Free, or the panel stays locked.
            turntableMachine.IsBusy = true;
            new SocketIOCommand(this, NetProtocol.ON_TURNTABLE_START, reply => OnResult(reply, shown), _ => Free())
            {
                ["count"] = ten ? 10 : 1,
                ["type"] = Wheel == TurntableType.Normal ? 0 : 1,
            }.Send();
        });
    }

    /// <summary>A result that names no sector of this wheel frees the screen at once.</summary>
    private void OnResult(JsonValue reply, IReadOnlyList<TurntableData> shown)
    {
        // An answer without reward info counts as an empty list and ends in Free.
        var gears = GameUtil.GetServerJsonToData(reply, NetCall.TURNTABLE_REWARD_INFO)?.Select(gear => gear.GetInt()) ?? [];
        // Gears are matched to sectors in the order of the answer, repeats are kept and unknown
        // gears drop out: 3, 99, 3 gives the prize of gear 3 twice if no sector has gear 99.
        List<TurntableData> won = [.. gears.Select(gear => shown.FirstOrDefault(sector => sector.gear == gear)).OfType<TurntableData>()];
        if (won.Count == 0)
            Free();
        else
            turntableMachine.OnClickRoll(shown.ToList().IndexOf(won[0]), () =>
            {
                Free();
                RewardTip.Create(won.Select(sector => sector.ToRewardInfo()), GotoFucManager.Instance.DequeueFunc);
            });
    }

    private void Free()
    {
        // Cleared before Stale, since DrawState would otherwise stop at the busy check and leave
        // the old screen.
        turntableMachine.IsBusy = false;
        ActivityManager.Instance.LoadWinners(ActivityManager.LuckyWheel);
        Stale();
    }

    private void OnBox(int box) =>
        rewardProgress.SendOnce(() => new SocketIOCommand(NetProtocol.ON_GET_TURNTABLE_BOX_REWARD) { ["boxId"] = box }.Send());

    private void OnRefresh()
    {
        var cost = GlobalConfig.Instance.turntableRefreshCost[0];
        if (turntableMachine.IsBusy)
            return;
        // Judged anew at the click, so a refresh that has become free since the last drawing is
        // not charged for.
        if (IsRefreshFree)
            Refresh();
        else
            CostConfirmDlg.Create(
                cost.Type, cost.Num, Refresh, title: LanguageTool.GetText("refresh_confirm"),
                context: LanguageTool.GetText("refresh_turntable_tip"));
    }

    private void Refresh() => refreshFreeTimeBtn.SendOnce(() => new SocketIOCommand(this, NetProtocol.ON_UPDATE_TURNTABLE_INFO).Send());
}
