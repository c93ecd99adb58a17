/*
 * Runs skills that start on a trigger in a headless battle and checks when they fire, how often
 * and with what effect. Most tests put a stray with a single skill row on the road through
 * StrayWith, wound it through Strike, which reports the health that was really lost, and let
 * battle time pass in small steps. Some expected values come from the game's own tables and texts,
 * so these tests also hold row and description together. xUnit builds the class anew for each
 * case, so no buff or count carries over from one test to another.
 */
using System.Text.RegularExpressions;
using static Sixways.Game.Tests.Support.SkillRange;

namespace Sixways.Game.Tests.Battle.Skills;

/// <summary>The skills that fire by themselves: the tricks of strays and the talents of heroes.</summary>
public sealed class TriggerTests : HeadlessTest
{
    private readonly SkillRange range;

    public TriggerTests() => range = new(App);

    [Fact]
    public void AWoundedStrayRunsOnce()
    {
        var stray = StrayWith(400001);

        // 49% of the health leaves 51%, and the speed stays as it was. One more percent brings the
        // stray to half, and the trick fires.
        Strike(stray, 0.49f * Health);
        Assert.Equal(stray.moveSpeed, stray.GetMoveSpeed());
        Strike(stray, 0.01f * Health);
        Assert.Equal(1.3f * stray.moveSpeed, stray.GetMoveSpeed(), 0.001);

        // Five seconds outlast the sprint. The next blow also lands below half, so a trick that
        // could fire twice would show in the speed.
        range.Battle.Run(5, step: 0.1f);
        Strike(stray, 10);
        Assert.Equal(stray.moveSpeed, stray.GetMoveSpeed());
    }

    [Fact]
    public void ACurseComesAtItsIntervalWhichRestsWhileItLasts()
    {
        StrayWith(400004);
        var attack = range.Hero.GetAttack();

        // Each call runs on from where the last one ended and gives the seconds until the attack
        // is lowered, or is back.
        float Until(bool isCursed) => MathF.Round(range.Battle.RunUntil(() => range.Hero.GetAttack() < attack == isCursed, step: 0.05f));

        // If the interval ran on during the curse, the third value would be 9 - 4 = 5.
        Assert.Equal([9, 4, 9], [Until(true), Until(false), Until(true)]);
    }

    [Theory]
    [InlineData(400003, "Once")]
    [InlineData(400026, "Twice")]
    [InlineData(400042, "Twice")]
    public void ASprintStartsAtEachOfItsDistancesAndAsOftenAsItsTextSays(int skillId, string often)
    {
        var stray = StrayWith(skillId);
        stray.Controller.useSkillStopMove = false;
        var road = stray.Controller.GetDistanceForTarget();
        var distances = SkillManager.Instance.GetSkillDic()[skillId][1].TriggerConditionValues.Skip(1).ToList();

        float WalkedUntilSprint()
        {
            // Waits for the running sprint to end first, or the same one would be counted twice.
            // The result is the road since the start, not since the last sprint.
            range.Battle.RunUntil(() => stray.GetMoveSpeed() == stray.moveSpeed, step: 0.05f);
            range.Battle.RunUntil(() => stray.GetMoveSpeed() > stray.moveSpeed, mostSeconds: 60, step: 0.05f);
            return MathF.Round(road - stray.Controller.GetDistanceForTarget());
        }

        Assert.StartsWith(often, LanguageTool.GetText($"skill_desc_{skillId}_1"));
        Assert.Equal(often == "Once" ? 1 : 2, distances.Count);
        // Select is lazy: each distance runs the battle on to the next sprint, in the order of the
        // table.
        Assert.Equal(distances, distances.Select(_ => WalkedUntilSprint()));
    }

    [Fact]
    public void AShieldThatHitsHaveEndedComesAgainAndOneThatTimeHasEndedDoesNot()
    {
        var stray = StrayWith(400007);
        string Hits(int count) => string.Concat(Enumerable.Range(0, count).Select(_ => Strike(stray, 5)));

        // Ten full hits bring the shield, five are blunted to 1, and ten more full ones bring it
        // again for the last.
        Assert.Equal("5555555555" + "11111" + "5555555555" + "1", Hits(26));
        range.Battle.Run(7, step: 0.1f);
        Assert.Equal(new string('5', 30), Hits(30));
    }

    [Fact]
    public void AShieldBluntsAsManyHitsAsItsTextNamesOrAll()
    {
        const int Many = 30;
        var shields = SkillManager.Instance.GetSkillDic().Values.Select(levels => levels[1])
            .Where(row => row.BuffId.Any(id => HeroManager.Instance.GetBuffConfigById(id)!.Kind == BuffType.Shield)).ToList();
        // Without a row the loop below would pass without having checked anything.
        Assert.NotEmpty(shields);
        foreach (var id in shields.Select(row => row.SkillId))
        {
            var stray = StrayWith(id);
            var named = Regex.Match(LanguageTool.GetText($"skill_desc_{id}_1"), @"next (\d+)").Groups[1].Value;

            // The hit that ends this wait is already a blunted one, hence the 1 below. For "next
            // 5" four more must follow.
            range.Battle.RunUntil(() => Strike(stray, 5) == 1, mostSeconds: 20, step: 0.1f);
            var blunted = 1 + Enumerable.Range(1, Many - 1).TakeWhile(_ => Strike(stray, 5) == 1).Count();

            Assert.Equal((id, named == "" ? Many : int.Parse(named)), (id, blunted));
        }
    }

    /// <summary>Blows that do nothing are a riddle without it. A small sign vanishes in a large body, or in a face.</summary>
    [Fact]
    public void ASignIsAsLargeAsItsBearerAndStandsOverTheHeadUntilItIsOver()
    {
        const int TheCat = 100129, Sleeps = 40005501, Weakened = 40000401;
        var cat = range.Dummy(monsterId: TheCat);
        range.Buff(cat, Sleeps, cat);
        range.Buff(range.Hero, Weakened, cat);

        Assert.True(SignOf(cat)!.Transform.LocalScale.X * cat.Stature > 1.5f);
        Assert.NotNull(SignOf(cat)!.Parent!.Get<Model>());
        var body = cat.obj!.Below<Model>()!;
        Assert.NotEqual(Colour.White, body.Tint);
        Assert.NotNull(SignOf(range.Hero)!.Parent!.Get<Model>());
        range.Battle.Run(7, step: 0.1f);
        Assert.Equal((null, null, Colour.White), (SignOf(cat), SignOf(range.Hero), body.Tint));

        // Looks both under the bearer and under its model, so the checks of the parent above can
        // tell the two apart.
        static SceneObject? SignOf(Agents bearer) => bearer.obj!.Children.Concat(bearer.obj.Below<Model>()!.Object.Children)
            .FirstOrDefault(static part => part.Name.StartsWith("Effect/fx"));
    }

    [Fact]
    public void ABossCallsOthersOntoItsRoadButNotWhileItIsStunned()
    {
        var boss = StrayWith(400020);
        // Long enough for one call and too short for a second, which Single would reject.
        range.Battle.Run(11.5f, step: 0.05f);
        var called = Assert.Single(range.Battle.Monsters, stray => stray != boss);
        Assert.Equal((100004, 1), (called.id, called.Controller.pathIndex));
        Assert.InRange(called.Position.X - boss.Position.X, 2, 4);

        range.Buff(boss, 5000401);
        range.Battle.Run(4, step: 0.05f);

        Assert.Equal(2, range.Battle.Monsters.Count);
    }

    [Fact]
    public void AFallenStrayLeavesItsCurse()
    {
        var attack = range.Hero.GetAttack();

        Strike(StrayWith(400014), Health);

        Assert.Equal(0.85f * attack, range.Hero.GetAttack(), 0.01);
    }

    [Fact]
    public void EveryFifthAttackOfTheTollKeeperThrowsItsTarget()
    {
        range.Relieve(70001);
        var stray = range.Dummy();

        // Nothing is cast before ToList walks the numbers, so each number stands for one attack.
        // The count to five must outlast the talent being set anew each time.
        var thrown = Enumerable.Range(1, 10).Where(_ =>
        {
            range.Battle.State.talentManager.SetTalent(range.Hero.gpid, Row(10005));
            range.Cast(Row(10001), stray);
            range.Battle.Run(0.7f);
            var isInTheAir = stray.Position.Y > 0;
            range.Finish();
            range.Battle.Run(0.5f);
            return isInTheAir;
        });

        Assert.Equal([5, 10], thrown.ToList());
    }

    [Fact]
    public void EveryTalentOfTheTablesFiresAndEveryTrickOfTheStraysGivesABuffThatExists()
    {
        var rows = SkillManager.Instance.GetSkillDic().Values.Select(levels => levels.GetAt(0).Value).ToList();
        foreach (var talent in rows.Where(row => SkillManager.Instance.TypeOf(row) == BaseEntity.Types.SkillTypeEnum.TowerTalentSkill))
        {
            // The hero follows from the talent's number: 10005 / 10000 = 1 gives 70001.
            range.Relieve(70000 + talent.SkillId / 10000);
            for (var time = 0; time < 80; time++)
                WQMsgDispatcher.FireMsg(SceneEvent.ON_TALENT_UPDATE, range.Hero.gpid, talent);
            // A talent may show itself as a buff on the hero or only in the controller, and either
            // counts as fired.
            var isBuffed = range.Battle.State.bufferManager.GetBuffer(range.Hero.gpid)?.Buffs.Count > 0;
            Assert.True(isBuffed || range.Hero.Controller.TalentIsTrigger(), $"{talent.SkillId} never fired");
        }
        Assert.All(rows.Where(row => row.SkillId > 400000 && row.Kind == SkillDamageType.MONSTER_SKILL), trick =>
        {
            Assert.NotNull(CalculateManager.GetTrigger(trick.Trigger));
            Assert.All(trick.BuffId, id => Assert.NotNull(BufferManager.GetBuff(HeroManager.Instance.GetBuffConfigById(id)!)));
        });
    }

    /// <summary>It stands at the start of the road.</summary>
    private AgentMonster StrayWith(int skillId)
    {
        var stray = range.Battle.Put(hp: Health);
        // Tests that need the stray to walk while it has a skill clear this again.
        stray.Controller.useSkillStopMove = true;
        stray.skills.Add(Row(skillId));
        stray.Controller.UpdateSkills();
        return stray;
    }

    /// <summary>
    /// Gives the loss and not the hurt, so a blunted blow of 5 returns 1.
    /// </summary>
    private float Strike(AgentMonster stray, float hurt)
    {
        var before = stray.curHp;
        new AttackHit([stray.gpid], hurt, Row(180001), range.Hero.gpid).Fire();
        return before - stray.curHp;
    }
}
