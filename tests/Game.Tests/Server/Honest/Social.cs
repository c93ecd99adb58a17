/*
 * Lists commands for mail, chat, friends and player look-ups. Setup text delivers a letter or
 * makes a friend, and the three methods at the end cover what must come from others: a guild to
 * join, a friend request and a gift of stamina. Mail entries refer to the letter as 'm1', and most
 * friend entries to the player 'cast0001'.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Social
{
    private const string Letter = "letter rain", Friend = "friend 1", Hello = "SGVsbG8=";

    /// <summary>
    /// Both delete entries follow ON_GET_MAIL, so the letter's contents have been collected by
    /// then. The guild chat needs a membership, which JoinAGuild provides.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(ON_GET_OTHER_MARQUEE_MSG) { Repeats = true },

        new(ON_LOAD_MAIL, "'lastTime':0", Letter) { Repeats = true, Free = ["lastTime"] },
        new(ON_READ_MAIL, "'msgId':'m1'", Letter) { Repeats = true },
        new(ON_GET_MAIL, "'msgId':'m1'", Letter),
        new(ON_GET_ALL_MAIL, "'lastTime':0", Letter) { Free = ["lastTime"] },
        new(ON_DEL_MAIL, "'msgId':'m1'", Letter) { After = [ON_GET_MAIL] },
        new(ON_DEL_ALL_MAIL, "'lastTime':0", Letter) { After = [ON_GET_MAIL], Free = ["lastTime"] },

        new(ON_SEND_WORLD_CHAT_MSG, $"'msg':'{Hello}'") { Repeats = true },
        new(ON_SEND_PRIVATE_CHAT_MSG, $"'msg':'{Hello}','chatId':'cast0001'") { Repeats = true, Free = ["chatId"] },
        new(ON_SEND_SOCIETY_CHAT_MSG, $"'msg':'{Hello}'") { Arrange = JoinAGuild, Repeats = true },
        new(ON_SEND_DM_MSG, $"'msg':'{Hello}'"),
        new(ON_LOAD_DM_MSG) { Repeats = true },

        new(GET_MYSELF_RANK_INFO) { Repeats = true },
        new(ON_FRIEND_BATTLE, "'targetGpId':'cast0001'") { Repeats = true },
        new(ON_FRIEND_ALL) { Repeats = true },
        new(ON_FRIEND_ADD, "'friendIds':['cast0001']") { Repeats = true },
        new(ON_FRIEND_ACCEPT, "'friendIds':['cast0001']") { Arrange = BeAsked },
        new(ON_FRIEND_DEL, "'friendIds':['cast0001']", Friend),
        new(ON_FRIEND_RECOMMEND) { Repeats = true },
        new(ON_FRIEND_SEARCH, "'inviteCode':'TANSY1'") { Repeats = true },
        new(ON_FRIEND_GIVE_STRENGTH, "'targetGpId':'cast0001'", Friend),
        new(ON_FRIEND_GIVE_STRENGTH_ALL, Before: Friend),
        new(ON_FRIEND_RECEIVE_STRENGTH, "'targetGpId':'cast0001'", Friend) { Arrange = GetStamina },
        new(ON_FRIEND_RECEIVE_STRENGTH_ALL, Before: Friend) { Arrange = GetStamina },
        new(UPDATE_INFO_ONLINE, "'gpIds':['cast0001']") { Repeats = true, Free = ["gpIds"] },
        new(PLAYER_INFO_DET, "'targetGpId':'cast0001','module':1") { Repeats = true, Free = ["module"] },
    ];

    /// <summary>
    /// Joins the first guild in the list without naming a duty, so at least one guild must exist by
    /// then.
    /// </summary>
    private static void JoinAGuild(LocalServer.Player player) => Membership.Enter(LocalServer.Guild.All(player.Turn)[0], player);

    /// <summary>
    /// The accept entry names 'cast0001', so the first of the cast must be that player.
    /// </summary>
    private static void BeAsked(LocalServer.Player player) => Friends.Ask(player, player.Turn.Cast[0]);

    /// <summary>
    /// Lets the first of the cast send the gift, which must again be the 'cast0001' that the
    /// receiving entry names.
    /// </summary>
    private static void GetStamina(LocalServer.Player player) => FriendGifts.Receive(player, player.Turn.Cast[0]);
}
