namespace Sixways.LocalServer;

/// <summary>
/// What follows when a captain begins: in the arena an opponent is looked for and heroes are banned, then everybody places their heroes,
/// and the battle starts when all are ready or the time is over.
/// </summary>
public static class TeamPhases
{
    private const int MatchSeconds = 4, GraceSeconds = 1;

    internal static void Begin(TeamRoom room)
    {
        if (room.WarPoint > 0)
        {
            if (room.Attacks)
                WarAttacks.Fight(room);
            return;
        }
        room.Secrets["lineUps"] = JsonValue.Object();
        if (room.Play == PvpPlayId.TeamStory)
            BeginPlacing(room);
        else
            room.Begin(RoomStatus.Matching, MatchSeconds);
        room.TellAll();
        TeamMates.Watch(room);
    }

    /// <summary>Runs every second while a room is not gathering.</summary>
    internal static void GoOn(TeamRoom room)
    {
        var (turn, until) = (room.Captain.Turn, room.Secrets.GetLong("until"));
        if (room.Status == RoomStatus.Placing)
        {
            TeamLineUps.PlaceNext(room);
            if (turn.Now > until + GraceSeconds || room.Members.All(member => TeamLineUps.IsReady(room, member)))
                TeamFights.Begin(room);
            return;
        }
        var banned = room.Status == RoomStatus.Banning ? TeamMates.Ban(room, left: until - turn.Now) : 0;
        if (turn.Now < until && banned == 0)
            return;
        if (room.Status == RoomStatus.Matching)
            room.Begin(RoomStatus.Banning, turn.Tables.Settings.teamBanHeroTimeLimit);
        else
            EndBanning(room, banned);
        room.TellAll();
        TeamLineUps.TellAll(room, isChange: false);
    }

    /// <param name="hero">0 when the captain has banned nobody.</param>
    private static void EndBanning(TeamRoom room, int hero)
    {
        room.Secrets["banned"] = hero;
        BeginPlacing(room);
    }

    internal static void BeginPlacing(TeamRoom room)
    {
        room.Begin(RoomStatus.Placing, room.Captain.Settings.teamEmbattleTimeLimit);
        TeamLineUps.Prepare(room);
    }

    [Command(NetProtocol.TEAM_BATTLE_BEGIN)]
    private static void Begin(Player player, Arguments args)
    {
        if (TeamGathering.LedBy(player) is not { } room)
            return;
        TeamGathering.RequireFight(player, room);
        // Somebody may have taken a seat in the same moment, and is not ready yet.
        if (room.Told().GetInt("allowBattle") == 1)
            Begin(room);
        else
            room.TellAll();
    }

    [Command(NetProtocol.TEAM_CANCEL_MATCH)]
    private static void Cancel(Player player, Arguments args)
    {
        var room = TeamRoom.Of(player);
        Refusal.Unless(room.Captain == player, Refused.NotCaptain);
        // The opponent may have been found in the same moment.
        if (room.Status == RoomStatus.Matching)
            room.Begin(RoomStatus.Gathering);
        room.TellAll();
    }

    /// <summary>The captain's word ends the time for it.</summary>
    [Command(NetProtocol.TEAM_BAN_HERO)]
    private static void Ban(Player player, Arguments args)
    {
        var (room, hero) = (TeamRoom.Of(player), args.Int("heroId"));
        Refusal.Unless(room.Captain == player, Refused.NotCaptain);
        Refusal.Unless(player.Tables.Lookup<HeroGrowth>().Heroes.ContainsKey(hero), Refused.BadArguments);
        if (room.Status != RoomStatus.Banning)
            return;
        EndBanning(room, hero);
        room.TellAll();
        TeamLineUps.TellAll(room, isChange: false);
    }
}
