/*
 * Plays the summit screens through TestGame: it presses buttons by path, moves the season on with
 * console commands and compares what managers and panels then show. xUnit builds a new instance
 * for each test case, so every case begins with the same commands in a new game. Most tests send a
 * command or jump to a screen, call AwaitReplies so that the answer is in, and then press or
 * compare. The private helpers at the end open the score match, finish a battle, reach the bet
 * panel or hold an answer back.
 */
namespace Sixways.Game.Tests.Summit;

/// <summary>The summit as a player meets it: a fight for points, a season that goes on meanwhile, and a bet.</summary>
public sealed class SummitScreenTests : IDisposable
{
    private const float Tick = .2f;
    /// <summary>
    /// 6000 steps of .2 make 1200, the longest that FinishBattle lets a fight run.
    /// </summary>
    private const int MostFrames = 6000;

    /// <summary>
    /// The first test counts from this 1100, so whoever changes it must change 1118 and 1088 too.
    /// </summary>
    private readonly TestGame game = new TestGame().Enter(advanced: true, "arena 300", "score 1100", "give 10069 2000");

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverChallengesWithoutALineUpMakesOneAndComesBackWithAnotherScore()
    {
        OpenScoreMatch();
        var arena = ScoreArenaManager.Instance;
        game.Press("ScoreArenaPanel/0/challengeBtn");
        game.Press("PeakGameTeamEmbattlePanel/oneEmbattleBtn");
        game.Press("PeakGameTeamEmbattlePanel/saveEmbattleBtn");
        // No team is hidden, and the player wants it so. A second press on the way to the fight costs nothing.
        game.Press("ConfirmDlgSelectNotice/confirmBtn");
        game.Player.Click("ScoreArenaPanel/0/challengeBtn");
        game.App.Until(SVSceneManager.GetInstance().IsLoadingScene);
        // One press on oneEmbattleBtn must have filled ten places, and the save must have kept
        // them. A place with 0 is not counted.
        Assert.Equal(10, TeamChapterManager.Instance.GetChaptersBattleFormationInfo(PvpPlayId.PeakGame)!.Count(hero => hero > 0));
        // This starts a second fight, against Enemies[1], while the one from row 0 is still
        // loading. If it counted, fewer than 9 fights would be left and the list would hold more
        // than one record.
        arena.StartScoreBattle(arena.Enemies[1].GpId);
        FinishBattle();

        Assert.NotNull(UIManager.Find<ScoreArenaCtrl>());
        // The test doesn't steer the fight, so both results are allowed: 1100 + 18 for a win, 1100
        // - 12 for a defeat.
        Assert.Contains(arena.MyCurScore, new[] { 1118, 1088 });
        Assert.Equal(9, arena.MyLastCount);
        OpenRecords();
        Assert.Equal(arena.MyCurScore - 1100, Assert.Single(arena.GetRecordDatas()).DeltaScore);

        // Somebody tries the player. That is told at once, and hides nothing that the server lists.
        game.Console("tried");
        game.AwaitReplies();
        Assert.Equal(2, arena.GetRecordDatas().Count);
        // Score and list must agree after the attempt as well: both differences together are the
        // whole way from 1100 to the present score.
        Assert.Equal(arena.MyCurScore - 1100, arena.GetRecordDatas().Sum(record => record.DeltaScore));
        OpenRecords();
        Assert.Equal([1, 0], arena.GetRecordDatas().Select(record => record.Type));
        // Clear must leave the records alone, so both are still there afterwards.
        arena.Clear();
        Assert.Equal(2, arena.GetRecordDatas().Count);
    }

    [Fact]
    public void AFightIsBoughtAfterAQuestion()
    {
        OpenScoreMatch();
        game.Press("ScoreArenaPanel/addCostBtn");
        // Still 10, because the first press only asks. The fight is added by confirmBtn, which
        // makes it 11.
        Assert.Equal(10, ScoreArenaManager.Instance.MyLastCount);
        game.Press("CostConfirmDlg/confirmBtn");
        Assert.Equal(11, ScoreArenaManager.Instance.MyLastCount);
    }

    /// <summary>The answer tells only what was in it.</summary>
    [Fact]
    public void AChestThatWasOpenedStaysOpen()
    {
        // The points are put on the server before the screen opens, so that they are there when
        // OpenBox asks for chest 1.
        game.Change(player => player[new("scoreMatch", "{}")]["active"] = 100);
        OpenScoreMatch();
        ScoreArenaManager.Instance.OpenBox(1);
        game.AwaitReplies();
        Assert.Equal([1], ScoreArenaManager.Instance.activityRewardList);
    }

    [Fact]
    public void OtherOpponentsComeAfterAPauseThatTheButtonCounts()
    {
        OpenScoreMatch();
        var button = UIManager.Find<ScoreArenaCtrl>()!.Object.Find("arenaRefreshBtn")!.Get<Button>()!;
        var caption = button.Text;
        game.Press("ScoreArenaPanel/arenaRefreshBtn");
        // The caption must end in a count such as " (3s)"; any number above 3 fails.
        Assert.Matches(@" \([123]s\)$", button.Text);
        // 50 steps of .1 make 5, which is past the longest count of 3s. The button must then have
        // its old caption and no longer be grey.
        game.App.Step(50, .1f);
        Assert.Equal((caption, false), (button.Text, button.Grey));
    }

    [Fact]
    public void TheNextStepClosesWhatBelongsToTheLast()
    {
        OpenScoreMatch();
        game.Press("ScoreArenaPanel/arenaEmBattleBtn");
        // The step changes while the line-up panel lies over the score match. Both must go, which
        // leaves MainCtrl in front.
        game.Console("summit 2");
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());

        GotoFucManager.Instance.GotoFunctionOfId(WndType.ScoreArena);
        game.AwaitReplies();
        game.Press("PeakGamePanel/outGameBtn");
        Assert.NotNull(UIManager.Find<UIOutGame>());
    }

    /// <summary>A screen that comes to the front while others close must not ask for what is over.</summary>
    [Fact]
    public void ScreensOfAnOldStepCloseWithoutAskingAnything()
    {
        var refused = new List<int>();
        // Registered before the first screen opens, so that later refusals are caught too. A reply
        // whose sc is not 0 is a refusal, and its command is noted for the check at the end.
        WQMsgDispatcher.RegisterMsg(NetEvent.RESPONSE_EVENT, arguments =>
        {
            if (arguments is [int command, JsonValue reply] && reply.GetInt("sc") != 0)
                refused.Add(command);
        });
        OpenScoreMatch();
        // Here the step ends because the clock reaches nextStateTime, not because a summit command
        // names another step.
        game.Console($"clock {PeakGameManager.Instance.nextStateTime}");
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());

        game.Console("summit 9");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/finals");
        game.Press("OutGameSortWindowPanel/list/0/seeTheGameBtn");
        // A new season begins while a match of the finals is being looked at. Those screens must
        // close without sending a request that the server would refuse.
        game.Console("summit 1");
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
        Assert.Empty(refused);
    }

    [Fact]
    public void TheSeasonGoesOnDuringAFight()
    {
        OpenScoreMatch();
        game.Press("ScoreArenaPanel/arenaEmBattleBtn");
        game.Press("PeakGameTeamEmbattlePanel/oneEmbattleBtn");
        // With a team hidden, the question that the first test answers in ConfirmDlgSelectNotice
        // doesn't come, and one press on challengeBtn leads to the fight.
        game.Press("PeakGameTeamEmbattlePanel/hide1");
        game.Press("PeakGameTeamEmbattlePanel/saveEmbattleBtn");
        game.Press("ScoreArenaPanel/0/challengeBtn");
        game.AwaitScene();
        // The score match ends while the battle runs. The result must still close properly, but
        // the way back leads to MainCtrl and not to the score match.
        game.Console("summit 2");
        FinishBattle();

        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void ABetIsInTheHistoryOnceOpenAndThenDecided()
    {
        ChooseTheFirstMatchToBetOn();
        game.Press("BetPanel/right");
        game.Press("BetPanel/mSurBtn");
        var open = Assert.Single(OutGameManager.Instance.GetBets());
        // The press on "right" chose the defender, so BetId is his id. An IsWin of -1 means that
        // the match is undecided.
        Assert.Equal((open.DefendGpid, -1), (open.BetId, open.IsWin));

        game.Console("summit 3");
        game.AwaitReplies();
        OutGameManager.Instance.LoadBetHistory();
        game.AwaitReplies();
        var decided = Assert.Single(OutGameManager.Instance.GetBets());
        // IsWin speaks of the attacker, not of the bet. This bet is on the defender, so 0 is the
        // result that pays and 1 the one that pays nothing.
        Assert.Equal(decided.IsWin == 0, decided.WinNum > 0);
        Assert.Equal((open.DefendGpid, 100), (decided.BetId, decided.BetNum));
        Assert.Equal((decided.AttackAreaid, decided.DefendAreaid), (open.AttackAreaid, open.DefendAreaid));

        UIBetRecording.Create();
        game.AwaitReplies();
        game.Settle();
        Assert.True(game.Player.Sees("Replay"));

        // In the next season its fight is forgotten, and no button offers it.
        game.Console("summit 1");
        // Both commands are needed: step 1 begins the new season, and step 2 brings its knockout,
        // where the old bet is still in the history.
        game.Console("summit 2");
        UIBetRecording.Create();
        game.AwaitReplies();
        game.Settle();
        Assert.False(game.Player.Sees("Replay"));
        // The server is asked directly with the old LogId, since the screen no longer has a button
        // for it. It must refuse with a text that a player can read.
        var reply = game.Ask(NetProtocol.ON_RECORD_SCORE_ARENA, new() { ["id"] = decided.LogId });
        Assert.Equal("There is no replay of this match.", ErrorStatus.GetText(reply.GetInt("sc")));
    }

    [Fact]
    public void WhoeverLooksAtAMatchReadsWhatBecameOfTheBet()
    {
        ChooseTheFirstMatchToBetOn();
        game.Press("BetPanel/mSurBtn");
        game.CloseDownTo<UILineup>();
        var open = game.Player.Text("LineupTip/myBet");

        game.Console($"wait {9 * ServerCalendar.Hour + 20 * ServerCalendar.Minute}");
        // 700 steps of .1 make 70. Nothing is pressed meanwhile, so the open LineupTip has to
        // bring its text up to date by itself.
        game.App.Step(700, .1f);
        game.AwaitReplies();
        game.Settle();
        // The old text must remain as the beginning, and something must have been added to it. One
        // of the two checks alone would accept an unchanged or a wholly different text.
        Assert.StartsWith(open, game.Player.Text("LineupTip/myBet"));
        Assert.NotEqual(open, game.Player.Text("LineupTip/myBet"));
    }

    [Fact]
    public void WhoeverHasFoughtThisEveningStillFindsTheMatch()
    {
        game.Console("summit 1");
        // The score has to be set in step 1, because step 2 draws the lords from the best scores.
        // Set later, it would not bring the player into the bracket.
        game.Console("score 9999");
        game.Console("summit 2");
        // Nine hours after the step begins it is eight in the evening, when the matches start, so
        // this is half past eight.
        game.Console($"wait {9 * ServerCalendar.Hour + 30 * ServerCalendar.Minute}");
        game.AwaitReplies();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/mMyGameBtn");
        Assert.Contains(TestGame.PlayerName, game.Player.Texts("LineupTip"));
        Assert.Contains("Replay", game.Player.Texts("LineupTip"));

        // One step later the same button must no longer lead to the match of the evening before.
        game.Console("summit 3");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/mMyGameBtn");
        Assert.Null(UIManager.Find<UILineup>());
    }

    [Fact]
    public void TheKnockoutOpensOnTheBracketThatWasLookedAtLast()
    {
        game.Console("summit 3");
        // The first visit must open with master_game not chosen, the second with it chosen. The
        // press in the first round is what the second finds, so the choice has to outlive the
        // closed screen.
        foreach (var shown in (bool[])[false, true])
        {
            GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
            game.AwaitReplies();
            game.Settle();
            Assert.Equal(shown, Interface.Find("OutGamePanel/master_game")!.Get<SubTab>()!.Chosen);
            game.Press("OutGamePanel/master_game");
            game.CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>Also for whoever has never chosen any.</summary>
    [Fact]
    public void TeamsThatStandForTheEveningCanBeLookedAtAndLeft()
    {
        game.Console("summit 2");
        game.Console($"wait {9 * ServerCalendar.Hour + 20 * ServerCalendar.Minute}");
        game.Ask(NetProtocol.HEART);
        game.AwaitReplies();
        var teams = UIPeakGameTeam.Create();
        game.Settle();
        game.Press("PeakGameTeamEmbattlePanel/saveEmbattleBtn");
        // Saving during the matches leaves the screen open, and it must still be possible to end
        // it.
        Assert.True(teams.Alive());
        teams.End();
        game.Settle();
        Assert.False(teams.Alive());
    }

    [Fact]
    public void ADoorThatIsPressedTwiceOpensOnce()
    {
        PressTheSlowDoor();
        game.Player.Click("PeakGamePanel/outGameBtn");
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        game.Settle();
        // One screen is ended and none may be left. If each of the two presses had opened one, the
        // second would still be found here.
        UIManager.Find<UIOutGame>()!.End();
        Assert.Null(UIManager.Find<UIOutGame>());
    }

    [Fact]
    public void NobodyIsCalledBackToTheSummitByALateAnswer()
    {
        PressTheSlowDoor();
        UIManager.Find<UIPeakGame>()!.End();
        // Three short steps let the closing of the summit screen take effect before the held
        // answer arrives.
        game.App.Step(3, .05f);
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        game.Settle();
        Assert.Null(UIManager.Find<UIOutGame>());
    }

    [Fact]
    public void AGroupOpensWhereItsLatestMatchStands()
    {
        game.Console("summit 5");
        game.AwaitReplies();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/flagA");
        // Index 6 is the seventh row. It is pressed without scrolling, so in step 5 the list must
        // open far enough down to show it.
        game.Press("OutGameSortWindowPanel/list/6/seeTheGameBtn");
        Assert.NotNull(UIManager.Find<UILineup>());
    }

    /// <summary>What strength and luck have decided, while nobody was here, can't be watched.</summary>
    [Fact]
    public void OnlyAMatchWithAReplayOffersToBeWatched()
    {
        game.Console("summit 3");
        // A logId of 0 marks a match without a replay. It is set before the list is opened, so row
        // 0 offers "Match" while row 1 still offers "Watch".
        game.Change(player => player.Turn.Shared("summit-king")["matches"][0]["logId"] = 0);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/flagA");
        Assert.Equal(["Match", "Watch"],
            new[] { 0, 1 }.Select(row => game.Player.Text($"OutGameSortWindowPanel/list/{row}/seeTheGameBtn")));
        game.Press("OutGameSortWindowPanel/list/0/seeTheGameBtn");
        game.Press("LineupTip/lookLogBackBtn");
        Assert.True(game.Player.Sees("There is no replay of this match."));
    }

    [Fact]
    public void WhoeverIsStillThinkingAtEightBetsNoMore()
    {
        ChooseTheFirstMatchToBetOn();
        // A minute past eight, with the bet panel still open. The press that follows must be
        // stopped on the player's side: the server may not even hear the command.
        game.Console($"wait {9 * 3600 + 60}");
        game.AwaitReplies();
        game.Press("BetPanel/mSurBtn");
        Assert.Empty(game.Server.Faults.Heard(NetProtocol.PEAK_GAME_OUT_ARENA_BET));
    }

    /// <summary>
    /// Each case names the button that opens a panel from the lineup, the choice made there, the
    /// button that would send it and the command that the server must not hear.
    /// </summary>
    [Theory]
    [InlineData("attackPlayer/banHeroButton", "BanHeroPanel/heroes/0", "BanHeroPanel/mSurBtn", NetProtocol.PEAK_GAME_OUT_ARENA_BAN_HERO)]
    [InlineData("emBattleBtn", "PeakGameTeamEmbattlePanel/oneEmbattleBtn", "PeakGameTeamEmbattlePanel/saveEmbattleBtn",
        NetProtocol.TEAM_EMBATTLE_SAVE)]
    public void NorDoesHeBanOrMoveAnybody(string opens, string chooses, string ends, int command)
    {
        game.Console("summit 1");
        game.Console("score 9999");
        game.Console("summit 2");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/mMyGameBtn");
        game.Press($"LineupTip/{opens}");
        game.Press(chooses);
        // The choice is made before eight and sent ten seconds after it, so a check made only when
        // the panel opens would not be enough.
        game.Console($"wait {9 * 3600 + 10}");
        game.AwaitReplies();
        game.Press(ends);
        Assert.Empty(game.Server.Faults.Heard(command));
    }

    [Fact]
    public void ANewDayBringsNewFightsAlsoToWhoeverIsElsewhere()
    {
        game.Change(player => player[new("scoreMatchToday", "{}")]["fightCount"] = 10);
        // Ten fights a day less a fightCount of 10 leave none. After the next midnight all ten are
        // back, although the score match was never opened.
        Assert.Equal((0, false), (ScoreArenaManager.Instance.MyLastCount, ScoreArenaManager.Instance.HasFights()));
        game.Console("mock1Day");
        Assert.Equal((10, true), (ScoreArenaManager.Instance.MyLastCount, ScoreArenaManager.Instance.HasFights()));
    }

    [Fact]
    public void TheScoreMatchCallsWhoeverHasPassesUntilHeHasBeenThere()
    {
        game.Console($"give {KnapsackType.ScoreArenaToken} -9999");
        Assert.False(ScoreArenaManager.Instance.IsShowRed());
        // Exactly as many passes as scoreArenaShowRed asks for, so reaching the number is enough.
        game.Console($"give {KnapsackType.ScoreArenaToken} {GlobalConfig.Instance.scoreArenaShowRed}");
        Assert.True(ScoreArenaManager.Instance.IsShowRed());
        OpenScoreMatch();
        // There are still fights left, so it is the visit that ended the call and not a lack of
        // fights.
        Assert.Equal((false, true), (ScoreArenaManager.Instance.IsShowRed(), ScoreArenaManager.Instance.HasFights()));
    }

    /// <summary>As another server might run it.</summary>
    [Fact]
    public void ASeasonMayBeCalledOffOrHaveOneBracketOnly()
    {
        // The state is given to the manager directly, because no console command here calls a
        // season off. The door to the knockout must then stay shut.
        PeakGameManager.Instance.SetState(new() { ["processStatus"] = (int)PeakGameState.Cancel });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.PeakGame);
        game.AwaitReplies();
        game.Press("PeakGamePanel/outGameBtn");
        Assert.Null(UIManager.Find<UIOutGame>());

        game.Console("summit 2");
        game.AwaitReplies();
        // 32 lords fill one bracket, where the usual 64 fill two. Pressing the second tab must
        // therefore leave the first, index 0, chosen.
        PeakGameManager.Instance.SetState(new() { ["groupBattleCount"] = 32 });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/master_game");
        Assert.Equal(0, UIManager.Find<UIOutGame>()!.Object.Below<SubTabs>()!.Index);
    }

    /// <summary>
    /// Scores below every range fall into division 1 and those far above into 8. 1049 and 1050
    /// stand on either side of the border between 1 and 2.
    /// </summary>
    [Theory]
    [InlineData(-5, 1)]
    [InlineData(1049, 1)]
    [InlineData(1050, 2)]
    [InlineData(123456, 8)]
    public void EveryScoreHasADivision(int score, int division) =>
        Assert.Equal(division, ScoreArenaManager.Instance.GetScoreMatchDivision(score)!.Id);

    /// <summary>To the knockout, whose answer is held back.</summary>
    private void PressTheSlowDoor()
    {
        game.Console("summit 2");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.PeakGame);
        game.AwaitReplies();
        game.Settle();
        // Answers are held only after the screen has its own, so what waits is the answer to the
        // press below. The caller has to release it with AnswerAll.
        game.Server.Faults.HoldAnswers();
        game.Player.Click("PeakGamePanel/outGameBtn");
    }

    private void OpenScoreMatch()
    {
        // The jump ends on PeakGamePanel, so the score match needs one more press. The season must
        // be in the step of the score match, which this helper doesn't see to.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ScoreArena);
        game.AwaitReplies();
        game.Press("PeakGamePanel/scoreGameBtn");
    }

    private void OpenRecords()
    {
        game.Press("ScoreArenaPanel/recordBtn");
        game.AwaitReplies();
        game.CloseDownTo<ScoreArenaCtrl>();
    }

    private void FinishBattle()
    {
        game.AwaitScene();
        // Goes on until the result appears. The limit keeps a fight that never ends from holding
        // up the whole run.
        for (var frame = 0; frame < MostFrames && UIManager.Find<PvpBattleResultController>() is null; frame++)
            game.App.Step(1, Tick);
        game.Settle();
        game.Player.Click("PvpBattleResultPanel/buttons/closeBtn");
        // The second wait is for the way back; the one at the top was for the way into the battle.
        game.AwaitScene();
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>
    /// Moves the season to step 2 and leaves the bet panel open for the first match of group A.
    /// Nothing is staked until the caller presses mSurBtn.
    /// </summary>
    private void ChooseTheFirstMatchToBetOn()
    {
        game.Console("summit 2");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/flagA");
        game.Press("OutGameSortWindowPanel/list/0/seeTheGameBtn");
        game.Press("LineupTip/betButton");
    }
}
