using static Sixways.Game.Tests.Support.Aiming;

namespace Sixways.Game.Tests.Battle.Aims;

public sealed class AimTests : HeadlessTest
{
    private const int Circle = 20003, Single = 120003, Strip = 180003, Fan = 180004, Blessing = 340004, Muddle = 100001, Storm = 260004;
    private const float Tough = 1e6f, FaceHeight = 100;

    private readonly TestBattle battle;
    private readonly Aiming aiming;

    /// <summary>The ground below the first base, and the way from there to the field's middle.</summary>
    private readonly Vector3 foot, inwards;

    public AimTests()
    {
        battle = new TestBattle(App, () => TestBattle.Quiet() with { AssistTowerId = 502, AssistTowerAt = new(-9, 0, -4) }, level: 1);
        battle.Begin();
        aiming = new(App);
        foot = GameMgr.Instance!.towerBottomDic[0].Transform.Position with { Y = 0 };
        inwards = new(foot.X > 0 ? -1 : 1, 0, 0);
    }

    private static JoystickBase Aim => JoystickBase.Current!;

    private static IEnumerable<int> EverySkill =>
        Enumerable.Range(1, 36).SelectMany(static hero => new[] { hero * 10_000 + 3, hero * 10_000 + 4 });

    /// <summary>Places are steps from the hero: inwards, and up the field.</summary>
    [Theory]
    [InlineData(Circle, typeof(JoystickRoundness), "4,0", "4,2.3 5,-1", "4,3.6 0,2")]
    [InlineData(Circle, typeof(JoystickRoundness), "11,0", "7.9,0", "8.5,0 11,0")]
    [InlineData(230004, typeof(JoystickRoundness), "5,0", "5,3", "5,-3.8")]
    [InlineData(50004, typeof(JoystickRoundness), "6,0", "6,3", "6,-4")]
    [InlineData(Single, typeof(JoystickAlone), "6,0", "6,0", "3,0 6,-3")]
    [InlineData(Single, typeof(JoystickAlone), "5,0", "6,0", "3,0")]
    [InlineData(100003, typeof(JoystickAlone), "6,0", "6,0", "3,-3")]
    [InlineData(10004, typeof(JoystickSelfRoundness), "8,0", "3.8,0 -2,2", "4.6,0")]
    [InlineData(110003, typeof(JoystickLine), "3,-3", "12,-3 -2,-1.2 5,-4.8", "3,0 3,-6")]
    [InlineData(Strip, typeof(JoystickDirLine), "3,0", "5.7,1 2,-1", "6.5,0 3,1.6 -2,0")]
    [InlineData(190003, typeof(JoystickDirLine), "3,0", "11,1 4,-1", "4,1.7 -3,0")]
    [InlineData(Fan, typeof(JoystickSector), "3,0", "5,0 2,3", "5.6,0 1,3 -2,0")]
    [InlineData(40004, typeof(JoystickFullScreen), "3,0", "12,3 -2,-3", "")]
    public void WhatLightsUpIsWhatIsHit(int skillId, Type kind, string pointed, string inside, string outside)
    {
        var hero = Lend(skillId);
        var (reached, spared) = (Strays(inside), Strays(outside));
        var hit = HitsOf(skillId);
        battle.State.SetBattleTimeScale(1.5f);

        aiming.Hold(hero, PointOf(Places(pointed)[0] + Vector3.UnitY * (kind == typeof(JoystickAlone) ? 0.5f : 0)));
        Assert.IsType(kind, Aim);
        Assert.True(Clock.Scale == 0 && GameMgr.Instance!.Field.Dimmed && IsLit(hero));
        Assert.Equal(reached, battle.Monsters.Where(IsLit));
        App.Player.Release();

        AssertOver();
        Assert.InRange(hero.CurAnger, 0, hero.skillAnger - 1);
        battle.Run(5);
        Assert.Equal(reached, reached.Concat(spared).Where(stray => hit.Contains(stray.gpid)));
        Assert.Equal(hero.birthPos, hero.Position);
    }

    [Fact]
    public void AClickCastsEverySkillOfEveryHeroAndHitsAllWhomItLights()
    {
        var faults = new List<string>();
        var crowd = Enumerable.Range(0, 60).Select(_ => battle.Put(Muddle, foot, 1000 * Tough)).ToList();
        foreach (var skillId in EverySkill)
        {
            var hero = Lend(skillId);
            var (skill, hit) = (hero.Controller.curSkill!, HitsOf(skillId));
            foreach (var (index, stray) in crowd.Index())
            {
                stray.ResetBuff();
                stray.Transform.Position = foot + inwards * (2 + index / 6 * 1.1f) + Vector3.UnitZ * (index % 6 * 0.9f - 2.3f);
            }

            App.Player.Press(PointOf(hero));
            var lit = crowd.FindAll(IsLit);
            App.Player.Release();
            AssertOver();
            Assert.True(hero.Controller.onUseSpecialSkill, $"{skillId} was not cast.");
            // The circling bodies pass between those who stand still.
            if (skill.SkillPower == 0 || skill.Kind == SkillDamageType.OBJECT_ROTATION)
                continue;
            int Missed() => lit.Count(stray => !hit.Contains(stray.gpid));
            for (var tenth = 0; tenth < 50 && Missed() > 0; tenth++)
                battle.Run(0.1f);
            if (lit.Count == 0 || Missed() > 0)
                faults.Add($"{skillId} ({skill.Kind}) misses {Missed()} of {lit.Count}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The one whom it meant has fallen meanwhile. Only what it has given to somebody else is paid for.</summary>
    [Fact]
    public void ASkillThatFindsNobodyIsReadyAgain()
    {
        const float LongestSkill = 9;
        var lost = new List<string>();
        foreach (var skillId in EverySkill)
        {
            var hero = Lend(skillId);
            var skill = hero.Controller.curSkill!;
            if (CalculateManager.GetCampType(skill.Side) != AgentType.MONSTER)
                continue;
            var stray = Strays("3,0")[0];
            hero.Controller.SpecialSkill(stray.Position, stray, time: 0);
            stray.curHp = 0;
            stray.Controller.BeCombat(null, true, default);
            for (var second = 0; second < LongestSkill && hero.Controller.curSkill == skill && !hero.Controller.CanAim; second++)
                battle.Run(1, step: 1 / 30f);
            if (!hero.Controller.CanAim || hero.Controller.curSkill != skill)
                lost.Add($"{skillId} ({skill.Kind})");
        }
        Assert.True(lost.Count == 0, string.Join('\n', lost));
    }

    [Fact]
    public void TalentsPayOnceForASkillThatHasToBeTriedAgain()
    {
        var paid = 0;
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_USE_ANGER_SKILL, _ => paid++);
        var hero = Lend(Circle);
        for (var tries = 0; tries < 3; tries++)
        {
            Assert.True(hero.Controller.CanAim);
            hero.Controller.SpecialSkill(hero.Position + 3 * Vector3.UnitX, null, time: 0);
            battle.Run(6, step: 1 / 30f);
        }
        Assert.Equal(1, paid);
    }

    /// <summary>Up to the edges of the picture, and in every direction, also where a click would cast elsewhere.</summary>
    [Theory]
    [InlineData(Circle)]
    [InlineData(110003)]
    [InlineData(Strip)]
    [InlineData(Fan)]
    public void TheMarkFollowsThePointerAllOverThePicture(int skillId)
    {
        const float Near = 0.8f, Margin = 20, Step = 62, Figure = 90, Pull = 64;
        var hero = Lend(skillId);
        var (feet, press) = (hero.Position.OnGround(), PointOf(hero));
        var stray = PointOf(Strays("0,3")[0]);
        var astray = new List<string>();
        for (var y = Margin; y < Screen.Height; y += Step)
        {
            for (var x = Margin; x < Screen.Width; x += Step)
            {
                var pointer = new Vector2(x, y);
                // Whoever points at a stray means him, and not the ground behind.
                if (Vector2.Distance(pointer, press) <= Pull || Vector2.Distance(pointer, stray) <= Figure)
                    continue;
                aiming.Hold(hero, pointer);
                App.Step(1);
                var ground = Physics.Ray(Camera.Main!.Ray(pointer), MouseClickListener.RayLength, [TagType.TAG_TYPE_MAPGROUND])!.Value;
                if (Away(ground.Point.OnGround(), Aim.targetPoint.OnGround()) > Near)
                    astray.Add($"{pointer}");
                Aim.ChangeSkill();
                App.Player.Release();
            }
        }
        Assert.Empty(astray);

        float Away(Vector3 pointed, Vector3 aimed) => Aim switch
        {
            JoystickLine => MathF.Abs(pointed.Z - aimed.Z),
            JoystickRoundness => Vector3.Distance(aimed, CalculateManager.Towards(
                feet, pointed, MathF.Min(Vector3.Distance(feet, pointed), Aim.skillData.AttackRange))),
            _ => Vector3.Distance(CalculateManager.Direction(pointed - feet), CalculateManager.Direction(aimed - feet)),
        };
    }

    /// <summary>
    /// Of two groups a click strikes the one that loses more, unless many would fall in the other; and the boss before all, unless he has a
    /// shield.
    /// </summary>
    [Theory]
    [InlineData(Circle)]
    [InlineData(Strip)]
    public void AClickMeansTheBossOrWhereItDoesMost(int skillId)
    {
        const int Button = 100113;
        var fight = new TestBattle(App, () => TestBattle.Quiet() with { BossId = Button }, level: 1).Begin();
        var hero = Lend(skillId);
        var weak = Weak("0,-3 0.3,-3.6 0.5,-3");
        var strong = Strays("3.2,0 3.5,0.2").ConvertAll(static stray => stray.gpid);
        List<string> Clicked()
        {
            App.Player.Press(PointOf(hero));
            var struck = Aim.selectAgents;
            Aim.ChangeSkill();
            App.Player.Release();
            return struck;
        }
        Assert.Equal(strong, Clicked());

        var boss = fight.Put(Button, Places("-1,4")[0], Tough);
        Assert.Equal([boss.gpid], Clicked());

        boss.isOpenShield = true;
        Assert.Equal(strong, Clicked());

        weak.AddRange(Weak("0.5,-3.6 0.2,-3.3"));
        Assert.Equal(weak, Clicked());

        List<string> Weak(string steps) => Strays(steps).ConvertAll(static stray =>
        {
            stray.curHp = 1;
            return stray.gpid;
        });
    }

    /// <summary>But whoever pulls it there means it.</summary>
    [Fact]
    public void AClickKeepsASkillThatOnlyShieldsWouldFeel()
    {
        var (hero, stray) = (Lend(Storm), Strays("3.2,0")[0]);
        (stray.isOpenShield, var anger) = (true, hero.CurAnger);

        App.Player.Click(PointOf(hero));
        App.Step(2);
        Assert.Equal((anger, true, false), (hero.CurAnger, App.Player.Sees("Shielded"), hero.Controller.joystickScrip!.HasSomebodyInReach));

        App.Player.Drag(PointOf(hero), PointOf(stray));
        Assert.True(hero.CurAnger < anger);
    }

    /// <summary>The shield takes the blow, but not the way back.</summary>
    [Fact]
    public void AClickSendsAShieldedBossBackWhoHasComeFar()
    {
        const int Anchor = 220003, Button = 100113;
        var fight = new TestBattle(App, () => TestBattle.Quiet() with { BossId = Button }, level: 1).Begin();
        var (hero, boss) = (Lend(Anchor), fight.Put(Button, hp: 1000 * Tough));
        fight.RunUntil(() => boss.Position.X >= hero.Position.X);
        Strays("3,0 3,-1");
        boss.isOpenShield = true;
        var way = boss.Controller.GetDistanceForTarget();

        App.Player.Click(PointOf(Arm(hero, Anchor)));
        fight.Run(2);

        Assert.True(boss.Controller.GetDistanceForTarget() > way);
    }

    /// <summary>He is somewhere else by the time of each blow.</summary>
    [Theory]
    [InlineData(Storm, 4)]
    [InlineData(230004, 1)]
    [InlineData(20003, 2)]
    public void AClickFindsWhoeverWalksFast(int skillId, int blows)
    {
        const int Cat = 100129;
        var (stray, hit, hero) = (battle.Put(Cat, hp: 1000 * Tough), HitsOf(skillId), Lend(skillId));
        battle.RunUntil(() => stray.Position.X >= hero.Position.X);

        App.Player.Click(PointOf(Arm(hero, skillId)));
        battle.Run(4);

        Assert.Equal(blows, hit.Count);
    }

    /// <summary>Part of the wind-up is over by then, and they walk less far.</summary>
    [Fact]
    public void APressThatIsHeldForAWhileStillFindsWhoeverWalks()
    {
        const int Cat = 100129;
        var (stray, hit, hero) = (battle.Put(Cat, hp: 1000 * Tough), HitsOf(Circle), Lend(Circle));
        battle.RunUntil(() => stray.Position.X >= hero.Position.X);
        Arm(hero, Circle);

        App.Player.Press(PointOf(hero));
        var atOnce = Aim.targetPoint;
        battle.Run(2);
        var (later, aim) = (Aim.targetPoint, Aim);
        App.Player.Release();
        battle.Run(3);

        Assert.True(Vector3.Distance(later, stray.pathNodes[0]) < Vector3.Distance(atOnce, stray.pathNodes[0]));
        Assert.NotEmpty(hit);
    }

    /// <summary>He is in reach now, but strikes the lord before the blow.</summary>
    [Fact]
    public void AClickDoesNotCountOnWhoeverWillHaveReachedTheLord()
    {
        const int WholeField = 40004;
        var (stray, hero) = (battle.Put(Muddle, hp: Tough), Lend(WholeField));
        battle.RunUntil(() => Vector3.Distance(stray.Position, battle.Lord.Position) < 1.3f);

        App.Player.Click(PointOf(Arm(hero, WholeField)));
        Assert.True(hero.Controller.CanAim && App.Player.Sees("gone by then"));

        var other = Strays("3,0")[0];
        App.Player.Press(PointOf(hero));
        Assert.Equal([other.gpid], Aim.selectAgents);
    }

    [Fact]
    public void AClickKeepsWhatWouldComeTooLate()
    {
        const int Cat = 100129, Bear = 140004;
        var (stray, hero) = (battle.Put(Cat, hp: 1000 * Tough), Lend(Bear));
        battle.RunUntil(() => stray.Position.X >= hero.Position.X + 0.6f);

        App.Player.Click(PointOf(Arm(hero, Bear)));

        AssertOver();
        Assert.True(hero.Controller.CanAim && App.Player.Sees("gone by then"));
    }

    [Fact]
    public void AClickChoosesTheCrowdAndIsNeverWasted()
    {
        var hero = Lend(Strip);
        App.Player.Click(PointOf(hero));
        AssertOver();
        Assert.True(hero.Controller.CanAim && App.Player.Sees("Nobody is in reach"));

        Strays("3,0");
        var crowd = Strays("0,-3 0.5,-5");
        var hit = HitsOf(Strip);
        // The hand may slip.
        App.Player.Press(PointOf(hero));
        App.Player.MoveTo(Pointer.Position + new Vector2(30, 25));
        App.Player.Release();
        battle.Run(2);

        Assert.Equal(crowd.Select(stray => stray.gpid), hit.Distinct());
    }

    /// <summary>The one whom it meant falls just then, and somebody else is about to come.</summary>
    [Fact]
    public void AClickWithASlippedHandIsKeptWhereItFindsNobody()
    {
        var (hero, stray) = (Lend(Circle), Strays("3,0")[0]);
        App.Player.Press(PointOf(hero));
        App.Player.MoveTo(Pointer.Position + new Vector2(30, 25));
        for (var frame = 0; frame < 9; frame++)
            battle.State.AddMonsterQueue(AgentMonster.Of(Muddle, stray.pathId, default, 1)!);
        new AttackHit([stray.gpid], 10 * Tough, new(), hero.gpid).Fire();
        App.Player.Release();

        AssertOver();
        Assert.True(hero.Controller.CanAim);
    }

    /// <summary>The press itself is too short for anybody to see where the skill goes.</summary>
    [Theory]
    [InlineData(Circle)]
    [InlineData(Strip)]
    [InlineData(Fan)]
    [InlineData(100004)]
    public void AClickLeavesItsMarkUntilTheBlow(int skillId)
    {
        static int Traces() => GameMgr.Instance!.Object.Children.Count(static child => child.Get<GroundMark>() is { Alpha: > 0 });
        var (hero, stray) = (Lend(skillId), Strays("3,0")[0]);
        App.Player.Click(PointOf(hero));
        AssertOver();
        Assert.Equal(1, Traces());
        var mark = GameMgr.Instance!.Object.Children.Single(static child => child.Get<GroundMark>() is not null);
        Assert.InRange(Vector3.Distance(mark.Transform.Position, stray.Position), 0, 6);
        battle.Run(1.5f);
        Assert.Equal(0, Traces());
    }

    /// <summary>A blow that was under way may fell the crowd between the press and the release.</summary>
    [Fact]
    public void AClickMeansWhoeverIsLeftWhenTheCrowdFalls()
    {
        var hero = Lend(Strip);
        var (crowd, left, hit) = (Strays("0,-3 0.5,-5"), Strays("3,0")[0], HitsOf(Strip));
        App.Player.Press(PointOf(hero));
        Assert.Equal(crowd.Select(stray => stray.gpid), Aim.selectAgents);

        new AttackHit([.. crowd.Select(stray => stray.gpid)], 10 * Tough, new(), hero.gpid).Fire();
        App.Player.Release();
        battle.Run(2);

        Assert.Equal([left.gpid], hit.Distinct());
    }

    /// <summary>Whoever pulls corrects a good aim instead of beginning with none, and feels his hand at once.</summary>
    [Theory]
    [InlineData(Circle)]
    [InlineData(Strip)]
    [InlineData(Fan)]
    [InlineData(Single)]
    [InlineData(110003)]
    public void APullBringsTheMarkFromThePlaceOfAClickToTheHandWithoutAJump(int skillId)
    {
        var hero = Lend(skillId);
        var (near, other) = (Strays("3,0")[0], Strays("3,-3 3.4,-3.2"));
        App.Player.Press(PointOf(hero));
        var clicked = Aim.selectAgents;
        AssertFollows();

        var meant = clicked.Contains(near.gpid) ? other[^1] : near;
        App.Player.MoveTo(PointOf(meant));
        Assert.Contains(meant.gpid, Aim.selectAgents);
    }

    /// <summary>A click shows where the blows will find him, which is far ahead of him.</summary>
    [Theory]
    [InlineData(Storm)]
    [InlineData(Circle)]
    [InlineData(230004)]
    [InlineData(Single)]
    public void APullLeavesAWalkerWithoutAJump(int skillId)
    {
        const int Cat = 100129;
        var (stray, hero) = (battle.Put(Cat, hp: 1000 * Tough), Lend(skillId));
        battle.RunUntil(() => stray.Position.X >= hero.Position.X);
        App.Player.Press(PointOf(Arm(hero, skillId)));
        AssertFollows();
    }

    /// <summary>He stands so near that the pointer has hardly left the hero.</summary>
    [Theory]
    [InlineData(Circle)]
    [InlineData(Strip)]
    [InlineData(Fan)]
    [InlineData(Single)]
    public void WhoeverPullsToANearStrayStrikesHimAndNotTheCrowd(int skillId)
    {
        var hero = Lend(skillId);
        Strays("-3,-3 -3.4,-3.2 -3.2,-3");
        var near = Strays("1.3,0")[0];
        aiming.Hold(hero, PointOf(near));
        Assert.Equal([near.gpid], Aim.selectAgents);
    }

    /// <summary>Somebody just beyond its edge is struck, too, but nobody is given up for another.</summary>
    [Theory]
    [InlineData("4,2.8", "4,2.8")]
    [InlineData("4,-1 4,2.8", "4,-1 4,2.8")]
    [InlineData("4,-2.3 4,2.8", "4,-2.3")]
    [InlineData("4,3.8", "")]
    public void TheMarkClingsALittleToThoseWhomItWouldJustMiss(string strays, string struck)
    {
        var hero = Lend(Circle);
        var all = Strays(strays);

        aiming.Hold(hero, PointOf(Places("4,0")[0]));

        var expected = all.FindAll(stray => Places(struck).Exists(place => Vector3.Distance(place, stray.Position) < 0.1f));
        Assert.Equal(expected.Select(static stray => stray.gpid), Aim.selectAgents);
    }

    [Fact]
    public void HeroesHideNobodyFromWhoeverAims()
    {
        static float Solid(Agents agent) => agent.obj!.Below<Model>()!.Alpha;
        var (friend, hero, stray) = (Lend(Circle, place: 1), Lend(Strip), Strays("3,0")[0]);

        aiming.Hold(hero, PointOf(stray.Position));
        Assert.True(Solid(friend) < 1 && Solid(hero) < 1);
        Assert.Equal(1, Solid(stray));
        App.Player.Release();

        AssertOver();
        Assert.Equal((1, 1), (Solid(friend), Solid(hero)));
    }

    /// <summary>Also where his anger is enough for the next skill at once: then they light up anew.</summary>
    [Theory]
    [InlineData(1.6f, false)]
    [InlineData(2.1f, true)]
    public void TheSignsOfASkillGoOutWithTheCast(float skills, bool isReadyAgain)
    {
        var hero = Lend(Circle);
        var (bar, mark) = (hero.Controller.angerBar!, Scenes.Find<ReadyMark>()!);
        Strays("3,0");
        App.Step();
        Assert.True(bar.angerEffect.Active && mark.face.Active);

        hero.SetAnger(hero.skillAnger * (skills - 1), killEnemy: false);
        App.Player.Click(PointOf(hero));
        battle.Run(0.2f);
        Assert.False(bar.angerEffect.Active || mark.face.Active);
        Assert.Equal(0, bar.anger1.Material.Get(Engine.Material.CutRate).X);

        battle.Run(2);
        Assert.True(bar.anger1.Material.Get(Engine.Material.CutRate).X > 0);
        Assert.Equal((isReadyAgain, isReadyAgain), (bar.angerEffect.Active, mark.face.Active));
    }

    [Theory]
    [InlineData("6,-3")]
    [InlineData("10,0")]
    public void OneTargetMustBeUnderThePointerAndInReach(string pointed)
    {
        var hero = Lend(Single);
        Strays("3,0 10,0");

        aiming.Hold(hero, PointOf(Places(pointed)[0] + Vector3.UnitY * 0.5f));
        App.Player.Release();

        AssertOver();
        Assert.True(hero.Controller.CanAim);
    }

    /// <summary>
    /// Out of reach or beside everybody, from a hero or from the tower. It is told which before one lets go and after, also while somebody
    /// far away is turned back.
    /// </summary>
    [Theory]
    [InlineData(Circle, "0,-5", "Nobody there")]
    [InlineData(Single, "12,0", "Too far")]
    [InlineData(Single, "1,-3", "Nobody there")]
    [InlineData(Strip, "0,5", "Nobody there")]
    [InlineData(null, "0,6", "Nobody there")]
    public void AnAimAtNobodySaysWhyAndKeepsTheSkill(int? skillId, string pointed, string why)
    {
        const int Fright = 14000401;
        var tower = (AgentAssistTower)battle.State.agentManager.assistTowerHeroList[0];
        tower.SetAnger(tower.skillAnger, killEnemy: false);
        Agents caster = skillId is { } id ? Lend(id) : tower;
        var (near, far) = (battle.Put(Muddle, caster.Position.OnGround() + inwards * 3, Tough), Strays("13,0 14,0 12,0"));
        battle.State.bufferManager.AddBuff(battle.Put(Muddle, hp: Tough).gpid, caster.gpid, Fright, null);
        App.Step();

        aiming.Hold(caster, PointOf(near));
        Assert.False(App.Player.Sees("the skill is kept"));
        App.Player.MoveTo(PointOf(Places(pointed)[0] + Vector3.UnitY * 0.5f));
        Assert.True(App.Player.Sees(why));
        Assert.DoesNotContain(far, IsLit);
        App.Player.Release();
        App.Step();

        AssertOver();
        Assert.True(App.Player.Sees(why) && App.Player.Sees("saved for later") && ((AgentCasterController)caster.agentController!).CanAim);
    }

    /// <summary>A newcomer pulled his first skill onto a stray's wing six times, and was told that nobody was there.</summary>
    [Theory]
    [InlineData(Single, 24, 10)]
    [InlineData(Strip, -35, 0)]
    public void WhoeverPointsAtAHatOrAWingMeansTheOneWhoWearsIt(int skillId, int right, int up)
    {
        var (hero, stray) = (Lend(skillId), Strays("2,4")[0]);

        aiming.Hold(hero, PointOf(stray) + new Vector2(right, up));

        Assert.Equal([stray.gpid], Aim.selectAgents);
    }

    /// <summary>Whether he might come nearer in time or not, it is told that he is too far away now.</summary>
    [Theory]
    [InlineData(Circle, "13,0")]
    [InlineData(Single, "13,0")]
    [InlineData(Strip, "11,1")]
    [InlineData(Fan, "9,1")]
    public void WhoeverMeansSomebodyBeyondTheReachIsToldThatItIsTooFar(int skillId, string pointed)
    {
        var hero = Lend(skillId);
        var far = Strays("13,0")[0];

        aiming.Hold(hero, skillId == Single ? PointOf(far) : PointOf(Places(pointed)[0]));

        Assert.Empty(Aim.selectAgents);
        Assert.True(App.Player.Sees("Too far away") || App.Player.Sees("Out of reach"));
    }

    /// <summary>Only where it strikes for so long, and they come that way.</summary>
    [Theory]
    [InlineData(Storm, 4.4f, true)]
    [InlineData(Storm, -4.4f, false)]
    [InlineData(Strip, 4.4f, false)]
    public void ASkillMayWaitForWhoeverIsOnHisWay(int skillId, float ahead, bool isCast)
    {
        var (hero, hit, stray) = (Lend(skillId), HitsOf(skillId), battle.Put(Muddle, hp: Tough));
        battle.RunUntil(() => stray.Position.X >= hero.Position.X);
        Arm(hero, skillId);

        aiming.Hold(hero, PointOf(stray.Position + Vector3.UnitX * ahead));
        Assert.Empty(Aim.selectAgents);
        Assert.Equal(isCast, App.Player.Sees("They will run into it"));
        App.Player.Release();
        battle.Run(4);

        Assert.Equal(isCast ? [stray.gpid] : [], hit.Distinct());
    }

    [Fact]
    public void LookingForWhoeverComesLeavesHardlyAnyGarbage()
    {
        const int Stun = 5000401, Frames = 20, MostBytes = 5000;
        var hero = Lend(Strip);
        foreach (var stray in Enumerable.Range(0, 100).Select(_ => battle.Put(Muddle, hp: Tough)))
            battle.State.bufferManager.AddBuff(stray.gpid, hero.gpid, Stun, null);
        App.Step();
        aiming.Hold(hero, PointOf(Places("0,5")[0]));
        // The first words and marks cost something once.
        App.Step(2 * Frames);

        var before = GC.GetAllocatedBytesForCurrentThread();
        App.Step(Frames);
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;

        Assert.True(Aim.selectAgents.Count == 0 && App.Player.Sees("Nobody there"));
        Assert.InRange(bytes, 0, MostBytes);
    }

    /// <summary>The boss is seen before them, and the pointer rests on him.</summary>
    [Theory]
    [InlineData(Circle, 6, true)]
    [InlineData(Strip, 6, true)]
    [InlineData(Circle, 1, false)]
    public void ACrowdBehindTheBossCanBeAimedAt(int skillId, int size, bool isAimedAt)
    {
        const int Boss = 100101;
        var fight = new TestBattle(App, () => TestBattle.Quiet() with { BossId = Boss }, level: 1).Begin();
        var (hero, at) = (Lend(skillId), Places("3.5,-1")[0]);
        var boss = fight.Put(Boss, at, Tough);
        var crowd = Enumerable.Range(0, size).Select(PlaceBehind).Select(place => fight.Put(Muddle, place, Tough)).ToList();
        App.Step(2);

        aiming.Hold(hero, PointOf(at + Vector3.UnitZ * 4.35f));

        Assert.Equal(isAimedAt, crowd.TrueForAll(IsLit));
        Assert.Equal(!isAimedAt, IsLit(boss));

        Vector3 PlaceBehind(int i) => at + new Vector3(i % 3 * 0.7f - 0.7f, 0, 4 + i / 3 * 0.7f);
    }

    [Fact]
    public void ABlessingGoesToTheHeroUnderThePointer()
    {
        var (friend, hero) = (Lend(Circle, place: 1), Lend(Blessing));
        var attack = friend.GetAttack();

        aiming.Hold(hero, PointOf(Strays("4,0")[0]));
        Assert.True(Aim.selectAgents.Count == 0 && App.Player.Sees("helps a friend"));
        App.Player.MoveTo(PointOf(friend));
        Assert.Equal([friend.gpid], Aim.selectAgents);
        App.Player.Release();

        battle.RunUntil(() => friend.GetAttack() > attack, mostSeconds: 3);
    }

    [Fact]
    public void TheWindUpIsPlayedWhileAimingAndNotAgain()
    {
        var (hero, stray) = (Lend(Circle), Strays("4,0")[0]);
        aiming.Hold(hero, PointOf(stray.Position));
        var pose = hero.Controller.agentAnimator.State;
        battle.Run(5);
        Assert.Equal(pose, hero.Controller.agentAnimator.State);
        Assert.NotEqual(Animator.Rest, pose);

        App.Player.Release();
        App.Step(2);

        Assert.Single(battle.State.ActionManager.Actions);
    }

    [Theory]
    [InlineData("the target dies")]
    [InlineData("the hero is taken off")]
    [InlineData("the hero is hidden")]
    [InlineData("the anger is drained")]
    [InlineData("the battle ends")]
    [InlineData("the battle is left")]
    [InlineData("time is set running")]
    public void WhateverHappensMeanwhileNothingIsCastAndTimeRunsAgain(string accident)
    {
        var (hero, stray) = (Lend(Single), Strays("4,0")[0]);
        var casts = 0;
        WQMsgDispatcher.RegisterMsg(SceneEvent.SKILL_CAST, _ => casts++);
        aiming.Hold(hero, PointOf(stray));

        Action happen = accident switch
        {
            "the target dies" => () => new AttackHit([stray.gpid], 10 * Tough, new(), hero.gpid).Fire(),
            "the hero is taken off" => hero.Controller.ClearHero,
            "the hero is hidden" => hero.Controller.HideHero,
            "the anger is drained" => hero.ClearAnger,
            "the battle ends" => battle.State.End,
            "the battle is left" => battle.State.Leave,
            _ => () => battle.State.SetBattleTimeScale(1.5f),
        };
        happen();
        App.Player.Release();

        AssertOver();
        Assert.Equal(0, casts);
    }

    [Fact]
    public void TheMarkShowsTheArmedSkillAndCanBePressedForIt()
    {
        var announced = new List<object>();
        WQMsgDispatcher.RegisterMsg(SceneEvent.SKILL_CAN_CAST_EVENT, arguments => announced.Add(arguments[0]));
        var hero = Arm(Lend(Strip), Strip);
        var mark = Scenes.Find<ReadyMark>()!;
        Strays("3,0");
        App.Step();
        Assert.Equal(hero.Controller.specailSkill!.Icon, mark.picture.Picture);

        App.Player.Press(Interface.ToScreen(mark.Transform.Position.AsVector2()));
        Assert.IsType<JoystickDirLine>(Aim);
        hero.SetAnger(hero.superSkillAnger, killEnemy: false);
        App.Step();
        Assert.IsType<JoystickSector>(Aim);
        App.Player.Release();
        App.Step();

        AssertOver();
        Assert.Equal(0, hero.CurAnger);
        Assert.False(mark.face.Active);
        Assert.Equal([Strip, Fan], announced);
    }

    /// <summary>Two close rows, all ready: everybody's face is to be seen, and each mark is its hero's.</summary>
    [Fact]
    public void NoMarkHidesAFace()
    {
        new TestBattle(App, () => PracticeBattle.PlanOf("cloister", 1, 1)!, level: 1).Begin();
        var heroes = GameMgr.Instance!.towerBottomDic.Keys.Select(place => Lend(Strip, place)).ToList();
        App.Step();
        foreach (var hero in heroes)
        {
            var face = MapManger.RefreshHpPos(hero.Position).AsVector2() + FaceHeight * Vector2.UnitY;
            Assert.Null(Interface.At(Interface.ToScreen(face))?.Above<ReadyMark>());
            Assert.True(hero.Controller.CanAim);
        }
        Assert.True(heroes.Count > 4);
        // Whoever presses a picture means the hero on whose ground it lies.
        var feet = heroes.ConvertAll(hero => MapManger.RefreshHpPos(hero.Position));
        var marks = BattleManager.Instance.HpParent.All<ReadyMark>().Select(mark => mark.Transform.LocalPosition).ToList();
        Assert.All(heroes.Index(), hero => Assert.Equal(feet[hero.Index], feet.MinBy(place => Vector3.Distance(place, marks[hero.Index]))));
    }

    [Theory]
    [InlineData(Circle, "40,0", "8,0")]
    [InlineData(40004, null, "9,0")]
    public void AMarkCallsOnlyWhileSomebodyIsInReach(int skillId, string? outside, string inside)
    {
        Lend(skillId);
        var mark = Scenes.Find<ReadyMark>()!;
        if (outside is not null)
            Strays(outside);
        battle.Run(0.5f);
        Assert.True(mark.face.Active && mark.echo.Alpha == 0);
        Strays(inside);
        battle.Run(0.5f);
        Assert.True(mark.echo.Alpha > 0);
    }

    /// <summary>A hand that is on its way to a picture finds it, whoever comes to stand beside it.</summary>
    [Fact]
    public void AMarkStaysWhereItHasAppeared()
    {
        const float Bob = 4;
        new TestBattle(App, () => PracticeBattle.PlanOf("cloister", 1, 1)!, level: 1).Begin();
        var places = GameMgr.Instance!.towerBottomDic.Keys.ToList();
        Lend(Strip, places[0]);
        App.Step();
        var shown = Marks().Single();
        places.Skip(1).ToList().ForEach(place => Lend(Strip, place));
        App.Step();
        Assert.True(Marks().Count == places.Count && Vector3.Distance(shown, Marks()[0]) <= Bob);

        static List<Vector3> Marks() =>
            BattleManager.Instance.HpParent.All<ReadyMark>().Select(mark => mark.Transform.LocalPosition).ToList();
    }

    [Fact]
    public void TheAssistTowerIsAimedLikeAHeroOnceItIsReady()
    {
        var tower = (AgentAssistTower)battle.State.agentManager.assistTowerHeroList[0];
        var stray = battle.Put(Muddle, at: new(-2, 0, -2), Tough);
        App.Player.Click(PointOf(tower));
        AssertOver();

        battle.RunUntil(tower.CanUseSkill);
        aiming.Hold(tower, PointOf(stray.Position));
        Assert.True(IsLit(tower) && IsLit(stray));
        App.Player.Release();

        Assert.Equal(0, tower.CurAnger);
        battle.RunUntil(() => stray.curHp < Tough, mostSeconds: 4);
    }

    [Fact]
    public void AStandingBossIsInReachFromEveryBase()
    {
        var fight = new TestBattle(App, () => PracticeBattle.PlanOf("guildboss", 1, 1)!, level: 1).Begin();
        foreach (var place in GameMgr.Instance!.towerBottomDic.Keys)
        {
            var hero = Lend(260003, place);
            aiming.Hold(hero, PointOf(fight.Monsters[0]));
            App.Player.Release();
            Assert.True(hero.Controller.onUseSpecialSkill);
            hero.Controller.ClearHero();
        }
    }

    /// <summary>The ground behind a head lies far away.</summary>
    [Theory]
    [InlineData("guildboss", 8)]
    [InlineData("wildboss", 6)]
    public void WhoeverPointsAtABossHitsHim(string kind, int key)
    {
        var fight = new TestBattle(App, () => PracticeBattle.PlanOf(kind, key, 1)!, level: 1).Begin();
        Assert.Empty(GameMgr.Instance!.towerBottomDic.Keys.SelectMany(place => MissesAt(fight.Monsters[0], place, 230004, 50004, 190003)));
    }

    [Theory]
    [InlineData("3,0")]
    [InlineData("4,3")]
    [InlineData("4,-3")]
    [InlineData("1,4")]
    public void WhoeverPointsAtALoneStrayHitsHim(string steps) =>
        Assert.Empty(MissesAt(Strays(steps)[0], place: 0, Circle, Strip, Fan, 110003, 190003));

    /// <summary>The step's point stands higher than the ground, and the strip's lies to either side of due north.</summary>
    [Theory]
    [InlineData(Circle, "4,0", "4,3.2", "4,0.8")]
    [InlineData(Circle, "9,0", "4,0", "8,0.5")]
    [InlineData(Strip, "0.3,4", "2.4,4", "-0.9,4")]
    [InlineData(Single, "5,0", "2,-3", "5,-1.7")]
    public void TheTutorialRefusesAMissAndDrawsANearAimToItsPoint(int skillId, string wanted, string miss, string near)
    {
        var (hero, fingers) = (Lend(skillId), new List<object>());
        battle.Put(100005, Places(wanted)[0], Tough);
        Strays(miss);
        Teach(Places(wanted)[0] + Vector3.UnitY, strayId: 100005);
        WQMsgDispatcher.RegisterMsg(SceneEvent.SHOW_SKILL_POINT, arguments => fingers.Add(arguments[0]));

        aiming.Hold(hero, PointOf(Places(miss)[0] + Vector3.UnitY * 0.1f));
        App.Player.Release();
        Assert.Equal([false, true], fingers);
        Assert.True(hero.Controller.CanAim && Clock.Scale == 0 && !GameMgr.Instance!.Field.Dimmed);

        aiming.Hold(hero, PointOf(Places(near)[0]));
        App.Player.Release();
        AssertOver();
        Assert.True(hero.Controller.onUseSpecialSkill);
    }

    [Fact]
    public void ALessonWaitsForAsManyMissesAsItTakes()
    {
        var (hero, stray) = (Lend(Single), Strays("4,0")[0]);
        Teach(stray.Position, stray.id);

        for (var miss = 0; miss < 4; miss++)
        {
            aiming.Hold(hero, PointOf(Places("2,-3")[0]));
            App.Player.Release();
            Assert.True(hero.Controller.CanAim && Clock.Scale == 0);
        }

        aiming.Hold(hero, PointOf(stray));
        Aim!.ChangeSkill();
        App.Player.Release();
        Assert.True(hero.Controller.CanAim && Clock.Scale == 0);

        stray.Transform.Position = Places("30,0")[0];
        aiming.Hold(hero, PointOf(Places("2,-3")[0]));
        App.Player.Release();
        AssertOver();
    }

    [Fact]
    public void ALessonTakesNoOtherTargetHoweverOftenItIsOffered()
    {
        var hero = Lend(Single);
        battle.Put(100005, Places("5,0")[0], Tough);
        var other = Strays("2,-3")[0];
        Teach(Places("5,0")[0], strayId: 100005);

        for (var miss = 0; miss < 4; miss++)
        {
            aiming.Hold(hero, PointOf(other));
            App.Player.Release();
            Assert.True(hero.Controller.CanAim && Clock.Scale == 0);
        }
    }

    [Fact]
    public void AStepWhoseStrayIsGoneTakesAnyTarget()
    {
        var (hero, stray) = (Lend(Single), Strays("4,0")[0]);
        Teach(default, strayId: 100005);

        aiming.Hold(hero, PointOf(stray));
        App.Player.Release();

        AssertOver();
        Assert.True(hero.Controller.onUseSpecialSkill);
    }

    /// <summary>The hand shows the middle of a crowd; whoever finds a part of it, or the boss, has learnt it.</summary>
    [Theory]
    [InlineData("6,0", false)]
    [InlineData("6,0 6.2,0.3", true)]
    public void ALessonTakesEveryGoodAim(string aimedAt, bool isTaken)
    {
        var hero = Lend(Circle);
        Strays("1,0 1.2,0.3 1.4,-0.3 1.6,0");
        Strays(aimedAt);
        Teach(Places("1,0")[0], strayId: 0);

        aiming.Hold(hero, PointOf(Places("6.5,0")[0] + Vector3.UnitY * 0.1f));
        App.Player.Release();

        Assert.Equal(isTaken, hero.Controller.onUseSpecialSkill);
    }

    [Fact]
    public void ALessonTakesAnAimAtTheBoss()
    {
        const int Button = 100113;
        var fight = new TestBattle(App, () => TestBattle.Quiet() with { BossId = Button }, level: 1).Begin();
        var hero = Lend(Circle);
        Strays("1,0 1.2,0.3 1.4,-0.3");
        var boss = fight.Put(Button, Places("6,0")[0], Tough);
        Teach(Places("1,0")[0], strayId: 0);

        aiming.Hold(hero, PointOf(boss.Position));
        App.Player.Release();

        Assert.True(hero.Controller.onUseSpecialSkill);
    }

    /// <summary>Pulls away from the pressed hero, and looks at every step of the mark.</summary>
    private void AssertFollows()
    {
        const int Pixels = 3, Steps = 27;
        const float Jump = 1.4f;
        var (press, way, places) = (Pointer.Position, -Vector2.Normalize(new(2, 1)), new List<Vector3> { Aim.targetPoint });
        for (var step = 1; step <= Steps; step++)
        {
            App.Player.MoveTo(press + way * Pixels * step);
            places.Add(Aim.targetPoint);
        }
        Assert.All(places.Zip(places.Skip(1)), static pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, Jump));
        Assert.NotEqual(places[0], places[Steps / 2]);
        Assert.True(JoystickBase.HoldsScreen);
    }

    private List<string> MissesAt(AgentMonster stray, int place, params int[] skills)
    {
        var misses = new List<string>();
        foreach (var skill in skills)
        {
            var hero = Lend(skill, place);
            foreach (var height in (float[])[.1f, .3f, .5f, .7f])
            {
                aiming.Hold(hero, Vector2.Lerp(PointOf(stray.Position), PointOf(stray.Position + stray.offset), height));
                if (!Aim.selectAgents.Contains(stray.gpid))
                    misses.Add($"{skill} from {place} at {height:0.0} of {stray.Position}");
                Aim.ChangeSkill();
                App.Player.Release();
            }
            hero.Controller.ClearHero();
        }
        return misses;
    }

    private void Teach(Vector3 point, int strayId)
    {
        battle.State.Hold();
        BaseGuideDataManager.Instance.SetCurStepData(new()
        {
            Cmd = GuideCmd.CastSkill,
            ToPos = point,
            StartData = { new KeyValEntity { Key = "targetPos", Value = $"{strayId}" } },
        });
        GuideManager.Instance.SetIsGuiding(true);
    }

    private static List<string> HitsOf(int skillId)
    {
        var struck = new List<string>();
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_ATTACK_HIT, arguments =>
        {
            if (arguments[0] is AttackHit hit && hit.skillEntity?.SkillId == skillId)
                struck.AddRange(hit.gpids);
        });
        return struck;
    }

    private List<Vector3> Places(string steps) =>
    [
        .. steps.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(step => step.Split(',').Select(float.Parse).ToArray())
            .Select(step => foot + inwards * step[0] + Vector3.UnitZ * step[1]),
    ];

    private List<AgentMonster> Strays(string steps) => Places(steps).ConvertAll(place => battle.Put(Muddle, place, Tough));
}
