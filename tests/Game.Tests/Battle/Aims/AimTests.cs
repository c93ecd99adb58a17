/*
 * Checks that what an aim shows is what its skill then does, for the joystick kinds, heroes and
 * the assist tower. Each test starts from a quiet battle made in the constructor, puts strays at
 * places measured from the first base, lends a hero with a given skill, holds the aim at a point
 * and releases. What was lit is read before the release, and hits are gathered from the
 * ON_ATTACK_HIT message while the battle runs on. The later tests add a tutorial step, which holds
 * the battle and may refuse a cast.
 */
using static Sixways.Game.Tests.Support.Aiming;

namespace Sixways.Game.Tests.Battle.Aims;

public sealed class AimTests : HeadlessTest
{
    /// <summary>
    /// Skill ids are the hero's number times 10,000 plus 3 or 4, so Strip and Fan are two skills of
    /// hero 18. Muddle is the exception: it is a monster's id, handed to battle.Put.
    /// </summary>
    private const int Circle = 20003, Single = 120003, Strip = 180003, Fan = 180004, Blessing = 340004, Muddle = 100001;
    /// <summary>
    /// Health for the strays, large enough that they outlive the blows and can still be counted
    /// afterwards.
    /// </summary>
    private const float Tough = 1e6f;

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
        // Points from the base towards x = 0, so a base at positive x gets -1 and the same steps
        // work on either side of the field.
        inwards = new(foot.X > 0 ? -1 : 1, 0, 0);
    }

    private static JoystickBase Aim => JoystickBase.Current!;

    /// <summary>
    /// Gives 72 ids, from 10003 and 10004 up to 360003 and 360004.
    /// </summary>
    private static IEnumerable<int> EverySkill =>
        Enumerable.Range(1, 36).SelectMany(static hero => new[] { hero * 10_000 + 3, hero * 10_000 + 4 });

    /// <summary>Places are steps from the hero: inwards, and up the field.</summary>
    [Theory]
    [InlineData(Circle, typeof(JoystickRoundness), "4,0", "4,2.3 5,-1", "4,3.6 0,2")]
    [InlineData(Circle, typeof(JoystickRoundness), "11,0", "7.9,0", "8.5,0 11,0")]
    [InlineData(230004, typeof(JoystickRoundness), "5,0", "5,3", "5,-3.8")]
    [InlineData(50004, typeof(JoystickRoundness), "6,0", "6,3", "6,-4")]
    [InlineData(Single, typeof(JoystickAlone), "6,0", "6,0", "3,0 6,-3")]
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
        // Those inside are put down before those outside, and both lists keep the order of the
        // text, because the comparisons below are sensitive to order.
        var (reached, spared) = (Strays(inside), Strays(outside));
        var hit = HitsOf(skillId);
        battle.State.SetBattleTimeScale(1.5f);

        // A single-target aim needs the pointer on a body, so its point is lifted half a unit off
        // the ground; the other kinds are pointed at the ground itself.
        aiming.Hold(hero, PointOf(Places(pointed)[0] + Vector3.UnitY * (kind == typeof(JoystickAlone) ? 0.5f : 0)));
        Assert.IsType(kind, Aim);
        Assert.True(Clock.Scale == 0 && GameMgr.Instance!.Field.Dimmed && IsLit(hero));
        Assert.Equal(reached, battle.Monsters.Where(IsLit));
        App.Player.Release();

        AssertOver();
        // The cast must leave less anger than a second one would cost, but not necessarily none.
        Assert.InRange(hero.CurAnger, 0, hero.skillAnger - 1);
        battle.Run(5);
        // One comparison proves both halves: a stray inside who was not hit is missing from the
        // right side, and a stray outside who was hit is one too many there.
        Assert.Equal(reached, reached.Concat(spared).Where(stray => hit.Contains(stray.gpid)));
        Assert.Equal(hero.birthPos, hero.Position);
    }

    [Fact]
    public void EverySkillOfEveryHeroStrikesWhomItLights()
    {
        // Faults are gathered instead of asserted at once, so that one run names each skill that
        // misses.
        var faults = new List<string>();
        // The same 60 strays serve for each skill in turn, hence a thousand times the usual
        // health.
        var crowd = Enumerable.Range(0, 60).Select(_ => battle.Put(Muddle, foot, 1000 * Tough)).ToList();
        foreach (var skillId in EverySkill)
        {
            var hero = Lend(skillId);
            var (skill, hit) = (hero.Controller.curSkill!, HitsOf(skillId));
            foreach (var (index, stray) in crowd.Index())
            {
                // Buffs of the previous skill would otherwise still act on the crowd, and moved
                // strays must go back to their places.
                stray.ResetBuff();
                // Ten columns of six: inwards from 2 to 11.9, and across from -2.3 to 2.2. Index 9
                // is in column 1, row 3, so it stands 3.1 inwards and 0.4 up; it is the one aimed
                // at below.
                stray.Transform.Position = foot + inwards * (2 + index / 6 * 1.1f) + Vector3.UnitZ * (index % 6 * 0.9f - 2.3f);
            }

            aiming.Hold(hero, PointOf(CalculateManager.GetCampType(skill.Side) == AgentType.HERO ? hero : crowd[9]));
            var lit = crowd.FindAll(IsLit);
            App.Player.Release();
            AssertOver();
            Assert.True(hero.Controller.onUseSpecialSkill, $"{skillId} was not cast.");
            // The circling bodies pass between those who stand still.
            if (skill.SkillPower == 0 || skill.Kind == SkillDamageType.OBJECT_ROTATION)
                continue;
            // Whoever crosses the field strikes five times a second, and may pass somebody at the edge of his band.
            var passed = skill.Kind is SkillDamageType.LINE or SkillDamageType.LINE_HERO_MOVE ? 1 : 0;
            // Counts afresh at each call, because the handler from HitsOf goes on filling the list
            // while the battle runs.
            int Missed() => lit.Count(stray => !hit.Contains(stray.gpid));
            // Runs for five seconds at most and stops as soon as enough of the lit have been
            // struck, which keeps the long loop over the skills short.
            for (var tenth = 0; tenth < 50 && Missed() > passed; tenth++)
                battle.Run(0.1f);
            // A skill that lights nobody is a fault too, since it would otherwise pass without
            // having been tested.
            if (lit.Count == 0 || Missed() > passed)
                faults.Add($"{skillId} ({skill.Kind}) misses {Missed()} of {lit.Count}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Also a click: the mark lies where the hand is, whoever may stand elsewhere.</summary>
    [Fact]
    public void AReleaseCastsWhereTheMarkLiesThoughNobodyIsThere()
    {
        var (hero, hit) = (Lend(Circle), HitsOf(Circle));
        Strays("6,0");
        // The pointer stays on the hero, so the mark lies at his feet. The stray 6 units away is
        // out of it: the rows for this skill above spare one who stands 3.6 from the mark.
        App.Player.Press(PointOf(hero));
        Assert.Empty(Aim.selectAgents);
        App.Player.Release();

        AssertOver();
        Assert.True(hero.Controller.onUseSpecialSkill && hero.CurAnger < hero.skillAnger);
        battle.Run(5);
        Assert.Empty(hit);
    }

    /// <summary>Up to the edges of the picture, and in every direction.</summary>
    [Theory]
    [InlineData(Circle)]
    [InlineData(110003)]
    [InlineData(Strip)]
    [InlineData(Fan)]
    public void TheMarkFollowsThePointerAllOverThePicture(int skillId)
    {
        const float Near = 0.8f, Margin = 20, Step = 62;
        var hero = Lend(skillId);
        var feet = hero.Position.OnGround();
        var astray = new List<string>();
        for (var y = Margin; y < Screen.Height; y += Step)
        {
            for (var x = Margin; x < Screen.Width; x += Step)
            {
                var pointer = new Vector2(x, y);
                // The mark is compared with the point where a ray through the same pixel meets the
                // ground, over a grid of pixels 62 apart.
                aiming.Hold(hero, pointer);
                App.Step(1);
                var ground = Physics.Ray(Camera.Main!.Ray(pointer), MouseClickListener.RayLength, [TagType.TAG_TYPE_MAPGROUND])!.Value;
                if (Away(ground.Point.OnGround(), Aim.targetPoint.OnGround()) > Near)
                    astray.Add($"{pointer}");
                // Gives the aim up before the button is let go, so that the hero still has his
                // skill for the next pixel.
                Aim.ChangeSkill();
                App.Player.Release();
            }
        }
        Assert.Empty(astray);

        // What must agree depends on the kind. A line is free only across the field, so Z alone
        // counts. A circle stops at its range: with a range of 8 and a pointer 12 away, the mark
        // is expected 8 from the feet. For the rest only the direction counts.
        float Away(Vector3 pointed, Vector3 aimed) => Aim switch
        {
            JoystickLine => MathF.Abs(pointed.Z - aimed.Z),
            JoystickRoundness => Vector3.Distance(aimed, CalculateManager.Towards(
                feet, pointed, MathF.Min(Vector3.Distance(feet, pointed), Aim.skillData.AttackRange))),
            _ => Vector3.Distance(CalculateManager.Direction(pointed - feet), CalculateManager.Direction(aimed - feet)),
        };
    }

    [Theory]
    [InlineData("6,-3")]
    [InlineData("10,0")]
    public void OneTargetMustBeUnderThePointerAndInReach(string pointed)
    {
        var hero = Lend(Single);
        // The two rows fail for different reasons: at "6,-3" nobody is under the pointer, and at
        // "10,0" somebody is, but out of reach.
        Strays("3,0 10,0");

        aiming.Hold(hero, PointOf(Places(pointed)[0] + Vector3.UnitY * 0.5f));
        App.Player.Release();

        AssertOver();
        Assert.True(hero.Controller.CanAim);
    }

    [Fact]
    public void ABlessingGoesToTheHeroUnderThePointer()
    {
        var (friend, hero) = (Lend(Circle, place: 1), Lend(Blessing));
        var attack = friend.GetAttack();

        // The first pointer is on a stray, whom a blessing must not pick; moving on to the friend
        // within the same aim must pick him.
        aiming.Hold(hero, PointOf(Strays("4,0")[0]));
        Assert.Empty(Aim.selectAgents);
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
        // Five seconds of running must not move the pose on, because time stands still during an
        // aim.
        battle.Run(5);
        Assert.Equal(pose, hero.Controller.agentAnimator.State);
        Assert.NotEqual(Animator.Rest, pose);

        App.Player.Release();
        App.Step(2);

        // The action is there two steps after the release, so the cast has not waited for a second
        // wind-up.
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
        // Counts casts of any skill, and is registered before the aim begins so that none can slip
        // past.
        WQMsgDispatcher.RegisterMsg(SceneEvent.SKILL_CAST, _ => casts++);
        aiming.Hold(hero, PointOf(stray));

        // The last arm serves "time is set running". A new row needs an arm of its own, or it
        // would silently run that one.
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
        // The accident comes while the button is down. It has to end the aim by itself, so that
        // the release finds nothing to cast.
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
        // Reaching the super skill's anger in mid-aim swaps the skill under the pointer, so the
        // strip's joystick gives way to the fan's without a new press.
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

    [Fact]
    public void TheAssistTowerIsAimedLikeAHeroOnceItIsReady()
    {
        var tower = (AgentAssistTower)battle.State.agentManager.assistTowerHeroList[0];
        var stray = battle.Put(Muddle, at: new(-2, 0, -2), Tough);
        // The tower is not ready yet, so a click on it must leave no aim behind.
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
        // Starts a battle of its own in place of the constructor's, and takes each hero off again
        // before the next base has its turn.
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
        // The lesson's point is lifted by one unit, so a near aim is accepted only if height is
        // left out of the distance.
        Teach(Places(wanted)[0] + Vector3.UnitY, strayId: 100005);
        WQMsgDispatcher.RegisterMsg(SceneEvent.SHOW_SKILL_POINT, arguments => fingers.Add(arguments[0]));

        aiming.Hold(hero, PointOf(Places(miss)[0] + Vector3.UnitY * 0.1f));
        App.Player.Release();
        // The finger is hidden when the aim starts and shown again once the miss is refused.
        Assert.Equal([false, true], fingers);
        // Time stands here because Teach holds the battle, not because of an aim; the undimmed
        // field is what shows that the aim has ended.
        Assert.True(hero.Controller.CanAim && Clock.Scale == 0 && !GameMgr.Instance!.Field.Dimmed);

        aiming.Hold(hero, PointOf(Places(near)[0]));
        App.Player.Release();
        AssertOver();
        Assert.True(hero.Controller.onUseSpecialSkill);
    }

    [Fact]
    public void ALessonTakesNoOtherTargetHoweverOftenItIsOffered()
    {
        var hero = Lend(Single);
        battle.Put(100005, Places("5,0")[0], Tough);
        var other = Strays("2,-3")[0];
        Teach(Places("5,0")[0], strayId: 100005);

        // Offering the wrong target several times must not wear the refusal down.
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
        // No stray with the id 100005 was put on this field, so the step has no target to insist
        // on and the point is not used.
        Teach(default, strayId: 100005);

        aiming.Hold(hero, PointOf(stray));
        App.Player.Release();

        AssertOver();
        Assert.True(hero.Controller.onUseSpecialSkill);
    }

    /// <summary>
    /// Sets up a guide step that asks for a cast at a point. The battle is held until a skill is
    /// really cast, so after a refused aim Clock.Scale is still 0. The step's data is set before
    /// guiding is switched on.
    /// </summary>
    private void Teach(Vector3 point, int strayId)
    {
        battle.State.Hold();
        WQMsgDispatcher.RegisterMsg(SceneEvent.SKILL_CAST, _ => battle.State.LetGo());
        BaseGuideDataManager.Instance.SetCurStepData(new()
        {
            Cmd = GuideCmd.CastSkill,
            ToPos = point,
            StartData = { new KeyValEntity { Key = "targetPos", Value = $"{strayId}" } },
        });
        GuideManager.Instance.SetIsGuiding(true);
    }

    /// <summary>
    /// Returns a list that is still empty and is filled by the handler as blows fall, so call it
    /// before the cast. Hits by other skills are left out, and a stray struck twice is listed
    /// twice.
    /// </summary>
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

    /// <summary>
    /// Turns "inwards,up" pairs into places. With foot at (-8, 0, 1), the step "4,2.3" becomes (-4,
    /// 0, 3.3).
    /// </summary>
    private List<Vector3> Places(string steps) =>
    [
        .. steps.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(step => step.Split(',').Select(float.Parse).ToArray())
            .Select(step => foot + inwards * step[0] + Vector3.UnitZ * step[1]),
    ];

    private List<AgentMonster> Strays(string steps) => Places(steps).ConvertAll(place => battle.Put(Muddle, place, Tough));
}
