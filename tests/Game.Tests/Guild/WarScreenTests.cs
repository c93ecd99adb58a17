/*
 * Plays the war of the guilds in the whole game, with its screens and a server that the tests can
 * steer. Most tests put the player into the guild "fees", open the map, move the server's clock by
 * the command "war" or by Sleep, and then look at the windows or at the managers' lists. A request
 * is followed by AwaitReplies, and App.Step gives the screens time to react. Some replies are made
 * up through Faults.AnswerWith, and Faults.Heard tells which requests the game has sent.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Guild;

public sealed class WarScreenTests : IDisposable
{
    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Whoever comes in peace hears how the last war has ended; whoever waits at the map is there when the next begins, and hears of its
    /// end. Before and after there is nothing to do at a point.
    /// </summary>
    [Fact]
    public void TheMapFollowsTheWarsClock()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.AwaitReplies();
        // In peace the result of the last war opens above the map, so it has to be closed before
        // the map can be tried.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyWar);
        game.AwaitReplies();
        Assert.NotNull(UIManager.Find<SocietyWarLastHurtCtrl>());
        game.CloseDownTo<SocietyWarCtrl>();
        Assert.True(game.Player.Sees("Opens in"));
        game.Press("SocietyWarPanel/rewardBtn");
        Assert.True(game.Player.Sees(LanguageTool.GetText("society_reward_1")));
        game.CloseDownTo<SocietyWarCtrl>();
        // In peace a click on a point is answered with a text only; once the war is on, the same
        // icon opens the point's panel.
        game.Player.Click("SocietyWarPanel/6/iconSpr");
        Assert.True(game.Player.Sees(LanguageTool.GetText("society_war_not_open")));
        Assert.Null(UIManager.Find<WarPointPanelCtrl>());

        game.Console("war");
        game.App.Step(30, 0.1f);

        game.Press("SocietyWarPanel/6/iconSpr");
        UIManager.Find<WarPointPanelCtrl>()!.End();
        game.Settle();
        Assert.True(game.Player.Sees("Time Left"));
        Assert.True(game.Player.Sees("Join a Team"));
        Assert.Null(UIManager.Find<SocietyWarLastHurtCtrl>());

        game.Console("war");
        // The result may take a while to come, so the map gets 200 steps of 0.1, which are 20
        // seconds. The same time again after closing shows that the window does not come back.
        game.App.Step(200, 0.1f);

        Assert.NotNull(UIManager.Find<SocietyWarLastHurtCtrl>());
        UIManager.Find<SocietyWarLastHurtCtrl>()!.End();
        game.App.Step(200, 0.1f);
        Assert.Null(UIManager.Find<SocietyWarLastHurtCtrl>());
    }

    /// <summary>The last attack may be on its way.</summary>
    [Fact]
    public void HowTheWarHasEndedIsToldWhenTheMapIsSeenAgain()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("war");
        SocietyWarCtrl.Create();
        game.AwaitReplies();
        // A window above the map holds the result back: the war ends while it is open, and it must
        // stay on top. Closing it brings the result, for which the ranks are asked for just once.
        var above = KnapsackController.Create(BagType.All);

        game.Console("war");
        game.App.Step(30, 0.1f);

        Assert.Same(above, UIManager.GetInstance().PeakUIComponent());
        above.End();
        game.App.Step(20, 0.1f);
        Assert.IsType<SocietyWarLastHurtCtrl>(UIManager.GetInstance().PeakUIComponent());
        // It shows all guilds, and the map perhaps only the leading ones.
        game.AwaitReplies();
        Assert.Single(game.Server.Faults.Heard(NetProtocol.SOCIETY_WAR_RANK));
    }

    [Fact]
    public void TheMapIsAskedForAnewWhenABattleOfTheWarHasBeenReported()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        SocietyWarCtrl.Create();
        game.AwaitReplies();
        game.CloseDownTo<SocietyWarCtrl>();
        game.AwaitReplies();
        // Counted when the replies are in, so that the requests from opening the map are not mixed
        // with those after the battle. One number serves both commands, so they must have been
        // sent equally often.
        var asked = game.Server.Faults.Heard(NetProtocol.WAR_POINT_LIST).Count;

        game.Console($"camp {PvpPlayId.SocietyWar} 300");
        game.AwaitScene();
        game.AwaitReplies();

        Assert.Equal(asked + 1, game.Server.Faults.Heard(NetProtocol.WAR_POINT_LIST).Count);
        // A server may list the leading guilds only.
        Assert.Equal(asked + 1, game.Server.Faults.Heard(NetProtocol.SOCIETY_WAR_MY_RANK).Count);
    }

    /// <summary>In the morning the log tells it all, and nobody calls to the walls any more.</summary>
    [Fact]
    public void WhoeverSleepsThroughTheWarWakesUpInPeace()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("war");
        game.Settle();

        // Eight hours pass without a request from the game. HEART is the first one afterwards, and
        // with its replies the game has to catch up.
        game.Server.Sleep(8 * ServerCalendar.Hour);
        game.Ask(NetProtocol.HEART);
        game.AwaitReplies();

        Assert.NotEmpty(GuildWarManager.Instance.GetWarLogList());
        Assert.Null(Scenes.Find<WeakTipCtrl>());
        // A call to the walls would name its point, so the names of points 1 to 11 are looked for
        // in both lists of messages.
        var points = Enumerable.Range(1, 11).Select(GuildWarManager.Instance.GetWarPointName).ToList();
        Assert.DoesNotContain(ChatManager.Instance.GetSocietyChatInfoList().Concat(DanmakuManager.Instance.GetMsgDMList()),
            line => points.Exists(line.GetMessage().Contains));
    }

    /// <summary>The land was at peace before and after.</summary>
    [Fact]
    public void OnTheMapAWarThatWasSleptThroughIsToldAtOnce()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        SocietyWarCtrl.Create();
        game.AwaitReplies();
        game.CloseDownTo<SocietyWarCtrl>();
        // The scores are read only at the comparison below, so this list must still hold the old
        // ones then: the manager has to replace its Board, not alter it in place.
        var before = GuildWarManager.Instance.Board;

        // A full week leads back to the same weekday and hour, so the clock shows peace as before,
        // though wars have come and gone.
        game.Server.Sleep(ServerCalendar.DaysOfWeek * ServerCalendar.Day);
        game.Ask(NetProtocol.HEART);
        game.App.Step(2, 1);
        game.AwaitReplies();

        Assert.NotNull(UIManager.Find<SocietyWarLastHurtCtrl>());
        Assert.NotEqual(before.Select(guild => guild.Score), GuildWarManager.Instance.Board.Select(guild => guild.Score));

        // Without a step in between, the war opens and ends before the map gets a turn. The first
        // result is still open then, and closing one window must leave none, so the second may not
        // be laid on top of it.
        game.Console("war");
        game.Console("war");
        game.App.Step(2, 1);
        game.AwaitReplies();
        UIManager.Find<SocietyWarLastHurtCtrl>()!.End();
        game.Settle();
        Assert.Null(UIManager.Find<SocietyWarLastHurtCtrl>());
    }

    /// <summary>Its members look for it below the first three, where it stands without a rank.</summary>
    [Fact]
    public void AGuildThatHasEarnedNothingFindsItselfOnTheBoard()
    {
        game.Change(player =>
        {
            var rows = player.Tables.Lookup<GuildRows>();
            // The exp comes from the row of societyWarOpenLevel, so that the new guild has the
            // level that the war asks for, whatever the tables say.
            var settings = new JsonValue
            {
                ["name"] = "Late Lunch", ["lord"] = player.Id, ["exp"] = rows.Level(player.Settings.societyWarOpenLevel)!.Exp
            };
            Membership.Enter(LocalServer.Guild.Found(player.Turn, "lunch", settings), player, SocietyDuty.Lord);
        });
        game.Console("war");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyWar);
        game.AwaitReplies();

        Assert.True(game.Player.Sees("Late Lunch"));
        Assert.True(game.Player.Sees("Not ranked"));
    }

    /// <summary>A server may list the leading guilds only. Whoever stands far below them is not the next.</summary>
    [Fact]
    public void BelowAShortBoardTheOwnGuildKeepsItsRank()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        // The list ends with rank 2, and the own guild is 25th. Counting on from the list would
        // make it 3, but the board has to show 1, 2 and 25.
        Answer(NetProtocol.SOCIETY_WAR_TIME_RANK, "[{'societyId':'loud','rank':1,'credit':90},{'societyId':'long','rank':2,'credit':70}]");
        Answer(NetProtocol.SOCIETY_WAR_MY_RANK, "{'societyId':'fees','rank':25,'credit':50}");

        GuildWarManager.Instance.LoadBoard();
        game.AwaitReplies();

        Assert.Equal([1, 2, 25], GuildWarManager.Instance.Board.Select(guild => guild.Rank));
    }

    [Fact]
    public void BelowTheLeadersTheOwnGuildSeesHowFastItEarns()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("war");
        // Three leaders with credits from 899,999 down to 899,997 leave the own guild, 25th with
        // 50, to the separate line below them.
        Answer(NetProtocol.SOCIETY_WAR_TIME_RANK, "[" + string.Join(',', Enumerable.Range(1, 3).Select(rank =>
            $"{{'societyId':'{rank}','rank':{rank},'credit':{900_000 - rank}}}")) + "]");
        Answer(NetProtocol.SOCIETY_WAR_MY_RANK, "{'societyId':'fees','rank':25,'credit':50,'productivity':7}");

        SocietyWarCtrl.Create();
        game.AwaitReplies();
        game.Settle();

        Assert.Contains("7/S", game.Player.Texts("SocietyWarPanel/myRankCtrl"));
    }

    /// <summary>News of the war come everywhere, and what was before them is in the log as well.</summary>
    [Fact]
    public void TheLogHasAlsoWhatHappenedBeforeThePlayerCame()
    {
        game.Console("war");
        // This fight comes before the player enters the guild, the one at point 7 after it. The
        // list has something already when the map opens, which must still fetch what is missing.
        game.Change(player => Attack(player, point: 6));
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("wait 20");
        game.Change(player => Attack(player, point: 7));
        Assert.NotEmpty(GuildWarManager.Instance.GetWarLogList());

        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyWar);
        game.AwaitReplies();

        Assert.Superset(new HashSet<int> { 6, 7 }, GuildWarManager.Instance.GetWarLogList().Select(line => line.PointId).ToHashSet());

        static void Attack(LocalServer.Player player, int point)
        {
            var (war, turn) = (new GuildWar(player.Turn), player.Turn);
            WarNews.Decide(war, turn, LocalServer.Guild.Find(turn, "fees")!, point, isWon: true, document: null);
        }
    }

    /// <summary>The log shows the battles of all members, mostly without the player's own heroes.</summary>
    [Theory]
    [InlineData(5000, "word_victory")]
    [InlineData(1, "word_defeat")]
    public void AMemberSeesTheGuildsDefenceAsTheirOwn(int attackers, string word)
    {
        game.Console("war");
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        JsonValue battle = null!;
        game.Change(player =>
        {
            var (war, turn) = (new GuildWar(player.Turn), player.Turn);
            war.Take(point: 6, LocalServer.Guild.Of(player)!);
            // Ranks 5000 to 5004 are weak attackers, so the defenders win; against ranks 1 to 5
            // they lose. The word must be that of the defenders, as the point belongs to the
            // player's guild.
            var teams = Enumerable.Range(attackers, 5).Select(rank => Opponents.OnLadder(turn, rank)).ToList();
            battle = WarAttacks.Document(war, turn, point: 6, LocalServer.Guild.Find(turn, "loud")!, teams);
        });
        game.AwaitReplies();

        PvpBattleLogManager.Instance.Replay(battle);
        game.AwaitScene();
        PvpScheduler.Instance!.View.OnEndGame();
        game.Settle();

        Assert.Contains(UIManager.Find<PvpBattleResultController>()!.Object.All<Sprite>(), sprite => sprite.SpriteName == word);
    }

    /// <summary>An invited member leaves the list, which must not make it ask for the same page for ever.</summary>
    [Fact]
    public void TheListOfThoseToInviteGoesOnToItsEnd()
    {
        // Makes pages of 10, 10 and 3 members, whose availableCount falls from 23 to 1.
        foreach (var members in Enumerable.Range(0, 23).Chunk(10))
        {
            var told = members.Select(number =>
                new JsonValue { ["gpId"] = $"m{number}", ["gpName"] = $"Member {number}", ["availableCount"] = 23 - number });
            game.Server.Faults.AnswerWith(NetProtocol.SOCIETY_WAR_ACT_STATE, new()
            {
                ["notifyList"] = JsonValue.Array(new JsonValue
                {
                    ["resCmd"] = NetCall.SOCIETY_WAR_ACT_STATE, ["data"] = new JsonValue { ["membersInfo"] = JsonValue.Array(told) },
                }),
            });
        }
        game.Server.Faults.AnswerWith(NetProtocol.TEAM_INVITATION_SEND, JsonValue.Object());
        var list = SocietyWarMemberCtrl.Create(isInRoom: true).Object.Below<UIEndlessList>()!;
        game.AwaitReplies();

        // Row 9 is the last of the first page and row 18 close to the end of the second, so each
        // jump calls for one page more. In between, the member in row 9 is invited.
        GoTo(9);
        game.Player.Click(list.GetItemObj(9)!.Below<Button>()!.Object);
        game.AwaitReplies();
        GoTo(18);

        Assert.Equal([1, 2, 3], game.Server.Faults.Heard(NetProtocol.SOCIETY_WAR_ACT_STATE).Select(page => page.GetInt("pageNo")));
        Assert.Equal(23, list.Count);

        void GoTo(int row)
        {
            list.RepositionNow(row);
            game.App.Step(20, 0.1f);
            game.AwaitReplies();
        }
    }

    /// <summary>Whoever is on the way when the list opens still stands there.</summary>
    [Fact]
    public void AMateWhoHasComeIsNotInvitedAgain()
    {
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("war");
        SocietyManager.Instance.LoadSociety();
        game.Ask(NetProtocol.SOCIETY_WAR_FIGHT, new() { ["pointId"] = 6 });
        game.Settle();
        UIManager.Find<MyTeamController>()!.OnSeat(2);
        game.AwaitReplies();
        game.Settle();
        var name = game.Player.Text("SocietyWarMemberPanel/list/0/playerName");
        var mate = SocietyManager.Instance.Info!.Members.Values.Single(member => member.Name == name).GpId;

        // The invitation goes out past the window, so the list cannot learn of it from its own
        // button. After eight seconds the mate is in the team, and the name must be gone from the
        // list.
        game.Ask(NetProtocol.TEAM_INVITATION_SEND, new() { ["targetId"] = mate });
        game.Console("wait 8");
        game.AwaitReplies();
        game.Settle();

        Assert.NotNull(TeamChapterManager.Instance.GetMyTeamInfo()!.GetMemberInfo(mate));
        Assert.DoesNotContain(name, game.Player.Texts("SocietyWarMemberPanel/list"));
    }

    [Theory]
    [InlineData(7, "007")]
    [InlineData(250, "250")]
    [InlineData(999, "999")]
    [InlineData(1000, "999")]
    public void TheReelsStopOnTheNumberInTheirWindows(int result, string shown)
    {
        // There are three digits, so 7 is shown as 007 and 1000 stops at 999. After 0.2 seconds
        // the reels still roll and BackEnd must not close them; after six more seconds it does.
        var reels = RollNumCtrl.Create(result);
        game.App.Step(2, 0.1f);
        reels.BackEnd();
        Assert.False(reels.IsClosed);

        game.App.Step(120, 0.05f);

        // The label at height 0 is the one in the window. Single throws if a reel has come to rest
        // between two digits.
        var middle = reels.Object.All<RollBox>()
            .Select(reel => reel.Object.All<Label>().Single(label => label.Transform.LocalPosition.Y == 0).Text);
        Assert.Equal(shown, string.Concat(middle));
        reels.BackEnd();
        Assert.True(reels.IsClosed);
    }

    /// <summary>
    /// Whatever the command, the answer is told as SOCIETY_WAR_RANK. Single quotes become double
    /// ones, which keeps the JSON in the tests readable, but no value may contain an apostrophe.
    /// </summary>
    private void Answer(int command, string ranks) => game.Server.Faults.AnswerWith(command, JsonValue.Parse(
        $$"""{"notifyList":[{"resCmd":{{NetCall.SOCIETY_WAR_RANK}},"data":{{ranks.Replace('\'', '"')}}}]}"""));
}
