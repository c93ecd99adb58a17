/*
 * Answers what the client asks about the war and builds the pieces that other war code sends on.
 * Each command enters the war through GuildWar.Enter, which yields the war and the player's guild,
 * then shapes their present state into JSON and tells it to the player who asked. Told also feeds
 * the news after an attack, and Banner the two sides of a battle document. Guild descriptions all
 * start from Badge and add their own fields to it.
 */
namespace Sixways.LocalServer;

/// <summary>What members see of the war: the land, one point, the guilds by what they have earned, and what everybody is doing.</summary>
internal static class WarMap
{
    /// <summary>
    /// Both are negative because the status field otherwise carries the id of the point where the
    /// member stands guard, which is above 0.
    /// </summary>
    private const int InNoTeam = -10, InATeam = -5;
    private const int ToInvite = 0, ToSee = 1, MostOnAPage = 50;

    /// <summary>A point as the map shows it.</summary>
    public static JsonValue Told(GuildWar war, int point)
    {
        var (row, guards, holder) = (war.Row(point), war.GuardsAt(point), war.HolderOf(point));
        // A point that nobody holds gets no badge fields at all, while its societyId and
        // ownerSociety are sent as empty strings.
        var told = holder == null ? new() : Badge(holder);
        // The defenders' strength sums what was noted for each guard when the list was filled, the
        // point's own watch included; no team is made anew here.
        return told
            .Add("pointId", row.Id)
            .Add("level", row.Level)
            .Add("societyId", holder?.Id ?? "")
            .Add("ownerSociety", holder?.Record["name"].DeepCopy() ?? "")
            .Add("seizedTime", war.Point(point)["since"])
            .Add("productivity", row.Productivity)
            .Add("defenders", guards.DeepCopy())
            .Add("defendBattleSword", guards.Sum(guard => guard.GetLong("battleSword")));
    }

    /// <summary>A guild as a battle introduces it.</summary>
    public static JsonValue Banner(Guild guild, Turn turn) => Badge(guild)
        .Add("societyId", guild.Id)
        .Add("name", guild.Record["name"].DeepCopy())
        .Add("level", guild.Level)
        .Add("lordName", Profile.ShownName(turn.Find(guild.Record.GetString("lord"))));

    [Command(NetProtocol.WAR_POINT_LIST)]
    private static void Land(Player player, Arguments args)
    {
        var (war, _) = GuildWar.Enter(player);
        player.Tell(NetCall.WAR_POINT_LIST, JsonValue.Array(war.Rows.Select(row => Told(war, row.Id))));
    }

    [Command(NetProtocol.SOCIETY_WAR_POINT)]
    private static void Point(Player player, Arguments args)
    {
        var (war, _) = GuildWar.Enter(player);
        player.Tell(NetCall.SOCIETY_WAR_POINT, Told(war, args.Int("pointId")));
    }

    /// <summary>
    /// Both commands get the same board, under the same call.
    /// </summary>
    [Command(NetProtocol.SOCIETY_WAR_RANK)]
    [Command(NetProtocol.SOCIETY_WAR_TIME_RANK)]
    private static void Board(Player player, Arguments args)
    {
        var (war, _) = GuildWar.Enter(player);
        player.Tell(NetCall.SOCIETY_WAR_RANK, JsonValue.Array(war.Ranking.Select(guild => Standing(war, guild))));
    }

    [Command(NetProtocol.SOCIETY_WAR_MY_RANK)]
    private static void Own(Player player, Arguments args)
    {
        var (war, guild) = GuildWar.Enter(player);
        // Goes out under the board's call, but as a single object where the board sends an array.
        player.Tell(NetCall.SOCIETY_WAR_RANK, Standing(war, guild));
    }

    /// <summary>Whoever looks for company sees only those who could come.</summary>
    [Command(NetProtocol.SOCIETY_WAR_ACT_STATE)]
    private static void Members(Player player, Arguments args)
    {
        var ((war, guild), size, isToInvite) =
            (GuildWar.Enter(player), args.Count("pageSize", MostOnAPage), args.Int("type", ToInvite, ToSee) == ToInvite);
        // Gathered once, since both the filter and the status below look members up in it.
        var inRooms = TeamRoom.All(player.Turn).SelectMany(room => room.Members).Select(member => member.Id).ToHashSet();
        // To invite, the asker, members in a room, those on guard and those without attacks left
        // drop out; otherwise the whole guild is listed.
        var members = guild.Players
            .Where(member => !isToInvite || (member != player && !inRooms.Contains(member.Id) && WarAttacks.MayCome(war, guild, member)))
            .OrderByDescending(member => WarAttacks.LeftOf(war, member)).ThenByDescending(WarGuards.PowerOf);
        // Pages count from 1: page 3 with a size of 20 skips 40 members. The post is checked
        // before the room, because a player who defends is in both and must show the point's id,
        // not -5.
        player.Tell(NetCall.SOCIETY_WAR_ACT_STATE, new()
        {
            ["membersInfo"] = JsonValue.Array(
                members.Skip((args.Count("pageNo") - 1) * size).Take(size).Select(member => Profile.Summary(member)
                    .Add("gpName", Profile.ShownName(member))
                    .Add("status", WarGuards.PostOf(war, member.Id) is > 0 and var post ? post
                        : inRooms.Contains(member.Id) ? InATeam
                        : InNoTeam)
                    .Add("availableCount", WarAttacks.LeftOf(war, member))
                    .Add("battleSword", WarGuards.PowerOf(member))
                    .Add("heroInfo", JsonValue.Array(WarGuards.TeamOf(member)["teamHeros"].Select(Face))))),
        });
    }

    /// <summary>
    /// Makes a new object on each call, so callers can add to it freely.
    /// </summary>
    private static JsonValue Badge(Guild guild) => new()
    {
        ["icon"] = guild.Record["icon"],
        ["iconBg"] = guild.Record["iconBg"],
        ["frame"] = guild.Record["frame"],
        ["frameBg"] = guild.Record["frameBg"],
    };

    private static JsonValue Standing(GuildWar war, Guild guild) => Badge(guild)
        .Add("id", guild.Id)
        .Add("societyId", guild.Id)
        .Add("name", guild.Record["name"].DeepCopy())
        .Add("rank", war.RankOf(guild))
        .Add("credit", war.CreditOf(guild))
        .Add("productivity", war.PaceOf(guild));

    private static JsonValue Face(JsonValue hero) =>
        new() { ["heroId"] = hero["heroId"], ["grade"] = hero["grade"], ["level"] = hero["level"], ["star"] = hero["starLevel"] };
}
