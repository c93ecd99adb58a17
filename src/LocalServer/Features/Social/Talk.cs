namespace Sixways.LocalServer;

/// <summary>Where one of the sixty others says something.</summary>
public enum TalkPlace { World, Guild, Sky, Private }

/// <summary>What the others are about to say. Each line is put down with its moment, and said when that comes.</summary>
public static class Talk
{
    private const int FaceEvery = 5;

    /// <param name="to">The id of the player or the guild that hears it.</param>
    /// <param name="leastLevel">Players below it would not understand.</param>
    public static void Plan(Turn turn, TalkPlace where, Person person, string text, long at, string to = "", int leastLevel = 0)
    {
        Planned(turn).Add(new JsonValue
        {
            ["at"] = at,
            ["where"] = (int)where,
            ["who"] = person.Id,
            ["to"] = to,
            ["text"] = JsonValue.Text(text),
            ["level"] = leastLevel,
        });
        turn.Wake(Speak, at);
    }

    private static JsonValue Planned(Turn turn) => turn.Shared("talk").EnsureArray("planned");

    [Alarm(MakesUp = Days.Hour)]
    private static long Speak(Turn turn)
    {
        var planned = Planned(turn);
        foreach (var line in planned.Where(line => line.GetLong("at") <= turn.Now).OrderBy(line => line.GetLong("at")).ToList())
        {
            planned.RemoveAll(other => ReferenceEquals(other, line));
            if (People.Find(line.GetString("who")) is { } person)
                Say(turn, person, line);
        }
        return planned.Select(line => line.GetLong("at")).DefaultIfEmpty(long.MaxValue).Min();
    }

    private static void Say(Turn turn, Person person, JsonValue line)
    {
        var (speaker, to, text) = (turn.Find(person.Id)!, line.GetString("to"), line["text"].GetText());
        var talk = turn.Shared("talk");
        talk["said"] = talk.GetInt("said") + 1;
        if (talk.GetInt("said") % FaceEvery == 0 && !text.Contains('['))
            text += $" [{person.Face}]";
        switch ((TalkPlace)line.GetInt("where"))
        {
            case TalkPlace.World:
                Chat.SayToWorld(speaker, text, line.GetInt("level"));
                break;
            case TalkPlace.Guild when Guild.Find(turn, to) is { } guild:
                Chat.SayAmong(speaker, ChatType.Society, guild.Members.GetKeys(), text);
                break;
            case TalkPlace.Sky:
                Chat.Fly(speaker, text);
                break;
            case TalkPlace.Private when turn.Find(to) is { } listener:
                Chat.SayTo(speaker, listener, text);
                break;
        }
    }
}
