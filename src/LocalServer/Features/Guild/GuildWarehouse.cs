namespace Sixways.LocalServer;

/// <summary>
/// What the guild's bosses and wars leave for everybody. The lord and the vice lords give it away, and in the evening the members may roll
/// for it.
/// </summary>
public static class GuildWarehouse
{
    /// <summary>The drops that fill it.</summary>
    internal const int OfABoss = 61211, OfTheWar = 61212;

    private const int MostOfAThing = 999;

    internal static void Store(Guild guild, Turn turn, int drop, int times = 1)
    {
        var store = StoreOf(guild);
        foreach (var found in Enumerable.Range(0, times)
            .SelectMany(_ => turn.Random.DrawEach(turn.Tables.Lookup<StoryTables>().Drops[drop].DropInfo)))
            store[$"{found.Type}"] = Math.Min(MostOfAThing, store.GetInt($"{found.Type}") + found.Num);
    }

    /// <summary>How many of a thing lie there, by its id.</summary>
    internal static JsonValue StoreOf(Guild guild) => guild.Record.EnsureObject("store");

    internal static void Remove(Guild guild, int item, int count)
    {
        var left = StoreOf(guild).GetInt($"{item}") - count;
        if (left > 0)
            StoreOf(guild)[$"{item}"] = left;
        else
            StoreOf(guild).Remove($"{item}");
    }

    [Command(NetProtocol.ON_SOCIETY_STORY_LOAD_WAREHOUSE)]
    private static void Load(Player player, Arguments args)
    {
        var guild = Enter(player);
        player.Tell(NetCall.ON_SOCIETY_STORY_LOAD_WAREHOUSE, JsonValue.Array(
            StoreOf(guild).Members.Select(thing => Json.Item(int.Parse(thing.Key), thing.Value.GetLong()))));
        player.Tell(NetCall.ON_SOCIETY_WARE_HOUSE_DATA_ROCK_DETAIL, GuildRolls.Told(guild, player));
    }

    /// <summary>All of it or nothing; what somebody rolls for stays where it is.</summary>
    [Command(NetProtocol.ON_SOCIETY_STORY_ALLOT_TO_MENBER)]
    private static void Allot(Player player, Arguments args)
    {
        var guild = GuildSettings.RequireOfficer(player);
        Enter(player);
        var member = guild.Members.HasKey(args.Text("targetId")) ? player.Turn.Find(args.Text("targetId"))!
            : throw new Refusal(Refused.BadArguments);
        List<RewardInfo> given = [];
        foreach (var asked in args.Objects("rewardInfo"))
        {
            var (item, count) = (asked.Int("type"), asked.Count("num"));
            Refusal.If(count > StoreOf(guild).GetInt($"{item}"), Refused.NotEnoughItems);
            Refusal.If(count > StoreOf(guild).GetInt($"{item}") - GuildRolls.Reserved(guild, item), Refused.RolledFor);
            Remove(guild, item, count);
            given.Add(new() { Type = item, Num = count });
            Note(guild, player, item, count, member);
        }
        Refusal.If(given.Count == 0, Refused.BadArguments);
        player.Tell(NetCall.ON_SOCIETY_STORY_ALLOT_TO_MENBER, Json.Items(given));
        if (member == player)
            player.Give(given, shown: true);
        else if (!member.IsOfTheCast)
            Post.Send(member, "share", given, ("giver", Profile.NameOf(player)));
    }

    /// <summary>A line of the log for each thing.</summary>
    /// <param name="giver">Null when the dice have decided.</param>
    internal static void Note(Guild guild, Player? giver, int item, int count, Player member) => guild.Note(
        SocietyLogType.StoryWarehouseAllot, giver, ("rewardInfo", JsonValue.Array(Json.Item(item, count))),
        ("targetName", Profile.ShownName(member)));

    internal static Guild Enter(Player player)
    {
        player.RequireOpen(WndType.SocietyHouse);
        return Guild.Require(player);
    }
}
