/*
 * Keeps a record for each story level reached, with its waves' stars and the rewards taken. Open
 * finds or begins a record, and PassUpTo fills in a run of them with full stars. New players start
 * with the first level; growing players and the console commands go through PassUpTo. Levels are
 * named by one number that KeyOf packs and DifficultyOf reads.
 */
namespace Sixways.LocalServer;

/// <summary>The record of each story level that a player has reached: its waves' stars and the rewards taken.</summary>
public static class StoryProgress
{
    public const int FirstLevel = 1101;
    public const int MostStars = 3;

    public static readonly Section Levels = new("chapterInfo", "[]")
    {
        Notify = Notify.Records("chapterId", changed: NetCall.ON_BATTLE_END_UPDATE_CHAPTER_INFO, changedInOneArray: true),
    };

    private const int HardestDifficulty = 4;

    /// <summary>
    /// Chapter 1, difficulty 1, level 1 gives 1101, which is FirstLevel. The difficulty must be one
    /// digit and the level below 100, or they spill into the part to their left.
    /// </summary>
    public static int KeyOf(int chapter, int difficulty, int level) => chapter * 1000 + difficulty * 100 + level;

    /// <summary>
    /// Drops the chapter, then the level: 12304 leaves 304, which gives 3.
    /// </summary>
    public static int DifficultyOf(int key) => key % 1000 / 100;

    /// <summary>The level's record, which is begun now when the player has none yet.</summary>
    public static JsonValue Open(Player player, int key)
    {
        if (player[Levels].Find("chapterId", key) is { } known)
            return known;
        var record = new JsonValue
        {
            ["chapterId"] = key,
            ["openTime"] = player.Now,
            ["recvChapter"] = 0,
            ["waves"] = JsonValue.Array(),
            ["recvInfo"] = JsonValue.Array(),
        };
        // Callers write into the record that is returned, so it has to be the one kept in the
        // section.
        player[Levels].Add(record);
        return record;
    }

    [Hears(Order = -20)]
    private static void Begin(Player player, NewPlayer _) => Open(player, FirstLevel);

    [Hears(Order = -20)]
    private static void Grow(Player player, Growing growing)
    {
        // In this table Level is the difficulty and Id the level within the chapter, as the call
        // to KeyOf below shows. Of ten levels reached, index 10 * 4 / 5 - 1 = 7 picks the eighth;
        // with one, the index is -1 and there is nothing to pass.
        var reached = player.Tables.Load<GameConfigChapter>().Root.Where(row => row.Level == 1 && row.LevelLimit < growing.Level).ToList();
        // The last fifth is left to play.
        if (!player.IsOfTheCast && reached.At(reached.Count * 4 / 5 - 1) is { } last)
            PassUpTo(player, KeyOf(last.ChapterId, last.Level, last.Id));
    }

    [Console("pass", "chapter", "level", "difficulty")]
    private static void Pass(Player player, Arguments args) =>
        PassUpTo(player, KeyOf(args.Count("chapter", 999), args.IntOr("difficulty", 1), args.Count("level", 99)));

    [Console("chapterCheat", "level")]
    private static void PassDifficulty(Player player, Arguments args) =>
        PassUpTo(player, WavesOf(player, args.Count("level", HardestDifficulty)).Keys.LastOrDefault());

    /// <summary>Gives all stars, and no rewards, for a level and those before it on its difficulty.</summary>
    private static void PassUpTo(Player player, int lastKey)
    {
        var levels = WavesOf(player, DifficultyOf(lastKey));
        // Refused before any record is touched, so an unknown level changes nothing.
        Refusal.Unless(levels.ContainsKey(lastKey), Status.BadArguments);
        foreach (var (key, waves) in levels)
        {
            // Opened before the test below, so the level after the last one passed is begun too,
            // without stars. With 1101 to 1103 and a last key of 1102, the first two get their
            // stars and 1103 is only opened.
            var record = Open(player, key);
            if (key > lastKey)
                break;
            record["waves"] = JsonValue.Array(waves.Select(wave => new JsonValue { ["id"] = wave.Id, ["star"] = MostStars }));
            // A time set earlier is kept, so passing a level again doesn't move it.
            if (!record.HasKey("fullStartTime"))
                record["fullStartTime"] = player.Now;
        }
    }

    /// <summary>
    /// Sorting before grouping puts the levels in ascending order. PassUpTo stops at the first key
    /// beyond its goal and would miss levels otherwise.
    /// </summary>
    private static OrderedDictionary<int, List<StoryChapterWaveEntity>> WavesOf(Player player, int difficulty) =>
        player.Tables.Load<GameConfigChapterWave>().Root
            .Where(wave => DifficultyOf(wave.ParentId) == difficulty)
            .OrderBy(wave => wave.ParentId)
            .Grouped(wave => wave.ParentId);
}
