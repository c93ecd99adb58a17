/*
 * Tours the story map and the level chooser by clicking through the game's own interface and
 * taking a named picture at each sight. Each stop enters the game for itself, mostly with console
 * commands such as "pass 1 2" that set how far the player has come, and then opens the map or the
 * small dialogs it wants. Clicks go by control path, and Map and Chooser are the roots of those
 * paths. Pictures with settle: false catch something still moving.
 */
namespace Sixways.Tour;

internal static class StoryStops
{
    private const string Map = "StoryMapPanel", Chooser = "StoryWaveChoosePanel";

    [Stop]
    private static void FirstSteps(TestGame game)
    {
        game.Enter();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Picture("story-new-map");
        game.Player.Click($"{Map}/1_1/plate");
        game.Picture("story-new-chooser");
        game.Player.Click($"{Chooser}/box3");
        game.Picture("story-box-preview");
    }

    /// <summary>What a new player comes back to from the first battles.</summary>
    [Stop]
    private static void BackFromBattle(TestGame game)
    {
        game.Enter().Press("MainMenuPanel/demonMonsterBtn");
        game.Press($"{Map}/1_1/plate");
        var battle = new BattleDriver(game).Enter();
        // The first pass fights the battle that Enter opened and the other two move on with Next,
        // so one driver runs three fights. A Finish of zero or less fails the stop before its
        // first picture.
        for (var fought = 0; fought < 3; fought++)
            Assert.True((fought == 0 ? battle : battle.Next()).Fill().Start().Finish() > 0);
        battle.Leave();
        game.Picture("story-back-in-chooser");
        game.Press($"{Chooser}/close");
        game.App.Step(10, 0.1f);
        game.Picture("story-back-on-map");
        game.Press($"{Map}/close");
        game.AwaitScene();
        game.Picture("story-back-in-town");
        game.Press("MainMenuPanel/heroBtn");
        game.Picture("story-back-to-heroes");
        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoList()[0]);
        game.Picture("story-back-to-a-hero");
    }

    /// <summary>Each difficulty has the light of its battles.</summary>
    [Stop]
    private static void HoursOfTheMap(TestGame game)
    {
        game.Enter(before: ["level 60", "pass 6 10", "pass 6 10 2", "pass 6 10 3"]);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        // Tabs count from 0 and picture names from 1, so tab 0 gives story-map-hour-1 and tab 3
        // gives story-map-hour-4.
        foreach (var difficulty in Enumerable.Range(0, 4))
        {
            game.Player.Click($"{Map}/tabs/{difficulty}");
            game.Settle();
            game.Picture($"story-map-hour-{difficulty + 1}");
        }
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, StoryKey.Elite, 6, 3, 1);
        game.Picture("story-chooser-crowded-bar");
    }

    [Stop]
    private static void FirstRoad(TestGame game)
    {
        game.Enter(before: ["level 14", "pass 1 2", "wait 300000", "pass 1 3"]);
        // Changed before the map is opened, so that the map is first shown with recvChapter
        // already at 1 for the first level entry.
        game.Change(player => player[LocalServer.StoryProgress.Levels][0]["recvChapter"] = 1);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Picture("story-first-road");
        game.Player.Click($"{Map}/storyTargetRewardCtrl/plate");
        game.Picture("story-timed-rewards");
        game.Player.Click("StoryLimitStartRewardPanel/list/1/getBtn");
        game.Picture("story-make-up");
        game.CloseDownTo<StoryMapController>();
        game.Player.Click($"{Map}/1_4/plate");
        game.Picture("story-many-first-rewards");
        game.CloseDownTo<StoryMapController>();
        game.Player.Click($"{Map}/1_2/plate");
        game.Picture("story-chooser-won");
        game.Player.Click($"{Chooser}/box1");
        game.AwaitReplies();
        game.Picture("story-box-taken");
        game.CloseDownTo<StoryMapController>();
        GetPathTips.Create(31011, 8);
        game.Settle();
        game.Player.Click("list/0");
        game.Picture("story-looking-for");
        game.Player.Click(game.Player.PointOf($"{Chooser}/sweepBtn"));
        game.AwaitReplies();
        game.Picture("story-sweep-looked-for");
        game.CloseDownTo<StoryWaveChooseController>();
        game.Player.Click($"{Chooser}/allSweepBtn");
        game.AwaitReplies();
        game.Picture("story-sweep-result");
        // A bare point near the left edge instead of a control's path, so this click does not
        // depend on what the result screen calls its parts.
        game.Player.Click(new Vector2(8, 360));
        game.CloseDownTo<StoryWaveChooseController>();
        game.Picture("story-after-sweep");
        game.Player.Click($"{Chooser}/getRewardBtn");
        game.AwaitReplies();
        game.CloseDownTo<StoryWaveChooseController>();
        // The same button is clicked twice. The first click's replies are awaited and what it
        // opened is closed, and only then does the second click lead to the picture of the reset.
        game.Player.Click($"{Chooser}/getRewardBtn");
        game.Picture("story-reset");
    }

    [Stop]
    private static void MovingOn(TestGame game)
    {
        game.Enter(before: ["level 5", "pass 1 1"]);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 1, 2);
        // The level is passed while the chooser is open, so closing the chooser returns to a map
        // whose player has just moved on. The arrival is pictured after 5 steps of 0.1, half a
        // second later.
        game.Console("pass 1 2");
        game.Player.Click($"{Chooser}/close");
        game.Picture("story-lord-hops");
        game.App.Step(5, 0.1f);
        game.Picture("story-lord-arrives", settle: false);
        game.Console("pass 1 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 2, 1);
        game.Picture("story-level-too-low");
    }

    /// <summary>Heroes who wait by the road have something to say before one is there.</summary>
    [Stop]
    private static void Guests(TestGame game)
    {
        game.Enter(before: ["level 7", "pass 1 2"]);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Picture("story-guest-in-tree");
        game.Console("pass 1 5");
        // The open map is ended and opened again so that the second guest is pictured on a map
        // built after "pass 1 5". The stop fails here if no map is open.
        UIManager.Find<StoryMapController>()!.End();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Picture("story-guest-with-bottle");
    }

    [Stop]
    private static void SixRoads(TestGame game)
    {
        game.Enter(advanced: true, "level 60", "pass 6 6", "pass 4 10 2", "pass 2 2 3");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        // Counts from 6 down to 2 and turns back one page after each picture, five turns in all.
        // Road 1 is pictured after the loop because no further turn back is wanted from it.
        for (var road = 6; road > 1; road--)
        {
            game.Picture($"story-road-{road}");
            game.Player.Click($"{Map}/lastPage");
        }
        game.Picture("story-road-1");
        game.Player.Click($"{Map}/nextPage");
        // A single step of 0.05 after the click, with a picture that does not settle, catches the
        // page in the middle of its turn.
        game.App.Step(1, 0.05f);
        game.Picture("story-page-turns", settle: false);
        game.Player.Click($"{Map}/tabs/1");
        game.Picture("story-hard");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 3, 2, 3, 1);
        game.Picture("story-camp-barred");
    }

    [Stop]
    private static void SmallDialogs(TestGame game)
    {
        game.Enter();
        // Both dialogs are created directly, without the play that would lead to them. The
        // callback does nothing because no count is ever confirmed, and the first dialog is ended
        // so that it does not stay under the second.
        var sweeps = SweepController.Create([new() { Type = KnapsackType.Power, Num = 6 }], 5, _ => { });
        game.Picture("story-sweep-count");
        sweeps.End();
        UnFullstarPanel.Create(2);
        game.Picture("story-star-tips");
    }
}
