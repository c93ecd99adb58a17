namespace Sixways.LocalServer;

/// <summary>
/// Puts the player into a team at once: "team full" with everybody ready, "team guest" in somebody else's, "team placing", "team matching",
/// "team banning"; in "team tired" the player has no fight left today; "team asked" lets somebody invite the player, and "team swap" ask
/// for their seat.
/// </summary>
public static class TeamConsole
{
    private const int AnyChapter = 1, Easiest = 1;

    [Console("team", "state")]
    private static void Set(Player player, Arguments args)
    {
        switch (args.Text("state"))
        {
            case "full":
                Gathered(player, PvpPlayId.TeamStory);
                break;
            case "guest":
                JoinedBy(player).Seat(player, isHelper: false);
                break;
            case "placing":
                TeamPhases.BeginPlacing(Gathered(player, PvpPlayId.TeamStory));
                break;
            case "matching":
                TeamPhases.Begin(Gathered(player, PvpPlayId.TeamArena3V3));
                break;
            case "banning":
                Gathered(player, PvpPlayId.TeamArena3V3).Begin(RoomStatus.Banning, player.Settings.teamBanHeroTimeLimit);
                break;
            case "tired":
                Gathered(player, PvpPlayId.TeamArena3V3);
                TeamArena.CountAll(player, PvpPlayId.TeamArena3V3);
                break;
            case "asked":
                JoinedBy(player).Secrets.EnsureObject("invited")[player.Id] = player.Now;
                break;
            case "swap":
                var room = Gathered(player, PvpPlayId.TeamArena3V3);
                TeamLineUps.AskToSwap(room, room.Members[1], player);
                break;
            default:
                throw new Refusal(Refused.BadArguments);
        }
        if (TeamRoom.Find(player.Turn, player[TeamGathering.RoomId].GetString()) is not { } entered)
            return;
        TeamMates.Watch(entered);
        player.Tell(NetCall.ON_TEAM_INFO, entered.Told());
    }

    private static TeamRoom Gathered(Player player, int play)
    {
        if (TeamRoom.Find(player.Turn, player[TeamGathering.RoomId].GetString()) is { } old)
            TeamGathering.Leave(old, player);
        var room = TeamRoom.Create(player, play, play == PvpPlayId.TeamStory ? AnyChapter : 0, play == PvpPlayId.TeamStory ? Easiest : 0);
        Seat(room, player.Turn.Cast.TakeLast(room.Limits.MaxPlayer - 1));
        return room;
    }

    /// <summary>A room of the computer's players with a free seat.</summary>
    private static TeamRoom JoinedBy(Player player)
    {
        var room = TeamRoom.Create(player.Turn.Cast[^1], PvpPlayId.TeamStory, AnyChapter, Easiest);
        Seat(room, [player.Turn.Cast[^2]]);
        return room;
    }

    private static void Seat(TeamRoom room, IEnumerable<Player> members)
    {
        foreach (var member in members)
        {
            room.Seat(member, isHelper: false);
            room.SetReady(member, true);
        }
    }
}
