/*
 * Two bots on one in-process server act out friendships, invite codes, player cards and rules for
 * names. The constructor signs up both players afresh for each test, since xUnit builds a new
 * instance per test, so nothing carries over between them. A test sends protocol codes through a
 * bot and checks the notifications in the reply, or waits with Next for what the other bot is
 * sent. Where a protocol call would take too long to set up, server.Running.Change alters a player
 * directly on the server.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Social;

public sealed class FriendTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly Bot nell, bram;

    public FriendTests()
    {
        (nell, bram) = (Player("Nell"), Player("Bramble"));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void TwoWhoAskEachOtherAreFriendsAndEitherMayPart()
    {
        // The first request only reaches Bramble as an application. Her own request to Nell is
        // what turns it into a friendship, so the entry about Nell comes in the reply to Bramble,
        // and Nell hears of it by a message of her own.
        Do(nell, NetProtocol.ON_FRIEND_ADD, bram);
        Assert.Equal("Nell", Next(bram, NetCall.ON_FRIEND_ADD_APPLY)["name"].GetText());
        var made = Do(bram, NetProtocol.ON_FRIEND_ADD, nell).Notified(NetCall.ON_FRIEND_ADD).Single();
        Assert.Equal(("Nell", 1), (made["name"].GetText(), made.GetInt("isOnline")));
        Next(nell, NetCall.ON_FRIEND_ADD);

        // One side's deletion is enough: Bramble sends nothing, yet her list is empty afterwards.
        Do(nell, NetProtocol.ON_FRIEND_DEL, bram);
        Next(bram, NetCall.ON_FRIEND_DEL);
        Assert.Empty(Friends(bram));
    }

    [Fact]
    public void StaminaGoesOnceADayToEachFriendAndNoMoreIsTakenThanTheDayAllows()
    {
        // Befriending on the server skips the request and its answer, which another test covers.
        server.Running.Change(player => LocalServer.Friends.Befriend(player, player.Turn.Find(bram.PlayerId)!), nell.PlayerId);
        nell.Do(NetProtocol.ON_FRIEND_GIVE_STRENGTH_ALL);
        Assert.Equal(Refused.NoneLeftToday, nell.Send(NetProtocol.ON_FRIEND_GIVE_STRENGTH_ALL).GetInt("sc"));
        Assert.Equal(1, Friends(bram).Single().GetInt("recvEnergyCount"));
        Assert.Equal(2, bram.Do(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH_ALL).BagChange(KnapsackType.Power));

        // One gift brought 2, and now twenty more wait. Today's second round brings 18, so a day
        // allows 2 + 18 = 20, or ten gifts. Nine of the twenty are used up by that, and the eleven
        // left are enough for the full 20 on the next day.
        server.Running.Change(player => player.Turn.Cast.Take(20).ToList().ForEach(other =>
        {
            LocalServer.Friends.Befriend(player, other);
            FriendGifts.Receive(player, other);
        }), bram.PlayerId);
        Assert.Equal(18, bram.Do(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH_ALL).BagChange(KnapsackType.Power));
        Assert.Equal(Refused.NoneLeftToday, bram.Send(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH_ALL).GetInt("sc"));
        bram.Console("wait 86400");
        Assert.Equal(20, bram.Do(NetProtocol.ON_FRIEND_RECEIVE_STRENGTH_ALL).BagChange(KnapsackType.Power));
    }

    [Fact]
    public void TheOthersTakeTheFirstRequestsAtOnceAskBackAndSendLunch()
    {
        nell.Do(NetProtocol.ON_FRIEND_ADD, new() { ["friendIds"] = JsonValue.Array(["cast0001", "cast0009", "cast0011", "cast0060"]) });
        nell.Console("wait 60");
        // Three of the four requests are accepted within a minute, and the fourth only during the
        // following day.
        Assert.Equal(3, Friends(nell).Count);
        nell.Console("wait 86400");
        Assert.Equal(4, Friends(nell).Count);
        nell.Do(NetProtocol.ON_FRIEND_GIVE_STRENGTH_ALL);

        nell.Console("wait 86400");
        nell.Console("wait 86400");
        var lists = nell.Do(NetProtocol.ON_FRIEND_ALL).Notified(NetCall.ON_FRIEND_ALL).Single();
        // Two days after Nell's gifts each of the four has one gift waiting for her, and one to
        // three others have asked for her friendship by themselves.
        Assert.All(lists["friendInfo"], friend => Assert.Equal(1, friend.GetInt("recvEnergyCount")));
        Assert.InRange(lists["friendRequestInfo"].GetLength(), 1, 3);
    }

    [Fact]
    public void AnInviteCodeFindsItsOwnerAndNobodyElse()
    {
        // The code is typed in lower case with blanks around it, so the search has to trim and
        // ignore case. Nell's own code is answered just like an unknown one.
        var code = bram.Data.GetString("inviteCode");
        JsonValue Search(string typed) => nell.Send(NetProtocol.ON_FRIEND_SEARCH, new() { ["inviteCode"] = typed });
        Assert.Equal(
            "Bramble", Search($" {code.ToLowerInvariant()} ").Notified(NetCall.ON_FRIEND_SEARCH).Single().Single()["name"].GetText());
        Assert.Equal("Saffron", Search("saffron36").Notified(NetCall.ON_FRIEND_SEARCH).Single().Single()["name"].GetText());
        Assert.Equal(Refused.NoSuchInviteCode, Search("NOBODY").GetInt("sc"));
        Assert.Equal(Refused.NoSuchInviteCode, Search(nell.Data.GetString("inviteCode")).GetInt("sc"));
    }

    [Fact]
    public void OfManyWhoAskAsManyAreTakenAsThereIsRoomFor()
    {
        // These must be the last three of the cast, because TakeLast(3) below makes exactly those
        // ask.
        string[] asking = ["cast0058", "cast0059", "cast0060"];
        server.Running.Change(player =>
        {
            var others = player.Turn.Cast;
            // One place is left free: 49 friends, and room for 50. Accepting three therefore
            // succeeds with only the first of them, and the other two are refused in the second
            // call.
            foreach (var other in others.Take(player.Settings.friendLimit - 1))
                LocalServer.Friends.Befriend(player, other);
            foreach (var other in others.TakeLast(3))
                LocalServer.Friends.Ask(player, other);
        }, nell.PlayerId);
        JsonValue Accept(string[] ids) => nell.Send(NetProtocol.ON_FRIEND_ACCEPT, new() { ["friendIds"] = JsonValue.Array(ids) });
        Assert.Equal(0, Accept(asking).GetInt("sc"));
        Assert.Equal(50, Friends(nell).Count);
        Assert.Equal(Refused.TooManyFriends, Accept(asking[1..]).GetInt("sc"));
    }

    [Fact]
    public void NobodyPassesForSomebodyElse()
    {
        int Rename(string name) => nell.Send(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = JsonValue.Text(name) }).GetInt("sc");
        // Marks that show nothing, blanks that look empty, a reversed reading direction, doubled
        // spaces, markup, and half of a surrogate pair. Either refusal will do, since some of
        // these are bad in themselves and others merely fall together with Bramble's name.
        string[] names = ["Bramble\u200b", "\u202eelbmarB", "Bram\u200dble", "Bramble\u3164", "Bram  ble", "[b]Bramble",
            "Bramble\ufe0f", "Bram\u034fble", "Bramble\u2800", "Bramble\uffa0", "Bramble\ufffc", "Bramble\u17b4", "Bramble\u180b",
            "\u3164\u3164", "Bramb\u0301le", "Bramble\ud83d"];
        Assert.All(names, name => Assert.Contains(Rename(name), (int[])[Refused.BadName, Refused.NameTaken]));
        string[] doubles = ["BRAMBLE", "Br\u0430mble", "BrambIe", "\uff22ramble"];
        Assert.All(doubles, name => Assert.Equal(Refused.NameTaken, Rename(name)));
        Assert.Equal(0, Rename("Br\u00e1mble"));
    }

    /// <summary>Those whom only the arena knows have one, too.</summary>
    [Theory]
    [InlineData("cast0001")]
    [InlineData(null)]
    public void APlayersCardHasHeroes(string? id)
    {
        var card = nell.Do(NetProtocol.PLAYER_INFO_DET, new() { ["targetGpId"] = id ?? Opponents.IdAt(900), ["module"] = 1 })
            .Notified(NetCall.PLAYER_INFO_DES).Single();
        Assert.NotEmpty(card["teamInfo"]);
        // The client's own reader must keep as many heroes as the card was sent with.
        Assert.Equal(card["teamInfo"].GetLength(), ArenaRankData.Read(card).team.Count);
    }

    /// <summary>One sees the same name, however its accents were typed.</summary>
    [Theory]
    [InlineData("Rene\u0301e", "Ren\u00e9e")]
    [InlineData("Vie\u0323\u0302t", "Vi\u1ec7t")]
    [InlineData("Vie\u0302\u0323t", "Vi\u1ec7t")]
    [InlineData("\u0418\u0306\u043e\u0440\u0438\u043a", "\u0419\u043e\u0440\u0438\u043a")]
    [InlineData("\u304b\u3099\u304f", "\u304c\u304f")]
    [InlineData("\u1112\u1161\u11ab\u1100\u1173\u11af", "\ud55c\uae00")]
    public void AnAccentAndItsLetterAreOne(string apart, string whole)
    {
        // Nell takes the decomposed spelling, and the server stores the composed one. Bramble is
        // then refused both spellings, so the comparison has to work on the composed form.
        nell.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = JsonValue.Text(apart) });
        Assert.Equal(whole, nell.Reload()["name"].GetText());
        Assert.All((string[])[apart, whole], name => Assert.Equal(
            Refused.NameTaken, bram.Send(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = JsonValue.Text(name) }).GetInt("sc")));
    }

    private static JsonValue Do(Bot bot, int code, Bot other) => bot.Do(code, new() { ["friendIds"] = JsonValue.Array([other.PlayerId]) });

    /// <summary>
    /// Asks the server anew on each call, so a test sees the present list and not an earlier
    /// notification. Single fails if the reply holds no list or several.
    /// </summary>
    private static List<JsonValue> Friends(Bot bot) =>
        [.. bot.Do(NetProtocol.ON_FRIEND_ALL).Notified(NetCall.ON_FRIEND_ALL).Single()["friendInfo"]];

    /// <summary>
    /// Reads messages until one holds the code, and returns the first notification of that code.
    /// Messages read on the way are dropped, so a test has to wait for them in the order in which
    /// they arrive.
    /// </summary>
    private static JsonValue Next(Bot bot, int code)
    {
        while (true)
        {
            if (JsonValue.Parse(bot.Read()).Notified(code) is [var data, ..])
                return data;
        }
    }

    /// <summary>
    /// Renames through the protocol as well, so the name that other players are shown is surely the
    /// one passed in.
    /// </summary>
    private Bot Player(string name)
    {
        var bot = server.NewPlayer(name);
        bot.Console("level 12");
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = name });
        return bot;
    }
}
