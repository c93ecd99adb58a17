/*
 * Plays through the screens of gifts and checks what is paid, what counts as taken and which dots
 * remain: sign-ins, online gifts, races, war tokens, weekly goals, wishes, the feast and the fund.
 * A test usually enters with console lines that set the player's state, opens a screen, lets the
 * replies arrive with AwaitReplies and the interface come to rest with Settle, and then presses.
 * CloseDownTo clears away whatever a gift has opened on top, so that the next press reaches its
 * screen. Changes and faults on the server's side stand in for states that would take long to play
 * for.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Welfare;

/// <summary>A player who comes back every day, and takes what lies there.</summary>
public sealed class WelfareScreenTests : IDisposable
{
    private readonly TestGame game = new();

    private static ActivityManager Manager => ActivityManager.Instance;

    private static SignInManager SignIns => SignInManager.Instance;

    private static SevenRankManager Races => SevenRankManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheStepsOfTheFundAreClaimedOneAfterTheOther()
    {
        OpenFund(level: 60);
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        for (var step = 0; step < 12; step++)
        {
            // The same row is pressed each time, so a claimed step must make way at the top for
            // the next one.
            game.PressRow("GrowthFundActObj(Clone)/ItemGrid", 0);
            game.CloseDownTo<WelfareBasePanelCtrl>();
        }
        // The sum of all twelve steps; a step that is paid twice or left out would change it.
        Assert.Equal(diamonds + 3600, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    [Fact]
    public void EachDaysGiftsAreTakenOnceAndTheDotsGoWithThem()
    {
        game.Enter(before: "level 9");
        // Nine days go two beyond the book of seven, so its end is covered too.
        for (var day = 1; day <= 9; day++)
        {
            WeeklySignInPanelCtrl.Create();
            // WeekDay counts from 1 and the cards from 0.
            Take($"WeeklySignInPanel/weekItemCtrlList/{SignIns.WeekDay - 1}/gift", NetProtocol.WEEK_SIGN, isThere: true);
            game.CloseDownTo<MainCtrl>();
            Assert.True(SignIns.IsTodaySignIn());

            if (SignIns.IsActiveSevenSignIn)
            {
                SevenSignInCtrl.Create();
                // After the seventh day the book may still be active, but a press must then send
                // nothing.
                Take($"SevenSignInPanel/day{SignIns.SevenSignInDays + 1}", NetProtocol.SEVEN_SIGN, isThere: day <= 7);
                game.CloseDownTo<MainCtrl>();
            }
            // On days 8 and 9 the count stays at 7.
            Assert.Equal(Math.Min(day, 7), SignIns.SevenSignInDays);

            GotoFucManager.Instance.GotoFunctionOfId(WndType.Welfare);
            game.AwaitReplies();
            game.Settle();
            // An open tab shows no dot, so it is enough that the tab is chosen.
            Assert.True(Tab(0).Red || Tab(0).Chosen);
            // The calendar goes by the days signed, not by the date: on day 9 of this test the
            // gift is at place 8.
            Take($"MonthlySigninObj(Clone)/ItemGrid/{day - 1}/gift", NetProtocol.ON_MONTHLY_SIGNIN, isThere: true);
            game.CloseDownTo<WelfareBasePanelCtrl>();
            Assert.False(Tab(0).Red);
            game.CloseDownTo<MainCtrl>();
            game.Console("mock1Day");
        }
    }

    [Fact]
    public void AnOnlineGiftIsTakenOnceByItsNumber()
    {
        game.Enter(before: "level 9");
        game.Console("wait 200");
        var coins = KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);
        // The second request for the same gift must be paid nothing, so the 4000 coins below come
        // from one of the two.
        for (var press = 1; press <= 2; press++)
        {
            ShopManager.GetOnlineReward(1);
            game.AwaitReplies();
        }
        Assert.Equal(coins + 4000, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
        Assert.True(PlayerInfo.Instance.IsGotOnlineRewardById(1));
        Assert.Equal(ActItemState.received, Manager.StateOf(Manager.GetPermanentActivity(LongTimeActivityEventId.OnlineReward)[0]));
    }

    /// <summary>Whether that was good or not.</summary>
    [Theory]
    [InlineData("spring")]
    [InlineData("autumn")]
    public void ACodeThatIsTypedBeforeTheAnswerToTheLastOneStays(string first)
    {
        // The console sets up the code "spring" and not "autumn", so the two rows cover an answer
        // that accepts and one that refuses.
        game.Enter(before: ["level 9", "code spring 10001 5"]);
        WelfareBasePanelCtrl.Create(WelfareEvent.GiftCode);
        game.AwaitReplies();
        game.Settle();
        game.Player.Type("CDKGiftObj(Clone)/giftInput", first);
        // Holding the answers opens the gap in which the second code is typed. Neither answer may
        // empty or overwrite the field when it comes.
        game.Server.Faults.HoldAnswers();
        game.Player.Click("CDKGiftObj(Clone)/button");
        game.Player.Type("CDKGiftObj(Clone)/giftInput", "summer");
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        Assert.Equal("summer", UIManager.Find<WelfareBasePanelCtrl>()!.Object.Below<Field>()!.Value);
    }

    [Fact]
    public void APlaceOfYesterdayLightsItsDotAfterTheLogin()
    {
        game.Enter(before: ["level 12", "mock1Day"]);
        // The day that passed has ended the first race, so its place can be rewarded as soon as
        // the player is in.
        Assert.True(Races.GetTabCanReceive(RankType.LevelRank));
        Assert.True(RedDots.Instance.IsLit(WndType.SevenDayRank));
    }

    /// <summary>The first race is looked at first. Where one still runs, nothing can be taken, and the rows say so.</summary>
    [Fact]
    public void TheRanksOpenOnTheFirstRaceAndARunningOneIsNotReached()
    {
        game.Enter(before: ["level 12", "mock1Day"]);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SevenDayRank);
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(LanguageTool.GetText($"rank_act_{RankType.LevelRank}_desc"), game.Player.Text("SevenDayRankPanel/desc"));
        Assert.False(game.Player.Sees("Not reached"));
        Assert.Equal("Ended", Interface.Find("SevenDayRankPanel/endTime")!.Get<Countdown>()!.Value);
        // One day on, the first race is over, the second runs and the third has yet to open.
        Assert.Equal(["Ended", "Running", "Locked"], Enumerable.Range(0, 3).Select(place =>
            Interface.Find($"SevenDayRankPanel/tabs/{place}")!.Get<Tab>()!.Note));

        game.Press("SevenDayRankPanel/tabs/1");
        // The button of a row in a running race gives no reward but a toast that says why.
        game.Player.Click("SevenDayRankPanel/items/0/noBtn");
        game.App.Step(3);
        Assert.Equal(LanguageTool.GetText("act_no_end"), Scenes.Find<WeakTipCtrl>()!.Object.Below<ToastBand>()!.Text);
    }

    [Fact]
    public void TheRanksCloseWhenTheServerRefusesThem()
    {
        game.Enter(before: "level 12");
        game.Server.Faults.AnswerWithStatus(NetProtocol.SEVEN_RANK_LOAD, Refused.NotOpen);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SevenDayRank);
        game.AwaitReplies();
        game.Settle();
        // A refusal of the load leaves no empty screen behind.
        Assert.Null(UIManager.Find<SevenRankCtrl>());
    }

    /// <summary>Such a race was written down before the tower's board counted stars.</summary>
    [Fact]
    public void AnOldRaceInTheTowerStillTellsItsStoreys()
    {
        game.Enter(before: "level 12");
        // Written straight into the server's shared data. The row has 8 as its value and 20 as its
        // level, so the text checked below must come from the value.
        game.Change(player => player.Turn.Shared("sevenDayRanks")[$"{RankType.TowerOfIllusionsRank}"] = new JsonValue
        {
            ["ranks"] = JsonValue.Object(),
            ["rows"] = JsonValue.Array(new JsonValue { ["gpId"] = "cast0036", ["rank"] = 1, ["level"] = 20, ["value"] = 8 }),
        });
        // The game has to load the races again, as the row was added on the server's side alone.
        SevenRankManager.LoadSevenRank();
        game.AwaitReplies();
        SevenDayRankingCtr.Create(Races.GetSevenRankDatas()[RankType.TowerOfIllusionsRank]);
        game.AwaitReplies();
        game.Settle();
        Assert.True(game.Player.Sees(LanguageTool.GetText("rank_storey", 8)));
    }

    [Fact]
    public void TheBoardOfARaceShowsEverybodyInTheirFrame()
    {
        const int CrownRoad = 80001;
        game.Enter(before: "level 12");
        game.Change(player => player.Turn.Shared("sevenDayRanks")[$"{RankType.LevelRank}"] = new JsonValue
        {
            ["ranks"] = JsonValue.Object(),
            ["rows"] = JsonValue.Array(new JsonValue { ["gpId"] = "cast0036", ["rank"] = 1, ["level"] = 20, ["iconFrame"] = CrownRoad }),
        });
        SevenRankManager.LoadSevenRank();
        game.AwaitReplies();
        var board = SevenDayRankingCtr.Create(Races.GetSevenRankDatas()[RankType.LevelRank]);
        game.AwaitReplies();
        game.Settle();
        // The frame must come from the iconFrame of the stored row, by the same lookup that the
        // rest of the game uses.
        Assert.Equal(GameUtil.GetHeroIconFrame(CrownRoad), board.Object.All<RankRow>()[0].Frame);
    }

    /// <summary>The page is gone, and another one open, by the time that the answer comes.</summary>
    [Fact]
    public void ALateAnswerFindsItsPageClosedAndHarmsNothing()
    {
        game.Enter(before: "level 9");
        var window = WelfareBasePanelCtrl.Create(WelfareEvent.MonthlySignIn);
        game.AwaitReplies();
        game.Settle();
        // Returns an action that lets the answer go, so the test can change the page between the
        // press and the reply.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_MONTHLY_SIGNIN);
        game.Player.Click("MonthlySigninObj(Clone)/ItemGrid/0/gift");
        window.OpenActContent(WelfareEvent.VipGift);
        answer();
        game.AwaitReplies();
        game.CloseDownTo<WelfareBasePanelCtrl>();

        // The signing counts although its page is gone, and the late answer has not turned the
        // window back to it.
        Assert.Equal((1, WelfareEvent.VipGift), (SignIns.monthlySigninDays, window.curEventId));
        // The page that is open now must still work after the stray answer.
        game.Press("VIPDailyActContent(Clone)/ItemGrid/0/getBtn");
        Assert.Equal(TaskState.GetedReward, TaskManager.Instance.GetDailyTaskStateOfTaskId(2));
    }

    [Fact]
    public void TheLastFreeStepOfAGradeOpensTheNextAndTheLuxuryEditionUnlocksItsHalf()
    {
        game.Enter(before: "level 12");
        // Enough progress for all ten free steps of the first grade, which are claimed below as
        // 10101 to 10110.
        game.Change(player => player[new LocalServer.Section("warTokens", "[]")][0]["currValue"] = 3600);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WarToken);
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(["Grade 1"], Grades());
        for (var step = 1; step <= 10; step++)
            game.Ask(NetProtocol.ON_GET_WAR_TOKEN_REWARD, new() { ["id"] = 10100 + step });
        game.CloseDownTo<WarTokenCtrl>();
        // The grade counts from 1 and the tab from 0, so both say that the second grade is open.
        Assert.Equal((2, 1),
            (WarTokenMgr.Instance.GetWarTokenData(1)!.grade, UIManager.Find<WarTokenCtrl>()!.Object.Below<SubTabs>()!.Index));
        Assert.Equal(["Grade 1", "Grade 2"], Grades());
        // All free steps are taken, and the luxury half gives no dot as long as it has not been
        // bought.
        Assert.False(WarTokenMgr.Instance.IsWarTokenRed(1));

        // Goes back to the first grade, as the purchase is meant for that one and the window now
        // stands on the second.
        game.Press("grades/0");
        game.Press("buyBtn");
        game.Press("WarTokenLuxuryPanel/buyBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        game.App.Until(() => WarTokenMgr.Instance.IsBuyLuxury(1, 1), 10);
        game.CloseDownTo<WarTokenCtrl>();
        Assert.True(WarTokenMgr.Instance.IsBuyLuxury(1, 1));
        // The purchase has made the luxury gifts of steps long reached ready, so the dot that was
        // out a moment ago is back.
        Assert.True(WarTokenMgr.Instance.IsWarTokenRed(1));
        game.Press("rewardList/0/luxury");
        Assert.Equal(GiftState.Taken, WarTokenMgr.Instance.StateOf(WarTokenMgr.Instance.GetWarTokenList(1, 1, WarTokenType.Luxury)[0]));

        static IEnumerable<string> Grades() =>
            UIManager.Find<WarTokenCtrl>()!.Object.Below<SubTabs>()!.Object.All<SubTab>().Select(tab => tab.Text);
    }

    [Fact]
    public void ATokenIsOrderedAndItsWindowsCloseAtTheTill()
    {
        game.Enter(before: "level 12");
        WelfareBasePanelCtrl.Create(WelfareEvent.WarTokens + 1);
        game.AwaitReplies();
        game.Settle();
        game.Press("WarTokenMainObj(Clone)/buyBtn");
        game.Press("WarTokenLuxuryPanel/buyBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        game.App.Until(() => WarTokenMgr.Instance.IsBuyLuxury(1, 1), 10);
        // The purchase was made from inside the welfare window, which must not be found again
        // under the reward.
        game.CloseDownTo<MainCtrl>();
        Assert.Null(UIManager.Find<WelfareBasePanelCtrl>());

        WelfareBasePanelCtrl.Create(WelfareEvent.WarTokens + 1);
        game.AwaitReplies();
        game.Settle();
        // A token that is already bought can be looked at again, but its button is grey.
        Assert.True(Interface.Find("WarTokenMainObj(Clone)/buyBtn")!.Get<PriceButton>()!.Grey);
    }

    [Fact]
    public void TheRoadOfATokenOpensAtTheFirstStepThatIsLeft()
    {
        game.Enter(before: "level 12");
        game.Change(player => player[new LocalServer.Section("warTokens", "[]")][0]["currValue"] = 3600);
        // Nine of the ten steps are taken beforehand, which leaves the tenth, at place 9, as the
        // first one to claim.
        for (var step = 1; step <= 9; step++)
            game.Ask(NetProtocol.ON_GET_WAR_TOKEN_REWARD, new() { ["id"] = 10100 + step });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WarToken);
        game.AwaitReplies();
        game.CloseDownTo<WarTokenCtrl>();
        var road = UIManager.Find<WarTokenCtrl>()!.Object.Below<UIEndlessList>()!;
        // An object at place 9 shows that the list has moved down to the step that is left.
        Assert.NotNull(road.GetItemObj(9));

        game.Press("rewardList/9/normal");
        game.CloseDownTo<WarTokenCtrl>();
        Assert.Equal(2, WarTokenMgr.Instance.GetWarTokenData(1)!.grade);
        // The last step has opened the second grade, whose road begins at its start, so place 9 is
        // no longer built.
        Assert.Null(road.GetItemObj(9));
    }

    [Fact]
    public void TheGoalsOpenAtTheFirstDayAndTheNextDaysBargainsCanOnlyBeLookedAt()
    {
        game.Enter(before: ["level 12", "day 3"]);
        var days = SevenAchievePanelCtrl.Create().Object.Below<TabRail>()!;
        game.Settle();
        // The week is in its third day, yet the rail stands on its first tab.
        Assert.Equal((3, 0), (WeekGoalManager.Instance.CurAchieveWeekDay, days.Index));
        // Index counts from 0, hence the added 1. Tomorrow's tab is quiet but can be opened; the
        // days after it are locked.
        Assert.Equal([4], days.Tabs.Index().Where(tab => tab.Item.Quiet).Select(tab => tab.Index + 1));
        Assert.Equal([5, 6, 7], days.Tabs.Index().Where(tab => tab.Item.Locked).Select(tab => tab.Index + 1));
        // The same kind of row is fulfilled for the day that has come and open for the one that
        // has not.
        Assert.Equal("1/1", ProgressOfComing(day: 3));
        Assert.Equal("0/1", ProgressOfComing(day: 4));
        Assert.True(IsForSale(day: 3));
        Assert.False(IsForSale(day: 4));

        string ProgressOfComing(int day)
        {
            game.Press($"SevenAchievePanel/days/{day - 1}");
            return game.Player.Text("SevenAchievePanel/list/0/progress");
        }

        bool IsForSale(int day)
        {
            game.Press($"SevenAchievePanel/days/{day - 1}");
            game.Press("SevenAchievePanel/types/2");
            // The price must be shown on either day; the buy button is what tells them apart.
            Assert.NotEqual("", Interface.Find("SevenAchievePanel/list/0/prices/price")!.Get<PriceUnit>()!.Amount);
            return Interface.Find("SevenAchievePanel/list/0/buyBtn")!.Active;
        }
    }

    /// <summary>They stand first, and only the player turns pages.</summary>
    [Fact]
    public void AllGoalsThatAreReachedAreClaimedOneAfterTheOther()
    {
        var goals = WeekGoalManager.Instance;
        game.Enter(before: ["level 12", "day 4"]);
        game.Settle();
        SevenAchievePanelCtrl.Create();
        game.Settle();
        // Gathers what is complete on all days up to today. Bargains are bought and not claimed,
        // so their pages are left out.
        List<AchieveWeekEntity> ready =
        [
            .. Enumerable.Range(1, goals.CurAchieveWeekDay)
                .SelectMany(day => goals.GetAchieveWeekDayDicByDay(day)).Where(page => page.Key != (int)SevenAchieveType.SpecialPriceGoods)
                .SelectMany(page => page.Value).Where(row => goals.GetSevenAchieveStateById(row.Id) == TaskState.Complete),
        ];
        // With more than three pages at work, a window that turned pages by itself would be
        // noticed.
        Assert.True(ready.DistinctBy(row => (row.Day, row.Type)).Count() > 3);
        foreach (var page in ready.GroupBy(row => (row.Day, row.Type)))
        {
            game.Press($"SevenAchievePanel/days/{page.Key.Day - 1}");
            // The number of a type is not the place of its tab, so the place is looked up in the
            // order of that day's keys.
            game.Press($"SevenAchievePanel/types/{goals.GetAchieveWeekDayDicByDay(page.Key.Day).Keys.ToList().IndexOf(page.Key.Type)}");
            // Row 0 is pressed as often as the page has finished goals, since a claimed goal gives
            // up its place at the top.
            for (var row = 0; row < page.Count(); row++)
                game.PressRow("SevenAchievePanel/list", 0, "operateBtn");
            // Even after the last claim of a page the rail stays on its day.
            Assert.Equal(page.Key.Day - 1, Interface.Find("SevenAchievePanel/days")!.Get<TabRail>()!.Index);
        }
        Assert.All(ready, row => Assert.Equal(TaskState.GetedReward, goals.GetSevenAchieveStateById(row.Id)));
        Assert.IsType<SevenAchievePanelCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>Whatever waits behind other tabs, and also when nothing is left to sign.</summary>
    [Fact]
    public void TheWindowOpensAtTheMonthsCalendarAndTurnsNoPageByItself()
    {
        game.Enter(before: "level 9");
        // On the first visit there is something to sign, on the second nothing is left.
        for (var visit = 0; visit < 2; visit++)
        {
            GotoFucManager.Instance.GotoFunctionOfId(WndType.Welfare);
            game.AwaitReplies();
            game.Settle();
            var window = UIManager.Find<WelfareBasePanelCtrl>()!;
            // Another tab must be red, or the window would have no reason to open elsewhere and
            // the test would show nothing.
            Assert.Contains(window.Object.Below<TabRail>()!.Tabs, tab => tab is { Red: true, Chosen: false });
            Assert.Equal(WelfareEvent.MonthlySignIn, window.curEventId);
            game.Press("MonthlySigninObj(Clone)/ItemGrid/0/gift");
            game.CloseDownTo<WelfareBasePanelCtrl>();
            // Three steps of one second leave time for a page to turn by itself, if it did.
            game.App.Step(3, 1);
            Assert.Equal(WelfareEvent.MonthlySignIn, window.curEventId);
            game.CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>The minutes for the second gift begin when the first has been taken, however long that one has waited.</summary>
    [Fact]
    public void TheMinutesCountForOneOnlineGiftAtATime()
    {
        game.Enter(before: "level 9");
        // These are 25 minutes, all of them waited before the first gift is taken.
        game.Console("wait 1500");
        WelfareBasePanelCtrl.Create(LongTimeActivityEventId.OnlineReward);
        game.AwaitReplies();
        game.Settle();
        game.Press("OnlineRewardObj(Clone)/openBox");
        // The long wait counts for the first gift alone; the others have yet to be reached.
        Assert.Equal(
            [ActItemState.received, ActItemState.noReach, ActItemState.noReach, ActItemState.noReach],
            Manager.GetPermanentActivity(LongTimeActivityEventId.OnlineReward).Select(Manager.StateOf));
        // The count starts anew with the claim; up to 60 is allowed for what passes in the
        // meantime.
        Assert.InRange(Manager.GetLongTimeReceiveState(LongTimeActivityEventId.OnlineReward).CurrentValue, 0, 60);
    }

    [Fact]
    public void WhatTheBuyersOfATokenHaveEarnedForEachOtherIsTakenOneByOne()
    {
        const int token = 1, Deluxe = 411;
        game.Enter(advanced: true, "day 30");
        // Adds the purchase directly to the record, so no till is involved.
        game.Change(player => player[new Section("warTokenInfo", "{}")]["boughtItems"].Add(Deluxe));
        var tokens = WarTokenMgr.Instance;
        var ready = tokens.GetWelfareList(token).Count(gift => tokens.StateOf(gift) == GiftState.Ready);
        // At least two must be ready, or taking them one by one would not be tested.
        Assert.InRange(ready, 2, 9);
        Assert.False(tokens.IsWelfareRed(token, grade: 2));
        WarTokenTotalCtrl.Create(token);
        game.Settle();
        for (var gift = 0; gift < ready; gift++)
        {
            // The dot has to last until the final gift is taken, so it is checked before each
            // press.
            Assert.True(tokens.IsWelfareRed(token, grade: 1));
            game.PressRow("WarTokenTotalPanel/list", 0);
            game.CloseDownTo<WarTokenTotalCtrl>();
        }
        Assert.False(tokens.IsWelfareRed(token, grade: 1));
    }

    [Fact]
    public void TheClockOfTheNextOnlineGiftNeverStands()
    {
        game.Enter(before: "level 9");
        WelfareBasePanelCtrl.Create(LongTimeActivityEventId.OnlineReward);
        game.AwaitReplies();
        game.Settle();
        var before = game.Player.Text("OnlineRewardObj(Clone)/wait");
        // Two seconds pass, enough for a clock that shows seconds to change.
        game.App.Step(20, .1f);
        Assert.NotEqual(before, game.Player.Text("OnlineRewardObj(Clone)/wait"));
    }

    [Fact]
    public void TheLoginOpensTheWeeksBookThenTellsOfThePointsAndThenOffersTheFirstPurchase()
    {
        game.Enter(before: "level 45");
        game.Console("mock1Day");
        LogInAgain();
        Assert.IsType<WeeklySignInPanelCtrl>(UIManager.GetInstance().PeakUIComponent());
        game.Press($"WeeklySignInPanel/weekItemCtrlList/{SignIns.WeekDay - 1}/signBtn");
        Assert.True(SignIns.IsTodaySignIn());
        // Each of these checks which window is on top before it closes it, so together they fix
        // the order of the three.
        CloseTop<WeeklySignInPanelCtrl>();
        CloseTop<VIPAddCtrl>();
        CloseTop<PayEventPanelController>();
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());

        // Today is signed, and the points have been told.
        LogInAgain();
        // Of the three windows only the offer is left, so it comes up at once.
        Assert.IsType<PayEventPanelController>(UIManager.GetInstance().PeakUIComponent());

        void CloseTop<T>() where T : UIComponent
        {
            Assert.IsType<T>(UIManager.GetInstance().PeakUIComponent()).BackEnd();
            game.Settle();
        }

        void LogInAgain()
        {
            game.CloseDownTo<MainCtrl>();
            // Loads the player's data as a login does; the windows queued by that are then started
            // by DequeueFunc.
            PlayerInfo.Instance.NetLoadInfo(
                GameUtil.GetServerJsonToData(game.Ask(NetProtocol.GET_USER_INFO), NetCall.SERVER_CREATE_USER_INFO)!);
            GotoFucManager.Instance.DequeueFunc();
            game.Settle();
        }
    }

    [Fact]
    public void WhoeverHasComeInThisWeekHasMissedNothingAndLaterAMissedDayIsMadeUpAfterItsPriceHasBeenAgreedTo()
    {
        game.Enter(before: ["level 9", "give 10000 100"]);
        WeeklySignInPanelCtrl.Create();
        game.Settle();
        game.Press("WeeklySignInPanel/weekItemCtrlList/0/makeUpBtn");
        // In the first week the day counts as signed without a price being agreed to.
        Assert.True(SignIns.IsSignInByWeekday(1));
        // 604800 seconds are seven days, so the same weekday is looked at one week later.
        game.Console("wait 604800");
        game.CloseDownTo<MainCtrl>();
        WeeklySignInPanelCtrl.Create();
        game.Settle();
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        game.Press("WeeklySignInPanel/weekItemCtrlList/0/makeUpBtn");
        // The press on the card only asks; the day is signed and the diamonds are spent after
        // okBtn.
        Assert.False(SignIns.IsSignInByWeekday(1));
        game.Press("CostConfirmDlg_1/okBtn");
        Assert.True(SignIns.IsSignInByWeekday(1));
        Assert.Equal(diamonds - GlobalConfig.Instance.weekSupplementCost[0].Num, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    [Fact]
    public void AWishIsSavedAndThenClaimed()
    {
        game.Enter(before: ["level 60", "grow 60"]);
        var wish = PlayerManager.Instance.GetDesireInfo().id;
        DesireCtrl.Create();
        game.Settle();
        game.Player.Click("DesirePanel/option2/ground");
        game.Settle();
        // One button does both: the first press saves the choice, after which it reads Claim, and
        // the second one claims.
        game.Press("DesirePanel/btn");
        Assert.Equal("Claim", game.Player.Text("DesirePanel/btn"));
        game.Press("DesirePanel/btn");
        // The claim moves the player on to the following wish.
        Assert.Equal(wish + 1, PlayerManager.Instance.GetDesireInfo().id);
    }

    [Fact]
    public void EachWishAsksForAChoiceAndTheLastStaysAsItWasFulfilled()
    {
        game.Enter(before: "level 60");
        var question = LanguageTool.GetText("desire_desc_1");
        var first = DesireCtrl.Create();
        game.Settle();
        Assert.True(game.Player.Sees(question));
        first.End();
        var last = Tables.Load<GameConfigDesire>().Root[^1].Id;
        // Sets the last wish as chosen and fulfilled without playing up to it.
        PlayerManager.Instance.SetDesireInfo(new JsonValue { ["id"] = last, ["item"] = 1, ["status"] = 1 });
        var screen = DesireCtrl.Create();
        game.Settle();
        game.Player.Click("DesirePanel/option2/ground");
        game.Settle();
        // Even after a click on another option there is neither a button to press nor a question
        // to answer.
        Assert.False(screen.Object.Find("btn")!.Active);
        Assert.False(game.Player.Sees(question));
    }

    [Fact]
    public void ALockedRowOfTheFeastCountsWhatItWouldGiveAtOnce()
    {
        game.Enter(before: ["level 50", "give 10035 500"]);
        // Levels raised beforehand give the locked rows something to hand out at once.
        for (var level = 0; level < 4; level++)
            game.Ask(NetProtocol.FEAST_UP_LEVEL);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.GrowFeast);
        game.Settle();

        var feast = GrowthFeastManager.Instance;
        var rows = feast.GetFeastDict().Values.First().Select(plate => feast.GetUnlockGetItemNum(plate.Target)).ToList();
        // Without a row that counts something, the comparison below would also hold for badges
        // that are all empty.
        Assert.Contains(rows.Skip(1), gifts => gifts > 0);
        // The first row never shows a number, and the others leave the badge empty instead of
        // showing 0.
        Assert.Equal(["", .. rows.Skip(1).Select(gifts => gifts > 0 ? $"{gifts}" : "")],
            UIManager.Find<GrowthFeastController>()!.Object.All<GrowthFeastTargetMoneyItem>()
                .Select(row => row.Object.Find("unlockNum")!.Get<Badge>()!.Text));
        game.Press("GrowthFeastPanel/unlockBtn");
        Assert.NotNull(UIManager.Find<ShopCtrl>());
    }

    [Fact]
    public void TheFeastsLastPageMayHaveFewerLevels()
    {
        game.Enter(before: "level 50");
        // Works on the dictionary that the manager itself hands out, so the screen opened
        // afterwards finds the shortened feast.
        var levels = (OrderedDictionary<int, List<GrowthFeastEntity>>)GrowthFeastManager.Instance.GetFeastDict();
        // Index 9 is the tenth level; it is removed until nine are left.
        while (levels.Count > 9)
            levels.RemoveAt(9);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.GrowFeast);
        game.Settle();
        game.Press("GrowthFeastPanel/nextBtn");
        // Seven levels fill the first page, which leaves 8 and 9 for this one.
        Assert.Equal(["8", "9"], game.Player.Texts("GrowthFeastPanel/levels"));
        var columns = UIManager.Find<GrowthFeastController>()!.Object.All<GiftCard>().GroupBy(gift => gift.Transform.Position.X).ToList();
        // Cards at the same X form a column, so two levels must give two columns and no leftover
        // cards from the page before.
        Assert.Equal(2, columns.Count);
        Assert.All(columns, column => Assert.Equal(4, column.Count()));
    }

    [Fact]
    public void ALockedRowOfTheFeastNamesItsSumAndItsRewards()
    {
        game.Enter(before: "level 50");
        // The sum set here is too small for the third row, which therefore stays locked and can be
        // asked what it needs.
        game.Change(player => player.Count(new Tally(TaskManager.RECHARGE_ID), 300));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.GrowFeast);
        game.Settle();
        game.Press("GrowthFeastPanel/pageList/2/locked");
        Assert.True(game.Player.Sees("Buy diamonds for 20 acorns in all to unlock this row.\n0 rewards can be claimed at once."));
    }

    [Fact]
    public void WhoBuysTheGrowthFundFindsItsGiftsOpen()
    {
        game.Enter(before: "level 12");
        WelfareBasePanelCtrl.Create(LongTimeActivityEventId.GrowthFun);
        game.AwaitReplies();
        game.Settle();
        var buyers = Manager.GetLongTimeReceiveState(LongTimeActivityEventId.GrowthFun).BoughtCount;
        Assert.True(buyers > 0 && game.Player.Texts("GrowthFundActObj(Clone)").Contains($"{buyers}"));
        game.Press("GrowthFundActObj(Clone)/buyBtn");
        // The window has to close as soon as the purchase begins, before it is confirmed.
        Assert.Null(UIManager.Find<WelfareBasePanelCtrl>());
        game.Press("ConfirmDlgTwo/confirmBtn");
        // The purchase reaches the game some time later, so the test waits for the dot, up to 10
        // seconds.
        game.App.Until(() => Manager.GetActivityRedById(LongTimeActivityEventId.GrowthFun), 10);
        game.CloseDownTo<MainCtrl>();
        WelfareBasePanelCtrl.Create(LongTimeActivityEventId.GrowthFun);
        game.AwaitReplies();
        game.Settle();
        // Read after the purchase, so that the difference below holds nothing but the gifts.
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        // Two levels of the fund are reached.
        for (var level = 0; level < 2; level++)
        {
            game.PressRow("GrowthFundActObj(Clone)/ItemGrid", 0);
            game.CloseDownTo<WelfareBasePanelCtrl>();
        }
        Assert.Equal(diamonds + 500, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    /// <summary>Presses twice; the server hears of it once, if anything is there to be taken.</summary>
    private void Take(string card, int command, bool isThere)
    {
        // The card must have come to rest, or the two clicks could miss it.
        game.Settle();
        // Heard counts over the whole test, so the number from before is taken off: if 3 were
        // heard earlier, 4 is right for a gift that is there and 3 for one that is not.
        var before = game.Server.Faults.Heard(command).Count;
        game.Player.Click(card);
        game.Player.Click(card);
        game.AwaitReplies();
        Assert.Equal(isThere ? 1 : 0, game.Server.Faults.Heard(command).Count - before);
    }

    private static Tab Tab(int place) => UIManager.Find<WelfareBasePanelCtrl>()!.Object.Below<TabRail>()![place];

    /// <summary>
    /// Gives the fund on the server's side before the window is opened, so that the window loads it
    /// as already bought.
    /// </summary>
    private void OpenFund(int level)
    {
        game.Enter(before: $"level {level}");
        game.Server.Running.Change(PermanentEvents.GiveFund);
        WelfareBasePanelCtrl.Create(LongTimeActivityEventId.GrowthFun);
        game.AwaitReplies();
        game.Settle();
    }
}
