using System.Text.RegularExpressions;

namespace Sixways.LocalServer;

/// <summary>What the others say to players: greetings, answers, and a word when something has happened.</summary>
public static partial class SmallTalk
{
    /// <summary>Nobody is the talk of the town more often than this.</summary>
    private const int BetweenRemarks = 10 * 60;

    private const int OwnAnswerEvery = 3, GreatLevels = 10, LongestNoise = 12;
    private const string ChatOpens = "Tansy Dunn", GuildsOpen = "Finch Alder";

    /// <summary>How many lines each of them has written to the player, by id. The first is their greeting.</summary>
    private static readonly Section Written = new("talkWritten", "{}") { Notify = Notify.Private };

    /// <summary>The number of the text that comes next, for whatever has several: they take turns.</summary>
    private static readonly Section NextText = new("talkNextText", "{}") { Notify = Notify.Private };

    private static readonly Section RemarkedAt = new("talkRemarkedAt", "0") { Notify = Notify.Private };

    /// <summary>Somebody has a word for what a player has done; the sheet of replies names the moments in capitals.</summary>
    /// <param name="speaker">Says it privately; without one, one or two of those who are here say it to everyone.</param>
    public static void Remark(Player player, string moment, Person? speaker, params IEnumerable<(string Name, string Value)> values)
    {
        if (speaker != null)
            Remark(player, moment, TalkPlace.Private, player.Id, [speaker], values);
        else if (player.Now >= player[RemarkedAt].GetLong() + BetweenRemarks)
        {
            player[RemarkedAt] = player.Now;
            Remark(player, moment, TalkPlace.World, "", People.Here(player.Turn), values);
        }
    }

    private static void Remark(
        Player player, string moment, TalkPlace where, string to, IEnumerable<Person> people,
        IEnumerable<(string Name, string Value)> values)
    {
        var (luck, texts) = (player.Random, Sheet.Lines("replies").First(line => line["to"] == moment).Texts("text"));
        foreach (var (place, person) in people.OrderBy(_ => luck.Next()).Take(1 + luck.Next(2)).Index())
        {
            var text = Sheet.Fill(NextOf(player, moment, texts), [("name", Profile.NameOf(player)), .. values]);
            Talk.Plan(player.Turn, where, person, text, player.Now + luck.Next(10, 40) + 15 * place, to);
        }
    }

    internal static void AnswerInWorld(Player player, string text) => Answer(player, TalkPlace.World, "", People.Here(player.Turn), text);

    internal static void AnswerInGuild(Player player, Guild guild, string text) =>
        Answer(player, TalkPlace.Guild, guild.Id, People.Here(player.Turn).Where(person => guild.Members.HasKey(person.Id)), text);

    /// <summary>They always answer, those who are away when they are back.</summary>
    internal static void AnswerPrivately(Player player, Player listener, string text)
    {
        if (People.Find(listener.Id) is not { } person)
            return;
        var written = player[Written].GetInt(person.Id) + 1;
        player[Written][person.Id] = written;
        var own = person.Answers[written % person.Answers.Length];
        // A goat and a stone have no better answer to anything.
        var onlyMakesNoises = person.Answers.All(answer => answer.Length < LongestNoise);
        var answer = written == 1 ? person.Hello : onlyMakesNoises || written % OwnAnswerEvery == 0 ? own : ReplyTo(player, text) ?? own;
        Talk.Plan(player.Turn, TalkPlace.Private, person, answer, person.NextHere(player.Turn) + player.Random.Next(5, 20), player.Id);
    }

    /// <summary>One of them answers if they have something to say to it, else every third time with a line of their own.</summary>
    private static void Answer(Player player, TalkPlace where, string to, IEnumerable<Person> people, string text)
    {
        var luck = player.Random;
        if (people.OrderBy(_ => luck.Next()).FirstOrDefault() is not { } person)
            return;
        if ((ReplyTo(player, text) ?? (luck.Next(OwnAnswerEvery) == 0 ? NextOf(player, person.Id, person.Answers) : null)) is { } answer)
            Talk.Plan(player.Turn, where, person, answer, player.Now + luck.Next(5, 20), to);
    }

    private static string? ReplyTo(Player player, string text)
    {
        var words = Words().Matches(text.ToLowerInvariant()).Select(word => word.Value).ToHashSet();
        var line = Sheet.Lines("replies").FirstOrDefault(line => line["to"].Split(' ').Any(words.Contains));
        return line == null ? null : Sheet.Fill(NextOf(player, line["to"], line.Texts("text")), ("name", Profile.NameOf(player)));
    }

    private static string NextOf(Player player, string about, string[] texts)
    {
        var number = player[NextText].HasKey(about) ? player[NextText].GetInt(about) : player.Random.Next(texts.Length);
        player[NextText][about] = number + 1;
        return texts[number % texts.Length];
    }

    private static void Greet(Player player, string name)
    {
        var person = People.All.First(person => person.Name == name);
        if (player[Written].GetInt(person.Id) > 0)
            return;
        player[Written][person.Id] = 1;
        Talk.Plan(player.Turn, TalkPlace.Private, person, person.Hello, player.Now + player.Random.Next(20, 60), player.Id);
    }

    /// <summary>The newcomer's neighbour says hello when the chat opens, and somebody with a chair to spare when guilds do.</summary>
    [Hears]
    private static void Notice(Player player, LevelGained gained)
    {
        if (player.IsOfTheCast || player.Turn.Caller != player)
            return;
        if (gained.Passes(player.Settings.chatLevelLimit))
            Greet(player, ChatOpens);
        if (player.HasJustOpened(WndType.Guild, gained))
            Greet(player, GuildsOpen);
        if (gained.To / GreatLevels > gained.From / GreatLevels)
            Remark(player, "LEVEL", null, ("count", $"{gained.To / GreatLevels * GreatLevels}"));
    }

    [Hears]
    private static void Notice(Player player, HeroJoined joined)
    {
        if (player.IsOfTheCast || player.Tables.Lookup<HeroGrowth>().Heroes[joined.Hero].Quality < HeroQuality.Ss)
            return;
        var hero = ("hero", player.Tables.Lookup<Texts>().Hero(joined.Hero));
        Announcements.TellOf(player, "hero", hero);
        Remark(player, "HERO", null, hero);
    }

    [Hears]
    private static void Notice(Player player, RoadWon won)
    {
        var road = ("road", player.Tables.Lookup<Texts>()[won.LastLevel.RoadKey]);
        Announcements.TellOf(player, "road", road);
        Remark(player, "ROAD", null, road);
    }

    [Hears]
    private static void Notice(Player player, GuildEntered entered)
    {
        if (player.IsOfTheCast)
            return;
        var guild = entered.Guild;
        Remark(player, "GUILD", TalkPlace.Guild, guild.Id,
            People.Here(player.Turn).Where(person => guild.Members.HasKey(person.Id)), [("guild", guild.Name)]);
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();
}
