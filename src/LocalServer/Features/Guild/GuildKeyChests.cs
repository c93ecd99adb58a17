namespace Sixways.LocalServer;

/// <summary>The guild's chests: whoever has a key opens one, and everybody sees who it was. After the last one stand new ones.</summary>
public static class GuildKeyChests
{
    private const int Chests = 8, Contents = 61210;

    /// <summary>One of the others has found a key.</summary>
    internal static void OpenOne(Guild guild, Player member) => Open(guild, member, Of(guild).First(chest => !IsOpen(chest)));

    [Command(NetProtocol.ON_SOCIETY_STORY_LOAD_BOX)]
    private static void Load(Player player, Arguments args) => player.Tell(NetCall.ON_SOCIETY_STORY_LOAD_BOX, Of(Enter(player)).DeepCopy());

    [Command(NetProtocol.ON_SOCIETY_STORY_OPEN_BOX)]
    private static void Open(Player player, Arguments args)
    {
        var guild = Enter(player);
        var chest = Of(guild).Find("index", args.Int("index")) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(IsOpen(chest), Refused.AlreadyClaimed);
        player.Spend(KnapsackType.SocietyBoxKey, 1);
        Open(guild, player, chest);
        player.Tell(NetCall.ON_SOCIETY_STORY_OPEN_BOX, chest.DeepCopy());
    }

    private static void Open(Guild guild, Player opener, JsonValue chest)
    {
        var found = GuildStudies.Raise(
            opener, societyTechnologyProp.societyBattleCoin,
            [opener.Random.DrawOne(opener.Tables.Lookup<StoryTables>().Drops[Contents].DropInfo)]);
        if (!opener.IsOfTheCast)
            opener.Give(found, shown: true);
        (chest["closed"], chest["gpName"], chest["rewardInfo"]) = (1, Profile.ShownName(opener), Json.Items(found));
        guild.Tell(NetCall.ON_SOCIETY_STORY_LOAD_BOX, guild.Record["chests"]);
    }

    /// <summary>Those that stand there; new ones once all have been opened.</summary>
    private static JsonValue Of(Guild guild)
    {
        if (guild.Record["chests"].All(IsOpen))
            guild.Record["chests"] = JsonValue.Array(
                Enumerable.Range(0, Chests).Select(index => new JsonValue { ["index"] = index, ["closed"] = 0 }));
        return guild.Record["chests"];
    }

    /// <summary>The client reads "closed" as a place that is closed to others.</summary>
    private static bool IsOpen(JsonValue chest) => chest.GetInt("closed") > 0;

    private static Guild Enter(Player player)
    {
        player.RequireOpen(WndType.SocietyStory);
        return Guild.Require(player);
    }
}
