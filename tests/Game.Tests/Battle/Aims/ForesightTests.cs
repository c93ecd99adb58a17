using static Sixways.Game.Tests.Support.Aiming;

namespace Sixways.Game.Tests.Battle.Aims;

public sealed class ForesightTests : HeadlessTest
{
    private const int Fright = 14000401, Tries = 400;
    private const float LongestSkill = 6, Tough = 1e9f;

    /// <summary>Those who walk, run, begin to run by themselves, or call others.</summary>
    private static readonly int[] Strays = [100001, 100002, 100003, 100011, 100043];

    private readonly Random random = new(7);

    /// <summary>
    /// Skills are aimed anywhere at any time, while strays come in, and some of them are turned back. One that would have been kept hits
    /// nobody, and one that they run into by its word hits somebody.
    /// </summary>
    [Theory]
    [InlineData("a plain road", "story", 110101)]
    [InlineData("gaps", "story", 310701)]
    [InlineData("two roads", "story", 310802)]
    [InlineData("a ring", "cloister", 1, 1)]
    public void TheWordAtThePointerComesTrue(string road, string kind, int key, int ofEach = 999)
    {
        var (lies, hits, denied, promised) = (new List<string>(), new List<int>(), 0, 0);
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_ATTACK_HIT, arguments =>
        {
            if (arguments[0] is AttackHit { skillEntity: { } skill, gpids.Count: > 0 })
                hits.Add(skill.SkillId);
        });
        var battle = Begin();
        for (var i = 0; i < Tries; i++)
        {
            battle = GoOn(battle, Begin);
            if (Lend() is not var (hero, skill))
                continue;
            if (i % 4 == 0 && battle.Monsters is [.., var turned])
                battle.State.bufferManager.AddBuff(turned.gpid, hero.gpid, Fright, null);
            App.Step();

            var began = Clock.Real;
            new Aiming(App).Hold(hero, PointOf(Somewhere()));
            App.Step(random.Next(2) * random.Next(60));
            if (JoystickBase.Current is not { } aim)
            {
                App.Player.Release();
                continue;
            }
            var elapsed = (float)(Clock.Real - began);
            var (isPromised, isDenied) = (App.Player.Sees("They will run into it"), App.Player.Sees("the skill is kept"));
            aim.ChangeSkill();
            App.Player.Release();
            if (!isPromised && !isDenied)
                continue;

            hits.Clear();
            hero.Controller.PlayAnimator(SkillManager.Instance.GetSkillConfigById(skill.SkillId)!.ActionName);
            hero.Controller.SpecialSkill(aim.targetPoint, null, elapsed);
            // The next attacks might hold or slow them.
            battle.Heroes.ForEach(static other => other.Controller.SetCurAttackTime(float.MaxValue));
            var seconds = 0f;
            for (; seconds < LongestSkill && !IsMet(skill); seconds += 0.1f)
                battle.Run(0.1f, step: 1 / 30f);
            (denied, promised) = (denied + (isDenied ? 1 : 0), promised + (isPromised ? 1 : 0));
            if (IsMet(skill) != isPromised)
                lies.Add($"{skill.SkillId} ({skill.Kind}) at {aim.targetPoint}: promised {isPromised}, {seconds:0.0} s");
            battle.State.ActionManager.Clear();
        }
        Assert.True(lies.Count == 0, string.Join('\n', lies));
        Assert.True(denied > 5 && promised > 0, $"On {road}, {denied} skills were kept, and {promised} promised somebody.");

        TestBattle Begin() => new TestBattle(App, () => Crowded(PracticeBattle.PlanOf(kind, key, 1)!, ofEach), level: 1).Begin();

        // A barrier holds whoever comes after its last blow.
        bool IsMet(SkillLevelEntity skill) => hits.Contains(skill.SkillId) || (skill.Kind == SkillDamageType.COWBLOCK
            && battle.Monsters.Exists(stray => battle.State.bufferManager.GetBuffer(stray.gpid)?.Buffs
                .Any(buff => !buff.IsEnd && skill.BuffId.Contains(buff.buffEntity.Id)) == true));
    }

    /// <summary>
    /// The number under an aim is a promise, though everybody walks on until the blow falls, and somebody else may have held or hurried all
    /// of them before it sets out.
    /// </summary>
    [Theory]
    [InlineData(110205)]
    [InlineData(310802)]
    [InlineData(110205, 1.2f)]
    [InlineData(310802, -1.2f)]
    public void WhoeverIsLitAtTheReleaseIsStruck(int key, float pushed = 0)
    {
        var fewMissed = pushed == 0 ? 0.05f : 0.1f;
        var (promised, missed, hits) = (0, new List<string>(), new HashSet<string>());
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_ATTACK_HIT, arguments =>
        {
            if (arguments[0] is AttackHit { skillEntity.SkillPower: > 0 } hit && hit.skillEntity.SkillId % 10 > 2)
                hits.UnionWith(hit.gpids);
        });
        var battle = Begin();
        for (var i = 0; i < Tries; i++)
        {
            battle = GoOn(battle, Begin);
            // Bodies that circle pass between some, and what happens around the caster can follow nobody.
            if (Lend() is not var (hero, skill) || skill.Kind == SkillDamageType.OBJECT_ROTATION
                || (pushed != 0 && hero.Controller.joystickScrip is JoystickSelfRoundness) || battle.Monsters is not [_, ..] strays)
                continue;
            App.Step();
            new Aiming(App).Hold(hero, PointOf(strays[random.Next(strays.Count)]));
            App.Step(random.Next(2) * random.Next(60));
            var lit = JoystickBase.Current?.selectAgents ?? [];
            App.Player.Release();
            hits.Clear();
            // Somebody falls, and the caster has rage for the next one before this one is under way.
            hero.SetAnger(hero.skillAnger, killEnemy: false);
            foreach (var stray in strays.Where(static stray => stray.pathNodes.Count > 0))
                stray.Transform.Position += pushed * stray.Transform.Forward;
            // The next attacks might hold or slow them.
            battle.Heroes.ForEach(static other => other.Controller.SetCurAttackTime(float.MaxValue));
            for (var seconds = 0f; seconds < LongestSkill && !hits.IsSupersetOf(lit); seconds += 0.1f)
                battle.Run(0.1f, step: 1 / 30f);
            promised += lit.Count;
            missed.AddRange(lit.Where(gpid => !hits.Contains(gpid)).Select(_ => $"{skill.SkillId} ({skill.Kind})"));
            battle.State.ActionManager.Clear();
        }
        Assert.True(promised > Tries && missed.Count <= promised * fewMissed, $"Of {promised}, missed by:\n{string.Join('\n', missed)}");

        TestBattle Begin() => new TestBattle(App, () => Crowded(PracticeBattle.PlanOf("story", key, 1)!, 999), level: 1).Begin();
    }

    /// <summary>Somebody comes every few seconds, on each road and on both its sides.</summary>
    private static BattlePlan Crowded(BattlePlan plan, int ofEach) => plan with
    {
        Waves =
        [
            .. MonsterManager.Instance.GetBattleMap(plan.MapName)!.PathIds.SelectMany((road, first) => Strays.Select((stray, i) =>
                TestBattle.Round(stray, ofEach, at: 1 + 5 * i + 2 * first, every: 15 + i, road, (int)PathType.UpAndDown))),
        ],
    };

    /// <summary>A moment later, perhaps in the next battle; nobody falls before his time.</summary>
    private TestBattle GoOn(TestBattle battle, Func<TestBattle> begin)
    {
        if (!battle.State.gameStart)
            battle = begin();
        battle.Run(2 * random.NextSingle(), step: 1 / 30f);
        battle.State.agentManager.mainHeroAgent?.curHp = Tough;
        battle.Monsters.ForEach(static stray => stray.SetFullHp(Tough));
        return battle;
    }

    /// <summary>Anywhere on the field, or close to a stray.</summary>
    private Vector3 Somewhere()
    {
        const float Close = 5;
        var strays = BattleManager.Instance.agentManager.agentMonsterList;
        var place = new Vector3(2 * random.NextSingle() - 1, 0, 2 * random.NextSingle() - 1);
        return random.Next(3) == 0 || strays.Count == 0 ? new(13 * place.X, 0, 1 + 7 * place.Z)
            : strays[random.Next(strays.Count)].Position.OnGround() + Close * place;
    }

    /// <summary>Somebody on any milestone, whose skill strikes a place.</summary>
    private (AgentHero Hero, SkillLevelEntity Skill)? Lend()
    {
        var hero = Aiming.Lend(10_000 * random.Next(1, 37) + random.Next(3, 5), random.Next(GameMgr.Instance!.towerBottomDic.Count));
        var skill = hero.Controller.curSkill!;
        return skill.SkillPower == 0 || hero.Controller.joystickScrip is null or JoystickAlone
            || CalculateManager.GetCampType(skill.Side) != AgentType.MONSTER ? null : (hero, skill);
    }
}
