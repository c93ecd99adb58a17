/*
 * Tours the summit contest in two stops: score matches up to the result of one fight, and a whole
 * season moved along by the console command "summit" with a number. Season reaches the bracket
 * screen through OpenBrackets and places its wagers through Bet, both of which need a game already
 * entered. Its order matters: bets are made on evening 2, decided as the evenings pass, and only
 * then looked up, replayed and followed by the overlord. Replies are awaited before pictures that
 * depend on the server.
 */
namespace Sixways.Tour;

internal static class SummitStops
{
    [Stop]
    private static void ScoreMatches(TestGame game)
    {
        game.Enter(advanced: true, "arena 300", "tried", "tried", "score 1240", "give 10048 50", "give 10069 3000");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ScoreArena);
        game.AwaitReplies();
        game.Picture("summit-hub");
        game.PressAndPicture("PeakGamePanel/scoreGameBtn", "summit-score-match");
        game.PressAndPicture("ScoreArenaPanel/arenaEmBattleBtn", "summit-formation-first");
        game.Player.Click("PeakGameTeamEmbattlePanel/oneEmbattleBtn");
        game.Player.Click("PeakGameTeamEmbattlePanel/hide2");
        game.Settle();
        game.Picture("summit-formation");
        // The formation is saved and the reply awaited before the match screen is pictured as
        // ready, since the challenge further down is fought from that screen.
        game.Press("PeakGameTeamEmbattlePanel/saveEmbattleBtn");
        game.AwaitReplies();
        game.Settle();
        game.Picture("summit-score-match-ready");
        game.PressAndPicture("ScoreArenaPanel/1/teamsBtn", "summit-opponent");
        game.CloseDownTo<ScoreArenaCtrl>();
        game.PressAndPicture("ScoreArenaPanel/rewardBtn", "summit-score-rewards");
        game.PressAndPicture("ScoreArenaRankRewardPanel/byDivision", "summit-divisions");
        game.CloseDownTo<ScoreArenaCtrl>();
        game.PressAndPicture("ScoreArenaPanel/recordBtn", "summit-score-records");
        game.CloseDownTo<ScoreArenaCtrl>();
        game.PressAndPicture("ScoreArenaPanel/rankBtn", "summit-score-ranking");
        game.CloseDownTo<ScoreArenaCtrl>();
        game.Press("ScoreArenaPanel/1/challengeBtn");
        game.AwaitScene();
        // The scheduler may appear later than the scene, so it is awaited with a limit of 30. Then
        // 60 steps of .1 play six seconds, so that the picture shows a fight under way.
        game.App.Until(() => PvpScheduler.Instance != null, 30);
        game.App.Step(60, .1f);
        game.Picture("summit-score-fight", settle: false);
        // Nothing cuts this fight short: it is played until the result panel exists, hence the far
        // larger limit of 400.
        game.App.Until(() => UIManager.Find<PvpBattleResultController>() is not null, 400);
        game.Picture("summit-score-result");
    }

    /// <summary>A whole season: seven evenings, bets won and lost, a ban, and the overlord.</summary>
    [Stop]
    private static void Season(TestGame game)
    {
        game.Enter(advanced: true, "score 2100", "give 10069 9000", "summit 2");
        OpenBrackets(game, evening: 2);
        game.PressAndPicture("OutGamePanel/mMyGameBtn", "summit-my-match");
        game.PressAndPicture("LineupTip/banHeroButton", "summit-ban");
        // A ban takes two steps, choosing a hero and confirming, and its reply must be in before
        // the banned state can be pictured. Index 1 is the second hero, as the list counts from 0.
        game.Player.Click("BanHeroPanel/heroes/1");
        game.Press("BanHeroPanel/mSurBtn");
        game.AwaitReplies();
        game.Picture("summit-my-match-banned");
        game.Press("LineupTip/emBattleBtn");
        game.Player.Click("PeakGameTeamEmbattlePanel/oneEmbattleBtn");
        game.Picture("summit-formation-knockout");
        game.Press("PeakGameTeamEmbattlePanel/saveEmbattleBtn");
        game.AwaitReplies();
        game.CloseDownTo<UIOutGame>();
        // The first two groups are bet on the left and the other two on the right. Only flagA is
        // pictured, because Bet uses the same picture names on each call.
        foreach (var group in (string[])["flagA", "flagB", "flagC", "flagD"])
            Bet(game, group, side: group is "flagA" or "flagB" ? "left" : "right", picture: group == "flagA");
        game.PressAndPicture("OutGamePanel/mBetBtn", "summit-bets-open");
        // 9 * 3600 + 1800 is 34200 seconds, nine and a half hours, which brings the evening to the
        // time when its matches run.
        game.Console($"wait {9 * 3600 + 1800}");
        game.AwaitReplies();
        game.CloseDownTo<UIOutGame>();
        game.Picture("summit-matches-run");
        game.Player.Click("OutGamePanel/master_game");
        game.AwaitReplies();
        game.Picture("summit-masters");
        game.PressAndPicture("OutGamePanel/mPeakShopBtn", "summit-shop");
        // Seven passes, evenings 3 to 9. Each moves the season on, takes in the replies and then
        // pictures the bracket, from summit-bracket-3 to summit-bracket-9.
        for (var evening = 3; evening <= 9; evening++)
        {
            game.Console($"summit {evening}");
            game.AwaitReplies();
            game.Settle();
            OpenBrackets(game, evening);
        }
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mail);
        game.AwaitReplies();
        game.Picture("summit-letters");
        game.CloseDownTo<UIOutGame>();
        game.PressAndPicture("OutGamePanel/mBetBtn", "summit-bets-decided");
        game.Player.Click("BetRecordingPanel/table/2/button");
        game.AwaitScene();
        game.App.Until(() => PvpScheduler.Instance != null, 30);
        // Ends the fight at once instead of playing it out, as only the result of the bet is
        // wanted. The 60 steps of .05 give the result panel three seconds to come up.
        PvpScheduler.Instance!.View.OnEndGame();
        game.App.Step(60, .05f);
        game.Picture("summit-bet-result", settle: false);
        game.Player.Click("PvpBattleResultPanel/buttons/closeBtn");
        game.AwaitScene();
        game.AwaitReplies();
        game.CloseDownTo<UIOutGame>();
        game.PressAndPicture("OutGamePanel/mArenaRecordBtn", "summit-knockout-rewards");
        game.CloseDownTo<UIOutGame>();
        game.PressAndPicture("OutGamePanel/finals", "summit-finals");
        game.PressAndPicture("OutGameSortWindowPanel/list/0/seeTheGameBtn", "summit-match-over");
        game.Player.Click("LineupTip/lookLogBackBtn");
        game.AwaitScene();
        game.App.Until(() => PvpScheduler.Instance != null, 30);
        game.App.Step(60, .1f);
        game.Picture("summit-replay", settle: false);
        // Unlike the fight behind the bet, this replay runs to its own end, within a limit of 120.
        game.App.Until(() => UIManager.Find<PvpBattleResultController>() != null, 120);
        game.Picture("summit-replay-result");
        game.Player.Click("PvpBattleResultPanel/buttons/closeBtn");
        game.AwaitScene();
        game.AwaitReplies();
        game.Picture("summit-after-replay");
        game.CloseDownTo<UIOutGame>();
        game.PressAndPicture("OutGamePanel/mGloryListBtn", "summit-overlord");
        // The season is put back to evening 1 for the statue in the hub, then to 9 again, where
        // the past overlords are looked up.
        game.Console("summit 1");
        game.AwaitReplies();
        game.Settle();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.PeakGame);
        game.AwaitReplies();
        game.Picture("summit-hub-statue");
        game.Console("summit 9");
        game.AwaitReplies();
        game.Settle();
        // The 99 only names the picture, so that this visit does not take the name
        // summit-bracket-9 a second time.
        OpenBrackets(game, evening: 99);
        game.Press("OutGamePanel/mGloryListBtn");
        game.AwaitReplies();
        game.PressAndPicture("GloriousTipPanel/allOverLoad", "summit-past-overlords");
    }

    /// <summary>
    /// Opens the bracket screen and pictures it. The evening goes into the picture's name alone, so
    /// the caller must have set the season to it beforehand.
    /// </summary>
    private static void OpenBrackets(TestGame game, int evening)
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Picture($"summit-bracket-{evening}");
    }

    /// <summary>
    /// Places one bet on the second match listed for a group. It must start on the bracket screen
    /// and closes back down to it, so calls can follow one another. The side becomes part of a
    /// control path, so it has to be the name of a button on the bet panel, here "left" or "right".
    /// </summary>
    private static void Bet(TestGame game, string group, string side, bool picture)
    {
        game.Press($"OutGamePanel/{group}");
        game.Press("OutGameSortWindowPanel/list/1/seeTheGameBtn");
        game.AwaitReplies();
        if (picture)
        {
            game.Picture("summit-match");
            game.Press("LineupTip/attackPlayer/player");
            game.AwaitReplies();
            game.Picture("summit-player");
            // The bet button is on the line-up, so the player's card has to be closed before going
            // on.
            game.CloseDownTo<UILineup>();
        }
        game.Press("LineupTip/betButton");
        game.AwaitReplies();
        if (picture)
            game.Picture("summit-bet");
        game.Press($"BetPanel/{side}");
        game.Press("BetPanel/mSurBtn");
        game.AwaitReplies();
        if (picture)
            game.Picture("summit-bet-made");
        game.CloseDownTo<UIOutGame>();
    }
}
