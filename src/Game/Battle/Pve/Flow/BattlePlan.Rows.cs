/*
 * Turns a row of game data into the plan from which BattleManager sets up a battle, with one
 * factory for each mode. Each calls On for the type, row, map and towers that all plans need, then
 * copies the result with the mode's own values; whatever a factory leaves out keeps the record's
 * default. Places and Point convert the rows' coordinates and tolerate incomplete lists. Some
 * factories also read global settings, tables or managers, so those must be loaded before the plan
 * is made.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

// How the row of each mode becomes a plan. What only the mode's manager knows is added by it, with `with`.
public sealed partial record BattlePlan
{
    /// <summary>
    /// Endless battles are all fought on this map; Endless passes it to On in place of a name from
    /// the row.
    /// </summary>
    public const string PveEndlessMapName = "wujinghuilang";

    /// <summary>
    /// HelpHero is the hero id lent in a single story wave. BleedingTrial is the row type for which
    /// Trial passes on the blood loss.
    /// </summary>
    private const int HelpHero = 70015, BleedingTrial = 4;

    /// <summary>
    /// The music comes from the chapter, not the wave; if the chapter is not found it is empty, and
    /// BattleManager.Music falls back to that of the map. HelpHeroId is 0 in every wave but the one
    /// with the guest.
    /// </summary>
    public static BattlePlan Story(StoryChapterWaveEntity row) => On(BattleType.PveInstance, row, row.MapName, row.Tower) with
    {
        Waves = row.Waves,
        Entries = Places(row.BirthTipsPosition, row.BirthTipsDirction),
        LordAt = new(Point(row.MainHeroBirthPos), Point(row.MainHeroBirthDir)),
        AssistTowerId = row.AssistTowerId,
        AssistTowerAt = Point(row.AssistTowerPosition),
        Music = StoryManager.Instance.GetStoryChapterEntity(row.ParentId)?.SceneMusic ?? "",
        Hour = row.Hour,
        HelpHeroId = row.Key == StoryTables.WaveWithGuest ? HelpHero : 0,
        BossId = row.IsBoss,
        MonsterLevel = row.LevelRatio,
        WaveRatio = row.WaveRatio,
    };

    /// <summary>
    /// Takes the same kind of row as Story but fewer of its values: entries, assist tower, boss,
    /// level and wave ratio stay at their defaults.
    /// </summary>
    public static BattlePlan Purgatory(StoryChapterWaveEntity row) =>
        On(BattleType.Purgatory, row, row.MapName, row.Tower) with
        {
            Waves = row.Waves,
            LordAt = new(Point(row.MainHeroBirthPos), Point(row.MainHeroBirthDir)),
            Hour = row.Hour,
        };

    /// <summary>
    /// Unlike Story, it takes no hour, music or wave ratio from the row.
    /// </summary>
    public static BattlePlan Chaos(ChaoticRealmWaveEntity row) =>
        On(BattleType.PveChaosInstance, row, row.MapName, row.Tower) with
        {
            Waves = row.Waves,
            Entries = Places(row.BirthTipsPosition, row.BirthTipsDirction),
            LordAt = new(Point(row.MainHeroBirthPos), Point(row.MainHeroBirthDir)),
            AssistTowerId = row.AssistTowerId,
            AssistTowerAt = Point(row.AssistTowerPosition),
            BossId = row.IsBoss,
            MonsterLevel = row.LevelRatio,
        };

    /// <summary>
    /// The caller has to find the music; when it is left empty, BattleManager.Music plays that of
    /// the map.
    /// </summary>
    public static BattlePlan Star(StarChapterWaveEntity row, string music = "") =>
        On(BattleType.PveStarBattlefieldInstance, row, row.MapName, row.Tower) with
        {
            Waves = row.Waves,
            Entries = Places(row.BirthTipsPosition, row.BirthTipsDirction),
            LordAt = new(Point(row.MainHeroBirthPos), Point(row.MainHeroBirthDir)),
            AssistTowerId = row.AssistTowerId,
            AssistTowerAt = Point(row.AssistTowerPosition),
            BossId = row.IsBoss,
            MonsterLevel = row.LevelRatio,
            WaveRatio = row.WaveRatio,
            Music = music,
        };

    /// <summary>
    /// The strays' level is the row's opening level. Blood loss is passed on for type 4 alone, so a
    /// row of another type has none even if its list is filled.
    /// </summary>
    public static BattlePlan Trial(TrialStoryWaveEntity row) => On(BattleType.TrialStory, row, row.MapName, row.Tower) with
    {
        Waves = row.Waves,
        LordAt = new(Point(row.MainHeroBirthPos), Point(row.MainHeroBirthDir)),
        MonsterLevel = row.OpenLevel,
        BloodLoss = row.Type == BleedingTrial ? row.ContinuousBloodLoss : [],
    };

    /// <param name="passed">The last wave that the player has passed. The rows repeat past their end, the waves go on counting.</param>
    public static BattlePlan Endless(EndlessCloisterWaveEntity row, int passed) =>
        On(BattleType.PveEndless, row, PveEndlessMapName, Settings.endlessTowerPositions) with
        {
            Waves = row.Waves,
            BossId = row.BossId,
            GrowthSteps = passed + Settings.endlessHpRatio,
            CardKinds = Tables.Load<GameConfigEndlessBuffCard>().Root,
        };

    /// <summary>
    /// The caller builds the boss, while GuildBoss and WildBoss make theirs from the row. Ordinary
    /// waves and boss waves remain separate lists.
    /// </summary>
    public static BattlePlan WorldBoss(WorldBossWaveEntity row, BossPlan boss) =>
        On(BattleType.PveWorldBoss, row, row.MapName, row.Tower) with
        {
            Waves = row.Waves,
            BossWaves = row.BossWaves,
            LordAt = new(Point(row.MainHeroBirthPos), Point(row.MainHeroBirthDir)),
            Boss = boss,
        };

    /// <summary>
    /// The row's own id serves as the boss id. Level and hit points come from the caller, and a
    /// null hp is handed on to BossPlan.Of as it is.
    /// </summary>
    public static BattlePlan GuildBoss(SocietyBossEntity row, int level, long? hp = null) =>
        On(BattleType.PveGuildInstance, row, row.MapName, row.Tower)
            with { BossId = row.Id, Boss = BossPlan.Of(row, level, hp) };

    public static BattlePlan WildBoss(WildBossEntity row, int level, long? hp = null) =>
        On(BattleType.PveWildBoss, row, row.MapName, row.Tower) with { BossId = row.Id, Boss = BossPlan.Of(row, level, hp) };

    /// <summary>
    /// Makes one chain of rounds for each path id, all from the same draws. A BattleNum of 5 lets
    /// five heroes stand at once; 0 or less sets no limit.
    /// </summary>
    public static BattlePlan HeroTrial(HeroTrialWaveEntity row, IReadOnlyList<HeroTrialWaveMonsterEntity> draws) =>
        On(BattleType.PveHeroTrail, row, row.MapName, row.Tower) with
        {
            Music = row.SceneMusic,
            Entries = Places(row.BirthTipsPosition, row.BirthTipsDirction),
            Chains = [.. row.PathId.Select(path => DrawnRounds.ForTrial(path, draws))],
            MonsterLevel = 1,
            MostHeroes = row.BattleNum > 0 ? row.BattleNum : int.MaxValue,
        };

    /// <param name="roundsByPath">The rounds that the mode has drawn for each path.</param>
    public static BattlePlan Checkpoint(
        RandomCheckpointWaveEntity row, IEnumerable<IEnumerable<StoryChapterWaveRoundEntity>> roundsByPath, int monsterLevel) =>
        On(BattleType.PveRandomCheckpoint, row, row.MapName, row.Tower) with
        {
            Music = row.SceneMusic,
            Entries = Places(row.BirthTipsPosition, row.BirthTipsDirction),
            Chains = [.. roundsByPath.Select(rounds => rounds.Select(round => (round, 0)))],
            MonsterLevel = monsterLevel,
        };

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>
    /// Pairs positions and facings by index, and the positions decide the count. With three
    /// positions and two facings the third gets an empty coordinate as its facing; surplus facings
    /// are ignored.
    /// </summary>
    internal static Placement[] Places(IReadOnlyList<Coordinate> positions, IReadOnlyList<Coordinate> facings) =>
        [.. positions.Select((at, index) => new Placement(GameUtil.GetVector3(at), GameUtil.GetVector3(facings.At(index) ?? new())))];

    /// <summary>
    /// A list with fewer than three values, such as an empty one, gives the zero vector instead of
    /// failing on a missing index.
    /// </summary>
    internal static Vector3 Point(IReadOnlyList<float> values) => values.Count < 3 ? default : GameUtil.GetVector3(values);

    /// <summary>
    /// Takes the row as IMessage so that the rows of all modes fit. Towers are passed separately
    /// because Endless has them from the settings.
    /// </summary>
    private static BattlePlan On(BattleType type, IMessage row, string mapName, IReadOnlyList<Coordinate> towers) =>
        new() { Type = type, Row = row, MapName = mapName, Towers = towers };
}
