/*
 * Runs one spin at a time and draws the state that ActivityManager keeps. OnOne checks the stake
 * and the spins left, locks the wheel through IsBusy and sends the request; OnResult turns the
 * wheel to the sector the server names and shows the prize when it stops. Each way out, a failed
 * request too, ends in Free, which unlocks the wheel, loads the winners again and has the window
 * redrawn.
 */
namespace Sixways.Game.Events;

/// <summary>The Big Wheel: diamonds bought unlock spins, and the stake comes back times the factor on which the wheel stops.</summary>
public sealed class DiamondTurntablePanel : UIComponent, IEnds
{
    private const int Id = OperateEvenType.DiamondTurntable;

    private LuckeyTurntable turntableMachine = null!;
    private Label[] sectors = [];
    private WinnerListCtrl winners = null!;
    private Label rewardTimesDesc = null!;
    private PriceButton oneBtnInfo = null!;

    public long EndTime => State.EndTime;

    private static ActivityManager Manager => ActivityManager.Instance;

    private static FestivalActReceiveState State => Manager.GetFestivalAct(Id);

    /// <summary>The spins that are unlocked and not made yet.</summary>
    private static int Left => Manager.GetDiamonTurntableTimes(State.Money) - State.finishCount;

    public static DiamondTurntablePanel Create()
    {
        if (UIManager.FindSeen<DiamondTurntablePanel>() is { IsClosed: false } open)
            return open;
        Manager.LoadWinners(Id);
        return Create<DiamondTurntablePanel>("DiamondTurntablePanel");
    }

    protected override void DrawState()
    {
        // This stands before the early return, so that the button turns grey even while the rest
        // is left alone.
        oneBtnInfo.Grey = turntableMachine.IsBusy;
        // While the wheel turns, the screen keeps what it showed.
        if (turntableMachine.IsBusy)
            return;
        // Labels and sectors are paired by place, and the shorter of the two ends the pairing.
        foreach (var (sector, label) in State.turntableInfo.Zip(sectors))
            label.Text = LanguageTool.GetText("turntable_item_reward", sector.odds);
        // A target of 1,000 with 600 counted leaves 400. Without a next target the result is zero
        // or less, which picks the text without a sum.
        var missing = (Manager.GetNextDiamonTurntable(State.Money)?.Target ?? 0) - State.Money;
        rewardTimesDesc.Text = missing < 1
            ? LanguageTool.GetText("turntable_505_times_desc_1", Left)
            : LanguageTool.GetText("turntable_505_times_desc", Left, $"{missing:N0}");
        // The stake depends on the spins already made. When no row fits, the button keeps its last
        // price.
        if (Manager.GetCurDiamonTurntable(State.finishCount) is { } spin)
            oneBtnInfo.Show(spin.CostInfo, 1);
        winners.Show(Id);
    }

    private void OnRecharge() => GotoFucManager.Instance.GotoMainShop(ShopCtrl.Diamond);

    private void OnOne()
    {
        // The stake is checked before the spins left, so a player short of both is told of the
        // stake alone. Only the first cost of the row counts.
        if (turntableMachine.IsBusy || Manager.GetCurDiamonTurntable(State.finishCount)?.CostInfo[0] is not { } stake
            || !KnapsackManager.Instance.IsItemEnoughWithTip(stake.Type, stake.Num))
            return;
        if (Left < 1)
            WeakTipCtrl.CreateTip("turntable_505_no_times");
        else
            // It gives back more than it takes, so nobody is asked.
            oneBtnInfo.SendOnce(() =>
            {
                turntableMachine.IsBusy = true;
                new SocketIOCommand(this, NetProtocol.ON_DIAMOND_TURNTABLE_START,
                    reply => OnResult(reply, stake.Type, stake.Num), _ => Free()).Send();
            });
    }

    /// <summary>
    /// Coin and stake are those of the click, because the state may have moved on to the next
    /// spin's cost by now.
    /// </summary>
    private void OnResult(JsonValue reply, int coin, int stake)
    {
        // The server names a gear, not a place on the wheel. One that no sector bears frees the
        // wheel without a turn.
        var gear = GameUtil.GetServerJsonToData(reply, NetCall.TURNTABLE_DIAMOND_REWARD).GetInt("gear");
        if (State.turntableInfo.FirstOrDefault(sector => sector.gear == gear) is not { } won)
        {
            Free();
            return;
        }
        // The place in the list is the one DrawState used for the labels, so the wheel stops at
        // the odds that are paid.
        turntableMachine.OnClickRoll(State.turntableInfo.ToList().IndexOf(won), () =>
        {
            Free();
            RewardTip.Create([new BaseEntity.Types.RewardInfo { Type = coin, Num = Wheels.Winnings(won.odds, stake) }]);
        });
    }

    private void Free()
    {
        // The lock must be off before the redraw, which would otherwise stop at the grey button.
        turntableMachine.IsBusy = false;
        Manager.LoadWinners(Id);
        Stale();
    }

    [ShowsIcon(41)]
    private static EventIcon? ShowWheel() => !Manager.CheckFestivalActOpen(Id)
        ? null
        : new($"activity_page_{Id}", LanguageTool.GetText($"act_tab_{Id}"), () => Create())
        { IsRed = Left > 0 };
}
