/*
 * Plays the event windows of the game as a player would, by clicks, console commands and server
 * messages, and checks the screen, the bag and the managers' records. Each test enters the game
 * first, directly or through OpenPacks, then opens a window and awaits the server's replies before
 * it trusts what it reads. Some tests hold an answer back on purpose, to see what a click or a
 * closed window does in the meantime. The helpers at the end choose cards, wait for a prize to be
 * told and clear it away, so that the next round does not mistake an old prize for a new one.
 */
namespace Sixways.Game.Tests.Events;

/// <summary>A player who looks at every event, and plays each game of chance to its end.</summary>
public sealed class EventWindowTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object of this class for each test and for each row of a theory, so each
    /// one starts with a game of its own, which Dispose ends.
    /// </summary>
    private readonly TestGame game = new();

    private static ActivityManager Manager => ActivityManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void APackIsStillLimitedByTheDayWhenTheServerNoLongerSaysSo()
    {
        game.Enter();
        // The first message gives the pack refreshType 1; the fragment brings its own comma
        // because it is spliced in right after limitCount. The check comes after both messages, so
        // the daily limit has to outlast the second, and Assert.Single shows that the second
        // message adds no further pack.
        foreach (var limit in new[] { ""","refreshType":1""", "" })
            game.Change(player => player.Tell(NetCall.PROMOTION_GIFT_DATA, JsonValue.Parse(
                $$"""{"endTime":{{player.Now + ServerCalendar.Day}},"items":[{"goodType":1,"limitCount":2{{limit}}}]}""")));
        Assert.True(Assert.Single(Manager.GetPromotionGiftData().items).IsLimitedByDay);
    }

    [Fact]
    public void WhoeverPaysForAPackLeavesTheWindowAndGetsIt()
    {
        ChooseAPackForMoney();
        game.Press("ActivityBasePanel/buyBtn");
        // The window has to be gone before the payment is confirmed, not only after the pack has
        // arrived.
        Assert.Null(UIManager.Find<ActivityBasePanelCtrl>());
        game.Player.Click("ConfirmDlgTwo/confirmBtn");
        game.App.Until(() => UIManager.Find<RewardTip>() != null, within: 30);
        Assert.Contains(Manager.GetPromotionGiftData().items, pack => pack is { IsForMoney: true, BoughtCount: 1 });
    }

    [Fact]
    public void WhoeverHasLeftThePacksBeforeTheAnswerIsNotAskedToPay()
    {
        ChooseAPackForMoney();
        // Answers are held before the click, so the reply to the purchase can't arrive while the
        // packs are open. It is let go only when the player is back in town, where it must bring
        // up no dialog.
        game.Server.Faults.HoldAnswers();
        game.Player.Click("ActivityBasePanel/buyBtn");
        game.CloseDownTo<MainCtrl>();
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        game.Settle();
        Assert.Null(UIManager.Find<ConfirmDlg>());
    }

    [Fact]
    public void ThePacksOpenOnTheFirstEvenWhenItIsSoldOut()
    {
        OpenPacks("give 10000 9000");
        var first = Manager.GetPromotionGiftData().items[0];
        // Uses up the limit through the manager instead of the window. The requests go out one
        // after another, and a single wait below covers them all.
        for (var bought = 0; bought < first.LimitCount; bought++)
            ActivityManager.BuyPromotionGift(first.GoodType);
        game.AwaitReplies();
        // The page is opened afresh after the purchases, since the test is about which pack an
        // opening page chooses. With a limit of 2 the text must end in " 0/2"; the space before
        // the zero keeps a count such as 10 from passing.
        ShowPacks();
        Assert.EndsWith($" 0/{first.LimitCount}", game.Player.Text("ActivityBasePanel/remainCountLab"));
    }

    /// <summary>Whatever the calendar brings in five weeks has a page that says something, and an icon in town that opens.</summary>
    [Fact]
    public void EveryPageOfFiveWeeksOpens()
    {
        game.Enter(advanced: true);
        HashSet<int> seen = [];
        // The days are worked out while the server's state is being read and come back as a
        // finished list, so the loop can change the day without touching that read again.
        foreach (var day in game.Server.Running.Read(player => DaysOfChange(player.Turn)))
        {
            game.Console($"day {day}");
            var centre = ActivityBasePanelCtrl.Create(0);
            game.AwaitReplies();
            game.Settle();
            // Checked both ways: the notice must appear on a day without pages and must be absent
            // on a day with any.
            Assert.Equal(centre.Shown.Count == 0, game.Player.Sees("The fair is packing up."));
            // Walks over a copy, so that a change to Shown while a page opens can't break the
            // loop.
            foreach (var id in centre.Shown.ToList())
            {
                centre.OpenActContent(id);
                game.AwaitReplies();
                game.Settle();
                Assert.True(game.Player.Texts("ActivityBasePanel/contentPos").Count() > 4, $"Event {id} on day {day} has an empty page.");
                seen.Add(id);
            }
            // OpenIcons works on the row of icons in town and takes any window other than the base
            // panel for one that an icon opened, so the centre has to be closed first.
            game.CloseDownTo<MainCtrl>();
            OpenIcons(day);
            // Checked at the end of each day, so the day in the message is the one on which the
            // first error turned up.
            Assert.True(game.App.Errors.Count == 0, $"Day {day}: {string.Join('\n', game.App.Errors)}");
        }
        // The listed events must all have been seen, while others may come on top. Without this, a
        // calendar that brought nothing would pass the loop above.
        Assert.Superset(new HashSet<int> { 501, 502, 503, 1001, 1002, 1003, 2001, 2002, 3001, 3002, 100003 }, seen);
    }

    [Fact]
    public void TheTimeSyncSwitchesTheButtonsOfSomeEvents()
    {
        game.Enter(advanced: true, "day 8");
        Assert.Equal([OperateEvenType.PrayActivity], ButtonsAfter("{}"));
        // The four syncs build on each other. Here wish 0 takes the first prayer away, while wish2
        // and fr add two buttons. The next sync leaves out both wish fields, and the second prayer
        // stays: a missing field changes nothing.
        Assert.Equal([OperateEvenType.PrayActivity2, OperateEvenType.ElevenMall], ButtonsAfter("""{"wish":0,"wish2":1,"fr":1}"""));
        var now = ServerClock.Now;
        // The promotion is a pair of start and end times, here from a minute ago to a minute
        // ahead, and the spaces around the numbers must do no harm. The last sync ends it a second
        // ago, so its button goes.
        Assert.Equal([OperateEvenType.PrayActivity2, OperateEvenType.PromotionGift],
            ButtonsAfter($$"""{"fr":0,"promotion":" {{now - 60}} , {{now + 60}}"}"""));
        Assert.Equal([OperateEvenType.PrayActivity2], ButtonsAfter($$"""{"promotion":"{{now - 60}},{{now - 1}}"}"""));
    }

    /// <summary>
    /// Sends a time sync, redraws the row in town and returns those of the five switchable events
    /// whose button is showing. An icon is matched by its caption, and icons of other events are
    /// passed over. The result follows the order of the list below, not that of the icons on the
    /// screen, so expected values must keep that order too.
    /// </summary>
    private int[] ButtonsAfter(string sync)
    {
        game.Change(player => player.Tell(NetCall.ON_TIME_SYNC, JsonValue.Parse(sync)));
        var row = UIManager.GetInstance().GetBasePanel()!.Object.Below<EventRow>()!;
        row.Redraw();
        var seen = row.Object.All<MainMenuActivityShowCtrl>(hidden: true).Where(icon => icon.Object.Active)
            .Select(icon => icon.Object.Get<MenuButton>()!.Text).ToList();
        int[] switched =
        [
            OperateEvenType.PrayActivity, OperateEvenType.PrayActivity2, OperateEvenType.PrayActivity3, OperateEvenType.PromotionGift,
            OperateEvenType.ElevenMall,
        ];
        return [.. switched.Where(id => seen.Contains(LanguageTool.GetText($"act_tab_{id}")))];
    }

    private void ChooseAPackForMoney()
    {
        OpenPacks("purse 100");
        // The position in the manager's list serves as the name of the cell in the grid, so the
        // two must run in the same order.
        var pack = Manager.GetPromotionGiftData().items.ToList().FindLastIndex(offer => offer is { IsForMoney: true, LimitCount: 2 });
        game.Press($"ActivityBasePanel/ItemGrid/{pack}");
    }

    /// <summary>
    /// Enters the game with the given command, raises the level and moves to day 4. The activities
    /// are loaded again after that, because the packs must be those of the new day when the page
    /// opens.
    /// </summary>
    private void OpenPacks(string before)
    {
        game.Enter(before: before);
        game.Console("level 30");
        game.Console("day 4");
        Manager.LoadAllActivity();
        game.AwaitReplies();
        ShowPacks();
    }

    /// <summary>
    /// Closes down to town first, so that the page is built from the present state even if it was
    /// open already.
    /// </summary>
    private void ShowPacks()
    {
        game.CloseDownTo<MainCtrl>();
        ActivityBasePanelCtrl.Create(OperateEvenType.PromotionGift);
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>The days of the first five weeks on which something begins or is over. In between, all pages stay as they are.</summary>
    private static List<int> DaysOfChange(LocalServer.Turn turn)
    {
        // A day counts when its list of running events differs from that of the day before. An
        // event that runs at noon on days 8 to 14 yields 8 and 15. Ids are compared and not their
        // number, so one event taking another's place is noticed too. Day 1 is compared with the
        // noon before it.
        return [.. Enumerable.Range(1, 35).Where(day => !At(day).SequenceEqual(At(day - 1)))];

        IEnumerable<int> At(int day)
        {
            // StartOf counts from 0, so day 1 begins at StartOf(0). Noon lies well away from
            // midnight, so an event that changes over at midnight is plainly in or out.
            var noon = turn.Dates.StartOf(day - 1) + ServerCalendar.Day / 2;
            // When RunAt finds no run, the comparison with null is false and the event drops out.
            return LocalServer.CalendarEvent.All.Where(occasion => occasion.RunAt(turn, noon)?.End > noon).Select(occasion => occasion.Id);
        }
    }

    [Fact]
    public void TheDaysOfAnEventStayInTheirOrder()
    {
        game.Enter(advanced: true, "mock1Day");
        Manager.GetActReward(LongTimeActivityEventId.LoginTotalGift, 1);
        game.AwaitReplies();
        // Read after the first gift has been taken. A list that moved received days to its end
        // would fail both checks below.
        var days = Manager.StepsOf(LongTimeActivityEventId.LoginTotalGift);
        Assert.Equal(ActItemState.received, days[0].State);
        Assert.Equal(days.OrderBy(day => day.Gear), days);
    }

    /// <summary>Seven days stand before it, of which a few can be seen.</summary>
    [Fact]
    public void TheGrandGiftOfThePaidDaysNeedsNoSearching()
    {
        const int PaidDays = 503, Grand = 0;
        game.Enter(before: ["level 30", "day 8"]);
        var needed = Manager.GetRechargeBonusEntityDic(PaidDays)[Grand].Target;
        // Sets the progress on the server straight to the grand gift's target, so that it is due
        // without a single payment. The window is created afterwards and so loads the new value.
        game.Change(player => LocalServer.EventBook.Page(player, PaidDays)["value"] = needed);
        ActivityBasePanelCtrl.Create(PaidDays);
        game.AwaitReplies();
        game.Press("RechargeBonusObj(Clone)/grand/getBtn");
        // Nothing but the grand gift may be booked; the days before it stay unclaimed.
        Assert.Equal([Grand], Manager.GetFestivalAct(PaidDays).receiveInfo);
        game.CloseDownTo<ActivityBasePanelCtrl>();
        Assert.True(game.Player.Sees($"{LanguageTool.GetText("total_recharge_day")} {needed}/{needed}"));
    }

    /// <summary>From whichever sector it starts, and however slow the frames.</summary>
    [Theory]
    [InlineData(.016f)]
    [InlineData(.3f)]
    public void TheWheelStopsOnTheServersSectorAndPaysWhatItShows(float frame)
    {
        game.Enter(advanced: true, "give 10000 9000");
        var panel = LuckeyTurntablePanel.Create();
        game.AwaitReplies();
        game.Press("LuckeyTurntablePanel/iconTabItemList/royal");
        var wheel = panel.Object.Below<LuckeyTurntable>()!;
        var sectors = LuckeyTurntableManager.Instance.GetTurnableDataByType(TurntableType.Senior);
        for (var spin = 0; spin < 3; spin++)
        {
            // Counts are kept per sector and in the order of the sectors, so the sector on which
            // the wheel stops finds its own count again.
            var before = sectors.Select(sector => Bag.GetItemNum(sector.type)).ToList();
            game.Player.Click("LuckeyTurntablePanel/oneBtnInfo");
            game.AwaitReplies();
            // A click on ten spins right after one has begun must play nothing: DrawCount is
            // expected to grow by one in each round.
            game.Player.Click("LuckeyTurntablePanel/tenBtnInfo");
            // Allows about ten seconds of game time at either frame length: 625 steps of .016 or
            // 34 of .3.
            for (var step = 0; step < 10 / frame && !TestGame.IsPrizeTold; step++)
                game.App.Step(1, frame);

            var won = sectors[wheel.Shown];
            Assert.Equal(before[wheel.Shown] + won.rewardNum, Bag.GetItemNum(won.type));
            Assert.Equal(spin + 1, LuckeyTurntableManager.Instance.DrawCount);
            // The told prize has to be gone before the next spin, or the stepping loop would end
            // at once and the wheel be read too early.
            Forget<LuckeyTurntablePanel>();
        }
    }

    /// <summary>The prize is his, though nothing tells of it.</summary>
    [Fact]
    public void WhoeverLeavesDuringTheRollSeesNoPrize()
    {
        game.Enter(advanced: true, "day 27");
        LuckyRollPanel.Create();
        game.AwaitReplies();
        // This object is kept throughout the test and read again after each roll, so the replies
        // have to update it in place.
        var state = Manager.GetFestivalAct(OperateEvenType.LuckyRollActivity);
        game.Press("LuckyRollPanel/rollBtn");
        game.CloseDownTo<MainCtrl>();
        // Sixty frames of a tenth of a second give a roll that was left behind six seconds in
        // which it could still speak up.
        game.App.Step(60, .1f);
        Assert.False(TestGame.IsPrizeTold);
        Assert.Equal(1, state.targets.Sum(kind => kind.receiveInfo.Count));

        LuckyRollPanel.Create();
        game.AwaitReplies();
        game.Press("LuckyRollPanel/rollBtn");
        AwaitPrize();
        Assert.Equal(2, state.targets.Sum(kind => kind.receiveInfo.Count));
    }

    /// <summary>It is in the bag already.</summary>
    [Fact]
    public void WhoeverLeavesBeforeAPrizeIsShownHearsOfItAtOnce()
    {
        game.Enter(advanced: true, "day 16", "give 10000 9000", "give 14219 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HuntTreasure);
        game.AwaitReplies();
        game.Press("SecretHuntTreasurePanel/callTenBtn");
        // No frame is stepped between leaving and the check, so the prize has to be told by
        // BackEnd itself and not by a later update.
        UIManager.Find<SecretHuntTreasureCtrl>()!.BackEnd();
        Assert.True(TestGame.IsPrizeTold);
    }

    [Fact]
    public void WhoeverLeavesBeforeTheAnswerHearsOfHisPrizeWhenItComes()
    {
        game.Enter(advanced: true, "day 16", "give 10000 9000", "give 14219 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HuntTreasure);
        LeaveAfter("SecretHuntTreasurePanel/callTenBtn");

        game.Console("day 20");
        HappyLotteryPanel.Create();
        game.AwaitReplies();
        ChooseCards();
        game.Press("HappyLotteryPanel/lotteryRewardCtrl/slots/card3/card");
        LeaveAfter("CostConfirmDlg_1/okBtn");

        // Lets earlier requests finish first, so that the held answer is the one to this button.
        // The player is then back in town with nothing told, and releasing the answer must tell
        // the prize there. The prize is cleared at the end, because the next use starts by
        // expecting none.
        void LeaveAfter(string button)
        {
            game.AwaitReplies();
            game.Settle();
            game.Server.Faults.HoldAnswers();
            game.Player.Click(button);
            game.CloseDownTo<MainCtrl>();
            Assert.False(TestGame.IsPrizeTold);
            game.Server.Faults.AnswerAll();
            game.AwaitReplies();
            Assert.True(TestGame.IsPrizeTold, $"Nobody tells what {button} has brought.");
            Forget<MainCtrl>();
        }
    }

    /// <summary>The price that he could not pay is forgotten.</summary>
    [Fact]
    public void WhatCostsNothingAgainIsNotTooDear()
    {
        game.Enter(advanced: true);
        game.Change(player => player.Spend(KnapsackType.Diamond, player.Count(KnapsackType.Diamond)));
        LuckeyTurntablePanel.Create();
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(Palette.Bad, Ink());
        // Moves the clock one second past the free refresh. Nobody clicks, so the price has to
        // change its colour by itself.
        game.Console($"clock {LuckeyTurntableManager.Instance.NextRefreshTime + 1}");
        game.Settle();
        Assert.NotEqual(Palette.Bad, Ink());

        static Colour Ink() => Interface.Find("LuckeyTurntablePanel/refreshFreeTimeBtn/price")!.Get<Label>()!.Colour;
    }

    /// <summary>While an answer is on its way, the numbers on the screen are old: nobody plays on them.</summary>
    [Fact]
    public void NothingIsPlayedOnOldNumbers()
    {
        game.Enter(advanced: true, "day 27", "give 10000 9000");
        var faults = game.Server.Faults;

        // New prizes come to the wheel: it can't be spun for the old ones.
        LuckeyTurntablePanel.Create();
        game.AwaitReplies();
        game.Settle();
        // Keeps back the answer to this one request; the returned action lets it go. Until then
        // the purchase of new prizes is confirmed but not answered, and a click on the wheel must
        // not reach the server.
        var answer = faults.AnswerLate(NetProtocol.ON_UPDATE_TURNTABLE_INFO);
        game.Player.Click("LuckeyTurntablePanel/refreshFreeTimeBtn");
        game.Settle();
        game.Player.Click("CostConfirmDlg/confirmBtn");
        Interface.Click(Interface.Find("LuckeyTurntablePanel/oneBtnInfo"));
        answer();
        game.AwaitReplies();
        game.Settle();
        Assert.Empty(faults.Heard(NetProtocol.ON_TURNTABLE_START));
        game.Player.Click("LuckeyTurntablePanel/oneBtnInfo");
        game.AwaitReplies();
        // With the wheel now turning, the tab must not change either, so the index stays at 0.
        game.Player.Click("LuckeyTurntablePanel/iconTabItemList/royal");
        Assert.Equal(0, UIManager.Find<LuckeyTurntablePanel>()!.Object.Below<SubTabs>()!.Index);
        AwaitPrize();
        game.CloseDownTo<MainCtrl>();

        // A roll is being bought: the die waits for it, and lives again afterwards.
        LuckyRollPanel.Create();
        game.AwaitReplies();
        game.Settle();
        answer = faults.AnswerLate(NetProtocol.BUY_LUCKY_ROLL_TIMES);
        game.Player.Click("LuckyRollPanel/addTimesBtn");
        game.Settle();
        game.Player.Click("CostConfirmDlg/confirmBtn");
        Interface.Click(Interface.Find("LuckyRollPanel/rollBtn"));
        answer();
        game.AwaitReplies();
        // The click during the wait must not have left the die stuck: after the answer, an
        // ordinary press has to bring a prize.
        game.Press("LuckyRollPanel/rollBtn");
        AwaitPrize();
    }

    [Fact]
    public void TheBigWheelBringsMoreThanItTook()
    {
        game.Enter(advanced: true, "day 20");
        // Sets the money booked on the event's page, which the test expects to be good for exactly
        // two spins; the third press is refused. LoadFestival brings the figure to the client
        // before the panel opens.
        game.Change(player => LocalServer.EventBook.Page(player, OperateEvenType.DiamondTurntable)["money"] = 300);
        Manager.LoadFestival();
        DiamondTurntablePanel.Create();
        game.AwaitReplies();
        for (var spin = 0; spin < 2; spin++)
        {
            var diamonds = Bag.GetItemNum(KnapsackType.Diamond);
            game.Press("DiamondTurntablePanel/oneBtnInfo");
            AwaitPrize();
            // Compares the balance before the price was taken with the one after the prize, so the
            // prize has to exceed the price.
            Assert.True(Bag.GetItemNum(KnapsackType.Diamond) > diamonds);
            Forget<DiamondTurntablePanel>();
        }
        game.Press("DiamondTurntablePanel/oneBtnInfo");
        Assert.True(game.Player.Sees("No spins left."));
    }

    [Fact]
    public void WhoeverCannotPayTheBigWheelHearsOfThatFirst()
    {
        game.Enter(advanced: true, "day 20");
        // The purse is empty, and no money is booked for the event as in the test above. The lack
        // of diamonds has to be told before the lack of spins, by a window on top of the wheel.
        game.Change(player => player.Spend(KnapsackType.Diamond, player.Count(KnapsackType.Diamond)));
        DiamondTurntablePanel.Create();
        game.AwaitReplies();
        game.Press("DiamondTurntablePanel/oneBtnInfo");
        Assert.False(game.Player.Sees("No spins left."));
        Assert.IsNotType<DiamondTurntablePanel>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void SixCardsAreChosenTurnedAndDealtAnew()
    {
        game.Enter(advanced: true, "day 20");
        HappyLotteryPanel.Create();
        game.AwaitReplies();
        var diamonds = Bag.GetItemNum(KnapsackType.Diamond);
        // The second click on a grand prize does not give it back.
        game.Press("HappyLotteryPanel/selectRewardCtrl/groups/view/rows/0/rewardList/0");
        ChooseCards();
        game.Press("HappyLotteryPanel/lotteryRewardCtrl/slots/card3/card");
        game.Press("CostConfirmDlg_1/okBtn");
        AwaitPrize();
        game.CloseDownTo<HappyLotteryPanel>();
        Assert.Equal(diamonds - 50, Bag.GetItemNum(KnapsackType.Diamond));
        game.Press("HappyLotteryPanel/lotteryRewardCtrl/fastBtn");
        game.Press("CostConfirmDlg_1/okBtn");
        AwaitPrize();
        // The first card cost 50 and the other five cost 250 together, which makes 300 in all.
        Assert.Equal(diamonds - 300, Bag.GetItemNum(KnapsackType.Diamond));
        game.TakeRewards();
        game.AwaitReplies();
        game.Settle();

        // A new board, and all at once costs less before the first card lies open.
        ChooseCards();
        game.Press("HappyLotteryPanel/lotteryRewardCtrl/fastBtn");
        game.Press("CostConfirmDlg_1/okBtn");
        AwaitPrize();
        // All six at once cost 240 instead of 6 x 50 = 300, so the total spent rises from 300 to
        // 540.
        Assert.Equal(diamonds - 540, Bag.GetItemNum(KnapsackType.Diamond));
    }

    /// <summary>The second card is turned while the first still shows itself.</summary>
    [Fact]
    public void AQuickHandIsToldOfEachCardThatItTurns()
    {
        game.Enter(advanced: true, "day 20");
        HappyLotteryPanel.Create();
        game.AwaitReplies();
        ChooseCards();
        foreach (var card in (int[])[3, 4])
        {
            game.Player.Click($"HappyLotteryPanel/lotteryRewardCtrl/slots/card{card}/card");
            game.App.Step(2);
            game.Player.Click("CostConfirmDlg_1/okBtn");
            game.AwaitReplies();
        }
        var told = new HashSet<SceneObject>();
        // The condition also collects: each frame it notes the popup then showing. A popup that
        // stays for many frames counts once, so only two separate ones end the wait.
        game.App.Until(() =>
        {
            if (UIManager.Find<RewardTip>() is { } popup)
                told.Add(popup.Object);
            return told.Count == 2;
        }, within: 5);
    }

    [Fact]
    public void TheDieGivesEachPrizeOnceAndSellsItsRolls()
    {
        game.Enter(advanced: true, "day 27", "give 10000 2000");
        LuckyRollPanel.Create();
        game.AwaitReplies();
        var (diamonds, state) = (Bag.GetItemNum(KnapsackType.Diamond), Manager.GetFestivalAct(OperateEvenType.LuckyRollActivity));
        // Two rolls are free, and the first two for sale cost 30 and 40.
        for (var roll = 0; roll < 4; roll++)
        {
            // Without a roll left, the first press brings up the purchase and only the press after
            // it rolls. This happens in the third and fourth rounds, which pay 30 + 40 = 70.
            if (state.CurrentValue == 0)
            {
                game.Press("LuckyRollPanel/rollBtn");
                game.Press("CostConfirmDlg/confirmBtn");
            }
            game.Press("LuckyRollPanel/rollBtn");
            AwaitPrize();
            Forget<LuckyRollPanel>();
        }
        Assert.Equal(diamonds - 70, Bag.GetItemNum(KnapsackType.Diamond));
        Assert.Equal(4, state.targets.Sum(kind => kind.receiveInfo.Count));
    }

    [Fact]
    public void ALargeBasketCostsLess()
    {
        game.Enter(advanced: true, "day 36");
        ElevenMallPanelCtrl.Create();
        game.AwaitReplies();
        var (diamonds, scrolls) = (Bag.GetItemNum(KnapsackType.Diamond), Bag.GetItemNum(10012));
        game.Press("ElevenMallPanel/goodsGrid/0/buyObj/more");
        game.Press("ElevenMallPanel/goodsGrid/0/buyObj/more");
        // Two presses on the same goods make one row with a count of 2, not two rows. The row
        // reads 2 x 200 = 400, yet the order below takes 350, which is the saving under test.
        Assert.Equal([GameUtil.GetItemNameById(10012), "2 x", "200"], game.Player.Texts("ElevenMallPanel/basketGrid"));
        game.Press("ElevenMallPanel/orderBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        Assert.Equal((diamonds - 350, scrolls + 2), (Bag.GetItemNum(KnapsackType.Diamond), Bag.GetItemNum(10012)));
    }

    [Fact]
    public void ASaleMayEndOverAFilledBasket()
    {
        game.Enter(advanced: true, "day 36");
        ElevenMallPanelCtrl.Create();
        game.AwaitReplies();
        game.Press("ElevenMallPanel/goodsGrid/0/buyObj/more");
        // Ends the sale with the window still open and goods in the basket. The window has to cope
        // without an error, and its order button has to show that it is over.
        game.Console("day 60");
        game.AwaitReplies();
        game.Settle();
        Assert.False(ElevenMallDataMgr.Instance.IsMallOpen);
        Assert.Empty(game.App.Errors);
        Assert.True(Interface.Find("orderBtn")!.Get<Button>()!.IsOver);
    }

    [Fact]
    public void WhoPaysWhileHeLooksAtTheBoardMovesUpOnIt()
    {
        game.Enter(advanced: true, "day 22");
        ActivityBasePanelCtrl.Create(2001);
        game.AwaitReplies();
        game.Settle();
        Assert.Contains("Not ranked", game.Player.Texts("ActivityBasePanel/contentPos/OperateRankObj(Clone)/Window/board/myRow"));
        // Books the payment on the server alone. The board stays open while the activities are
        // loaded again, so it has to redraw itself with the new score.
        game.Change(player => LocalServer.EventBook.Count(player, EventKind.PaymentRanks, 6480));
        Manager.LoadAllActivity();
        game.AwaitReplies();
        game.Settle();
        Assert.Contains("6,480", game.Player.Texts("ActivityBasePanel/contentPos/OperateRankObj(Clone)/Window/board/myRow"));
    }

    [Fact]
    public void TheBoardOfSpendersBearsTheNameThatTheServerGivesIt()
    {
        game.Enter(advanced: true, "day 29");
        ActivityBasePanelCtrl.Create(2002);
        game.AwaitReplies();
        // Sent while the page is already open, so the new name must reach a board that has been
        // drawn. The name comes as a list of entries by language, and the end lies a day ahead, so
        // the event goes on.
        game.Change(player => player.TellOnline(NetCall.ON_OPERATE_LOAD, JsonValue.Array(new JsonValue
        {
            ["eventId"] = 2002,
            ["eventName"] = JsonValue.Array(new JsonValue { ["land"] = "en", ["value"] = "Open Hands" }),
            ["endTime"] = player.Now + ServerCalendar.Day,
        })));
        game.AwaitReplies();
        game.Settle();
        Assert.Contains("Open Hands", game.Player.Texts("ActivityBasePanel/contentPos/OperateRankObj(Clone)"));
    }

    [Fact]
    public void ABoardWhoseRowsTellNoRanksIsCountedFromTheBest()
    {
        game.Enter(advanced: true, "day 22");
        // The rows carry a score but no rank, so their places are counted from 1: Ada with 90 is
        // first and Bea with 80 second.
        game.Change(player => player.TellOnline(NetCall.ON_OPERATE_RANK, JsonValue.Parse(
            """{"eventId":2001,"myRank":-1,"myScore":0,"rankInfo":[{"name":"Ada","score":90},{"name":"Bea","score":80}]}""")));
        game.AwaitReplies();
        Assert.Equal([("Ada", 1), ("Bea", 2)], Manager.GetBoard(2001)!.Rows.Select(row => (row.PLayerName, row.Rank)));
    }

    /// <summary>The dot is out as soon as the gift is taken.</summary>
    [Fact]
    public void ADotGoesWithItsGift()
    {
        game.Enter(advanced: true, "day 22");
        game.Change(player => LocalServer.EventBook.Count(player, EventKind.Draws, 1));
        Manager.LoadAllActivity();
        game.AwaitReplies();
        var centre = ActivityBasePanelCtrl.Create(OperateEvenType.SumSeniorSummon);
        game.AwaitReplies();
        game.Settle();
        // Proves that the dot was lit at all, without which the last check would mean nothing. The
        // activities are not loaded again after the gift is taken, so its own answer has to put
        // the dot out.
        Assert.True(RedDots.Instance.IsLit(WndType.ActivityCenter));
        game.Press("ActivityBasePanel/contentPos/ItemGrid/0/getBtn");
        game.CloseDownTo<ActivityBasePanelCtrl>();
        Assert.False(RedDots.Instance.IsLit(WndType.ActivityCenter));
    }

    [Fact]
    public void WhoeverLacksCoinsForAPrayerIsToldSoAndOfferedNothing()
    {
        game.Enter(advanced: true, "day 8");
        // A negative amount takes items away; taking as many as the bag holds leaves none.
        game.Console($"give {KnapsackType.PrayCoin} -{Bag.GetItemNum(KnapsackType.PrayCoin)}");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ActivityPray);
        game.AwaitReplies();
        game.Press("ActivityPrayPanel/prayOnceBtn");
        // The prayer window must still be on top, so no offer to buy coins has opened over it; a
        // passing tip is all he gets.
        Assert.IsType<ActivityPrayPanel>(UIManager.GetInstance().PeakUIComponent());
        Assert.NotNull(Scenes.Find<WeakTipCtrl>());
    }

    [Fact]
    public void TheFairOpensOnlyWhileThereIsOne()
    {
        game.Enter(advanced: true, "day 6");
        game.Press("MainMenuPanel/ActivityCenterBtn");
        Assert.True(UIManager.GetInstance().IsBasePanel() && game.Player.Sees("There is no event right now."));
        game.Console("day 8");
        game.Press("MainMenuPanel/ActivityCenterBtn");
        Assert.NotNull(UIManager.Find<ActivityBasePanelCtrl>());
    }

    /// <summary>She shows herself at the next return to town, not over a battle's map or result, and leads to the altar.</summary>
    [Fact]
    public void SorrelTellsThatSheIsInPort()
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 1, 1, 1);
        game.Settle();
        // The event begins while the map is open. The map must stay on top, and the announcement
        // may come only after the return to town below.
        game.Console("day 22");
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<StoryWaveChooseController>(UIManager.GetInstance().PeakUIComponent());
        game.CloseDownTo<MainCtrl>();
        game.App.Until(() => UIManager.Find<CallActivityCtrl>() != null, within: 20);
        game.App.Step(10, 0.1f);
        game.Press("CallActivityPanel/goBtn");
        Assert.NotNull(UIManager.Find<CallAltarPanelController>());
    }

    [Fact]
    public void AnotherPandoraBoxIsChosenByOnePressAndPutBackByTheNextAndAnOrderChoosesTheFirst()
    {
        game.Enter(advanced: true, "give 10060 1", "give 18000 1", "give 10059 10");
        var panel = PandoraBoxPanel.OnCreate();
        game.Settle();
        // The cells are looked up once and read until the end, so the grid has to keep the same
        // ones when the choice changes.
        var boxes = Interface.Find("PandoraBoxPanel/boxGrid")!.All<KnapsackItemCtr>();
        Assert.True(boxes[0].Selected);
        game.Player.Click(boxes[1].Object);
        game.Settle();
        Assert.Same(panel, UIManager.GetInstance().PeakUIComponent());
        Assert.True(boxes[1].Selected);
        // This tween on the box in the middle runs exactly while a box is chosen, so it is checked
        // along with the selection.
        var onTheTable = Interface.Find("PandoraBoxPanel/curBoxIcon")!.Get<ScaleTween>()!;
        Assert.True(onTheTable.Enabled);

        game.Player.Click(boxes[1].Object);
        game.Settle();
        Assert.DoesNotContain(boxes, box => box.Selected);
        Assert.False(onTheTable.Enabled);
        game.Player.Click("PandoraBoxPanel/openBoxBtn");
        Assert.True(game.Player.Sees(LanguageTool.GetText("pandora_has_no_select_box")));

        // Nothing is chosen at this point, so the order itself has to select the first box again.
        game.Press("PandoraBoxPanel/mixBtn");
        game.Press("ComNumPanel/buyBtn");
        game.CloseDownTo<PandoraBoxPanel>();
        Assert.True(boxes[0].Selected);
    }

    /// <summary>
    /// Picks one prize of the first level, two of the second and three of the third, six in all,
    /// and confirms them. The lottery must be open and still waiting for a choice.
    /// </summary>
    private void ChooseCards()
    {
        foreach (var (level, prizes) in ((int, int)[])[(0, 1), (1, 2), (2, 3)])
        {
            for (var prize = 0; prize < prizes; prize++)
                game.Press($"HappyLotteryPanel/selectRewardCtrl/groups/view/rows/{level}/rewardList/{prize}");
        }
        game.Press("HappyLotteryPanel/selectRewardCtrl/selectSureBtn");
    }

    private void AwaitPrize() => game.App.Until(() => TestGame.IsPrizeTold, within: 20);

    /// <summary>Until no prize is told any more.</summary>
    private void Forget<T>() where T : UIComponent
    {
        // T has to be open already, as the windows above it are closed until it is on top. The
        // wait that follows keeps a prize still being told from being taken for the next one.
        game.CloseDownTo<T>();
        game.App.Until(() => !TestGame.IsPrizeTold, within: 20);
    }

    /// <summary>
    /// Clicks each visible icon in town and expects a window from each. It must be called with the
    /// base panel in front, and it returns there after each icon.
    /// </summary>
    private void OpenIcons(int day)
    {
        var row = UIManager.GetInstance().GetBasePanel()!.Object.Below<EventRow>()!;
        row.Redraw();
        // Maps each window to the caption that opened it first. TryAdd fails when a second icon
        // leads to the same window, which only the two named panels may do. The failure text is
        // built on each pass, even a good one, and can look the window up because TryAdd has run
        // before it.
        Dictionary<string, string> opened = [];
        foreach (var icon in row.Object.All<MainMenuActivityShowCtrl>(hidden: true).Where(icon => icon.Object.Active).ToList())
        {
            Interface.Click(icon.Object);
            game.AwaitReplies();
            game.Settle();
            var caption = icon.Object.Get<MenuButton>()!.Text;
            Assert.False(UIManager.GetInstance().IsBasePanel(), $"An icon opens nothing on day {day}: {caption}");
            var window = UIManager.GetInstance().PeakUIComponent()!.Object.Name;
            // Packs and gifts have several icons, each for a page of its own.
            Assert.True(opened.TryAdd(window, caption) || window is "PrivilegeGiftPanel" or "WelfareBasePanel",
                $"'{caption}' and '{opened[window]}' open the same window on day {day}.");
            game.CloseDownTo<MainCtrl>();
        }
    }
}
