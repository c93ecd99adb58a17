/*
 * Checks how fast battle time runs when there is little to watch, and when it must fall back to
 * its usual speed. The tests read State.Pace or Clock.Scale while a BattleDriver plays a real wave
 * or a TestBattle holds a prepared scene. A crowd, a skill that could strike, a pause or a stray
 * at the door brings the speed back to 1. The last test measures in real time how long a victory
 * is shown.
 */
namespace Sixways.Game.Tests.Battle.Fight;

/// <summary>Nobody waits for strays who are still on their way, or watches the last of them fall one by one.</summary>
public sealed class LullTests : IDisposable
{
    private const int LevelOfAutoBattle = 7, Crowd = 7, GateSwing = 180003;
    private const float SecondsToCalmDown = 0.5f;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(LevelOfAutoBattle - 1, 1.6f)]
    [InlineData(LevelOfAutoBattle, 2.2f)]
    public void NobodyWaitsForLongAndACrowdComesAtItsUsualSpeed(int level, float quickest)
    {
        var battle = new BattleDriver(game.Enter(before: [$"level {level}", "pass 1 1"])).Enter(110201).Fill().Start();
        var (fighters, paces, crowdedFor) = (battle.State.agentManager, new List<float>(), 0f);
        battle.EachFrame = () =>
        {
            if (!battle.State.GameStart())
                return;
            // Adds up real seconds during which at least 7 living strays are on the field and one
            // of them is near. Either condition failing sets it back to 0, so the pace has half a
            // second to calm down each time a crowd forms.
            crowdedFor = fighters.agentMonsterList.Count(static stray => !stray.IsDie()) < Crowd || !fighters.IsAnyoneNear(way: 0)
                ? 0 : crowdedFor + Clock.RealStep;
            if (crowdedFor > SecondsToCalmDown)
                Assert.Equal(1, battle.State.Pace);
            paces.Add(battle.State.Pace);
        };

        battle.Fight(byHand: false);

        // The exact maximum matters: level 6 must reach 1.6 and level 7 must reach 2.2, and
        // neither may go beyond.
        Assert.Equal(quickest, paces.Max());
    }

    [Fact]
    public void WhoeverHasChosenAHigherSpeedSeesNothingHurryBeyondTheUsualLull()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 1"])).Enter(110201).Fill().Start();
        battle.State.SetBattleTimeScale(1.5f);
        // The chosen speed must not multiply with the lull: 1.5 times 2.2 would be 3.3. The 0.01
        // above 2.2 allows for rounding.
        battle.EachFrame = static () => Assert.InRange(Clock.Scale, 0, 2.21f);

        battle.Fight(byHand: false);
    }

    [Fact]
    public void NothingHurriesWhileASkillCouldStrikeSomebodyWhomNoUsualBlowReaches()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 1"])).Enter(110201).Fill().Start();
        var fighters = battle.State.agentManager;
        // Waits for a hurried moment with strays on the field, so that the drop to 1 can only
        // follow from the skill lent next.
        battle.RunUntil(() => battle.State.Pace > 2 && fighters.agentMonsterList.Count > 0);

        Aiming.Lend(GateSwing);
        game.App.Step(30);

        // Nobody is near and the pace is still 1, so nearness alone does not decide it.
        Assert.Equal((1, false), (battle.State.Pace, fighters.IsAnyoneNear(way: 0)));
    }

    [Fact]
    public void BehindABossTimeHurriesNeitherAfterAPauseNorWithAStrayAtTheDoor()
    {
        const int Boss = 100101, Muddle = 100001;
        var battle = new TestBattle(game.App, () => TestBattle.Quiet() with { BossId = Boss }, level: 1).Begin();
        // The stray gets a million hit points so that it lives to reach the door.
        var (boss, stray) = (battle.Put(Boss, at: new(3, 0, 1)), battle.Put(Muddle, hp: 1e6f));
        boss.curHp = 0;
        boss.Controller.BeCombat(null, true, default);
        battle.Run(2);
        Assert.Equal(1.6f, Clock.Scale);

        battle.State.StopTime();
        battle.Run(0.1f);
        battle.State.GoOn();
        // After a pause time starts again at 1 and has to climb back to 1.6, which the next two
        // seconds allow for.
        Assert.Equal(1, Clock.Scale);

        battle.Run(2);
        Assert.Equal((1.6f, false), (Clock.Scale, stray.Controller.IsAtTheDoor));
        battle.RunUntil(() => stray.Controller.IsAtTheDoor);
        battle.Run(0.5f);
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>Whoever can still clear the hall is led on to the next chest, and needs his time for it.</summary>
    [Fact]
    public void ANightThatCanNeitherBeLostNorEndedSoonerGoesByQuickly()
    {
        const int Many = 7, Health = 1_000_000;
        var battle = new TestBattle(game.App, () => PracticeBattle.PlanOf("cloister", 1, 1)! with { Waves = [] }, level: 1).Begin();
        battle.Put(hp: Health);
        AssertPace(4);

        var hero = Aiming.Lend(GateSwing);
        AssertPace(1);
        // With the battle playing itself, the lent skill no longer holds time back.
        battle.State.selfmotionBattle = true;
        AssertPace(4);

        // An unhurt stray falls soon to those who have felled others like it.
        hero.heroHurtVaule = Health;
        AssertPace(1);
        hero.heroHurtVaule = 0;
        AssertPace(4);

        for (var stray = 0; stray < Many; stray++)
            battle.Put();
        AssertPace(1);

        void AssertPace(float pace)
        {
            // Four seconds let the speed settle before it is read.
            battle.Run(4);
            Assert.Equal(pace, Clock.Scale);
        }
    }

    [Theory]
    [InlineData(110201, 0.4f, 0.8f)]
    [InlineData(110401, 1.1f, 10)]
    public void AVictoryIsShownForLongOnlyWhereItIsNew(int wave, float shortest, float longest)
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 3"])).Enter(wave).Fill().Start();
        battle.State.agentManager.Decide();
        battle.Finish(closePopups: false);
        // The count starts once the battle is finished and its popups are left open, and runs on
        // the real clock.
        var shownAt = Clock.Real;

        game.App.Until(static () => UIManager.Find<BattleEndWnd>()!.IsRevealed);

        Assert.InRange(Clock.Real - shownAt, shortest, longest);
    }
}
