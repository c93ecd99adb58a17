/*
 * Watches the two things that appear at the top of the game's screen: the banner that calls to an
 * event, and the line of news that runs there. The tests enter a game, cause an event by setting
 * ServerClock or by changing the player on the server, and let frames pass with App.Step. IsCalled
 * and IsSeen then tell what is visible, and SecondsSeen measures for how long. Because every
 * measurement also moves the game on, the order of the calls within a test is part of what it
 * checks.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Social;

public sealed class BannerTests
{
    private const int Minute = ServerCalendar.Minute;

    /// <summary>What the banner calls to, though the line of an hour may run there just now.</summary>
    private static string Call => Interface.Find("MessageTopTips/msg")!.Get<Label>()!.Text;

    [Fact]
    public void TheWorldBossIsAnnouncedOnceAsItNearsAndOnceAsItComesOnItsOpenDays()
    {
        using var game = new TestGame().Enter();
        var days = GlobalConfig.Instance.worldBossOpenRelation;
        // The list has one flag for each day of the week. With all at 0 even noon brings no
        // banner; the two flags set afterwards open the day of the test and the one after it.
        days.Clear();
        days.AddRange([0, 0, 0, 0, 0, 0, 0]);
        Assert.Null(BannerAt(0));
        (days[2], days[3]) = (1, 1);

        Assert.Null(BannerAt(-11 * Minute));
        // By the time the text is read, a second and a half of frames have passed. Less than nine
        // minutes are left, and the minutes are rounded down to 8.
        Assert.Equal("The world boss arrives in 8m.", BannerAt(-9 * Minute));
        // The approach was already told at nine minutes, so it is not told again.
        Assert.Null(BannerAt(-Minute));
        Assert.Equal("World boss here until 13:00!", BannerAt(Minute));
        // The arrival was told a minute ago. The hour's end at 13:00 brings nothing either.
        Assert.Null(BannerAt(2 * Minute));
        Assert.Null(BannerAt(61 * Minute));
        Assert.NotNull(BannerAt(ServerCalendar.Day + Minute));

        // Sets the clock, gives the game three frames to react, and takes away both the banner and
        // what is queued. A text therefore always stems from this call, and null means that
        // nothing new was announced. The calls must go forward in time, since what was told once
        // stays told.
        string? BannerAt(int secondsFromNoon)
        {
            ServerClock.Sync(TestServer.Noon + secondsFromNoon);
            game.App.Step(3, 0.5f);
            var banner = Scenes.Find<MessageTopTipsCtr>()?.Object;
            var text = banner?.Below<Label>()!.Text;
            banner?.DestroyNow();
            MessageTopManager.Instance.Clear();
            return text;
        }
    }

    /// <summary>There are fewer lines for a newcomer than hours in his day.</summary>
    [Fact]
    public void AtEachHalfPastSomethingIsTold()
    {
        using var server = new TestServer();
        var told = server.NewPlayer().Do(NetProtocol.ON_GET_OTHER_MARQUEE_MSG)["data"].Select(line => line.GetString("beginTime"));
        // Whatever remains is a half hour without a line, so a failure names the missing ones.
        Assert.Empty(Enumerable.Range(0, 24).Select(hour => $"{hour:00}:30:00").Except(told));
    }

    [Fact]
    public void ABannerLiesInItsLineFromItsFirstFrameOn()
    {
        using var game = new TestGame().Enter();
        // No frame is stepped between making the banner and measuring it. A layout that only
        // settles later would fail here.
        MessageTopTipsCtr.Create(new(MessageTopInfo.WorldBoss));
        var (words, mark) =
            (Interface.Find("MessageTopTips/msg")!.Get<Widget>()!, Interface.Find("MessageTopTips/closeBtn")!.Get<Widget>()!);
        Assert.True(words.Corners[0].Y > Screen.Height / 4);
        Assert.True(mark.Corners[0].X > words.Corners[2].X);
    }

    /// <summary>The town's gap is the narrowest.</summary>
    [Fact]
    public void EachCallFitsInOneLine()
    {
        using var game = new TestGame().Enter(advanced: true);
        game.Settle();
        var bosses = Tables.Load<GameConfigWildBoss>().Root.Select(boss => new MessageTopInfo(MessageTopInfo.WildBoss, boss.Id));
        var end = ServerClock.Now + ServerCalendar.Hour;
        // The text may be wider than its label by less than 15 percent: at a width of 400 it has
        // to measure below 460.
        const float LeastShrunk = 1.15f;
        // Every wild boss has its own text, so each one is measured, and then the two calls that
        // have an end.
        foreach (var call in bosses.Append(new(MessageTopInfo.WarehouseRoll, end: end)).Append(new(MessageTopInfo.GuildWar, end: end)))
        {
            MessageTopTipsCtr.Create(call);
            var label = Interface.Find("MessageTopTips/msg")!.Get<Label>()!;
            Assert.True(label.Measure(call.eventMsg).X < LeastShrunk * label.Width, call.eventMsg);
        }
    }

    [Fact]
    public void ABannerThatNobodyClosesCountsOnAndGoesWithItsBoss()
    {
        using var game = new TestGame().Enter(before: "level 24");
        // Nothing takes the banner away between these calls, unlike in the test of the
        // announcements. The same one has to change its text from 8 to 3 minutes and then to the
        // arrival.
        Assert.Equal((true, "The world boss arrives in 8m."), At(-9 * Minute));
        Assert.Equal((true, "The world boss arrives in 3m."), At(-4 * Minute));
        Assert.Equal((true, "World boss here until 13:00!"), At(Minute));
        Assert.False(At(61 * Minute).IsShown);

        (bool IsShown, string Text) At(int secondsFromNoon)
        {
            ServerClock.Sync(TestServer.Noon + secondsFromNoon);
            game.App.Step(5, 0.5f);
            // The text is read even when the banner is not shown, so its label must still be found
            // after the boss has gone.
            return (MessageTopTipsCtr.IsShown, Call);
        }
    }

    /// <summary>It goes with its scene, as to a battle and back; the call does not.</summary>
    [Fact]
    public void OnlyABannerThatThePlayerHasClosedStaysAway()
    {
        using var game = new TestGame().Enter(advanced: true);
        game.Change(player => WildBoss.Come(player.Turn, 1, player));
        // In the first round the banner is up after the scene has loaded, and is then closed by
        // hand. In the second the same boss is still there, but the banner must not return.
        foreach (var isOpen in new[] { true, false })
        {
            MainScene.Load();
            game.AwaitScene();
            game.App.Step(20, .1f);
            Assert.Equal(isOpen, MessageTopTipsCtr.IsShown);
            if (isOpen)
                game.Press("MessageTopTips/closeBtn");
        }
    }

    [Fact]
    public void WhoeverWantsNoNotificationsGetsNeitherCallsNorNews()
    {
        using var game = new TestGame().Enter(advanced: true);
        // Off comes first. In the other order, the line and the banner of the first round could
        // still be there when none is expected.
        foreach (var isOn in new[] { false, true })
        {
            GotoFucManager.Instance.GotoFunctionOfId(WndType.PlayerInfo, [1]);
            // The button switches over, so it is pressed only if the setting differs from the one
            // wanted.
            if (SessionManager.GetInstance().IsPushMsg() != isOn)
                game.Press("PlayerInfoSetPanel/pushMsgCtrl");
            game.CloseDownTo<MainCtrl>();
            // The text contains False or True, so a line from the round before cannot be taken for
            // this one.
            game.Change(player => Announcements.Tell(player.Turn, "boss", ("name", "Rowan"), ("boss", $"Boss {isOn}")));
            game.App.Step(30, .1f);
            Assert.Equal(isOn, MsgBroadcastCtrl.Instance!.Object.All<Label>().Any(label => label.Text.Contains($"Boss {isOn}")));
            game.Change(player => WildBoss.Come(player.Turn, 1, player));
            game.App.Step(30, .1f);
            Assert.Equal(isOn, MessageTopTipsCtr.IsShown);
        }
    }

    /// <summary>The title bar of a page has a gap for it. A dialog has none.</summary>
    [Theory]
    [InlineData(WndType.Knapsack, true)]
    [InlineData(WndType.BuyCoin, false)]
    public void NewsRunOverPagesToo(WndType screen, bool isShown)
    {
        using var game = new TestGame().Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(screen);
        game.Settle();
        // Told only after the screen is open, so the line has to begin there and not merely go on.
        game.Change(player => Announcements.Tell(player.Turn, "boss", ("name", "Rowan"), ("boss", "Moth")));
        game.App.Step(30, .1f);
        Assert.Equal(isShown, MsgBroadcastCtrl.Instance!.Object.All<Label>().Any(label => label.Text.Contains("Moth")));
    }

    /// <summary>Each takes a quarter of a minute, wherever the player goes meanwhile.</summary>
    [Fact]
    public void ALineIsReadToItsEndOnWhateverScreenOneIs()
    {
        using var game = new TestGame().Enter(advanced: true);
        game.CloseDownTo<MainCtrl>();
        Tell(game, "Moth");
        game.App.Until(() => IsSeen("Moth"));
        Assert.Equal(4, SecondsSeen(game, "Moth", 4), .2f);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.BuyCoin);
        // Twenty seconds are longer than the whole line. It is not used up behind the dialog but
        // waits.
        Assert.Equal(0, SecondsSeen(game, "Moth", 20));
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        Assert.Equal(4, SecondsSeen(game, "Moth", 4), .2f);
        MainScene.Load();
        game.AwaitScene();
        // Of 15 seconds, 4 were seen in the town and 4 over the page, which leaves 7. Loading the
        // scene may take some of them.
        Assert.InRange(SecondsSeen(game, "Moth", 20), 4, 7);
    }

    /// <summary>Many go from battle to battle, and see no town for an hour.</summary>
    [Fact]
    public void ALineGoesOnWhereTheBattleWasChosen()
    {
        using var game = new TestGame().Enter(advanced: true);
        game.CloseDownTo<MainCtrl>();
        Tell(game, "Moth");
        game.App.Until(() => IsSeen("Moth"));
        new BattleDriver(game).Enter(110101);
        // In the battle the line is hidden and keeps the rest of its time.
        Assert.Equal(0, SecondsSeen(game, "Moth", 3));
        UIManager.GetInstance().PeakUIComponent()!.GoBack();
        game.AwaitScene();
        Assert.InRange(SecondsSeen(game, "Moth", 20), 4, 15);
        // The line was seen on the screen where the battle was chosen, without a return to the
        // town.
        Assert.IsType<StoryWaveChooseController>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>It may stay for hours, in the same place.</summary>
    [Fact]
    public void AnOpenCallStepsAsideForNews()
    {
        using var game = new TestGame().Enter(advanced: true);
        game.Change(player => WildBoss.Come(player.Turn, 1, player));
        game.App.Until(IsCalled);
        Tell(game, "Moth");
        game.App.Until(() => IsSeen("Moth"));
        game.App.Step(2);
        Assert.False(IsCalled());
        // One line lasts 15 seconds, so it must be gone within 16. The two frames after it let the
        // call come back.
        game.App.Until(() => !IsSeen("Moth"), within: 16);
        game.App.Step(2);
        Assert.True(IsCalled());
    }

    [Fact]
    public void ABannerGivesWayToTheGuidesSkip()
    {
        using var game = new TestGame().Enter();
        game.CloseDownTo<MainCtrl>();
        MessageTopTipsCtr.Create(new(MessageTopInfo.WorldBoss));
        // The banner is made once, before the loop. It can only show in the second round if the
        // guide hid it and did not destroy it.
        foreach (var isGuiding in new[] { true, false })
        {
            GuideManager.Instance.SetIsGuiding(isGuiding);
            game.App.Step(2);
            Assert.Equal(!isGuiding, IsCalled());
        }
    }

    [Fact]
    public void ARepeatedLineComesAtOnceAndThenKeepsItsPause()
    {
        using var game = WithPassingTime().Enter();
        game.CloseDownTo<MainCtrl>();
        // Other lines that wait would shift the times measured below.
        MarqueeManager.Instance.Clear();
        game.Change(player => player.Tell(NetCall.ON_MARQUEE_MSG, JsonValue.Parse(
            """[{"type":2,"frequence":60,"message":[{"lang":"en","value":"Mind the goats"}]}]""")));
        // The three spans follow one another: 0 to 17, 17 to 52 and 52 to 92 seconds. The line
        // runs at once, keeps quiet throughout the second span, and runs just once more in the
        // third.
        Assert.Equal([15, 0, 15], new[] { 17, 35, 40 }.Select(seconds => MathF.Round(SecondsSeen(game, "goats", seconds))));
    }

    [Fact]
    public void TheLineOfAnHourRunsOnce()
    {
        using var game = WithPassingTime().Enter(before: "level 5");
        game.CloseDownTo<MainCtrl>();
        // The wait stops 40 seconds before the full hour, so that the hour strikes within the 100
        // seconds watched. A second run of the line would make 30 seconds instead of 15.
        game.Console($"wait {3 * ServerCalendar.Hour - 40}");
        Assert.Equal(15, SecondsSeen(game, "Dinner at the inn", 100), .2f);
    }

    private static TestGame WithPassingTime() => new(server: options => options with { Time = new PassingClock() });

    private static void Tell(TestGame game, string boss) =>
        game.Change(player => Announcements.Tell(player.Turn, "boss", ("name", "Rowan"), ("boss", boss)));

    /// <summary>
    /// A banner that exists but is hidden does not count as called.
    /// </summary>
    private static bool IsCalled() => Interface.Find("MessageTopTips/msg") is { ActiveInTree: true };

    /// <summary>
    /// Without a broadcast object the comparison is between null and true, which gives false:
    /// nothing is seen.
    /// </summary>
    private static bool IsSeen(string words) =>
        MsgBroadcastCtrl.Instance?.Object.All<Label>().Any(label => label.Text.Contains(words)) == true;

    /// <summary>
    /// For how many of the next seconds the words are seen. Time stands still while a heartbeat is answered, or the answer would put the
    /// clock back.
    /// </summary>
    private static float SecondsSeen(TestGame game, string words, float seconds)
    {
        const float Step = .1f;
        // Counts the steps in which the words were visible and turns them into seconds: 40 steps
        // of a tenth make about 4. The sum is a float, so callers compare with a tolerance, a
        // range or after rounding. The game is further on by the whole span afterwards.
        return Enumerable.Range(0, (int)(seconds / Step)).Count(_ =>
        {
            // These frames have a length of 0, so the answer can arrive without any time being
            // counted.
            while (Outside.Busy)
                game.App.Step(1, 0);
            game.App.Step(1, Step);
            return IsSeen(words);
        }) * Step;
    }
}
