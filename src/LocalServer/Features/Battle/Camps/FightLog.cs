namespace Sixways.LocalServer;

/// <summary>A player's last fights in one mode, each with all that it takes to show it again.</summary>
/// <param name="fights">The records, newest first.</param>
/// <param name="documents">The documents of the fights, packed, each in a section of its own: a new one is all that has to be
/// stored.</param>
public sealed class FightLog(Section fights, Section[] documents)
{
    private const int Most = 20;

    public static Section[] Documents(string name) =>
        [.. Enumerable.Range(0, Most).Select(slot => new Section($"{name}{slot}", "\"\"") { Notify = Notify.Private })];

    /// <summary>A battle's document as it is kept.</summary>
    public static string Pack(JsonValue document) => ZipUtility.Zip(document.ToJson());

    public static JsonValue Unpack(string packed) => JsonValue.Parse(ZipUtility.UnZip(packed));

    public void Add(Player player, JsonValue record, string packed)
    {
        var kept = player[fights];
        var slot = kept.GetLength() < Most ? kept.GetLength() : kept[Most - 1].GetInt("slot");
        if (kept.GetLength() == Most)
            kept.RemoveAt(Most - 1);
        // The client asks for what is newer than its newest.
        record["createAt"] = Math.Max(player.Now, kept.GetLength() == 0 ? 0 : kept[0].GetLong("createAt") + 1);
        kept.Insert(0, record.Add("slot", slot));
        player[documents[slot]] = packed;
    }

    public JsonValue After(Player player, long time) =>
        JsonValue.Array(player[fights].Where(fight => fight.GetLong("createAt") > time).Select(fight => fight.DeepCopy()));

    /// <summary>False when the log has no fight of this id.</summary>
    public bool Replay(Player player, string id)
    {
        if (player[fights].Find("id", id) is not { } fight)
            return false;
        CampBattles.Replay(player, Unpack(player[documents[fight.GetInt("slot")]].GetString()));
        return true;
    }
}
