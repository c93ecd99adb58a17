/*
 * Keeps a player's artifacts as records in one section and lets them act on the heroes who wear
 * them. Make turns a given artifact item into records with drawn grades and talents; PutOn and
 * TakeOff change only the heroId in a record, where 0 means that nobody wears it. The effect comes
 * about when a hero is reckoned: HelpWearer then works out attributes, skill levels and exclusive
 * skills anew from the artifact that he wears. So whoever changes an artifact must have its wearer
 * reckoned, which Settle does after growth. Spare and Remove serve whatever uses artifacts up.
 */
namespace Sixways.LocalServer;

/// <summary>The artifacts that a player owns: how they come to be, who wears them, and what they do for their wearer.</summary>
public static class Reliquary
{
    public static readonly Section Artifacts = new("artifactInfo", "[]")
    {
        Notify = Notify.Records(
            "uuid", changed: NetCall.ON_ARTIFACT_UPDATE_INGO, gone: NetCall.ON_ARTIFACT_DECOMPOSE, changedInOneArray: true),
    };

    /// <summary>
    /// Each artifact becomes a record of its own instead of a number in the bag, so one giving must
    /// stay bounded.
    /// </summary>
    private const int MostAtOnce = 1000;

    /// <summary>
    /// A running number for the uuids. It isn't lowered when artifacts go, so the number of one
    /// that is gone doesn't come back.
    /// </summary>
    private static readonly Section ArtifactsMade = new("artifactsMade", "0") { Notify = Notify.Private };

    /// <summary>The artifact's record, or the command's refusal.</summary>
    public static JsonValue Owned(Player player, string uuid) =>
        player[Artifacts].Find("uuid", uuid) ?? throw new Refusal(Refused.NotOwned);

    /// <summary>Artifacts that are to be used up: each one owned, worn by nobody, and named once.</summary>
    public static List<JsonValue> Spare(Player player, List<string> uuids, int most)
    {
        // Naming one artifact twice would let it count as two, so the list must be as long as its
        // distinct entries.
        Refusal.If(uuids.Count == 0 || uuids.Count > most || uuids.Distinct().Count() < uuids.Count, Refused.BadArguments);
        var spare = uuids.ConvertAll(uuid => Owned(player, uuid));
        Refusal.If(spare.Exists(artifact => artifact.GetInt("heroId") != 0), Refused.GearIsWorn);
        return spare;
    }

    /// <summary>
    /// Compares the records themselves, not their content: pass what Owned or Spare returned, since
    /// a copy would match nothing.
    /// </summary>
    public static void Remove(Player player, List<JsonValue> artifacts) =>
        player[Artifacts].RemoveAll(held => artifacts.Exists(gone => ReferenceEquals(gone, held)));

    /// <summary>After any change: the level opens talents or closes them, and the wearer's attributes follow.</summary>
    public static void Settle(Player player, JsonValue artifact)
    {
        // Counts the thresholds reached, and that many talents from the front of the list are
        // active. With thresholds of 10, 20 and 30, level 25 opens the first two; a level that
        // falls back to 5 closes both again.
        var opened = player.Tables.Lookup<ArtifactGrowth>().TalentLevels.Count(level => level <= artifact.GetInt("level"));
        foreach (var (place, talent) in artifact["talentList"].Index())
            talent["activate"] = place < opened ? 1 : 0;
        if (Roster.Find(player, artifact.GetInt("heroId")) is { } wearer)
            Roster.Reckon(player, wearer);
    }

    /// <summary>A set of talents, each at most once.</summary>
    public static List<int> DrawTalents(Player player, int count, IEnumerable<int>? besides = null)
    {
        // Without a list of exceptions the comparison gives null, which isn't true, so all talents
        // stay in the draw.
        var left = player.Tables.Lookup<ArtifactGrowth>().Talents.Values.Where(talent => besides?.Contains(talent.Id) != true).ToList();
        var drawn = new List<int>();
        // Ends early when no talent is left, so the list may be shorter than asked. Taking each
        // drawn talent out of the pool is what keeps it from coming twice.
        while (drawn.Count < count && left.Count > 0)
        {
            var talent = left.DrawByWeight(row => row.Rate, player.Random.Next)!;
            left.Remove(talent);
            drawn.Add(talent.Id);
        }
        return drawn;
    }

    public static int DrawGrade(Player player) =>
        player.Tables.Lookup<ArtifactGrowth>().Grades.Values.DrawByWeight(row => row.Rate, player.Random.Next)!.Grade;

    /// <summary>
    /// A talent starts closed; Settle opens it by its place in the list.
    /// </summary>
    internal static JsonValue Talent(int id) => new() { ["talentId"] = id, ["activate"] = 0 };

    [Command(NetProtocol.ON_ARTIFACT_LOAD_INFO)]
    private static void SendAll(Player player, Arguments args) => player.Tell(NetCall.ON_ARTIFACT_INGO, player[Artifacts]);

    [Command(NetProtocol.ON_ARTIFACT_UP)]
    private static void PutOn(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Artifact);
        var (artifact, hero) = (Owned(player, args.Text("uuid")), Roster.Owned(player, args.Int("heroId")));
        var (heroId, formerId) = (hero.GetInt("heroId"), artifact.GetInt("heroId"));
        var madeFor = player.Tables.Lookup<ArtifactGrowth>().Artifacts[artifact.GetInt("artifactId")].ExclusiveHero;
        // An artifact with an exclusive hero fits him alone, and 0 stands for no such hero.
        // Putting it on its present wearer again is refused too.
        Refusal.If(formerId == heroId || (madeFor != 0 && madeFor != heroId), Refused.BadArguments);
        // This must come before the new heroId is written: afterwards WornBy could find the new
        // artifact and take it off again. It keeps each hero to one artifact.
        if (WornBy(player, heroId) is { } replaced)
            replaced["heroId"] = 0;
        artifact["heroId"] = heroId;
        // The artifact may come straight from another hero. He is reckoned only now that it no
        // longer names him, so that he loses its help.
        if (Roster.Find(player, formerId) is { } former)
            Roster.Reckon(player, former);
        Roster.Reckon(player, hero);
    }

    [Command(NetProtocol.ON_ARTIFACT_DOWN)]
    private static void TakeOff(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        var worn = WornBy(player, hero.GetInt("heroId")) ?? throw new Refusal(Refused.BadArguments);
        worn["heroId"] = 0;
        Roster.Reckon(player, hero);
    }

    [Counts(43)]
    private static long Amount(Player player) => player[Artifacts].GetLength();

    [Counts(44)]
    private static long Levels(Player player) => player[Artifacts].Sum(artifact => artifact.GetLong("level"));

    [Counts(63)]
    private static long Worn(Player player) => player[Artifacts].Count(artifact => artifact.GetInt("heroId") != 0);

    /// <summary>An artifact gives attributes, raises skills by a level, and puts its own skill in the place of one of its hero's.</summary>
    [Hears]
    private static void HelpWearer(Player player, ReckoningHero reckoning)
    {
        var (growth, skills) = (player.Tables.Lookup<ArtifactGrowth>(), reckoning.Hero["skillMap"]);
        var heroId = reckoning.Hero.GetInt("heroId");
        var row = player.Tables.Lookup<HeroGrowth>().Heroes[heroId];
        // Without an artifact an empty progress takes its place, so the steps below still run and
        // clear what an earlier artifact left.
        var worn = WornBy(player, heroId) is { } artifact ? ProgressOf(artifact) : new ArtifactProgress(0);
        reckoning.Attributes.Add(growth.OfWorn(worn));

        // Exclusive skills from an earlier reckoning go first. They come back below only if the
        // artifact still brings them, and then as fresh copies with the present level.
        foreach (var own in row.ExclusiveSkills)
            skills.Remove($"{own.skillId}");
        // Set on the plain skills before they are copied below, so that an exclusive skill carries
        // the same gain as the one it stands for.
        foreach (var (key, skill) in skills.Members)
            skill["artifactLevel"] = LevelsGained(player, skill, worn);
        var brought = growth.Artifacts.GetValueOrDefault(worn.ArtifactId)?.ExclusiveHero == heroId ? row.ExclusiveSkills : [];
        // Own skills come only from an artifact made for this hero and risen to the level they
        // need. Their sort is the place of the replaced skill in SkillIds, and that skill must be
        // in the map, as it is the one copied.
        foreach (var own in brought.Where(own => own.level <= worn.Level && skills.HasKey($"{row.SkillIds[own.sort]}")))
        {
            var skill = skills[$"{row.SkillIds[own.sort]}"].DeepCopy();
            skill["skillId"] = own.skillId;
            // The plain skill stays in the map beside its replacement, because it holds the level
            // that is studied.
            skills[$"{own.skillId}"] = skill;
        }
    }

    /// <summary>No skill rises above the highest level that can be studied: the one above it is for awakening.</summary>
    private static int LevelsGained(Player player, JsonValue skill, ArtifactProgress worn)
    {
        var (growth, levels) = (player.Tables.Lookup<ArtifactGrowth>(), player.Tables.Lookup<HeroGrowth>().SkillLevels);
        var (skillId, level) = (skill.GetInt("skillId"), skill.GetInt("level"));
        // Each active talent that names the skill adds one level, however often it names it.
        var gained = worn.Talents.Count(talent => growth.Talents.GetValueOrDefault(talent)?.AddSkillLevel.Contains(skillId) == true);
        // Steps back until the raised level is one that can be studied. If 10 is the highest such
        // level, a skill at 9 with two talents tries 11, then settles for 10 and gains 1; a skill
        // at 10 gains nothing.
        while (gained > 0 && !HeroGrowth.IsStudied(levels.GetValueOrDefault((skillId, level + gained))))
            gained--;
        return gained;
    }

    [Console("artifact", "artifactId")]
    private static void Give(Player player, Arguments args)
    {
        Refusal.Unless(player.Tables.Lookup<ArtifactGrowth>().Artifacts.ContainsKey(args.Int("artifactId")), Refused.BadArguments);
        player.Give(args.Int("artifactId"), 1, shown: true);
    }

    private static JsonValue? WornBy(Player player, int heroId) =>
        player[Artifacts].FirstOrDefault(artifact => artifact.GetInt("heroId") == heroId);

    /// <summary>
    /// Passes on only the talents that are open, so the closed ones have no effect on the wearer.
    /// </summary>
    private static ArtifactProgress ProgressOf(JsonValue artifact) =>
        new(artifact.GetInt("artifactId"), artifact.GetInt("level"), artifact.GetInt("grade"), artifact.GetInt("starLevel"))
        {
            Talents = [.. artifact["talentList"].Where(talent => talent.GetInt("activate") == 1)
                .Select(talent => talent.GetInt("talentId"))],
        };

    [Hears]
    private static void Make(Player player, Giving giving)
    {
        var growth = player.Tables.Lookup<ArtifactGrowth>();
        // Every giving comes by here, and what isn't an artifact is left untouched for others.
        if (!growth.Artifacts.ContainsKey(giving.Item))
            return;
        Refusal.If(giving.Count > MostAtOnce, Refused.BadArguments);
        giving.Taken = true;
        for (var made = 0; made < giving.Count; made++)
        {
            // The number is raised before it is read, so each record in the loop gets a uuid of
            // its own.
            player.Add(ArtifactsMade);
            player[Artifacts].Add(new JsonValue
            {
                ["uuid"] = $"a{player[ArtifactsMade]}",
                ["artifactId"] = giving.Item,
                ["grade"] = DrawGrade(player),
                ["heroId"] = 0,
                ["level"] = 0,
                ["maxLevel"] = ArtifactGrowth.FirstLevelCap,
                ["starLevel"] = 0,
                ["talentList"] = JsonValue.Array(DrawTalents(player, growth.QualityOf(giving.Item)!.TalentCount).Select(Talent)),
                ["tempTalents"] = JsonValue.Array(),
            });
        }
    }

    /// <summary>One of each kind, in the quality in which it is first found.</summary>
    [Hears(Order = -30)]
    private static void Grow(Player player, Growing growing)
    {
        // Below the level that opens the artifact window nothing is given. From there on the gifts
        // go through player.Give, so that Make creates their records like those of any other
        // artifact.
        if (growing.Level < player.Tables.Lookup<Rows>().Functions[(int)WndType.Artifact].OpenLevel)
            return;
        foreach (var artifactId in player.Tables.Lookup<ArtifactGrowth>().Kinds)
            player.Give(artifactId, 1);
    }
}
