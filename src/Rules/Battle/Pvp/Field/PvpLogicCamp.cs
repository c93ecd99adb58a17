/*
 * Plays one camp's share of a logic frame. Units must first be put in through Add; InitFrame then
 * updates each hero, collects its buff frames and lets ActionOf choose between waiting, striking,
 * walking on and going for the enemy lord. The dead stay in the lists until Clear, so searches for
 * targets test IsDead themselves. Each camp reads the other's lists through Enemy, and ends of
 * rounds are passed on to the battle.
 */
namespace Sixways.Rules;

/// <summary>One side of a battle, and what its units do in each logic frame.</summary>
public sealed partial class PvpLogicCamp
{
    private readonly PvpBattleManager battle;
    private readonly List<PvpPlayerBase> units = [];
    private readonly List<PvpLogicPlayer> heroes = [];
    /// <summary>
    /// Heroes by road, road 1 at index 0. InitFrame goes through these lists, not through heroes,
    /// so a hero's turn depends on its road first and on its arrival second.
    /// </summary>
    private readonly List<PvpLogicPlayer>[] roads = [[], [], []];

    internal PvpLogicCamp(PvpBattleManager battle, PvpCampType type) => (this.battle, CampType) = (battle, type);

    public PvpCampType CampType { get; }

    /// <summary>Stays when the camp is cleared, until the next team brings its own.</summary>
    public PvpLogicLord? Lord { get; private set; }

    private PvpLogicCamp Enemy => battle.GetEnemyCamp(CampType);

    private bool EndsWithALord => (RoundEndCondition)battle.Play.RoundEndCondition == RoundEndCondition.MainHeroDead;

    /// <summary>Everyone who came since the camp was last cleared, in that order, the lord and the dead too.</summary>
    public IReadOnlyList<PvpPlayerBase> GetCampPlayers() => units;

    /// <summary>The same without the lord.</summary>
    public IReadOnlyList<PvpLogicPlayer> GetCampRoadPlayers() => heroes;

    internal void Add(PvpLogicLord lord)
    {
        Lord = lord;
        units.Add(lord);
    }

    internal void Add(PvpLogicPlayer hero)
    {
        // A hero whose road is not 1 to 3 joins no road: it gets no turn in InitFrame, yet counts
        // among the heroes who must die.
        roads.ElementAtOrDefault(hero.RoadIndex - 1)?.Add(hero);
        units.Add(hero);
        heroes.Add(hero);
    }

    internal void Clear()
    {
        units.Clear();
        heroes.Clear();
        Array.ForEach(roads, road => road.Clear());
    }

    internal void ResetAllCampHero() => heroes.ForEach(hero => hero.ResetInitialState());

    /// <summary>All units take their turn, road by road, then the lord; then it is seen whether that has ended the round.</summary>
    internal PvpPlayerFrame InitFrame()
    {
        var frames = new PvpPlayerFrame(units.Count);
        for (var road = 1; road <= roads.Length; road++)
        {
            foreach (var hero in roads[road - 1])
            {
                hero.OnUpdate(battle.Field.FrameTime);
                var own = battle.Buffs.GetBuffFrames(hero);
                // Stored before the action is chosen; the action is added to this same list and so
                // comes after the buff frames.
                frames.PlayerList[hero.UUID] = own;
                if (ActionOf(hero, Enemy.roads[road - 1]) is { } action)
                    own.Add(action);
            }
        }
        if (battle.IsCurCampBossIn(CampType) && Lord is not null)
            SetLordFrame(Lord, frames);

        // The fall of a lord comes first. Otherwise only the defending camp tests whether both
        // sides are wiped out, so that case is settled in one place, and against the attackers.
        // ActionOf cannot settle it, since a dead hero returns there before it looks at the
        // enemies.
        if (EndsWithALord && Lord is { } fallen && fallen.IsDead())
            battle.LordHasFallen(CampType, isOver: !fallen.DeadWait.IsRunning);
        else if (CampType == PvpCampType.Defend && battle.IsCurCampBossIn(CampType) && IsAllDead(heroes) && IsAllDead(Enemy.heroes))
            battle.EndRound(isAttackWin: false);
        return frames;
    }

    /// <summary>Buffs run on, and nobody acts but whoever has been told to.</summary>
    internal PvpPlayerFrame Rehearse((PvpLogicPlayer Caster, SkillLevelEntity Skill)? told)
    {
        var frames = new PvpPlayerFrame(units.Count);
        foreach (var hero in heroes)
        {
            var own = frames.PlayerList[hero.UUID] = battle.Buffs.GetBuffFrames(hero);
            if (told is { } cast && cast.Caster == hero && Nearest(Enemy.heroes, hero) is { } target)
                own.Add(hero.GetSkillSkillFrame(cast.Skill, target, GetSkillEnemyTargets(cast.Skill, target, hero)));
        }
        return frames;
    }

    /// <summary>
    /// True for an empty list, so a camp without heroes counts as wiped out.
    /// </summary>
    private static bool IsAllDead(List<PvpLogicPlayer> heroes)
    {
        foreach (var hero in heroes)
        {
            if (!hero.IsDead())
                return false;
        }
        return true;
    }

    private static PvpLogicPlayer? Nearest(List<PvpLogicPlayer> enemies, PvpPlayerBase to)
    {
        // Only a strictly smaller distance replaces the choice, so of two equally near enemies the
        // one added first is taken. Null when none is alive.
        PvpLogicPlayer? nearest = null;
        var best = float.PositiveInfinity;
        foreach (var enemy in enemies)
        {
            if (enemy.IsDead())
                continue;
            var distance = PvpMath.Distance(enemy.CurPos, to.CurPos);
            if (distance < best)
                (nearest, best) = (enemy, distance);
        }
        return nearest;
    }

    /// <summary>No frame at all for a hero who has nowhere to go.</summary>
    private PvpBattleFrame? ActionOf(PvpLogicPlayer hero, List<PvpLogicPlayer> enemiesOnRoad)
    {
        if (hero.IsDead() || hero.SkillWait.IsRunning || hero.IsHaveNotActionBuff())
            return PvpNoneFrame.Instance;
        // Looks at all roads, not just the hero's own. While a fallen enemy's DeadWait runs,
        // everyone holds still; after that the round ends once the whole wave has come, or, where
        // a lord's fall decides, the hero goes on below to the lord.
        if (IsAllDead(Enemy.heroes))
        {
            if (Enemy.heroes.Exists(enemy => enemy.DeadWait.IsRunning))
                return PvpNoneFrame.Instance;
            if (!EndsWithALord)
            {
                if (battle.IsCurWaveAllLoad())
                    battle.EndRound(isAttackWin: CampType == PvpCampType.Attack);
                return PvpNoneFrame.Instance;
            }
        }
        // The own road is empty of living enemies, though others may not be.
        if (Nearest(enemiesOnRoad, hero) is not { } nearest)
            return battle.IsCurCampBossIn(CampType) && Enemy.Lord is { } lord ? GoForLord(hero, lord) : null;
        if (PvpMath.Distance(nearest.CurPos, hero.CurPos) <= hero.AttackRange)
            return Attack(hero, nearest);
        return hero.CampHeroInfo.IsBoss ? PvpNoneFrame.Instance : Step(hero);
    }

    private PvpBattleFrame GoForLord(PvpLogicPlayer hero, PvpLogicLord lord)
    {
        // Step raises PathIndex even at the last point. On a path of 45 points the hero may go on
        // stepping until it is 46, and from then on stands still here.
        if (hero.PathIndex > battle.Field.GetPath(hero.RoadIndex).Count)
            return PvpNoneFrame.Instance;
        if (PvpMath.Distance(hero.CurPos, lord.CurPos) > hero.AttackRange)
            return hero.DeadWait.IsRunning ? PvpNoneFrame.Instance : Step(hero);
        if (!lord.IsDead())
            return Attack(hero, lord);
        if (EndsWithALord)
            battle.LordHasFallen(lord.CampType, isOver: !hero.DeadWait.IsRunning && !lord.DeadWait.IsRunning);
        return PvpNoneFrame.Instance;
    }

    private PvpBattleFrame Attack(PvpLogicPlayer hero, PvpPlayerBase target) =>
        hero.GetCurFrameSkillLevelEntity() is { } skill
            ? hero.GetSkillSkillFrame(skill, target, GetSkillEnemyTargets(skill, target, hero))
            : PvpNoneFrame.Instance;

    private PvpMoveFrame Step(PvpLogicPlayer hero)
    {
        var path = battle.Field.GetPath(hero.RoadIndex);
        // PathIndex counts from the camp's own end, and defenders read the path backwards. With 45
        // points, index 15 is path[15] for an attacker and path[29] for a defender. The position
        // stops at the last point while the index grows.
        var point = Math.Min(++hero.PathIndex, path.Count - 1);
        hero.CurPos = path[CampType == PvpCampType.Attack ? point : path.Count - 1 - point];
        battle.Trace?.Walk(hero);
        var frame = new PvpMoveFrame(hero, battle.Index);
        // Count is read anew on each pass, so the list may change while a buff runs. The buffs see
        // the new position, as it was set before.
        for (var i = 0; i < hero.Buffs?.Count; i++)
            hero.Buffs[i].WhenWalking();
        return frame;
    }

    private void SetLordFrame(PvpLogicLord lord, PvpPlayerFrame frames)
    {
        lord.OnUpdate(battle.Field.FrameTime);
        var own = battle.Buffs.GetBuffFrames(lord);
        frames.PlayerList[lord.UUID] = own;
        // The lord never walks and strikes only the nearest hero, whatever area the skill has.
        // With nobody in range, or a buff that forbids acting, no action frame is added.
        if (lord.IsDead())
            own.Add(PvpNoneFrame.Instance);
        else if (!lord.IsHaveNotActionBuff() && Nearest(Enemy.heroes, lord) is { } nearest
            && PvpMath.Distance(nearest.CurPos, lord.CurPos) <= lord.AttackRange)
            own.Add(lord.GetCurFrameSkillLevelEntity() is { } skill
                ? lord.GetSkillSkillFrame(skill, nearest, [nearest])
                : PvpNoneFrame.Instance);
    }
}
