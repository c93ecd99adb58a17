/*
 * Turns the rows of the value table into typed settings for the property initializers of
 * GameSettings, whose names arrive as keys through CallerMemberName. Number and text readers look
 * the row up themselves, while the JSON readers go through Read, which parses the text, runs a
 * conversion and wraps failures. Successful reads pass through Understood, which records the key,
 * so WasUnderstood tells something only after the settings have been read.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using Sixways.Protocol;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// The texts of the value table, with one reader for each shape of setting. A missing key gives the fallback; a number that does not
/// parse gives 0; a JSON text that is not of its shape is an error that names the key. The key is the name of the property that is read.
/// </summary>
public sealed class SettingValues(GameConfigValues? table)
{
    /// <summary>
    /// A missing table becomes an empty set of rows, so the readers that treat "no table"
    /// differently must test the table itself. For a repeated key the last row counts.
    /// </summary>
    private readonly OrderedDictionary<string, ValuesEntity> rows = (table?.Root ?? []).LastWins(row => row.Key);
    private readonly HashSet<string> understood = [];

    /// <summary>Whether a reader has asked for the key, and its text was of that reader's kind.</summary>
    public bool WasUnderstood(string key) => understood.Contains(key);

    /// <summary><paramref name="start"/> takes the place of the fallback while there is no table at all.</summary>
    public int Int(int fallback = 0, int? start = null, [CallerMemberName] string key = "")
    {
        // With a start of 30 and no fallback, no table gives 30, but a table that lacks the key
        // gives 0.
        if (!rows.TryGetValue(key, out var row))
            return table == null ? start ?? fallback : fallback;
        // Text such as "3.5" or a number beyond the range of int gives 0, not the fallback, and
        // the key stays unrecorded.
        return int.TryParse(row.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? Understood(key, number) : 0;
    }

    public float Float(float fallback = 0, [CallerMemberName] string key = "")
    {
        if (!rows.TryGetValue(key, out var row))
            return fallback;
        // The invariant culture keeps the result independent of the machine: "0.5" is read the
        // same everywhere, and "0,5" gives 0.
        return float.TryParse(row.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? Understood(key, number) : 0;
    }

    /// <summary>
    /// The key must be passed on by name; otherwise the compiler would fill in "Flag" as the caller
    /// of Int.
    /// </summary>
    public bool Flag(bool fallback, [CallerMemberName] string key = "") => Int(fallback ? 1 : 0, key: key) > 0;

    public string Text(string fallback = "", [CallerMemberName] string key = "") =>
        rows.TryGetValue(key, out var row) ? Understood(key, row.Value) : fallback;

    /// <summary>
    /// Without a table the order is start, fallback, empty list; with one, start is ignored.
    /// </summary>
    public List<int> Ints(List<int>? fallback = null, List<int>? start = null, [CallerMemberName] string key = "") =>
        Read(key, (table == null ? start : null) ?? fallback ?? [], IntsOf);

    public List<string> Texts([CallerMemberName] string key = "") => Each(key, element => element.GetString());

    public List<List<int>> IntLists([CallerMemberName] string key = "") => Each(key, IntsOf);

    public List<CostInfo> Costs([CallerMemberName] string key = "") =>
        Each(key, cost => new CostInfo { Type = cost.GetInt("type"), Num = cost.GetInt("num") });

    public List<RewardInfo> Rewards([CallerMemberName] string key = "") =>
        Each(key, reward => new RewardInfo { Type = reward.GetInt("type"), Num = reward.GetInt("num") });

    public List<AddBattleProp> AttributeRatios([CallerMemberName] string key = "") =>
        Each(key, ratio => new AddBattleProp { Attr = (AttributeType)ratio.GetInt("attr"), Value = ratio.GetFloat("ratio") });

    public List<Coordinate> Positions([CallerMemberName] string key = "") =>
        Each(key, point => new Coordinate { X = point.GetFloat("x"), Y = point.GetFloat("y"), Z = point.GetFloat("z") });

    public List<JsonValue> Objects([CallerMemberName] string key = "") => Each(key, AsObject);

    public JsonValue Object([CallerMemberName] string key = "") => Read(key, JsonValue.Object(), AsObject);

    /// <summary>
    /// A text that is no array, or whose first element is no object, throws inside Read and so is
    /// reported with its key.
    /// </summary>
    public JsonValue FirstObject([CallerMemberName] string key = "") =>
        Read(key, JsonValue.Object(), json => json.IsArray() ? AsObject(json.FirstOrDefault(JsonValue.Object())) : throw Misshapen());

    public List<WildBossRewardRangeConfig> WildBossRanges(List<WildBossRewardRangeConfig> fallback, [CallerMemberName] string key = "") =>
        Read(key, fallback, json => [.. json.Select(range =>
            new WildBossRewardRangeConfig(range.GetFloat("start"), range.GetFloat("end"), range.GetInt("boxCount")))]);

    public OrderedDictionary<int, PhysicPowerTimeInfo> StaminaWindows(
        OrderedDictionary<int, PhysicPowerTimeInfo> fallback, [CallerMemberName] string key = "") =>
        Read(key, fallback, json => json
            .Select(window => new PhysicPowerTimeInfo(window.GetInt("id"), window.GetInt("begin"), window.GetInt("end")))
            .Unique(window => window.Id));

    /// <summary>
    /// The object's member names are map numbers. One that is no integer throws, as do two that
    /// parse alike, such as "1" and "01". Z is set to 0.
    /// </summary>
    public Dictionary<int, List<Vector3>> MapPositions(Dictionary<int, List<Vector3>> fallback, [CallerMemberName] string key = "") =>
        Read(key, fallback, json => AsObject(json).GetKeys().ToDictionary(
            map => int.Parse(map, CultureInfo.InvariantCulture),
            map => json[map].Select(point => new Vector3(point.GetFloat("x"), point.GetFloat("y"), 0)).ToList()));

    public Dictionary<string, string> SceneMusic(Dictionary<string, string> fallback, [CallerMemberName] string key = "") =>
        Read(key, fallback, json => AsObject(json).GetKeys().ToDictionary(scene => scene, scene => json.Get(scene).GetString()));

    /// <summary>
    /// A later gift with the same key replaces the earlier one, unlike LevelCounts, where the first
    /// entry for a level stays.
    /// </summary>
    public Dictionary<int, int> GiftIcons(Dictionary<int, int> fallback, [CallerMemberName] string key = "") =>
        Read(key, fallback, json => Numbers(json.LastWins(gift => gift.GetInt("key")), "icon").ToDictionary());

    public Dictionary<int, int> LevelCounts(Dictionary<int, int> fallback, [CallerMemberName] string key = "") =>
        Read(key, fallback, json => json.FirstWins(count => Required(count, "level"))
            .ToDictionary(level => level.Key, level => Required(level.Value, "num")));

    public OrderedDictionary<int, int> MineAdditions([CallerMemberName] string key = "") =>
        Read<OrderedDictionary<int, int>>(key, [], json => new(Numbers(json.Unique(mines => mines.GetInt("num")), "addition")));

    private List<T> Each<T>(string key, Func<JsonValue, T> read) => Read<List<T>>(key, [], json => [.. json.Select(read)]);

    private T Read<T>(string key, T fallback, Func<JsonValue, T> read)
    {
        // The fallback is returned as the same object, and the key is not recorded as understood.
        if (!rows.TryGetValue(key, out var row))
            return fallback;
        try
        {
            // The conversion runs before Understood is entered, so a text that throws leaves its
            // key unrecorded. It must also finish its work here: a lazy sequence would fail later,
            // outside this try.
            return Understood(key, read(JsonUtility.ToObjectFromJS(row.Value)));
        }
        catch (Exception error)
        {
            // The first error is kept as the inner exception, so the cause and its stack trace
            // survive.
            throw new InvalidDataException($"The setting {key} cannot be read: {error.Message}", error);
        }
    }

    private T Understood<T>(string key, T value)
    {
        understood.Add(key);
        return value;
    }

    private static List<int> IntsOf(JsonValue json) => [.. json.Select(element => element.GetInt())];

    /// <summary>
    /// Only an absent member is an error: a count without "num" throws, while a "num" that is not
    /// an integer gives 0.
    /// </summary>
    private static int Required(JsonValue json, string member) =>
        json.HasKey(member) ? int.TryParse(json.Get(member).GetString(), out var number) ? number : 0 : throw Misshapen();

    /// <summary>
    /// The sequence is lazy, so callers copy it into a dictionary before their conversion returns
    /// to Read.
    /// </summary>
    private static IEnumerable<KeyValuePair<int, int>> Numbers(OrderedDictionary<int, JsonValue> objects, string member) =>
        objects.Select(entry => KeyValuePair.Create(entry.Key, entry.Value.GetInt(member)));

    private static JsonValue AsObject(JsonValue json) => json.IsObject() ? json : throw Misshapen();

    /// <summary>
    /// The message ends the sentence that Read begins with "The setting ... cannot be read:".
    /// </summary>
    private static FormatException Misshapen() => new("its text has another shape.");
}
