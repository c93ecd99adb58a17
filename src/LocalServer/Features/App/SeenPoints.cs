namespace Sixways.LocalServer;

/// <summary>The red dots that show only until the player has looked once.</summary>
internal static class SeenPoints
{
    private static readonly Section Seen = new("redPointInfo", "[]");

    [Command(NetProtocol.REDPOIONT_RECORD)]
    private static void See(Player player, Arguments args)
    {
        var point = args.Int("pointType", 1, (int)WndType.Main);
        if (player[Seen].Find("pointType", point) == null)
            player[Seen].Add(new JsonValue { ["pointType"] = point, ["status"] = true });
    }
}
