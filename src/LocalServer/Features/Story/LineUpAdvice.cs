namespace Sixways.LocalServer;

/// <summary>The line-ups that others recommend for a battle of the story.</summary>
public static class LineUpAdvice
{
    private const int Listed = 9, MostLikes = 90;

    // The battle and the heroes of each line-up that the player likes.
    private static readonly Section Liked = new("likedLineUps", "[]") { Notify = Notify.Private };

    [Command(NetProtocol.ON_LOAD_RECOMMEND_EMBATTLE)]
    private static void List(Player player, Arguments args) =>
        player.Tell(NetCall.ON_LOAD_RECOMMEND_EMBATTLE, JsonValue.Array(For(player, StoryProgress.ReachedWaveOf(player, args))));

    [Command(NetProtocol.ON_LIKE_RECOMMEND_EMBATTLE)]
    private static void Like(Player player, Arguments args)
    {
        var (wave, team) = (StoryProgress.ReachedWaveOf(player, args), JsonValue.Array(args.Ints("embattle")));
        Refusal.If(team.GetLength() == 0 || team.GetLength() > wave.Tower.Count, Refused.BadArguments);
        Refusal.Unless(team.All(hero => hero.GetInt() == 0 || player.Tables.Lookup<HeroGrowth>().Heroes.ContainsKey(hero.GetInt())),
            Refused.BadArguments);
        Refusal.If(IsLiked(player, wave, team), Refused.AlreadyClaimed);
        player[Liked].Add(JsonValue.Text(NameOf(wave, team)));
    }

    /// <summary>Most liked first. They are of the player's strength or a little more, so that he may know their heroes.</summary>
    private static IEnumerable<JsonValue> For(Player player, StoryChapterWaveEntity wave) => player.Turn.Cast
        .OrderBy(person => Math.Abs(person.Level - player.Level - 2)).Take(Listed)
        .Select(person => Advice(player, person, wave)).OrderByDescending(advice => advice.GetInt("likeCount"));

    private static JsonValue Advice(Player player, Player person, StoryChapterWaveEntity wave)
    {
        var barred = StoryProgress.Rows(player).Levels[wave.ParentId].RequireCamps;
        var heroes = player.Tables.Lookup<HeroGrowth>().Heroes;
        var team = JsonValue.Array(person[Roster.Heroes].Where(hero => !barred.Contains(heroes[hero.GetInt("heroId")].Camp))
            .OrderByDescending(hero => hero.GetLong("battleSword")).Take(wave.Tower.Count).Select(hero => hero["heroId"]));
        var summary = Profile.Summary(person);
        return new JsonValue
        {
            ["playerGpId"] = summary["gpId"],
            ["playerIcon"] = summary["icon"],
            ["playerIconFrame"] = summary["iconFrame"],
            ["playerName"] = summary["name"],
            ["playerLevel"] = summary["level"],
            ["likeCount"] = (wave.Key / 7 + person.Level * 31) % MostLikes + (IsLiked(player, wave, team) ? 1 : 0),
            ["isLiked"] = IsLiked(player, wave, team) ? 1 : 0,
            ["embattle"] = team,
        };
    }

    private static bool IsLiked(Player player, StoryChapterWaveEntity wave, JsonValue team) =>
        player[Liked].Any(liked => liked.GetString() == NameOf(wave, team));

    private static string NameOf(StoryChapterWaveEntity wave, JsonValue team) =>
        $"{wave.Key}: {string.Join(' ', team.Select(hero => hero.GetInt()))}";
}
