/*
 * Walks a fresh game through the trial modes and saves a picture of each screen on the way.
 * Visit.All finds the stops by reflection and turns them into Action<TestGame>, so a stop must
 * stay static and take just that parameter; the class name without "Stops" becomes the room. A
 * stop enters the game, brings the account into the wanted state by console commands, requests or
 * edits of the saved data, opens a screen, and then alternates presses with pictures. Server
 * replies and scene changes have to be awaited before the next button is pressed. StarFields
 * differs: it builds its battles straight from the tables.
 */
namespace Sixways.Tour;

internal static class TrialsStops
{
    [Stop]
    private static void Hub(TestGame game)
    {
        game.Enter(advanced: true);
        var hub = TrialLandController.Create();
        game.Picture("trials-hub");
        // Pages count from zero, so page 1 is pictured as the second; the picture above takes the
        // page on which the hub opens.
        foreach (var (page, picture) in new[] { (1, "trials-hub-second"), (2, "trials-hub-last") })
        {
            hub.SetPage(page);
            game.Settle();
            game.Picture(picture);
        }
    }

    [Stop]
    private static void OfTheDay(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TrialStory);
        game.Picture("trial-stories");
        game.Player.Click("TrialStoryPanel/1");
        game.Picture("trial-levels");
        // The first wave is needed, so an empty list would end the stop here with an exception.
        var first = TrialLandManager.Instance.GetTrialStoryWaveList(1)[0];
        // The entry is passed as a delegate, so the driver runs it itself. No Start follows, which
        // keeps the line-up on screen for the picture.
        new BattleDriver(game).Arrive(() => TrialLandManager.Instance.EnterBattle(first)).Place(70001, 0);
        game.Picture("trial-line-up");
    }

    [Stop]
    private static void StarBattlefield(TestGame game)
    {
        game.Enter(advanced: true);
        // The jump to chapter 3, wave 3 is asked for before the panel opens, and the replies are
        // awaited before the picture, which would otherwise show the earlier progress.
        game.Ask(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP, new() { ["chapterId"] = 3, ["waveId"] = 3 });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.StarBattlefield);
        game.AwaitReplies();
        game.Picture("star-battlefield");
        new BattleDriver(game).GoBy("StarBattlefieldPanel/battleBtn").Fill();
        game.Picture("star-line-up");
    }

    /// <summary>The ground of each chapter.</summary>
    [Stop]
    private static void StarFields(TestGame game)
    {
        // There is no Enter in this stop, so the tables are loaded here before their rows are
        // read.
        TestBattle.LoadTables();
        // DistinctBy keeps the first row of each map. If chapters 1 and 4 shared a map and chapter
        // 1 came first, only star-field-1 would be saved.
        foreach (var wave in Tables.Load<GameConfigStarChapterWave>().Root.DistinctBy(static row => row.MapName))
        {
            // The battle object is dropped because constructing it is enough to put the ground
            // into game.App for the picture.
            _ = new TestBattle(game.App, () => BattlePlan.Star(wave), level: 60, 70018, 70002, 70009, 70015);
            game.Picture($"star-field-{wave.ChapterId}");
        }
    }

    [Stop]
    private static void Cloister(TestGame game)
    {
        // The strings behind the flag are commands in the same form that game.Console takes
        // further down.
        game.Enter(advanced: true, "cloister 37", "wait 15000");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.LostCloister);
        game.AwaitReplies();
        game.Picture("cloister");
        game.Console("wait 86400");
        // The information is loaded again after the longer wait, and its replies awaited, so that
        // the panel does not show the state from before it.
        LostCloisterManager.Instance.LoadInfo();
        game.AwaitReplies();
        game.Picture("cloister-sweep");
        game.PressAndPicture("LostCloisterPanel/lookBtn", "cloister-income");
        // Closing down to the panel removes the dialog above it, so that the panel's next button
        // can be pressed.
        game.CloseDownTo<LostCloisterController>();
        game.Press("LostCloisterPanel/rankBtn");
        game.AwaitReplies();
        game.Picture("cloister-ranking");
        game.CloseDownTo<LostCloisterController>();
        game.PressAndPicture("LostCloisterPanel/rewardBtn", "cloister-rewards");
        game.CloseDownTo<LostCloisterController>();
        // The condition is checked while the battle runs. It stops the fight on the countdown,
        // still in progress, so the picture shows fighters and not a result.
        new BattleDriver(game).GoBy("LostCloisterPanel/button").Fill().Start().RunUntil(() => GameMgr.Instance!.SecondsLeft < 160);
        game.Picture("cloister-battle");
    }

    [Stop]
    private static void HeroTrial(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroTrial);
        game.AwaitReplies();
        // ToList fixes the five heroes before the first Activate, so a change that activation
        // makes to the source cannot disturb the loop.
        foreach (var hero in HeroTrialManager.Instance.Heroes().Take(5).ToList())
            HeroTrialManager.Instance.Activate(hero.Id);
        game.AwaitReplies();
        game.Picture("hero-trial");
        var battle = new BattleDriver(game).GoBy("HeroTrialPanel/battleBtn").Fill().Start();
        // The fight is followed in two steps, to GameStart and then to battleStop; the replies are
        // awaited after that because the result screen is pictured next.
        battle.RunUntil(battle.State.GameStart);
        battle.RunUntil(() => battle.State.battleStop);
        game.AwaitReplies();
        game.Picture("hero-trial-result");
        game.Press("HeroTrialBattleEndPanel/quitBtn");
        // Quitting leaves the battle scene, and HeroTrialPanel can be pressed only once the scene
        // behind it is back.
        game.AwaitScene();
        game.Press("HeroTrialPanel/groupBtn");
        game.AwaitReplies();
        game.Picture("hero-trial-ranks");
        game.Press("HeroTrialRankRewardPanel/1");
        game.Picture("hero-trial-rewards");
    }

    [Stop]
    private static void Checkpoint(TestGame game)
    {
        game.Enter(advanced: true, "give 10044 800");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.RandomCheckpoint);
        game.AwaitReplies();
        game.Picture("checkpoint");
        var battle = new BattleDriver(game).GoBy("RandomCheckpointPanel/battleBtn").Fill().Start();
        // The run pauses past 25 seconds for a picture of the fight, and Finish then plays the
        // same battle on to its result.
        battle.RunUntil(() => battle.Seconds > 25);
        game.Picture("checkpoint-battle");
        battle.Finish();
        game.Picture("checkpoint-result");
    }

    [Stop]
    private static void Chaos(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ChaosStory);
        game.Picture("chaos");
        new BattleDriver(game).GoBy("ChaosStoryPanel/fightBtn").Fill().Start().Finish();
        game.Picture("chaos-result");
    }

    [Stop]
    private static void SideRoads(TestGame game)
    {
        game.Enter(advanced: true, "chapterCheat 1", "chapterCheat 2", "give 10020 12");
        StoryMapController.Create(StoryKey.Elite);
        game.Picture("elite-map");
        game.PressAndPicture("StoryMapPanel/bossCtrl/plate", "elite");
        game.CloseDownTo<StoryMapController>();
        game.Press("StoryMapPanel/2");
        game.Picture("purgatory-map");
        game.PressAndPicture("StoryMapPanel/bossCtrl/plate", "purgatory");
        game.PressAndPicture("PurgatoryPanel/fightMoreBtn", "purgatory-tickets");
        // The tickets dialog is closed but the purgatory panel stays, since the battle starts from
        // its button.
        game.CloseDownTo<PurgatoryPanelCtrl>();
        var battle = new BattleDriver(game).GoBy("PurgatoryPanel/fightBtn").Fill().Start();
        battle.RunUntil(() => battle.Seconds > 25);
        game.Picture("purgatory-battle");
        // The picture of the fight has to come before this, as Decide and Finish carry the battle
        // to its end.
        battle.State.agentManager.Decide();
        battle.Finish();
        game.Picture("purgatory-result");
    }

    [Stop]
    private static void LineUps(TestGame game)
    {
        game.Enter(advanced: true);
        new BattleDriver(game).Enter(110301);
        game.Press("FightWnd/embattleRecBtn");
        game.AwaitReplies();
        game.Picture("line-ups");
        game.PressAndPicture("StoryEmbattleRecommendPanel/hotList/0/lookBtn", "line-up-preview");
    }

    [Stop]
    private static void Tower(TestGame game)
    {
        game.Enter(advanced: true, "tower 11");
        // The line-up is set before the tower opens, so the battle at the end of the stop needs no
        // Fill.
        new CampDriver(game).LineUp(PvpPlayId.MagicTower);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.MagicTower);
        game.Picture("tower-blessings-first");
        Press("MagicTowerSweepBuffPanel/sureBtn");
        game.Picture("tower-chest");
        // Each round takes one chest. The loop ends only when the storey falls to 0, so the reply
        // must be in before it is read again; Press sees to that.
        while (MagicTowerManager.Instance.GetRewardBoxStorey() > 0)
        {
            Press("MagicTowerPanel/RewardBtn");
            game.CloseDownTo<MagicTowerPanelCtrl>();
        }
        // The account moves up a storey only after the chests are gone, which leaves the blessing
        // choice to be pictured by itself.
        game.Console("tower 12");
        game.Settle();
        game.Picture("tower-blessing");
        Press("MagicTowerAttrSelectPanel/1/sureBtn");
        game.Picture("tower");
        game.PressAndPicture("MagicTowerPanel/storey4/boxObj", "tower-chest-preview");
        game.CloseDownTo<MagicTowerPanelCtrl>();
        game.PressAndPicture("MagicTowerPanel/battleBtn", "tower-difficulty");
        game.CloseDownTo<MagicTowerPanelCtrl>();
        game.PressAndPicture("MagicTowerPanel/attrBtn", "tower-blessings");
        game.CloseDownTo<MagicTowerPanelCtrl>();
        game.Press("MagicTowerPanel/rankBtn");
        game.AwaitReplies();
        game.Picture("tower-ranks");
        game.CloseDownTo<MagicTowerPanelCtrl>();
        game.Press("MagicTowerPanel/battleBtn");
        game.Player.Click("MagicTowerDifficulty/1/challengeBtn");
        game.AwaitReplies();
        game.AwaitScene();
        // Sixty steps of 0.1 carry the battle 6 further. With settle: false the picture catches it
        // in motion.
        game.App.Step(60, 0.1f);
        game.Picture("tower-battle", settle: false);

        // Serves the buttons that are followed at once by a picture or another read of the tower's
        // state: it waits for the server and then for the screen to come to rest.
        void Press(string button)
        {
            game.Press(button);
            game.AwaitReplies();
            game.Settle();
        }
    }

    [Stop]
    private static void Mirror(TestGame game)
    {
        game.Enter(advanced: true);
        new CampDriver(game).LineUp(PvpPlayId.Mirror);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mirror);
        game.Picture("mirror");
        // The score is written into the saved data before the duel, so that its end can bring the
        // title pictured last.
        game.Change(player => player[new LocalServer.Section("mirrorTrialInfo", "{}")]["score"] = 14);
        game.PressAndPicture("MirrorPanel/lookBtn", "mirror-titles");
        game.CloseDownTo<MirrorController>();
        game.Press("MirrorPanel/faceOff/playerGameBtn");
        game.AwaitScene();
        // Ends the duel at once instead of playing it out; the result panel needs to settle before
        // its button is clicked.
        PvpScheduler.Instance!.View.OnEndGame();
        game.Settle();
        game.Player.Click("PvpBattleResultPanel/buttons/closeBtn");
        game.AwaitScene();
        // Ten steps of .06, or 0.6 in all, catch the title while it is still moving.
        game.App.Step(10, .06f);
        game.Picture("mirror-title-won", settle: false);
    }

    [Stop]
    private static void Temple(TestGame game)
    {
        game.Enter(advanced: true);
        new CampDriver(game).LineUp(PvpPlayId.CampTrial);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TimeTemple);
        game.Picture("temple");
        game.PressAndPicture("TimeTemplePanel/timeTrialBtn", "temple-lesson");
        game.CloseDownTo<TimeTempleCtrl>();
        // Takes the first house whose open time is 0, and First throws if there is none. The id
        // doubles as the name of the house's button.
        var open = CampTrialMgr.Instance.GetTimeTempleList().First(house => CampTrialMgr.Instance.GetOpenTime(house.Id) == 0).Id;
        game.PressAndPicture($"TimeTemplePanel/{open}", "temple-house");
        game.Change(player =>
        {
            // Each trial gets five passed waves with the sixth as the current one, a consistent
            // pair that brings up the chest for the next picture.
            foreach (var trial in player[new LocalServer.Section("timeTempleInfo", "{}")]["trialInfo"])
                (trial["passedWave"], trial["currWave"]) = (5, 6);
        });
        game.Picture("temple-chest");
        game.Press("CampTrialPanel/battleBtn");
        game.AwaitScene();
        PvpScheduler.Instance!.View.OnEndGame();
        game.Picture("temple-result");
    }
}
