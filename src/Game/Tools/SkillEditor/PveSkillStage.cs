/*
 * Sets up a rehearsal battle in BattleManager and lets its hero cast on demand. Build opens the
 * plan from Preview, then a coroutine waits until heroes can be dragged, begins the battle and
 * reports it built. The plan names no hero, so Load has to put one on the field before Cast or
 * Halt, which both act on the first hero in the agent list.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>
/// The tower battle's stage: strays walk a practice road round and round, past the one milestone on which the hero stands.
/// </summary>
public sealed class PveSkillStage : SkillStage
{
    private const string Yard = "practice_yard";
    private const int Stray = 100001, Strays = 30;

    private static BattleManager Battle => BattleManager.Instance;

    private static AgentHeroController Caster => ((AgentHero)Battle.agentManager.agentHeroList[0]).Controller;

    /// <summary>
    /// The range test holds only while the tower skill types stand next to each other in the enum.
    /// </summary>
    public override bool Uses(SkillTypeEnum type) => type is >= SkillTypeEnum.TowerNormalAttack and <= SkillTypeEnum.TowerBigSkill;

    public override void Build(Action built)
    {
        Battle.Open(Preview());
        Lasting<RoutineHost>.Instance.Run(Begin(built));
    }

    public override void Load(int heroId)
    {
        // ToList walks a copy, so that ClearHero may take heroes out of the list during the loop.
        foreach (var standing in Battle.agentManager.agentHeroList.Cast<AgentHero>().ToList())
            standing.Controller.ClearHero();
        GameMgr.Instance!.CreatObj(Battle.agentManager.GetRosterAgent(heroId)!.TakeBase(0));
    }

    public override bool Cast(SkillLevelEntity skill) => Caster.Rehearse(skill);

    public override void Halt()
    {
        Battle.ActionManager.Clear();
        Caster.CancelShots();
    }

    private static IEnumerator<Wait> Begin(Action built)
    {
        yield return Wait.Until(() => Battle.canDragHero);
        Battle.Begin();
        built();
    }

    /// <summary>One stray a second, on the yard's own road.</summary>
    private static BattlePlan Preview()
    {
        var map = MonsterManager.Instance.GetBattleMap(Yard)!;
        var road = MonsterManager.Instance.GetLane(map.PathIds[0], PathType.Middle);
        // The only tower is the map's base nearest to the road's first point, and the lord stands
        // at its last.
        return new()
        {
            Type = BattleType.PveInstance,
            MapName = Yard,
            Towers = [map.Bases.MinBy(milestone => Vector3.Distance(GameUtil.GetVector3(milestone), road[0]))!],
            LordAt = new(road[^1], default),
            MonsterLevel = 1,
            PracticeLevel = HeroLevel,
            IsPreview = true,
            Waves =
            [
                new()
                {
                    AppearCondition = (int)MapMonsterAppearType.TimeInterval,
                    ConditionParam = 1,
                    PathId = map.PathIds[0],
                    MonsterId = Stray,
                    MonsterNum = Strays,
                    IntervalTime = 1,
                    HpRatio = 1,
                },
            ],
        };
    }
}
