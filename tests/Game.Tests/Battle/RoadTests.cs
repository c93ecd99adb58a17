using Sixways.Engine.Battle;
using static Sixways.Game.Tests.Support.BattleDriver;

namespace Sixways.Game.Tests.Battle;

/// <summary>From the chooser to the result, and every way out.</summary>
public sealed class RoadTests : IDisposable
{
    private const string OwnTip = "Joss strikes every stray";

    private const int Muddle = 100001;
    private const double TimeToRead = 1.5;
    private const float Patience = 30;

    private readonly TestGame game = new();

    private static StoryManager Story => StoryManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerWinsTheFirstLevelBattleByBattle()
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill().Start();
        Assert.Equal(3, battle.Finish(closePopups: false));
        Assert.IsType<BattleEndWnd>(battle.Top);
        battle.RunUntil(() => battle.Top is NewHeroPanelCtrl);
        var rewards = Interface.Find($"{Result}/winWnd")!.All<KnapsackItemCtr>();
        Assert.All(rewards, static reward => Assert.Equal(Vector3.One, reward.Transform.LocalScale));
        battle.Finish();

        Assert.True(battle.Next().Fill().Start().Finish(closePopups: false) > 0);
        // News that come by themselves are not sent away by a press that was meant for the result.
        battle.RunUntil(() => battle.Top is NewHeroPanelCtrl);
        game.Player.Click(Vector2.Zero);
        Assert.IsType<NewHeroPanelCtrl>(battle.Top);
        game.Settle();
        game.Player.Click("NewHeroPanel/maskBg");
        battle.RunUntil(() => battle.Top is PlayerLevelUpController);
        for (var press = 0; press < 4; press++)
        {
            game.Player.Click(Vector2.Zero);
            game.App.Step(4, 0.1f);
        }
        Assert.IsType<PlayerLevelUpController>(battle.Top);
        battle.Finish();
        var onward = game.Player.PointOf($"{Result}/goOnBtn");
        Assert.True(battle.Next().Fill().Start().Finish() > 0);
        Assert.False(Interface.Find($"{Result}/goOnBtn")!.Active);
        // Where the next battle was offered before, a press out of habit starts none again: it leads home to the reward.
        game.Player.Click(onward);
        game.AwaitScene();
        game.Settle();
        Assert.IsType<MainCtrl>(battle.Top);
        Assert.True(Story.IsOpen(110201));
    }

    /// <summary>A press doesn't shorten the stars and the gains, but then nobody has to wait.</summary>
    [Theory]
    [InlineData(false, 4.5, 7)]
    [InlineData(true, 2, 3)]
    public void AVictoryIsSeenWholeBeforeWhateverItHasBrought(bool isPressing, float earliest, float latest)
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill().Start();
        battle.State.agentManager.Decide();
        game.App.Until(static () => UIManager.Find<BattleEndWnd>() is not null, Patience);
        var began = Clock.Real;
        while (battle.Top is not NewHeroPanelCtrl)
        {
            if (isPressing)
                game.Player.Click(Vector2.Zero);
            game.App.Step(1, 0.05f);
        }
        Assert.InRange(Clock.Real - began, earliest, latest);
    }

    [Fact]
    public void TheVerdictWaitsForWhoeverSpeaksAndADefeatShowsHowOthersHaveWon()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 1"])).Enter(110201).Fill().Start();
        GuideManager.Instance.SetIsGuiding(true);
        battle.State.agentManager.DecideWith(0);
        game.App.Step(50, 0.1f);
        Assert.Null(UIManager.Find<BattleEndWnd>());

        GuideManager.Instance.SetIsGuiding(false);
        battle.Finish();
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
        game.Change(player =>
        {
            var team = JsonValue.Array((int[])[player[LocalServer.Roster.Heroes][0].GetInt("heroId")]);
            player.Tell(NetCall.ON_LOAD_RECOMMEND_EMBATTLE, JsonValue.Array(
                new JsonValue { ["playerName"] = "A", ["embattle"] = team }, new JsonValue { ["playerName"] = "B", ["embattle"] = team }));
        });
        game.Settle();
        game.Press("StoryEmbattleRecommendPanel/hotList/0/likeBtn");
        game.Press("StoryEmbattleRecommendPanel/hotList/1/likeBtn");
        Assert.Single(game.Server.Faults.Heard(NetProtocol.ON_LIKE_RECOMMEND_EMBATTLE));
        Assert.True(game.Player.Sees(LanguageTool.GetText("line_up_liked")));
    }

    /// <summary>A guide leads into a battle straight from the town.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALevelsLastVictoryLeadsHomeToTheQuestsRewardAndOnePressBackToTheRoad(bool isGuided)
    {
        var battle = new BattleDriver(game.Enter(before: ["pass 1 1"]));
        _ = isGuided ? battle.Arrive(() => Story.EnterBattle(Story.GetWaveById(110103)!)) : battle.Enter(110103);
        Win(battle);
        Assert.True(TaskManager.Instance.IsMainQuestDone());
        var quest = TaskManager.Instance.GetCurMainLineTaskId();
        var golden = Assert.Single(Golden());
        Assert.Equal("mainLineBackBtn", golden.Object.Name);
        // Where the next battle stands otherwise.
        Assert.Same(golden, Interface.Find($"{Result}/btnGrid")!.All<Button>().MaxBy(button => button.Transform.Position.X));
        game.Player.Click($"{Result}/mainLineBackBtn");
        game.AwaitScene();
        game.App.Until(() => TaskManager.Instance.GetCurMainLineTaskId() != quest, 30);
        game.App.Until(static () => TestGame.IsPrizeTold);
        var shownAt = Clock.Real;
        game.App.Until(static () => !TestGame.IsPrizeTold);
        Assert.InRange(Clock.Real - shownAt, TimeToRead, 2 * TimeToRead);
        game.Settle();
        Assert.IsType<MainCtrl>(battle.Top);

        // The town's button always has the same look and leads to the map; just now the next level is open there.
        Assert.Equal("Adventure", game.Player.Text("MainMenuPanel/demonMonsterBtn/caption"));
        Assert.Equal("Level 1-2", game.Player.Text("MainMenuPanel/demonMonsterBtn/chapterLab"));
        game.Press("MainMenuPanel/demonMonsterBtn");
        battle.GoBy("StoryWaveChoosePanel/fightBtn");
        Assert.Equal(110201, Story.battleStoryChapterWaveEntity!.Key);
    }

    [Fact]
    public void TheEndOfARoadIsCelebratedAndLeadsToTheMapOfTheNextOne()
    {
        const int LastLevel = 1110;
        game.Enter(before: ["level 8", "pass 1 9"]);
        var waves = Story.Rows.WavesOf(LastLevel);
        foreach (var wave in waves.SkipLast(1))
            game.Ask(NetProtocol.ON_SERVER_BATTLE_CHECK, new() { ["console"] = 1, ["parentId"] = LastLevel, ["id"] = wave.Id });
        var battle = new BattleDriver(game).Enter(waves[^1].Key).Fill().Start();
        battle.State.agentManager.DecideWith(remainHp: 100);
        battle.Finish(closePopups: false);
        battle.RunUntil(() => battle.Top is NewHeroPanelCtrl);
        game.Settle();
        game.Player.Click("NewHeroPanel/maskBg");
        battle.RunUntil(() => battle.Top is RoadWonCtrl);
        Assert.Equal("The Drum Road", game.Player.Text("RoadWonPanel/nextCard/caption"));
        battle.Finish();
        var golden = Assert.Single(Golden());
        Assert.Equal("Next Road", golden.Text);
        game.Player.Click(golden.Object);
        game.AwaitScene();
        game.Settle();
        Assert.IsType<StoryMapController>(battle.Top);
        Assert.Contains("Lv.9", game.Player.Texts("StoryMapPanel"));
    }

    [Fact]
    public void WithinALevelTheNextBattleComesBeforeAReward()
    {
        var battle = new BattleDriver(game.Enter(before: ["pass 1 1"])).Enter(110201);
        Win(battle);
        Assert.True(game.Player.Sees(LanguageTool.GetText("main_line_complete_tip")));
        var golden = Assert.Single(Golden());
        Assert.Equal("goOnBtn", golden.Object.Name);
        Assert.True(golden.Transform.Position.X > Interface.Find($"{Result}/mainLineBackBtn")!.Transform.Position.X);
    }

    /// <summary>
    /// With a reward or without, with a next battle or without, after a defeat, after a duel: a hand that presses there goes on, and then
    /// starts the fight.
    /// </summary>
    [Fact]
    public void AfterEachBattleTheWayOnLiesUnderTheSameHand()
    {
        HashSet<(Vector2 Middle, Vector2 Size)> places = [];
        var battle = new BattleDriver(game.Enter(before: ["level 20", "pass 1 1"])).Enter(110201);
        Win(battle);
        Note("goOnBtn", Result);
        battle.Next().Fill().Start().State.agentManager.DecideWith(0);
        battle.Finish();
        Note("quitGameBtn", Result);
        battle.Leave();
        Win(battle.Enter(110103));
        Note("mainLineBackBtn", Result);
        game.Press($"{Result}/mainLineBackBtn");
        game.AwaitScene();
        game.CloseDownTo<MainCtrl>();
        game.Console("setMainlineId 60");
        Win(battle.Enter(110103));
        Note("quitGameBtn", Result);
        battle.Leave();
        game.Console("camp 10110101 300");
        game.AwaitScene();
        PvpScheduler.Instance!.View.OnEndGame();
        game.Settle();
        Note("closeBtn", "PvpBattleResultPanel");

        var (middle, _) = Assert.Single(places);
        game.Press("PvpBattleResultPanel/buttons/closeBtn");
        game.AwaitScene();
        battle.Enter(110202);
        Assert.True(Interface.Find($"{Hud}/startBtn")!.Get<HitBox>()!.Covers(middle));

        void Note(string name, string result)
        {
            var last = Interface.Find(result)!.All<Button>().Where(static button => button.ActiveAndEnabled)
                .MaxBy(static button => button.Transform.Position.X)!;
            Assert.Equal(name, last.Object.Name);
            places.Add((last.Transform.Position.AsVector2(), last.Size));
        }
    }

    /// <summary>A newcomer is called home after each level. Later the next battle is golden, whatever waits there.</summary>
    [Theory]
    [InlineData(110303, "mainLineBackBtn", "level 10", "pass 1 3", "setMainlineId 5")]
    [InlineData(210903, "goOnBtn", "level 30", "pass 2 9", "setMainlineId 35")]
    public void WhoeverGoesOnAfterALevelFindsTheNextBattleInItsPlace(int lastOfLevel, string golden, params string[] before)
    {
        WinForAQuest(lastOfLevel, before);
        Assert.Equal(golden, Assert.Single(Golden()).Object.Name);
        Assert.Equal("goOnBtn", Interface.Find($"{Result}/btnGrid")!.Children[^1].Name);
        Assert.True(Interface.Find($"{Result}/goOnBtn")!.Active);
    }

    [Fact]
    public void WhoeverComesHomeForAllThatHisQuestsPayGoesOnWhereHeWas()
    {
        WinForAQuest(210901, "level 30", "pass 2 8", "setMainlineId 35");
        TakeTheReward();
        Await<StoryWaveChooseController>();
        Assert.False(TaskManager.Instance.IsMainQuestDone());
        game.Press("StoryWaveChoosePanel/fightBtn");
        Assert.Equal(210902, Story.battleStoryChapterWaveEntity!.Key);
    }

    /// <summary>At the end of a road the quest pays much, and a pack of the new level shows itself.</summary>
    [Fact]
    public void WhoeverIsPaidForHisQuestGoesOnWhereHeWasOnceHeHasSeenAllThatOpensByItself()
    {
        WinForAQuest(210101, "level 10", "pass 1 10", "setMainlineId 30");
        GotoFucManager.Instance.EnqueueForTown(static () => PrivilegeGiftCtrl.Create());
        TakeTheReward();
        Await<RewardTip>().End();
        Await<PrivilegeGiftCtrl>().End();
        Await<StoryWaveChooseController>();
    }

    [Theory]
    [InlineData("MainMenuPanel/growup/button")]
    [InlineData("MainMenuPanel/taskBtn")]
    [InlineData("MainMenuPanel/playerHeadGo")]
    public void WhoeverFindsSomethingElseToDoInTownStaysThere(string button)
    {
        WinForAQuest(210901, "level 30", "pass 2 8", "setMainlineId 35");
        TakeTheReward();
        game.App.Until(static () => TestGame.IsPrizeTold, Patience);
        game.Player.Click(button);
        game.Settle();
        game.CloseDownTo<MainCtrl>();
        game.Player.Click(Vector2.Zero);
        game.App.Step(60, .1f);
        Assert.True(UIManager.GetInstance().IsBasePanel());
    }

    /// <summary>Before he is paid, or while that is shown.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverHasStruckEscapeInTownIsLedNowhere(bool isPaid)
    {
        WinForAQuest(210901, "level 30", "pass 2 8", "setMainlineId 35");
        TakeTheReward();
        if (isPaid)
            game.App.Until(static () => TestGame.IsPrizeTold, Patience);
        Assert.False(UIManager.GetInstance().GoBack());
        game.App.Step(100, .1f);
        Assert.False(TaskManager.Instance.IsMainQuestDone());
        Assert.True(UIManager.GetInstance().IsBasePanel());
    }

    [Fact]
    public void WhoeverIsRefusedHisRewardStaysWithIt()
    {
        WinForAQuest(210901, "level 30", "pass 2 8", "setMainlineId 35");
        game.Server.Faults.AnswerWithStatus(NetProtocol.GET_MAIN_LINE_TASK_REWARD, Refused.NotOpen);
        TakeTheReward();
        game.App.Until(() => game.Server.Faults.Heard(NetProtocol.GET_MAIN_LINE_TASK_REWARD).Count > 0, Patience);
        game.AwaitReplies();
        game.App.Step(60, .1f);
        Assert.True(UIManager.GetInstance().IsBasePanel());
    }

    private void WinForAQuest(int wave, params string[] before)
    {
        Win(new BattleDriver(game.Enter(before: before)).Enter(wave));
        Assert.True(TaskManager.Instance.IsMainQuestDone());
    }

    private void TakeTheReward()
    {
        game.Player.Click($"{Result}/mainLineBackBtn");
        game.AwaitScene();
    }

    private T Await<T>() where T : UIComponent
    {
        game.App.Until(static () => UIManager.GetInstance().PeakUIComponent() is T, Patience);
        game.Settle();
        return UIManager.Find<T>()!;
    }

    /// <summary>Before the way in, at the start, and after the victory that leads there.</summary>
    [Fact]
    public void ABossWhoIsFreeUntilHeIsBeatenSaysSoAtEachButton()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 30", "pass 2 4"])).Enter(210501);
        Assert.Equal("6", Price($"{Hud}/startBtn"));
        Win(battle);
        Assert.Equal("6", Price($"{Result}/btnGrid/restartBtn"));
        Win(battle.Next());
        Assert.Equal("Free", Price($"{Result}/btnGrid/goOnBtn"));
        battle.Next();
        Assert.Equal("Free", Price($"{Hud}/startBtn"));

        static string Price(string button) => Interface.Find(button)!.Get<PriceButton>()!.Price;
    }

    private static void Win(BattleDriver battle)
    {
        battle.Fill().Start();
        battle.State.agentManager.DecideWith(remainHp: 100);
        Assert.True(battle.Finish() > 0);
    }

    [Fact]
    public void WhoeverStepsBackInTheQuietBeforeTheResultStillGetsIt()
    {
        var battle = Begin();
        battle.State.agentManager.DecideWith(50);
        Lasting<Main>.Instance.Enabled = true;
        game.App.Step(4, 0.1f);
        game.Player.Strike(Key.Escape);
        battle.Finish();
        battle.Leave();
        AssertBackInTheChooser();
    }

    [Theory]
    [InlineData(0.6f, 2)]
    [InlineData(0.1f, 1)]
    public void AHurtLordEarnsFewerStarsAndAdvice(float health, int stars)
    {
        var battle = Begin();
        battle.State.agentManager.mainHeroAgent!.curHp *= health;
        Assert.Equal(stars, battle.Finish(closePopups: false));
        battle.RunUntil(() => battle.Top is UnFullstarPanel);
        Assert.True(game.Player.Sees($"kept {health * 100:0}% health"));
        Assert.Equal(stars, Interface.Find($"{Result}/starRow")!.All<Sprite>().Count(star => star.SpriteName == "star_lit"));
        // The advice stands beside the victory, not on it.
        var edge = Interface.Find("UnFullstarPanel/window")!.Get<Widget>()!.Corners[2].X;
        Assert.All([Sight("victory"), Sight("starRow")], sight => Assert.True(edge < sight));

        // Whoever has closed it unread asks the stars.
        game.Settle();
        game.Press("UnFullstarPanel/window/close");
        game.Settle();
        game.Player.Click($"{Result}/starRow/starPress");
        Assert.IsType<UnFullstarPanel>(battle.Top);

        static float Sight(string name) => Interface.Find($"{Result}/{name}")!.All<Sprite>().Min(sprite => sprite.Corners[0].X);
    }

    /// <summary>Nobody is told to bring magic against a stray that resists it as much.</summary>
    [Theory]
    [InlineData(Muddle, "")]
    [InlineData(100018, "Resists magic damage")]
    [InlineData(100020, "Resists all damage alike")]
    [InlineData(100023, "Resists physical damage")]
    public void ACardSaysWhatAStrayIsArmouredAgainst(int stray, string armour)
    {
        game.Enter();
        NewMonsterTipPanel.Create(MonsterManager.Instance.GetMonsterConfigById(stray)!, static () => { });
        game.Settle();
        Assert.Equal(armour, Interface.Find("NewMonsterTipPanel")!.All<Label>().First(label => label.Object.Name == "armourLab").Text);
    }

    /// <summary>
    /// Whoever had nothing to cast at could not have played better, however long his skills were ready. He reads what the battle asks for.
    /// </summary>
    /// <param name="ready">When the heroes have a skill ready.</param>
    [Theory]
    [InlineData("always", "skill waited too long: 4 strays walked by")]
    [InlineData("with nobody in reach", OwnTip)]
    [InlineData("never", OwnTip)]
    [InlineData("always, in the automatic battle", "Cast the skills yourself")]
    public void AMissingStarTellsWhoGotPastAndWhatWasLeftUndone(string ready, string advice)
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill().Start();
        var fighters = battle.State.agentManager;
        battle.State.injuryRatio = 0;
        fighters.mainHeroAgent!.curHp /= 2;
        battle.RunUntil(() =>
        {
            foreach (var hero in fighters.agentHeroList.OfType<AgentHero>())
                hero.InitAnger(ready == "never" || (ready == "with nobody in reach" && IsSomebodyNear(hero)) ? 0 : hero.GreatestAnger);
            return fighters.Arrived.Count(stray => stray.id == Muddle) == 3;
        });
        battle.State.selfmotionBattle = ready.EndsWith("automatic battle");
        fighters.Decide();
        battle.Finish(closePopups: false);
        battle.RunUntil(() => battle.Top is UnFullstarPanel);
        Assert.True(game.Player.Sees("Got past you: 3 × Muddle"));
        Assert.Contains(advice, game.Player.Text("UnFullstarPanel/tipLab"));
        // Whoever only had to play otherwise isn't sent away to grow.
        game.App.Step(3);
        Assert.Equal(advice == OwnTip, Interface.Find("UnFullstarPanel/list")!.All<FullStarItem>().Any());

        bool IsSomebodyNear(AgentHero hero) => fighters.agentMonsterList.Exists(stray =>
            Vector3.Distance(stray.Position, hero.Position) < hero.Controller.specailSkill!.AttackRange + 2);
    }

    /// <summary>Whoever tries again need not remember what he was told, whichever way he comes back.</summary>
    [Fact]
    public void TheAdviceAfterAMissingStarStandsAboveTheNextTryUntilAllAreWon()
    {
        const string again = $"{Result}/winWnd/restartBtn";
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110702).Fill();
        var own = Tip();
        battle.Start().State.selfmotionBattle = true;
        battle.State.agentManager.DecideWith(remainHp: 60);
        battle.Finish();
        var advice = Advice();
        Assert.StartsWith("Cast the skills yourself", advice);
        battle.GoBy(again);
        Assert.Equal(advice, Tip());
        battle.State.OnQuitGame();
        game.AwaitScene();
        battle.Enter(110101);
        Assert.NotEqual(advice, Tip());
        battle.State.OnQuitGame();
        game.AwaitScene();
        battle.Enter(110702);
        Assert.Equal(advice, Tip());

        Win(battle);
        battle.GoBy(again);
        Assert.Equal(own, Tip());

        string Tip() => game.Player.Text("FightWnd/ruleLab");
    }

    private static void Cast(AgentHero hero) => hero.CountCast(hero.Controller.specailSkill!, inReach: []);

    private string Advice()
    {
        var panel = UnFullstarPanel.Create(2);
        game.Settle();
        var advice = game.Player.Text("UnFullstarPanel/tipLab");
        panel.CloseImmediately();
        return advice;
    }

    /// <summary>Nor does it matter that a small skill grows into a great one.</summary>
    [Theory]
    [InlineData("the advice is to keep skills", 110201, true, false)]
    [InlineData("they are kept to the end", 110201, false, true)]
    [InlineData("the advice is to cast at once", 111001, true, true)]
    [InlineData("they wait for the great ones", 111001, true, false, 0.9f)]
    public void NobodyIsBlamedForWaitingWhoWasToldToOrWhoLostNothingByIt(
        string why, int key, bool areCast, bool isBlamed, float ready = 1)
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(key).Fill().Start();
        var fighters = battle.State.agentManager;
        var heroes = fighters.agentHeroList.ConvertAll(static hero => (AgentHero)hero);
        battle.State.injuryRatio = 0;
        battle.RunUntil(() =>
        {
            heroes.ForEach(hero => hero.InitAnger(hero.GreatestAnger * ready));
            fighters.mainHeroAgent!.curHp = fighters.mainHeroAgent.GetMaxHp();
            return heroes.Sum(static hero => hero.Chances) > 9;
        });
        foreach (var hero in heroes)
        {
            Cast(hero);
            hero.InitAnger(areCast ? 0 : hero.CurAnger);
        }
        fighters.DecideWith(0);
        battle.Finish();
        Assert.True(isBlamed == game.Player.Sees("waited too long"), why);
    }

    [Fact]
    public void AfterAnOldBattleTheNextIsOneThatLacksAStar()
    {
        game.Enter(before: ["level 10", "pass 1 1"]);
        game.Change(player => Story.Rows.WavesOf(1102).ToList()
            .ForEach(wave => LocalServer.StoryProgress.Win(player, wave, wave.Id == 4 ? 2 : 3)));
        game.AwaitReplies();
        var battle = new BattleDriver(game).Enter(110201).Fill().Start();
        battle.State.agentManager.Decide();
        battle.Finish();
        battle.Next().Fill().Start();
        Assert.StartsWith("1-2-4", battle.State.plan.Title);

        // The level has nothing more to win.
        battle.State.agentManager.Decide();
        battle.Finish();
        battle.Next();
        Assert.StartsWith("1-3-1", battle.State.plan.Title);
        game.Player.Click("FightWnd/quitBattleBtn");
        game.Settle();
        Assert.Contains("1-3", game.Player.Text("StoryWaveChoosePanel/chapterTitle"));
    }

    /// <summary>Whoever has swept it away would only read that there.</summary>
    [Fact]
    public void NoVictoryLeadsToABattleThatTheDayAllowsNoMore()
    {
        game.Enter(before: ["level 10", "pass 1 4"]);
        game.Change(player =>
        {
            foreach (var wave in Story.Rows.WavesOf(1102).Where(wave => wave.Id is 2 or > 3))
                LocalServer.StoryFightCounts.Use(player, wave, wave.FightCount);
        });
        var battle = new BattleDriver(game).Enter(110201);
        Win(battle);
        battle.Next();
        Assert.StartsWith("1-2-3", battle.State.plan.Title);
        Win(battle);
        Assert.False(Interface.Find($"{Result}/goOnBtn")!.Active);
    }

    /// <summary>More stamina can be had at once, but no ticket.</summary>
    [Theory]
    [InlineData(KnapsackType.Power, true)]
    [InlineData(KnapsackType.Sweep, false)]
    public void AVictoryLeadsOnlyToWhatThePlayerCanPay(int price, bool leadsOn)
    {
        const int Hard = 120101;
        var battle = new BattleDriver(game.Enter(advanced: true, "pass 6 10")).Enter(Hard).Fill();
        var needed = Story.GetWaveById(Hard)!.CostInfo.First(cost => cost.Type == price).Num;
        game.Change(player => player.Spend(price, player.Count(price) - needed));
        Win(battle);
        Assert.Equal(leadsOn, Interface.Find($"{Result}/goOnBtn")!.Active);
        Assert.Equal(leadsOn, Story.BattleAhead != null);
    }

    [Fact]
    public void ABossThatIsStillToBeBeatenLeadsOnWithoutTickets()
    {
        game.Enter(advanced: true, "pass 6 10");
        var hard = Story.Rows.Waves.Values.Where(wave => wave.GetDifficult() == 2).OrderBy(wave => wave.Key).ToList();
        var boss = hard.First(wave => wave.ImBoss());
        game.Change(player =>
        {
            foreach (var wave in hard.TakeWhile(wave => wave != boss))
                LocalServer.StoryProgress.Win(player, wave, 3);
            player.Spend(KnapsackType.Sweep, player.Count(KnapsackType.Sweep));
        });
        game.AwaitReplies();
        Assert.Equal(boss.Key, Story.BattleAhead?.Key);
    }

    [Theory]
    [InlineData("level 10", "pass 1 4", 110303)]
    [InlineData("level 8", "pass 1 10", 111003)]
    public void WhereTheNextLevelIsWonOrTooHighTheChestsWait(string level, string won, int last)
    {
        var battle = new BattleDriver(game.Enter(before: [level, won])).Enter(last).Fill().Start();
        battle.State.agentManager.Decide();
        battle.Finish();
        Assert.False(Interface.Find($"{Result}/goOnBtn")!.Active);
        Assert.Single(Golden());
        battle.Leave();
        AssertBackInTheChooser();
    }

    /// <summary>The last casts fall together with the page of the defeat, whose ways to grow lie where the heroes stood.</summary>
    [Theory]
    [InlineData(7, 0.4f)]
    [InlineData(4, 0.9f)]
    public void WhoeverGoesOnCastingAfterADefeatPressesNothingThere(int presses, float pause)
    {
        var battle = Begin();
        battle.State.agentManager.DecideWith(0);
        game.App.Until(() => UIManager.Find<BattleEndWnd>() is not null, 30);
        var result = UIManager.Find<BattleEndWnd>()!;
        var place = game.Player.PointOf($"{Result}/rolePromoteBtn");
        for (var press = 0; press < presses; press++)
        {
            game.Player.Click(place);
            game.App.Step(10, pause / 10);
        }
        Assert.Equal(result, battle.Top);
        Assert.False(result.IsRevealed);
        game.App.Step(10, 0.13f);
        Assert.True(result.IsRevealed);
    }

    [Fact]
    public void FromADefeatThreePressesInOnePlaceLeadIntoTheSameFight()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110102).Fill().Start();
        var lineUp = battle.LineUp;
        battle.State.agentManager.DecideWith(0);
        battle.Finish();
        var hand = game.Player.PointOf($"{Result}/loseWnd/quitGameBtn");
        game.Player.Click(hand);
        game.Settle();
        battle.Arrive(() => game.Player.Click(hand));
        Assert.Equal("1-1-2 His Brothers", battle.State.plan.Title);
        Assert.Equal(lineUp, battle.LineUp);
        game.Player.Click(hand);
        game.AwaitReplies();
        battle.RunUntil(() => battle.State.gameStart);
    }

    [Fact]
    public void TheAdviceTakesNoPressThatWasMeantForTheResultAndIsBackAfterWhatThatHasOpened()
    {
        var battle = Begin();
        battle.State.agentManager.mainHeroAgent!.curHp *= 0.6f;
        battle.Finish(closePopups: false);
        battle.RunUntil(() => battle.Top is UnFullstarPanel);
        var next = game.Player.PointOf($"{Result}/goOnBtn");

        foreach (var early in (Vector2[])[game.Player.PointOf("UnFullstarPanel/close"), next])
            game.Player.Click(early);
        game.App.Step(20, 0.1f);
        Assert.IsType<UnFullstarPanel>(battle.Top);
        game.Player.Click(new Vector2(640, 5));
        Assert.IsType<UnFullstarPanel>(battle.Top);

        game.Player.Click(game.Player.PointOf($"{Result}/battleStatisticsBtn"));
        Assert.IsType<BattleStatisticsController>(battle.Top);
        game.Settle();
        battle.Top!.GoBack();
        game.Settle();
        Assert.IsType<UnFullstarPanel>(battle.Top);

        game.Player.Click(game.Player.PointOf($"{Result}/likeBtn"));
        game.AwaitReplies();
        game.Settle();
        game.Player.Click(Interface.Find("StoryEmbattleRecommendPanel")!.Below<StoryEmbattleRecommendItem>()!.Object.Child("lookBtn")!);
        game.Settle();
        Assert.IsType<StoryEmbattleRecommendLookCtrl>(battle.Top);
        game.CloseDownTo<StoryEmbattleRecommendCtrl>();
        battle.Top!.GoBack();
        game.Settle();
        Assert.IsType<UnFullstarPanel>(battle.Top);

        battle.Arrive(() => game.Player.Click(next));
        Assert.IsType<FightWnd>(battle.Top);
    }

    [Fact]
    public void ABossWhoReachesTheLordHasWon()
    {
        var battle = new BattleDriver(game.Enter(before: "pass 1 1")).Enter(110103).Empty();
        battle.Place(battle.Row[0].agent.id, 0).Start();

        var share = 0f;
        battle.RunUntil(() =>
        {
            if (battle.State.agentManager.agentMonsterList.Find(stray => stray.id == battle.State.curStoryBossId) is { curHp: > 0 } boss)
                share = boss.curHp / boss.GetMaxHp();
            return !battle.State.gameStart;
        });
        Assert.Equal(0, battle.Finish());
        Assert.InRange(share, .01f, 1);
        Assert.True(game.Player.Sees($"Gatecrasher got through with {share * 100:0}% health left"));
    }

    /// <summary>A newcomer pulled his first skill onto one who had just fallen six times, and was told that nobody was there.</summary>
    [Fact]
    public void WhileTimeStandsAFallenStrayLooksFallen()
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill().Start();
        battle.RunUntil(() => Scenes.Find<StrayGoodbye>() is not null);
        Assert.Equal(1, Alpha());

        Clock.Scale = 0;
        game.App.Step(1, .05f);
        Assert.InRange(Alpha(), 0, .3f);

        Clock.Scale = 1;
        game.App.Step(1, .05f);
        Assert.Equal(1, Alpha());

        static float Alpha() => Scenes.Find<StrayGoodbye>()!.Object.Below<Model>()!.Alpha;
    }

    [Fact]
    public void LordPowerFromTheServerTakesEffectOnTheRoad()
    {
        var battle = new BattleDriver(game.Enter(before: ["lordPower 2 3"])).Enter(110101).Fill().Start();
        var agents = battle.State.agentManager;
        Assert.Equal(
            [(151, 11), (152, 3)],
            agents.mainHeroAgent!.skills.Where(skill => skill.SkillId > 150).Select(skill => (skill.SkillId, skill.Level)));

        // The second quality's skill at its third star: after 18 s, the pause between attacks is 8% shorter for 6 s.
        var hero = agents.GetHeroAgentForId(battle.LineUp.First(id => id != 0))!;
        var (pause, begun) = (hero.GetAttackSpeed(), Clock.Game);
        battle.RunUntil(() => hero.GetAttackSpeed() != pause || !battle.State.gameStart);
        Assert.Equal(18, Clock.Game - begun, 0.5);
        Assert.Equal(0.92, hero.GetAttackSpeed() / pause, 0.001);
        battle.RunUntil(() => hero.GetAttackSpeed() == pause || !battle.State.gameStart);
        Assert.Equal(24, Clock.Game - begun, 0.5);
    }

    [Fact]
    public void ADefeatLeadsBackToTheChooserOrToTheHeroes()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 9"])).Enter(111001).Empty();
        Assert.Equal(0, battle.Place(battle.Row[0].agent.id, 0).Start().Finish());
        Assert.False(Story.IsPassId(111001));
        Assert.True(game.Player.Sees("waited too long"));
        // Who casts by himself still keeps what reaches nobody: beside the gate all have gone by in the end.
        battle.Leave();
        AssertBackInTheChooser();
        battle.Enter().Move(0, 1).Start().Automatic();
        var (fighters, lord) = (battle.State.agentManager, battle.State.agentManager.mainHeroAgent!);
        var hero = fighters.agentHeroList.Cast<AgentHero>().Single();
        lord.curHp *= 10;
        battle.RunUntil(() => GameMgr.Instance!.Progress >= 1
            && fighters.agentMonsterList.TrueForAll(stray => Vector3.Distance(stray.Position, hero.Position) > 6));
        hero.SetAnger(hero.skillAnger, killEnemy: false);
        lord.curHp = 1;
        Assert.Equal(0, battle.Finish());
        Assert.True(hero.CanUseSpecialSkill());
        Assert.False(game.Player.Sees("waited too long"));
        var left = 0;
        WQMsgDispatcher.RegisterMsg(SceneEvent.BATTLE_FINISH_ENTER, _ => left++);
        game.Player.Click($"{Result}/rolePromoteBtn");
        game.Settle();
        Assert.Equal(1, left);
        // He who has fought can be raised, and stands before the others.
        Assert.Equal(hero.id, Assert.IsType<HeroDetailPanelCtrl>(battle.Top).mInfo?.heroId);
        game.CloseDownTo<HeroListPanelCtrl>();
        Assert.IsType<HeroListPanelCtrl>(battle.Top).BackEnd();
        game.Settle();
        AssertBackInTheChooser();
    }

    /// <summary>Somebody stronger at home, whose gear could be raised just as well, has nothing to do with it.</summary>
    [Fact]
    public void AfterADefeatTheSmithyBeginsWithWhoeverHasFought()
    {
        const int PlainGloves = 20161, FineGloves = 20261;
        game.Enter(before:
            ["level 10", "pass 1 9", "give 70001 1", "give 10001 5000", $"give {PlainGloves} 1", $"give {FineGloves} 1"]);
        var heroes = HeroManager.Instance.GetHeroInfoList().OrderBy(static hero => hero.battleSword).ToList();
        var (fighter, other) = (heroes[0].heroId, heroes[^1].heroId);
        var gear = EquipManager.Instance;
        foreach (var (hero, gloves) in new[] { (fighter, PlainGloves), (other, FineGloves) })
            game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = hero, ["equipId"] = gear.GetEquipUuidOfEquipId(gloves, 0) });
        new BattleDriver(game).Enter(111001).Empty().Place(fighter, 0).Start().Finish();

        game.Press($"{Result}/intensifyEquipBtn");
        var hearth = Interface.Find("SmithyPanel")!.Below<SmithyStrengThenCtrl>()!;
        Assert.Contains(GameUtil.GetItemNameById(PlainGloves), hearth.Object.All<Label>().Select(static label => label.Text));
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
        Assert.Equal("Fight Again", game.Player.Text($"{Result}/loseWnd/quitGameBtn"));
        battle.GoBy($"{Result}/loseWnd/quitGameBtn").Fill().Start();
        Assert.Equal(110201, Story.GetCurStoryChapterWaveId());

        game.Change(player => player.Spend(KnapsackType.Power, player.Count(KnapsackType.Power)));
        battle.State.agentManager.DecideWith(0);
        battle.Finish();
        battle.Leave();
        AssertBackInTheChooser();
    }

    /// <summary>
    /// What is still closed, or finished, or too dear for him is no advice. Whoever can do nothing reads at his heroes what they need.
    /// </summary>
    [Theory]
    [InlineData(3, "HeroList")]
    [InlineData(3, "SummonAltar", "give 10012 1")]
    [InlineData(8, "DailyTask HeroList", "give 10003 9000")]
    [InlineData(8, "DailyTask HeroList Smithy", "give 10001 900", "give 65011 9")]
    [InlineData(9, "DailyTask HeroList Smithy SummonAltar MainSkill", "give 10001 900", "give 65011 9", "give 10012 1")]
    [InlineData(32, "DailyTask HeroList", "give 10003 9000")]
    public void ADefeatOffersOnlyWhatHelpsNowAndTheMostUsefulFirst(int level, string offered, params string[] means)
    {
        game.Enter(before: [$"level {level}", "give 20131 1"]);
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new()
        {
            ["heroId"] = HeroManager.Instance.GetHeroInfoList()[0].heroId,
            ["equipId"] = EquipManager.Instance.GetEquipUuidOfEquipId(20131, 0),
        });
        game.Change(static player =>
        {
            foreach (var item in player[LocalServer.Inventory.Items].Select(static item => item.GetInt("type")).ToList())
                player.Spend(item, item == KnapsackType.PlayerExp ? 0 : player.Count(item));
            // Gear and relics may still be drawn for nothing: that brings no hero.
            var altars = player[LocalServer.Altars.States];
            foreach (var altar in altars.Where(static altar => altar.GetInt("id") <= (int)CallAltarType.DiamondCall))
                altar["usedFreeCount"] = 9;
        });
        foreach (var line in means)
            game.Console(line);
        var ways = TestTemplate.Sheet("""<Use template="WaysToGrow" name="ways"/>""").Below<WaysToGrow>()!;
        ways.Init([], isStruck: true);
        Assert.Equal(offered, string.Join(' ', ways.Object.All<WayToGrow>().OrderBy(static way => way.Transform.Position.X)
            .Select(static way => way.Function)));
    }

    /// <summary>The guest's milestone was never free.</summary>
    [Fact]
    public void ADefeatCountsTheMilestonesThatThePlayerLeftEmpty()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110205).Empty();
        battle.Place(battle.Row[0].agent.id, 0).Start().State.agentManager.DecideWith(0);
        battle.Finish();
        Assert.True(game.Player.Sees(LanguageTool.GetText("battle_lose_empty", battle.LineUp.Count - 2)));
    }

    /// <summary>Yarrow joins by this victory: he could not have stood there.</summary>
    [Fact]
    public void AMissingStarIsNotBlamedOnAMilestoneThatThePlayerCouldNotFill()
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101);
        Win(battle);
        battle.Next().Fill().Start();
        var heroes = HeroManager.Instance.GetHeroInfoList().Count;
        battle.State.agentManager.DecideWith(remainHp: 60);
        Assert.Equal(2, battle.Finish());
        Assert.True(HeroManager.Instance.GetHeroInfoList().Count > heroes && battle.LineUp.Count > heroes);
        UnFullstarPanel.Create(2);
        Assert.DoesNotContain("stood empty", game.Player.Text("UnFullstarPanel/tipLab"));
    }

    /// <summary>Whoever keeps his skills for the boss does as he is advised, until the boss is there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADefeatByABossTellsOfSkillsThatLayReadyOnlyOnceHeWasInReach(bool hasCome)
    {
        const int KiteFlyer = 110403;
        var battle = KeepSkills(KiteFlyer, fighters => hasCome
            ? fighters.agentHeroList.Sum(static hero => ((AgentHero)hero).Chances) > 9 : fighters.agentMonsterList.Count > 0);
        battle.State.agentManager.DecideWith(0);
        battle.Finish();
        Assert.Equal(hasCome, game.Player.Sees("waited too long"));
    }

    /// <summary>Fights with every skill golden and none cast, while nobody is hurt.</summary>
    private BattleDriver KeepSkills(int wave, Func<AgentManager, bool> until)
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(wave).Fill().Start();
        var fighters = battle.State.agentManager;
        battle.State.injuryRatio = 0;
        battle.RunUntil(() =>
        {
            foreach (var hero in fighters.agentHeroList.Cast<AgentHero>())
                hero.InitAnger(hero.GreatestAnger);
            fighters.mainHeroAgent!.curHp = fighters.mainHeroAgent.GetMaxHp();
            return until(fighters);
        });
        return battle;
    }

    /// <summary>Whoever was told to keep his skills for the last crowd does well to wait, until it is there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SkillsThatWereToBeKeptHaveWaitedTooLongOnceThoseHaveComeForWhomTheyWere(bool haveCome)
    {
        const int RoundAndRound = 110302, Lids = 100041;
        var battle = KeepSkills(RoundAndRound, fighters => haveCome
            ? fighters.Arrived.Count(static stray => stray.id == Lids) > 3 : fighters.Arrived.Count > 0);
        // What was spent at the very end has helped nobody.
        battle.State.agentManager.agentHeroList.ForEach(static hero => ((AgentHero)hero).InitAnger(0));
        Assert.Equal(haveCome, Advice().Contains("waited too long"));
    }

    /// <summary>General advice doesn't say what went wrong this time.</summary>
    [Theory]
    [InlineData("2 of the 3 skills that struck The Cat did nothing", 3, 2)]
    [InlineData("The Cat got 20% of its health back", 3, 0, 0.2f)]
    [InlineData("Only 1 of your 9 skills struck The Cat", 1, 1, 0.2f, 8)]
    [InlineData("Auto keeps no skills for The Cat", 1, 1, 0.2f, 8, true)]
    [InlineData("Joss strikes every stray", 3, 0)]
    public void ADefeatSaysWhatTheBossHasMadeOfThePlayersSkills(
        string told, int struck, int vain, float mended = 0, int elsewhere = 0, bool isAuto = false)
    {
        const int TheCat = 100129;
        var battle = Begin();
        var fighters = battle.State.agentManager;
        var hero = (AgentHero)fighters.agentHeroList[0];
        var road = MonsterManager.Instance.GetBattleMap(battle.State.plan.MapName)!.PathIds[0];
        var cat = AgentMonster.Of(TheCat, road, default, hpRatio: 9)!;
        GameMgr.Instance!.CreatObj(cat);
        for (var cast = 0; cast < elsewhere; cast++)
            Cast(hero);
        for (var cast = 0; cast < struck; cast++)
        {
            Cast(hero);
            cat.isOpenShield = cast < vain;
            new AttackHit([cat.gpid], 1, hero.SkillOf(BaseEntity.Types.SkillTypeEnum.TowerSmallSkill), hero.gpid).Fire();
        }
        cat.curHp = cat.GetMaxHp() / 2;
        cat.SetCure(mended * cat.GetMaxHp());
        battle.State.selfmotionBattle = isAuto;
        fighters.mainHeroAgent!.SetAttackGpid(cat.gpid);
        fighters.DecideWith(0);
        battle.Finish();
        Assert.StartsWith(told, game.Player.Text($"{Result}/loseWnd/adviceLab"));
    }

    /// <summary>A crowd that runs takes him all his health within a second, so it must be seen coming.</summary>
    [Fact]
    public void TheEdgesTurnRedBeforeACrowdGetsThroughAndNotForASingleStray()
    {
        var battle = Begin();
        var (fighters, edges) = (battle.State.agentManager, Interface.Find($"{Hud}/mainHeroDyingTex")!);
        var lord = fighters.mainHeroAgent!;
        battle.State.injuryRatio = 0.01f;
        battle.RunUntil(() =>
            fighters.agentMonsterList is [{ id: Muddle, agentController: AgentMonsterController { IsAtTheDoor: true } }, ..]);
        Assert.False(edges.Active);
        lord.curHp = lord.GetMaxHp() * 0.31f;
        game.App.Step();
        Assert.True(edges.Active && lord.agentController!.agentAnimator.Suffers);
        lord.curHp = lord.GetMaxHp();
        game.App.Step();
        Assert.False(edges.Active || lord.agentController.agentAnimator.Suffers);
        // Great harm is told of however well he is, and his bars still say that he is well.
        fighters.agentMonsterList[0].IncAttack(0.35f * lord.GetMaxHp());
        game.App.Step();
        Assert.True(edges.Active);
        Assert.Equal([Hue.Jade, Hue.Jade], [edges.Parent!.Below<Progress>()!.Hue, ((HpBar)lord.agentController!.hpBar!).hpBar.Hue]);
    }

    /// <summary>Above the line-up, and again after a defeat.</summary>
    [Fact]
    public void EveryAdviceFitsOnTheOneLineThatItHas()
    {
        var battle = Begin();
        battle.State.agentManager.DecideWith(0);
        battle.Finish();
        var advice = Story.Rows.Waves.Keys.Select(static key => LanguageManager.GetInstance().FindText($"chapter_wave_{key}_advice"))
            .Concat(Enumerable.Range(1, 9).Select(static trial => LanguageManager.GetInstance().FindText($"trial_story_hint_{trial}")))
            .Concat(((string[])["vain", "mended", "elsewhere", "auto"]).Select(static what =>
                LanguageTool.GetText($"battle_lose_{what}", "The Stopped Clock", 18, 26)))
            .OfType<string>().ToList();
        Assert.True(advice.Count > 50);
        foreach (var path in (string[])[$"{Hud}/ruleLab", $"{Result}/loseWnd/adviceLab"])
        {
            var label = Interface.Find(path)!.Get<Label>()!;
            Assert.All(advice, text =>
            {
                label.Text = text;
                Assert.True(!label.IsCut && label.TextSize.X <= label.Width && label.TextSize.Y <= label.Height, text);
            });
        }
    }

    [Fact]
    public void PauseStopsTimeAndGivesTheSpeedBackAndItsWaysOutLeaveNothing()
    {
        var battle = Begin();
        game.Player.Click($"{Hud}/speedBtn");
        game.Player.Click($"{Hud}/stopBtn");
        var now = Clock.Game;
        game.Settle();
        Assert.Equal(now, Clock.Game);
        game.Player.Click("SettingWnd/stopBtn");
        Assert.Equal((1.5f, false), (battle.State.timeScale, battle.State.TimeStop()));

        game.Settle();
        game.Player.Click($"{Hud}/stopBtn");
        game.Press("SettingWnd/resetBtn");
        Assert.True(game.Player.Sees("you lose what it has cost: Stamina x6."));
        battle.GoBy("ConfirmDlgTwo/confirmBtn");
        Assert.Equal((1f, false), (Clock.Scale, battle.State.gameStart));
        battle.Start().Automatic().RunUntil(() => battle.State.KillCount > 2);
        game.Player.Click($"{Hud}/stopBtn");
        game.Press("SettingWnd/quitBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        AssertBackInTheChooser();
        game.Player.Click("StoryWaveChoosePanel/close");
        game.App.Until(() => battle.Top is MainCtrl or StoryMapController, 30);
    }

    [Fact]
    public void EachFightBeginsAtItsUsualSpeedAndByHand()
    {
        var battle = Begin().Automatic();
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
        Strike(Key.Space);
        Assert.IsType<MonsterInfoCtrl>(battle.Top).BackEnd();
        game.Settle();
        Assert.Equal(0, Clock.Scale);
        Strike(Key.Space);
        Assert.IsType<FightWnd>(battle.Top);
        Assert.NotEqual(0, Clock.Scale);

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
        Assert.Equal((true, 0f, false), (JoystickBase.Current is not null, Clock.Scale, battle.State.selfmotionBattle));
    }

    [Fact]
    public void AHeroWhoIsDroppedBesideTheMilestonesSaysThatHeNeedsOneButNotInTheRow()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110205).Fill();
        var (lineUp, refusal) = (battle.LineUp, LanguageTool.GetText("battle_needs_base"));
        battle.TakeOff(0);
        Assert.False(game.Player.Sees(refusal));
        battle.Move(1, Camera.Main!.WorldToScreen(GameMgr.Instance!.Field.Paths[0][1]).AsVector2());
        Assert.True(game.Player.Sees(refusal));
        Assert.Equal([0, .. lineUp.Skip(1)], battle.LineUp);
    }

    [Fact]
    public void AGuestsMilestoneSaysWhoseItIs()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110205).Fill();
        var (kept, hero) = (battle.LineUp.Count - 1, battle.LineUp[0]);
        battle.Move(0, BattleDriver.PointOf(kept));
        Assert.True(game.Player.Sees(LanguageTool.GetText("battle_base_for_guest")));
        Assert.Equal(hero, battle.LineUp[0]);

        Assert.Equal(1, CountClocks());
        battle.Start();
        Assert.Equal(1, CountClocks());
    }

    private static int CountClocks() =>
        GameMgr.Instance!.Object.All<SceneSprite>().Count(static sign => sign.SpriteName == "sign_time");

    [Theory]
    [InlineData("victoryBtn", true)]
    [InlineData("defeatedBtn", false)]
    public void OnlyDevelopersCanEndABattleFromThePause(string button, bool isWin)
    {
        var battle = Begin();
        game.Player.Click($"{Hud}/stopBtn");
        Assert.False(Interface.Find($"SettingWnd/{button}")!.ActiveInTree);
        game.CloseDownTo<FightWnd>();

        DeveloperConsole.Allow();
        game.Player.Click($"{Hud}/stopBtn");
        game.Settle();
        game.Player.Click($"SettingWnd/{button}");

        Assert.Equal(isWin, battle.Finish() > 0);
        Assert.Equal(1, Clock.Scale);
    }

    [Theory]
    [InlineData(100, "Jump")]
    [InlineData(0, "Grief")]
    public void BeforeTheResultTheHeroesAreGladOfAVictoryAndHangTheirHeadsInADefeat(int remainHp, string mood)
    {
        var battle = Begin();
        battle.State.agentManager.DecideWith(remainHp);
        game.App.Step(2, 0.1f);
        AssertMood();
        battle.Finish();
        AssertMood();

        void AssertMood() => Assert.All(battle.State.agentManager.agentHeroList,
            hero => Assert.Equal(mood, hero.agentController!.agentAnimator.State));
    }

    [Fact]
    public void TheLastFallIsSeenSlowlyAndNearerBeforeTheResult()
    {
        var (battle, nearest) = (Begin(), 1f);
        battle.RunUntil(() => Clock.Scale < 1);
        Assert.True(battle.State.agentManager.IsRoadFree);
        battle.EachFrame = () => nearest = MathF.Max(nearest, Camera.Main!.Zoom);
        battle.Finish(closePopups: false);
        Assert.True(nearest > 1.3f);
        Assert.Equal((1f, 1f), (Clock.Scale, Camera.Main!.Zoom));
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
        game.Player.Strike(Key.Escape);
        game.Settle();
        Assert.IsType<FightWnd>(battle.Top);
        Assert.False(battle.State.TimeStop());
    }

    [Fact]
    public void OnEveryMapThePictureShowsGatesBasesHeroesAndTheLord()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill();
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
        var before = FightWnd.Instance;
        game.Player.Click($"{Result}/goOnBtn");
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
        game.App.Until(() => SVSceneManager.GetInstance().IsLoadingScene(), 30);
        game.App.Until(() =>
        {
            game.Player.Strike(Key.Escape);
            return FightWnd.Instance is { } next && next != before;
        }, 30);
        Assert.IsType<FightWnd>(battle.Top);
    }

    [Fact]
    public void TheFightWaitsUntilANewStrayHasBeenMetAndMeetsItOnce()
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill();
        game.Player.Click($"{Hud}/startBtn");
        game.AwaitReplies();
        game.App.Step(100, .1f);
        Assert.IsType<NewMonsterTipPanel>(battle.Top);
        Assert.False(battle.State.gameStart);

        battle.Top.GoBack();
        battle.RunUntil(() => battle.State.gameStart);
        battle.State.agentManager.DecideWith(0);
        battle.Finish();
        battle.Leave();
        battle.Enter(110101).Fill();
        game.Player.Click($"{Hud}/startBtn");
        game.AwaitReplies();
        Assert.IsType<FightWnd>(battle.Top);
    }

    [Fact]
    public void WhoeverHasReadOfAStrayInTheLineUpIsNotHeldUpByIt()
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101).Fill();
        game.Press($"{Hud}/monseterBtn");
        battle.Top!.End();
        game.Settle();
        game.Press($"{Hud}/startBtn");
        Assert.Null(UIManager.Find<NewMonsterTipPanel>());
    }

    /// <summary>Three are in view when the list opens.</summary>
    [Fact]
    public void NobodyHasReadOfStraysFurtherDownBeforeTheListIsScrolledToThem()
    {
        game.Enter();
        int[] kinds = [Muddle, 100002, 100005, 100041, 100042, 100043, 100044];
        MonsterInfoCtrl.Create(kinds.Select(id => new StoryChapterWaveRoundEntity { MonsterId = id }), BattleType.PveInstance);
        game.Settle();
        Assert.Equal(3, Known());
        game.Player.Wheel("MonseterInfoPanel/grid", -20);
        game.Settle();
        Assert.InRange(Known(), 4, kinds.Length);

        static int Known() => Preferences.Get(RoleRecord.Name("straysMet_")).Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
    }

    [Fact]
    public void SpeedAndAutomaticBattleOpenWithTheirLevels()
    {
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
        game.Server.Faults.HangUp(NetProtocol.HEART);
        game.Ask(NetProtocol.HEART);
        game.Server.Faults.HangUp(NetProtocol.ON_SERVER_BATTLE_CHECK);
        Assert.Equal(3, battle.Finish());
        var paid = pay.Single(reward => reward.Type == KnapsackType.Coin).Num;
        Assert.Equal(coins + paid, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
    }

    [Fact]
    public void AServerThatRestartsInTheFightStillCountsIt()
    {
        var battle = Begin();
        game.Server.Restart();
        Assert.Equal(3, battle.Finish());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEndWithoutAVerdictLeadsOut(bool isRefused)
    {
        var battle = Begin();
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
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_SERVER_BATTLE_CHECK);
        battle.State.agentManager.Decide();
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

    /// <summary>He was free until he was beaten.</summary>
    [Fact]
    public void AVictoryOverABossNamesThePriceOfAnotherAndItFollowsTheBag()
    {
        game.Enter(before: ["level 10", "pass 1 1"]);
        game.Change(player => Story.Rows.WavesOf(1102).SkipLast(1).ToList()
            .ForEach(wave => LocalServer.StoryProgress.Win(player, wave, 3)));
        game.AwaitReplies();
        var battle = new BattleDriver(game).Enter(110205).Fill().Start();
        battle.State.agentManager.DecideWith(remainHp: 100);
        Assert.True(battle.Finish() > 0);
        game.Change(player => player.Spend(KnapsackType.Power, player.Count(KnapsackType.Power)));
        game.Settle();
        var again = Interface.Find($"{Result}/winWnd/restartBtn")!.Get<PriceButton>()!;
        Assert.Equal(("6", true), (again.Price, again.TooDear));

        game.Change(player => player.Give(KnapsackType.Power, 100));
        game.Settle();
        Assert.False(again.TooDear);
    }

    [Fact]
    public void AWayIntoTheStoryFromWithinABattleLeavesItFirst()
    {
        Begin().Finish();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 1, 1, 2);
        game.Settle();
        AssertBackInTheChooser();
    }

    [Fact]
    public void TheGuestDropsInWithFullAngerAndCannotBeMovedBefore()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110205).Fill();
        var guest = battle.State.instacneAssistHero!;
        Assert.Equal(0, battle.LineUp[^1]);
        battle.Start().RunUntil(() => guest.ActiveSelf);
        Assert.True(guest.useSuperSkill && guest.Controller.Box.Enabled);
    }

    [Fact]
    public void StatisticsListTheHeroesByDamage()
    {
        var battle = Begin();
        battle.Finish();
        foreach (var (hero, damage) in battle.State.agentManager.agentHeroList.Zip((long[])[1, 4, 3]))
            hero.heroHurtVaule = damage;
        game.Player.Click($"{Result}/battleStatisticsBtn");
        game.Settle();
        Assert.Equal(["50%", "38%", "12%"],
            Enumerable.Range(0, 3).Select(row => game.Player.Text($"BattleStatisticsPanel/grid/{row}/hurtValueRate")));
        Assert.Single(game.Player.Texts("BattleStatisticsPanel"), "Best");
    }

    /// <summary>What the result calls for.</summary>
    private static IEnumerable<Button> Golden() => Interface.Find(Result)!.All<Button>().Where(button => button.Kind == ButtonKind.Main);

    private BattleDriver Begin() => new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill().Start();

    /// <summary>Gates, and lords with their homes, of which the screen or the picture's edge hides more than three tenths.</summary>
    private static IEnumerable<string> HiddenEnds(List<Block> plates)
    {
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
        foreach (var map in Tables.Load<GameConfigBattleMap>().Root)
        {
            GameMgr.LookAt(map);
            yield return map;
        }
    }

    private static void AssertBackInTheChooser()
    {
        Assert.False(Assert.IsType<StoryWaveChooseController>(UIManager.GetInstance().PeakUIComponent()).IsMoveOut());
        Assert.Equal((1f, false, false), (Clock.Scale, BattleManager.Instance.IsOnBattle, PlayerInfo.Instance.IsDelay));
        Assert.Null(FightWnd.Instance);
        Assert.Null(Camera.Main);
        Assert.Null(Scenes.Find<BattleAudioSource>());
        Assert.Null(Interface.Find("HpParent"));
        Assert.Contains("zhujiemian", AudioManager.Instance.Music.Clip?.Name, StringComparison.OrdinalIgnoreCase);
    }
}
