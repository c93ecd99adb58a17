/*
 * Recommends line-ups for a story wave and keeps the ones the player likes. List picks people of
 * the cast near the player's level, gives each a fixed number of likes for that wave and sends the
 * best nine with their teams. Like checks a team sent by the client and stores it as a text made
 * by NameOf. IsLiked compares against that same text, so both sides agree only while NameOf stays
 * as it is.
 */
namespace Sixways.LocalServer;

/// <summary>The line-ups that others recommend for a battle of the story.</summary>
public static class LineUpAdvice
{
    /// <summary>
    /// Neighbours is how many people are near enough to be considered, Listed how many of them are
    /// shown. For takes the entry at Neighbours - 1, so the cast must have at least 24 people or
    /// ElementAt throws.
    /// </summary>
    private const int Listed = 9, MostLikes = 90, Neighbours = 24;

    // The battle and the heroes of each line-up that the player likes.
    private static readonly Section Liked = new("likedLineUps", "[]") { Notify = Notify.Private };

    [Command(NetProtocol.ON_LOAD_RECOMMEND_EMBATTLE)]
    private static void List(Player player, Arguments args) =>
        player.Tell(NetCall.ON_LOAD_RECOMMEND_EMBATTLE, JsonValue.Array(For(player, StoryProgress.OpenWaveOf(player, args))));

    [Command(NetProtocol.ON_LIKE_RECOMMEND_EMBATTLE)]
    private static void Like(Player player, Arguments args)
    {
        // The team is taken as the client sent it, with 0 for an empty base. It must hold at least
        // one entry and no more than the wave has towers, and each other number must be a known
        // hero, though the player need not own it.
        var (wave, team) = (StoryProgress.OpenWaveOf(player, args), JsonValue.Array(args.Ints("embattle")));
        Refusal.If(team.GetLength() == 0 || team.GetLength() > wave.Tower.Count, Refused.BadArguments);
        Refusal.Unless(team.All(hero => hero.GetInt() == 0 || player.Tables.Lookup<HeroGrowth>().Heroes.ContainsKey(hero.GetInt())),
            Refused.BadArguments);
        Refusal.If(IsLiked(player, wave, team), Refused.AlreadyClaimed);
        player[Liked].Add(JsonValue.Text(NameOf(wave, team)));
    }

    /// <summary>
    /// Most liked first, and other people for every battle. They are of the player's strength or a little more, so that he may know their
    /// heroes.
    /// </summary>
    private static IEnumerable<JsonValue> For(Player player, StoryChapterWaveEntity wave)
    {
        // The gap is measured from two levels above the player: at level 30, somebody of level 32
        // has gap 0, of level 30 gap 2 and of level 35 gap 3.
        var people = player.Turn.Cast.Select(person => (Person: person, Gap: Math.Abs(Cast.LevelOf(person) - player.Level - 2))).ToList();
        // The gap of the 24th nearest person is the limit. Those who tie with it come in too, so
        // more than 24 may be considered.
        var reach = people.Select(entry => entry.Gap).Order().ElementAt(Neighbours - 1);
        // Likes are compared before the teams are built, so only nine teams are worked out. The
        // second sort is needed because Advice adds the player's own like, which can lift an entry
        // above its neighbour.
        return people.Where(entry => entry.Gap <= reach).Select(entry => (entry.Person, Likes: LikesOf(entry.Person, wave)))
            .OrderByDescending(entry => entry.Likes).Take(Listed)
            .Select(entry => Advice(player, wave, TeamOf(entry.Person, wave), entry.Person, entry.Likes))
            .OrderByDescending(advice => advice.GetInt("likeCount"));
    }

    /// <summary>A few line-ups are liked by many, most by hardly anybody.</summary>
    private static int LikesOf(Player person, StoryChapterWaveEntity wave) =>
        (int)(MostLikes * Math.Pow(new Random(wave.Key * People.All.Count + People.Find(person.Id)!.Place).NextDouble(), 3));

    /// <summary>The strongest of somebody's heroes who may fight there.</summary>
    private static JsonValue TeamOf(Player person, StoryChapterWaveEntity wave)
    {
        // The camps barred by the wave's level are left out before the strongest are taken, so the
        // team may be shorter than the number of towers.
        var barred = StoryProgress.Rows(person).Levels[wave.ParentId].RequireCamps;
        var heroes = person.Tables.Lookup<HeroGrowth>().Heroes;
        return JsonValue.Array(person[Roster.Heroes]
            .Select(hero => (Id: hero["heroId"], Row: heroes[hero.GetInt("heroId")], Power: hero.GetLong("battleSword")))
            .Where(hero => !barred.Contains(hero.Row.Camp))
            .OrderByDescending(hero => hero.Power)
            .Take(wave.Tower.Count).Select(hero => hero.Id));
    }

    private static JsonValue Advice(Player player, StoryChapterWaveEntity wave, JsonValue team, Player person, int likes)
    {
        var summary = Profile.Summary(person);
        // The player's own like counts once on top of the made-up number. It belongs to the exact
        // team, so it no longer shows when the person's strongest heroes change.
        return new JsonValue
        {
            ["playerGpId"] = summary["gpId"],
            ["playerIcon"] = summary["icon"],
            ["playerIconFrame"] = summary["iconFrame"],
            ["playerName"] = summary["name"],
            ["playerLevel"] = summary["level"],
            ["likeCount"] = likes + (IsLiked(player, wave, team) ? 1 : 0),
            ["isLiked"] = IsLiked(player, wave, team) ? 1 : 0,
            ["embattle"] = team,
        };
    }

    private static bool IsLiked(Player player, StoryChapterWaveEntity wave, JsonValue team) =>
        player[Liked].Any(liked => liked.GetString() == NameOf(wave, team));

    /// <summary>
    /// Order and empty bases count: heroes 5, 0, 7 end in "5 0 7", which differs from "7 0 5".
    /// These texts are stored, so another format would orphan the likes already given.
    /// </summary>
    private static string NameOf(StoryChapterWaveEntity wave, JsonValue team) =>
        $"{wave.Key}: {string.Join(' ', team.Select(hero => hero.GetInt()))}";
}
