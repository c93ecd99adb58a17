/*
 * Reckons counters from what the player has at the moment, where a Tally adds up what happens.
 * Counters calls these methods at login, after commands and at the end of the day, and stores
 * their results. Once a save holds best values, a lower result does not replace a higher one, so a
 * number here may fall without undoing a quest. The number in each attribute is the counter that
 * quest rows name, and has to stay as it is.
 */
namespace Sixways.LocalServer;

/// <summary>The counters that are read off the player's own growth.</summary>
internal static class Growth
{
    [Counts(1)]
    private static long Level(Player player) => player.Level;

    [Counts(2)]
    private static long HeroesWhoJoined(Player player) => player[Roster.Heroes].GetLength();

    [Counts(3)]
    private static long HighestHero(Player player) => Most(player, hero => hero.GetInt("level"));

    /// <summary>
    /// Counts the steps of all heroes together, with full stars turned into steps. If a star took 5
    /// steps, a hero at star level 2 and step 3 would add 2 * 5 + 3 = 13.
    /// </summary>
    [Counts(4)]
    private static long StarSteps(Player player) =>
        player[Roster.Heroes].Sum(hero => hero.GetInt("starLevel") * player.Settings.heroStarStepCount + hero.GetInt("starStep"));

    [Counts(5)]
    private static long Power(Player player) => player[Profile.Power].GetLong();

    [Counts(8)]
    internal static long Stars(Player player) =>
        player[StoryProgress.Levels].Sum(level => level["waves"].Sum(wave => wave.GetLong("star")));

    [Counts(14)]
    private static long FineGear(Player player)
    {
        const int orange = 5;
        var rows = player.Tables.Lookup<GearGrowth>().Pieces;
        // A piece without a row gives a null quality, and null >= 5 is false, so it is left out
        // and nothing throws.
        return player[Armoury.Pieces].Count(piece => rows.GetValueOrDefault(piece.GetInt("equipId"))?.Quality >= orange);
    }

    [Counts(17)]
    private static long MaxGrade(Player player) => Most(player, hero => hero.GetInt("grade"));

    /// <summary>
    /// Counts only the levels above the first: a skill at level 4 adds 3, and one at level 1 adds
    /// nothing.
    /// </summary>
    [Counts(18)]
    private static long LevelsOfSkills(Player player) => OwnSkills(player).Sum(skill => skill.GetLong("level") - 1);

    /// <summary>Nobody has taught the lord what he was born with.</summary>
    [Counts(19)]
    private static long LordsTalents(Player player) => player.Tables.Lookup<LordGrowth>().Studied(Lord.Progress(player)).Count;

    [Counts(20)]
    private static long LongArrow(Player player) => SkillOf(player, 70009, 90001);

    [Counts(21)]
    private static long GateSlam(Player player) => SkillOf(player, Roster.FirstHero, 180001);

    [Counts(22)]
    private static long LordsLevel(Player player) => Lord.Level(player);

    [Counts(58)]
    private static long Fates(Player player) => player[Roster.Heroes].Sum(hero => (long)hero["fates"].GetLength());

    [Counts(65)]
    private static long HeroesOfGradeThree(Player player) => player[Roster.Heroes].Count(hero => hero.GetInt("grade") >= 3);

    [Counts(66)]
    private static long AwakenedTalents(Player player) => OwnSkills(player).Count(skill => skill.GetInt("awaken") > 0);

    /// <summary>
    /// DefaultIfEmpty yields a single 0 when there are no pieces, where Max alone would throw.
    /// </summary>
    [Counts(67)]
    private static long HighestPiece(Player player) =>
        player[Armoury.Pieces].Select(piece => piece.GetLong("level")).DefaultIfEmpty().Max();

    /// <summary>
    /// MainQuest.Grow also calls this count directly by its number, to find the last battle step
    /// that an account has behind it.
    /// </summary>
    [Counts(200001)]
    private static long OnNormal(Player player) => Furthest(player, 1);

    [Counts(200002)]
    private static long OnHard(Player player) => Furthest(player, 2);

    [Counts(200003)]
    private static long OnHell(Player player) => Furthest(player, 3);

    [Counts(200004)]
    private static long OnNightmare(Player player) => Furthest(player, 4);

    private static long Most(Player player, Func<JsonValue, long> of) => player[Roster.Heroes].Select(of).DefaultIfEmpty().Max();

    /// <summary>A skill that an artifact brings is as good as the one in whose place it stands, and counts with that one.</summary>
    private static IEnumerable<JsonValue> OwnSkills(Player player)
    {
        // The query keeps a skill only if PlainSkill gives back its own id. So where an artifact's
        // skill and a plain one share a place, the sums and counts over skills take that place
        // once.
        var rows = player.Tables.Lookup<HeroGrowth>().Heroes;
        return from hero in player[Roster.Heroes]
            let row = rows[hero.GetInt("heroId")]
            from skill in hero["skillMap"].Members
            let id = skill.Value.GetInt("skillId")
            where row.PlainSkill(id) == id
            select skill.Value;
    }

    /// <summary>
    /// The skill map is keyed by the skill's id as text, hence the string. A hero whom the player
    /// does not have counts as 0.
    /// </summary>
    private static long SkillOf(Player player, int hero, int skill) =>
        Roster.Find(player, hero)?["skillMap"][$"{skill}"].GetLong("level") ?? 0;

    /// <summary>
    /// Gives the greatest wave key, not a number of waves, among waves of this difficulty with at
    /// least one star, and 0 if there are none. Quest targets are compared with it, so they must be
    /// wave keys too.
    /// </summary>
    private static long Furthest(Player player, int difficulty) =>
        (from level in player[StoryProgress.Levels]
         let key = level.GetInt("chapterId")
         where StoryKey.Difficulty(key) == difficulty
         from wave in level["waves"]
         where wave.GetInt("star") > 0
         select (long)StoryKey.OfWave(key, wave.GetInt("id"))).DefaultIfEmpty().Max();
}
