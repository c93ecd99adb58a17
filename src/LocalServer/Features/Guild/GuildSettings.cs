namespace Sixways.LocalServer;

/// <summary>How a guild looks, what it says, and whom it takes. Its lord and vice lords decide that.</summary>
public static class GuildSettings
{
    private static readonly (string Part, SocietyLogoType Type)[] badge =
    [
        ("icon", SocietyLogoType.SocietyBadgeIcon), ("iconBg", SocietyLogoType.SocietyBadgeIconColor),
        ("frame", SocietyLogoType.SocietyBadgeBg), ("frameBg", SocietyLogoType.SocietyBadgeBgColor),
    ];

    /// <summary>The caller's guild, if the caller may manage it.</summary>
    public static Guild RequireOfficer(Player player, SocietyDuty least = SocietyDuty.ViceLord)
    {
        var guild = Guild.Require(player);
        Refusal.If(guild.DutyOf(player.Id) < least, Refused.NotInYourRole);
        return guild;
    }

    /// <summary>Whom the guild takes, and what it says.</summary>
    internal static JsonValue Read(Player player, Arguments args) => ReadLimits(player, args)
        .Add("notice", Membership.Notice(args, "notice", player.Settings.societyNoticeLengthLimit))
        .Add("inNotice", Membership.Notice(args, "inNotice", player.Settings.societyInNoticeLengthLimit));

    private static JsonValue ReadLimits(Player player, Arguments args) => new()
    {
        ["joinStatus"] = args.Int("joinStatus", 0, player.Settings.societyJoinStatus.Count - 1),
        ["levelLimit"] = args.Int("levelLimit", 0, player.Settings.societyLevelLimit[1]),
        ["swordLimit"] = args.Int("swordLimit", 0, player.Settings.societySwordLimit[1]),
    };

    /// <summary>Each part is a place in the list of its kind, from 1.</summary>
    internal static IEnumerable<(string Part, JsonValue Place)> ReadBadge(Player player, Arguments args) =>
        [.. badge.Select(part => (part.Part, (JsonValue)args.Int(part.Part, 1, player.Tables.Lookup<GuildRows>().Logos(part.Type).Count)))];

    /// <summary>The hall saves limits, the painter the badge, and the settings everything.</summary>
    [Command(NetProtocol.ON_SOCIETY_CHANGE)]
    private static void Change(Player player, Arguments args)
    {
        var guild = RequireOfficer(player);
        var changes = args.Has("notice") ? Read(player, args) : args.Has("icon") ? JsonValue.Object() : ReadLimits(player, args);
        if (args.Has("icon"))
        {
            foreach (var (part, place) in ReadBadge(player, args))
                changes[part] = place;
        }
        if (args.Has("notice")
            && (!changes["notice"].Equals(guild.Record["notice"]) || !changes["inNotice"].Equals(guild.Record["inNotice"])))
            guild.Note(SocietyLogType.ChangeNotice, player);
        foreach (var (name, value) in changes.Members)
            guild.Record[name] = value;
        guild.Tell(NetCall.ON_SOCIETY_INFO_CHANGE, changes);
    }

    [Command(NetProtocol.CHANGE_SOCIETY_NAME)]
    private static void Rename(Player player, Arguments args)
    {
        var (guild, name) = (RequireOfficer(player), Membership.ReadName(player, args));
        player.Spend(player.Settings.societyCreateCost);
        guild.Record["name"] = JsonValue.Text(name);
        guild.Tell(NetCall.ON_SOCIETY_INFO_CHANGE, new() { ["name"] = guild.Record["name"] });
    }
}
