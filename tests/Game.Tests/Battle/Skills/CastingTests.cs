/*
 * Casts skills of the game's own tables from start to end, or breaks them off, and checks that
 * they hurt, shake and buff as their rows say and leave no effect, changed figure or misplaced
 * hero behind. RoadSkills supplies the skills, range.Cast starts one, range.Battle runs it, and
 * ShownEffects and FiguresOf turn what remains into strings that can be compared. Loops reuse one
 * range for many skills, so each round has to end with range.Tidy, or the next one would start
 * among leftovers.
 */
using System.Text.RegularExpressions;
using static Sixways.Game.Tests.Support.SkillRange;

namespace Sixways.Game.Tests.Battle.Skills;

public sealed class CastingTests : HeadlessTest
{
    private const float Stride = 1 / 30f;

    private readonly SkillRange range;

    public CastingTests() => range = new(App);

    [Fact]
    public void EverySkillOfEveryHeroLandsAndLeavesNothingBehind()
    {
        var (cast, blows, first) = (0, 0, "");
        // The handler is registered once and reads the captured variables, so resetting blows and
        // first in each round points it at that round's stray.
        WQMsgDispatcher.RegisterMsg(
            SceneEvent.ON_ATTACK_HIT, arguments => blows += ((AttackHit)arguments[0]).gpids.Contains(first) ? 1 : 0);
        foreach (var skill in RoadSkills())
        {
            var hero = range.Hero;
            AgentMonster[] strays = [range.Dummy(new(0, 0, -0.8f)), range.Dummy(new(1, 0, 0))];
            string Figures() => string.Join(' ', FiguresOf(hero), FiguresOf(strays[0]), FiguresOf(strays[1]));
            var before = Figures();
            var buffs = skill.BuffId.Select(id => HeroManager.Instance.GetBuffConfigById(id)!).ToList();
            // Buffs with a probability of 1000 must turn up on somebody. Ignite and AddAnger are
            // left out, as they are not expected to stay in a bearer's list.
            var lasting = buffs.Where(buff => buff is { BuffProbability: 1000, Kind: not (BuffType.Ignite or BuffType.AddAnger) });
            HashSet<int> seen = [];
            (blows, first) = (0, strays[0].gpid);
            var (rest, isShaken) = (Camera.Main!.Transform.LocalPosition, false);

            range.Cast(skill, strays[0], Stride);
            // Note and NoteShake return true so that they can stand in the condition and look at
            // every step; placed after IsEnd, they would be skipped until the action had ended.
            range.Battle.RunUntil(() => Note(seen, [hero, .. strays]) && NoteShake() && range.Actions[0].IsEnd(), mostSeconds: 12, Stride);
            range.Battle.Run(Stride, Stride);
            NoteShake();
            range.Finish();

            // Comparison binds tighter than equality here: a skill with power must have hurt the
            // first stray, and one without must not.
            Assert.True(skill.SkillPower > 0 == strays[0].curHp < Health, $"{skill.SkillId} hurt wrongly");
            // Some kinds come back, and strike more often than their rows say.
            Assert.True(skill.SkillPower == 0 || blows >= skill.DamageCount.Count, $"{skill.SkillId} struck {blows} times");
            // The skill's id stands on both sides so that a failure names the skill, since this
            // form of Assert.Equal takes no message.
            Assert.Equal((skill.SkillId, skill.ShakeCoefCount.Count > 0), (skill.SkillId, isShaken));
            Assert.All(lasting, buff => Assert.Contains(buff.Id, seen));
            Assert.True(hero.ActiveSelf && hero.Position == hero.birthPos, $"{skill.SkillId} left its hero away");
            // Buffs of 99 seconds would outlast the 11 seconds run below and leave the figures
            // changed, so they are removed by hand.
            foreach (var bearer in (Agents[])[hero, .. strays])
                buffs.Where(buff => buff.Duration == 99).ToList().ForEach(buff => Buffs.RemoveBuffByType(bearer.gpid, buff.Kind));
            range.Battle.Run(11, step: 0.5f);
            Assert.Equal((skill.SkillId, before), (skill.SkillId, Figures()));
            Assert.Equal((skill.SkillId, ""), (skill.SkillId, ShownEffects()));
            range.Tidy();
            cast++;

            bool NoteShake() => (isShaken |= Camera.Main!.Transform.LocalPosition != rest) || true;
        }
        // Guards the loop itself: if RoadSkills found fewer skills, the checks above would pass
        // without having seen them.
        Assert.Equal(36 * 4 + 15, cast);   // 15 of them belong to artifacts
    }

    [Fact]
    public void ATextNamesTheChanceOfAWholeCast()
    {
        const int Tries = 300, Sorrel = 70035, OtherPlans = 350004;
        range.Relieve(Sorrel);
        var stray = range.Dummy();
        var won = Enumerable.Range(0, Tries).Count(_ =>
        {
            // Full anger afterwards is the sign of a win, so it has to be emptied before each try
            // or one win would count for the rest.
            range.Hero.ClearAnger();
            range.Cast(Row(OtherPlans), stray, Stride);
            range.Finish(Stride);
            return range.Hero.CurAnger >= range.Hero.superSkillAnger;
        });

        var named = Regex.Match(LanguageTool.GetText($"skill_desc_{OtherPlans}_1"), @"chance of (\d+)%").Groups[1].Value;
        // The share of wins in percent, for example 90 of 300 as 30, may differ from the text by
        // up to 6 points.
        Assert.Equal(int.Parse(named), 100f * won / Tries, 6f);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.6f)]
    public void AnySkillCutShortGivesAllBackAndStrikesNoMore(float seconds)
    {
        // One skill stands for each kind. Reversed, the list yields the last of a kind, while
        // NobodyRunsOnWhenTheBattleIsOver takes the first.
        foreach (var skill in RoadSkills().Reverse().DistinctBy(skill => skill.Kind))
        {
            var stray = range.Dummy();
            range.Cast(skill, stray, Stride);
            range.Battle.Run(seconds, Stride);
            // Read before Clear, so that a blow dealt by the clearing itself would show.
            var health = stray.curHp;

            range.Battle.State.ActionManager.Clear();

            Assert.Equal((skill.Kind, health), (skill.Kind, stray.curHp));
            Assert.True(range.Hero.ActiveSelf && range.Hero.Position == range.Hero.birthPos, $"{skill.Kind} left its hero away");
            // Buffs may show effects of their own, which ShownEffects would otherwise count as
            // left behind by the skill.
            range.Hero.ResetBuff();
            range.Tidy();
            Assert.Equal((skill.Kind, ""), (skill.Kind, ShownEffects()));
        }
    }

    /// <summary>The winners jump for joy, and nobody does so while he slides across the field.</summary>
    [Fact]
    public void NobodyRunsOnWhenTheBattleIsOver()
    {
        foreach (var skill in RoadSkills().DistinctBy(skill => skill.Kind))
        {
            range.Cast(skill, range.Dummy(), Stride);
            range.Battle.Run(0.2f, Stride);
            range.Battle.State.gameStart = false;
            var place = range.Hero.Position;
            // Stops at the first step that finds the hero elsewhere, so the assertion below sees
            // the slide even if he would come home later. Being put straight back at birthPos is
            // allowed.
            range.Battle.RunUntil(() => range.Actions.Count == 0 || !Stays(), mostSeconds: 12, Stride);
            Assert.True(Stays(), $"{skill.Kind} carries its hero on");
            range.Battle.State.gameStart = true;
            range.Finish();
            range.Hero.ResetBuff();
            range.Tidy();

            bool Stays() => range.Hero.Position == place || range.Hero.Position == range.Hero.birthPos;
        }
    }

    [Fact]
    public void AllHeroesFightAToughCrowdByThemselvesAndEndAtHome()
    {
        foreach (var team in Enumerable.Range(70001, 36).Chunk(3))
        {
            Restart();
            var crowd = TestBattle.Round(100001, count: 12);
            crowd.HpRatio = 1000;
            var battle = new TestBattle(App, () => TestBattle.Quiet() with { Waves = [crowd] }, level: 1, team).Begin(automatic: true);
            // With full anger from the start, the heroes can use their big skills early in the
            // fight.
            battle.Heroes.ForEach(hero => hero.SetAnger(hero.superSkillAnger, killEnemy: false));

            battle.RunUntil(() => !battle.State.gameStart && battle.State.ActionManager.Actions.Count == 0, step: Stride);

            // Compares ids in order, so each hero of the team must have done damage; one who stood
            // idle would be missing from the list.
            Assert.Equal(team, battle.Heroes.Where(hero => hero.heroHurtVaule > 0).Select(hero => hero.id));
            Assert.All(battle.Heroes, hero => Assert.True(hero.ActiveSelf && hero.Position == hero.birthPos, $"{hero.id} is away"));
        }
    }

    [Fact]
    public void NothingMovesOrStrikesWhileAnAimHoldsTheTime()
    {
        var stray = range.Dummy();
        range.Cast(Row(110004), stray);
        var sun = range.Actions[0].Held[0].Transform;
        var place = sun.Position;

        Clock.Scale = 0;
        range.Battle.Run(3);
        Assert.Equal((place, Health), (sun.Position, (int)stray.curHp));

        Clock.Scale = 1;
        range.Battle.Run(1, step: 0.1f);
        // Once time runs again the sun must move on: after a second it is 3 from the middle of the
        // field, with its height left out.
        Assert.Equal(3, (sun.Position with { Y = 0 }).Length(), 0.1);
    }

    [Fact]
    public void ARowThatLacksWhatItsKindReadsIsReportedAndShowsNothing()
    {
        var skill = Row(180003).Clone();
        // Works on a clone, because removing the entry from the row itself would change it for
        // other users of the table.
        skill.DamageRange.RemoveAt(1);

        range.Battle.State.ActionManager.CreatAmmoObj(skill, range.Hero, range.Dummy());

        ExpectErrors("lacks the size of its area");
        Assert.Empty(range.Actions);
        Assert.Empty(ShownEffects());
    }

    [Fact]
    public void ABarrierHoldsWalkersUntilItFallsAndAWhirlSendsThemHome()
    {
        var walker = range.Battle.Put(hp: Health);
        range.Battle.RunUntil(() => walker.Position.X > 2, step: 0.05f);

        range.Cast(Row(50003), walker);
        range.Battle.Run(0.5f);
        var held = walker.Position;
        range.Finish();
        Assert.True(Vector3.Distance(held, walker.Position) < 0.1f);
        Assert.False(walker.isStopMove);

        range.Cast(Row(230004), walker);
        range.Battle.RunUntil(() => Vector3.Distance(walker.Position, walker.pathNodes[1]) < 0.1f, mostSeconds: 1);
    }

    [Fact]
    public void AnEffectThatWasTimedOnceDoesNotLeaveItsNextUser()
    {
        var row = ViewManager.Instance.GetEffectEntityById(Row(180001).BeAttackerEffect)!;
        var first = CalculateManager.PlayEffect(row, Spot)!;
        CalculateManager.ReclaimEffect(first);

        var second = CalculateManager.LoadEntity(row.Path, Spot)!;
        range.Battle.Run(2);

        // Without this the last check would prove nothing: the timer of the first use can only
        // harm the second if both got the same object.
        Assert.Same(first, second);
        Assert.True(second.Active);
    }

    private BufferManager Buffs => range.Battle.State.bufferManager;

    /// <summary>
    /// Takes level 1 of each battle skill. The query is lazy and runs anew for each loop.
    /// </summary>
    private static IEnumerable<SkillLevelEntity> RoadSkills() =>
        SkillManager.Instance.GetSkillDic().Where(skill => SkillManager.Instance.isBattleSkill(skill.Key) == 1)
            .Select(skill => skill.Value[1]);

    /// <summary>
    /// Names the parents of particles under active top objects. The exclusion of "ready" binds to
    /// the fx half of the condition alone, so skill effects count whatever their name.
    /// </summary>
    private static string ShownEffects() => string.Join(' ', SceneObject.Tops.Where(top => top.Active)
        .SelectMany(top => top.All<Particles>())
        .Select(particles => particles.Object.Parent!.Name)
        .Where(name => name.StartsWith("Effect/skill/") || name.StartsWith("Effect/fx/") && !name.Contains("ready")));

    /// <summary>
    /// Getters whose values must return to where they were after a cast. For a hero the cast to
    /// AgentMonster gives null and the last field stays empty.
    /// </summary>
    private static string FiguresOf(Agents agent) => string.Join(
        ',',
        agent.GetAttack(), agent.GetCrit(), agent.GetDamageBonus(), agent.GetDamageReduce(), agent.GetMoveSpeed(), agent.GetAttackSpeed(),
        agent.GetHurtIncreaseCoef(), agent.GetHpUnderAddDamageBonus(), agent.DebuffState(), (agent as AgentMonster)?.GetPhysicalNeut());

    /// <summary>
    /// Collects the ids of buffs seen on the bearers, so that one which comes and goes during a
    /// cast is still known at the end. A bearer without a buffer adds nothing.
    /// </summary>
    private bool Note(HashSet<int> seen, Agents[] bearers)
    {
        seen.UnionWith(bearers.SelectMany(bearer => Buffs.GetBuffer(bearer.gpid)?.Buffs ?? []).Select(buff => buff.buffEntity.Id));
        return true;
    }
}
