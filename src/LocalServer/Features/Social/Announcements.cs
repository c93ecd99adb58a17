namespace Sixways.LocalServer;

/// <summary>
/// The lines of the banner: the schedule that the client keeps itself, and what has just happened to somebody. And the server's own words,
/// which stand in the chat and run through the town.
/// </summary>
public static class Announcements
{
    private const int BetweenNewsOfOthers = Days.Hour, HoursOfADay = 24, HalfPast = 30;

    /// <summary>The seconds in which the line of an hour may begin: well below those of its flight, so that it flies once.</summary>
    private const int StartOfAnHour = 10;

    private const int AtAnHour = 1, Pushed = 6, OwnWord = 2;
    private const int ManyStars = 5, StoreysOfATower = 10;

    private static IEnumerable<Sheet> Lines(string kind) => Sheet.Lines("announcements").Where(line => line["kind"] == kind);

    /// <summary>Tells everyone who is online and far enough of a row of the sheet whose kind is "news".</summary>
    public static void Tell(Turn turn, string news, params IEnumerable<(string Name, string Value)> values) =>
        Tell(turn, turn.Online, news, values);

    /// <summary>The same about something that a player has done; the others' deeds have their own pace.</summary>
    public static void TellOf(Player player, string news, params IEnumerable<(string Name, string Value)> values)
    {
        if (!player.IsOfTheCast)
            Tell(player.Turn, news, [("name", Profile.NameOf(player)), .. values]);
    }

    private static void Tell(Turn turn, IEnumerable<Player> players, string news, IEnumerable<(string Name, string Value)> values)
    {
        var lines = Lines("news").Where(line => line["at"] == news).ToList();
        var text = Sheet.Fill(lines[turn.Random.Next(lines.Count)]["text"], values);
        var told = JsonValue.Array(Message(Pushed, text).Add("time", turn.Now * 1000));
        foreach (var player in players.Where(player => player.Level >= lines[0].Int("level")))
            player.TellOnline(NetCall.ON_SYNC_MESSAGE, told);
    }

    [Command(NetProtocol.ON_GET_OTHER_MARQUEE_MSG)]
    private static void Schedule(Player player, Arguments args)
    {
        // Between the hours' own lines there is one of the others, each day another one. Newcomers hear theirs more than once.
        var others = Lines("turn").Where(IsForPlayer).ToArray();
        player.Random.Shuffle(others);
        player.Turn.Reply["data"] = JsonValue.Array(Lines("hour").Where(IsForPlayer).Select(line => At(TimeSpan.Parse(line["at"]), line))
            .Concat(Enumerable.Repeat(others, HoursOfADay).SelectMany(lines => lines).Take(HoursOfADay)
                .Select((line, hour) => At(new(hour, HalfPast, 0), line))));

        static JsonValue At(TimeSpan begin, Sheet line) => Message(AtAnHour, line["text"])
            .Add("beginTime", $"{begin:hh\\:mm\\:ss}")
            .Add("endTime", $"{begin + TimeSpan.FromSeconds(StartOfAnHour):hh\\:mm\\:ss}");

        bool IsForPlayer(Sheet line) => player.Level >= line.Int("level");
    }

    [Hears]
    private static void TellOfTheDay(Player player, NewDay _)
    {
        foreach (var line in Lines("system").Where(line => player.Level >= line.Int("level")))
            player.TellOnline(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(Message(OwnWord, line["text"]).Add("time", player.Now * 1000)));
    }

    [Hears]
    private static void TellOf(Player player, StarGained gained)
    {
        var (hero, stars) = (player.Tables.Lookup<Texts>().Hero(gained.Hero), gained.Stars);
        if (stars >= ManyStars)
            TellOf(player, "star", ("hero", hero), ("count", $"{stars}"));
    }

    /// <summary>Now and then something good happens to one of the others. Whoever has not met them yet is not told.</summary>
    [Alarm(MakesUp = 2 * BetweenNewsOfOthers)]
    private static long TellOfOthers(Turn turn)
    {
        var here = People.Here(turn).ToList();
        if (turn.Online.Any() && here.Count > 0 && turn.Find(here[turn.Random.Next(here.Count)].Id) is { } person)
        {
            var heroes = person[Roster.Heroes].OrderBy(_ => turn.Random.Next()).ToList();
            var hero = heroes.FirstOrDefault(hero => hero.GetInt("starLevel") >= ManyStars) ?? heroes[0];
            var (stars, storeys) = (hero.GetInt("starLevel"), person.Level / StoreysOfATower * StoreysOfATower);
            var news = stars >= ManyStars ? "star" : person.Level >= 2 * StoreysOfATower && turn.Random.Next(2) == 0 ? "tower" : "gear";
            Tell(turn, turn.Online.Where(player => player.HasOpen(WndType.Chat)), news,
            [
                ("name", person[Profile.Name].GetText()), ("hero", turn.Tables.Lookup<Texts>().Hero(hero.GetInt("heroId"))),
                ("count", $"{(news == "star" ? stars : storeys)}"),
            ]);
        }
        return turn.Now + BetweenNewsOfOthers + turn.Random.Next(BetweenNewsOfOthers / 2);
    }

    private static JsonValue Message(int type, string text) => new()
    {
        ["type"] = type,
        ["message"] = JsonValue.Array(new JsonValue { ["lang"] = "en", ["value"] = JsonValue.Text(text) }),
        ["date"] = "",
        ["beginTime"] = "",
        ["endTime"] = "",
    };
}
