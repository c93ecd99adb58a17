/*
 * Plays team rooms, the plan for heroes, the arena, rankings, invitations and chat through a whole
 * client that talks to its own server. A test brings about a state with a console command such as
 * "team full" or a call to TeamChapterManager, acts by presses and drags, and then reads managers
 * and screens. Requests are answered later and screens move for a while, so AwaitReplies and
 * Settle stand between an act and what is asserted about it. Wait does both after moving the clock
 * on. What the tests have in common is the game field and the two panel names from which interface
 * paths are built.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Teams;

/// <summary>The screens of a room open and close each other by what the server tells.</summary>
public sealed class TeamScreenTests : IDisposable
{
    /// <summary>
    /// Both are the first part of an interface path, as in "MyTeamPanel/battleBtn", so a renamed
    /// panel is changed here once.
    /// </summary>
    private const string Room = "MyTeamPanel", Plan = "TeamCopyArrayPanel";

    /// <summary>
    /// xUnit makes a new instance of the class for each test and each row of a theory, so rooms,
    /// clocks and planted faults never carry over from one to the next.
    /// </summary>
    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Goes the full round: room, plan, fight, room again, and then the plan a second time to show
    /// that the room still works after a fight.
    /// </summary>
    [Fact]
    public void ATeamFightsAChapterAndIsBackAtItsFire()
    {
        game.Console("team full");
        game.Settle();
        game.Press($"{Room}/battleBtn");
        Assert.NotNull(UIManager.Find<TeamArrayCopyCtrl>());
        Wait(10);
        // The player's own pit is found by IsMine, and its object's name then gives the path for
        // the drag, so the test doesn't depend on which pit he was given.
        var own = Interface.Find($"{Plan}/plan")!.Get<LineUpPlan>()!.pits.First(pit => pit.IsMine);
        game.Player.Drag($"{Plan}/{own.Object.Name}/heroItem", $"{Plan}/listArea");
        game.AwaitReplies();
        // An empty pit holds hero 0. The player confirms with his own pit empty, and the battle
        // has to come about all the same.
        Assert.Equal(0, own.heroId);
        game.Press($"{Plan}/onSureBtn");
        Wait(4);
        game.AwaitScene();
        Assert.Equal(PvpPlayId.TeamStory, PvpBattleLogManager.Instance.Battle!.Play.Id);
        // The fight has to be watched to its end before the room can be looked for again.
        new CampDriver(game).Watch();
        Assert.NotNull(UIManager.Find<MyTeamController>());

        // The room's screens don't wait for the town: the next fight follows from here.
        Wait(4);
        game.Press($"{Room}/battleBtn");
        Assert.NotNull(UIManager.Find<TeamArrayCopyCtrl>());
    }

    /// <summary>
    /// The captain waits long enough to be reminded, begins, and then lets more time pass in which
    /// a second reminder could come.
    /// </summary>
    [Fact]
    public void ACaptainWhoHasBegunIsNotRemindedToBegin()
    {
        game.Console("team full");
        game.Settle();
        game.Press($"{Room}/battleBtn");
        Wait(26);
        game.App.Step(3, 1);
        game.Press($"{Plan}/onSureBtn");
        Wait(4);
        game.AwaitScene();
        game.App.Step(3, 1);
        // Single fails on no line as well as on two: the reminder must have come once, and must
        // not be repeated after the captain has pressed the button.
        Assert.Single(ChatManager.Instance.GetTeamChatInfoList(),
            line => line.GetMessage().EndsWith("to begin.", StringComparison.Ordinal));
    }

    /// <summary>
    /// The second click comes one step after the first, while the carousel is still turning, and
    /// must not count.
    /// </summary>
    [Fact]
    public void ChaptersTurnOnePlaceAtATime()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TeamCopy);
        game.Settle();
        // Place 0 is the middle and 1 its right neighbour. One turn brings the neighbour to 0; had
        // both clicks counted, it would have gone on past the middle.
        var right = Standing(1);
        game.Player.Click("TeamChapterPanel/c_nextBtn");
        game.App.Step();
        game.Player.Click("TeamChapterPanel/c_nextBtn");
        game.Settle();
        Assert.Equal(right, Standing(0));
    }

    /// <summary>The chapters fill most of the width.</summary>
    [Fact]
    public void ASwipeThatBeginsOnAChapterTurnsTheCarousel()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TeamCopy);
        game.Settle();
        var right = Standing(1);
        var middle = new Vector2(640, 300);
        // Makes sure that the swipe really begins on a card. Beside the cards it could turn the
        // carousel without showing anything about touches that a card receives first.
        Assert.NotNull(Interface.At(middle)?.Get<PictureCard>());
        game.Player.Drag(middle, middle - new Vector2(60, 0));
        game.Settle();
        Assert.Equal(right, Standing(0));
    }

    /// <summary>
    /// Counts the icons that hold a hero, because an icon with hero 0 is an empty place.
    /// </summary>
    [Fact]
    public void TheRankingOfTheTeamArenaShowsEverybodysHeroes()
    {
        TeamArenaRankCtrl.Create(RankType.TeamArenaRank);
        game.AwaitReplies();
        game.Settle();
        var rows = UIManager.Find<TeamArenaRankCtrl>()!.Object.All<RankRow>().ToList();
        // Needed because Assert.All passes on an empty list.
        Assert.NotEmpty(rows);
        Assert.All(rows, row => Assert.Equal(5, row.Object.All<PlayerIconCtr>().Count(hero => hero.mHeroId > 0)));
    }

    /// <summary>
    /// The player saves a line-up of a single hero for the arena, gets into the ranking and opens
    /// the card from his own row. The card has to show that line-up and no other.
    /// </summary>
    [Fact]
    public void ACardFromTheRankingOfTheTeamArenaShowsWhoFightsThere()
    {
        var play = PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(PvpPlayId.TeamArena3V3)!;
        var pits = new int[15];
        // BattleLineupArray counts places from 1 and the array from 0, so place 1 would be index
        // 0. The other fourteen entries stay 0, which leaves them empty.
        pits[play.BattleLineupArray[0] - 1] = HeroManager.Instance.GetHeroInfoList()[^1].heroId;
        game.Ask(NetProtocol.TEAM_EMBATTLE_SAVE, new()
        {
            ["playId"] = play.Id, ["camp"] = false, ["formation"] = JsonValue.Array(pits), ["hideIndex"] = -1,
        });
        // The score puts the player among those listed; without a row of his own, First would
        // throw below.
        game.Change(player => player[new("teamArenaScore", "1000")] = 100_000);
        TeamArenaRankCtrl.Create(RankType.TeamArenaRank);
        game.AwaitReplies();
        game.Settle();
        Interface.Click(UIManager.Find<TeamArenaRankCtrl>()!.Object.All<RankRow>().First(row => row.Own).Object);
        game.AwaitReplies();
        game.Settle();
        // One icon, since one pit was filled. A card that took its heroes from another line-up
        // would show a different number.
        Assert.Single(UIManager.Find<PlayerInfoPanelController>()!.Object.All<PlayerIconCtr>());
    }

    /// <summary>Each difficulty lets nobody call helpers before they have grown some levels beyond it.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void HelpersAreOnlySoldToWhoeverMayCallThem(int difficulty, bool isSold)
    {
        // The chapter and the player are the same in both rows, so the difficulty alone decides
        // whether the button is there.
        TeamChapterManager.Instance.CreateTeam(2, difficulty);
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(isSold, Interface.Find($"{Room}/oneInvitationBtn")!.Active);
    }

    /// <summary>
    /// The first press leads to a price and only unlocks the helpers; the second one calls them.
    /// </summary>
    [Fact]
    public void HelpersThatHaveBeenUnlockedComeWhenTheyAreCalled()
    {
        TeamChapterManager.Instance.CreateTeam(2, 1);
        game.AwaitReplies();
        game.Press($"{Room}/oneInvitationBtn");
        game.Press("CostConfirmDlg_1/okBtn");
        Wait(9);
        // Nine seconds after paying the captain is still alone, so paying by itself brings nobody.
        Assert.Single(TeamChapterManager.Instance.GetMyTeamInfo()!.GetMemberSortList());

        // No question is answered this time: what has been unlocked isn't sold again, and the
        // seats fill within the wait.
        game.Press($"{Room}/oneInvitationBtn");
        Wait(9);
        Assert.True(TeamChapterManager.Instance.GetMyTeamInfo()!.isFull);
    }

    /// <summary>
    /// The question about the price stays open while two guests take the remaining seats, and is
    /// answered only then.
    /// </summary>
    [Fact]
    public void NobodyPaysForHelpersWhenTheLastSeatHasBeenTakenMeanwhile()
    {
        TeamChapterManager.Instance.CreateTeam(2, 1);
        game.AwaitReplies();
        game.Press($"{Room}/oneInvitationBtn");
        // Counted while the question is still open, which is before anything can have been paid.
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        // ToList runs the query inside Read; a lazy one would reach into the player's data after
        // Read has returned.
        foreach (var guest in game.Server.Running.Read(player => player.Turn.Cast.TakeLast(2).Select(member => member.Id).ToList()))
            TeamChapterManager.Instance.Invite(UIManager.Find<MyTeamController>()!, guest, _ => { });
        game.AwaitReplies();
        Wait(9);
        // The room has to be full before the answer is given, or the test would watch an ordinary
        // purchase.
        Assert.True(TeamChapterManager.Instance.GetMyTeamInfo()!.isFull);
        game.Press("CostConfirmDlg_1/okBtn");
        game.AwaitReplies();
        Assert.Equal(diamonds, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    /// <summary>
    /// Follows the team's words from sending to leaving: unseen while the chat is closed, there
    /// when it opens, and gone with their tab once the player has left.
    /// </summary>
    [Fact]
    public void AllThatTheTeamHasSaidIsInTheChatUntilItParts()
    {
        TeamChapterManager.Instance.CreateTeam(2, 1);
        game.AwaitReplies();
        foreach (var word in (string[])["One", "for", "all", "soup"])
            ChatManager.Instance.SendChatMsg(ChatType.Team, word);
        game.AwaitReplies();
        // The room itself doesn't show the words, so what is seen after the next press comes from
        // the chat panel.
        Assert.False(game.Player.Sees("One"));
        game.Press($"{Room}/chatBtn");
        Assert.True(game.Player.Sees("One"));

        game.Press("ChatPanel/lockBtn");
        game.CloseDownTo<MyTeamController>();
        TeamChapterManager.Instance.AskToLeave(UIManager.Find<MyTeamController>()!);
        game.Press("ConfirmDlgTwo/confirmBtn");
        game.CloseDownTo<MainCtrl>();
        game.Press("MainMenuPanel/chatBtn");
        // Without a team its tab is switched off, so the chat has to open on another one, here the
        // world's.
        Assert.False(Interface.Find("ChatPanel/pages/team")!.Active);
        Assert.True(Interface.Find("ChatPanel/pages/world")!.Get<SubTab>()!.Chosen);
    }

    /// <summary>The page says why not, before it names a price.</summary>
    [Fact]
    public void NothingIsOfferedForAFightThatCannotBeFoughtAnyMore()
    {
        TeamChapterManager.Instance.CreatePVPTeam(0);
        game.AwaitReplies();
        // Five fights are entered as fought, and the press must then lead to the refusal instead
        // of the question with the price.
        game.Change(player => player[new("arena3v3BattleCount", "0")] = 5);
        game.Press($"{Room}/oneInvitationBtn");
        Assert.Null(UIManager.Find<CostConfirmDlg_1>());
        Assert.True(game.Player.Sees(ErrorStatus.GetText(Refused.NoAttemptsLeft)));

        // Today is the start of the day in seconds, so this is 22:00. The gates are open from 10
        // to 22, which makes it the first moment at which they are closed.
        game.Console($"clock {ServerClock.Calendar.Today + 22 * ServerCalendar.Hour}");
        TeamArenaCtrl.Create();
        game.AwaitReplies();
        game.Press("TeamArenaPanel/three/addBtn");
        Assert.Null(UIManager.Find<ComBuyCountController>());
        Assert.True(game.Player.Sees(LanguageTool.GetText("team_arena_hours", 10, 22)));
    }

    /// <summary>
    /// The page stays open over the change of week, so it has to renew the score by itself.
    /// </summary>
    [Fact]
    public void OnMondayTheTeamArenaShowsTheScoreWithWhichTheWeekBegins()
    {
        // The tuple sets score and week in one change, so the server never sees the new score with
        // the old week.
        game.Change(player => (player[new("teamArenaScore", "1000")], player[new("teamArenaWeek", "0")]) = (2000, player.Now));
        TeamArenaCtrl.Create();
        game.AwaitReplies();
        game.Settle();
        Assert.Equal("2,000", Interface.Find("TeamArenaPanel/scoreValue")!.Get<Fact>()!.Value);
        // Seven days hold exactly one beginning of a week whatever day it is when the test runs,
        // so 2,000 is turned into 1,500 once.
        Wait(7 * Days.Day);
        game.AwaitReplies();
        Assert.Equal("1,500", Interface.Find("TeamArenaPanel/scoreValue")!.Get<Fact>()!.Value);
    }

    /// <summary>
    /// isGrey is the state after the hour has struck. At 10 the button goes from grey to usable, at
    /// 22 from usable to grey.
    /// </summary>
    [Theory]
    [InlineData(10, false)]
    [InlineData(22, true)]
    public void WhoeverWaitsBeforeTheGatesSeesThemOpenAndClose(int hour, bool isGrey)
    {
        // Five seconds before the hour, so the page opens in the old state and the change happens
        // in front of the player.
        game.Console($"clock {ServerClock.Calendar.Today + hour * ServerCalendar.Hour - 5}");
        TeamArenaCtrl.Create();
        game.AwaitReplies();
        game.Settle();
        game.Press("TeamArenaPanel/three/card");
        // The same button is read before and after, without opening the page anew.
        var create = Interface.Find("TeamArenaPanel/creatTeamBtn")!.Get<Button>()!;
        Assert.NotEqual(isGrey, create.Grey);
        // Eighty steps of a tenth of a second make eight seconds, which is three past the hour.
        game.App.Step(80, .1f);
        Assert.Equal(isGrey, create.Grey);
    }

    /// <summary>
    /// The server answers with an empty object, in which there is no ranking, and the page must
    /// close instead of staying empty.
    /// </summary>
    [Fact]
    public void ARankingThatNeverComesClosesItsPage()
    {
        game.Server.Faults.AnswerWith(NetProtocol.GET_COMMON_RANK_INFO, JsonValue.Object());
        TeamArenaRankCtrl.Create(RankType.TeamArenaRank);
        game.AwaitReplies();
        Assert.Null(UIManager.Find<TeamArenaRankCtrl>());
    }

    /// <summary>Whoever leads has something to order first.</summary>
    [Theory]
    [InlineData("guest", 1)]
    [InlineData("full", 2)]
    public void AMatesPassIsFoundAtTheFire(string state, int seat)
    {
        game.Console($"team {state}");
        game.Settle();
        // Seats are numbered from 1 in the interface and members from 0, so seat 2 is member 1. As
        // a guest the player looks at the first seat, as captain at the second.
        var mate = TeamChapterManager.Instance.GetMyTeamInfo()!.GetMemberInfo(seat - 1)!;
        game.Press($"{Room}/seat{seat}/bg");
        // For a captain the seat opens a card with orders first, and the head on it leads on to
        // the pass. A guest gets there directly.
        if (state == "full")
            game.Press("TeamMemberCard/head");
        game.AwaitReplies();
        Assert.Contains(mate.name, game.Player.Texts("OtherPlayerInfoPanel"));
        Assert.NotEmpty(Interface.Find("OtherPlayerInfoPanel/team")!.All<PlayerIconCtr>());
    }

    /// <summary>
    /// Loading the same room again must leave the shop on top, while creating another room must
    /// bring that one up.
    /// </summary>
    [Fact]
    public void OnlyANewRoomComesUpOverAPageThatWasOpenedFromTheOldOne()
    {
        TeamChapterManager.Instance.CreateTeam(2, 1);
        game.AwaitReplies();
        game.Settle();
        ShopCtrl.Create(ShopCtrl.Diamond);
        game.AwaitReplies();
        game.Settle();
        // The answer tells of the room that is already known, so nothing may come up over the
        // shop.
        TeamChapterManager.Instance.LoadTeamInfo();
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<ShopCtrl>(UIManager.GetInstance().PeakUIComponent());

        TeamChapterManager.Instance.CreatePVPTeam(0);
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<MyTeamController>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void TheCardOfAMateClosesWithHisPlaceInTheRoom()
    {
        game.Console("team full");
        game.Settle();
        game.Press($"{Room}/seat2/bg");
        Assert.NotNull(UIManager.Find<TeamMemberCard>());
        // Index 1 of the list is the mate in seat 2, whose card is open. Nobody touches the card:
        // it has to go because its member has gone.
        TeamChapterManager.Instance.RemoveMember(TeamChapterManager.Instance.GetMyTeamInfo()!.GetMemberSortList()[1], null);
        game.AwaitReplies();
        game.Settle();
        Assert.Null(UIManager.Find<TeamMemberCard>());
    }

    /// <summary>
    /// The captain exchanges places with the second seat twice. After the first time he sits there
    /// himself, so the second call opens and moves his own card.
    /// </summary>
    [Fact]
    public void ACaptainWhoHasLetSomebodyPassTakesTheFirstSeatAgain()
    {
        game.Console("team full");
        game.Settle();
        MoveUp();
        Assert.Equal(1, Seat());
        MoveUp();
        Assert.Equal(0, Seat());

        // Counts from 0, so the first seat is 0 and "seat2" in the interface is 1.
        static int Seat() => TeamChapterManager.Instance.GetMyTeamInfo()!.GetMemberSort(PlayerInfo.Instance.GpId);

        void MoveUp()
        {
            game.Press($"{Room}/seat2/bg");
            game.Press("TeamMemberCard/moveBtn");
        }
    }

    [Fact]
    public void WhoeverHasJoinedIsNotInvitedAgain()
    {
        TeamChapterManager.Instance.CreateTeam(2, 1);
        game.AwaitReplies();
        game.Settle();
        // Opens the list of those who can be invited, which then stays open while the room is
        // loaded again and somebody joins.
        UIManager.Find<MyTeamController>()!.OnSeat(2);
        game.AwaitReplies();
        // The room is replaced by a freshly loaded one under the open list, so the list may not
        // rely on the room it was opened with.
        TeamChapterManager.Instance.LoadTeamInfo();
        game.AwaitReplies();
        game.Press("TeamInvitationPanel/endLess/0/invitationBtn");
        Wait(8);
        var room = TeamChapterManager.Instance.GetMyTeamInfo()!;
        // Free seats have an empty id. Without them and the player himself exactly one id must be
        // left, and Single throws if nobody or more than one has joined.
        var joined = room.GetMemberInfo(room.GetMemberSortList().Single(id => id != PlayerInfo.Instance.GpId && id != ""))!;
        Assert.DoesNotContain(game.Player.Texts("TeamInvitationPanel/endLess"), text => text.StartsWith(joined.name));
    }

    /// <summary>
    /// Rooms for chapters name a level and those on the next page don't, which tells the two kinds
    /// apart by their texts.
    /// </summary>
    [Fact]
    public void TheListTellsWhomARoomIsFor()
    {
        TeamListController.Create(PvpPlayId.TeamStory);
        game.AwaitReplies();
        game.Settle();
        Assert.Contains("Lv.60", game.Player.Texts("TeamListPanel/endLessTeams"));
        game.Press("TeamListPanel/pageGrid/1");
        Assert.DoesNotContain(game.Player.Texts("TeamListPanel/endLessTeams"), text => text.StartsWith("Lv."));
    }

    /// <summary>The chapters are always open, and their rooms name a level.</summary>
    [Fact]
    public void WhoeverLooksForAnArenaTeamBehindClosedGatesIsShownNoOtherTeams()
    {
        game.Console($"clock {ServerClock.Calendar.Today + 22 * ServerCalendar.Hour}");
        TeamArenaCtrl.Create();
        game.AwaitReplies();
        game.Settle();
        game.Press("TeamArenaPanel/three/card");
        game.Press("TeamArenaPanel/teamListBtn");
        Assert.DoesNotContain(game.Player.Texts("TeamListPanel/endLessTeams"), text => text.StartsWith("Lv."));
        // Turning to the chapters shows that there were rooms to be listed all along, so their
        // absence above is due to the page and not to an empty server.
        game.Press("TeamListPanel/pageGrid/0");
        Assert.Contains(game.Player.Texts("TeamListPanel/endLessTeams"), text => text.StartsWith("Lv."));
    }

    /// <summary>
    /// The refusal has to come from the client: a tip is shown and the server hears no request.
    /// </summary>
    [Fact]
    public void OnlyThoseCanBeInvitedForWhomThePlayIsOpen()
    {
        TeamChapterManager.Instance.CreatePVPTeam(0);
        game.AwaitReplies();
        TeamInvitationController.Create();
        game.AwaitReplies();
        game.Settle();
        var row = Interface.Find("TeamInvitationPanel/endLess/0")!.Get<TeamInvitationItem>()!;
        // Puts a candidate into the row by hand whose record names no level, as no such player
        // need be on the server's own list.
        row.Show(new(new JsonValue { ["gpId"] = "young", ["gpName"] = "Young", ["isOnline"] = 1 }));
        game.Player.Click("TeamInvitationPanel/endLess/0/invitationBtn");
        game.AwaitReplies();
        Assert.NotNull(Scenes.Find<WeakTipCtrl>());
        Assert.Empty(game.Server.Faults.Heard(NetProtocol.TEAM_INVITATION_SEND));
    }

    /// <summary>
    /// Goes through all rows of the chapter table, so a newly added chapter whose leader lacks a
    /// name or a picture fails here.
    /// </summary>
    [Fact]
    public void EveryChaptersLeaderHasANameAndAFace()
    {
        foreach (var row in Tables.Load<GameConfigTeamChapter>().Root)
        {
            var team = game.Server.Running.Read(player => TeamFights.Leader(player.Turn, row));
            // The leader is the last hero of the team, and the team's name and icon have to be
            // his.
            var leader = team["teamHeros"].Last().GetInt("heroId");
            Assert.NotEmpty(GameUtil.GetHeroName(leader));
            Assert.Equal(GameUtil.GetHeroName(leader), team["name"].GetText());
            Assert.NotNull(SpriteIndex.Find(GameUtil.GetHeroIcon(leader)));
            Assert.Equal(GameUtil.GetHeroIcon(leader), GameUtil.GetIconString(team.GetInt("icon")));
        }
    }

    [Fact]
    public void WhoeverIsReadyMovesNobody()
    {
        game.Console("team placing");
        game.Settle();
        Wait(1);
        var own = Interface.Find($"{Plan}/plan")!.Get<LineUpPlan>()!.pits.First(pit => pit.IsMine);
        var hero = own.heroId;
        game.Press($"{Plan}/onSureBtn");
        // This is the drag that empties the pit in the first test. After the player has confirmed,
        // it must change nothing.
        game.Player.Drag($"{Plan}/{own.Object.Name}/heroItem", $"{Plan}/listArea");
        game.AwaitReplies();
        Assert.Equal(hero, own.heroId);
    }

    [Fact]
    public void WhatOneMemberChangesLeavesTheOthersOnThePlan()
    {
        game.Console("team placing");
        game.Settle();
        var own = Interface.Find($"{Plan}/plan")!.Get<LineUpPlan>()!.pits.First(pit => pit.IsMine);
        var mate = TeamChapterManager.Instance.GetMyTeamInfo()!.GetMemberInfo(1)!.gpId;
        // The notice goes straight to the dispatcher and names the mate only. A plan that took the
        // array for the whole team would clear the player's own pit.
        WQMsgDispatcher.FireMsg(
            SceneEvent.TEAM_BATTLE_ARRAY_UPDATE, JsonValue.Array(new JsonValue { ["gpId"] = mate, ["status"] = 1 }), true);
        game.App.Step(1, 0.01f);
        Assert.True(own.IsMine && own.heroId > 0);
    }

    [Fact]
    public void EveryHeroOnThePlanTellsHisPower()
    {
        game.Console("team placing");
        game.Settle();
        var own = Interface.Find($"{Plan}/plan")!.Get<LineUpPlan>()!.pits.First(pit => pit.IsMine);
        var power = HeroManager.Instance.GetHeroInfoById(own.heroId)!.battleSword;
        // Three spaces part the name from the power, and N0 writes the power without decimals and
        // with separators between thousands.
        Assert.Contains($"{GameUtil.GetHeroName(own.heroId)}   {power:N0}", game.Player.Texts($"{Plan}/{own.Object.Name}"));
    }

    [Fact]
    public void NobodyIsOfferedTheHeroWhomTheCaptainHasBanned()
    {
        game.Console("team banning");
        game.Settle();
        var hero = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        new SocketIOCommand(NetProtocol.TEAM_BAN_HERO) { ["heroId"] = hero }.Send();
        game.AwaitReplies();
        game.Settle();
        // Tokens that are switched off aren't offered to anybody, so they don't count.
        var shown = Interface.Find("TeamAreanArrayPanel")!.All<DragTeamController>().Where(token => token.ActiveAndEnabled)
            .Select(token => token.Hero).ToList();
        // Needed because an empty list holds no banned hero either.
        Assert.NotEmpty(shown);
        Assert.DoesNotContain(hero, shown);
    }

    [Theory]
    [InlineData("full")]
    [InlineData("guest")]
    [InlineData("placing")]
    [InlineData("matching")]
    [InlineData("banning")]
    public void WhereverATeamIsAPlayerCanLeaveAndIsBackInTown(string state)
    {
        Lasting<Main>.Instance.Enabled = true;
        game.Console($"team {state}");
        game.Settle();
        Assert.NotNull(TeamChapterManager.Instance.GetMyTeamInfo());
        // The next heartbeat loses its connection, so the player leaves a team after the client
        // has had to recover from that.
        game.Server.Faults.HangUp(NetProtocol.HEART);
        game.Ask(NetProtocol.HEART);
        game.Settle();
        // How many screens lie above the town depends on the state, so Escape is pressed until the
        // team is gone. The limit of six makes a player who is stuck fail the test instead of
        // hanging it.
        for (var presses = 0; presses < 6 && TeamChapterManager.Instance.GetMyTeamInfo() != null; presses++)
        {
            game.Player.Strike(Key.Escape);
            game.Settle();
            // Not every press raises a question. The path is built from the object's name because
            // different dialogs can turn up here.
            if (UIManager.Find<ConfirmDlg>() is { } question)
                game.Press($"{question.Object.Name}/confirmBtn");
            game.AwaitReplies();
        }
        Assert.Null(TeamChapterManager.Instance.GetMyTeamInfo());
        Assert.True(UIManager.GetInstance().IsBasePanel());
    }

    [Fact]
    public void AChapterPaysAgainOnTheNextDay()
    {
        // Two payments are entered for chapter 1; after 86400 seconds, one day, the count has to
        // be 0 again.
        game.Change(player => player[LocalServer.TeamFights.Paid].Add(new JsonValue { ["chapterId"] = 1, ["count"] = 2 }));
        Assert.Equal(2, TeamChapterManager.Instance.GetTeamChapterAwardCountInfo(1));
        game.Console("wait 86400");
        Assert.Equal(0, TeamChapterManager.Instance.GetTeamChapterAwardCountInfo(1));
    }

    /// <summary>As when the battle for which it came together has been fought.</summary>
    [Fact]
    public void ATeamThatTheServerHasEndedIsLeftByItsPage()
    {
        game.Console("team full");
        game.Settle();
        // The notice carries JSON's null where the team would be, which is how the client learns
        // that there is none any more.
        var end = new JsonValue { ["resCmd"] = NetCall.ON_TEAM_UPDATE, ["data"] = JsonValue.Parse("null") };
        // Notices travel in the notifyList of an answer, so the next heartbeat brings this one.
        game.Server.Faults.AnswerWith(NetProtocol.HEART, new() { ["notifyList"] = JsonValue.Array(end) });
        game.Ask(NetProtocol.HEART);
        game.Settle();
        Assert.Null(TeamChapterManager.Instance.GetMyTeamInfo());
        Assert.True(UIManager.GetInstance().IsBasePanel());
    }

    /// <summary>
    /// The plan is opened over the list and left again. The list's close button works only if
    /// whatever blocked touches has gone with the team.
    /// </summary>
    [Fact]
    public void WhatLayBelowTheRoomTakesTouchesAgain()
    {
        TeamListController.Create(PvpPlayId.TeamStory);
        game.Settle();
        game.Console("team placing");
        game.Settle();
        game.Press($"{Plan}/closeBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        game.Settle();
        game.Press("TeamListPanel/close");
        Assert.True(UIManager.GetInstance().IsBasePanel());
    }

    /// <summary>The name of the chapter at a place of the carousel.</summary>
    private static string Standing(int place) => UIManager.Find<TeamChapterController>()!.Object.All<TeamChapterItem>()
        .Single(item => item.pos == place).Object.All<PictureCard>().Single().Text;

    /// <summary>
    /// Moves the clock on by a console command, so even a week costs no real waiting. Replies come
    /// before settling, because they can still set screens in motion.
    /// </summary>
    private void Wait(int seconds)
    {
        game.Console($"wait {seconds}");
        game.AwaitReplies();
        game.Settle();
    }
}
