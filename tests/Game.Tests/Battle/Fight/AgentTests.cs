using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle.Fight;

public sealed class AgentTests : HeadlessTest
{
    private const int Joss = 70018, Muddle = 100001, PuddleNot = 100005;

    private static readonly Vector3 OutOfReach = new(-12, 0, -8);

    private readonly TestBattle battle;
    private readonly AgentHero hero;

    public AgentTests()
    {
        battle = new TestBattle(App, TestBattle.Quiet, level: 1, Joss).Begin();
        hero = battle.Heroes[0];
    }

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
        Assert.All(looks.Zip(looks.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void BonusesCountOnlyForTheirSkillAndAgainstTheWounded()
    {
        var monster = battle.Put(Muddle, OutOfReach, hp: 1000);
        monster.SetAttackGpid(hero.gpid);
        monster.SetDamageBonusByBuffType(true, 0.5f, 7);
        hero.IncHpUnderDamageBonusRatio(1, 0.25f);

        Assert.Equal(150, monster.GetHurtValue(100, new() { BuffId = { 7 } }));
        Assert.Equal(100, monster.GetHurtValue(100, new() { BuffId = { 8 } }));
        monster.curHp = 250;
        Assert.Equal(200, monster.GetHurtValue(100, new()));
        monster.SetAttackGpid("gone");
        Assert.Equal(0, monster.GetHurtValue(100, new()));
    }

    [Fact]
    public void WhatWasAppliedBeyondALimitIsTakenBackExactly()
    {
        var (attack, interval) = (hero.GetAttack(), hero.Controller.intervalAttackTime);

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
        new BuffResult(BuffType.Burn, hero.gpid) { Value = 2.5f }.Fire(monster.gpid);
        new BuffResult(BuffType.Burn, hero.gpid) { Value = 3.5f }.Fire(monster.gpid);
        Assert.Equal(94, monster.curHp);

        new BuffResult(BuffType.Cure, hero.gpid) { Value = 500 }.Fire(monster.gpid);
        new BuffResult(BuffType.Burn, hero.gpid) { Value = 5 }.Fire(battle.Lord.gpid);
        Assert.Equal(100, monster.curHp);
        Assert.Equal(6, hero.heroHurtVaule);
    }

    [Fact]
    public void AngerArmsOneSkillAGainAndACastSpendsIt()
    {
        hero.SetAnger(hero.superSkillAnger + 5, killEnemy: false);
        Assert.Equal(hero.Controller.specailSkill, hero.Controller.curSkill);
        hero.Controller.SpecialSkill(OutOfReach, null, 0);
        Assert.Equal(hero.superSkillAnger + 5 - hero.skillAnger, hero.CurAnger);

        hero.SetAnger(hero.skillAnger, killEnemy: false);
        hero.SetAnger(0, killEnemy: false);
        Assert.Equal(hero.Controller.superSkill, hero.Controller.curSkill);
        hero.Controller.SpecialSkill(OutOfReach, null, 0);
        hero.Controller.SpecialSkill(OutOfReach, null, 0);
        Assert.Equal(0, hero.CurAnger);
    }

    [Fact]
    public void EveryKillInACrowdBringsItsAngerByOrbOrAtOnce()
    {
        var crowd = Enumerable.Range(0, 8).Select(_ => battle.Put(Muddle, OutOfReach)).ToList();

        new AttackHit(crowd.ConvertAll(monster => monster.gpid), 9999, new(), hero.gpid).Fire();
        Assert.Equal(4 * crowd[0].angerValue, hero.CurAnger);
        battle.Run(0.7f);

        Assert.Equal(8 * crowd[0].angerValue, hero.CurAnger);
        Assert.Empty(battle.State.agentManager.agentMonsterList);
    }

    [Fact]
    public void TheHeroShootsAtTheVisibleStrayNearestToTheLord()
    {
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
        var stray = battle.Put(hp: 1e6f);
        battle.Run(2);
        var turnedAt = stray.Position.X;

        new BuffResult(BuffType.Fear, "") { On = true }.Fire(stray.gpid);
        battle.Run(5);
        Assert.Equal(stray.pathNodes[0], stray.Position);
        new BuffResult(BuffType.Fear, "").Fire(stray.gpid);
        battle.Run(2);
        Assert.Equal(turnedAt, stray.Position.X, 0.1f);

        new BuffResult(BuffType.Frozen, "") { On = true }.Fire(stray.gpid);
        battle.Run(1);
        Assert.Equal(turnedAt, stray.Position.X, 0.1f);
        Strike(stray, 1, new() { SkillDamageType = (int)SkillDamageType.TRANSFER_ALONE });
        Assert.Equal(stray.pathNodes[1], stray.Position);
    }

    [Fact]
    public void AUsedModelComesBackCleanAndTheOldAgentLetsGoOfIt()
    {
        var first = battle.Put(Muddle, OutOfReach);
        first.CreatBuffEffect(HeroManager.Instance.GetHeroBuffDic().Values.First(buff => buff.BuffEffect != 0).BuffEffect, BuffType.Burn);
        Assert.Single(first.obj!.All<Particles>());
        Strike(first, 9999, new());
        battle.Run(1);

        var second = battle.Put();

        Assert.Same(first.obj, second.obj);
        Assert.Empty(second.obj!.All<Particles>());
        Assert.Single(second.obj.All<AgentBaseController>());
        Assert.Equal(Vector3.One, second.Transform.LocalScale);
        Assert.Equal(OutOfReach, first.Position);
    }

    [Fact]
    public void AHeroTakenOffLeavesNothingAndCanStandElsewhere()
    {
        var gpid = hero.gpid;
        hero.Controller.ClearHero();
        App.Step();
        Assert.Null(Scenes.Find<HeroAngerBar>());
        Assert.Equal([0, 0, 0], GameMgr.Instance!.battleHeros);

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
        battle.Lord.AddTalentSkillInfo(JsonValue.Parse($$"""[{"skillId": {{skillId}}, "level": 10}]"""));
        var before = Measure();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_BATTLE_START);
        battle.Run(seconds);
        Assert.NotEqual(before, Measure());

        float[] Measure() =>
            [hero.GetAttack(), hero.GetAttackSpeed(), hero.GetDamageBonus(), hero.GetAngerRenewal(), hero.GetMaxHp(), stray.GetMoveSpeed()];
    }

    [Fact]
    public void TheLordsTalentsFireOnceAlsoAfterMoreHaveCome()
    {
        battle.Lord.AddTalentSkillInfo(JsonValue.Parse("""[{"skillId": 132, "level": 1}]"""));
        battle.Lord.AddTalentSkillInfo(JsonValue.Parse("""[{"skillId": 134, "level": 1}, {"skillId": 1, "level": 1}]"""));
        var (attack, interval) = (hero.GetAttack(), hero.GetAttackSpeed());
        Assert.Equal(2, battle.Lord.agentController!.skillTriggerList.Count);

        Strike(battle.Lord, battle.Lord.curHp / 2, new());
        Assert.True(hero.GetAttackSpeed() < interval);
        battle.Run(15);
        Assert.Equal(attack * 1.04f, hero.GetAttack(), 0.01f);
        battle.Run(6);

        Assert.Equal((attack, interval), (hero.GetAttack(), hero.GetAttackSpeed()));
    }

    [Fact]
    public void ABurstShowsElevenNumbersAtOnceAndThirtyInAll()
    {
        for (var hit = 0; hit < 40; hit++)
            Strike(battle.Put(Muddle, OutOfReach, hp: 1000), 1, new());

        App.Step();
        Assert.Equal(11, battle.State.HpParent.All<HarmValueWnd>().Count);
        battle.Run(0.6f);
        Assert.Equal(30, battle.State.HpParent.All<HarmValueWnd>().Count);
        battle.Run(1);
        Assert.Empty(battle.State.HpParent.All<HarmValueWnd>());
    }

    [Fact]
    public void TheHitsOfOneSkillOnOneStrayAddUpInOneNumber()
    {
        var boss = battle.Put(Muddle, OutOfReach, hp: 1e6f);
        foreach (var skill in (int[])[1, 2, 1, 2, 1])
        {
            Strike(boss, 100, new() { SkillId = skill });
            battle.Run(0.1f);
        }
        var numbers = battle.State.HpParent.All<HarmValueWnd>().ToList();
        Assert.Equal(["200", "300"], numbers.Select(number => number.valueLab.Text).Order());
        Assert.True(MathF.Abs(numbers[0].Place.X - numbers[1].Place.X) > numbers[0].Room.X / 2
            || MathF.Abs(numbers[0].Place.Y - numbers[1].Place.Y) > 20);
    }

    /// <summary>There a small blow gets no number of its own, and still counts in the one of its skill.</summary>
    [Fact]
    public void TheyAddUpAmongManyNumbersToo()
    {
        var crowd = Enumerable.Range(0, 7).Select(_ => battle.Put(Muddle, OutOfReach, hp: 1e6f)).ToList();
        crowd.ForEach(static stray => stray.MakeRoom(1));
        foreach (var (skill, stray) in crowd.Index())
            Strike(stray, 100, new() { SkillId = skill + 1 });
        battle.Run(0.1f);
        Strike(crowd[0], 100, new() { SkillId = 1 });
        battle.Run(0.1f);
        var numbers = battle.State.HpParent.All<HarmValueWnd>().Select(number => number.valueLab.Text);
        Assert.Equal(["100", "100", "100", "100", "200"], numbers.Order());
    }

    /// <summary>Many kinds of blows, some on the same stray again and again, so that the sums grow beside each other.</summary>
    [Fact]
    public void NoNumberStandsOnAnotherNorOnAHerosFace()
    {
        var face = Box.Around(MapManger.FaceOf(hero).AsVector2(), new(40));
        var crowd = Enumerable.Range(0, 4).Select(i => battle.Put(Muddle, hero.Position + new Vector3(i * 0.6f, 0, -1), 1e9f)).ToList();
        for (var frame = 0; frame < 60; frame++)
        {
            if (frame < 12)
                Strike(crowd[frame % 4], MathF.Pow(9, 2 + frame / 3), new() { SkillId = frame % 8 });
            App.Step();
            var places = battle.State.HpParent.All<HarmValueWnd>()
                .Select(number => Box.Around(number.Place.AsVector2(), number.Room)).ToList();
            Assert.DoesNotContain(places.Index(), one => places.Take(one.Index).Any(one.Item.Overlaps));
            Assert.DoesNotContain(places, face.Overlaps);
        }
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
        var fight = new TestBattle(App, OnMap, 1, Joss, 70002, 70009, 70015, 70010, 70007, 70001, 70003);
        Assert.True(fight.Heroes.Count > 4);
        Assert.All(fight.Heroes, standing =>
        {
            var knees = MapManger.RefreshHpPos(standing.Position) + Knees * Vector3.UnitY;
            var ray = Camera.Main!.Ray(Interface.ToScreen(knees.AsVector2()));
            var pressed = Physics.Ray(ray, MouseClickListener.RayLength, [TagType.TAG_TYPE_HERO]);
            Assert.Equal(standing.gpid, pressed?.Object.Name);
        });
    }

    /// <summary>Neither while they pop up, nor while sums grow beside them, nor when they rise.</summary>
    [Fact]
    public void OverABossEveryNumberCanBeReadAsLongAsItStands()
    {
        const int Level = 60;
        var fight = new TestBattle(App, () => PracticeBattle.PlanOf("wildboss", 1, Level)!, Level, 70018, 70002, 70009, 70015, 70010);
        fight.Begin(automatic: true);
        var most = 0;
        for (var frame = 0; frame < 900; frame++)
        {
            fight.Run(1 / 30f, 1 / 30f);
            var numbers = fight.State.HpParent.All<HarmValueWnd>();
            var places = numbers.Select(PictureOf).ToList();
            Assert.DoesNotContain(places.Index(), one => places.Take(one.Index).Any(one.Item.Overlaps));
            most = Math.Max(most, places.Count);
        }
        Assert.True(most > 5);

        static Box PictureOf(HarmValueWnd number)
        {
            var width = number.valueLab.Width + (number.tipLab.Text == "" ? 0 : number.tipLab.Width);
            return Box.Around(number.Place.AsVector2(), new Vector2(width, number.valueLab.FontSize) * number.Transform.LocalScale.X);
        }
    }

    /// <summary>The bars of a crowd would bury it. Whoever loses its first lets the next one show.</summary>
    [Fact]
    public void InACrowdAFewBarsSpeakForAll()
    {
        var crowd = Enumerable.Range(0, 12).Select(i => battle.Put(Muddle, new(i % 3 * 0.5f, 0, i / 3 * 0.5f), hp: 1000)).ToList();
        crowd.ForEach(stray => Strike(stray, 1, new()));
        var loner = battle.Put(Muddle, new(-6, 0, 0), hp: 1000);
        Strike(loner, 1, new());
        battle.Run(0.6f);
        Assert.True(IsShown(loner) && IsShown(crowd[0]));
        Assert.InRange(crowd.Count(IsShown), 1, 4);

        var next = crowd.First(stray => !IsShown(stray));
        crowd.Where(IsShown).ToList().ForEach(stray => Strike(stray, 1000, new()));
        battle.Run(0.6f);
        Assert.True(IsShown(next));

        static bool IsShown(AgentMonster stray) => stray.Controller.hpBar is HpBar { whole.Alpha: 1 };
    }

    /// <summary>To some lords the road leads from behind, to others from the side.</summary>
    [Theory]
    [InlineData(110203)]
    [InlineData(110101)]
    public void TheLordsHealthHidesNobodyAtTheDoor(int wave)
    {
        var fight = new TestBattle(App, wave, level: 1, Joss).Begin();
        var bar = (HpBar)fight.Lord.agentController!.hpBar!;
        bar.Alarm(isOn: true);
        var road = GameMgr.Instance!.Field.Paths[0];
        foreach (var distance in (float[])[1.5f, 2.5f, 3.5f, 4.5f])
        {
            var stray = MapManger.RefreshHpPos(CalculateManager.Towards(road[^1], road[^2], distance)).AsVector2();
            Assert.False(bar.Place.Overlaps(new(stray.X - 12, stray.Y, 24, 36)), $"{distance} before the door");
        }
    }

    [Fact]
    public void NoStraysBarLiesOnTheFaceOfAHeroBeforeIt()
    {
        hero.Controller.SetCurAttackTime(float.MaxValue);
        var stray = battle.Put(Muddle, hero.Position, hp: 1000);
        Strike(stray, 1, new());
        var (bar, risen) = (((HpBar)stray.Controller.hpBar!).Transform, 0);
        for (var behind = .2f; behind < 4; behind += .2f)
        {
            stray.Transform.Position = new(hero.Position.X, 0, hero.Position.Z + behind);
            battle.Run(.5f);
            Assert.True(Vector3.Distance(bar.LocalPosition, MapManger.FaceOf(hero)) > 30, $"{behind} behind");
            risen += bar.LocalPosition.Y > MapManger.PlaceAbove(stray.Position, stray.offset).Y + 1 ? 1 : 0;
        }
        Assert.InRange(risen, 2, 15);
    }

    /// <summary>Also at the edges of the picture, where whatever is high leans away from the middle.</summary>
    [Fact]
    public void ABarHangsStraightOverItsOwner()
    {
        var stray = battle.Put(Muddle, new(9, 0, 3), hp: 1000);
        foreach (var owner in (Agents[])[stray, battle.Lord])
        {
            Strike(owner, 1, new());
            battle.Run(0.1f);
            var (bar, feet) = (owner.agentController!.hpBar!.Transform.LocalPosition, MapManger.RefreshHpPos(owner.Position));
            Assert.True(MathF.Abs(bar.X - feet.X) < 1 && bar.Y > feet.Y + 30);
        }
    }

    [Fact]
    public void ASkillThatHitsACrowdDoesNotHideItBehindNumbers()
    {
        var crowd = Enumerable.Range(0, 9).Select(_ => battle.Put(Muddle, OutOfReach, hp: 1000)).ToList();
        crowd.ForEach(stray => Strike(stray, 100, new() { SkillId = 7 }));
        App.Step();
        Assert.Equal(3, battle.State.HpParent.All<HarmValueWnd>().Count);
    }

    /// <summary>Where the road is full, one number tells of each blow, and it is small and pale.</summary>
    [Fact]
    public void OnAFullRoadNumbersLeaveTheStraysToBeSeen()
    {
        var alone = NumberOf(battle.Put(Muddle, OutOfReach, hp: 1000));
        battle.Run(2);
        var crowd = Enumerable.Range(0, 30).Select(_ => battle.Put(Muddle, OutOfReach, hp: 1000)).ToList();
        crowd.ForEach(stray => Strike(stray, 100, new() { SkillId = 7 }));
        App.Step();
        var one = Assert.Single(battle.State.HpParent.All<HarmValueWnd>());
        Assert.True(one.Room.X < 0.8f * alone.Width && one.valueLab.Alpha < 0.8f * alone.Alpha);

        (float Width, float Alpha) NumberOf(Agents stray)
        {
            Strike(stray, 100, new() { SkillId = 7 });
            App.Step();
            var number = Assert.Single(battle.State.HpParent.All<HarmValueWnd>());
            return (number.Room.X, number.valueLab.Alpha);
        }
    }

    [Fact]
    public void ABurningCrowdDoesNotHideBehindNumbersEither()
    {
        var crowd = Enumerable.Range(0, 9).Select(_ => battle.Put(Muddle, OutOfReach, hp: 1000)).ToList();
        crowd.ForEach(stray => new BuffResult(BuffType.Burn, hero.gpid) { Value = 100 }.Fire(stray.gpid));
        App.Step();
        Assert.Equal(3, battle.State.HpParent.All<HarmValueWnd>().Count);
    }

    /// <summary>Also one that nobody has touched: it is the most dangerous of all. And a Dinner Bell does, wherever it is.</summary>
    [Fact]
    public void WhoeverHasNearlyReachedTheLordStandsOutFromTheCrowd()
    {
        const int DinnerBell = 100042;
        var (far, near, bell) = (battle.Put(PuddleNot, hp: 1e6f), battle.Put(PuddleNot, hp: 1e6f), battle.Put(DinnerBell, hp: 1e6f));
        near.Controller.SetPathIndex(near.pathNodes.Count - 1);
        near.Transform.Position = battle.Lord.Position + Vector3.Normalize(near.pathNodes[^2] - near.pathNodes[^1]) * 3;
        battle.Run(0.1f);
        Assert.True(BarOf(near).alarm.ActiveInTree);
        Assert.False(BarOf(far).alarm.ActiveInTree);
        battle.Run(0.1f);
        Assert.Equal((false, true, true), (IsSeenFirst(far), IsSeenFirst(near), IsSeenFirst(bell)));

        near.Controller.SetPathIndex(1);
        near.Transform.Position = near.pathNodes[0];
        battle.Run(0.1f);
        Assert.False(BarOf(near).alarm.ActiveInTree);

        static HpBar BarOf(AgentMonster stray) => (HpBar)stray.Controller.hpBar!;

        static bool IsSeenFirst(AgentMonster stray) => stray.Controller.Object.Below<Model>()!.IsLookedFor;
    }

    [Fact]
    public void AShakeInAShakeEndsWhereTheCameraStood()
    {
        var camera = Camera.Main!.Transform;
        var before = (camera.Position, camera.Rotation);
        CameraShake.Main!.Execute(0.7f, 10, true, false);
        App.Step(3);
        Assert.NotEqual(before, (camera.Position, camera.Rotation));
        CameraShake.Main.Execute(0.7f, 10, true, false);
        battle.Run(1);
        Assert.Equal(before, (camera.Position, camera.Rotation));
    }

    private AgentMonster Walker(Vector3 at, int node)
    {
        var monster = battle.Put(Muddle, at, hp: 1e6f);
        monster.Controller.SetPathIndex(node);
        return monster;
    }

    private void Strike(Agents target, float value, SkillLevelEntity skill) => new AttackHit([target.gpid], value, skill, hero.gpid).Fire();
}
