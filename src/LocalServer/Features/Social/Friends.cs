namespace Sixways.LocalServer;

/// <summary>Friends, requests, and the stamina that friends send each other once a day.</summary>
public static class Friends
{
    public const int StaminaOfAGift = 2;

    /// <summary>Ids: of friends, of those who ask to become one, and of friends whose gift waits.</summary>
    public static readonly Section All = new("friends", "[]") { Notify = Notify.Private };
    public static readonly Section Requests = new("friendRequests", "[]") { Notify = Notify.Private };

    private static readonly Section GiftsWaiting = new("friendGifts", "[]") { Notify = Notify.Private };
    private static readonly Section GiftsSent = new("friendGiftsSent", "[]") { Notify = Notify.Private, Daily = true };
    private static readonly Section GiftsTaken = new("friendGiftRecvedCount", "0") { Notify = Notify.Private, Daily = true };
    private static readonly Section LastSeen = new("lastSeen", "0") { Notify = Notify.Private };

    private static readonly Tally StaminaSent = new(31);

    private const int NobodyHasThisCode = 4604, TooManyFriends = 4605;
    private const int MostRequests = 50, Recommended = 9, SeenEvery = 60;

    public static bool AreFriends(Player player, Player other) => player[All].Contains(other.Id);

    /// <summary>Makes two players friends, if both have room, and tells them. The cast keeps no lists.</summary>
    public static bool Befriend(Player player, Player other)
    {
        if (IsFull(player) || IsFull(other))
            return false;
        foreach (var (one, friend) in new[] { (player, other), (other, player) }.Where(pair => !pair.Item1.IsOfTheCast))
        {
            one[Requests].RemoveAll(id => id.GetString() == friend.Id);
            if (!AreFriends(one, friend))
                one[All].Add(friend.Id);
            one.Tell(NetCall.ON_FRIEND_ADD, Row(one, friend));
        }
        return true;
    }

    public static void Ask(Player player, Player other)
    {
        if (player[Requests].Contains(other.Id) || AreFriends(player, other) || player[Requests].GetLength() >= MostRequests)
            return;
        player[Requests].Add(other.Id);
        player.Tell(NetCall.ON_FRIEND_ADD_APPLY, Row(player, other));
    }

    public static void ReceiveGift(Player player, Player from)
    {
        if (player.IsOfTheCast || !AreFriends(player, from) || player[GiftsWaiting].Contains(from.Id))
            return;
        player[GiftsWaiting].Add(from.Id);
        player.Tell(NetCall.ON_FRIEND_SEND_POWER, Gifts(player, from.Id));
    }

    public static bool IsHere(Player player) =>
        People.Find(player.Id) is { } person ? person.IsHere(player.Turn) : player.Turn.IsOnline(player);

    [Counts(30)]
    private static long CountFriends(Player player) => player[All].GetLength();

    private static bool IsFull(Player player) => player[All].GetLength() >= player.Settings.friendLimit;

    private static JsonValue Gifts(Player player, string friendId) => new()
    {
        ["gpId"] = friendId,
        ["sentEnergyCount"] = player[GiftsSent].Contains(friendId) ? 1 : 0,
        ["recvEnergyCount"] = player[GiftsWaiting].Contains(friendId) ? 1 : 0,
    };

    private static JsonValue GuildOf(Player player) => JsonValue.Text(Guild.Of(player)?.Name ?? "");

    private static JsonValue Row(Player player, Player other)
    {
        var row = Profile.Summary(other)
            .Add("societyName", GuildOf(other))
            .Add("isOnline", IsHere(other) ? 1 : 0)
            .Add("updateAt", People.Find(other.Id)?.LastHere(player.Turn) ?? other[LastSeen].GetLong());
        foreach (var (name, count) in Gifts(player, other.Id).Members)
            row[name] = count;
        return row;
    }

    private static JsonValue Rows(Player player, IEnumerable<Player?> others) => JsonValue.Array(others.OfType<Player>().Select(other => Row(player, other)));

    private static IEnumerable<Player?> Named(Player player, Section section) => player[section].Select(id => player.Turn.Find(id.GetString())).ToList();

    /// <summary>The players whom a command names; an id that nobody has refuses it.</summary>
    private static List<Player> Named(Player player, Arguments args)
    {
        var others = args.Texts("friendIds").Distinct().Select(id => player.Turn.Find(id) ?? throw new Refusal(Status.BadArguments)).ToList();
        Refusal.If(others.Count == 0 || others.Contains(player), Status.BadArguments);
        return others;
    }

    [Command(NetProtocol.ON_FRIEND_ALL)]
    private static void Load(Player player, Arguments args) => player.Tell(NetCall.ON_FRIEND_ALL, new JsonValue
    {
        ["friendGiftRecvedCount"] = player[GiftsTaken],
        ["friendInfo"] = Rows(player, Named(player, All)),
        ["friendRequestInfo"] = Rows(player, Named(player, Requests)),
    });

    [Command(NetProtocol.ON_FRIEND_ADD)]
    private static void Ask(Player player, Arguments args)
    {
        var others = Named(player, args);
        Refusal.If(IsFull(player), TooManyFriends);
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

    [Command(NetProtocol.ON_FRIEND_ACCEPT)]
    private static void Accept(Player player, Arguments args)
    {
        foreach (var other in Named(player, args))
        {
            Refusal.Unless(player[Requests].Contains(other.Id), Status.BadArguments);
            Refusal.Unless(Befriend(player, other), TooManyFriends);
        }
    }

    [Command(NetProtocol.ON_FRIEND_DEL)]
    private static void Part(Player player, Arguments args)
    {
        var others = Named(player, args);
        foreach (var other in others)
        {
            Refusal.Unless(AreFriends(player, other) || player[Requests].Contains(other.Id), Status.BadArguments);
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
        foreach (var section in new[] { All, Requests, GiftsWaiting })
            player[section].RemoveAll(id => id.GetString() == other.Id);
    }

    /// <summary>Real players first, then those near the player's level who are here.</summary>
    [Command(NetProtocol.ON_FRIEND_RECOMMEND)]
    private static void Recommend(Player player, Arguments args)
    {
        var others = player.Turn.Cast.OrderBy(other => !IsHere(other)).ThenBy(other => Math.Abs(other.Level - player.Level) + player.Random.Next(8));
        var strangers = Profile.Named(player.Turn).Concat(others).Where(other => other != player && !AreFriends(player, other) && !player[Requests].Contains(other.Id));
        player.Tell(NetCall.ON_FRIEND_RECOMMEND, Rows(player, strangers.Take(Recommended)));
    }

    [Command(NetProtocol.ON_FRIEND_SEARCH)]
    private static void Search(Player player, Arguments args)
    {
        var code = args.Text("inviteCode").Trim();
        var found = Profile.Named(player.Turn).Concat(player.Turn.Cast)
            .FirstOrDefault(other => other[Profile.InviteCode].GetString().Equals(code, StringComparison.OrdinalIgnoreCase));
        player.Tell(NetCall.ON_FRIEND_SEARCH, Rows(player, [found ?? throw new Refusal(NobodyHasThisCode)]));
    }

    [Command(NetProtocol.ON_FRIEND_GIVE_STRENGTH)]
    private static void Give(Player player, Arguments args)
    {
        var friend = player.Turn.Find(args.Text("targetGpId"));
        Refusal.Unless(friend != null && AreFriends(player, friend), Status.BadArguments);
        Refusal.If(player[GiftsSent].Contains(friend.Id), Status.NoneLeftToday);
        Give(player, [friend]);
    }

    [Command(NetProtocol.ON_FRIEND_GIVE_STRENGTH_ALL)]
    private static void GiveAll(Player player, Arguments args)
    {
        var friends = Named(player, All).OfType<Player>().Where(friend => !player[GiftsSent].Contains(friend.Id)).ToList();
        Refusal.If(friends.Count == 0, Status.NoneLeftToday);
        Give(player, friends);
    }

    private static void Give(Player player, List<Player> friends)
    {
        foreach (var friend in friends)
        {
            player[GiftsSent].Add(friend.Id);
            ReceiveGift(friend, player);
        }
        Friendship.Thank(player, [.. friends.Select(friend => People.Find(friend.Id)).OfType<Person>()]);
        player.Tell(NetCall.ON_FRIEND_SEND_POWER_ALL, JsonValue.Array(friends.Select(friend => Gifts(player, friend.Id))));
        player.Count(StaminaSent, friends.Count);
    }

    [Command(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH)]
    private static void Take(Player player, Arguments args)
    {
        var id = args.Text("targetGpId");
        Refusal.Unless(player[GiftsWaiting].Contains(id), Status.AlreadyClaimed);
        Take(player, [id]);
    }

    [Command(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH_ALL)]
    private static void TakeAll(Player player, Arguments args)
    {
        Refusal.If(player[GiftsWaiting].GetLength() == 0, Status.AlreadyClaimed);
        Take(player, player[GiftsWaiting].Select(id => id.GetString()).ToList());
    }

    /// <summary>As many as the day still allows; the rest waits.</summary>
    private static void Take(Player player, List<string> ids)
    {
        var taken = ids.Take(player.Settings.recvEnergyLimit - player[GiftsTaken].GetInt()).ToList();
        Refusal.If(taken.Count == 0, Status.NoneLeftToday);
        player.Give(ItemId.Stamina, taken.Count * StaminaOfAGift, shown: true);
        player.Add(GiftsTaken, taken.Count);
        player[GiftsWaiting].RemoveAll(id => taken.Contains(id.GetString()));
        player.Tell(NetCall.ON_FRIEND_SEND_POWER_ALL, JsonValue.Array(taken.Select(id => Gifts(player, id))));
        player.Tell(NetCall.ON_FRIEND_REC_POWER, new JsonValue { ["friendGiftRecvedCount"] = player[GiftsTaken] });
    }

    [Command(NetProtocol.UPDATE_INFO_ONLINE)]
    private static void TellWhoIsOnline(Player player, Arguments args) => player.Tell(NetCall.ON_PLAYER_ONLINE_STATE, JsonValue.Array(
        args.Texts("gpIds").Select(player.Turn.Find).OfType<Player>()
            .Select(other => new JsonValue { ["gpId"] = other.Id, ["isOnline"] = IsHere(other) ? 1 : 0 })));

    /// <summary>The card of any player: who it is, and the strongest heroes.</summary>
    [Command(NetProtocol.PLAYER_INFO_DET)]
    private static void ShowCard(Player player, Arguments args)
    {
        const int heroesShown = 5;
        var other = player.Turn.Find(args.Text("targetGpId")) ?? throw new Refusal(Status.BadArguments);
        var heroes = other[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword")).Take(heroesShown);
        player.Tell(NetCall.PLAYER_INFO_DES, Profile.Summary(other)
            .Add("societyName", GuildOf(other))
            .Add("inviteCode", other[Profile.InviteCode])
            .Add("teamInfo", JsonValue.Array(heroes.Select(hero => new JsonValue
            {
                ["heroId"] = hero["heroId"],
                ["grade"] = hero["grade"],
                ["level"] = hero["level"],
                ["starLevel"] = hero["starLevel"],
            }))));
    }

    /// <summary>A fight for the fun of it: nobody gains or loses anything.</summary>
    [Command(NetProtocol.ON_FRIEND_BATTLE)]
    private static void Spar(Player player, Arguments args)
    {
        const int play = PvpPlayId.CompareNotes;
        var other = player.Turn.Find(args.Text("targetGpId"));
        Refusal.If(other == null || other == player, Status.BadArguments);
        CampBattles.Begin(player, CampBattles.Document(player.Turn, play, CampTeams.Of(player, play), CampTeams.Of(other, play, defends: true)));
    }

    [Hears]
    private static void NoteSeen(Player player, TimePassed _)
    {
        if (player.Now >= player[LastSeen].GetLong() + SeenEvery)
            player[LastSeen] = player.Now;
    }

    [Console("friend", "place")]
    private static void Befriend(Player player, Arguments args) =>
        Refusal.Unless(Befriend(player, player.Turn.Cast[args.Int("place", 1, People.All.Count) - 1]), TooManyFriends);
}
