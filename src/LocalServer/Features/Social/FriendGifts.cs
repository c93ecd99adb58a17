/*
 * Lets friends send each other stamina, with the state kept on the players' own documents. A gift
 * is noted in the giver's Sent and the friend's Waiting; taking it moves the id out of Waiting,
 * pays the stamina and raises Taken. Sent and Taken belong to the day, while Waiting outlasts it.
 * The commands for one friend and for all check their conditions first, then share the private
 * Give or Take.
 */
namespace Sixways.LocalServer;

/// <summary>The stamina that friends send each other, once a day each.</summary>
public static class FriendGifts
{
    public const int Stamina = 2;

    /// <summary>The ids of friends whose gift waits.</summary>
    internal static readonly Section Waiting = new("friendGifts", "[]") { Notify = Notify.Private };

    /// <summary>How many the player has taken today.</summary>
    internal static readonly Section Taken = new("friendGiftRecvedCount", "0") { Notify = Notify.Private, Daily = true };

    /// <summary>
    /// Kept on the giver's side, so that a friend who has already taken the gift cannot be sent
    /// another on the same day.
    /// </summary>
    private static readonly Section Sent = new("friendGiftsSent", "[]") { Notify = Notify.Private, Daily = true };

    private static readonly Tally StaminaSent = new(31);

    /// <summary>
    /// Drops the gift silently if one from the same friend still waits, so that Waiting holds an id
    /// once. Give has marked Sent by then: whoever leaves yesterday's gift lying gains nothing from
    /// today's.
    /// </summary>
    public static void Receive(Player player, Player from)
    {
        if (player.IsOfTheCast || !Friends.AreFriends(player, from) || player[Waiting].Contains(from.Id))
            return;
        player[Waiting].Add(from.Id);
        player.Tell(NetCall.ON_FRIEND_SEND_POWER, StateOf(player, from.Id));
    }

    /// <summary>Whether the player has sent this friend something today, and whether something from this friend waits.</summary>
    internal static JsonValue StateOf(Player player, string friendId) => new()
    {
        ["gpId"] = friendId,
        ["sentEnergyCount"] = player[Sent].Contains(friendId) ? 1 : 0,
        ["recvEnergyCount"] = player[Waiting].Contains(friendId) ? 1 : 0,
    };

    [Command(NetProtocol.ON_FRIEND_GIVE_STRENGTH)]
    private static void Give(Player player, Arguments args)
    {
        var friend = player.Turn.Find(args.Text("targetGpId"));
        Refusal.Unless(friend != null && Friends.AreFriends(player, friend), Refused.BadArguments);
        Refusal.If(player[Sent].Contains(friend.Id), Refused.NoneLeftToday);
        Give(player, [friend]);
    }

    [Command(NetProtocol.ON_FRIEND_GIVE_STRENGTH_ALL)]
    private static void GiveAll(Player player, Arguments args)
    {
        var friends = Friends.Named(player, Friends.All).Where(friend => !player[Sent].Contains(friend.Id)).ToList();
        Refusal.If(friends.Count == 0, Refused.NoneLeftToday);
        Give(player, friends);
    }

    private static void Give(Player player, List<Player> friends)
    {
        foreach (var friend in friends)
        {
            player[Sent].Add(friend.Id);
            Receive(friend, player);
        }
        Friendship.Thank(player, [.. friends.Select(friend => People.Find(friend.Id)).OfType<Person>()]);
        // Built after the loop, because StateOf reads Sent and has to find the new ids there.
        player.Tell(NetCall.ON_FRIEND_SEND_POWER_ALL, JsonValue.Array(friends.Select(friend => StateOf(player, friend.Id))));
        player.Count(StaminaSent, friends.Count);
    }

    [Command(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH)]
    private static void Take(Player player, Arguments args)
    {
        var id = args.Text("targetGpId");
        Refusal.Unless(player[Waiting].Contains(id), Refused.AlreadyClaimed);
        Take(player, [id]);
    }

    [Command(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH_ALL)]
    private static void TakeAll(Player player, Arguments args)
    {
        Refusal.If(player[Waiting].GetLength() == 0, Refused.AlreadyClaimed);
        Take(player, player[Waiting].Select(id => id.GetString()).ToList());
    }

    /// <summary>As many as the day still allows; the rest waits.</summary>
    private static void Take(Player player, List<string> ids)
    {
        // With a limit of 20, 18 taken today and 5 waiting, the first 2 are taken for 4 stamina
        // and 3 go on waiting. At the limit the list is empty and the command is refused.
        var taken = ids.Take(player.Settings.recvEnergyLimit - player[Taken].GetInt()).ToList();
        Refusal.If(taken.Count == 0, Refused.NoneLeftToday);
        player.Give(KnapsackType.Power, taken.Count * Stamina, shown: true);
        player.Add(Taken, taken.Count);
        // Comes before the rows below are built, so that they show recvEnergyCount as 0.
        player[Waiting].RemoveAll(id => taken.Contains(id.GetString()));
        player.Tell(NetCall.ON_FRIEND_SEND_POWER_ALL, JsonValue.Array(taken.Select(id => StateOf(player, id))));
        player.Tell(NetCall.ON_FRIEND_REC_POWER, new JsonValue { ["friendGiftRecvedCount"] = player[Taken] });
    }
}
