using Sixways.LocalServer;

namespace Sixways.Game.Tests.Social;

public sealed class BannerTests
{
    private const int Minute = ServerCalendar.Minute;

    [Fact]
    public void TheWorldBossIsAnnouncedOnceAsItNearsAndOnceAsItComesOnItsOpenDays()
    {
        using var game = new TestGame().Enter();
        var days = GlobalConfig.Instance.worldBossOpenRelation;
        days.Clear();
        days.AddRange([0, 0, 0, 0, 0, 0, 0]);
        Assert.Null(BannerAt(0));
        (days[2], days[3]) = (1, 1);
        Assert.Null(BannerAt(Minute));
        Assert.Null(BannerAt(-11 * Minute));
        game.Console("level 24");

        Assert.Null(BannerAt(-11 * Minute));
        Assert.Equal("The world boss arrives in 8m.", BannerAt(-9 * Minute));
        Assert.Null(BannerAt(-Minute));
        Assert.Equal("The world boss is here. Join the fight!", BannerAt(Minute));
        Assert.Null(BannerAt(2 * Minute));
        Assert.Null(BannerAt(61 * Minute));
        Assert.NotNull(BannerAt(ServerCalendar.Day + Minute));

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

    [Fact]
    public void ABannerLiesInItsLineFromItsFirstFrameOn()
    {
        using var game = new TestGame().Enter();
        MessageTopTipsCtr.Create(new(MessageTopInfo.WorldBoss));
        var (words, mark) =
            (Interface.Find("MessageTopTips/msg")!.Get<Widget>()!, Interface.Find("MessageTopTips/closeBtn")!.Get<Widget>()!);
        Assert.True(words.Corners[0].Y > Screen.Height / 4);
        Assert.True(mark.Corners[0].X > words.Corners[2].X);
    }

    [Fact]
    public void ABannerThatNobodyClosesCountsOnAndGoesWithItsBoss()
    {
        using var game = new TestGame().Enter(before: "level 24");
        Assert.Equal((true, "The world boss arrives in 8m."), At(-9 * Minute));
        Assert.Equal((true, "The world boss arrives in 3m."), At(-4 * Minute));
        Assert.Equal((true, "The world boss is here. Join the fight!"), At(Minute));
        Assert.False(At(61 * Minute).IsShown);

        (bool IsShown, string Text) At(int secondsFromNoon)
        {
            ServerClock.Sync(TestServer.Noon + secondsFromNoon);
            game.App.Step(5, 0.5f);
            return (MessageTopTipsCtr.IsShown, game.Player.Text("MessageTopTips/msg"));
        }
    }

    /// <summary>It goes with its scene, as to a battle and back; the call does not.</summary>
    [Fact]
    public void OnlyABannerThatThePlayerHasClosedStaysAway()
    {
        using var game = new TestGame().Enter(advanced: true);
        game.Change(player => WildBoss.Come(player.Turn, 1, player));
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
    public void ACallToTheGuildEndsWithItsHourAndTheNextOneComes()
    {
        using var game = new TestGame().Enter(advanced: true, "war");
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.AwaitReplies();
        var days = GlobalConfig.Instance.worldBossOpenRelation;
        days.Clear();
        days.AddRange([0, 0, 0, 0, 0, 0, 0]);
        var (war, dice) =
            (GuildWarManager.Instance.Hours, ServerClock.Calendar.PeriodToday(GlobalConfig.Instance.societyPotLotTime)!.Value);
        const string warCall = "The guild war has begun!", diceCall = "The guild warehouse roll is open!";
        Assert.Equal([warCall, warCall, diceCall, diceCall, ""], Calls(war.Start + 5, war.End - 5, war.End + 1, dice.To - 5, dice.To + 1));

        IEnumerable<string> Calls(params long[] seconds)
        {
            foreach (var second in seconds)
            {
                ServerClock.Sync(second);
                game.App.Step(5, .5f);
                yield return MessageTopTipsCtr.IsShown ? game.Player.Text("MessageTopTips/msg") : "";
            }
        }
    }

    [Fact]
    public void WhoeverWantsNoNotificationsGetsNeitherCallsNorNews()
    {
        using var game = new TestGame().Enter(advanced: true);
        foreach (var isOn in new[] { false, true })
        {
            GotoFucManager.Instance.GotoFunctionOfId(WndType.PlayerInfo, [1]);
            if (SessionManager.GetInstance().IsPushMsg() != isOn)
                game.Press("PlayerInfoSetPanel/pushMsgCtrl");
            game.CloseDownTo<MainCtrl>();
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
        game.Change(player => Announcements.Tell(player.Turn, "boss", ("name", "Rowan"), ("boss", "Moth")));
        game.App.Step(30, .1f);
        Assert.Equal(isShown, MsgBroadcastCtrl.Instance!.Object.All<Label>().Any(label => label.Text.Contains("Moth")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACallToAWildBossEndsWhenItHasFallenOrRunAway(bool falls)
    {
        using var game = new TestGame().Enter(advanced: true);
        game.Change(player => WildBoss.Come(player.Turn, 1, player));
        game.App.Step(30, .1f);
        Assert.True(MessageTopTipsCtr.IsShown);

        if (falls)
            game.Change(player => WildBoss.List(player.Turn).Single(boss => !boss.IsStanding).Strike(player, long.MaxValue));
        else
            ServerClock.Sync(ServerClock.Now + 6 * ServerCalendar.Hour);
        game.App.Step(30, .1f);
        Assert.False(MessageTopTipsCtr.IsShown);
    }
}
