/*
 * Plays the arena, its shared stars, its rewards and the ranking boards through the screens,
 * against the test server. Each test starts with an advanced player already in town. Console and
 * Change alter the state on the server, AwaitReplies lets the answers in, and Settle lets the
 * screens come to rest before something is clicked or read; skipping one of these steps would read
 * the state from before. Expected values come mostly from the managers, so what is checked is that
 * screen, manager and server agree.
 */
namespace Sixways.Game.Tests.Arena;

/// <summary>The arena as a player meets it: challenge, line-up, fight, and a better place; and the rankings, paged to their end.</summary>
public sealed class ArenaScreenTests : IDisposable
{
    private const float Tick = 0.2f;
    /// <summary>
    /// With frames of 0.2 this allows a fight 1200 of game time.
    /// </summary>
    private const int MostFrames = 6000;

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Fact]
    public void AScreenThatOpensAtItsLastTabShowsThatTab()
    {
        // The last board shown stands for the last tab, which may lie below the visible part of
        // the rail.
        var rail = RankPanelCtrl.Create(RankBoard.Shown()[^1].Type).Object.Find("tabs")!.Get<TabRail>()!;
        game.Settle();
        Assert.Equal(rail.Tabs.Count - 1, rail.Index);
        // The middle of the chosen tab must lie within half the rail's height of the rail's own
        // middle, so the rail has scrolled to it.
        Assert.InRange(rail[rail.Index].Transform.Position.Y, rail.Transform.Position.Y - rail.Height / 2,
            rail.Transform.Position.Y + rail.Height / 2);
    }

    [Fact]
    public void TheArenaOpensTheRankingOnceTheServerAgrees()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.Player.Click("ArenaPanel/rankBtn");
        // The click alone opens nothing; the panel comes with the answer.
        Assert.Null(UIManager.Find<RankPanelCtrl>());
        game.AwaitReplies();
        Assert.NotNull(UIManager.Find<RankPanelCtrl>());
    }

    [Fact]
    public void AFightWonLeadsBackToTheArenaWithABetterPlace()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.Settle();
        // The opponent is kept from before the fight, because the list is replaced afterwards.
        // Index 3 matches the button clicked below.
        var (arena, target) = (ArenaManager.Instance, ArenaManager.Instance.Enemies[3]);

        game.Player.Click("ArenaPanel/enemies/3/challengeBtn");
        game.Settle();
        game.Player.Click("TeamEmbattlePanel/saveEmbattleBtn");
        game.AwaitScene();
        // The limit ends the loop even without a result, so that an endless fight can't hang the
        // run.
        for (var frame = 0; frame < MostFrames && UIManager.Find<PvpBattleResultController>() is null; frame++)
            game.App.Step(1, Tick);
        game.Settle();
        game.Player.Click("PvpBattleResultPanel/buttons/closeBtn");
        // The new place swells before the player's eyes.
        game.App.Until(() => UIManager.Find<ArenaController>() is { } screen && !screen.IsMoveOut()
            && screen.Object.Find("rankVal")!.Transform.LocalScale.X > 1, 10);
        game.AwaitScene();
        game.AwaitReplies();
        game.Settle();

        Assert.NotNull(UIManager.Find<ArenaController>());
        // The winner takes over the place of the one he has beaten.
        Assert.Equal(target.Rank, arena.myArenaRank);
        // One of the day's five fights is used up; the new day below brings the count back to 5.
        Assert.Equal(4, arena.BattleTimes);
        Assert.DoesNotContain(target, arena.Enemies);
        Assert.Single(arena.GetRecordDatas());
        Assert.Equal($"{target.Rank:N0}", game.Player.Text("ArenaPanel/rankVal"));

        // A new day's fights are there before the arena has asked for others.
        ArenaRewardCtr.Create();
        game.Console("mock1Day");
        game.AwaitReplies();
        Assert.Equal(5, arena.BattleTimes);

        // The records outlive the session on this machine, and are asked for only once.
        arena.Clear();
        // Clear empties the manager as a logout would, so the record found now was kept elsewhere.
        Assert.Single(arena.GetRecordDatas());
    }

    [Fact]
    public void WhatClimbingHasPaidStaysInSight()
    {
        game.Console("arena 240");
        var window = ArenaRewardCtr.Create();
        game.Settle();
        // The amount is read before it is claimed, to compare it with the icon that stays
        // afterwards.
        var (waiting, icons) = (ArenaManager.Instance.sprintRankRewarList[0].Num, window.Object.Find("climbed")!);
        game.Press("ArenaRewardPanel/getBtn");
        game.CloseDownTo<ArenaRewardCtr>();

        // The same rank is paid on another page, too, but only the player turns to it.
        var pages = window.Object.Find("pages")!.Get<SubTabs>()!;
        // The window is still on its first page, which has lost its red mark, while the third
        // shows one for the reward that waits there.
        Assert.Equal((0, false, true), (pages.Index, pages.Tabs[0].Red, pages.Tabs[2].Red));
        Assert.Equal($"{waiting:N0}", icons.All<KnapsackItemCtr>().Single().Count);
        Assert.True(window.Object.Find("claimed")!.Active);
    }

    /// <summary>The server remembers whom it has offered before.</summary>
    [Fact]
    public void WhoeverHasBeenChosenIsFoughtThoughOthersStandThereByThen()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        var chosen = ArenaManager.Instance.Enemies[0];
        game.Press("ArenaPanel/enemies/0/challengeBtn");
        // Each piece of news makes the arena ask for opponents again. Several rounds are needed to
        // be sure that the chosen one has left the list.
        for (var news = 0; news < 5; news++)
        {
            WQMsgDispatcher.FireMsg(SceneEvent.ARENA_RANK_BATTLE_RED);
            game.AwaitReplies();
        }
        // If the chosen one were still listed, the fight below would prove nothing.
        Assert.DoesNotContain(chosen, ArenaManager.Instance.Enemies);
        game.Press("TeamEmbattlePanel/saveEmbattleBtn");
        game.AwaitScene();
        // The defender comes from the battle itself, which shows whom the server really set
        // against the player.
        Assert.Equal(chosen.GpId, PvpBattleLogManager.Instance.Battle!.Info.GetCampInfoList(PvpCampType.Defend)[0].GpId);
    }

    [Fact]
    public void AReplayBringsNoOtherRivalsToTheScoreMatch()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ScoreArena);
        game.AwaitReplies();
        game.Press("PeakGamePanel/scoreGameBtn");
        game.AwaitReplies();
        // The list itself is kept, not a copy: Assert.Same at the end fails as soon as another
        // list has taken its place, even one with equal entries.
        var rivals = ScoreArenaManager.Instance.Enemies;
        // The replay is made from two of the server's own opponents, at places 5 and 9, so no
        // fight has to be played first.
        PvpBattleLogManager.Instance.Replay(game.Server.Running.Read(player => LocalServer.CampBattles.Document(
            player.Turn, PvpPlayId.Arena,
            [LocalServer.Opponents.OnLadder(player.Turn, 5)], [LocalServer.Opponents.OnLadder(player.Turn, 9)])));
        game.AwaitScene();
        // Ends the replay at once in place of stepping through it.
        PvpScheduler.Instance!.View.OnEndGame();
        game.Settle();
        game.Player.Click("PvpBattleResultPanel/buttons/closeBtn");
        game.AwaitScene();
        game.AwaitReplies();
        game.Settle();
        Assert.Same(rivals, ScoreArenaManager.Instance.Enemies);
    }

    /// <summary>The sixty others own more heroes than stand on the ladder.</summary>
    [Fact]
    public void TheCardOfAnOpponentShowsTheTeamThatIsFought()
    {
        game.Console("arena 3");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.Settle();
        // Index pairs each opponent with his position, which the path of the click needs. First
        // throws if none of the ids begins with "cast", so the test can't pass without such an
        // opponent.
        var (place, enemy) = ArenaManager.Instance.Enemies.Index().First(enemy => enemy.Item.GpId.StartsWith("cast"));

        game.Player.Click($"ArenaPanel/enemies/{place}/bg");
        game.AwaitReplies();
        game.Settle();

        Assert.Equal($"{enemy.BattleSword:N0}", game.Player.Text("OtherPlayerInfoPanel/battleSword"));
        var card = UIManager.Find<PlayerInfoPanelController>()!;
        // Counting icons tells the team fought from all the heroes owned, which are more.
        Assert.Equal(enemy.Team.Count, card.Object.All<PlayerIconCtr>().Count());
    }

    /// <summary>The others of the town share at once. A player is asked first, and nobody is told that he has agreed.</summary>
    [Fact]
    public void WhoeverAsksAPlayerForAStarIsNotToldThatItIsShared()
    {
        var (me, friend) = (PlayerInfo.Instance.GpId, game.Server.NewPlayer("friend"));
        friend.Console("grow 45");
        // Runs on the server in the player's own turn, and finds the friend there by his id.
        game.Server.Running.Change(player => LocalServer.Friends.Befriend(player, player.Turn.Find(friend.PlayerId)!), me);
        // Both get an unshared star of their own, so that neither side lacks one when the offer is
        // accepted.
        foreach (var owner in new[] { me, friend.PlayerId })
            game.Server.Running.Change(player => player[new("starBuffInfo", "{}")] = new JsonValue
            {
                ["buffId"] = owner, ["camp"] = 1, ["quality"] = 1, ["schedule"] = 0, ["rewardPlayers"] = JsonValue.Array(),
            }, owner);
        // The friendship was made behind the game's back, so the list has to be loaded again.
        FriendManager.Instance.onLoadFriend();
        game.AwaitReplies();

        ArenaStarsShareTipsCtr.Create(new StarsBuffInfo(new JsonValue
        {
            ["buffId"] = friend.PlayerId, ["creator"] = new JsonValue { ["gpId"] = friend.PlayerId }, ["camp"] = 1, ["quality"] = 1,
        }));
        game.Settle();
        game.Player.Click("ArenaStarsShareTipsPanel/acceptBtn");
        game.AwaitReplies();
        Assert.Equal("Request sent.", Scenes.Find<WeakTipCtrl>()?.Object.Below<Label>()?.Text);
        // Accepting has sent a request and no more: the star counts as shared once the friend has
        // agreed.
        Assert.False(ArenaManager.Instance.IsStarsShare());
    }

    /// <summary>The answer brings the star along, and that is no reason to turn the offer down.</summary>
    [Fact]
    public void WhoeverTakesAFriendsStarIsToldThatItIsShared()
    {
        // Gives the ids cast0001 to cast0060.
        var friends = Enumerable.Range(1, 60).Select(number => $"cast{number:0000}").ToList();
        game.Change(player => player[new("friends", "[]")] = JsonValue.Array(friends.Select(friend => (JsonValue)friend)));
        FriendManager.Instance.onLoadFriend();
        game.AwaitReplies();
        // The server's day is part of the star's id, as in "cast0007.12" on day 12.
        var today = game.Server.Running.Read(player => player.Turn.Today);
        // Some stars ask for heroes whom the player lacks.
        foreach (var friend in friends.TakeWhile(_ => !ArenaManager.Instance.IsStarsShare()))
        {
            ArenaStarsShareTipsCtr.Create(new StarsBuffInfo(new JsonValue
            {
                ["buffId"] = $"{friend}.{today}", ["creator"] = new JsonValue { ["gpId"] = friend }, ["camp"] = 1, ["quality"] = 1,
            }));
            game.Settle();
            game.Player.Click("ArenaStarsShareTipsPanel/acceptBtn");
            game.AwaitReplies();
        }
        Assert.True(game.Player.Sees("You now share this star."));
        // The star arrives with the answer, so a check made after that could take it for an
        // earlier one and show this text.
        Assert.False(game.Player.Sees("You already share a star."));
    }

    [Fact]
    public void FriendsWhoWantToShareTheStarAreListedAtOnce()
    {
        // Whoever was away may hear today of those who wanted to share yesterday's.
        game.Change(player => player.Tell(
            NetCall.ON_SYNC_MESSAGE, JsonValue.Array(new JsonValue { ["type"] = (int)SyncMessageType.StarShareTask })));
        // The news concerns a star that isn't there any more, so it must not light the mark for
        // applicants.
        Assert.False(ArenaManager.Instance.hasStarsShareApply);

        game.Change(player => player[new("friends", "[]")].Add("cast0051"));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        ShareStar();
        Assert.Single(ArenaManager.Instance.StarApplicants);

        // At midnight the star goes, and with it whoever still waits for an answer.
        game.Console("mock1Day");
        game.AwaitReplies();
        Assert.Empty(ArenaManager.Instance.StarApplicants);
        game.CloseDownTo<ArenaController>();

        // A friend's offer stands open below the list.
        game.Change(player => player[new("friends", "[]")].Add("cast0052"));
        ArenaStarsShareTipsCtr.Create(
            new StarsBuffInfo(JsonValue.Parse("""{"buffId":"cast0051.1","creator":{"gpId":"cast0051"},"camp":1,"quality":1}""")));
        ShareStar();
        game.Press("ArenaStarsSharePanel/friendGrid/0/agreeBtn");
        Assert.True(game.Player.Sees("You now share this star."));
        Assert.True(ArenaManager.Instance.IsStarsShare());
        Assert.False(ArenaManager.Instance.hasStarsShareApply);
        // With the star shared, the friend's offer below can't be taken any more and has closed by
        // itself.
        Assert.Null(UIManager.Find<ArenaStarsShareTipsCtr>());

        // Whoever else has asked comes too late.
        game.Player.Click("ArenaStarsSharePanel/friendGrid/0/agreeBtn");
        Assert.True(game.Player.Sees("Your star is shared."));
        game.AwaitReplies();
        Assert.Single(ArenaManager.Instance.StarApplicants);
        // One call has reached the server for two clicks: the second was turned down in the game,
        // and its applicant stays listed.
        Assert.Single(game.Server.Faults.Heard(NetProtocol.ON_STARS_TASK_SHARE_APPLY_MEMBER));

        // Offers the star and then moves the server's time on by 60, in which the friends answer.
        // The replies are awaited on both sides of that: before, so that the offer has arrived,
        // and after, so that the requests have.
        void ShareStar()
        {
            game.AwaitReplies();
            ArenaManager.Instance.ShareStar();
            game.AwaitReplies();
            game.Console("wait 60");
            game.AwaitReplies();
            game.Settle();
        }
    }

    /// <summary>It opens by itself, and a press beside it closes it; the star can't be offered again for an hour.</summary>
    [Fact]
    public void WhoeverClosesTheListOfFriendsUnansweredFindsItAgain()
    {
        game.Console("friend 51");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.Press("ArenaPanel/starBtn");
        game.Press("ArenaStarsPanel/shareBtn");
        game.Console("wait 60");
        game.AwaitReplies();
        game.Settle();
        Assert.NotNull(UIManager.Find<ArenaStarsShareCtrl>());
        // Closes the list without an answer; the request itself must outlast the window.
        game.CloseDownTo<ArenaStarsPanel>();

        // The same button now leads to the list again, as a fresh offer is not yet possible.
        game.Press("ArenaStarsPanel/shareBtn");
        game.Press("ArenaStarsSharePanel/friendGrid/0/agreeBtn");
        Assert.True(ArenaManager.Instance.IsStarsShare());
    }

    /// <summary>Or he would have to wait for an hour once he has made one.</summary>
    [Fact]
    public void WhoeverHasNoFriendsIsNotToldThatHisStarWasOffered()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.Press("ArenaPanel/starBtn");
        game.Player.Click("ArenaStarsPanel/shareBtn");
        Assert.True(game.Player.Sees("You have no friends to share with."));
        game.AwaitReplies();
        // The time for the next offer has not been pushed ahead, so the button still works once
        // there are friends.
        Assert.True(ArenaManager.Instance.nextShareTime <= ServerClock.Now);

        game.Console("friend 51");
        game.Press("ArenaStarsPanel/shareBtn");
        // The counterpart: a real offer does start the wait.
        Assert.True(ArenaManager.Instance.nextShareTime > ServerClock.Now);
    }

    [Fact]
    public void AStarThatMidnightTakesAwaySaysThatANewDayHasBegun()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.Press("ArenaPanel/starBtn");
        Assert.NotNull(UIManager.Find<ArenaStarsPanel>());
        // One second past the reset is the first moment at which the new day surely holds.
        game.Console($"clock {PlayerInfo.Instance.GetNextResetTime() + 1}");
        // The panel may be gone or merely closed, depending on the frame in which it is looked
        // for, and both count.
        game.App.Until(() => UIManager.Find<ArenaStarsPanel>() is null or { IsClosed: true }, within: 20);
        Assert.True(game.Player.Sees(ErrorStatus.GetText(Refused.DayHasTurned)));
    }

    /// <summary>Whoever offers his star usually goes on to fight for it.</summary>
    [Fact]
    public void FriendsWhoAskDuringAFightAreListedAfterIt()
    {
        // The driver lines up the team beforehand and is used again below to watch the fight to
        // its end.
        var camp = new CampDriver(game).LineUp(PvpPlayId.Arena);
        game.Change(player => player[new("friends", "[]")].Add("cast0051"));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        ArenaManager.Instance.ShareStar();
        game.Press("ArenaPanel/enemies/3/challengeBtn");
        game.Player.Click("TeamEmbattlePanel/saveEmbattleBtn");
        game.AwaitReplies();
        game.AwaitScene();
        // The requests arrive while the fight runs, and the list must not open over it.
        game.Console("wait 60");
        Assert.Null(UIManager.Find<ArenaStarsShareCtrl>());

        camp.Watch();
        game.AwaitReplies();
        // The list has opened by itself after the fight, since nothing here asks for it.
        game.Press("ArenaStarsSharePanel/friendGrid/0/agreeBtn");
        Assert.True(game.Player.Sees("Your star is shared."));
    }

    [Fact]
    public void FriendsWhoAskDuringABattleOfTheStoryAreListedOnItsMap()
    {
        game.Change(player => player[new("friends", "[]")].Add("cast0051"));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        ArenaManager.Instance.ShareStar();
        game.AwaitReplies();
        game.CloseDownTo<MainCtrl>();
        var battle = new BattleDriver(game).Enter(110101).Fill().Start();
        game.Console("wait 60");
        battle.Finish();
        // The battle is over but its scene is still there, so the list keeps waiting until the
        // player leaves.
        Assert.Null(UIManager.Find<ArenaStarsShareCtrl>());
        battle.Leave();
        Assert.NotNull(UIManager.Find<ArenaStarsShareCtrl>());
    }

    [Fact]
    public void AFriendWhoSharesHisStarDuringABattleIsHeardOfAtOnce()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.CloseDownTo<MainCtrl>();
        new BattleDriver(game).Enter(110101).Fill().Start();
        // Writes the partner straight into the star on the server, as if a friend had accepted
        // meanwhile.
        game.Change(player => player[new("starBuffInfo", "{}")]["shareTo"] = new JsonValue { ["gpId"] = "cast0051" });
        game.AwaitReplies();
        Assert.True(game.Player.Sees("Your star is shared."));
    }

    /// <summary>What can be claimed comes first, and what has been claimed last.</summary>
    [Fact]
    public void BestRanksAreListedByWhatIsLeftOfThem()
    {
        var arena = ArenaManager.Instance;
        game.Console("arena 348");
        ArenaRewardCtr.Create();
        game.Settle();
        game.Press("ArenaRewardPanel/pages/2");
        // Ordered from the best rank to the lowest. A rank reached also earns the bands below it,
        // so what can be claimed forms the end of this list.
        var bands = arena.GetRankRewardListByType(RankType.historyTopRank).OrderBy(static band => band.RankStart).ToList();
        var reached = bands.Count(arena.CanGetRankReward);
        // At least one band must be claimable and one out of reach, or the order of the two groups
        // would not be tested.
        Assert.InRange(reached, 1, bands.Count - 1);
        // With six bands and two reached, this runs over 4 and 5. The first row must name the
        // better one; once claimed it sinks to the end, and the next stands first.
        for (var band = bands.Count - reached; band < bands.Count; band++)
        {
            Assert.Equal(RankBand.NameOf(bands[band]), game.Player.Text("ArenaRewardPanel/endLess/0/other"));
            game.Press("ArenaRewardPanel/endLess/0/getBtn");
            game.CloseDownTo<ArenaRewardCtr>();
            game.Settle();
        }
        // With all that was reached claimed, the best band that is still open moves to the top.
        Assert.Equal(RankBand.NameOf(bands[0]), game.Player.Text("ArenaRewardPanel/endLess/0/other"));
    }

    [Fact]
    public void TheCloistersRewardsShowARankThatIsToldLater()
    {
        game.Console("cloister 30");
        // Answers are held back so that the window opens before the rank is known; it has to fill
        // in the value when they are let go.
        game.Server.Faults.HoldAnswers();
        LostCloisterManager.Instance.LoadInfo();
        RankingReward.Create();
        game.App.Step(3);
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        game.Settle();
        Assert.InRange(LostCloisterManager.Instance.Run!.myRank, 1, int.MaxValue);
        Assert.Equal($"{LostCloisterManager.Instance.Run.myRank:N0}",
            UIManager.Find<RankingReward>()!.Object.Find("curVal")!.Get<Fact>()!.Value);
    }

    [Fact]
    public void EveryBoardIsReadToItsEnd()
    {
        foreach (var board in RankBoard.Shown())
        {
            var screen = RankPanelCtrl.Create(board.Type);
            game.AwaitReplies();
            var list = screen.Object.All<UIEndlessList>().First();
            // Starting at -1 makes sure of a first pass. Each pass notes the number of rows and
            // scrolls to the last, and the replies are awaited before the comparison, so the loop
            // ends when scrolling has brought no more: 20, then 40, then 40 again.
            for (var read = -1; read < screen.Page.Rows.Count; game.AwaitReplies())
            {
                read = screen.Page.Rows.Count;
                list.RepositionNow(read);
                game.Settle();
            }
            Assert.True(screen.Page.Rows.Count is > 0 and <= 50, $"Board {board.Type} has {screen.Page.Rows.Count} rows");
            // The ranks must run from 1 without a gap or a repeat, which would show if two pages
            // overlapped.
            Assert.Equal(Enumerable.Range(1, screen.Page.Rows.Count), screen.Page.Rows.Select(row => row.Rank));
            screen.End();
        }
    }

    /// <summary>Somebody may win a place while the player scrolls.</summary>
    [Theory]
    [InlineData(RankType.ArenaRank)]
    [InlineData(RankType.ScoreArenaRank)]
    public void ABoardWhosePlacesAreFoughtForComesAtOnce(int board)
    {
        var screen = RankPanelCtrl.Create(board);
        game.AwaitReplies();
        // All fifty places are there without any scrolling, and no player stands on two of them.
        Assert.Equal(50, screen.Page.Rows.DistinctBy(row => row.GpId).Count());
    }

    [Fact]
    public void TheBoardOfGuildsTellsWhoLeadsThemAndHowManyTheyAre()
    {
        var (lord, members) = ("", 0);
        // The expected leader and number are read from the server's own record of the guild, and
        // leave the callback through the captured variables.
        game.Change(player =>
        {
            var guild = LocalServer.Guild.Find(player.Turn, "fees")!;
            (lord, members) = (LocalServer.Profile.NameOf(player.Turn.Find(guild.Record.GetString("lord"))!), guild.Members.GetLength());
        });
        var screen = RankPanelCtrl.Create(RankType.SocietyRank);
        game.AwaitReplies();
        game.Settle();
        Assert.Contains($"{lord}  {members}/", screen.Object.All<RankRow>().Single(row => row.Text == "Late Fees").Note);
    }

    [Theory]
    [InlineData(RankType.SingleHeroBattleSword, true)]
    [InlineData(RankType.LevelRank, false)]
    public void TheBoardOfHeroesShowsTheHeroesAndOthersThePlayers(int board, bool isOfHeroes)
    {
        var screen = RankPanelCtrl.Create(board);
        game.AwaitReplies();

        var best = screen.Page.Rows[0];
        // Icons that are not in use stay in the tree, so those that are active are counted.
        Assert.Equal(isOfHeroes ? best.EquipIds.Count : 0, screen.Object.All<KnapsackItemCtr>().Count(icon => icon.Object.ActiveInTree));
        Assert.Equal(isOfHeroes, best.EquipIds.Count > 0);
        Assert.Equal(!isOfHeroes, best.team.Count > 0);
        Assert.Equal(best.team.Count, screen.Object.All<PlayerIconCtr>().Count(icon => icon.Object.ActiveInTree));
        // On the board of heroes the first entry is named by its hero and shows the ranked value;
        // elsewhere it bears the player's name and his whole strength.
        Assert.Equal(isOfHeroes ? GameUtil.GetHeroName(best.RankHeroIcon!.Id) : best.PLayerName,
            game.Player.Text("RankPanel/selectedName"));
        Assert.Equal($"{(isOfHeroes ? best.Value : best.BattleSword):N0}", game.Player.Text("RankPanel/selectedSword"));
        Assert.Equal(isOfHeroes ? GameUtil.GetHeroIcon(best.RankHeroIcon!.Id) : GameUtil.GetIconString(best.Icon), best.Head);
    }

    [Fact]
    public void TheScoreMatchsBoardShowsTheDivisionOfEach()
    {
        var screen = RankPanelCtrl.Create(RankType.ScoreArenaRank);
        game.AwaitReplies();
        game.Settle();
        // The row is found by its rank, because the order of objects in the list need not be that
        // of the places.
        var (best, row) = (screen.Page.Rows[0], screen.Object.All<RankRow>().First(row => row.Rank == 1));
        Assert.Equal(ScoreArenaManager.Instance.GetScoreMatchDivision(best.Value)!.Icon, row.Coin);
    }

    /// <summary>Boards end at a place, and whoever stands further down is not ranked.</summary>
    [Theory]
    [InlineData(50, 50)]
    [InlineData(51, 0)]
    public void TheOwnRankIsToldIfTheBoardHasIt(int place, int told)
    {
        game.Console($"arena {place}");
        var screen = RankPanelCtrl.Create(RankType.ArenaRank);
        game.AwaitReplies();
        // The true place is known even at 51; the screen alone decides that it counts as unranked.
        Assert.Equal(place, screen.Page.Mine.Rank);
        Assert.Equal(told == 0 ? LanguageTool.GetText("none_rank") : $"{told}", screen.Object.Find("curRank")!.Get<Fact>()!.Value);
    }

    [Fact]
    public void ABoardThatIsRefusedIsEmptyAndCanBeAskedForAgain()
    {
        game.Server.Faults.AnswerWithStatus(NetProtocol.GET_COMMON_RANK_INFO, Refused.BadArguments);
        var screen = RankPanelCtrl.Create(RankType.LevelRank);
        // Both objects are looked up once and must be the same ones after the second request, as
        // the screen stays open.
        var (none, mine) = (screen.Object.Find("noneObj")!, screen.Object.Find("standing")!);
        game.AwaitReplies();
        Assert.Equal((true, false), (none.Active, mine.Active));

        game.CloseDownTo<RankPanelCtrl>();
        // Turning to other tabs makes the screen ask again, and this time the answer is not
        // refused.
        game.Press("RankPanel/tabs/0");
        game.Press("RankPanel/tabs/3");
        Assert.Equal((false, true), (none.Active, mine.Active));
    }

    [Fact]
    public void TheTowersBoardTellsStoreysAndStars()
    {
        game.Console("tower 12");
        var screen = RankPanelCtrl.Create(RankType.TowerOfIllusionsRank);
        game.AwaitReplies();

        // The score holds both numbers, storey times 10000 plus stars: 12 storeys with three stars
        // each give 120000 + 36.
        Assert.Equal(12_0036, screen.Page.Mine.Score);
        Assert.All(screen.Page.Rows, row => Assert.InRange(TowerResult.Of(row.Value).Stars, 1, 3 * TowerResult.Of(row.Value).Storey));
        // The first fact is passed over; the next two show the score taken apart again.
        Assert.Equal(["12", "36"], screen.Object.Find("standing")!.All<Fact>().Skip(1).Select(fact => fact.Value));
    }
}
