namespace Sixways.LocalServer;

/// <summary>What the others say to each other, in the world, in a player's guild and across the evening sky.</summary>
internal static class Conversations
{
    private const int LeastPause = 8 * 60, MostPause = 15 * 60, BetweenGuildTalks = 30 * 60, BetweenFlights = 180;
    private const int FirstSkyHour = 18, LastSkyHour = 23;
    private const int SaidAgainAfter = 3 * Days.Day;

    private static readonly List<Conversation> all = Read();

    [Alarm(MakesUp = Days.Hour)]
    private static long TalkInTheWorld(Turn turn)
    {
        var here = People.Here(turn).ToDictionary(person => person.Name);
        Begin(turn, TalkPlace.World, "", HighestLevel(turn), here);
        return turn.Now + turn.Random.Next(LeastPause, MostPause);
    }

    /// <summary>The lord, if it is one of the others, and two members who are here.</summary>
    [Alarm(MakesUp = BetweenGuildTalks)]
    private static long TalkInGuilds(Turn turn)
    {
        foreach (var guild in turn.Online.Select(Guild.Of).OfType<Guild>().DistinctBy(guild => guild.Id))
        {
            var lord = People.Find(guild.Record.GetString("lord"));
            var here = People.Here(turn).Where(person => guild.Members.HasKey(person.Id)).OrderBy(_ => turn.Random.Next()).ToList();
            var speakers = here.Where(person => person != lord).Take(2).Zip(new[] { "one", "two" }, (person, part) => (part, person))
                .ToDictionary(speaker => speaker.part, speaker => speaker.person);
            if (lord != null && here.Contains(lord))
                speakers["lord"] = lord;
            Begin(turn, TalkPlace.Guild, guild.Id, HighestLevel(turn), speakers);
        }
        return turn.Now + BetweenGuildTalks;
    }

    /// <summary>Over the guild's hall, where people meet: nobody calls across the town.</summary>
    [Alarm(MakesUp = BetweenFlights)]
    private static long FlyAcrossTheSky(Turn turn)
    {
        var here = People.Here(turn).ToList();
        var level = HighestLevel(turn);
        var lines = all.FindAll(line => line.Where == TalkPlace.Sky && line.Level <= level).ConvertAll(line => line.Lines[0].Text);
        if (turn.Online.Any() && turn.Calendar.DateOf(turn.Now).Hour is >= FirstSkyHour and < LastSkyHour
            && here.Count > 0 && lines.Count > 0)
            Talk.Plan(
                turn, TalkPlace.Sky, here[turn.Random.Next(here.Count)], lines[turn.Random.Next(lines.Count)], turn.Now,
                nameof(WndType.Guild));
        return turn.Now + BetweenFlights;
    }

    /// <summary>With nobody here, those who come later are spoken to as if they knew everything.</summary>
    private static int HighestLevel(Turn turn) => turn.Online.Select(player => player.Level).DefaultIfEmpty(int.MaxValue).Max();

    /// <summary>Begins one that nobody has heard for three days and whose speakers are all here; talkers begin more of them.</summary>
    private static void Begin(Turn turn, TalkPlace where, string to, int level, Dictionary<string, Person> speakers)
    {
        var heard = turn.Shared("conversations");
        var fitting = all.Index().Where(entry => entry.Item.Where == where && entry.Item.Level <= level)
            .Where(entry => entry.Item.Lines.All(line => speakers.ContainsKey(line.Who)))
            .Where(entry => !heard.HasKey($"{entry.Index}{to}") || heard.GetLong($"{entry.Index}{to}") < turn.Now - SaidAgainAfter)
            .ToList();
        if (fitting.Count == 0)
            return;
        var (place, chosen) = fitting.MaxBy(entry => turn.Random.NextDouble() * speakers[entry.Item.Lines[0].Who].Talks);
        heard[$"{place}{to}"] = turn.Now;
        var at = turn.Now;
        foreach (var (who, text) in chosen.Lines)
        {
            Talk.Plan(turn, where, speakers[who], text, at, to, chosen.Level);
            at += turn.Random.Next(4, 13);
        }
    }

    private static List<Conversation> Read()
    {
        var conversations = new List<Conversation>();
        foreach (var line in Sheet.Lines("talk"))
        {
            if (line["where"] != "")
                conversations.Add(new(Enum.Parse<TalkPlace>(line["where"], ignoreCase: true), line.Int("level"), []));
            conversations[^1].Lines.Add((line["who"], line["text"]));
        }
        return conversations;
    }

    private sealed record Conversation(TalkPlace Where, int Level, List<(string Who, string Text)> Lines);
}
