/*
 * Plays the game's town screen as a player would and checks what is on view, heard or counted
 * afterwards. A test enters the game through its own TestGame, brings about a situation by console
 * command, server change or click, lets frames and replies pass, and then reads widgets, managers
 * or the UI stack. Frames run when the test steps the app or waits for something, so a check made
 * too early would see the state before the change. Client and server have clocks of their own,
 * which the tests about a new day move one after the other.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Player;

public sealed class TownTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so each row of a theory starts
    /// with a fresh game, and Dispose ends it before the next.
    /// </summary>
    private readonly TestGame game = new();

    private static UIManager Stack => UIManager.GetInstance();

    public void Dispose() => game.Dispose();

    /// <summary>A guide lights up the whole place, which must not cut through what is written beside it.</summary>
    [Fact]
    public void NoPlaceLiesBehindTheQuest()
    {
        game.Enter();
        var quest = Interface.Find("MainMenuPanel/mainLine")!.Get<Widget>()!;
        // A place is a function button that hangs directly under the panel and has no Pressable of
        // its own. Hidden ones are included, since a place that is locked now may still light up
        // later.
        var places = Interface.Find("MainMenuPanel")!.All<FunctionButton>(hidden: true)
            .Where(static way => way.Object.Get<Pressable>() is null && way.Object.Parent!.Name == "MainMenuPanel").ToList();
        // Assert.All passes on an empty list, so without this count the test would stay green if
        // the filter above matched nothing.
        Assert.True(places.Count > 4);
        Assert.All(places, place => Assert.False(BoxOf(place.Object.Get<Widget>()!).Overlaps(BoxOf(quest)), place.Object.Name));

        static Box BoxOf(Widget widget) => Box.Around(widget.Transform.Position.AsVector2(), widget.Size);
    }

    /// <summary>
    /// GoBack tells by its result whether it found something to close. The first call is used up by
    /// the open tray and returns true; the second finds the bare town and returns false.
    /// </summary>
    [Fact]
    public void GoingBackFoldsAnOpenTrayFirst()
    {
        game.Enter().Settle();
        var tray = Stack.GetBasePanel()!.Object.All<FoldingGroup>().First();
        game.Player.Click(tray.Object.Child("button")!);
        Assert.True(tray.IsOpen);

        Assert.True(Stack.GoBack());
        Assert.False(tray.IsOpen);
        Assert.False(Stack.GoBack());
    }

    /// <summary>
    /// Sets a queued popup against a finger that is already down. The press must still open its own
    /// screen, and the popup has to wait for the next return to the town.
    /// </summary>
    [Fact]
    public void APopupNeverComesUnderAPress()
    {
        game.Enter(before: "level 12");
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.Settle();
        // Queued while the bag lies on top, so the popup falls due on the return to the town, just
        // when the button below is pressed.
        GotoFucManager.Instance.EnqueueFunc(() => ConfirmDlg.CreateInfo("Later"));
        Stack.PeakUIComponent()!.End();
        game.App.Until(() => Stack.PeakUIComponent() is MainCtrl);
        game.Player.Press("MainMenuPanel/taskBtn");
        // The button is held for thirty steps, as many as
        // DelayedPopupsComeOneAtEachReturnToTheTown allows for a queued popup to appear. One that
        // took no notice of the press would be on top before the release.
        game.App.Step(30);
        game.Player.Release();
        Assert.IsType<DailyTaskCtrl>(Stack.PeakUIComponent());

        Stack.PeakUIComponent()!.End();
        game.App.Until(() => Stack.PeakUIComponent() is ConfirmDlg);
    }

    /// <summary>
    /// Runs over the same buttons twice, with a new player and with an advanced one, so that both
    /// locked and open functions are met.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryButtonOpensItsScreenOrSaysWhyNot(bool advanced)
    {
        game.Enter(advanced).Settle();
        foreach (var button in Stack.GetBasePanel()!.Object.All<FunctionButton>(hidden: true))
        {
            // Some come with their event or their level.
            if (!button.Object.Active)
                continue;
            // A button inside a tray cannot be clicked until the tray is unfolded. CloseAllUI and
            // the wait at the end of the round come before the next button, so the tray is clicked
            // anew for each button in it.
            if (button.Object.Above<FoldingGroup>() is { } group)
                game.Player.Click(group.Object.Child("button")!);
            game.App.Step(2, 0.1f);
            // Emptied first, so that a clip found after the click belongs to this click and not to
            // an earlier one.
            AudioManager.Instance.Sound.Clip = null;
            game.Player.Click(button.Object);
            Assert.NotNull(AudioManager.Instance.Sound.Clip);
            game.AwaitReplies();

            var isRefused = new[] { "Coming soon", "opens at level", LanguageTool.GetText("not_any_active") }.Any(game.Player.Sees);
            // If the town is still on top, one of the three refusals must be readable. If a screen
            // has opened, the button must not have been marked as locked. A button that does
            // nothing fails the first rule, and a locked one that opens anyway fails the second.
            Assert.True(Stack.IsBasePanel() ? isRefused : !button.IsLocked, button.Object.Path);
            Stack.CloseAllUI();
            // The refusal is looked for anywhere on the screen, so one left over would count as
            // the answer to the next button. Sixteen steps of 0.1 seconds give it 1.6 seconds to
            // go.
            game.App.Step(16, 0.1f);
        }
    }

    /// <summary>Wherever they stroll.</summary>
    [Fact]
    public void NoHeroInTownHidesASignADoorOrTheMarketsStalls()
    {
        const int Seconds = 90;
        // The market, the doors of the inn and the guild, and the altar's crystal, as they are painted.
        Box[] painted = [new(188, -250, 208, 90), new(-94, -110, 40, 40), new(446, -146, 28, 36), new(-260, -236, 50, 110)];
        game.Enter(advanced: true).Settle();
        var town = Interface.Find("MainMenuPanel")!;
        // The signs are measured from their own transforms, so they follow a changed layout, while
        // the painted boxes are fixed numbers and must be changed by hand along with the picture.
        // Both use positions local to the panel, as do the heroes below.
        List<Box> all = [.. painted, .. town.All<PlaceSign>().Select(static sign =>
            Box.Around(sign.Transform.LocalPosition.AsVector2(), new(sign.Width, sign.Height)))];
        // The twin at the inn's door stands still.
        const int InnDoor = -110;
        var heroes = town.All<TownStrollers>().Single().Object.Children
            .Where(static figure => figure.Transform.LocalPosition.Y < InnDoor).ToList();
        // Ensures that the filter by height has left out the twin and nobody else. Too few heroes
        // would weaken the check without a sign.
        Assert.Equal(4, heroes.Count);
        // Each round is ten steps of 0.1 seconds, so the heroes are looked at once a second for a
        // minute and a half.
        for (var second = 0; second < Seconds; second++)
        {
            game.App.Step(10, 0.1f);
            Assert.All(heroes, hero =>
            {
                var (foot, scale) = (hero.Transform.LocalPosition.AsVector2(), hero.Transform.LocalScale.X);
                // The position is that of the feet, so the box is raised by half its height. At a
                // scale of 50 it is 45 wide and 100 high, with its middle 50 above the ground.
                var body = Box.Around(foot + new Vector2(0, scale), new Vector2(0.9f, 2) * scale);
                Assert.DoesNotContain(all, body.Overlaps);
            });
        }
    }

    [Fact]
    public void WhatFliesOverTheTownIsWrittenThereAndTheBookOfHeroesLiesInTheTray()
    {
        game.Enter(before: "level 20").Settle();
        game.Press("MainMenuPanel/msgDMBtn");
        Assert.NotNull(UIManager.Find<MsgDMPanel>());
        Stack.CloseAllUI();
        // The book's button lies in this tray, which has to be unfolded before the button can be
        // pressed.
        game.Press("MainMenuPanel/growup/button");
        game.Press("MainMenuPanel/heroPreviewBtn");
        Assert.NotNull(UIManager.Find<CallAltarHeroPreviewCtrl>());
    }

    [Theory]
    [InlineData(WndType.Pub, "BGMgonghui")]
    [InlineData(WndType.SummonAltar, "BGMzhaohuan")]
    public void AHouseHasMusicOfItsOwnAndTheTownsGoesOnWhenOneLeaves(WndType house, string music)
    {
        game.Enter(advanced: true).Settle();
        // Four seconds of play, so that the town's piece is well past its beginning before the
        // house interrupts it.
        game.App.Step(40, .1f);
        var heard = AudioManager.Instance.Music.Position;
        GotoFucManager.Instance.GotoFunctionOfId(house);
        game.App.Until(() => AudioManager.Instance.Music.Clip?.Name == music);
        game.CloseDownTo<MainCtrl>();
        game.App.Until(() => AudioManager.Instance.Music.Clip?.Name == "BGMzhujiemian");
        game.App.Step();
        // A piece that began again would stand near zero after one step. The comparison could not
        // tell that if the first reading were near zero as well, hence the demand for more than 3.
        Assert.True(heard > 3 && AudioManager.Instance.Music.Position >= heard, "The town's piece goes on where the house interrupted it.");
    }

    /// <summary>
    /// Lays houses and a battle over each other and checks at each return that the piece of the
    /// place below is heard again, whether that is the tavern, the field or the town.
    /// </summary>
    [Fact]
    public void WhoeverComesBackHearsThePlaceThatHeIsIn()
    {
        const string Tavern = "BGMgonghui", Altar = "BGMzhaohuan", Town = "BGMzhujiemian";
        game.Enter(advanced: true).Settle();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pub);
        VisitTheAltar(backTo: Tavern);
        // The battle is entered with the tavern still open, so two places wait below when the
        // altar is visited from the field.
        var battle = new BattleDriver(game).Enter(110101);
        Hear(BattleManager.Instance.Music);
        VisitTheAltar(backTo: BattleManager.Instance.Music);
        battle.Fill().Start().Fight(byHand: true).Finish();
        battle.Leave();
        // The chooser lies over the tavern, and both over the field.
        Hear(Tavern);
        game.CloseDownTo<PubPanelController>();
        // Once the chooser is closed the tavern is on top, and ending it must bring the town's
        // piece, not the field's.
        Stack.PeakUIComponent()!.End();
        Hear(Town);

        game.AwaitScene();
        battle.Enter(110101);
        // Here the field is left by its quit button and not after a finished fight. The altar
        // visited next must hand back the town's music, which shows that the field's piece is no
        // longer remembered.
        game.Press($"{BattleDriver.Hud}/quitBattleBtn");
        VisitTheAltar(backTo: Town);

        void VisitTheAltar(string backTo)
        {
            GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
            Hear(Altar);
            UIManager.Find<CallAltarPanelController>()!.End();
            Hear(backTo);
        }

        // The pattern fails while nothing plays or no clip is set, so the wait lasts until the
        // piece really sounds and is not content with its having been chosen.
        void Hear(string music) =>
            game.App.Until(() => AudioManager.Instance.Music is { IsPlaying: true, Clip.Name: var piece } && piece == music);
    }

    /// <summary>As on the way from a gift to the till, before which everything closes.</summary>
    [Fact]
    public void WhoeverIsLedOutOfAHouseHearsTheTown()
    {
        game.Enter(advanced: true).Settle();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
        game.App.Until(() => AudioManager.Instance.Music.Clip?.Name == "BGMzhaohuan");
        // The altar is closed here together with everything else and not by its own End, as it is
        // in the tests above. The town's piece must come back on this way, too.
        Stack.CloseAllUI();
        game.App.Until(() => AudioManager.Instance.Music.Clip?.Name == "BGMzhujiemian");
    }

    /// <summary>
    /// One gift of experience that spans two levels must give one panel, from 4 to 6, whose numbers
    /// agree with the tables and later with the plate in the town.
    /// </summary>
    [Fact]
    public void ANewLevelIsCelebratedAndShowsOnThePlate()
    {
        game.Enter(before: "level 4");
        var levels = PackagedTables.Shipped.Load<GameConfigPlayerLevel>().Root.ToDictionary(row => row.Level);
        // Read before the gift, because the new levels add stamina and the panel has to show the
        // old amount beside the new one.
        var (before, limit) = (KnapsackManager.Instance.GetItemNum(KnapsackType.Power), levels[6].PpLimit);

        // Exp is a running total. From the start of level 4 this amount reaches the start of level
        // 6 with 10 to spare, which is why the bar below reads 10 out of the distance from 6 to 7.
        game.Console($"give 10004 {levels[6].Exp - levels[4].Exp + 10}");

        var stamina = KnapsackManager.Instance.GetItemNum(KnapsackType.Power);
        Assert.True(stamina > before);
        Assert.Equal(("4", "6"), Line("levelLine"));
        Assert.Equal(($"{levels[4].PpLimit}", $"{limit}"), Line("limitLine"));
        Assert.Equal(($"{before}", $"{stamina}"), Line("staminaLine"));
        Assert.Equal("Now open", game.Player.Text("PlayerLevelUpPanel/first/openLevel"));
        game.Settle();
        game.Player.Click(new Vector2(40, 40));
        Assert.True(Stack.IsBasePanel());
        Assert.Equal("Lv.6", game.Player.Text("MainMenuPanel/playerLvLab"));
        Assert.Equal($"10/{levels[7].Exp - levels[6].Exp}", game.Player.Text("MainMenuPanel/expSlide"));
        Assert.Equal($"{stamina}/{limit}", game.Player.Text("MainMenuPanel/stamina"));

        // A fall in level is no reason to celebrate, so no panel may open.
        game.Console("level 2");
        Assert.True(Stack.IsBasePanel());

        // Where the object has no AttributeLine the result is a pair of nulls, which equals none
        // of the expected pairs, so the assertion fails and shows it.
        static (string, string) Line(string name) =>
            Interface.Find($"PlayerLevelUpPanel/{name}")!.Get<AttributeLine>() is { } line ? (line.Value, line.Next) : default;
    }

    [Fact]
    public void ExperienceAloneMovesTheBar()
    {
        game.Enter().Console("give 10004 7");
        game.App.Step();

        // Seven points are fewer than the 25 that a new player's level takes, so the bar moves
        // without a change of level.
        Assert.Equal("7/25", game.Player.Text("MainMenuPanel/expSlide"));
    }

    /// <summary>
    /// The day may turn first on the server or first on the client's clock. Either way the event
    /// has to come once, although both sides notice midnight.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANewDayIsAnnouncedOnceWhoeverNoticesItFirst(bool serverFirst)
    {
        game.Enter(before: "give 10000 500");
        // Uses up one purchase of the old day. Without it the count would be zero from the start,
        // and the zero at the end would prove nothing.
        game.Ask(NetProtocol.BUY_COIN);
        var (days, midnight) = (0, PlayerInfo.Instance.GetNextResetTime());
        WQMsgDispatcher.RegisterMsg(SceneEvent.NEW_DAY_UPDATE, _ => days++);

        // With serverFirst the change itself carries the server over midnight. Otherwise it stops
        // one second short, and the server is moved on separately just before the client's clock
        // follows.
        game.Change(player => player.Turn.MoveClock(midnight - (serverFirst ? 0 : 1)));
        if (!serverFirst)
            game.Server.Running.Change(player => player.Turn.MoveClock(midnight));
        ServerClock.Sync(midnight);
        game.AwaitReplies();
        game.Settle();

        Assert.Equal((1, 0), (days, PlayerInfo.Instance.buyCoinCount));
        // The next reset must have moved on by exactly one day. Left at the old midnight, it would
        // already be due again.
        Assert.Equal(midnight + ServerCalendar.Day, PlayerInfo.Instance.GetNextResetTime());
    }

    /// <summary>The button was pressed while the answer to the reset was on its way: the gift has gone into a letter.</summary>
    [Fact]
    public void WhatIsPressedWhileTheDayTurnsHearsOfTheNewDay()
    {
        const int onlineGifts = 6;
        game.Enter();
        var midnight = PlayerInfo.Instance.GetNextResetTime();
        game.Server.Running.Change(player => player.Turn.MoveClock(midnight));
        ServerClock.Sync(midnight);
        // One step lets the client notice midnight, but its replies are not awaited yet, so the
        // command below goes out while the reset is still under way.
        game.App.Step();
        new SocketIOCommand(NetProtocol.GET_ACT_REWARD) { ["eventId"] = onlineGifts, ["gear"] = 1 }.Send();
        game.AwaitReplies();

        // Shows that the client has taken over the new day. The refusal must then name that day as
        // the reason, not a fault in what was asked.
        Assert.NotEqual(midnight, PlayerInfo.Instance.GetNextResetTime());
        Assert.True(game.Player.Sees(ErrorStatus.GetText(Refused.DayHasTurned)));
        Assert.False(game.Player.Sees(ErrorStatus.GetText(Refused.BadArguments)));
    }

    /// <summary>
    /// Three things are put off while a panel covers the town: two new levels and a queued
    /// function. They must come in that order, one for each return.
    /// </summary>
    [Fact]
    public void DelayedPopupsComeOneAtEachReturnToTheTown()
    {
        game.Enter().App.Step(12);
        var later = 0;
        PowerPublicPanel.OnCreate();
        PlayerInfo.Instance.IsDelay = true;
        game.Console("level 3");
        game.Console("level 5");
        game.App.Step(12);
        GotoFucManager.Instance.EnqueueFunc(() => later++);
        Assert.Null(UIManager.Find<PlayerLevelUpController>());

        game.Player.Click("PowerPublicPanel/close");
        game.App.Step(30);
        // The first popup is up by now, so the queued function must still wait, and the delay has
        // been lifted without the test's doing.
        Assert.Equal((0, false), (later, PlayerInfo.Instance.IsDelay));
        foreach (var before in (string[])["1", "3"])
        {
            var line = UIManager.Find<PlayerLevelUpController>()!.Object.Below<AttributeLine>()!;
            // The left number is the level at which each popup was put off, 1 and then 3. The
            // right one is 5 in both, though the first was put off on reaching 3, so it shows the
            // level reached by the time of showing.
            Assert.Equal((before, "5"), (line.Value, line.Next));
            UIManager.Find<PlayerLevelUpController>()!.End();
            game.App.Step(30);
        }

        Assert.Equal(1, later);
    }

    /// <summary>
    /// The dot is put out by opening the bag. The item is not used in between, so its mere presence
    /// must not light the dot again.
    /// </summary>
    [Fact]
    public void ADotFollowsItsReasonAndIsOutOnceThePlayerHasLooked()
    {
        game.Enter().Settle();
        var bag = Interface.Find("MainMenuPanel/KnapsackBtn")!.Get<MenuButton>()!;
        Assert.False(bag.Red);

        game.Console("give 60001 1");
        Assert.True(bag.Red);
        game.Player.Click(bag.Object);
        Stack.CloseAllUI();

        Assert.False(bag.Red);
    }

    /// <summary>
    /// The nine items are there from the beginning and nothing is added later, so the level alone
    /// makes the difference between the two checks.
    /// </summary>
    [Fact]
    public void TheLordHasNoDotForTalentsThatCannotBeStudiedYet()
    {
        game.Enter(before: "give 65011 9");
        Assert.False(RedDots.Instance.IsLit(WndType.Suzerain));

        game.Console("level 9");
        Assert.True(RedDots.Instance.IsLit(WndType.Suzerain));
    }

    [Fact]
    public void AChangeOfPowerIsCountedToItsEndByOnePopup()
    {
        game.Enter();
        // Create takes the new value first and the old one second. This popup is still there when
        // the change of power arrives, which must go into it and not open another.
        NewCombatWnd.Create(5, 1);

        game.Change(player => player[LocalServer.Profile.Power] = 1003);

        Assert.Single(Stack.Object.All<NewCombatWnd>());
        game.App.Until(() => Interface.Find("NewCombatWnd/battleValueLab")?.Get<Label>()!.Text == "1,003");
        // Measured from the power the player had before, not from the 5 with which the popup was
        // opened. As 1,003 is less, the difference carries a minus.
        Assert.Equal($"-{PlayerInfo.Instance.preBattleSword - 1003:N0}", game.Player.Text("NewCombatWnd/incrementValueLab"));
        Assert.Equal("1,003", game.Player.Text("MainMenuPanel/battlePowerLab"));
        game.App.Until(() => Stack.Object.All<NewCombatWnd>().Count == 0);
    }

    /// <summary>
    /// The second gain arrives while the first is being counted. It must read +69, from 1,500 to
    /// 1,569, and not +150, which would reach back to 1,419.
    /// </summary>
    [Fact]
    public void OfTwoGainsTheSecondIsToldAsItIs()
    {
        game.Enter();
        NewCombatWnd.Create(1500, 1419);
        NewCombatWnd.Create(1569, 1500);

        game.App.Until(() => Interface.Find("NewCombatWnd/battleValueLab")?.Get<Label>()!.Text == "1,569");
        Assert.Equal("+69", game.Player.Text("NewCombatWnd/incrementValueLab"));
    }

    [Theory]
    [InlineData("MessageTopTips/msg")]
    [InlineData("scrollView/contentLab")]
    public void WhatIsSaidInTheLineOfThePowerCounterComesBackAfterIt(string words)
    {
        game.Enter(advanced: true);
        // The path under test also chooses the source: a wild boss speaks in the top tips, an
        // announcement in the scrolling line. Either must be on view before the counter starts, or
        // its vanishing would show nothing.
        if (words.StartsWith("MessageTop", StringComparison.Ordinal))
            game.Change(player => WildBoss.Come(player.Turn, 1, player));
        else
            game.Change(player => Announcements.Tell(player.Turn, "boss", ("name", "Rowan"), ("boss", "Moth")));
        game.App.Until(() => Interface.Find(words) is { ActiveInTree: true });

        NewCombatWnd.Create(1500, 1419);
        game.App.Step(2);
        Assert.False(Interface.Find(words)!.ActiveInTree);
        game.App.Until(() => !NewCombatWnd.IsCounting);
        game.App.Step(2);
        Assert.True(Interface.Find(words)!.ActiveInTree);
    }

    [Fact]
    public void ThePowerCounterMovesOutOfTheWayOfThePageThatOpensBelowIt()
    {
        game.Enter();
        NewCombatWnd.Create(1500, 1419);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, 0);
        game.App.Step(2);

        var ground = Interface.Find("NewCombatWnd/valueBg")!;
        var (left, right) = Stack.TopPage!.TopGap;
        // The counter belongs in the middle of the gap that the page leaves free at its top. A gap
        // from 100 to 300 puts it at 200, give or take 1.
        Assert.Equal((left + right) / 2, ground.Transform.Position.X, 1f);
    }

    [Fact]
    public void AnEventIconComesCountsDownAndGoes()
    {
        game.Enter().Settle();
        var (row, opened) = (Stack.Object.Below<EventRow>()!, 0);
        EventIcon? running = null;
        // The row keeps the function, not its result, and asks again on redrawing, so the test
        // steers the icon by assigning to running. Null means that there is nothing to show.
        var icon = row.Add(() => running).Object;

        running = new("menu_item_52", "Boss", () => opened++) { EndTime = ServerClock.Now + 26 * ServerCalendar.Hour + 59 };
        game.App.Until(() => icon.Active);
        game.Player.Click(icon);
        // The 26 hours are one day and two hours. The last digit is left open because the 59
        // seconds run down while the test plays.
        Assert.StartsWith("1d 02:00:5", icon.Child("activityTime")!.Get<Label>()!.Text);
        // Its gifts may still wait when the time is over.
        running = running with { EndTime = ServerClock.Now - 1 };
        row.Redraw();
        Assert.True(icon.Active);
        running = null;
        game.App.Step(2, 0.1f);
        // The icon may linger for a moment after its event is gone. A click on it then must do
        // nothing, so the count of openings stays at 1 on either path.
        if (icon.Active)
            game.Player.Click(icon);

        Assert.Equal((1, false), (opened, icon.Active));
    }

    /// <summary>However much is on, the town looks alike; the tray tells of a gift, but not of one that has gone.</summary>
    [Fact]
    public void ABusyWeekWaitsInTheTrayAndAFailingEventHasNoIcon()
    {
        game.Enter(before: "level 20").Settle();
        var (row, isOn, opened) = (Stack.Object.Below<EventRow>()!, true, 0);
        var buttons = row.Object.All<MenuButton>().Count;
        // Added ahead of the twelve others, so that a source that throws would show if it kept
        // those after it from being drawn.
        row.Add(() => throw new InvalidOperationException("This event fails."));
        var end = ServerClock.Now + ServerCalendar.Hour;
        SceneObject[] icons = [.. Enumerable.Range(0, 12).Select(number => row.Add(() => !isOn ? null
            : new("menu_item_52", "Boss", () => opened = number) { IsRed = true, EndTime = end }).Object)];
        row.Redraw();
        // With the tray folded, twelve events add no visible button to the row; the red dot on the
        // tray stands for them.
        Assert.All(icons, icon => Assert.False(icon.ActiveInTree));
        Assert.Equal(buttons, row.Object.All<MenuButton>().Count);
        Assert.True(More().Red);

        game.Player.Click("MainMenuPanel/moreEvents/button");
        game.Settle();
        // Asks what lies on top at each icon's own place, so two icons that overlap, or one that
        // is covered, are found out.
        Assert.All(icons, icon => Assert.Equal(icon, Interface.At(Interface.ToScreen(icon.Transform.Position.AsVector2()))));
        game.Player.Click(icons[11]);
        Assert.Equal(11, opened);

        isOn = false;
        row.Redraw();
        // The failing source has been asked at each redraw, and its error is the one kind that may
        // be recorded.
        Assert.All(game.App.Errors, error => Assert.Contains("This event fails.", error));
        game.App.Errors.Clear();

        MenuButton More() => Interface.Find("MainMenuPanel/moreEvents/button")!.Get<MenuButton>()!;
    }

    /// <summary>Whoever closes window after window presses once too often.</summary>
    [Fact]
    public void NothingCanBePressedWhereWindowsAreClosed()
    {
        game.Enter(before: "level 20").Settle();
        AssertEmpty("of the town");
        new BattleDriver(game).Enter(110101);
        AssertEmpty("of a line-up");

        void AssertEmpty(string where)
        {
            var page = Stack.TopPage!;
            HeroListPanelCtrl.Create();
            game.Settle();
            // Kept as points on the screen, because the mark itself goes with its page. They are
            // where a finger would press once more after closing it.
            Vector2[] corners =
                [.. Stack.TopPage!.Object.Below<CloseMark>()!.Corners.Select(corner => Interface.ToScreen(corner.AsVector2()))];
            Stack.TopPage!.End();
            game.Settle();
            Assert.Same(page, Stack.TopPage);
            Assert.All(corners, corner => Assert.True(Interface.At(corner)?.Above<Pressable>() is null, $"The corner {where} is free."));
        }
    }

    [Fact]
    public void SystemTextsScrollInTheirOrder()
    {
        game.Enter();
        foreach (var news in new[] { "first news", "second news" })
        {
            // In a raw string with two dollar signs, doubled braces are the hole and single ones
            // are plain JSON.
            game.Change(player => player.TellOnline(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(JsonValue.Parse($$"""
                {"type":2,"message":[{"lang":"en","value":"{{news}}"}]}
                """))));
        }

        Assert.True(game.Player.Sees("first news"));
        game.App.Until(() => game.Player.Sees("second news"), 20);
        // Both texts contain this word, so the wait ends when neither is left.
        game.App.Until(() => !game.Player.Sees("news"), 20);
    }

    [Fact]
    public void TheInvitationHasAnIconAndShowsItsOwnNotice()
    {
        game.Enter().Settle();
        // The answer is laid down before the notices are asked for. It holds two of different
        // types, so an icon that simply took whichever it found could show the wrong text.
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_NOTICE, JsonValue.Parse("""
            {"sc":0,"notices":[{"type":3,"title":"","content":"Meet at the inn","flag":1},{"type":1,"title":"","content":"Other","flag":1}]}
            """));

        SessionManager.GetInstance().LoadNotice(1);
        game.App.Until(() => game.Player.Sees("Community"));
        game.Player.Click(Stack.Object.All<MainMenuActivityShowCtrl>()
            .Single(icon => icon.Object.Get<MenuButton>()!.Text == "Community").Object);

        Assert.Equal("Meet at the inn", game.Player.Text("JoinGroupPanel/description"));
    }

    [Fact]
    public void StaminaIsEatenAndBoughtUntilNoneIsLeft()
    {
        game.Enter(before: "give 60001 1");
        game.Player.Click("MainMenuPanel/stamina/more");
        PowerPublicPanel.OnCreateWithLevelUp(9);
        Assert.Equal(2, Stack.GetUICount());

        // One item was given but the button is pressed twice. The panel is made anew after each
        // press because CloseAllUI has removed it.
        for (var press = 0; press < 2; press++)
        {
            game.Player.Click("PowerPublicPanel/PowerLittleKnapsack/goBtn");
            game.AwaitReplies();
            UIManager.GetInstance().CloseAllUI();
            PowerPublicPanel.OnCreate();
        }
        Assert.Equal(160, KnapsackManager.Instance.GetItemNum(KnapsackType.Power));
        Assert.False(game.Player.Sees("more needed"));

        game.Player.Click("PowerPublicPanel/PowerStore/goBtn");
        game.Player.Click("confirmBtn");
        game.AwaitReplies();
        // The purchase adds 120 to the 160 from before and leaves 50 diamonds.
        Assert.Equal([280, 50], new[] { KnapsackType.Power, KnapsackType.Diamond }.Select(KnapsackManager.Instance.GetItemNum));

        // Sets the day's purchases to the limit, so that the next attempt is refused for that
        // reason without buying up to it.
        game.Change(player => player[LocalServer.StaminaExchange.BoughtToday] = PlayerManager.Instance.GetBuyPpCount());
        Stack.CloseAllUI();
        PowerPublicPanel.OnCreate();
        game.Player.Click("PowerPublicPanel/PowerStore/goBtn");
        Assert.True(game.Player.Sees("No purchases left"));
    }

    [Fact]
    public void TheWaysToAHigherLevelAreOnlyNamed()
    {
        game.Enter(true);
        PowerPublicPanel.OnCreateWithLevelUp(50);
        foreach (var way in (string[])["StoryChanllge", "DailtTask"])
        {
            // Pressed although it is grey: the button names a way, and the panel must still be on
            // top afterwards.
            Assert.True(Interface.Find($"PowerPublicPanel/{way}/goBtn")!.Get<Button>()!.Grey);
            game.Press($"PowerPublicPanel/{way}/goBtn");
            Assert.IsType<PowerPublicPanel>(Stack.PeakUIComponent());
        }
    }

    /// <summary>Whoever has gone on from where guild coins come from may be short of stamina there.</summary>
    [Fact]
    public void StaminaIsOfferedOverAListOfOtherSources()
    {
        game.Enter(true);
        // The same kind of panel already lies below the bag when stamina is asked for, so it must
        // come to the top in spite of being open.
        PowerPublicPanel.OnCreateWithSocietyBadge();
        KnapsackController.Create(BagType.All);
        game.Settle();
        game.Player.Click("KnapsackController/10010/more");
        Assert.IsType<PowerPublicPanel>(Stack.PeakUIComponent());
    }

    /// <summary>It may lie below other pages already: whoever is called into a team while he chats finds the chat there, too.</summary>
    [Theory]
    [InlineData(WndType.Chat)]
    [InlineData(WndType.Shop)]
    [InlineData(WndType.Welfare)]
    public void AFunctionOpensOverEveryPage(WndType function)
    {
        game.Enter(true);
        GotoFucManager.Instance.GotoFunctionOfId(function);
        // Compared by name, not by instance, so it makes no difference whether the page is brought
        // up again or built anew.
        var screen = UIManager.NameOf(Stack.PeakUIComponent()!.Object);
        KnapsackController.Create(BagType.All);
        GotoFucManager.Instance.GotoFunctionOfId(function);
        Assert.Equal(screen, UIManager.NameOf(Stack.PeakUIComponent()!.Object));
    }

    /// <summary>
    /// The third name is five characters as typed but one without its blanks, and the fourth has
    /// 18; both leave the old name in place. Three Chinese characters are enough.
    /// </summary>
    [Theory]
    [InlineData("  Rowan Ash ", "Rowan Ash")]
    [InlineData("王小明", "王小明")]
    [InlineData("  R  ", TestGame.PlayerName)]
    [InlineData("Rowan of the Ashes", TestGame.PlayerName)]
    public void ANameIsMeasuredWithoutItsOuterBlanks(string typed, string expected)
    {
        game.Enter(before: "give 10019 1");

        PlayerInfo.Instance.SendChangeNameMsg(typed);

        // Looked at before the replies are awaited: a name that passes is on its way to the
        // server, and one that fails is refused without a request.
        Assert.Equal(expected != TestGame.PlayerName, Outside.Busy);
        game.AwaitReplies();
        Assert.Equal(expected, game.Player.Text("MainMenuPanel/playerNameLab"));
    }
}
