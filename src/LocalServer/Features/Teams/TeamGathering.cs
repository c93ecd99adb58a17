/*
 * Answers the commands with which players create, search, join, arrange and leave team rooms.
 * Creating and joining both end in Enter, which takes the player out of the old room, runs the
 * given step and tells them the new room. What a player must fulfil is checked before Enter, so
 * that a refusal there doesn't cost them the room they are in. Commands for captains go through
 * LedBy and stop quietly when it returns null. The RoomId section is the link from a player to
 * their present room.
 */
namespace Sixways.LocalServer;

/// <summary>Rooms are made, found, joined and left.</summary>
public static class TeamGathering
{
    /// <summary>
    /// An id for which TeamRoom.Find has no room counts as being in none.
    /// </summary>
    public static readonly Section RoomId = new("currentTeamRoomId", "\"\"");

    /// <summary>
    /// Sent as "operator" by TellOfMember, whose one message announces arrivals as well as
    /// departures.
    /// </summary>
    private const int Joined = 0, Left = 1, Removed = 2;
    private const int RoomsOnAPage = 10;

    [Command(NetProtocol.TEAM_LOAD)]
    private static void Load(Player player, Arguments args) => player.Tell(NetCall.ON_TEAM_INFO, TeamRoom.Of(player).Told());

    [Command(NetProtocol.TEAM_CTREATE)]
    private static void CreateChapter(Player player, Arguments args)
    {
        var (chapter, difficulty) = (args.Int("instanceId"), args.Int("level"));
        // The id alone isn't enough: a chapter has several rows that differ in difficulty.
        var row = player.Tables.Load<GameConfigTeamChapter>().Root.FirstOrDefault(row => row.Id == chapter && row.Difficulty == difficulty);
        Refusal.If(row == null, Refused.BadArguments);
        RequireChapter(player, row!);
        // The room is created inside the function, so this happens only after Enter has taken the
        // player out of the old one.
        Enter(player, () => TeamRoom.Create(player, row.PlayId, chapter, difficulty));
    }

    [Command(NetProtocol.PVP_TEAM_CTREATE)]
    private static void CreateArena(Player player, Arguments args)
    {
        var play = args.Int("type", 0, 1) == 1 ? PvpPlayId.TeamArena5V5 : PvpPlayId.TeamArena3V3;
        TeamArena.RequireFight(player, play);
        Enter(player, () => TeamRoom.Create(player, play));
    }

    [Command(NetProtocol.TEAM_ROOM_JOIN)]
    private static void Join(Player player, Arguments args) => Join(player, args.Text("roomId"));

    [Command(NetProtocol.TEAM_ROOM_FAST_JOIN)]
    private static void JoinAny(Player player, Arguments args)
    {
        var play = args.Int("playId");
        // Takes the highest difficulty that the player's level allows. Among equals the first
        // wins, and OpenRooms puts the rooms of players first. Without a match MaxBy gives null,
        // which becomes the refusal.
        var open = OpenRooms(player, play).Where(room => MayFight(player, play, room)).MaxBy(room => room.GetInt("level"))
            ?? throw new Refusal(Refused.TeamGone);
        Join(player, open.GetString("roomId"));
    }

    [Command(NetProtocol.TEAM_SEARCH)]
    private static void Search(Player player, Arguments args)
    {
        var rooms = OpenRooms(player, args.Int("playId"));
        // Pages count from 1: page 3 skips (3 - 1) * 10 = 20 rooms and shows the next ten. The
        // total covers all pages.
        player.Tell(NetCall.ON_TEAM_SEARCH, new JsonValue
        {
            ["totalNum"] = rooms.Count,
            ["rooms"] = JsonValue.Array(rooms.Skip((args.Count("pageNo") - 1) * RoomsOnAPage).Take(RoomsOnAPage)),
        });
    }

    [Command(NetProtocol.TEAM_UNLOCK_ROBOT)]
    private static void UnlockHelpers(Player player, Arguments args)
    {
        if (LedBy(player) is not { } room)
            return;
        // The checks stand before Spend, so nobody pays for helpers that the room already has or
        // for a fight they may not begin. The mark is set only once the price is paid.
        Refusal.If(room.HasHelpers, Refused.AlreadyClaimed);
        RequireFight(player, room);
        player.Spend(player.Settings.teamUnlockRobotCost);
        room.HasHelpers = true;
        room.TellAll();
    }

    [Command(NetProtocol.TEAM_INVITATION_ONE)]
    private static void FillSeats(Player player, Arguments args)
    {
        if (LedBy(player) is not { } room)
            return;
        // Rooms of the guild war may call for mates without unlocking helpers first.
        Refusal.Unless(room.HasHelpers || room.WarPoint > 0, Refused.NotOpen);
        RequireFight(player, room);
        TeamMates.Fill(room);
    }

    [Command(NetProtocol.TEAM_MEMBER_READY)]
    private static void Ready(Player player, Arguments args)
    {
        var (room, isReady) = (TeamRoom.Of(player), args.Int("operator", 0, 1) == 1);
        // The captain may have begun, or handed the room over, in the same moment.
        if (room.Captain != player && room.Status == RoomStatus.Gathering)
        {
            // Only getting ready needs a fight; a member can take it back even when the day's
            // fights are gone.
            if (isReady)
                RequireFight(player, room);
            room.SetReady(player, isReady);
        }
        // Told even when nothing was changed, so that a player who pressed too late sees how the
        // room stands.
        room.TellAll();
        TeamMates.Watch(room);
    }

    [Command(NetProtocol.ON_SEND_TEAM_CHAT_MSG)]
    private static void Say(Player player, Arguments args) =>
        Chat.SayAmong(player, ChatType.Team, TeamRoom.Of(player).Members.Select(member => member.Id).ToHashSet(), args);

    [Command(NetProtocol.TEAM_LEAVE)]
    private static void Leave(Player player, Arguments args) => Leave(TeamRoom.Of(player), player, Left);

    [Command(NetProtocol.TEAM_REMOVE_MEMBER)]
    private static void Remove(Player player, Arguments args)
    {
        var member = MemberOf(player, args);
        // Captains can't remove themselves this way; the leave command is there for that.
        Refusal.If(member == player, Refused.BadArguments);
        if (LedBy(player) is not { } room)
            return;
        Leave(room, member, Removed);
        // Leave only tells the player that they have no team now. This message comes on top for
        // somebody who was sent away.
        member.TellOnline(NetCall.ON_TEAM_MEMBER_LEAVE_FOR_ME, JsonValue.Object());
    }

    [Command(NetProtocol.TEAM_MOVE_MEMBER_POS)]
    private static void MoveUp(Player player, Arguments args)
    {
        var member = MemberOf(player, args);
        if (LedBy(player) is not { } room)
            return;
        // The first seat has nobody before it and stays. A member in seat 2 changes places with
        // the one in seat 1.
        if (room.Members.IndexOf(member) is > 0 and var seat)
            room.SwapSeats(member, room.Members[seat - 1]);
        room.TellAll();
    }

    [Command(NetProtocol.TEAM_CHANGE_LEADER)]
    private static void PassOn(Player player, Arguments args)
    {
        var member = MemberOf(player, args);
        if (LedBy(player) is not { } room)
            return;
        // A helper can't become captain.
        Refusal.If(room.IsHelper(member), Refused.BadArguments);
        room.MakeCaptain(member);
        room.TellAll();
        TeamMates.Watch(room);
    }

    /// <summary>The room that the player leads. Null, and the room is told again, when it has begun something in the same moment.</summary>
    internal static TeamRoom? LedBy(Player player)
    {
        var room = TeamRoom.Of(player);
        Refusal.Unless(room.Captain == player, Refused.NotCaptain);
        if (room.Status == RoomStatus.Gathering)
            return room;
        room.TellAll();
        return null;
    }

    internal static void Arrive(TeamRoom room, Player player, bool isHelper)
    {
        // Seated first, so that the room told below already includes the newcomer.
        room.Seat(player, isHelper);
        TellOfMember(room, player, Joined);
        room.TellAll();
    }

    /// <summary>Whoever leaves during a phase ends it for all: the others gather again.</summary>
    internal static void Leave(TeamRoom room, Player player, int how = Left)
    {
        // Removed first, so that the messages to the room below show it without the player, who
        // gets a separate one.
        room.Remove(player);
        // In a room on guard the player gives up the post in the war as well.
        if (room.Guards)
            WarAttacks.LeavePost(player);
        player.TellOnline(NetCall.ON_TEAM_UPDATE, JsonValue.Parse("null"));
        // Done whatever the status was, since a phase was counted on the members who were there
        // when it began.
        room.Begin(RoomStatus.Gathering);
        TellOfMember(room, player, how);
        room.TellAll();
    }

    private static void TellOfMember(TeamRoom room, Player player, int how) => room.Tell(
        NetCall.ON_TEAM_HAS_MEMBER_LEAVE,
        JsonValue.Array(new JsonValue { ["operator"] = how, ["quitGpName"] = Profile.ShownName(player) }));

    private static Player MemberOf(Player player, Arguments args)
    {
        // Looks only among the player's own room, so an id from elsewhere is refused.
        var id = args.Text("targetId");
        return TeamRoom.Of(player).Members.Find(member => member.Id == id) ?? throw new Refusal(Refused.BadArguments);
    }

    internal static void Join(Player player, string id)
    {
        // TeamMates is asked only when no existing room has the id, and WarMates only after that.
        // An id that none of them knows is refused.
        var room = TeamRoom.Find(player.Turn, id) ?? TeamMates.Open(player.Turn, id) ?? WarMates.Open(player, id)
            ?? throw new Refusal(Refused.TeamGone);
        Refusal.If(room.IsFull || room.Status != RoomStatus.Gathering, Refused.TeamFull);
        // RequireFight has no condition for rooms of the guild war, so they are checked here.
        if (room.WarPoint > 0)
            WarAttacks.RequireFighter(player, room);
        RequireFight(player, room);
        // Arrive waits inside the function until Enter has taken the player out of the old room.
        Enter(player, () =>
        {
            Arrive(room, player, isHelper: false);
            return room;
        });
        TeamMates.Watch(room);
    }

    /// <summary>A room outlasts its battles, and perhaps the day: whoever fights again needs a fight for it.</summary>
    internal static void RequireFight(Player player, TeamRoom room)
    {
        // A chapter asks for its weekday and level, a room of the guild war for nothing here, and
        // the others for a fight in the arena.
        if (room.Chapter is { } chapter)
            RequireChapter(player, chapter);
        else if (room.WarPoint == 0)
            TeamArena.RequireFight(player, room.Play);
    }

    private static void RequireChapter(Player player, TeamChapterEntity row)
    {
        Refusal.Unless(IsOpenToday(player, row), Refused.NotOpen);
        // The opening level itself is enough: with an OpenLevel of 30, level 29 is refused and 30
        // may enter.
        Refusal.If(player.Level < row.OpenLevel, Refused.LevelTooLow);
    }

    private static bool IsOpenToday(Player player, TeamChapterEntity row) => row.OpenTime.Contains(player.Turn.Calendar.Weekday);

    /// <summary>A player is in one room at a time: the old one is left first. A post in the guild war is only left on purpose.</summary>
    internal static void Enter(Player player, Func<TeamRoom> enter)
    {
        if (TeamRoom.Find(player.Turn, player[RoomId].GetString()) is { } old)
        {
            // Refused before Leave, so the guard keeps both room and post.
            Refusal.If(old.Guards, Refused.OnGuard);
            Leave(old, player);
        }
        // The function must run after the old room is left, since leaving tells the player that
        // they have no team.
        player.Tell(NetCall.ON_TEAM_INFO, enter().Told());
    }

    /// <summary>
    /// Only chapters are sifted by level here, by the row that fits both id and difficulty. For
    /// other plays Join does the checking.
    /// </summary>
    private static bool MayFight(Player player, int play, JsonValue room) => play != PvpPlayId.TeamStory
        || player.Tables.Load<GameConfigTeamChapter>().Root.Any(row =>
            row.Id == room.GetInt("instanceId") && row.Difficulty == room.GetInt("level") && row.OpenLevel <= player.Level);

    /// <summary>Those of players who are gathering, then those of others.</summary>
    private static List<JsonValue> OpenRooms(Player player, int play)
    {
        // The player's own room is left out, or a quick join could lead back into it.
        var own = player[RoomId].GetString();
        return
        [
            .. TeamRoom.All(player.Turn)
                .Where(room => room.Play == play && room.Id != own && room.Status == RoomStatus.Gathering && !room.IsFull)
                .Where(room => room.WarPoint == 0 || WarMates.MayJoin(player, room))
                .Where(room => room.Chapter is not { } chapter || IsOpenToday(player, chapter))
                .Select(room => LineOf(room.Told(), room.Captain, room.Members.Count, room.Limits.MaxPlayer)),
            .. play == PvpPlayId.SocietyWar ? WarMates.Rooms(player) : TeamMates.Rooms(player.Turn, play),
        ];
    }

    /// <summary>
    /// Head count and limit are passed in beside the room's own data, which lacks neither id nor
    /// difficulty but isn't asked for them. A captain without a guild gives an empty societyId.
    /// </summary>
    internal static JsonValue LineOf(JsonValue room, Player captain, int members, int most) => new()
    {
        ["roomId"] = room["roomId"],
        ["instanceId"] = room["instanceId"],
        ["level"] = room["level"],
        ["gamerCountLimit"] = most,
        ["currentGamerCount"] = members,
        ["status"] = 0,
        ["warPointId"] = room.GetInt("warPointId"),
        ["isAttack"] = room["isAttack"].GetBoolean(),
        ["captainId"] = captain.Id,
        ["captainName"] = Profile.ShownName(captain),
        ["societyId"] = Guild.Of(captain)?.Id ?? "",
    };
}
