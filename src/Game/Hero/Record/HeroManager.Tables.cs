/*
 * Keeps the hero configuration in memory, keyed for lookup by id, level, quality or hero.
 * LoadTables replaces each dictionary as a whole, and ClearTables puts empty ones back, so lookups
 * made before loading or after clearing find nothing instead of failing. Stars, fates and grades
 * have two layers, the hero's id outside and the star, fate or grade and step inside. Buff rows
 * are not held here but asked of SkillManager.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// The rows. What is missing gives null, 0 or an empty collection.
public sealed partial class HeroManager
{
    private OrderedDictionary<int, HeroEntity> heroes = [];
    private OrderedDictionary<int, HeroLevelEntity> levels = [];
    private OrderedDictionary<int, HeraldryEntity> runes = [];
    private OrderedDictionary<int, HeroLevelPropExperimentsEntity> trialLevels = [];
    private OrderedDictionary<int, HeroExchangeEntity> exchanges = [];
    private OrderedDictionary<int, OrderedDictionary<int, HeroStarEntity>> stars = [];
    private OrderedDictionary<int, OrderedDictionary<int, HeroFateEntity>> fates = [];
    /// <summary>
    /// The inner key is the pair, so one step is found directly, while the ordered values serve as
    /// the ladder.
    /// </summary>
    private OrderedDictionary<int, OrderedDictionary<(int Grade, int Step), HeroGradeEntity>> grades = [];
    private Dictionary<int, List<HeroArtifacExclusiveSkillInfo>> exclusiveSkills = [];

    /// <summary>The top of the level table.</summary>
    public int heroMaxLevel { get; private set; }

    public HeroEntity? GetHeroConfigById(int id) => heroes.GetValueOrDefault(id);

    /// <summary>
    /// Hands out the dictionary itself, not a copy. A reload assigns a new one, so a reference kept
    /// across it still shows the old rows.
    /// </summary>
    public IReadOnlyDictionary<int, HeroEntity> GetHeroConfig() => heroes;

    /// <summary>
    /// Scans all heroes at each call. Camp 0 has no special meaning here, unlike in GetHeroNumber:
    /// it matches only rows whose camp is 0.
    /// </summary>
    public IReadOnlyDictionary<int, HeroEntity> GetHeroDicByCamp(int camp) =>
        heroes.Values.Where(row => row.Camp == camp).LastWins(row => row.Id);

    public List<int> GetCampHeroKeysByCamp(int camp) => [.. GetHeroDicByCamp(camp).Keys];

    /// <summary>The rows of each quality; <see cref="HeroQuality.None"/> has all of them.</summary>
    public OrderedDictionary<HeroQuality, List<HeroEntity>> GetHeroInfoQualityDict() =>
        new(heroes.Values.Grouped(row => row.Quality)) { [HeroQuality.None] = [.. heroes.Values] };

    public IReadOnlyList<HeroArtifacExclusiveSkillInfo> GetHeroArtifacExclusiveSkill(int heroId) =>
        exclusiveSkills.GetValueOrDefault(heroId) ?? [];

    public HeroStarEntity? GetHeroStarConfig(int heroId, int star) => stars.GetValueOrDefault(heroId)?.GetValueOrDefault(star);

    /// <summary>
    /// Counts rows and does not give the highest star: rows for stars 0 to 5 would give 6.
    /// </summary>
    public int GetHeroStarConfigsCount(int heroId) => stars.GetValueOrDefault(heroId)?.Count ?? 0;

    /// <summary>
    /// Null for any level above heroMaxLevel, which is the highest key of this table.
    /// </summary>
    public HeroLevelEntity? GetHeroLevelConfigByLevel(int level) => levels.GetValueOrDefault(level);

    public IReadOnlyDictionary<int, HeroFateEntity> GetHeroFateConfigByHeroId(int heroId) => fates.GetValueOrDefault(heroId) ?? [];

    /// <summary>All steps of all grades of a hero, in the order in which they are climbed.</summary>
    public IReadOnlyList<HeroGradeEntity> GetGradeLadder(int heroId) => (grades.GetValueOrDefault(heroId) ?? []).Values;

    /// <summary>The steps of one grade.</summary>
    public List<HeroGradeEntity> GetHeroGradeConfigByHeroId(int heroId, int grade) =>
        [.. GetGradeLadder(heroId).Where(row => row.Grade == grade)];

    /// <summary>
    /// Both numbers must match one row; there is no fallback to a neighbouring step or grade.
    /// </summary>
    public HeroGradeEntity? GetHeroGradeConfigByHeroId(int heroId, int grade, int step) =>
        grades.GetValueOrDefault(heroId)?.GetValueOrDefault((grade, step));

    public HeraldryEntity? GetHeraldryConfigById(int heraldryId) => runes.GetValueOrDefault(heraldryId);

    public BuffEntity? GetBuffConfigById(int buffId) => SkillManager.Instance.Rows.Buff(buffId);

    public IReadOnlyDictionary<int, BuffEntity> GetHeroBuffDic() => SkillManager.Instance.Rows.Buffs;

    /// <summary>The attributes of every hero in a trial of this fixed level.</summary>
    public HeroLevelPropExperimentsEntity? GetmHeroLevelPropExperimentEntity(int level) => trialLevels.GetValueOrDefault(level);

    /// <summary>
    /// The key is a hero's quality, not his id.
    /// </summary>
    public HeroExchangeEntity? GetHeroExchangeEntity(int quality) => exchanges.GetValueOrDefault(quality);

    private void LoadTables()
    {
        heroes = Tables.Load<GameConfigHero>().Root.LastWins(row => row.Id);
        // Must follow the loading of heroes, since it reads their rows.
        exclusiveSkills = heroes.Values.ToDictionary(row => row.Id, row => row.ExclusiveSkills);
        stars = Tables.Load<GameConfigHeroStar>().Root.Nested(row => row.HeroId, row => row.Star);
        levels = Tables.Load<GameConfigHeroLevel>().Root.LastWins(row => row.Level);
        // DefaultIfEmpty supplies a 0 for an empty table, where Max alone would throw. Levels 1, 2
        // and 3 give 3.
        heroMaxLevel = levels.Keys.DefaultIfEmpty().Max();
        fates = Tables.Load<GameConfigHeroFate>().Root.Nested(row => row.HeroId, row => row.FateId);
        grades = Tables.Load<GameConfigGrade>().Root.Nested(row => row.HeroId, row => (row.Grade, row.Step));
        runes = Tables.Load<GameConfigHeraldry>().Root.LastWins(row => row.HeraldryId);
        trialLevels = Tables.Load<GameConfigHeroLevelPropExperiments>().Root.LastWins(row => row.Level);
        exchanges = Tables.Load<GameConfigHeroExchange>().Root.LastWins(row => row.HeroQuality);
    }

    private void ClearTables()
    {
        (heroes, levels, runes, trialLevels, exchanges) = ([], [], [], [], []);
        (stars, fates, grades, exclusiveSkills) = ([], [], [], []);
        // Stored apart from the level table, so emptying that table does not reset it.
        heroMaxLevel = 0;
    }
}
