namespace Sixways.LocalServer;

/// <summary>
/// Pushes for a player who is not connected just now. They leave with the next reply. A login makes them needless, but for messages: these
/// tell what has happened, which no login data hold, and follow them.
/// </summary>
internal static class Outbox
{
    private const int MostKept = 500;

    private static readonly Section Waiting = new("outbox", "[]") { Notify = Notify.Private };

    public static void Keep(Player player, List<JsonValue> items) =>
        player[Waiting] = JsonValue.Array(player[Waiting].Concat(items).TakeLast(MostKept));

    public static List<JsonValue> Take(Player player)
    {
        var items = player[Waiting].ToList();
        player[Waiting].Clear();
        return items;
    }

    [Hears]
    private static void Drop(Player player, LoggingIn _) =>
        player[Waiting].RemoveAll(item => item[NetStatus.RES_CMD].GetInt() != NetCall.ON_SYNC_MESSAGE);
}
