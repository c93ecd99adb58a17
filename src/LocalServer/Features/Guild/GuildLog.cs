namespace Sixways.LocalServer;

/// <summary>The lines of the guild's log since the client last asked.</summary>
public static class GuildLog
{
    [Command(NetProtocol.ON_SOCIETY_LOG)]
    private static void Tell(Player player, Arguments args)
    {
        var since = player.KnownUntil(args.Long("lastLoadTime"));
        player.Tell(NetCall.ON_SOCIETY_LOG, JsonValue.Array(
            Guild.Require(player).Record["log"].Where(line => line.GetLong("time") >= since).Select(line => line.DeepCopy())));
    }
}
