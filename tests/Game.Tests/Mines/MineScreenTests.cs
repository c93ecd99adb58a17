/*
 * Plays the mine screens in a full game whose player already holds a mine: area 1, page 2, index
 * 4. The panel counts its places from one, so that mine is point5 there. Tests open the screen
 * through GotoFunctionOfId, wait for the replies and press buttons, then compare the panel's texts
 * with MineManager. The console command "storm" has somebody else take the mine, and held or
 * failing answers test what happens between request and reply.
 */
namespace Sixways.Game.Tests.Mines;

/// <summary>The mines as a player meets them: one that was lost, and won back.</summary>
public sealed class MineScreenTests : IDisposable
{
    private readonly TestGame game = new TestGame().Enter(advanced: true, "arena 300", "mine 1 2 4");

    private static MineManager Mines => MineManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AMineThatWasLostIsWonBack()
    {
        Assert.Equal(4, Mines.GetMyMine(MineManager.NormalArea)!.Index);
        // Whoever holds a mine cannot take another in this state; losing it to the storm makes him
        // free again.
        Assert.False(Mines.CanOccupy());
        game.Console("storm");
        Assert.True(Mines.CanOccupy());
        // The team is set up before the mines are opened, since the fight below needs it.
        var camps = new CampDriver(game).LineUp(PvpPlayId.Mine);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Press("MinePanel/enemyBtn");
        game.Press("MineEnemyPanel/grid/0/button");
        var thief = game.Player.Text("MineInfoPanel/nameLab");
        // The way through the enemy list has turned the page behind to the lost mine, so both
        // panels name the same holder.
        Assert.Equal(thief, game.Player.Text("MinePanel/point5/nameLab"));

        Assert.True(camps.Fight<MinePanelCtrl>("MineInfoPanel/fightBtn"));

        Assert.Equal(4, Mines.GetMyMine(MineManager.NormalArea)!.Index);
        Assert.Equal(TestGame.PlayerName, game.Player.Text("MinePanel/point5/nameLab"));
        // With the mine won back, nobody is left to take revenge on.
        Assert.Empty(Mines.Enemies);
    }

    [Fact]
    public void TheWayToGuildMatesTurnsToTheirPage()
    {
        // Joined on the server before the screen opens, so that the mates are there when it loads.
        game.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Press("MinePanel/societyBtn");
        var page = Mines.Mates.First(mates => mates.Area == MineManager.NormalArea);
        game.Press("SocietyMinePanel/grid/0/go");
        Assert.IsType<MinePanelCtrl>(UIManager.GetInstance().PeakUIComponent());
        // The first row must lead to the page of the first mate in this area, with the list itself
        // closed.
        Assert.Equal($"{page.Page} / 6", game.Player.Text("MinePanel/pageLab"));
    }

    [Fact]
    public void WhatIsGatheredGoesByTheMinutesSinceTheShiftBegan()
    {
        // Built by hand, without the server. Ninety seconds are 1.5 minutes, and 1.5 times 60 is
        // 90; counting whole minutes only would give 60.
        var mine = new MineInfo(MineManager.NormalArea, 2, 4, new() { Productivity = 60 });
        mine.Init(new() { ["occupyStartTime"] = ServerClock.Now - 90, ["occupyEndTime"] = ServerClock.Now + ServerCalendar.Hour });
        Assert.Equal(90, mine.Gathered);
    }

    [Fact]
    public void WhoeverHasLeftTheMinesIsShownNoListOfThem()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Settle();
        // Keeps the enemy list's answer back until the player is in town again. When it arrives
        // late, it must not open the window.
        game.Server.Faults.HoldAnswers();
        game.Player.Click("MinePanel/enemyBtn");
        game.CloseDownTo<MainCtrl>();
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        Assert.Null(UIManager.Find<MineEnemyPanelCtrl>());
    }

    /// <summary>They lie where the seam was.</summary>
    [Fact]
    public void ADoubleClickOnAMineOpensNoneOfItsChests()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Settle();
        // Beside the middle of the place, where a chest of the info panel comes to lie once the
        // first click has opened it.
        var place = game.Player.PointOf("MinePanel/point5/press") - new Vector2(30, 0);
        game.Player.Click(place);
        // Five steps of 0.02 put 0.1 between the clicks: the panel is already there for the second
        // one, which must do nothing.
        game.App.Step(5, .02f);
        game.Player.Click(place);
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<MineInfoPanelCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void WhoeverWatchesAMineSeesWhoTakesIt()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        // The screen opens on page 1; the plate of the player's own shift turns it to page 2.
        game.Press("MinePanel/shift1/plate");
        game.Press("MinePanel/point5/press");
        Assert.Equal(TestGame.PlayerName, game.Player.Text("MineInfoPanel/nameLab"));
        game.Console("storm");
        game.App.Step(2);
        // The mine goes on running under another holder, and the open info panel must show him
        // without being opened again.
        Assert.True(Mines.GetMine(MineManager.NormalArea, 2, 4) is { IsRunning: true, IsOwn: false });
        Assert.Equal(game.Player.Text("MinePanel/point5/nameLab"), game.Player.Text("MineInfoPanel/nameLab"));
    }

    [Fact]
    public void WhoeverDigsWearsHisFrame()
    {
        // Set before the page is loaded, because the head at the mine shows the frame that the
        // server sends with the holder.
        game.Change(player => player[LocalServer.Profile.Frame] = 80001);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Press("MinePanel/shift1/plate");
        Assert.Equal("item_80001", Interface.Find("MinePanel/point5/head")!.Get<PlayerHeadCtrl>()!.Frame);
    }

    /// <summary>Whatever screen is open: the clock goes on, and the pay comes by letter.</summary>
    [Fact]
    public void AShiftEndsByItself()
    {
        // A shift lasts twelve hours. This stops five seconds before its end, and the wait of 10
        // goes five seconds past it.
        game.Console($"wait {12 * ServerCalendar.Hour - 5}");
        Assert.NotNull(Mines.GetMyMine(MineManager.NormalArea));
        game.Console("wait 10");
        game.App.Step(20, .2f);
        game.AwaitReplies();
        Assert.Null(Mines.GetMyMine(MineManager.NormalArea));
    }

    [Fact]
    public void PagesStopAtTheirEndsAndComeBackAfterAFailure()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        // Each pair is a button and the page after it, and each press starts from the page before.
        // lastPage goes one back and last goes to the end, so 1 stays 1 and 6 stays 6 at the
        // edges. The shift's plate and the area's tab both lead to page 2, where the player's own
        // mine is.
        foreach (var (button, page) in new[]
        {
            ("lastPage", 1), ("nextPage", 2), ("last", 6), ("nextPage", 6), ("first", 1), ("shift1/plate", 2),
            ("last", 6), ("areaTabs/1", 2),
        })
        {
            game.Press($"MinePanel/{button}");
            Assert.Equal($"{page} / 6", game.Player.Text("MinePanel/pageLab"));
        }
        // The request for page 3 fails, so the label has to stay at 2 and not run ahead of what is
        // shown.
        game.Server.Faults.AnswerWithStatus(NetProtocol.LOAD_MINE_PAGE, 5);
        game.Press("MinePanel/nextPage");
        Assert.Equal("2 / 6", game.Player.Text("MinePanel/pageLab"));
    }

    [Fact]
    public void PressesThatComeBeforeTheAnswerAddUp()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Settle();
        // No answer comes between the two clicks. The second must count from the page already
        // asked for: 1 to 2 to 3, not twice from 1 to 2.
        game.Server.Faults.HoldAnswers();
        game.Player.Click("MinePanel/nextPage");
        game.Player.Click("MinePanel/nextPage");
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        Assert.Equal("3 / 6", game.Player.Text("MinePanel/pageLab"));
    }

    [Fact]
    public void APageChosenDuringARefreshIsShown()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        // Starts a refresh of the shown page, whose answer is still out when the other area is
        // chosen. The later choice must win, whichever page the refresh brings.
        WQMsgDispatcher.FireMsg(SceneEvent.MINE_PAGE);
        UIManager.Find<MinePanelCtrl>()!.RequestMine(MineManager.SuperArea, 1);
        game.AwaitReplies();
        Assert.Equal("1 / 3", game.Player.Text("MinePanel/pageLab"));
    }
}
