/*
 * Plays whole battles through the windows of a test game, from the chooser to the result and back.
 * Most tests enter a battle with BattleDriver, fill the milestones, start, and then either let the
 * fight run or settle it through agentManager; Finish brings up the result and returns the stars,
 * 0 for a defeat. Faults of the server, pauses and keys are slipped in between these steps, so
 * their order matters. Tests that leave a battle end in AssertBackInTheChooser, which looks for
 * leftovers. The last helpers project every map to the screen to find what windows or scenery
 * hide.
 */
using Sixways.Engine.Battle;
using static Sixways.Game.Tests.Support.BattleDriver;

namespace Sixways.Game.Tests.Battle;

/// <summary>From the chooser to the result, and every way out.</summary>
public sealed class RoadTests : IDisposable
{
    private const int Muddle = 100001;

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no test inherits the player or the
    /// server of another.
    /// </summary>
    private readonly TestGame game = new();

    /// <summary>
    /// Asked anew at each use, so it is never an instance remembered from before the game was
    /// entered.
    /// </summary>
    private static StoryManager Story => StoryManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerWinsTheFirstLevelBattleByBattle()
    {
        // Keeping the popups lets the test watch the new hero's panel come up over the result; the
        // second Finish, with its default, clears them before Next.
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill().Start();
        Assert.Equal(3, battle.Finish(closePopups: false));
        Assert.IsType<BattleEndWnd>(battle.Top);
        battle.RunUntil(() => battle.Top is NewHeroPanelCtrl);
        battle.Finish();

        Assert.True(battle.Next().Fill().Start().Finish(closePopups: false) > 0);
        // News that come by themselves are not sent away by a press that was meant for the result.
        battle.RunUntil(() => battle.Top is NewHeroPanelCtrl);
        game.Player.Click(Vector2.Zero);
        Assert.IsType<NewHeroPanelCtrl>(battle.Top);
        // After settling, a press on the panel's own mask does close it, and the news of the
        // player's level follows.
        game.Settle();
        game.Player.Click("NewHeroPanel/maskBg");
        battle.RunUntil(() => battle.Top is PlayerLevelUpController);
        battle.Finish();
        Assert.True(battle.Next().Fill().Start().Finish() > 0);
        // This was the third and last battle of the level: the result offers no way on, and the
        // first battle of the next level has opened.
        Assert.False(Interface.Find($"{Result}/goOnBtn")!.Active);
        Assert.True(Story.IsOpen(110201));
        battle.Leave();
        AssertBackInTheChooser();
    }

    [Fact]
    public void TheVerdictWaitsForWhoeverSpeaksAndADefeatShowsHowOthersHaveWon()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 1"])).Enter(110201).Fill().Start();
        // A running guide holds the verdict back. The fight is decided at once, yet 50 steps of
        // 0.1 s, five seconds, must pass without a result; it comes only after guiding ends.
        GuideManager.Instance.SetIsGuiding(true);
        // The argument is the health that remains: 0 makes a defeat, anything above it in these
        // tests a victory.
        battle.State.agentManager.DecideWith(0);
        game.App.Step(50, 0.1f);
        Assert.Null(UIManager.Find<BattleEndWnd>());

        GuideManager.Instance.SetIsGuiding(false);
        battle.Finish();
        // The line-ups of others come from the server after the result has opened, so the replies
        // must be in before the items are counted.
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(StoryEmbattleRecommendCtrl.Popular, Interface.Find($"{Result}/lineUps")!.All<StoryEmbattleRecommendItem>().Count());
    }

    [Fact]
    public void WhoeverHasLookedAtALineUpFindsTheListWhereItWas()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110301);
        game.Press("FightWnd/embattleRecBtn");
        var list = battle.Top!;
        game.Press("StoryEmbattleRecommendPanel/hotList/0/lookBtn");
        // The list is not closed while a line-up is looked at; it and the fight window move to the
        // hidden layer. That is why the very same object can return, with its place in the list.
        Assert.Equal((Layers.Hide, Layers.Hide), (list.Object.Layer, FightWnd.Instance!.Object.Layer));
        game.Press("StoryEmbattleRecLookPanel/backBtn");
        Assert.Same(list, battle.Top);
        Assert.Equal((Layers.UI, Layers.UI), (list.Object.Layer, FightWnd.Instance!.Object.Layer));

        // Where others stood is asked after the battle, too.
        game.CloseDownTo<FightWnd>();
        battle.Fill().Start().State.agentManager.Decide();
        battle.Finish();
        game.Press($"{Result}/likeBtn");
        game.Press("StoryEmbattleRecommendPanel/hotList/0/lookBtn");
        // The field shows another player's line-up although the fight is over. The way back must
        // lead to the list again and not straight to the result.
        Assert.True(GameMgr.Instance!.ShowsRecommended);
        game.Press("StoryEmbattleRecLookPanel/backBtn");
        Assert.IsType<StoryEmbattleRecommendCtrl>(battle.Top);
    }

    /// <summary>Two players may have sent the same heroes, and those are liked once.</summary>
    [Fact]
    public void WhoeverLikesALineUpLikesItWhoeverHasSentIt()
    {
        new BattleDriver(game.Enter(advanced: true)).Enter(110301);
        game.Press("FightWnd/embattleRecBtn");
        // The server pushes a list of its own making: two senders with one and the same team. The
        // hero is taken from the player's roster, so the id is one the game knows.
        game.Change(player =>
        {
            var team = JsonValue.Array((int[])[player[LocalServer.Roster.Heroes][0].GetInt("heroId")]);
            player.Tell(NetCall.ON_LOAD_RECOMMEND_EMBATTLE, JsonValue.Array(
                new JsonValue { ["playerName"] = "A", ["embattle"] = team }, new JsonValue { ["playerName"] = "B", ["embattle"] = team }));
        });
        game.Settle();
        game.Press("StoryEmbattleRecommendPanel/hotList/0/likeBtn");
        game.Press("StoryEmbattleRecommendPanel/hotList/1/likeBtn");
        // Both buttons were pressed, but one request may reach the server, because a like belongs
        // to the heroes and not to the sender.
        Assert.Single(game.Server.Faults.Heard(NetProtocol.ON_LIKE_RECOMMEND_EMBATTLE));
        Assert.True(game.Player.Sees(LanguageTool.GetText("line_up_liked")));
    }

    [Fact]
    public void WhoeverStepsBackInTheQuietBeforeTheResultStillGetsIt()
    {
        var battle = Begin();
        battle.State.agentManager.DecideWith(50);
        // The tests that strike Escape switch Main on first; those that strike Space, F or A do
        // without it.
        Lasting<Main>.Instance.Enabled = true;
        // 0.4 s after the decision the result is not up yet, so Escape falls into the gap between
        // the two. Finish must still find a result.
        game.App.Step(4, 0.1f);
        game.Player.Strike(Key.Escape);
        battle.Finish();
        battle.Leave();
        AssertBackInTheChooser();
    }

    [Theory]
    [InlineData(0.6f, 2)]
    [InlineData(0.1f, 1)]
    public void AHurtLordEarnsFewerStarsAndReadsHowToGrowStronger(float health, int stars)
    {
        var battle = Begin();
        // The lord is hurt before the fight is over: with 0.6 of his health the victory is worth
        // two stars, with 0.1 it is worth one.
        battle.State.agentManager.mainHeroAgent!.curHp *= health;
        Assert.Equal(stars, battle.Finish(closePopups: false));
        battle.RunUntil(() => battle.Top is UnFullstarPanel);
        game.Settle();
        // The expected number comes from the strategies themselves, so adding one to the table
        // doesn't break the test.
        Assert.Equal(StoryManager.Instance.GetFullStarStrategyDic().Count, Interface.Find("UnFullstarPanel")!.All<FullStarItem>().Count());
        Assert.Equal(stars, Interface.Find($"{Result}/starRow")!.All<Sprite>().Count(star => star.SpriteName == "star_lit"));
    }

    [Theory]
    [InlineData(Muddle, "")]
    [InlineData(100018, "Resists magic damage")]
    [InlineData(100023, "Resists physical damage")]
    public void ACardSaysWhatAStrayIsArmouredAgainst(int stray, string armour)
    {
        game.Enter();
        // The card is created directly with a callback that does nothing, so no battle has to
        // bring the stray along.
        NewMonsterTipPanel.Create(MonsterManager.Instance.GetMonsterConfigById(stray)!, static () => { });
        game.Settle();
        Assert.Equal(armour, Interface.Find("NewMonsterTipPanel")!.All<Label>().First(label => label.Object.Name == "armourLab").Text);
    }

    [Fact]
    public void LordPowerFromTheServerTakesEffectOnTheRoad()
    {
        var battle = new BattleDriver(game.Enter(before: ["lordPower 2 3"])).Enter(110101).Fill().Start();
        var agents = battle.State.agentManager;
        // Skills above 150 are the ones looked at here: with a power of 2 and 3, skill 151 stands
        // at level 11 and 152 at 3.
        Assert.Equal(
            [(151, 11), (152, 3)],
            agents.mainHeroAgent!.skills.Where(skill => skill.SkillId > 150).Select(skill => (skill.SkillId, skill.Level)));

        // The second quality's skill at its third star: after 18 s, the pause between attacks is 8% shorter for 6 s.
        var hero = agents.GetHeroAgentForId(battle.LineUp.First(id => id != 0))!;
        var (pause, begun) = (hero.GetAttackSpeed(), Clock.Game);
        // The second condition ends the wait if the fight does, so a skill that never works shows
        // up in the assertions below.
        battle.RunUntil(() => hero.GetAttackSpeed() != pause || !battle.State.gameStart);
        Assert.Equal(18, Clock.Game - begun, 0.5);
        // GetAttackSpeed gives the pause between attacks, so quicker attacks mean a smaller
        // number: 8% less is 0.92 of the pause before.
        Assert.Equal(0.92, hero.GetAttackSpeed() / pause, 0.001);
        battle.RunUntil(() => hero.GetAttackSpeed() == pause || !battle.State.gameStart);
        // Both times count from the same start: the effect begins at 18 s, lasts 6 s and is gone
        // at 24 s, give or take half a second.
        Assert.Equal(24, Clock.Game - begun, 0.5);
    }

    [Fact]
    public void ADefeatLeadsBackToTheChooserOrToTheHeroes()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 9"])).Enter(111001).Empty();
        // A single hero on the first milestone is too little for this level, so this defeat is
        // fought out and not decided by the test.
        Assert.Equal(0, battle.Place(battle.Row[0].agent.id, 0).Start().Finish());
        Assert.False(Story.IsPassId(111001));
        battle.Leave();
        AssertBackInTheChooser();
        battle.Enter().Start().State.agentManager.DecideWith(0);
        battle.Finish();
        var left = 0;
        // Registered after the first way out, so it counts the second alone. Leaving by way of the
        // heroes must announce the end once, not once for the battle and again for the window.
        WQMsgDispatcher.RegisterMsg(SceneEvent.BATTLE_FINISH_ENTER, _ => left++);
        game.Player.Click($"{Result}/rolePromoteBtn");
        game.Settle();
        Assert.Equal(1, left);
        Assert.IsType<HeroListPanelCtrl>(battle.Top).BackEnd();
        game.Settle();
        AssertBackInTheChooser();
    }

    /// <summary>Whoever can't pay for another try is let go.</summary>
    [Fact]
    public void ALostLessonBeginsAgain()
    {
        var battle = new BattleDriver(game.Enter(before: ["pass 1 1"]));
        var guides = BaseGuideDataManager.Instance;
        // They have all been heard, and the lessons go on.
        foreach (var guide in guides.GetTaskDic().Values)
            guides.SendGuideTaskFinish(guide);
        GuideManager.Instance.isGuide = true;
        battle.Enter(110201).Fill().Start();
        battle.State.agentManager.DecideWith(0);
        battle.Finish();
        // During the lessons this button does not lead out: it sets up the same battle again, as
        // the wave id below confirms.
        battle.GoBy($"{Result}/loseWnd/quitGameBtn").Fill().Start();
        Assert.Equal(110201, Story.GetCurStoryChapterWaveId());

        // With all power spent on the server's side, the second defeat has to end in the chooser
        // even though the lessons still go on.
        game.Change(player => player.Spend(KnapsackType.Power, player.Count(KnapsackType.Power)));
        battle.State.agentManager.DecideWith(0);
        battle.Finish();
        battle.Leave();
        AssertBackInTheChooser();
    }

    [Theory]
    [InlineData(0.4f, false)]
    [InlineData(0.2f, true)]
    public void TheEdgesTurnRedOnceTheLordHasLittleHealthLeft(float left, bool areRed)
    {
        var fighters = Begin().State.agentManager;
        var lord = fighters.mainHeroAgent!;
        // The lord is unhurt, so a hit of 1 - left of his full health leaves that share: 80% of it
        // leaves 0.2 and the edges turn red, 60% leaves 0.4 and they don't. The limit lies between
        // the two.
        new AttackHit([lord.gpid], lord.GetMaxHp() * (1 - left), new(), fighters.agentHeroList[0].gpid).Fire();
        game.App.Step();
        Assert.Equal(areRed, Interface.Find($"{Hud}/mainHeroDyingTex")!.Active);
    }

    [Fact]
    public void PauseStopsTimeAndGivesTheSpeedBackAndItsWaysOutLeaveNothing()
    {
        var battle = Begin();
        // The speed is raised before the pause, because only a speed other than 1 shows whether
        // the pause restores it or merely resets it.
        game.Player.Click($"{Hud}/speedBtn");
        FightWnd.Instance!.SetCurSkillId(1);
        FightWnd.Instance.TotalDamageTip(1, 500);
        game.Player.Click($"{Hud}/stopBtn");
        // Settling runs frames on, yet the game clock must not move, while the damage number stays
        // on the screen.
        var now = Clock.Game;
        game.Settle();
        Assert.Equal(now, Clock.Game);
        Assert.True(game.Player.Sees("500"));
        game.Player.Click("SettingWnd/stopBtn");
        Assert.Equal((1.5f, false), (battle.State.timeScale, battle.State.TimeStop()));

        game.Settle();
        game.Player.Click($"{Hud}/stopBtn");
        // Beginning again drops the raised speed and waits for a new start; going on, above, kept
        // it.
        battle.GoBy("SettingWnd/resetBtn");
        Assert.Equal((1f, false), (Clock.Scale, battle.State.gameStart));
        // Some strays have fallen and others may be on their way, so quitting has a fight in full
        // swing to clear up.
        battle.Start().Automatic().RunUntil(() => battle.State.KillCount > 2);
        game.Player.Click($"{Hud}/stopBtn");
        game.Press("SettingWnd/quitBtn");
        AssertBackInTheChooser();
        game.Player.Click("StoryWaveChoosePanel/close");
        game.App.Until(() => battle.Top is MainCtrl or StoryMapController, 30);
    }

    [Fact]
    public void EachFightBeginsAtItsUsualSpeedAndByHand()
    {
        var battle = Begin().Automatic();
        // Both settings are changed in the first fight, so the next one can show that it takes
        // over neither.
        game.Player.Click($"{Hud}/speedBtn");
        Assert.Equal((1.5f, true), (battle.State.timeScale, battle.State.selfmotionBattle));
        battle.State.agentManager.Decide();
        battle.Finish();

        battle.Next().Start();
        Assert.Equal((1f, false), (Clock.Scale, battle.State.selfmotionBattle));
    }

    [Fact]
    public void APauseInTheFrameThatDecidesTheFightDoesNotOutlastIt()
    {
        var battle = Begin();
        // No step lies between asking for the pause and the decision, so both fall into one frame.
        // The decision must win: no settings window, and the full three stars.
        FightWnd.Instance!.OnSetWnd();
        battle.State.agentManager.Decide();
        Assert.Null(UIManager.Find<SettingWnd>());
        Assert.Equal(3, battle.Finish());
    }

    [Fact]
    public void KeysPauseTheFightAndSetItsSpeedAndItsAutomaticSkills()
    {
        var battle = Begin();
        Strike(Key.A);
        Assert.True(battle.State.selfmotionBattle);
        Strike(Key.F);
        Assert.NotEqual(1, Clock.Scale);
        Strike(Key.Space);
        Assert.IsType<SettingWnd>(battle.Top);
        game.Player.Click("SettingWnd/monseterBtn");
        // With the list of monsters on top, Space must not reach the settings beneath it, or the
        // fight would go on behind the list.
        Strike(Key.Space);
        Assert.IsType<MonsterInfoCtrl>(battle.Top).BackEnd();
        game.Settle();
        // Closing the list uncovers the settings, so time still stands; the next Space closes
        // those and sets it going.
        Assert.Equal(0, Clock.Scale);
        Strike(Key.Space);
        Assert.IsType<FightWnd>(battle.Top);
        Assert.NotEqual(0, Clock.Scale);

        // Settles after each key, so the next one meets the window which the last has opened or
        // closed.
        void Strike(Key key)
        {
            game.Player.Strike(key);
            game.Settle();
        }
    }

    [Fact]
    public void NoKeyOfAHiddenButtonDisturbsAnAim()
    {
        var battle = Begin();
        battle.RunUntil(() => battle.State.agentManager.agentMonsterList.Count > 0);
        new Aiming(game.App).Hold(Aiming.Lend(40004), Screen.Size / 2);
        game.Player.Strike(Key.F);
        game.Player.Strike(Key.A);
        game.App.Step();
        // Time stands still during an aim, hence the 0. F would have given the clock a speed and A
        // would have turned on the automatic skills; neither may happen, nor may the aim be
        // dropped.
        Assert.Equal((true, 0f, false), (JoystickBase.Current is not null, Clock.Scale, battle.State.selfmotionBattle));
    }

    [Fact]
    public void AHeroWhoIsDroppedBesideTheMilestonesGoesBackToHis()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110205).Fill();
        var lineUp = battle.LineUp;
        // The second point of the first road, as seen on the screen: a spot where strays walk and
        // not a milestone.
        battle.Move(1, Camera.Main!.WorldToScreen(GameMgr.Instance!.Field.Paths[0][1]).AsVector2());
        Assert.Equal(lineUp, battle.LineUp);
    }

    [Fact]
    public void AGuestsMilestoneSaysWhoseItIs()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110205).Fill();
        // The last milestone is kept for the guest. A hero dragged there is refused with a notice
        // and stays on his own.
        var (kept, hero) = (battle.LineUp.Count - 1, battle.LineUp[0]);
        battle.Move(0, BattleDriver.PointOf(kept));
        Assert.True(game.Player.Sees(LanguageTool.GetText("battle_base_for_guest")));
        Assert.Equal(hero, battle.LineUp[0]);
    }

    [Theory]
    [InlineData("victoryBtn", true)]
    [InlineData("defeatedBtn", false)]
    public void OnlyDevelopersCanEndABattleFromThePause(string button, bool isWin)
    {
        var battle = Begin();
        game.Player.Click($"{Hud}/stopBtn");
        Assert.False(Interface.Find($"SettingWnd/{button}")!.ActiveInTree);
        // The settings are closed and opened again, since the buttons are expected to appear the
        // next time the window opens after the permission.
        game.CloseDownTo<FightWnd>();

        DeveloperConsole.Allow();
        game.Player.Click($"{Hud}/stopBtn");
        game.Settle();
        game.Player.Click($"SettingWnd/{button}");

        Assert.Equal(isWin, battle.Finish() > 0);
        // The battle ended out of a pause, so time must have been set going again.
        Assert.Equal(1, Clock.Scale);
    }

    [Theory]
    [InlineData(100, "Jump")]
    [InlineData(0, "Grief")]
    public void BeforeTheResultTheHeroesAreGladOfAVictoryAndHangTheirHeadsInADefeat(int remainHp, string mood)
    {
        var battle = Begin();
        battle.State.agentManager.DecideWith(remainHp);
        // 0.2 s is enough for the heroes to change their animation and too short for the result to
        // come up.
        game.App.Step(2, 0.1f);
        Assert.All(battle.State.agentManager.agentHeroList, hero => Assert.Equal(mood, hero.agentController!.agentAnimator.State));
    }

    [Fact]
    public void TheBackKeyPausesTheFightAndGoesOnWithIt()
    {
        var battle = Begin();
        Lasting<Main>.Instance.Enabled = true;
        game.Player.Strike(Key.Escape);
        game.Settle();
        Assert.Equal(0, Clock.Scale);
        Assert.IsType<SettingWnd>(battle.Top);
        // The same key works both ways: over the settings window it closes them and lets the fight
        // go on.
        game.Player.Strike(Key.Escape);
        game.Settle();
        Assert.IsType<FightWnd>(battle.Top);
        Assert.False(battle.State.TimeStop());
    }

    [Fact]
    public void OnEveryMapThePictureShowsGatesBasesHeroesAndTheLord()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill();
        // Asked once, since it depends on the tables and not on the window on top; Unseen is asked
        // again whenever that window has changed its looks.
        Assert.Equal("", string.Join(", ", HidingSights()));
        Assert.Equal("", Unseen());
        battle.Start();
        FightWnd.Instance!.SetEnemyCount(0, 1, selectEnd: false);
        Assert.Equal("", Unseen());
        // Whoever pauses looks around.
        game.Player.Click($"{Hud}/stopBtn");
        game.Settle();
        Assert.True(Assert.IsType<SettingWnd>(battle.Top).isVeilClear);
        Assert.Equal("", Unseen());

        string Unseen()
        {
            // The plates are collected at each call, because the top window is the fight at first
            // and the settings later.
            var plates = battle.Top!.Object.All<Block>().ToList();
            return string.Join(", ", CoveredBases(plates).Concat(HiddenEnds(plates)));
        }
    }

    [Fact]
    public void EveryDifficultyShowsARoadInALightOfItsOwn()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110101);
        Assert.Equal("", GameMgr.Instance!.Field.Hour);
        var team = battle.LineUp;
        // Reversed, so the first difficulty is opened last and shows that the light of a harder
        // one does not linger. ToList opens each battle once; without it, every Count or index
        // below would open them all anew.
        var hours = StoryKey.Difficulties.Reverse().Select(difficulty =>
        {
            battle.Open(TestBattle.Story(StoryKey.OfWave(StoryKey.OfLevel(1, difficulty, 1), 1)) with { Team = team });
            return GameMgr.Instance!.Field.Hour;
        }).ToList();
        Assert.Equal(hours.Count, hours.Distinct().Count());
        Assert.Equal("", hours[^1]);
    }

    [Fact]
    public void NoLoadingScreenStandsBetweenTwoBattles()
    {
        var battle = Begin();
        battle.Finish();
        // The next fight has a window of its own, so another instance tells that the new field is
        // ready.
        var before = FightWnd.Instance;
        game.Player.Click($"{Result}/goOnBtn");
        // Ends at whichever comes first, a loading screen or the new fight window; the next line
        // tells which it was.
        game.App.Until(() => Scenes.Find<LoadingSync>() is not null || (FightWnd.Instance is { } next && next != before), 30);
        Assert.Null(Scenes.Find<LoadingSync>());
        Assert.Equal("1-1-2 His Brothers", battle.State.plan.Title);
    }

    [Fact]
    public void TheBackKeyAsksNothingWhileTheNextFieldIsBeingSetUp()
    {
        var battle = Begin();
        battle.Finish();
        Lasting<Main>.Instance.Enabled = true;
        var before = FightWnd.Instance;
        game.Player.Click($"{Result}/goOnBtn");
        // Waits for the loading to begin, so the strikes that follow fall into it and not onto the
        // result window.
        game.App.Until(() => SVSceneManager.GetInstance().IsLoadingScene(), 30);
        // Strikes Escape at each check until the next fight window exists. Any question or pause
        // this brought up would then lie on top of it.
        game.App.Until(() =>
        {
            game.Player.Strike(Key.Escape);
            return FightWnd.Instance is { } next && next != before;
        }, 30);
        Assert.IsType<FightWnd>(battle.Top);
    }

    [Fact]
    public void TheFightWaitsUntilANewStrayHasBeenMetAndAfterAVictoryMeetsItNoMore()
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill();
        // Presses the button itself instead of calling Start, so that the test meets the stray's
        // card. For 100 steps of 0.1 s, ten seconds, the fight must wait behind it.
        game.Player.Click($"{Hud}/startBtn");
        game.AwaitReplies();
        game.App.Step(100, .1f);
        Assert.IsType<NewMonsterTipPanel>(battle.Top);
        Assert.False(battle.State.gameStart);

        battle.Top.GoBack();
        battle.RunUntil(() => battle.State.gameStart);
        battle.State.agentManager.Decide();
        battle.Finish();
        battle.Leave();
        battle.Enter(110101).Fill();
        game.Player.Click($"{Hud}/startBtn");
        game.AwaitReplies();
        // The same battle after a victory: the same press leads straight to the fight, with no
        // card on top.
        Assert.IsType<FightWnd>(battle.Top);
    }

    [Fact]
    public void SpeedAndAutomaticBattleOpenWithTheirLevels()
    {
        // A new player's presses on both buttons must change nothing, and each button names the
        // level that opens it, such as Lv. and a number.
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill().Start().Automatic();
        game.Player.Click($"{Hud}/speedBtn");
        Assert.Equal((1f, false), (battle.State.timeScale, battle.State.selfmotionBattle));
        var levels = new[] { "speedBtn", "selfmotionBattleBtn" }.Select(button =>
            Interface.Find($"{Hud}/{button}")!.Get<IconButton>()!.Lock);
        Assert.All(levels, level => Assert.Matches(@"^Lv\.\d+$", level));
    }

    [Fact]
    public void AConnectionThatBreaksInTheFightAndAgainAtItsEndLosesNoVictory()
    {
        var battle = Begin();
        var (coins, pay) = (KnapsackManager.Instance.GetItemNum(KnapsackType.Coin), Story.GetWaveById(110101)!.RewardInfo);
        // The first break is provoked at once by asking for a heartbeat; the second lies in wait
        // for the check at the end of the fight.
        game.Server.Faults.HangUp(NetProtocol.HEART);
        game.Ask(NetProtocol.HEART);
        game.Server.Faults.HangUp(NetProtocol.ON_SERVER_BATTLE_CHECK);
        Assert.Equal(3, battle.Finish());
        var paid = pay.Single(reward => reward.Type == KnapsackType.Coin).Num;
        // The check is sent again after the break, and the exact sum shows that the reward was
        // paid once, neither lost nor doubled.
        Assert.Equal(coins + paid, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
    }

    [Fact]
    public void AServerThatRestartsInTheFightStillCountsIt()
    {
        var battle = Begin();
        // The server forgets its connections in the middle of the fight, but the victory must
        // still be accepted with all three stars.
        game.Server.Restart();
        Assert.Equal(3, battle.Finish());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEndWithoutAVerdictLeadsOut(bool isRefused)
    {
        var battle = Begin();
        // Two ways of getting no verdict: a refusal by status, and an answer that arrives but
        // holds nothing. Both must lead out without a result window.
        if (isRefused)
            game.Server.Faults.AnswerWithStatus(NetProtocol.ON_SERVER_BATTLE_CHECK, Refused.BadArguments);
        else
            game.Server.Faults.AnswerWith(NetProtocol.ON_SERVER_BATTLE_CHECK, JsonValue.Object());
        battle.RunUntil(() => !battle.State.gameStart);
        game.App.Until(() => !battle.State.IsOnBattle, 30);
        game.Settle();
        AssertBackInTheChooser();
    }

    [Fact]
    public void AVerdictAfterThePlayerHasLeftCountsWithoutAWindow()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 1"])).Enter(110201).Fill().Start();
        // Holds the reply back and returns the call that lets it go, so the test can choose the
        // moment.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_SERVER_BATTLE_CHECK);
        battle.State.agentManager.Decide();
        // IsDelay tells that the check is on its way. Leaving earlier would test a fight that was
        // never reported.
        battle.RunUntil(() => PlayerInfo.Instance.IsDelay);
        battle.State.OnQuitGame();
        answer();
        game.AwaitReplies();
        Assert.True(Story.IsPassId(110201));
        Assert.Null(UIManager.Find<BattleEndWnd>());
    }

    [Fact]
    public void ANextBattleThatIsRefusedOrTooDearLeavesTheResultStanding()
    {
        var battle = Begin();
        battle.Finish();
        // First the server refuses the next battle, then the player lacks the power for it. After
        // each, closing whatever came up must end at the result, which is still there.
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_LOAD_EMBATTLE_INFO, Refused.BadArguments);
        game.Player.Click($"{Result}/goOnBtn");
        game.AwaitReplies();
        game.CloseDownTo<BattleEndWnd>();
        game.Change(player => player.Spend(KnapsackType.Power, KnapsackManager.Instance.GetItemNum(KnapsackType.Power)));
        game.Settle();
        game.Player.Click($"{Result}/goOnBtn");
        game.CloseDownTo<BattleEndWnd>();
        // No silence behind the jingle, for as long as the player reads.
        battle.RunUntil(() => AudioManager.Instance.Music is { IsPlaying: true, Clip.Name: var name }
            && name.Contains("jiesuan", StringComparison.OrdinalIgnoreCase));
        battle.Leave();
        AssertBackInTheChooser();
    }

    [Fact]
    public void AWayIntoTheStoryFromWithinABattleLeavesItFirst()
    {
        Begin().Finish();
        // The jump is made with the result still open, so the battle has to be cleared away before
        // the chooser comes up.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 1, 1, 2);
        game.Settle();
        AssertBackInTheChooser();
    }

    [Fact]
    public void TheGuestDropsInWithFullAngerAndCannotBeMovedBefore()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110205).Fill();
        var guest = battle.State.instacneAssistHero!;
        // The guest's milestone is empty in the line-up, and he himself becomes active only in the
        // course of the fight.
        Assert.Equal(0, battle.LineUp[^1]);
        battle.Start().RunUntil(() => guest.ActiveSelf);
        Assert.True(guest.useSuperSkill && guest.Controller.Box.Enabled);
    }

    [Fact]
    public void StatisticsListTheHeroesByDamage()
    {
        var battle = Begin();
        battle.Finish();
        // Written over the real damage once the fight is over. Of 8 in all, 4, 3 and 1 make 50%,
        // 37.5% and 12.5%, shown as 50%, 38% and 12%, and the rows must follow the damage, not the
        // line-up.
        foreach (var (hero, damage) in battle.State.agentManager.agentHeroList.Zip((long[])[1, 4, 3]))
            hero.heroHurtVaule = damage;
        game.Player.Click($"{Result}/battleStatisticsBtn");
        game.Settle();
        Assert.Equal(["50%", "38%", "12%"],
            Enumerable.Range(0, 3).Select(row => game.Player.Text($"BattleStatisticsPanel/grid/{row}/hurtValueRate")));
        Assert.Single(game.Player.Texts("BattleStatisticsPanel"), "Best");
    }

    /// <summary>
    /// The usual opening for tests that don't care how the fight came about: an advanced player,
    /// the first battle, all milestones filled.
    /// </summary>
    private BattleDriver Begin() => new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill().Start();

    /// <summary>Gates, and lords with their homes, of which the screen or the picture's edge hides more than three tenths.</summary>
    private static IEnumerable<string> HiddenEnds(List<Block> plates)
    {
        // A lord is measured by two corners, his feet at the road's end and his head 1.9 above.
        // One hidden corner makes 0.5, over the limit, so both must be seen; gates have the
        // corners of their landmarks.
        const float MostHidden = 0.3f, LordsHeight = 1.9f;
        var roads = Tables.Load<GameConfigMapPath>().Root
            .ToDictionary(path => path.Id, path => GameUtil.GetVector3List(path.PathPoints).ToArray());
        return from map in Maps()
               let paths = map.PathIds.Select(id => roads[id]).ToList()
               let lords = paths.Select(path =>
                   (Part: "lord", Corners: (IReadOnlyList<Vector3>)[path[^1], path[^1] + LordsHeight * Vector3.UnitY]))
               let marks = PackagedRecipes.Landmarks(map.Theme, paths, GameUtil.GetVector3List(map.Bases), GameMgr.SightsOf(map, []))
               from thing in marks.Concat(lords)
               let hidden = (float)thing.Corners.Count(IsHidden) / thing.Corners.Count
               where hidden > MostHidden
               select $"{map.Name} {thing.Part} {hidden:0%}";

        bool IsHidden(Vector3 corner)
        {
            // The projected place has its origin in the middle of the screen, so half the size is
            // the edge. A plate is tested in its own space, which takes its position and scale
            // into account.
            var seen = MapManger.RefreshHpPos(corner);
            return MathF.Abs(seen.X) > Screen.Size.X / 2 || MathF.Abs(seen.Y) > Screen.Size.Y / 2
                || plates.Exists(plate => plate.LocalRect.Contains(plate.Transform.ToLocal(seen).AsVector2()));
        }
    }

    /// <summary>Sights that hide from the camera where strays walk or heroes stand. What lies flat on the road hides nobody.</summary>
    private static IEnumerable<string> HidingSights()
    {
        // How far behind a thing the ground is hidden, as a share of its height; and the half of a road on which strays walk.
        const float Behind = 0.7f, Walked = 0.9f, Stone = 1, Flat = 0.3f;
        var roads = Tables.Load<GameConfigMapPath>().Root.ToDictionary(path => path.Id, path => GameUtil.GetVector3List(path.PathPoints));
        // The camera looks from lower Z, so a corner hides ground behind it: at height 2 and Z 1
        // it covers Z 1 + 0.7 * 2 = 2.4. Corners up to 0.3 high are skipped.
        return from map in Tables.Load<GameConfigBattleMap>().Root
               from sight in PackagedRecipes.Landmarks(map.Theme, [], [], GameMgr.SightsOf(map, []))
               let hidden = sight.Corners.Where(corner => corner.Y > Flat)
                   .Select(corner => new Vector3(corner.X, 0, corner.Z + Behind * corner.Y)).ToList()
               where hidden.Exists(ground => map.PathIds.Any(road => MilestoneTests.DistanceTo(roads[road], ground) < Walked)
                   || map.Bases.Any(stone => Vector3.Distance(GameUtil.GetVector3(stone).OnGround(), ground) < Stone))
               select $"{map.Name} {sight.Part}";
    }

    /// <summary>All maps are seen by the same camera.</summary>
    private static IEnumerable<string> CoveredBases(List<Block> plates)
    {
        // Both sides, the near edge and the head of whoever stands on a stone. One covered point
        // is enough for a line in the message.
        Vector3[] outline = [new(-1, 0.6f, 0), new(1, 0.6f, 0), new(0, 0.6f, -1), new(0, 2.6f, 0)];
        return from map in Maps()
               from stone in GameUtil.GetVector3List(map.Bases)
               from part in outline
               from plate in plates
               where plate.LocalRect.Contains(plate.Transform.ToLocal(MapManger.RefreshHpPos(stone + part)).AsVector2())
               select $"{map.Name} {stone} under {plate.Object.Name}";
    }

    /// <summary>Each while the camera looks at it.</summary>
    private static IEnumerable<BattleMapEntity> Maps()
    {
        // The camera is turned just before each map is handed out, so callers must project a map's
        // places before they take the next. Gathering the maps in a list first would measure them
        // all with the camera of the last.
        foreach (var map in Tables.Load<GameConfigBattleMap>().Root)
        {
            GameMgr.LookAt(map);
            yield return map;
        }
    }

    private static void AssertBackInTheChooser()
    {
        // The chooser has to be on top and staying; one that is already moving out would be on its
        // way elsewhere.
        Assert.False(Assert.IsType<StoryWaveChooseController>(UIManager.GetInstance().PeakUIComponent()).IsMoveOut());
        // Time runs at its usual speed, no battle is on and no reply is awaited. The checks after
        // it look for what a battle could leave behind: its window, camera, sounds and health
        // bars, and music other than that of the menus.
        Assert.Equal((1f, false, false), (Clock.Scale, BattleManager.Instance.IsOnBattle, PlayerInfo.Instance.IsDelay));
        Assert.Null(FightWnd.Instance);
        Assert.Null(Camera.Main);
        Assert.Null(Scenes.Find<BattleAudioSource>());
        Assert.Null(Interface.Find("HpParent"));
        Assert.Contains("zhujiemian", AudioManager.Instance.Music.Clip?.Name, StringComparison.OrdinalIgnoreCase);
    }
}
