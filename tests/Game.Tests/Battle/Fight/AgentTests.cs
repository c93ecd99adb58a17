/*
 * Tests how heroes, strays and the lord act on each other in a running battle: harm and its
 * credit, bonuses, anger, targets, walking, talents, and what the screen shows of it. The
 * constructor begins a battle with one hero for each test; tests then put strays into it, strike
 * them through AttackHit or BuffResult, and let time pass with Run. Effects that need a frame or a
 * flight are checked only after such a step, those of a hit or a buff often directly.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle.Fight;

public sealed class AgentTests : HeadlessTest
{
    private const int Joss = 70018, Muddle = 100001, PuddleNot = 100005;

    /// <summary>
    /// Strays put here are left alone by the hero, so their health changes only by what a test does
    /// to them. The exact numbers below rest on that.
    /// </summary>
    private static readonly Vector3 OutOfReach = new(-12, 0, -8);

    private readonly TestBattle battle;
    private readonly AgentHero hero;

    public AgentTests()
    {
        // The plan is handed over as a method, not as a value, which is why another map needs a
        // method of its own further down.
        battle = new TestBattle(App, TestBattle.Quiet, level: 1, Joss).Begin();
        hero = battle.Heroes[0];
    }

    /// <summary>
    /// The factors multiply and the result is rounded up: 100 × 0.8 for the second monster's
    /// physical defence × 0.665 is 53.2, expected as 54. A negative reduction adds harm, one above
    /// 1 stops at 0 instead of healing, and an open shield lets just 1 through.
    /// </summary>
    [Theory]
    [InlineData(Muddle, AttackEffectType.Physical, 0, false, 1, 100)]
    [InlineData(PuddleNot, AttackEffectType.Physical, 0, false, 1, 80)]
    [InlineData(PuddleNot, AttackEffectType.Magic, 0, false, 1, 100)]
    [InlineData(PuddleNot, AttackEffectType.Physical, 0.335f, false, 1, 54)]
    [InlineData(Muddle, AttackEffectType.Physical, -0.5f, false, 1, 150)]
    [InlineData(Muddle, AttackEffectType.Physical, 3, false, 1, 0)]
    [InlineData(Muddle, AttackEffectType.Physical, 0, true, 1, 1)]
    [InlineData(Muddle, AttackEffectType.Physical, 0, false, 0.5f, 50)]
    public void AHitOfAHundredIsReducedAndCredited(
        int monsterId, AttackEffectType element, float reduce, bool shield, float injury, int lost)
    {
        var monster = battle.Put(monsterId, OutOfReach, hp: 1000);
        monster.IncDamageReduceRatio(reduce);
        (monster.isOpenShield, battle.State.injuryRatio) = (shield, injury);

        Strike(monster, 100, new() { AttackEffectType = element });

        Assert.Equal(1000 - lost, monster.curHp);
        Assert.Equal(lost, hero.heroHurtVaule);
    }

    [Fact]
    public void NobodyInACrowdLooksLikeTheNext()
    {
        List<(float, Colour)> looks = [.. Enumerable.Range(0, 8).Select(_ => battle.Put(Muddle, OutOfReach).obj!.Below<Model>()!)
            .Select(model => (model.Transform.LocalScale.X, model.Tint))];
        // Only neighbours are compared, seven pairs of eight strays; the same look may return
        // further on.
        Assert.All(looks.Zip(looks.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void BonusesCountOnlyForTheirSkillAndAgainstTheWounded()
    {
        var monster = battle.Put(Muddle, OutOfReach, hp: 1000);
        monster.SetAttackGpid(hero.gpid);
        monster.SetDamageBonusByBuffType(true, 0.5f, 7);
        hero.IncHpUnderDamageBonusRatio(1, 0.25f);

        // The bonus of 0.5 belongs to buff 7: a skill that carries it does 150, one with buff 8
        // stays at 100.
        Assert.Equal(150, monster.GetHurtValue(100, new() { BuffId = { 7 } }));
        Assert.Equal(100, monster.GetHurtValue(100, new() { BuffId = { 8 } }));
        // 250 of 1000 is exactly the limit of 0.25, which still counts as wounded, so the bonus of
        // 1 doubles the hit.
        monster.curHp = 250;
        Assert.Equal(200, monster.GetHurtValue(100, new()));
        // The attacker is known only by his id; if nobody has it, the hit is worth nothing.
        monster.SetAttackGpid("gone");
        Assert.Equal(0, monster.GetHurtValue(100, new()));
    }

    [Fact]
    public void WhatWasAppliedBeyondALimitIsTakenBackExactly()
    {
        var (attack, interval) = (hero.GetAttack(), hero.Controller.intervalAttackTime);

        // Attack is shown as 0 but the surplus is remembered, so adding the same amount later
        // gives the old value. The interval likewise: two bonuses of 0.5 would leave nothing and
        // stop at 0.2 of it, yet taking one back gives 0.5. Had the limit itself been stored, 0.7
        // would come out.
        hero.DecAttack(attack * 3);
        hero.IncAttackSpeedRatio(0.5f);
        hero.IncAttackSpeedRatio(0.5f);
        Assert.Equal(0, hero.GetAttack());
        Assert.Equal(interval * 0.2f, hero.Controller.intervalAttackTime, 0.001f);

        hero.IncAttack(attack * 3);
        hero.DecAttackSpeedRatio(0.5f);
        Assert.Equal(attack, hero.GetAttack());
        Assert.Equal(interval * 0.5f, hero.Controller.intervalAttackTime, 0.001f);
    }

    [Fact]
    public void HarmRoundsToEvenAndACureStopsAtTheMaximum()
    {
        var monster = battle.Put(Muddle, OutOfReach, hp: 100);
        // Halves go to the even neighbour: 2.5 costs 2 and 3.5 costs 4, together 6, where ordinary
        // rounding up would make it 7.
        new BuffResult(BuffType.Burn, hero.gpid) { Value = 2.5f }.Fire(monster.gpid);
        new BuffResult(BuffType.Burn, hero.gpid) { Value = 3.5f }.Fire(monster.gpid);
        Assert.Equal(94, monster.curHp);

        new BuffResult(BuffType.Cure, hero.gpid) { Value = 500 }.Fire(monster.gpid);
        // Harm to the lord earns the hero no credit, so his sum stays at the 6 from the monster.
        new BuffResult(BuffType.Burn, hero.gpid) { Value = 5 }.Fire(battle.Lord.gpid);
        Assert.Equal(100, monster.curHp);
        Assert.Equal(6, hero.heroHurtVaule);
    }

    [Fact]
    public void AngerArmsOneSkillAGainAndACastSpendsIt()
    {
        // The number is a gain, not a new total. Even one large enough for the super skill arms
        // just the smaller skill first, and the cast takes only that skill's price.
        hero.SetAnger(hero.superSkillAnger + 5, killEnemy: false);
        Assert.Equal(hero.Controller.specailSkill, hero.Controller.curSkill);
        hero.Controller.SpecialSkill(OutOfReach, null, 0);
        Assert.Equal(hero.superSkillAnger + 5 - hero.skillAnger, hero.CurAnger);

        hero.SetAnger(hero.skillAnger, killEnemy: false);
        // The gain before this has brought the total back to the super skill's price plus 5. A
        // gain of nothing is enough to arm the next skill.
        hero.SetAnger(0, killEnemy: false);
        Assert.Equal(hero.Controller.superSkill, hero.Controller.curSkill);
        hero.Controller.SpecialSkill(OutOfReach, null, 0);
        // A second cast must not push the anger below 0.
        hero.Controller.SpecialSkill(OutOfReach, null, 0);
        Assert.Equal(0, hero.CurAnger);
    }

    [Fact]
    public void EveryKillInACrowdBringsItsAngerByOrbOrAtOnce()
    {
        var crowd = Enumerable.Range(0, 8).Select(_ => battle.Put(Muddle, OutOfReach)).ToList();

        new AttackHit(crowd.ConvertAll(monster => monster.gpid), 9999, new(), hero.gpid).Fire();
        // One hit kills all eight, but only half of their anger is there at once; the other four
        // bring theirs by orbs, which arrive within the 0.7 seconds that follow.
        Assert.Equal(4 * crowd[0].angerValue, hero.CurAnger);
        battle.Run(0.7f);

        Assert.Equal(8 * crowd[0].angerValue, hero.CurAnger);
        Assert.Empty(battle.State.agentManager.agentMonsterList);
    }

    [Fact]
    public void TheHeroShootsAtTheVisibleStrayNearestToTheLord()
    {
        // All four stand on the same spot, so distance to the hero cannot decide; only the path
        // node does. Node 5 would be nearest to the lord, but one such stray is hidden and the
        // other out of reach, which leaves node 4, the second in the list.
        var beside = hero.Position with { Y = 0 } + Vector3.UnitZ * 2;
        AgentMonster[] strays = [.. new[] { 2, 4, 1, 5 }.Select(node => Walker(beside, node))];
        strays[3].obj!.Layer = "Hid";
        Walker(OutOfReach, 5);

        battle.RunUntil(() => hero.Controller.targetAgent is not null, 2);

        Assert.Same(strays[1], hero.Controller.targetAgent);
    }

    [Fact]
    public void AStrayWalksBackWhileReversedAndStandsWhileHeld()
    {
        // So much health that the hero cannot kill the stray before the test is over.
        var stray = battle.Put(hp: 1e6f);
        battle.Run(2);
        var turnedAt = stray.Position.X;

        new BuffResult(BuffType.Fear, "") { On = true }.Fire(stray.gpid);
        battle.Run(5);
        // Five seconds back are more than the two it walked, so it must stop at the first node and
        // not run beyond. Two seconds forward then bring it to where it turned.
        Assert.Equal(stray.pathNodes[0], stray.Position);
        new BuffResult(BuffType.Fear, "").Fire(stray.gpid);
        battle.Run(2);
        Assert.Equal(turnedAt, stray.Position.X, 0.1f);

        new BuffResult(BuffType.Frozen, "") { On = true }.Fire(stray.gpid);
        battle.Run(1);
        Assert.Equal(turnedAt, stray.Position.X, 0.1f);
        // A transfer moves the stray to a path node even while it is frozen.
        Strike(stray, 1, new() { SkillDamageType = (int)SkillDamageType.TRANSFER_ALONE });
        Assert.Equal(stray.pathNodes[1], stray.Position);
    }

    [Fact]
    public void AUsedModelComesBackCleanAndTheOldAgentLetsGoOfIt()
    {
        var first = battle.Put(Muddle, OutOfReach);
        // Any buff will do whose effect is not 0, as the model only has to carry particles when it
        // goes back.
        first.CreatBuffEffect(HeroManager.Instance.GetHeroBuffDic().Values.First(buff => buff.BuffEffect != 0).BuffEffect, BuffType.Burn);
        Assert.Single(first.obj!.All<Particles>());
        Strike(first, 9999, new());
        battle.Run(1);

        var second = battle.Put();

        Assert.Same(first.obj, second.obj);
        Assert.Empty(second.obj!.All<Particles>());
        Assert.Single(second.obj.All<AgentBaseController>());
        Assert.Equal(Vector3.One, second.Transform.LocalScale);
        // The dead stray keeps its own position although its former model now stands elsewhere;
        // following the model would drag it along.
        Assert.Equal(OutOfReach, first.Position);
    }

    [Fact]
    public void AHeroTakenOffLeavesNothingAndCanStandElsewhere()
    {
        var gpid = hero.gpid;
        hero.Controller.ClearHero();
        // The bar is gone only after a step.
        App.Step();
        Assert.Null(Scenes.Find<HeroAngerBar>());
        Assert.Equal([0, 0, 0], GameMgr.Instance!.battleHeros);

        // The same agent is used again with a new id, so ids kept from before no longer point to
        // him.
        GameMgr.Instance.CreatObj(hero.TakeBase(2));
        battle.Run(3);

        Assert.NotEqual(gpid, hero.gpid);
        Assert.True(GameMgr.Instance.IsAgentEmbattled(Joss, 2));
        Assert.True(hero.CurAnger > 0);
    }

    [Theory]
    [InlineData(141, 1)]
    [InlineData(143, 1)]
    [InlineData(151, 13)]
    [InlineData(152, 19)]
    [InlineData(153, 27)]
    [InlineData(154, 18)]
    [InlineData(155, 21)]
    public void TheLordsSkillsForTheRoadChangeHeroesOrStrays(int skillId, float seconds)
    {
        var stray = battle.Put(at: OutOfReach, hp: 1e9f);
        // Talents have to be there before the start of battle is announced, since that message
        // sets them off.
        battle.Lord.AddTalentSkillInfo(JsonValue.Parse($$"""[{"skillId": {{skillId}}, "level": 10}]"""));
        var before = Measure();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_BATTLE_START);
        battle.Run(seconds);
        Assert.NotEqual(before, Measure());

        // The arrays are compared value by value, so a change in any one of the six is enough.
        float[] Measure() =>
            [hero.GetAttack(), hero.GetAttackSpeed(), hero.GetDamageBonus(), hero.GetAngerRenewal(), hero.GetMaxHp(), stray.GetMoveSpeed()];
    }

    [Fact]
    public void TheLordsTalentsFireOnceAlsoAfterMoreHaveCome()
    {
        battle.Lord.AddTalentSkillInfo(JsonValue.Parse("""[{"skillId": 132, "level": 1}]"""));
        battle.Lord.AddTalentSkillInfo(JsonValue.Parse("""[{"skillId": 134, "level": 1}, {"skillId": 1, "level": 1}]"""));
        var (attack, interval) = (hero.GetAttack(), hero.GetAttackSpeed());
        // Three skills came in two calls, and two triggers are expected. If the second call
        // registered the first skill again, there would be more.
        Assert.Equal(2, battle.Lord.agentController!.skillTriggerList.Count);

        Strike(battle.Lord, battle.Lord.curHp / 2, new());
        Assert.True(hero.GetAttackSpeed() < interval);
        battle.Run(15);
        // A talent that fired twice would have raised the attack by about 8 percent instead of 4.
        // Six seconds later both values must be exactly as before.
        Assert.Equal(attack * 1.04f, hero.GetAttack(), 0.01f);
        battle.Run(6);

        Assert.Equal((attack, interval), (hero.GetAttack(), hero.GetAttackSpeed()));
    }

    [Fact]
    public void ABurstShowsElevenNumbersAtOnceAndThirtyInAll()
    {
        // All 40 hits fall before the first step. Eleven numbers appear in it, the others follow
        // until 30 are up, and the remaining ten are never shown. The first must still be visible
        // after 0.6 seconds for the count to hold.
        for (var hit = 0; hit < 40; hit++)
            Strike(battle.Put(Muddle, OutOfReach, hp: 1000), 1, new());

        App.Step();
        Assert.Equal(11, battle.State.HpParent.All<HarmValueWnd>().Count);
        battle.Run(0.6f);
        Assert.Equal(30, battle.State.HpParent.All<HarmValueWnd>().Count);
        battle.Run(1);
        Assert.Empty(battle.State.HpParent.All<HarmValueWnd>());
    }

    /// <summary>Also where one milestone lies right before another: nobody's head hides who stands behind him.</summary>
    [Theory]
    [InlineData("kettle_on")]
    [InlineData("reminders")]
    [InlineData("safe_hands")]
    [InlineData("hedge_gate")]
    [InlineData("sky_i")]
    [InlineData("sky_o")]
    public void EveryHeroIsPressedFromHisKneesUp(string map)
    {
        const float Knees = 25;
        BattlePlan OnMap() => TestBattle.Quiet() with { MapName = map, Towers = MonsterManager.Instance.GetBattleMap(map)!.Bases };
        // Eight heroes are offered, but a map may have room for fewer; more than four must stand
        // for the check to mean something.
        var fight = new TestBattle(App, OnMap, 1, Joss, 70002, 70009, 70015, 70010, 70007, 70001, 70003);
        Assert.True(fight.Heroes.Count > 4);
        Assert.All(fight.Heroes, standing =>
        {
            // The point goes from the world to the interface, there up by 25, then to the screen
            // and back into the world as a ray. The first hero it meets must bear the id of the
            // one who was aimed at.
            var knees = MapManger.RefreshHpPos(standing.Position) + Knees * Vector3.UnitY;
            var ray = Camera.Main!.Ray(Interface.ToScreen(knees.AsVector2()));
            var pressed = Physics.Ray(ray, MouseClickListener.RayLength, [TagType.TAG_TYPE_HERO]);
            Assert.Equal(standing.gpid, pressed?.Object.Name);
        });
    }

    /// <summary>Also at the edges of the picture, where whatever is high leans away from the middle.</summary>
    [Fact]
    public void ABarHangsStraightOverItsOwner()
    {
        var stray = battle.Put(Muddle, new(9, 0, 3), hp: 1000);
        foreach (var owner in (Agents[])[stray, battle.Lord])
        {
            // A little harm first, so that the owner has a bar to look at.
            Strike(owner, 1, new());
            battle.Run(0.1f);
            var (bar, feet) = (owner.agentController!.hpBar!.Transform.LocalPosition, MapManger.RefreshHpPos(owner.Position));
            Assert.True(MathF.Abs(bar.X - feet.X) < 1 && bar.Y > feet.Y + 30);
        }
    }

    [Fact]
    public void AShakeInAShakeEndsWhereTheCameraStood()
    {
        var camera = Camera.Main!.Transform;
        var before = (camera.Position, camera.Rotation);
        CameraShake.Main!.Execute(0.7f, 10, true, false);
        App.Step(3);
        Assert.NotEqual(before, (camera.Position, camera.Rotation));
        // The second shake begins while the camera is displaced. If it took that place for the
        // resting one, the camera would end there; one second outlasts the 0.7 of the shake.
        CameraShake.Main.Execute(0.7f, 10, true, false);
        battle.Run(1);
        Assert.Equal(before, (camera.Position, camera.Rotation));
    }

    /// <summary>
    /// Places a stray freely but tells it which path node it is heading for, so that its progress
    /// and its position can be chosen apart.
    /// </summary>
    private AgentMonster Walker(Vector3 at, int node)
    {
        var monster = battle.Put(Muddle, at, hp: 1e6f);
        monster.Controller.SetPathIndex(node);
        return monster;
    }

    /// <summary>
    /// The hit is made in the hero's name, so its harm is credited to him and kills bring him
    /// anger. It takes effect at once, without a step.
    /// </summary>
    private void Strike(Agents target, float value, SkillLevelEntity skill) => new AttackHit([target.gpid], value, skill, hero.gpid).Fire();
}
