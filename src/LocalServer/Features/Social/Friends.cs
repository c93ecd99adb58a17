/*
 * Keeps two lists of ids on a player's document, the friends and those who have asked, and answers
 * the commands that change or show them. A friendship between two real players stands in both
 * documents and has to be made and ended on both sides; one with a member of the cast stands only
 * in the real player's. Commands turn ids into players through Named, change the lists through
 * Befriend, Ask or Forget, and send rows that join a player's card with the state of the gifts.
 */
namespace Sixways.LocalServer;

/// <summary>Friends, and those who ask to become one.</summary>
public static class Friends
{
    /// <summary>The ids of friends, and of those who ask to become one.</summary>
    public static readonly Section All = new("friends", "[]") { Notify = Notify.Private };
    public static readonly Section Requests = new("friendRequests", "[]") { Notify = Notify.Private };

    private const int MostRequests = 50, Recommended = 9;

    /// <summary>
    /// Reads the first player's list alone, so the order matters: Befriend writes nothing for the
    /// cast, and a real player has to come first when the other is one of them.
    /// </summary>
    public static bool AreFriends(Player player, Player other) => player[All].Contains(other.Id);

    /// <summary>Makes two players friends, if both have room, and tells them. The cast keeps no lists.</summary>
    public static bool Befriend(Player player, Player other)
    {
        // Both are checked before either list changes, so that no friendship is left on one side
        // only.
        if (IsFull(player) || IsFull(other))
            return false;
        foreach (var (one, friend) in new[] { (player, other), (other, player) }.Where(pair => !pair.Item1.IsOfTheCast))
        {
            // Runs for both sides, so that requests which crossed each other are both settled.
            one[Requests].RemoveAll(id => id.GetString() == friend.Id);
            if (!AreFriends(one, friend))
                one[All].Add(friend.Id);
            one.Tell(NetCall.ON_FRIEND_ADD, Row(one, friend));
        }
        return true;
    }

    /// <summary>
    /// Here the player is the one who is asked and the other the one who asks. A repeated request,
    /// one from a friend, or one that finds 50 waiting is dropped, and the asker isn't told.
    /// </summary>
    public static void Ask(Player player, Player other)
    {
        if (player[Requests].Contains(other.Id) || AreFriends(player, other) || player[Requests].GetLength() >= MostRequests)
            return;
        player[Requests].Add(other.Id);
        player.Tell(NetCall.ON_FRIEND_ADD_APPLY, Row(player, other));
    }

    /// <summary>The players whose ids a section holds.</summary>
    public static List<Player> Named(Player player, Section section) =>
        [.. player[section].Select(id => player.Turn.Find(id.GetString())).OfType<Player>()];

    [Counts(30)]
    private static long CountFriends(Player player) => player[All].GetLength();

    private static bool IsFull(Player player) => player[All].GetLength() >= player.Settings.friendLimit;

    private static JsonValue Row(Player player, Player other)
    {
        var row = PlayerCards.Summary(other)
            .Add("isOnline", PlayerCards.IsHere(other) ? 1 : 0)
            .Add("updateAt", PlayerCards.LastSeen(other));
        // Adds the gifts as the player sees them: what they sent this friend today, and what waits
        // from this friend.
        foreach (var (name, count) in FriendGifts.StateOf(player, other.Id).Members)
            row[name] = count;
        return row;
    }

    private static JsonValue Rows(Player player, IEnumerable<Player> others) =>
        JsonValue.Array(others.Select(other => Row(player, other)));

    /// <summary>The players whom a command names; an id that nobody has refuses it.</summary>
    private static List<Player> Named(Player player, Arguments args)
    {
        // The list is filled here and not later, so that an unknown id refuses the command before
        // anything has changed. An id given twice counts once.
        var others = args.Texts("friendIds").Distinct()
            .Select(id => player.Turn.Find(id) ?? throw new Refusal(Refused.BadArguments)).ToList();
        Refusal.If(others.Count == 0 || others.Contains(player), Refused.BadArguments);
        return others;
    }

    [Command(NetProtocol.ON_FRIEND_ALL)]
    private static void Load(Player player, Arguments args) => player.Tell(NetCall.ON_FRIEND_ALL, new JsonValue
    {
        ["friendGiftRecvedCount"] = player[FriendGifts.Taken],
        ["friendInfo"] = Rows(player, Named(player, All)),
        ["friendRequestInfo"] = Rows(player, Named(player, Requests)),
    });

    [Command(NetProtocol.ON_FRIEND_ADD)]
    private static void Ask(Player player, Arguments args)
    {
        var others = Named(player, args);
        Refusal.If(IsFull(player), Refused.TooManyFriends);
        // Three ways: whoever has already asked the player becomes a friend at once, one of the
        // cast is left to Friendship.Consider, and a real player gets a request in their own list.
        foreach (var other in others.Where(other => !AreFriends(player, other)))
        {
            if (player[Requests].Contains(other.Id))
                Befriend(player, other);
            else if (other.IsOfTheCast)
                Friendship.Consider(player, People.Find(other.Id)!);
            else
                Ask(other, player);
        }
        player.Tell(NetCall.ON_FRIEND_MY_APPLY_LIST, JsonValue.Array(others.Select(other => other.Id)));
    }

    /// <summary>
    /// The count itself calls Befriend for each player, so the friendships are made inside the
    /// check. With room for 2 of 5, two become friends, three stay in Requests, and the command
    /// succeeds; it is refused when nobody could be added.
    /// </summary>
    [Command(NetProtocol.ON_FRIEND_ACCEPT)]
    private static void Accept(Player player, Arguments args)
    {
        var others = Named(player, args);
        Refusal.Unless(others.TrueForAll(other => player[Requests].Contains(other.Id)), Refused.BadArguments);
        // As many as there is room for; the rest goes on asking.
        Refusal.If(others.Count(other => Befriend(player, other)) == 0, Refused.TooManyFriends);
    }

    /// <summary>
    /// Serves for turning down a request as well as for ending a friendship. The other side is
    /// changed and told only if it is a real player who has this one as a friend.
    /// </summary>
    [Command(NetProtocol.ON_FRIEND_DEL)]
    private static void Part(Player player, Arguments args)
    {
        var others = Named(player, args);
        foreach (var other in others)
        {
            Refusal.Unless(AreFriends(player, other) || player[Requests].Contains(other.Id), Refused.BadArguments);
            Forget(player, other);
            if (!other.IsOfTheCast && AreFriends(other, player))
            {
                Forget(other, player);
                other.Tell(NetCall.ON_FRIEND_DEL, player.Id);
            }
        }
        player.Tell(NetCall.ON_FRIEND_DEL_ARRAY, JsonValue.Array(others.Select(other => other.Id)));
    }

    private static void Forget(Player player, Player other)
    {
        // A waiting gift goes too, since taking one looks at Waiting and not at the friendship.
        // The giver's Sent stays, so parting and making friends again allows no second gift that
        // day.
        foreach (var section in new[] { All, Requests, FriendGifts.Waiting })
            player[section].RemoveAll(id => id.GetString() == other.Id);
    }

    /// <summary>Real players first, then those near the player's level who are here.</summary>
    [Command(NetProtocol.ON_FRIEND_RECOMMEND)]
    private static void Recommend(Player player, Arguments args)
    {
        // False sorts before true, so those who are here come first. The random 0 to 7 mixes near
        // levels: for a player of level 30, level 32 scores 2 to 9 and level 37 scores 7 to 14, so
        // the farther one sometimes leads.
        var others = player.Turn.Cast.OrderBy(other => !PlayerCards.IsHere(other))
            .ThenBy(other => Math.Abs(other.Level - player.Level) + player.Random.Next(8));
        var strangers = Profile.Named(player.Turn).Concat(others)
            .Where(other => other != player && !AreFriends(player, other) && !player[Requests].Contains(other.Id));
        player.Tell(NetCall.ON_FRIEND_RECOMMEND, Rows(player, strangers.Take(Recommended)));
    }

    [Command(NetProtocol.ON_FRIEND_SEARCH)]
    private static void Search(Player player, Arguments args)
    {
        var code = args.Text("inviteCode").Trim();
        // Players from Profile.Named are searched before the cast, and the player's own code
        // counts as not found.
        var found = Profile.Named(player.Turn).Concat(player.Turn.Cast)
            .FirstOrDefault(other => other != player
                && other[Profile.InviteCode].GetString().Equals(code, StringComparison.OrdinalIgnoreCase));
        player.Tell(NetCall.ON_FRIEND_SEARCH, Rows(player, [found ?? throw new Refusal(Refused.NoSuchInviteCode)]));
    }

    /// <summary>"friend 0" brings as many as there is room for.</summary>
    [Console("friend", "place")]
    private static void Befriend(Player player, Arguments args)
    {
        var place = args.Int("place", 0, People.All.Count);
        // Places count from 1, so "friend 1" is the first of the cast. For 0 the results of
        // Befriend are ignored: once the list is full, the remaining calls change nothing.
        if (place > 0)
            Refusal.Unless(Befriend(player, player.Turn.Cast[place - 1]), Refused.TooManyFriends);
        else
            player.Turn.Cast.ToList().ForEach(other => Befriend(player, other));
    }
}
