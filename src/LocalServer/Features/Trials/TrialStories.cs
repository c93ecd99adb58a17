/*
 * Runs the daily trials, which come in kinds and levels. Start only checks and begins a battle;
 * End uses up the heroes and the fight, pays the coins and, with at least one star, the drops.
 * Sweep skips the battle for a level that has all its stars. OpenLevelOf guards everything that
 * begins or prepares a fight, while End only looks the level up. Heroes used and fights made are
 * kept for the day, stars for good.
 */
namespace Sixways.LocalServer;

/// <summary>The trials of the day: two fights in each, and every hero helps in one of them a day.</summary>
public static class TrialStories
{
    public static readonly Section Used = new("trialStoryUsedHero", "[]") { Daily = true };

    private const string Mode = "trial";
    private const int StarsToSweep = 3;
    /// <summary>
    /// The table gives HpAmplification in thousandths: 1500 means a factor of 1.5.
    /// </summary>
    private const double Thousandths = 1000;

    private static readonly Section Fights = new("trialStoryCount", "[]") { Daily = true };
    private static readonly Section Stars = new("trialStoryStar", "[]");
    private static readonly Tally Won = new(39);

    [Command(NetProtocol.TRIAL_STORY_BATTLE_INFO)]
    private static void Enter(Player player, Arguments args)
    {
        var row = OpenLevelOf(player, args);
        player.Tell(NetCall.LOAD_TRIAL_STORY_EMBATTLE, JsonValue.Array(LineUp(player, row)));
    }

    [Command(NetProtocol.TRIAL_STORY_EMBATTLE)]
    private static void SaveLineUp(Player player, Arguments args) =>
        TowerBattles.SaveLineUp(player, Mode, args.Ints("team"), OpenLevelOf(player, args).Tower.Count, hero => IsFresh(player, hero));

    [Command(NetProtocol.TRIAL_STORY_FIGHT)]
    private static void Start(Player player, Arguments args)
    {
        // Nothing is counted yet: the heroes and the fight are used up in End.
        var row = OpenLevelOf(player, args);
        TowerBattles.Begin(player, $"{Mode} {row.Id}", LineUp(player, row));
    }

    /// <summary>
    /// The coins that have rained are paid even after a defeat; the rest comes with the victory. A battle that has begun before midnight
    /// counts, whichever trials are open by then.
    /// </summary>
    [Command(NetProtocol.TRIAL_STORY_SUBMIT)]
    private static void End(Player player, Arguments args)
    {
        // Not OpenLevelOf, which would turn away a battle whose kind has closed at midnight.
        var row = LevelOf(player, args);
        TowerBattles.End(player, args, $"{Mode} {row.Id}");
        var drops = DropsOf(player, row);
        // The client reports the coins, so they are held to the range of the first drop, which
        // must be the coins. With a Max of 500, 700 becomes 500 and -5 becomes 0.
        var coins = Math.Clamp(args.Int("dogShit"), 0, drops[0].Max);
        // No stars means a defeat; there is no other sign of victory here.
        var stars = TowerBattles.StarsFor(player, args.Real("remainHp"), KindOf(player, row).HpAmplification / Thousandths);
        // LineUp returns a finished list, so marking heroes as used doesn't disturb the loop,
        // though the line-up itself leaves out used heroes. A defeat uses them up as well.
        foreach (var hero in LineUp(player, row).Where(hero => hero != 0))
            player[Used].Add(hero);
        CountFight(player, row);
        List<RewardInfo> rewards = [new() { Type = drops[0].Type, Num = coins }];
        if (stars > 0)
        {
            // The first drop is skipped because its coins are already in the list.
            rewards.AddRange(player.Random.DrawEach(drops.Skip(1)));
            KeepStars(player, row, stars);
            player.Count(Won);
        }
        player.Give(rewards);
        player.Tell(NetCall.LOAD_TRIAL_STORY_RESULT, new JsonValue
        {
            ["star"] = stars,
            ["coin"] = coins,
            ["rewardInfo"] = Json.Items(rewards.Where(reward => reward.Num > 0)),
        });
    }

    [Command(NetProtocol.TRIAL_STORY_SWEEP)]
    private static void Sweep(Player player, Arguments args)
    {
        var row = OpenLevelOf(player, args);
        // Tested before the fight is counted, so a refusal costs nothing.
        Refusal.If(StarsOf(player, row.Type, row.Level) < StarsToSweep, Refused.TrialNeedsAllStars);
        CountFight(player, row);
        // Draws all drops, the coins too, since no battle has counted any. No heroes are used up.
        player.Give(player.Random.DrawEach(DropsOf(player, row)), shown: true);
        player.Count(Won);
    }

    /// <summary>The level that a command names; its kind is open today, and has a fight left.</summary>
    private static TrialStoryWaveEntity OpenLevelOf(Player player, Arguments args)
    {
        var row = LevelOf(player, args);
        var (kind, level) = (row.Type, row.Level);
        Refusal.Unless(KindOf(player, row).OpenTime.Contains(player.Turn.Calendar.Weekday), Refused.NotOpen);
        Refusal.If(player.Level < row.OpenLevel, Refused.LevelTooLow);
        // One star on the level before is enough: level 3 needs a star on level 2, and level 1
        // needs nothing.
        Refusal.If(level > 1 && StarsOf(player, kind, level - 1) == 0, Refused.EarlierLevelsMissing);
        // Fights are counted per kind, so all levels of a kind share them.
        Refusal.If(FightsOf(player, kind) >= KindOf(player, row).FightCount, Refused.NoAttemptsLeft);
        return row;
    }

    private static TrialStoryWaveEntity LevelOf(Player player, Arguments args)
    {
        player.RequireOpen(WndType.TrialStory);
        var (kind, level) = (args.Int("type"), args.Int("level"));
        return player.Tables.Load<GameConfigTrialStoryWave>().Root.FirstOrDefault(row => (row.Type, row.Level) == (kind, level))
            ?? throw new Refusal(Refused.BadArguments);
    }

    private static TrialStoryEntity KindOf(Player player, TrialStoryWaveEntity row) =>
        player.Tables.Load<GameConfigTrialStory>().Root.First(kind => kind.Type == row.Type);

    private static IReadOnlyList<DropInfo> DropsOf(Player player, TrialStoryWaveEntity row) =>
        StoryProgress.Rows(player).Drops[row.RewardDropId].DropInfo;

    private static List<int> LineUp(Player player, TrialStoryWaveEntity row) =>
        TowerBattles.LineUp(player, Mode, row.Tower.Count, hero => IsFresh(player, hero));

    /// <summary>
    /// Used is a plain list of hero ids; once it is empty on a new day, every hero is fresh again.
    /// </summary>
    private static bool IsFresh(Player player, int hero) => player[Used].All(used => used.GetInt() != hero);

    /// <summary>
    /// A kind without a record has had no fight today and gives 0.
    /// </summary>
    private static int FightsOf(Player player, int kind) => player[Fights].Find("type", kind).GetInt("fightCount");

    private static int StarsOf(Player player, int kind, int level) => StarRecord(player, kind, level).GetInt("star");

    private static JsonValue? StarRecord(Player player, int kind, int level) =>
        player[Stars].FirstOrDefault(record => (record.GetInt("type"), record.GetInt("level")) == (kind, level));

    private static void CountFight(Player player, TrialStoryWaveEntity row)
    {
        // The first fight of a kind each day creates its record, later ones raise it.
        if (player[Fights].Find("type", row.Type) is { } count)
            count["fightCount"] = count.GetInt("fightCount") + 1;
        else
            player[Fights].Add(new JsonValue { ["type"] = row.Type, ["fightCount"] = 1 });
    }

    private static void KeepStars(Player player, TrialStoryWaveEntity row, int stars)
    {
        // A worse result never lowers the record: 1 star after 3 leaves 3. End calls this only
        // with stars above 0, so a record also means that the level has been won.
        if (StarRecord(player, row.Type, row.Level) is { } known)
            known["star"] = Math.Max(stars, known.GetInt("star"));
        else
            player[Stars].Add(new JsonValue { ["type"] = row.Type, ["level"] = row.Level, ["star"] = stars });
    }
}
