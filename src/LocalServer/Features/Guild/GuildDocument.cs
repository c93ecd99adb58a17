/*
 * Builds the JsonValue documents that show a guild to players, and answers the commands that load
 * one's own guild or list all of them. Line is the short form for lists and boards, Whole the full
 * form for members, and both start from fields that Copy takes out of the stored record. Rank is
 * worked out anew from the guilds' power at each call of ByRank.
 */
namespace Sixways.LocalServer;

/// <summary>A guild as members, applicants and lists see it.</summary>
public static class GuildDocument
{
    private const int MostOnAPage = 50;

    /// <summary>
    /// The player must already be in the guild's member list, as the join time and contribution are
    /// read from that entry.
    /// </summary>
    public static JsonValue Member(Guild guild, Player member)
    {
        var record = guild.Members[member.Id];
        return Profile.Summary(member)
            .Add("isOnline", PlayerCards.IsHere(member) ? 1 : 0)
            .Add("societyDuty", (int)guild.DutyOf(member.Id))
            .Add("joinTime", record["joinTime"])
            .Add("updatedAt", Math.Max(PlayerCards.LastSeen(member), record.GetLong("joinTime")))
            .Add("donationStatus", record["today"])
            .Add("contribution", record["contribution"]);
    }

    public static JsonValue Applicant(Player player) =>
        Profile.Summary(player).Add("isOnline", PlayerCards.IsHere(player) ? 1 : 0).Add("updateAt", PlayerCards.LastSeen(player));

    [Command(NetProtocol.ON_SOCIETY_LOAD)]
    private static void Load(Player player, Arguments args)
    {
        if (Guild.Of(player) is not { } guild)
            return;
        // The guild goes out first, then each technology in a message of its own. A player without
        // a guild gets no answer at all.
        player.Tell(NetCall.ON_LOAD_SOCIETY_INFO, Whole(guild, player.Turn));
        foreach (var technology in GuildStudies.All(guild, player.Now))
            player.Tell(NetCall.ON_SOCIETY_TECHNOLOGY_UPDATE, technology);
    }

    /// <summary>
    /// A page of all guilds, the strongest first, or those whose name holds what was typed. The one that is called just so comes first.
    /// </summary>
    [Command(NetProtocol.ON_SOCIETY_LIST)]
    private static void List(Player player, Arguments args)
    {
        var guilds = ByRank(player.Turn);
        IEnumerable<Guild> shown;
        if (args.Has("name"))
        {
            var typed = args.Text("name").Trim();
            // Every match contains the typed text, so one of equal length is that very name,
            // letter case aside. The sort is stable, so the others stay in order of power. Blank
            // input matches every guild.
            shown = guilds.Where(guild => guild.Name.Contains(typed, StringComparison.OrdinalIgnoreCase))
                .OrderByDescending(guild => guild.Name.Length == typed.Length).Take(MostOnAPage);
        }
        else
        {
            // "pageNum" is the size of a page and "page" its number, counted from 1: page 3 of
            // size 20 skips 40 guilds and shows the 41st to the 60th.
            var size = args.Count("pageNum", MostOnAPage);
            shown = guilds.Skip((args.Count("page") - 1) * size).Take(size);
        }
        player.Tell(NetCall.ON_LOAD_SOCIETY_LIST, JsonValue.Array(shown.Select(guild => Line(guild, player))));
    }

    /// <summary>
    /// Guild.All goes through Guild.Find, so ranking also begins the new day for each guild that
    /// has not had it yet.
    /// </summary>
    internal static List<Guild> ByRank(Turn turn) => [.. Guild.All(turn).OrderByDescending(guild => guild.Power)];

    /// <summary>What lists and boards show of a guild.</summary>
    internal static JsonValue Line(Guild guild, Player reader)
    {
        // The lord may not be found; the icon is then 0. "applyStatus" depends on the reader, so a
        // line made for one player does not fit another.
        var (line, lord) = (Copy(guild, "id", "name", "icon", "iconBg", "frame", "frameBg", "joinStatus", "levelLimit", "swordLimit"),
            Lord(guild, reader.Turn));
        return line
            .Add("lordName", Profile.ShownName(lord))
            .Add("lordIcon", lord?[Profile.Icon] ?? 0)
            .Add("memberCount", guild.Members.GetLength())
            .Add("totalSword", guild.Power)
            .Add("applyStatus", guild.Applicants.HasKey(reader.Id) ? 1 : 0)
            .Add("notify", guild.Record["notice"])
            .Add("level", guild.Level);
    }

    private static JsonValue Whole(Guild guild, Turn turn)
    {
        var document = Copy(
            guild, "id", "name", "icon", "iconBg", "frame", "frameBg", "joinStatus", "levelLimit", "swordLimit",
            "lord", "viceLord", "notice",
            "inNotice", "createTime");
        // The rank is found by id because Guild.All makes new Guild objects, which never equal
        // this one by reference. The strongest guild gets 1.
        return document
            .Add("lordName", Profile.ShownName(Lord(guild, turn)))
            .Add("totalSword", guild.Power)
            .Add("societyRank", ByRank(turn).FindIndex(other => other.Id == guild.Id) + 1)
            .Add("signInCount", SignedIn(guild))
            .Add("societyActiveValue", guild.Record["activity"])
            .Add("members", JsonValue.Array(guild.Players.Select(member => Member(guild, member))))
            .Add("applyInfo", JsonValue.Array(guild.Applicants.GetKeys().Select(turn.Find).OfType<Player>().Select(Applicant)))
            .Add("bagInfo", JsonValue.Array(Json.Item(KnapsackType.SocietyExp, guild.Record.GetLong("exp"))));
    }

    /// <summary>
    /// "today" holds the kind of sign-in and goes back to 0 when the guild's day begins, so
    /// anything above 0 means signed in today.
    /// </summary>
    internal static int SignedIn(Guild guild) => guild.Members.Members.Count(member => member.Value.GetInt("today") > 0);

    private static Player? Lord(Guild guild, Turn turn) => turn.Find(guild.Record.GetString("lord"));

    /// <summary>
    /// Deep copies keep the message apart from the stored record.
    /// </summary>
    private static JsonValue Copy(Guild guild, params string[] names) =>
        JsonValue.GetJsonByDictionary(names.Select(name => KeyValuePair.Create(name, guild.Record[name].DeepCopy())));
}
