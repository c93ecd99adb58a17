/*
 * Plays through the chapters in table order and keeps, for each level, the battle whose dealt
 * damage is the smallest share of what it asks. Lines carries two things from wave to wave: the
 * experience, and a list of the ids gained as first rewards. For each wave it takes the strongest
 * heroes from LineUp and the demand from DamageAsked, and only then adds the wave's rewards. Lines
 * is lazy and starts the walk afresh whenever it is enumerated; Print does so once and formats the
 * result.
 */
using Sixways.Rules;
using static BaseEntity.Types;

namespace Sixways.ContentBuilder.Tables;

/// <summary>
/// Walks the story's first difficulty as a player without luck, and compares the damage a second that each level asks for with that
/// of the line-up by then: the heroes whom the road gives, a level below the player, with the road's weapons and one rank a chapter.
/// </summary>
public sealed class BalanceReport(TableSource tables)
{
    private const int PlayerExp = 10004;
    private const int FirstScroll = 10012;
    private const int FirstHero = 70018;
    private const int HeroOfFirstScroll = 70009;

    private readonly GameSettings settings = new(tables);
    private readonly PlayerLevels levels = new(tables);
    private readonly HeroGrowth heroes = new(tables);
    private readonly GearGrowth gear = new(tables);
    private readonly OrderedDictionary<int, MonsterEntity> strays = tables.Load<GameConfigMonster>().Root.LastWins(row => row.Id);
    private readonly OrderedDictionary<int, MapPathEntity> paths = tables.Load<GameConfigMapPath>().Root.LastWins(row => row.Id);

    /// <summary>A line for every level, on its hardest battle.</summary>
    public IEnumerable<Line> Lines()
    {
        var waves = tables.Load<GameConfigChapterWave>().Root.ToLookup(wave => wave.ParentId);
        var owned = new List<int> { FirstHero };
        var exp = 0L;
        foreach (var level in tables.Load<GameConfigChapter>().Root.Where(level => level.Level == 1))
        {
            // The shortfall must be taken before the next statement lifts the experience to the
            // level's limit, or it would come out as 0. With a limit of 12 and experience for
            // level 9, it is 3.
            var levelsShort = Math.Max(0, level.LevelLimit - levels.LevelOf(exp));
            exp = Math.Max(exp, levels.Player[Math.Max(1, level.LevelLimit)].Exp);
            var battles = new List<Line>();
            foreach (var wave in waves[level.GetParentId()])
            {
                var playerLevel = levels.LevelOf(exp);
                // LineUp sorts by damage, so this fills the wave's towers with the strongest
                // heroes and leaves the rest out.
                var lineUp = LineUp(owned, playerLevel, level.ChapterId - 1).Take(wave.Tower.Count).ToList();
                var (power, damage) = (lineUp.Sum(hero => hero.Power), lineUp.Sum(hero => hero.Damage));
                battles.Add(new Line(wave.Key, playerLevel, levelsShort, lineUp.Count, power, DamageAsked(wave), damage));
                exp += wave.RewardInfo.Where(reward => reward.Type == PlayerExp).Sum(reward => reward.Num);
                // Every kind of reward goes in, since LineUp picks out heroes and weapons itself.
                // Order counts: a weapon added later replaces an earlier one that fits the same
                // hero. A scroll counts as one fixed hero.
                owned.AddRange(wave.FirstRewardInfo.Select(reward => reward.Type == FirstScroll ? HeroOfFirstScroll : reward.Type));
            }
            yield return battles.MinBy(battle => battle.Ratio)!;
        }
    }

    public void Print(TextWriter output)
    {
        output.WriteLine("Damage a second: asked by each level's hardest battle, and dealt by normal attacks alone. Skills do the rest.");
        output.WriteLine("short: player levels that the road itself has not paid for on arrival.\n");
        output.WriteLine("battle  player  short  heroes   power   asked   dealt  ratio");
        foreach (var line in Lines())
        {
            output.WriteLine($"{line.Battle,6}{line.PlayerLevel,8}{line.LevelsShort,7}{line.Heroes,8}{line.Power,8}"
                + $"{line.Asked,8:0}{line.Dealt,8:0}{line.Ratio,7:0.00}");
        }
    }

    /// <summary>All health of a battle, over the time until its last stray would reach the lord.</summary>
    private double DamageAsked(StoryChapterWaveEntity wave)
    {
        var growth = Math.Pow(wave.LevelRatio + settings.pveChapterMonsterRatio[0], 2) / settings.pveChapterMonsterRatio[1];
        var health = wave.Waves.Sum(round =>
            round.MonsterNum * round.HpRatio * new AttributeSet().Add(strays[round.MonsterId].BaseBattleProp)[AttributeType.MaxHp]);
        // A round ends when its last stray has walked the whole path. Starting at 5, with 10
        // strays 2 apart, the last sets off at 23; a path of 30 at speed 3 takes 10 more, so 33.
        // The slowest round sets the time for the battle.
        var seconds = wave.Waves.Max(round => round.ConditionParam + (round.MonsterNum - 1) * round.IntervalTime
            + LengthOf(paths[round.PathId]) / strays[round.MonsterId].MoveSpeed);
        return health * growth * wave.WaveRatio / seconds;
    }

    /// <summary>
    /// Adds up the straight pieces between neighbouring points over X and Z alone; a path with
    /// fewer than two points has length 0.
    /// </summary>
    private static double LengthOf(MapPathEntity path) =>
        path.PathPoints.Zip(path.PathPoints.Skip(1), (from, to) => double.Hypot(to.X - from.X, to.Z - from.Z)).Sum();

    private IEnumerable<(int Power, double Damage)> LineUp(List<int> owned, int playerLevel, int grade) =>
        owned.Distinct().Where(heroes.Heroes.ContainsKey).Select(id =>
        {
            var hero = heroes.Heroes[id];
            // Takes the weapon gained last among those of a material the hero can use, or none. It
            // is not used up, so several heroes may carry the same one.
            var weapon = owned.Select(item => gear.Pieces.GetValueOrDefault(item)).OfType<EquipEntity>()
                .Where(piece => piece.Type == (int)EquipPartType.Weapon && hero.EquipMaterial.Contains(piece.Material))
                .TakeLast(1).Select(piece => new GearProgress(piece.Id, playerLevel));
            var attributes = heroes.Attributes(new HeroProgress(id, Math.Max(1, playerLevel - 1), Grade: grade) { Gear = [.. weapon] });
            var blow = heroes.SkillLevels[(hero.SkillIds[0], 1)];
            // Skill power is a percentage: attack 200 at power 150 with a blow every 2 seconds
            // gives 200 * 150 / 100 / 2 = 150 a second.
            var damage = attributes[AttributeType.Attack] * blow.SkillPower / 100 / blow.AttackInterval;
            return (Power: heroes.Power(attributes), Damage: damage);
        }).OrderByDescending(hero => hero.Damage);

    public sealed record Line(int Battle, int PlayerLevel, int LevelsShort, int Heroes, int Power, double Asked, double Dealt)
    {
        /// <summary>
        /// Below 1, normal attacks alone fall short; the lower the ratio, the harder the battle.
        /// </summary>
        public double Ratio => Dealt / Asked;
    }
}
