namespace Sixways.LocalServer;

/// <summary>
/// Nobody answers a push, so one may have died with its connection. The sections that pushes have changed since the login are kept
/// as they were before, and a new connection is told how they stand now, in a form that does no harm when it is known already.
/// </summary>
internal static class Unconfirmed
{
    private static readonly Section Before = new("beforePushes", "{}") { Notify = Notify.Private };

    /// <summary>The changes of these sections are about to be pushed.</summary>
    public static void Note(Player player, IEnumerable<string> keys)
    {
        foreach (var section in keys.Select(key => Catalogue.Sections[key]))
        {
            if (section.Notify != Notify.Private && !player[Before].HasKey(section.Key))
                player[Before][section.Key] = JsonValue.Parse(player.Document.Before(section.Key) ?? section.Initial);
        }
    }

    /// <summary>The player is to be told of every section as if it were new.</summary>
    public static void NoteAll(Player player)
    {
        foreach (var section in Catalogue.Sections.Values.Where(section => section.Notify != Notify.Private))
            player[Before][section.Key] = JsonValue.Parse(section.Initial);
    }

    public static List<JsonValue> Retell(Player player)
    {
        var update = JsonValue.Object();
        var records = new List<JsonValue>();
        foreach (var (key, before) in player[Before].Members.OrderBy(member => member.Key))
        {
            if (!Catalogue.Sections.TryGetValue(key, out var section))
                continue;
            if (section.Notify == Notify.InUpdate)
                update[key] = player[section];
            records.AddRange(section.Notify.Describe(before.ToJson(), player[section]));
        }
        List<JsonValue> items = [.. Counts(player)];
        if (update.GetLength() > 0)
            items.Add(Json.Notice(NetCall.ON_PLAYER_ADD, update));
        return [.. items, .. records];
    }

    // The counts are set outright, which no screen notices; the gain of nothing that follows makes them look.
    private static IEnumerable<JsonValue> Counts(Player player)
    {
        if (!player[Before].HasKey(Inventory.Items.Key))
            return [];
        var held = player[Before][Inventory.Items.Key].Concat(player[Inventory.Items]);
        var items = held.Select(entry => entry.GetInt("type")).Distinct().ToList();
        var nothing = new BagChanges();
        items.ForEach(item => nothing.Add(NetCall.ON_BAG_ADD, item, 0));
        var counts = JsonValue.Array(items.Select(item => Json.Item(item, player.Count(item))));
        return [Json.Notice(NetCall.ON_UPDATE_BAG_INFO, counts), .. nothing.NotifyItems()];
    }

    /// <summary>A screen that shows something else afterwards had gone by numbers of its own.</summary>
    [Console("retell")]
    private static void TellAll(Player player, Arguments args)
    {
        NoteAll(player);
        foreach (var item in Retell(player))
            player.Tell(item[NetStatus.RES_CMD].GetInt(), item[NetStatus.DATA]);
    }

    [Hears]
    private static void Drop(Player player, LoggingIn _) => player[Before].Clear();
}
