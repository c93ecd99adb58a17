/*
 * Lists whom a captain could invite, sends the invitations and takes the answers. Invite notes the
 * guest and the time under "invited" in the room's Secrets; the list shows that time, and Accept
 * lets a player in only if the note is there. The computer's players are called at once through
 * TeamMates, while others get a message and answer with Accept. The final checks of the room are
 * left to TeamGathering.Join.
 */
namespace Sixways.LocalServer;

/// <summary>A captain looks for members among friends, guild mates and all others, and invites them.</summary>
public static class TeamInvitations
{
    /// <summary>
    /// Type 0, which has no name here, stands for everybody.
    /// </summary>
    private const int MostCandidates = 30, OfFriends = 1, OfTheGuild = 2;

    [Command(NetProtocol.TEAM_INVITATION_LIST)]
    private static void Candidates(Player player, Arguments args)
    {
        var (type, level) = (args.Int("type", 0, OfTheGuild), args.Int("level"));
        var invited = TeamRoom.Of(player).Secrets.EnsureObject("invited");
        // The people come sorted by how near their level is, so the cut after 30 keeps the nearest
        // of those who reach the asked level.
        var candidates = Candidates(player, type).Where(other => other.Level >= level).Take(MostCandidates);
        player.Tell(NetCall.ON_TEAM_INVITATION_LIST, new JsonValue
        {
            ["gamers"] = JsonValue.Array(candidates.Select(other => CandidateOf(other, invited.GetLong(other.Id)))),
        });
    }

    [Command(NetProtocol.TEAM_INVITATION_SEND)]
    private static void Invite(Player player, Arguments args)
    {
        var (room, guest) = (TeamRoom.Of(player), player.Turn.Find(args.Text("targetId")) ?? throw new Refusal(Refused.BadArguments));
        Refusal.Unless(room.Captain == player, Refused.NotCaptain);
        // In the guild war a guest must also be one whom WarMates admits to this room.
        Refusal.If(guest == player || (room.WarPoint > 0 && !WarMates.MayCome(room, guest)), Refused.BadArguments);
        TeamGathering.RequireFight(player, room);
        // Noted before the room is looked at, so the captain's list shows the time even if the
        // seat has just gone. Accept relies on this note.
        room.Secrets.EnsureObject("invited")[guest.Id] = player.Now;
        player.Tell(NetCall.ON_TEAM_INVITATION_LIST_UPDATE, new JsonValue { ["gamers"] = JsonValue.Array(CandidateOf(guest, player.Now)) });
        // Somebody else may have been quicker, which the captain sees by the room.
        if (room.IsFull || room.Has(guest.Id) || room.Status != RoomStatus.Gathering)
            return;
        // The computer's players send no answer, so they are called right away.
        if (guest.IsOfTheCast)
        {
            TeamMates.Call(room, guest);
            return;
        }
        guest.TellOnline(NetCall.ON_TEAM_INVITATION_TARGET, new JsonValue
        {
            ["playId"] = room.Play,
            ["fromGpId"] = player.Id,
            ["fromGpName"] = Profile.ShownName(player),
            ["instanceId"] = room.Chapter?.Id ?? 0,
            ["level"] = room.Chapter?.Difficulty ?? 0,
        });
    }

    [Command(NetProtocol.TEAM_INVITATION_OPERATOR)]
    private static void Accept(Player player, Arguments args)
    {
        var sender = args.Text("fromGpId");
        // The sender must still be captain. Once the room has been handed on, or if the player was
        // never invited, nothing is found and the team counts as gone.
        var room = TeamRoom.All(player.Turn).FirstOrDefault(room => room.Captain.Id == sender && room.Secrets["invited"].HasKey(player.Id));
        TeamGathering.Join(player, room?.Id ?? throw new Refusal(Refused.TeamGone));
    }

    private static IEnumerable<Player> Candidates(Player player, int type)
    {
        // The computer's people come first, then the others who are online; the asking player is
        // left out of the latter.
        var here = People.Here(player.Turn).Select(person => player.Turn.Find(person.Id)!)
            .Concat(player.Turn.Online.Where(other => other != player));
        var people = type switch
        {
            OfFriends => here.Where(other => Friends.AreFriends(player, other)),
            OfTheGuild => Guild.Of(player) is { } guild ? here.Where(other => guild.Members.HasKey(other.Id)) : [],
            _ => here,
        };
        // For a player of level 50, levels 48 and 52 are equally near and keep their earlier
        // order.
        return people.OrderBy(other => Math.Abs(other.Level - player.Level));
    }

    /// <summary>
    /// Everybody is shown as online, including the computer's people, who have no connection.
    /// </summary>
    private static JsonValue CandidateOf(Player player, long invited) => new()
    {
        ["gpId"] = player.Id,
        ["gpName"] = Profile.ShownName(player),
        ["exp"] = player.Count(KnapsackType.PlayerExp),
        ["battleSword"] = player[Profile.Power],
        ["icon"] = player[Profile.Icon],
        ["iconFrame"] = player[Profile.Frame],
        ["vipScore"] = player[Profile.VipScore],
        ["isOnline"] = 1,
        ["inviteTime"] = invited,
    };
}
