namespace Sixways.LocalServer;

/// <summary>The shapes of JSON that every feature writes, and the look-ups that every feature makes.</summary>
public static class Json
{
    /// <summary>An item of a notify list.</summary>
    public static JsonValue Notice(int code, JsonValue data) => new() { [NetStatus.RES_CMD] = code, [NetStatus.DATA] = data };

    public static JsonValue Item(int item, long count) => new() { ["type"] = item, ["num"] = count };

    public static JsonValue Items(IEnumerable<RewardInfo> rewards) =>
        JsonValue.Array(rewards.Select(reward => Item(reward.Type, reward.Num)));

    /// <summary>The first object of an array whose member <paramref name="key"/> has this value.</summary>
    public static JsonValue? Find(this JsonValue array, string key, JsonValue value) =>
        array.FirstOrDefault(item => item[key].Equals(value));
}
