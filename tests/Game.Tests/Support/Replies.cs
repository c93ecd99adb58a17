namespace Sixways.Game.Tests.Support;

/// <summary>Short looks into a reply of the server.</summary>
public static class Replies
{
    /// <summary>The data of each notify item of this code.</summary>
    public static List<JsonValue> Notified(this JsonValue reply, int code) =>
        [.. reply["notifyList"].Where(item => item.GetInt("resCmd") == code).Select(item => item["data"])];

    /// <summary>By how much the reply changes the count of an item.</summary>
    public static long BagChange(this JsonValue reply, int item) => reply.Notified(NetCall.ON_BAG_CHANGE)
        .SelectMany(entries => entries)
        .Sum(entry => entry["data"].Where(change => change.GetInt("type") == item).Sum(change => change.GetLong("num"))
            * (entry.GetInt("cmd") == NetCall.ON_BAG_REDUCE ? -1 : 1));
}
