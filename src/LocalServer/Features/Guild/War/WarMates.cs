namespace Sixways.LocalServer;

/// <summary>
/// Company for an attack: members of the player's guild who come along, and those who have opened a room of their own and still wait for
/// somebody.
/// </summary>
internal static class WarMates
{
    private const string RoomPrefix = "war";
    private const int RoomsOfOthers = 2, NewRoomsEvery = 300;

    public static bool MayCome(TeamRoom room, Player player) =>
        Guild.Of(room.Captain) is { } guild && WarAttacks.MayCome(new(player.Turn), guild, player);

    public static bool MayJoin(Player player, TeamRoom room) => room.Attacks && Guild.Of(player)?.Members.HasKey(room.Captain.Id) == true;

    public static IEnumerable<JsonValue> Rooms(Player player)
    {
        var period = player.Now / NewRoomsEvery;
        foreach (var id in Enumerable.Range(0, RoomsOfOthers).Select(number => $"{RoomPrefix}_{period}_{number}"))
        {
            if (Plan(player, id) is var (captain, point))
            {
                var room = new JsonValue { ["roomId"] = id, ["warPointId"] = point, ["isAttack"] = true };
                yield return TeamGathering.LineOf(room, captain, members: 1, WarGuards.MostOf(player.Turn));
            }
        }
    }

    /// <summary>Makes one of these rooms a real one, for a player who joins it.</summary>
    public static TeamRoom? Open(Player player, string id)
    {
        if (Plan(player, id) is not var (captain, point))
            return null;
        var room = TeamRoom.Create(captain, PvpPlayId.SocietyWar);
        room.SetOut(point, attacks: true);
        return room;
    }

    /// <summary>Who leads the room, and which point they have chosen. Null when there is nobody, or nothing to take.</summary>
    private static (Player Captain, int Point)? Plan(Player player, string id)
    {
        var (war, turn) = (new GuildWar(player.Turn), player.Turn);
        if (id.Split('_') is not [RoomPrefix, var periodText, var numberText] || !long.TryParse(periodText, out var period)
            || !int.TryParse(numberText, out var number) || number is < 0 or >= RoomsOfOthers
            || turn.Now / NewRoomsEvery - period is < 0 or > 1
            || !war.IsOn || Guild.Of(player) is not { } guild)
            return null;
        var busy = TeamRoom.All(turn).SelectMany(room => room.Members).Select(member => member.Id).ToHashSet();
        var captains = guild.Players.Where(member =>
            member.IsOfTheCast && !busy.Contains(member.Id) && WarAttacks.MayCome(war, guild, member)).ToList();
        var points = war.Rows.Where(row => war.HolderOf(row.Id)?.Id != guild.Id).ToList();
        // The same room for as long as it is offered, whoever else comes and goes.
        var luck = new Random((int)(period * RoomsOfOthers + number));
        return captains.Count <= number || points.Count == 0 ? null : (captains[number], points[luck.Next(points.Count)].Id);
    }
}
