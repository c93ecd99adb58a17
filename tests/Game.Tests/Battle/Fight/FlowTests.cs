/*
 * Checks the course of a battle: when rounds appear, how strays walk and arrive, what ends a
 * battle, and what is left after leaving, a fault or a preview. Most tests build a TestBattle from
 * a quiet plan with one thing changed, start it with Begin and then drive it with Run, RunUntil or
 * RunToEnd. The last two return the seconds they took, which the tests on timing add up or
 * compare. A few tests use shipped waves by number instead, where the real tables matter.
 */
using static Sixways.Game.Tests.Support.TestBattle;

namespace Sixways.Game.Tests.Battle.Fight;

public sealed class FlowTests : HeadlessTest
{
    private const int Joss = 70018, Fenna = 70015, Muddle = 100001;

    [Fact]
    public void RoundsKeepTheirClocksInBattleTimeAndTakeTurnsOnTheSideLanes()
    {
        var battle = Open(Round(Muddle, 4, every: 0, lane: 3), Round(Muddle, 1, at: 10));
        battle.State.SetBattleTimeScale(0);
        battle.Run(1);
        Assert.Empty(battle.Monsters);

        battle.State.SetBattleTimeScale(2);
        // The second round is due at 10 battle seconds, which at scale 2 take 5 to run. The second
        // spent at scale 0 must not have counted.
        Assert.Equal(5, battle.RunUntil(() => battle.Monsters.Count == 5), 0.1f);
        // The four strays of lane 3 alternate between the two sides, beginning with Down; the
        // round without a lane takes the middle.
        Assert.Equal(
            [PathType.Down, PathType.Up, PathType.Down, PathType.Up, PathType.Middle],
            battle.Monsters.Select(stray => stray.pathType));
    }

    [Fact]
    public void EveryStrayThatArrivesHitsTheLordOnceForAllToHearAndTheLastEndsTheBattle()
    {
        var battle = Open(Round(Muddle, 3, every: 0), Round(Muddle, 1, at: 30));

        var firstArrival = battle.RunUntil(() => battle.Lord.curHp < battle.Lord.preHp);
        Assert.NotNull(Scenes.Find<BattleAudioSource>());
        // The two times add up to the length of the whole battle. Above 30 means that it stayed
        // open for the round due then, though the field had been empty before.
        Assert.True(firstArrival + battle.RunToEnd() > 30);
        // Four strays arrive and each takes 5 hit points, once.
        Assert.Equal(battle.Lord.preHp - 4 * 5, battle.Lord.curHp);
    }

    [Fact]
    public void TheLordsFallEndsTheBattleAtNoHitPoints()
    {
        var battle = Open(Round(Muddle, 100, every: 0.5f));
        // At 5 points an arrival, 7 falls to 2 and would then fall to -3, so the second arrival
        // shows that the value stops at 0.
        battle.Lord.curHp = 7;

        battle.RunToEnd();

        Assert.Equal(0, battle.Lord.curHp);
        Assert.NotEmpty(battle.Monsters);
    }

    [Fact]
    public void RoundsThatCanBringNobodyDoNotKeepTheBattleOpen()
    {
        var inert = Round(Muddle, 5);
        inert.AppearCondition = (int)MapMonsterAppearType.MonsterNum;

        // Each of the three rounds fails for another reason: its condition, its monster or its
        // path. Were one of them still counted as to come, RunToEnd would not return within a
        // second.
        Assert.True(Open(inert, Round(monsterId: 1, 1), Round(Muddle, 1, path: 999)).RunToEnd() < 1);
    }

    [Fact]
    public void AJumpIsQuickerThanTheWalkAndEndsWithItsStretch()
    {
        var battle = Open(Round(Muddle, 1, path: 32));
        // The list pattern also demands that exactly one monster is on the field. The jump is the
        // stretch towards node 2, and the usual speed must be back as soon as the index turns to
        // 3.
        battle.RunUntil(() => battle.Monsters is [{ Controller.pathIndex: 2 }]);
        var stray = battle.Monsters[0];
        Assert.Equal(3 * stray.moveSpeed, stray.Controller.moveSpeed);
        battle.RunUntil(() => stray.Controller.pathIndex == 3);
        Assert.Equal(stray.moveSpeed, stray.Controller.moveSpeed);
    }

    [Fact]
    public void TheLineUpDropsStrangersDoublesAndTheHelpHerosBase()
    {
        var battle = new TestBattle(App, 110205, level: 1, Joss, 12345, Joss, 70002, 70009, 70010);

        // Places count from 0. The unknown 12345 and the second Joss leave gaps instead of moving
        // the others up, 70009 yields place 4 to the help hero, and 70010 is sixth in a line-up of
        // five.
        Assert.Equal([Joss, 0, 0, 70002, 0], GameMgr.Instance!.battleHeros);
        Assert.Equal((Fenna, 4, false), (battle.Heroes[0].id, battle.Heroes[0].towerBottomId, battle.Heroes[0].ActiveSelf));
    }

    [Fact]
    public void LeavingInTheThickOfItLeavesNothingBehind()
    {
        var battle = new TestBattle(App, 110303, level: 1, Joss, 70002).Begin(automatic: true);
        battle.State.injuryRatio = 0.5f;
        battle.RunUntil(() => Scenes.Find<BossAttackTip>() is not null);
        // Time stands still when the battle is left, so the clean-up cannot count on battle time
        // passing.
        battle.State.SetBattleTimeScale(0);

        battle.State.Leave();
        App.Step(120);

        Assert.Equal(1, Clock.Scale);
        Assert.All(SceneObject.Tops, top => Assert.True(top.SurvivesScenes, top.Name));
        Assert.Null(Scenes.Find("HpParent"));
        // The ratio of 0.5 set above must not carry over into the next battle.
        Assert.Equal(1, new TestBattle(App, 110101, level: 1, Joss).State.injuryRatio);
    }

    /// <summary>Whoever is announced comes last, with his followers, unless he opens the battle.</summary>
    [Theory]
    [InlineData(110205, 4, 4)]
    [InlineData(610303, 4, 4)]
    [InlineData(110303, 2, 5)]
    public void TheBossComesInTheLastWave(int wave, int his, int waves)
    {
        var battle = new TestBattle(App, wave, level: 1).Begin();
        (battle.State.injuryRatio, battle.State.agentManager.mainHeroAgent!.isOpenShield) = (0, true);
        battle.RunUntil(() => battle.State.agentManager.Boss is not null);
        // Wave pairs the current wave with their total: in two of the rows the boss is in the
        // fourth of four, in 110303 already in the second of five.
        Assert.Equal((his, waves), GameMgr.Instance!.Wave);
    }

    /// <summary>It is golden, and whoever sees that spends all that he has saved.</summary>
    [Fact]
    public void NoLastWaveBeginsWhileMostOfTheBattleIsStillToCome()
    {
        BattlePlan[] plans =
        [
            .. PackagedTables.Shipped.Lookup<StoryTables>().Waves.Values.Select(BattlePlan.Story),
            .. Tables.Load<GameConfigStarChapterWave>().Root.Select(static row => BattlePlan.Star(row)),
            .. Tables.Load<GameConfigChaoticRealmWave>().Root.Select(BattlePlan.Chaos),
        ];
        // If the highest ConditionParam of a plan is 60, its latest wave may not start before 30.
        Assert.All(plans, static plan =>
            Assert.InRange(plan.Waves.Max(plan.WaveStart), plan.Waves.Max(static round => round.ConditionParam) / 2, float.MaxValue));
    }

    [Fact]
    public void TwoBossesAtATimeHaveTwoBarsThatCanBothBeRead()
    {
        var battle = new TestBattle(App, 110903, level: 1).Begin();
        IReadOnlyList<BossHpBar> bars = [];
        // The assignment inside the condition keeps the latest listing, so bars holds both bars
        // once the wait is over.
        battle.RunUntil(() => (bars = battle.State.HpParent.All<BossHpBar>()).Count == 2);
        var track = bars[0].Object.Find("track")!.Get<Sprite>()!;
        // Two bars further apart than one track is high cannot overlap.
        Assert.True(MathF.Abs(bars[0].Transform.Position.Y - bars[1].Transform.Position.Y) > track.Height);
    }

    /// <summary>
    /// With the limit at 500, the first pair stays above it, while the second crosses it on the way
    /// up from 450 to 550.
    /// </summary>
    [Theory]
    [InlineData(600, 700)]
    [InlineData(450, 550)]
    public void WhatABossHasMendedLeavesNoTrailOnItsBar(float hurt, float mended)
    {
        var battle = new TestBattle(App, Quiet, level: 1).Begin();
        var bar = BossHpBar.Create();
        bar.Init("", maxHp: 1000, limit: 500);
        bar.Show(hurt);
        // The second bar trails behind the first after a hit. This proves that there is a trail at
        // all before its absence is checked.
        Assert.True(bar.hpBar2.Fill > bar.hpBar1.Fill);
        battle.Run(1);
        bar.Show(mended);
        battle.Run(0.3f);
        Assert.Equal(bar.hpBar1.Fill, bar.hpBar2.Fill);
    }

    [Fact]
    public void ABattleThatCannotBeBuiltIsLeft()
    {
        var battle = new TestBattle(App, () => Quiet() with { MapName = "nowhere" }, level: 1);

        Assert.False(battle.State.IsOnBattle);
        ExpectErrors("nowhere");
    }

    [Fact]
    public void AFaultInTheFightIsToldOnceAndTheBattleIsLeft()
    {
        var battle = new TestBattle(App, () => Quiet() with { Chains = [Breaking()] }, level: 1).Begin();

        battle.Run(2);

        Assert.False(battle.State.IsOnBattle);
        // Two seconds of frames have passed, so a fault reported anew in each frame would be
        // counted more than once here.
        Assert.Single(App.Errors);
        ExpectErrors("cannot go on");

        // An iterator runs only as it is read, so building the plan raises nothing: the first
        // round comes out whole, and the exception follows when the next one is asked for.
        static IEnumerable<(StoryChapterWaveRoundEntity, int)> Breaking()
        {
            yield return (Round(Muddle, 1), 0);
            throw new InvalidDataException();
        }
    }

    [Fact]
    public void TheAssistTowerIsReadyInItsTimeAndSpendsAllItsAnger()
    {
        var battle = new TestBattle(App, () => Quiet() with { AssistTowerId = 501 }, level: 1).Begin();
        var tower = (AgentAssistTower)battle.State.agentManager.assistTowerHeroList[0];
        var stray = battle.Put(at: new(2, 0, 2), hp: 1e6f);

        // Anger comes in whole portions, hence the rounding up: 100 needed at 30 a second would
        // take 4 seconds, not 3.3.
        Assert.Equal(MathF.Ceiling((float)tower.skillAnger / tower.renewalAnger), battle.RunUntil(tower.CanUseSkill), 0.5f);
        tower.Controller.SpecialSkill(stray.Position, stray, 0);

        Assert.Equal(0, tower.CurAnger);
    }

    [Fact]
    public void CarriedAngerIsKeptForThoseWhoDidNotFight()
    {
        // Each hero fights alone in a battle of his own, with 70018 % 100 = 18 and 70015 % 100 =
        // 15 as his anger. The second save must therefore add to the first and not replace it;
        // 70002 never fought and reads 0.
        foreach (var heroId in (int[])[Joss, Fenna])
        {
            var battle = new TestBattle(App, Quiet, level: 1, heroId);
            battle.State.pveUseAnger = true;
            battle.Heroes[0].InitAnger(heroId % 100);
            battle.State.SaveHerosAngerToFile(battle.State.agentManager.heroAgentDic);
        }
        BattleManager.Instance.ReadHerosAngerFromFile();

        Assert.Equal([18f, 15, 0], new[] { Joss, Fenna, 70002 }.Select(BattleManager.Instance.GetHeroAngerForHeroId));
    }

    [Fact]
    public void TheTutorialsHeroWinsByWalkingTheRoad()
    {
        var battle = new TestBattle(App, Quiet, level: 1).Begin();

        GameMgr.Instance!.CreatGuideHero("ModelPrefabs/Hero/7018");

        Assert.InRange(battle.RunToEnd(), 12, 25);
        Assert.Equal(GuideHeroAi.RemainHp, battle.Lord.curHp);
    }

    [Fact]
    public void APreviewStandsInForTheLineUpUntilItIsReset()
    {
        var hero = new TestBattle(App, Quiet, level: 1, Joss).Heroes[0];
        var builder = GameMgr.Instance!;

        builder.SetEmbattleHero([0, Fenna, 70002, 70009]);
        Assert.Equal((false, 2), (hero.ActiveSelf, builder.Object.All<Model>().Count));
        builder.ResetEmbattleHero();
        // The reset has to do both: bring the hidden hero back and remove the models that stood in
        // for him.
        Assert.Equal((true, 0), (hero.ActiveSelf, builder.Object.All<Model>().Count));
    }

    /// <summary>Or it would look as if those who have won had lost as well.</summary>
    [Fact]
    public void AfterADefeatAPreviewShowsTheLordOnHisFeetAndNoStrays()
    {
        var battle = new TestBattle(App, Quiet, level: 1, Joss).Begin();
        var stray = battle.Put(at: new(2, 0, 2));
        battle.State.agentManager.DecideWith(0);
        var builder = GameMgr.Instance!;

        builder.SetEmbattleHero([Fenna]);
        // Only one hero is previewed; the second model is the lord, whose own fallen figure is
        // hidden along with the stray.
        Assert.Equal((false, false, 2), (stray.ActiveSelf, battle.Lord.ActiveSelf, builder.Object.All<Model>().Count));
        builder.ResetEmbattleHero();
        Assert.Equal((true, true), (stray.ActiveSelf, battle.Lord.ActiveSelf));
    }

    /// <summary>
    /// No heroes are passed, so the rounds given decide what happens. The battle has already begun
    /// when it is returned.
    /// </summary>
    private TestBattle Open(params StoryChapterWaveRoundEntity[] rounds) =>
        new TestBattle(App, () => Quiet() with { Waves = rounds }, level: 1).Begin();
}
