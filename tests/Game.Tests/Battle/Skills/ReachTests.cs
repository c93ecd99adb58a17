/*
 * Lets heroes decide for themselves whether to use a skill and reports those that were used but
 * struck nobody. The tests place a hero and a target, and UseAll tries the hero's skills one by
 * one. Listen must be called first, since its handler fills the set of skills that hit, which
 * UseAll empties before each use. Faults are gathered and asserted at the end, so one run names
 * them together.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle.Skills;

/// <summary>Whom a hero attacks, it strikes: a stray anywhere in its reach, and a standing boss from any milestone.</summary>
public sealed class ReachTests : HeadlessTest
{
    private const float Stride = 1 / 30f, Step = 0.25f, Tough = 1e9f, LookAgainSeconds = 0.5f;

    private static readonly SkillTypeEnum[] Kinds =
        [SkillTypeEnum.TowerNormalAttack, SkillTypeEnum.TowerPassiveSkill, SkillTypeEnum.TowerSmallSkill, SkillTypeEnum.TowerBigSkill];

    private readonly HashSet<int> hit = [];
    private readonly List<string> faults = [];
    /// <summary>
    /// Counts skills really used. Without a lower limit on it, heroes that refuse to attack would
    /// leave no faults and the tests would pass.
    /// </summary>
    private int uses;

    [Fact]
    public void EveryHeroStrikesALoneStrayAlongItsWholeReach()
    {
        var battle = new TestBattle(App, TestBattle.Quiet, level: 1).Begin();
        Listen();
        var stray = battle.Put(at: new(0, 0, 0), hp: Tough);
        foreach (var heroId in Enumerable.Range(70001, 36))
        {
            var hero = Place(heroId, 0);
            // Goes 1.5 beyond the reach, where a hero may decline; such a try is neither a use nor
            // a fault.
            for (var way = 2 * Step; way < hero.Controller.normalSkill!.AttackRange + 1.5f; way += Step)
            {
                // The direction (-0.6, 0, 0.8) has length 1, so way is the distance in steps of
                // 0.25.
                stray.Transform.Position = hero.Position.OnGround() + new Vector3(-0.6f, 0, 0.8f) * way;
                UseAll(battle, hero, stray, $"at {way}");
            }
            hero.Controller.ClearHero();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(uses > 2000, $"Only {uses} skills were used.");
    }

    [Theory]
    [InlineData("guildboss")]
    [InlineData("wildboss")]
    public void AStandingBossIsStruckFromEveryMilestone(string kind)
    {
        var battle = new TestBattle(App, () => PracticeBattle.PlanOf(kind, 1, 1)!, level: 1, 70018).Begin();
        Listen();
        var boss = battle.Monsters[0];
        foreach (var heroId in Enumerable.Range(70001, 36))
        {
            var place = heroId % GameMgr.Instance!.towerBottomDic.Count;
            // A milestone holds one hero, so whoever stands there, from the first team or an
            // earlier round, goes first.
            battle.Heroes.Find(other => other.towerBottomId == place)?.Controller.ClearHero();
            UseAll(battle, Place(heroId, place), boss, $"from milestone {place}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(uses > 100, $"Only {uses} skills were used.");
    }

    private static AgentHero Place(int heroId, int place)
    {
        var hero = AgentHero.Lend(heroId)!;
        GameMgr.Instance!.CreatObj(hero.TakeBase(place));
        return hero;
    }

    private void Listen() => WQMsgDispatcher.RegisterMsg(SceneEvent.ON_ATTACK_HIT, arguments =>
    {
        // Hits without a target or a skill are passed over, so an empty blow does not count as a
        // strike.
        if (arguments[0] is AttackHit { gpids.Count: > 0, skillEntity: { } skill })
            hit.Add(skill.SkillId);
    });

    /// <summary>Lets the hero use each of its skills by itself, if it wants to.</summary>
    private void UseAll(TestBattle battle, AgentHero hero, AgentMonster target, string where)
    {
        foreach (var skill in Kinds.Select(hero.SkillOf).OfType<SkillLevelEntity>().Where(skill => skill.SkillPower > 0))
        {
            var type = SkillManager.Instance.TypeOf(skill);
            target.ResetBuff();
            target.curHp = Tough;
            hero.Invincible = true;
            hero.ClearAnger();
            hero.TriggerPassiveSkill = type == SkillTypeEnum.TowerPassiveSkill;
            // The state is set so that the hero's own choice falls on this skill: the flag for a
            // passive, full arming for a small or big one.
            var isRage = battle.State.selfmotionBattle = type is SkillTypeEnum.TowerSmallSkill or SkillTypeEnum.TowerBigSkill;
            if (isRage)
                Aiming.Arm(hero, skill.SkillId);
            hit.Clear();
            hero.Controller.SetCurAttackTime(0);
            battle.Run(Stride, Stride);
            // After a real attack the hero waits longer than the half second after which it looks
            // again for a target; the skill in use must also be the one under test.
            var isUsed = hero.Controller.curAttackTime > LookAgainSeconds
                && (isRage ? hero.Controller.onUseSpecialSkill : hero.Controller.curSkillEntity == skill);
            // Keeps the hero from attacking again, so that what lands from here on comes from this
            // one use.
            hero.Controller.SetCurAttackTime(float.MaxValue);
            // Runs past the release first; before it there may be no action yet, and the next wait
            // would end at once.
            battle.Run(skill.SkillReleaseTime + Stride, Stride);
            battle.RunUntil(() => battle.State.ActionManager.Actions.Count == 0 || hit.Contains(skill.SkillId), mostSeconds: 12, Stride);
            uses += isUsed ? 1 : 0;
            if (isUsed && !hit.Contains(skill.SkillId))
                faults.Add($"{skill.SkillId} {where} strikes nobody");
            // What is still under way must not strike during the next skill's turn.
            battle.State.ActionManager.Clear();
        }
    }
}
