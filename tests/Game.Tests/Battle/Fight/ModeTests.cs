/*
 * Checks what sets the later modes apart: bosses with layers or levels, lent heroes, saved
 * cloister nights, timed and bleeding trials. Plan makes the plan for a kind, which a test may
 * alter before a TestBattle plays it; Open starts it unaltered with two heroes. Strike deals a
 * fixed amount of damage through the game's own hit, so that a test can bring a boss to an exact
 * state without waiting for the fight.
 */
namespace Sixways.Game.Tests.Battle.Fight;

/// <summary>The battles of the later modes, each opened from the first row of its table.</summary>
public sealed class ModeTests : HeadlessTest
{
    private const int Joss = 70018, Fenna = 70015;

    [Fact]
    public void TheGuildBossFellsTheHeroesAndTheirDamageOutlastsThem()
    {
        var battle = Open("guildboss");
        // The heroes are taken before the fight, because battle.Heroes is empty once they have
        // fallen.
        var (boss, heroes) = (battle.Monsters[0], battle.Heroes);

        battle.RunToEnd();

        Assert.Empty(battle.Heroes);
        Assert.All(heroes, hero => Assert.True(hero.IsDie()));
        // What the boss has lost must equal the sum over all heroes, so the damage of a fallen
        // hero has to stay in the dictionary.
        Assert.Equal(boss.GetMaxHp() - boss.curHp, battle.State.societyBossHeroHarmDic.Values.Sum());
        Assert.Equal(battle.State.societyBossHeroHarmDic.Values.Max(), battle.State.agentManager.GetTopKingAgent()!.heroHurtVaule);
    }

    /// <summary>He could not walk back.</summary>
    [Fact]
    public void AWhirlHurtsABossWhoStandsAndLeavesHimInHisPlace()
    {
        const int RootWell = 160004;
        var battle = new TestBattle(App, () => Plan("guildboss"), level: 10, Joss).Begin();
        var boss = battle.Monsters[0];

        // The whirl is set 2 units beside the boss, so a pull towards its centre would show as a
        // change of place.
        battle.State.ActionManager.CreatAmmoObj(
            SkillRange.Row(RootWell), boss.Position + 2 * Vector3.UnitX, battle.Heroes[0], rotationSource: null, target: null);
        battle.Run(1);

        Assert.True(boss.curHp < boss.GetMaxHp());
        Assert.Equal(boss.birthPos, boss.Position);
    }

    [Fact]
    public void TheWildBossLosesLayersAndItsFallEndsTheBattle()
    {
        var battle = Open("wildboss");
        var boss = battle.Monsters[0];
        var bar = (BossHpBar)boss.Controller.hpBar!;
        var layers = bar.hpNum;

        // One and a half layers: with 10 layers of 100, a hit of 150 leaves 9 layers, the
        // uppermost half full.
        Strike(battle, boss, boss.GetMaxHp() / layers * 1.5f);
        Assert.Equal(layers - 1, bar.hpNum);
        Assert.Equal(0.5f, bar.hpBar1.Fill, 0.01f);
        Strike(battle, boss, boss.GetMaxHp());

        // The battle does not close at the blow itself but about two seconds later.
        Assert.InRange(battle.RunToEnd(), 1.9f, 2.2f);
    }

    [Fact]
    public void TheWorldBossRisesALevelAtEachDefeatUntilItIsInvincible()
    {
        var battle = Open("worldboss");
        // The lord has to outlast all that follows, or the battle would end before the boss turns
        // invincible.
        battle.Lord.curHp = 1e6f;
        battle.RunUntil(() => battle.Monsters.Exists(monster => monster.isWorldBoss));
        var boss = battle.Monsters.Find(monster => monster.isWorldBoss)!;
        var firstHp = boss.GetMaxHp();

        Strike(battle, battle.Put(), 50);
        // Damage to an ordinary stray does not count for the hero in this mode.
        Assert.Equal(0, battle.Heroes[0].heroHurtVaule);
        Strike(battle, boss, firstHp);
        // The second blow strikes a boss who is already down. It must add nothing, which is why
        // the hero's total below is firstHp once and not twice.
        Strike(battle, boss, firstHp);
        battle.RunUntil(() => !boss.IsDie(), 5);
        Assert.Equal((2, (long)firstHp), (battle.State.plan.Boss!.Level, battle.Heroes[0].heroHurtVaule));
        Assert.True(boss.curHp > firstHp);

        // Holds the boss in its place while the test waits for it to become invincible.
        boss.Controller.useSkillStopMove = true;
        battle.RunUntil(() => boss.Invincible, step: 0.1f);
        var left = boss.curHp;
        Strike(battle, boss, 50);
        Assert.Equal(left, boss.curHp);
    }

    [Fact]
    public void TheWorldBossRisesWithoutFearAndRageAndTheFightGoesOnAtItsPace()
    {
        const int Fear = 14000401, Rage = 40010401;
        var battle = new TestBattle(App, () => Plan("worldboss") with { Waves = [] }, level: 1, Joss).Begin();
        var (boss, stray) = (battle.AwaitBoss(), battle.Put(hp: 1));
        var next = boss.Controller.pathIndex;
        foreach (var buff in (int[])[Fear, Rage])
            battle.State.bufferManager.AddBuff(boss.gpid, battle.Heroes[0].gpid, buff, null);
        // Makes sure that both buffs have taken hold, the one turning the boss round and the other
        // enlarging it; otherwise the checks after its rise would prove nothing.
        Assert.True(boss.isReverse && boss.Transform.LocalScale.X > boss.modelScale);

        Strike(battle, boss, boss.curHp);
        // Struck straight after the boss's defeat, with no frame between: the stray must still
        // fall, so the rise may not stop the fight.
        Strike(battle, stray, 1);

        Assert.Equal((2, true), (battle.State.plan.Boss!.Level, stray.IsDie()));
        // The boss heads for the same node as before its flight, at its normal size, and time is
        // not slowed.
        Assert.Equal((next, boss.modelScale, 1f), (boss.Controller.pathIndex, boss.Transform.LocalScale.X, Clock.Scale));
    }

    [Fact]
    public void TheWorldBossStandsToThrowStraysWhoComeDownOnItsRoad()
    {
        var battle = new TestBattle(App, () => Plan("worldboss") with { Waves = [] }, level: 1).Begin();
        battle.RunUntil(() => battle.Monsters.Count == 1);
        var boss = battle.Monsters[0];
        var (corner, beyond) = (boss.pathNodes[1], boss.pathNodes[2]);
        battle.RunUntil(() => boss.UseStopSkill);
        // Two units before the corner, so that a throw along the road has to turn it. The stray
        // lands 3 beyond the corner, 5 in all, and already heads for node 2.
        boss.Transform.Position = CalculateManager.Towards(corner, boss.pathNodes[0], 2);
        var stood = boss.Position;

        battle.RunUntil(() => battle.Monsters.Count == 2);
        var thrown = battle.Monsters[1];
        battle.RunUntil(() => thrown.Position.Y > 1.5f, mostSeconds: 1);
        battle.RunUntil(() => !thrown.Controller.useSkillStopMove, mostSeconds: 1);

        Assert.Equal((stood, 2), (boss.Position, thrown.Controller.pathIndex));
        Assert.Equal(0, Vector3.Distance(CalculateManager.Towards(corner, beyond, 3), thrown.Position), 0.1f);
        battle.RunUntil(() => boss.Position != stood, mostSeconds: 2);
    }

    [Fact]
    public void TheLentHeroWaitsForHisPlaceAndNamesNoLenderBefore()
    {
        // No TestBattle is made here to load the tables, and Plan needs them.
        TestBattle.LoadTables();
        var battle = BattleManager.Instance;
        battle.Open(Plan("worldboss") with { PracticeLevel = 1 }, JsonValue.Parse("""
            {"data": {"team": [0, 70018], "assistHero":
                {"heroId": 70015, "level": 9, "starLevel": 1, "grade": 1, "gpId": "ann", "battleProp": [{"attr": 2, "value": 777}]}
            }}
            """));
        App.Until(() => battle.canDragHero);
        // The attack comes from the lender's own figures, while his id stays empty until the hero
        // is placed.
        Assert.Equal((777, ""), (battle.assistHeroAgent!.GetAttack(), battle.GetAssistantid()));
    }

    [Fact]
    public void TheCloisterGoesOnWhereItWasLeftAndItsStraysGoRound()
    {
        SavedMonster saved = new(100001, new(new(0, 0, -4.7f), default), Hp: 150, PathId: 9, PathIndex: 4, PathType: 1);
        var battle = new TestBattle(App, () => Plan("cloister") with { Waves = [], SavedMonsters = [saved], TowerAngers = [30] }, 1, Joss);
        var stray = battle.Monsters[0];
        Assert.Equal(
            (150, saved.At.Position, 30, 1),
            (stray.curHp, stray.Position, battle.Heroes[0].CurAnger, GameMgr.Instance!.curMonsterCount));

        // The stray starts out for node 4, so it reaches index 3 only after going round. It must
        // not fall on the way.
        stray.Invincible = true;
        battle.Begin().RunUntil(() => stray.Controller.pathIndex == 3, 60);

        Assert.True(battle.State.gameStart);
    }

    [Fact]
    public void CloisterStraysGrowWithTheWavesPassedAlsoPastTheRowsEnd()
    {
        TestBattle.LoadTables();
        var row = Tables.Load<GameConfigEndlessCloisterWave>().Root[0];
        var (monster, steps) = (new MonsterEntity { GrowupHp = 100 }, 3 + GlobalConfig.Instance.endlessHpRatio);
        // The waves passed and the configured ratio add up to the steps of growth: with a ratio of
        // 2, 3 passed waves make 5 steps and 1500 hit points.
        Assert.Equal(1000 + 100 * steps, BattlePlan.Endless(row, passed: 3).MaxHpOf(monster, 1000, 1));
    }

    [Fact]
    public void TheHeroTrialDrawsOnUntilTheLastHerosTimeIsUp()
    {
        var seconds = new Dictionary<int, int> { [Joss] = 10, [Fenna] = 40 };
        var battle = new TestBattle(App, () => Plan("herotrial") with { HeroSeconds = seconds }, 10, Joss, Fenna).Begin();
        var stray = battle.Put(at: new(50, 0, 50));

        // The longest time counts, not the sum of 50: the battle stops about a second before
        // Fenna's 40 are over, long after Joss's 10.
        Assert.Equal(39, battle.RunUntil(() => battle.State.battleStop), 0.2f);
        Assert.Equal(Animator.Rest, stray.Controller.agentAnimator.State);
        Assert.True(battle.State.KillCount > 0);
    }

    [Fact]
    public void InTheBleedingTrialStraysFallByThemselves()
    {
        var battle = new TestBattle(App, () => Plan("trial") with { BloodLoss = [0, 0.25f, 1] }, level: 1).Begin();

        battle.RunToEnd();

        // There are no heroes here, so full health means that the strays fell before one of them
        // could arrive.
        Assert.Equal(battle.Lord.preHp, battle.Lord.curHp);
    }

    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(0.25f, true)]
    public void ALordWhomATrialGivesLessHealthIsDyingWhenLittleOfThatIsLeft(float left, bool isDying)
    {
        var battle = new TestBattle(App, () => Plan("trial") with { LordHpRatio = 0.4f }, level: 1, Joss).Begin();
        List<bool> told = [];
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_MAIN_HERO_BE_ATTACK, arguments => told.Add((bool)arguments[0]));

        // The blow is measured by the lord's maximum in this trial: half left must be told as
        // false and a quarter as true, in one message each.
        Strike(battle, battle.Lord, battle.Lord.GetMaxHp() * (1 - left));

        Assert.Equal([isDying], told);
    }

    [Theory]
    [InlineData("battle story 110101 3 70018", "Opened.")]
    [InlineData("battle story 5 3", "There is no story row 5.")]
    [InlineData("battle story 110101", "Usage")]
    public void TheConsolePlaysABattleThroughOrSaysWhyNot(string line, string expected)
    {
        TestBattle.LoadTables();
        var answer = "";

        DeveloperConsole.RunLine(line, text => answer = text);
        App.Step(30, 0.1f);

        Assert.StartsWith(expected, answer);
        Assert.Equal(expected == "Opened.", BattleManager.Instance.gameStart);
        // Another 120 seconds, enough for the opened battle to end by itself.
        App.Step(1200, 0.1f);
        Assert.False(BattleManager.Instance.IsOnBattle);
    }

    private static BattlePlan Plan(string kind) => PracticeBattle.PlanOf(kind, key: 1, level: 1)!;

    /// <summary>
    /// The hit is credited to the first hero, so the battle needs one in its line-up; with none the
    /// index fails.
    /// </summary>
    private static void Strike(TestBattle battle, Agents target, float value) =>
        new AttackHit([target.gpid], value, new(), battle.Heroes[0].gpid).Fire();

    private TestBattle Open(string kind) => new TestBattle(App, () => Plan(kind), level: 10, Joss, Fenna).Begin();
}
