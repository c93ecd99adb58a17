namespace Sixways.LocalServer;

/// <summary>How the sixty others are friends: they take requests in their own time, ask now and then, and send stamina.</summary>
internal static class Friendship
{
    private const int QuickFriends = 3, LeastLevelToBeAsked = 10, GiftsOutOf = 10;
    private const string Accepts = "accepts", Asks = "asks", Gives = "gives";

    /// <summary>Friends who got something yesterday send something today, whatever their habit.</summary>
    private static readonly Section Thanked = new("friendsToThank", "[]") { Notify = Notify.Private };

    /// <summary>A player asks one of them. The first ones say yes within a minute.</summary>
    public static void Consider(Player player, Person person)
    {
        var isQuick =
            player[Friends.All].GetLength() + Pending(player.Turn).Count(deed => deed.GetString("to") == player.Id) < QuickFriends;
        if (Pending(player.Turn).Any(deed =>
            deed.GetString("to") == player.Id && deed.GetString("who") == person.Id && deed.GetString("does") == Accepts))
            return;
        var at = isQuick ? player.Now + player.Random.Next(10, 50) : player.Now + person.Accepts * 60;
        Plan(player, person, Accepts, at);
    }

    /// <summary>They have got stamina: one of them says thank you.</summary>
    public static void Thank(Player player, List<Person> people)
    {
        foreach (var person in people.Where(person => !player[Thanked].Contains(person.Id)))
            player[Thanked].Add(person.Id);
        if (people.Where(person => person.IsHere(player.Turn)).ToList() is { Count: > 0 } here)
            SmallTalk.Remark(player, "STAMINA", here[player.Random.Next(here.Count)]);
    }

    private static JsonValue Pending(Turn turn) => turn.Shared("friendship").EnsureArray("pending");

    private static void Plan(Player player, Person person, string deed, long at)
    {
        Pending(player.Turn).Add(new JsonValue { ["to"] = player.Id, ["who"] = person.Id, ["does"] = deed, ["at"] = at });
        player.Turn.Wake(Act, at);
    }

    [Alarm]
    private static long Act(Turn turn)
    {
        var pending = Pending(turn);
        foreach (var deed in pending.Where(deed => deed.GetLong("at") <= turn.Now).ToList())
        {
            pending.RemoveAll(other => ReferenceEquals(other, deed));
            if (turn.Find(deed.GetString("to")) is { } player && People.Find(deed.GetString("who")) is { } person)
                Do(deed.GetString("does"), player, person);
        }
        return pending.Select(deed => deed.GetLong("at")).DefaultIfEmpty(long.MaxValue).Min();
    }

    private static void Do(string deed, Player player, Person person)
    {
        var other = player.Turn.Find(person.Id)!;
        // The first friends may answer from their beds; the others do when they are here again.
        if (deed == Accepts && player[Friends.All].GetLength() >= QuickFriends && !person.IsHere(player.Turn))
            Plan(player, person, deed, person.NextHere(player.Turn) + 60);
        else if (deed == Accepts && !Friends.AreFriends(player, other) && Friends.Befriend(player, other))
            SmallTalk.Remark(player, "FRIEND", person);
        else if (deed == Asks)
            Friends.Ask(player, other);
        else if (deed == Gives)
            FriendGifts.Receive(player, other);
    }

    /// <summary>Who sends something today, and who would like to be a friend.</summary>
    [Hears]
    private static void BeginDay(Player player, NewDay _)
    {
        var luck = player.Random;
        foreach (var person in player[Friends.All].Select(id => People.Find(id.GetString())).OfType<Person>().ToList())
        {
            if (player[Thanked].Contains(person.Id) || luck.Next(GiftsOutOf) < person.Gifts)
                Plan(player, person, Gives, person.NextHere(player.Turn) + luck.Next(Days.Hour));
        }
        player[Thanked].Clear();
        var strangers = People.All
            .Where(person => !player[Friends.All].Contains(person.Id) && !player[Friends.Requests].Contains(person.Id)).ToList();
        if (player.Level >= LeastLevelToBeAsked && strangers.Count > 0)
        {
            var asker = strangers.MinBy(person => Math.Abs(player.Turn.Find(person.Id)!.Level - player.Level) + luck.Next(20))!;
            Plan(player, asker, Asks, asker.NextHere(player.Turn) + luck.Next(Days.Hour));
        }
    }
}
