namespace Sixways.LocalServer;

/// <summary>The notify codes that a section speaks with.</summary>
public sealed class Notify
{
    /// <summary>The whole section under its key in the player update.</summary>
    public static readonly Notify InUpdate = new();

    /// <summary>Part of the login data; changes are not told, or the feature tells them itself.</summary>
    public static readonly Notify AtLoginOnly = new();

    /// <summary>The server's own: the client never sees it.</summary>
    public static readonly Notify Private = new();

    private readonly Func<JsonValue, JsonValue, IEnumerable<JsonValue>>? describe;

    private Notify(Func<JsonValue, JsonValue, IEnumerable<JsonValue>>? describe = null) => this.describe = describe;

    /// <summary>The whole section as the data of a notify item of its own.</summary>
    public static Notify Whole(int code) => new((_, now) => [Json.Notice(code, now)]);

    /// <summary>
    /// For an array of records that differ in the members <paramref name="id"/> (several are joined by "+"). A new or changed record is
    /// a notify item of its own, but with <paramref name="changedInOneArray"/> the changed ones travel together. Without
    /// <paramref name="added"/> a new record counts as changed. <paramref name="gone"/> carries the array of the ids that went.
    /// </summary>
    public static Notify Records(string id, int changed, int? added = null, int? gone = null, bool changedInOneArray = false)
    {
        var members = id.Split('+');
        return new Notify(Describe);

        string IdOf(JsonValue record) => string.Join('+', members.Select(member => record.Get(member).GetString()));

        IEnumerable<JsonValue> Describe(JsonValue before, JsonValue now)
        {
            var old = before.LastWins(IdOf).ToDictionary();
            var altered = new List<JsonValue>();
            foreach (var record in now)
            {
                if (!old.Remove(IdOf(record), out var was) && added != null)
                    yield return Json.Notice(added.Value, record);
                else if (!record.Equals(was))
                    altered.Add(record);
            }
            foreach (var data in changedInOneArray && altered.Count > 0 ? [JsonValue.Array(altered)] : altered)
                yield return Json.Notice(changed, data);
            if (gone != null && old.Count > 0)
                yield return Json.Notice(gone.Value, JsonValue.Array(old.Values.Select(record => record[members[0]])));
        }
    }

    internal IEnumerable<JsonValue> Describe(string before, JsonValue now) => describe?.Invoke(JsonUtility.ToObject(before), now) ?? [];
}
