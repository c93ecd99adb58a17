namespace Sixways.LocalServer;

/// <summary>What one command did to the bag, summed up by item, so that all it shows is one popup.</summary>
internal sealed class BagChanges
{
    private readonly OrderedDictionary<(int Code, int Item), long> sums = [];

    public void Add(int code, int item, long count) => sums[(code, item)] = sums.GetValueOrDefault((code, item)) + count;

    public IEnumerable<JsonValue> NotifyItems()
    {
        if (sums.Count == 0)
            yield break;
        // Gains go first, since the client ignores a loss of what it does not hold yet. Experience comes after the other gains of
        // its entry, since the level-up popup reads the stamina that came with the level.
        int[] codes = [NetCall.ON_BAG_ADD, NetCall.ON_BAG_ADD_TIP, NetCall.ON_BAG_REDUCE];
        var entries = sums.OrderBy(sum => sum.Key.Item == KnapsackType.PlayerExp)
            .GroupBy(sum => sum.Key.Code, sum => Json.Item(sum.Key.Item, sum.Value))
            .OrderBy(entry => codes.IndexOf(entry.Key))
            .Select(entry => new JsonValue { ["cmd"] = entry.Key, ["data"] = JsonValue.Array(entry) });
        yield return Json.Notice(NetCall.ON_BAG_CHANGE, JsonValue.Array(entries));
    }
}
