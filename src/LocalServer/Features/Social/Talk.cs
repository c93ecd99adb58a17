using System.Text.RegularExpressions;

namespace Sixways.LocalServer;

/// <summary>
/// What the sixty others say: conversations of their own, answers to players, and a word when something has happened. Each line is put
/// down with its moment and said when that comes.
/// </summary>
public static partial class Talk
{
    private const int LeastPause = 8 * 60, MostPause = 15 * 60, BetweenFlights = 180;
    private const int FirstSkyHour = 18, LastSkyHour = 23;
    private const int SaidAgainAfter = 3 * Days.Day;
    private const int OwnAnswerEvery = 3, FaceEvery = 5, GreatLevels = 10;
    private const string ToWorld = "world", ToSky = "sky", ToOne = "one";

    /// <summary>How many lines the player has written to each of them, by id.</summary>
    private static readonly Section Written = new("talkWritten", "{}") { Notify = Notify.Private };

    private static readonly List<Conversation> conversations = ReadConversations();

    /// <summary>Somebody has a word for what a player has done; the sheet of replies names the moments in capitals.</summary>
    /// <param name="speaker">Says it privately; without one, one or two of those who are here say it to everyone.</param>
    public static void Remark(Player player, string moment, Person? speaker = null, params IEnumerable<(string Name, string Value)> values)
    {
        var texts = Sheet.Lines("replies").First(line => line["to"] == moment).Texts("text");
        var luck = player.Random;
        var speakers = speaker != null ? [speaker] : People.Here(player.Turn).OrderBy(_ => luck.Next()).Take(1 + luck.Next(2)).ToArray();
        foreach (var (place, person) in speakers.Index())
        {
            var text = Sheet.Fill(texts[(luck.Next(texts.Length) + place) % texts.Length], [("name", NameOf(player)), .. values]);
            Plan(player.Turn, speaker != null ? ToOne : ToWorld, person, text, player.Now + luck.Next(10, 40) + 15 * place, player);
        }
    }

    /// <summary>One of them writes to a player first.</summary>
    public static void Greet(Player player, Person person) => Plan(player.Turn, ToOne, person, person.Hello, player.Now + player.Random.Next(20, 60), player);

    internal static void AnswerInWorld(Player player, string text)
    {
        var here = People.Here(player.Turn).ToList();
        if (here.Count == 0)
            return;
        var person = here[player.Random.Next(here.Count)];
        var answer = ReplyTo(player, text) ?? (player.Random.Next(OwnAnswerEvery) == 0 ? OneOf(player, person.Answers) : null);
        if (answer != null)
            Plan(player.Turn, ToWorld, person, answer, player.Now + player.Random.Next(5, 20), player);
    }

    /// <summary>They always answer, those who are away when they are back.</summary>
    internal static void AnswerPrivately(Player player, Player listener, string text)
    {
        if (People.Find(listener.Id) is not { } person)
            return;
        var written = player[Written].GetInt(person.Id) + 1;
        player[Written][person.Id] = written;
        var own = person.Answers[written % person.Answers.Length];
        var hasOnlyOwn = person.Answers.All(answer => answer.Length < 12);
        var answer = written == 1 ? person.Hello : hasOnlyOwn || written % OwnAnswerEvery == 0 ? own : ReplyTo(player, text) ?? own;
        Plan(player.Turn, ToOne, person, answer, person.NextHere(player.Turn) + player.Random.Next(5, 20), player);
    }

    private static string? ReplyTo(Player player, string text)
    {
        var words = Words().Matches(text.ToLowerInvariant()).Select(word => word.Value).ToHashSet();
        var line = Sheet.Lines("replies").FirstOrDefault(line => line["to"].Split(' ').Any(words.Contains));
        return line == null ? null : Sheet.Fill(OneOf(player, line.Texts("text")), ("name", NameOf(player)));
    }

    private static string OneOf(Player player, string[] texts) => texts[player.Random.Next(texts.Length)];

    private static string NameOf(Player player) => player[Profile.Name].GetText() is { Length: > 0 } name ? name : "stranger";

    private static void Plan(Turn turn, string where, Person person, string text, long at, Player? to = null, int leastLevel = 0)
    {
        turn.Shared("talk").EnsureArray("planned").Add(new JsonValue
        {
            ["at"] = at,
            ["where"] = where,
            ["who"] = person.Id,
            ["to"] = to?.Id ?? "",
            ["text"] = JsonValue.Text(text),
            ["level"] = leastLevel,
        });
        turn.Wake(Speak, at);
    }

    [Alarm(MakesUp = Days.Hour)]
    private static long Speak(Turn turn)
    {
        var talk = turn.Shared("talk");
        var planned = talk.EnsureArray("planned");
        foreach (var line in planned.Where(line => line.GetLong("at") <= turn.Now).OrderBy(line => line.GetLong("at")).ToList())
        {
            planned.RemoveAll(other => ReferenceEquals(other, line));
            Say(turn, line);
        }
        if (talk.GetLong("nextWorld") <= turn.Now)
        {
            Begin(turn, talk);
            talk["nextWorld"] = turn.Now + turn.Random.Next(LeastPause, MostPause);
        }
        if (talk.GetLong("nextSky") <= turn.Now)
        {
            LetFly(turn);
            talk["nextSky"] = turn.Now + BetweenFlights;
        }
        return planned.Select(line => line.GetLong("at")).Append(talk.GetLong("nextWorld")).Append(talk.GetLong("nextSky")).Min();
    }

    private static void Say(Turn turn, JsonValue line)
    {
        var (person, text) = (People.Find(line.GetString("who")), line["text"].GetText());
        if (person == null || turn.Find(person.Id) is not { } speaker)
            return;
        var count = turn.Shared("talk").GetInt("count") + 1;
        turn.Shared("talk")["count"] = count;
        if (count % FaceEvery == 0 && !text.Contains('['))
            text += $" [{person.Face}]";
        if (line.GetString("where") == ToWorld)
            Chat.SayToWorld(speaker, text, line.GetInt("level"));
        else if (line.GetString("where") == ToSky)
            Chat.Fly(speaker, text);
        else if (turn.Find(line.GetString("to")) is { } listener)
            Chat.SayTo(speaker, listener, text);
    }

    /// <summary>A conversation that the players who are here would understand, and that nobody has heard for three days.</summary>
    private static void Begin(Turn turn, JsonValue talk)
    {
        var said = talk["said"].IsObject() ? talk["said"] : talk["said"] = JsonValue.Object();
        var level = turn.Online.Select(player => player.Level).DefaultIfEmpty(int.MaxValue).Max();
        var here = People.Here(turn).ToDictionary(person => person.Name);
        var fitting = conversations.Index()
            .Where(entry => entry.Item.Where == ToWorld && entry.Item.Level <= level && entry.Item.Lines.All(line => here.ContainsKey(line.Who)))
            .Where(entry => said.GetLong($"{entry.Index}", long.MinValue / 2) < turn.Now - SaidAgainAfter)
            .ToList();
        if (fitting.Count == 0)
            return;
        var (place, chosen) = fitting.MaxBy(entry => turn.Random.NextDouble() * here[entry.Item.Lines[0].Who].Talks);
        said[$"{place}"] = turn.Now;
        var at = turn.Now;
        foreach (var (who, text) in chosen.Lines)
        {
            Plan(turn, ToWorld, here[who], text, at, leastLevel: chosen.Level);
            at += turn.Random.Next(4, 13);
        }
    }

    private static void LetFly(Turn turn)
    {
        var here = People.Here(turn).ToList();
        if (turn.Calendar.DateOf(turn.Now).Hour is < FirstSkyHour or >= LastSkyHour || here.Count == 0 || !turn.Online.Any())
            return;
        var level = turn.Online.Max(player => player.Level);
        var lines = conversations.Where(line => line.Where == ToSky && line.Level <= level).ToList();
        if (lines.Count > 0)
            Plan(turn, ToSky, here[turn.Random.Next(here.Count)], lines[turn.Random.Next(lines.Count)].Lines[0].Text, turn.Now);
    }

    /// <summary>The first of the newcomer's neighbours says hello when the chat opens, and somebody with a chair to spare when guilds do.</summary>
    [Hears]
    private static void Welcome(Player player, LevelGained gained)
    {
        if (player.IsOfTheCast || player.Turn.Caller != player)
            return;
        var guilds = player.Tables.Lookup<Rows>().Functions.GetValueOrDefault((int)WndType.Guild)?.OpenLevel ?? int.MaxValue;
        if (Passes(player.Settings.chatLevelLimit))
            Greet(player, People.All.First(person => person.Name == "Tansy Dunn"));
        if (Passes(guilds))
            Greet(player, People.All.First(person => person.Name == "Finch Alder"));
        if (gained.To / GreatLevels > gained.From / GreatLevels)
            Remark(player, "LEVEL", null, ("count", $"{gained.To / GreatLevels * GreatLevels}"));

        bool Passes(int level) => gained.From < level && gained.To >= level;
    }

    [Hears]
    private static void Congratulate(Player player, ItemGained gained)
    {
        if (!player.IsOfTheCast && player.Tables.Lookup<HeroGrowth>().Heroes.GetValueOrDefault(gained.Item) is { Quality: >= HeroQuality.Ss })
            Remark(player, "HERO", null, ("hero", player.Tables.Lookup<Texts>().Hero(gained.Item)));
    }

    private static List<Conversation> ReadConversations()
    {
        var conversations = new List<Conversation>();
        foreach (var line in Sheet.Lines("talk"))
        {
            if (line["where"] != "")
                conversations.Add(new(line["where"], line.Int("level"), []));
            conversations[^1].Lines.Add((line["who"], line["text"]));
        }
        return conversations;
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();

    private sealed record Conversation(string Where, int Level, List<(string Who, string Text)> Lines);
}
