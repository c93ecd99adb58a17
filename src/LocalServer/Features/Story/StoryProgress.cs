namespace Sixways.LocalServer;

/// <summary>The record of each story level that a player has reached: its waves' stars and the rewards taken.</summary>
public static class StoryProgress
{
    public const int FirstLevel = 1101;

    public static readonly Section Levels = new("chapterInfo", "[]")
    {
        Notify = Notify.Records("chapterId", changed: NetCall.ON_BATTLE_END_UPDATE_CHAPTER_INFO, changedInOneArray: true),
    };

    public static StoryTables Rows(Player player) => player.Tables.Lookup<StoryTables>();

    /// <summary>Where the player stands just now; it does not follow later changes.</summary>
    public static StoryStanding Standing(Player player)
    {
        var standing = new StoryStanding(Rows(player));
        foreach (var record in player[Levels])
            standing.Apply(record);
        return standing;
    }

    /// <summary>The level that a command names by "parentId".</summary>
    public static StoryChapterEntity LevelOf(Player player, Arguments args) =>
        Rows(player).Levels.GetValueOrDefault(args.Int("parentId")) ?? throw new Refusal(Refused.BadArguments);

    /// <summary>The wave that a command names by "parentId" and "id"; the player must be able to fight there.</summary>
    public static StoryChapterWaveEntity OpenWaveOf(Player player, Arguments args)
    {
        var level = LevelOf(player, args);
        var wave = Rows(player).WavesOf(level.GetParentId()).FirstOrDefault(row => row.Id == args.Int("id"))
            ?? throw new Refusal(Refused.BadArguments);
        Refusal.Unless(Standing(player).IsOpen(wave.Key, player.Level, player.Settings), Refused.EarlierLevelsMissing);
        Refusal.If(player.Level < level.LevelLimit, Refused.LevelTooLow);
        return wave;
    }

    /// <summary>Keeps the better of the old stars and the new. A level's last wave opens the next level.</summary>
    public static void Win(Player player, StoryChapterWaveEntity wave, int stars)
    {
        var (rows, record) = (Rows(player), Open(player, wave.ParentId));
        if (record["waves"].Find("id", wave.Id) is { } known)
            known["star"] = Math.Max(stars, known.GetInt("star"));
        else
            record["waves"].Add(new JsonValue { ["id"] = wave.Id, ["star"] = stars });
        if (!record.HasKey("fullStartTime") && record["waves"].Sum(won => won.GetInt("star")) >= rows.StarsToWin(wave.ParentId))
            record["fullStartTime"] = player.CountedTime.Now;
        if (rows.WaveAfter(wave.ParentId, wave.Id) is { } next)
            Open(player, next.ParentId);
    }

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
        player[Levels].Add(record);
        return record;
    }

    [Hears(Order = -20)]
    private static void Begin(Player player, NewPlayer _) => Open(player, FirstLevel);

    [Hears(Order = -20)]
    private static void Grow(Player player, Growing growing)
    {
        var reached = Rows(player).LevelsOn(StoryKey.Normal).Where(row => row.LevelLimit < growing.Level).ToList();
        // The last fifth is left to play.
        if (reached.At(reached.Count * 4 / 5 - 1) is { } last)
            PassUpTo(player, last.GetParentId());
    }

    [Console("pass", "chapter", "level", "difficulty")]
    private static void Pass(Player player, Arguments args) =>
        PassUpTo(player, StoryKey.OfLevel(args.Count("chapter", 999), args.IntOr("difficulty", 1), args.Count("level", 99)));

    [Console("chapterCheat", "level")]
    private static void PassDifficulty(Player player, Arguments args) =>
        PassUpTo(player, Rows(player).LevelsOn(args.Count("level", StoryKey.Hardest)).LastOrDefault()?.GetParentId() ?? 0);

    /// <summary>Gives all stars, and no rewards, for a level and those before it on its difficulty.</summary>
    private static void PassUpTo(Player player, int lastKey)
    {
        var rows = Rows(player);
        Refusal.Unless(rows.Levels.ContainsKey(lastKey), Refused.BadArguments);
        var keys = rows.LevelsOn(StoryKey.Difficulty(lastKey)).Select(level => level.GetParentId()).Where(key => key <= lastKey);
        foreach (var wave in keys.Order().SelectMany(rows.WavesOf))
            Win(player, wave, StoryTables.MostStars);
    }
}
