/*
 * Opens windows that belong to something with an end, moves the server clock just past that end,
 * and checks what the player then sees. LetItEnd does this for one window and gathers complaints
 * in faults, so that one run reports all of them. GoTo brings the game back to a chosen day, which
 * is needed after each ending because the clock has moved on. The remaining tests cover a question
 * left open over midnight and things that end without an event.
 */
namespace Sixways.Game.Tests.Events;

/// <summary>What ends while somebody looks at it says so: its clock, its buttons, and whoever presses them.</summary>
public sealed class EndingTests : IDisposable
{
    private const string Sentence = "This event has ended.";

    /// <summary>
    /// Names of buttons that may stay bright after the end.
    /// </summary>
    private static readonly string[] OnlyShow = ["rankRewardsBtn"];

    /// <summary>Windows whose icons tell no time, and the days on which they are there.</summary>
    private static readonly (int Day, Func<UIComponent> Open)[] Quiet =
    [
        (20, DiamondTurntablePanel.Create), (20, HappyLotteryPanel.Create), (27, LuckyRollPanel.Create), (36, ElevenMallPanelCtrl.Create),
    ];

    private readonly TestGame game = new();
    private readonly List<string> faults = [];

    /// <summary>
    /// Whatever window is uppermost at the moment of the call, so its value changes as windows open
    /// and close.
    /// </summary>
    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    private static EventRow Row => UIManager.GetInstance().GetBasePanel()!.Object.Below<EventRow>()!;

    public void Dispose() => game.Dispose();

    /// <summary>Every page of the fair and every icon with a countdown, on days that together have all events of the calendar.</summary>
    [Fact]
    public void WhateverEndsWhileItIsOpenSaysSo()
    {
        game.Enter(advanced: true, "give 10000 9000", "give 10068 50");
        // Pages and icons that were already tried on an earlier day are skipped, since many of
        // them run over several of the days.
        HashSet<string> seen = [];
        foreach (var day in (int[])[1, 6, 8, 15, 20, 22, 27, 29, 36, 64])
        {
            GoTo(day);
            foreach (var id in PagesOfToday())
            {
                if (!seen.Add($"page {id}"))
                    continue;
                ActivityBasePanelCtrl.Create(id);
                LetItEnd($"page {id} on day {day}", () => Top.Object.Below<ComAct>()!);
                // LetItEnd has moved the clock beyond the end of the page, so the day must be set
                // again before the next page opens.
                GoTo(day);
            }
            // The icons are listed anew in each round because GoTo redraws the row. The place is
            // kept instead of the icon, and the loop ends when the list has nothing there.
            for (var place = 0; IconsWithAnEnd().ElementAtOrDefault(place) is { } icon; place++)
            {
                var name = icon.Object.Get<MenuButton>()!.Text;
                if (!seen.Add(name))
                    continue;
                Interface.Click(icon.Object);
                LetItEnd($"{name} on day {day}", () => Top as IEnds ?? Top.Object.Below<IEnds>());
                GoTo(day);
            }
        }
        foreach (var (day, open) in Quiet)
        {
            GoTo(day);
            // This opens the window and notes its name in one go.
            seen.Add($"{open()}");
            LetItEnd($"{Top} on day {day}", () => Top as IEnds ?? Top.Object.Below<IEnds>());
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(game.App.Errors);
        // Guards against an empty run: without pages or icons there would be no faults either.
        Assert.True(seen.Count > 20, string.Join(", ", seen));
    }

    /// <summary>Midnight comes between the question and the answer, and closes the question.</summary>
    [Fact]
    public void WhoeverIsAskedOverMidnightPaysNothing()
    {
        game.Enter(advanced: true, "day 27", "give 10000 9000");
        LuckyRollPanel.Create();
        game.AwaitReplies();
        game.Press("LuckyRollPanel/addTimesBtn");
        // One second past the end, while the question of the price is still open.
        game.Console($"clock {UIManager.Find<LuckyRollPanel>()!.EndTime + 1}");
        game.AwaitReplies();
        Assert.Null(UIManager.Find<CostConfirmDlg>());
        game.Player.Click("LuckyRollPanel/addTimesBtn");
        Assert.True(game.Player.Sees(Sentence));
        game.AwaitReplies();
        // Neither the closed question nor the later click may have sent a purchase to the server.
        Assert.Empty(game.Server.Faults.Heard(NetProtocol.BUY_LUCKY_ROLL_TIMES));
    }

    /// <summary>What ends without an event: a season, a war, and what somebody has left in the road for an hour.</summary>
    [Fact]
    public void SoDoesWhateverHasHoursOfItsOwn()
    {
        game.Enter(advanced: true, "give 10048 50", "wait 18900");
        game.Settle();
        // The envelope may already have opened by itself, and it is only created if it has not.
        LetItEnd("an envelope", () => UIManager.Find<WorldBossRedBagCtr>() ?? WorldBossRedBagCtr.Create());

        game.CloseDownTo<MainCtrl>();
        game.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("war");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyWar);
        game.AwaitReplies();
        // This window may lack a countdown. If it has one, it must still have run out.
        LetItEnd("a point of the war", () => UIManager.Find<WarPointPanelCtrl>() ?? WarPointPanelCtrl.Create(6), hasClock: false);

        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.CampTrail);
        game.AwaitReplies();
        // The trail lasts until the daily reset, so one second later its window must close by
        // itself and tell the player that the day has turned.
        game.Console($"clock {PlayerInfo.Instance.GetNextResetTime() + 1}");
        game.App.Until(() => Top is not CampTrialCtrl, within: 20);
        Assert.True(game.Player.Sees(ErrorStatus.GetText(Refused.DayHasTurned)));

        game.CloseDownTo<MainCtrl>();
        game.Console("summit 1");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ScoreArena);
        game.AwaitReplies();
        ScoreArenaCtrl.Create();
        game.AwaitReplies();
        game.Console("summit 2");
        // The closed window may still be found for a while, so both a missing and a closed one
        // count as gone.
        game.App.Until(() => UIManager.Find<ScoreArenaCtrl>() is null or { IsClosed: true }, within: 20);
        Assert.True(game.Player.Sees(LanguageTool.GetText("summit_goes_on")));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(game.App.Errors);
    }

    private void GoTo(int day)
    {
        game.CloseDownTo<MainCtrl>();
        game.Console($"day {day}");
        // Nobody is told anew when a clock goes back.
        ActivityManager.Instance.LoadAllActivity();
        ElevenMallDataMgr.LoadData();
        game.AwaitReplies();
        game.Settle();
        Row.Redraw();
    }

    private List<int> PagesOfToday()
    {
        // Opened only to learn which pages the day has. They are copied into a list before the
        // window closes.
        var pages = ActivityBasePanelCtrl.Create(0);
        game.AwaitReplies();
        game.Settle();
        List<int> shown = [.. pages.Shown];
        game.CloseDownTo<MainCtrl>();
        return shown;
    }

    /// <summary>
    /// Icons below a hidden parent are included, but not those that are switched off themselves. An
    /// EndTime of zero means no countdown.
    /// </summary>
    private static List<MainMenuActivityShowCtrl> IconsWithAnEnd() =>
        [.. Row.Object.All<MainMenuActivityShowCtrl>(hidden: true).Where(icon => icon.Object.Active && icon.EndTime > 0)];

    /// <summary>
    /// Opens the window through find, checks that nothing claims to be over yet, passes the end and
    /// then judges the result. A window may vanish if it showed its end first. One that stays must
    /// have run-out clocks, and buttons that answer with the sentence.
    /// </summary>
    private void LetItEnd(string what, Func<IEnds?> find, bool hasClock = true)
    {
        find();
        game.AwaitReplies();
        game.Settle();
        // It comes again by itself, and its clock says when.
        if (Top is WorldBossController)
            return;
        // Find runs again after the replies, because the window may have been filled or replaced
        // by then. A missing place and an end of zero are both noted as a fault.
        if (find() is not { EndTime: > 0 } place)
        {
            faults.Add($"{what}: {Top} has no end.");
            return;
        }
        // Kept from before the end, so that it can be told afterwards whether this very window is
        // still there.
        var root = ((Component)place).Object;
        // Some clocks count to a moment before the real end. Only if that moment is still ahead is
        // a run-out clock a fault, whereas a button that is over is one in either case.
        if ((place.CountsUntil > ServerClock.Now && Clocks().Any(clock => clock.HasEnded))
            || Buttons().Any(button => button.IsOver))
            faults.Add($"{what}: it has ended before its time.");
        game.Console($"clock {place.EndTime + 1}");
        game.AwaitReplies();
        var hasSaidSo = false;
        // Fifteen steps of a tenth of a second make 1.5 seconds. The screen is read after each
        // step because the word may stand there only briefly before the window goes.
        for (var step = 0; step < 15; step++)
        {
            game.App.Step(1, .1f);
            hasSaidSo |= game.Player.Sees("00:00:00") || game.Player.Sees("Ended");
        }
        if (!root.Alive() || !root.ActiveInTree)
        {
            if (!hasSaidSo)
                faults.Add($"{what}: it went away without a word.");
            return;
        }
        // With hasClock a missing countdown is a fault. Without it, only a countdown that is still
        // running is.
        if ((hasClock && Clocks() is []) || Clocks().Any(clock => !clock.HasEnded))
            faults.Add($"{what}: its clock says \"{string.Join(", ", Clocks().Select(clock => clock.Value))}\".");
        foreach (var button in Buttons())
        {
            Interface.Click(button.Object);
            // Being marked as over is not enough: the click must also bring up the sentence.
            if (!button.IsOver || !game.Player.Sees(Sentence))
                faults.Add($"{what}: {button.Object.Path} says nothing.");
        }

        // Small marks lead elsewhere, as do the heads and cards of lists.
        faults.AddRange(root.All<Button>().Where(button => button is not IconButton && !button.Ends && !button.Grey
            && !OnlyShow.Contains(button.Object.Name))
            .Select(button => $"{what}: {button.Object.Path} is still bright."));

        // Both local functions search again at each call, so clocks and buttons that were redrawn
        // at the end are the ones judged.
        List<Countdown> Clocks() => [.. root.All<Countdown>().Where(clock => clock.Ends)];

        List<Pressable> Buttons() => [.. root.All<Pressable>().Where(button => button.Ends)];
    }
}
