using System.Collections;

namespace Sixways.Protocol;

/// <summary>
/// One node of a JSON document. Reading is loose: a missing member is a null value whose getters give 0, false or the empty text.
/// Objects and arrays are shared, not copied, when they are read or stored. Texts are held in escaped form: see <see cref="GetText"/>.
/// </summary>
public partial class JsonValue : IEnumerable<JsonValue>, IEquatable<JsonValue>
{
    /// <summary>The length of a node that is neither object nor array.</summary>
    public const int INVOID_LENGTH = -1;

    internal static readonly JsonValue Absent = new(JsonKind.Absent, 0);
    private static readonly JsonValue True = new(JsonKind.Boolean, 1);
    private static readonly JsonValue False = new(JsonKind.Boolean, 0);

    private readonly JsonShape shape;

    // The integer, the boolean, or the bits of the floating value.
    private readonly long bits;

    // The text, the member map or the element list. A node that was read holds just an array of its values, which takes half the
    // memory, and gets its map or list when it is first changed.
    private object? content;

    /// <summary>A new empty object, ready for an initialiser: <c>new JsonValue { ["level"] = 3 }</c>.</summary>
    public JsonValue() : this(new Dictionary<string, JsonValue>())
    {
    }

    internal JsonValue(JsonKind kind, long bits) => (shape, this.bits) = (JsonShape.Of(kind), bits);

    // A dictionary gives a new key the slot freed last, else the end: the very member order that peers sign.
    internal JsonValue(Dictionary<string, JsonValue> members) => (shape, content) = (JsonShape.Of(JsonKind.Object), members);

    internal JsonValue(JsonShape shape, JsonValue[] values) => (this.shape, content) = (shape, values);

    private JsonValue(List<JsonValue> elements) => (shape, content) = (JsonShape.Of(JsonKind.Array), elements);

    private JsonValue(string text) => (shape, content) = (JsonShape.Of(JsonKind.Text), text);

    public JsonKind Kind => shape.Kind;

    /// <summary>The members of an object in their order; none for anything else.</summary>
    public IEnumerable<KeyValuePair<string, JsonValue>> Members => content switch
    {
        Dictionary<string, JsonValue> map => map,
        JsonValue[] values => shape.Keys.Zip(values, KeyValuePair.Create),
        _ => [],
    };

    /// <summary>
    /// The values of an object as it was read, in the order of its <see cref="PackedKeys"/>; null once it has been changed.
    /// </summary>
    internal JsonValue[]? Packed => content as JsonValue[];

    internal string[] PackedKeys => shape.Keys;

    private IReadOnlyList<JsonValue> Items => IsArray() ? (IReadOnlyList<JsonValue>)content! : [];

    /// <summary>The elements of an array, or what is none as the only one: a server may tell of one thing without a list.</summary>
    public IEnumerable<JsonValue> Records => IsNull() || IsArray() ? Items : [this];

    // These two are for changing: reading leaves a node as it is.
    private Dictionary<string, JsonValue>? Map =>
        IsObject() ? (Dictionary<string, JsonValue>)(content = content as Dictionary<string, JsonValue> ?? new(Members)) : null;

    private List<JsonValue>? Elements => IsArray() ? (List<JsonValue>)(content = content as List<JsonValue> ?? [.. Items]) : null;

    /// <summary>The member, or a null value. Unlike <see cref="Add(string, JsonValue)"/>, setting fails on what is no object.</summary>
    public JsonValue this[string key]
    {
        get => Get(key);
        set => (Map ?? throw WrongKind("an object"))[key] = Stored(value);
    }

    public JsonValue this[int index]
    {
        get => Get(index);
        set => (Elements ?? throw WrongKind("an array"))[index] = Stored(value);
    }

    public static implicit operator JsonValue(int value) => new(JsonKind.Integer, value);

    public static implicit operator JsonValue(uint value) => new(JsonKind.Integer, value);

    public static implicit operator JsonValue(long value) => new(JsonKind.Integer, value);

    public static implicit operator JsonValue(ulong value) => new(JsonKind.Unsigned, unchecked((long)value));

    public static implicit operator JsonValue(float value) => new(JsonKind.Single, BitConverter.DoubleToInt64Bits(value));

    public static implicit operator JsonValue(double value) => new(JsonKind.Double, BitConverter.DoubleToInt64Bits(value));

    public static implicit operator JsonValue(bool value) => value ? True : False;

    /// <summary>Takes escaped text, as <see cref="GetString"/> gives it. For what a player typed use <see cref="Text"/>.</summary>
    public static implicit operator JsonValue(string? value) => value is null ? Absent : new JsonValue(value);

    /// <summary>A text node for plain text, such as a player typed it; <see cref="GetText"/> gives it back.</summary>
    public static JsonValue Text(string plain) => JsonUtility.EscapeJavascriptString(plain);

    public static JsonValue Object() => new();

    public static JsonValue Array(params IEnumerable<JsonValue> elements) => new(elements.Select(Stored).ToList());

    /// <summary>An array of this one element; of an array, its elements.</summary>
    public static JsonValue Array(JsonValue only) => Array(only.IsArray() ? only : Enumerable.Repeat(only, 1));

    public static JsonValue Array(IEnumerable<int> numbers) => Array(numbers.Select(number => (JsonValue)number));

    public static JsonValue Array(IEnumerable<long> numbers) => Array(numbers.Select(number => (JsonValue)number));

    public static JsonValue Array(IEnumerable<string> texts) => Array(texts.Select(text => (JsonValue)text));

    public static JsonValue GetJsonByDictionary(IEnumerable<KeyValuePair<string, JsonValue>> members) =>
        new(members.ToDictionary(member => member.Key, member => Stored(member.Value)));

    /// <summary>Reads a document; fails with a <see cref="FormatException"/>.</summary>
    public static JsonValue Parse(string? text) => new JsonParser(text).Decode();

    public static bool IsNull([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] JsonValue? json) => json is null || json.IsNull();

    public bool HasKey(string key) => Get(key) is not JsonNull;

    /// <summary>The member, or the shared null value.</summary>
    public JsonValue Get(string key) => content switch
    {
        Dictionary<string, JsonValue> map when map.TryGetValue(key, out var member) => member,
        JsonValue[] values when shape.Keys.IndexOf(key) is >= 0 and var slot => values[slot],
        _ => JsonNull.GetInstance(),
    };

    /// <summary>The element; an index outside the array fails, and what is no array gives the shared null value.</summary>
    public JsonValue Get(int index) => IsArray() ? Items[index] : JsonNull.GetInstance();

    public IReadOnlyCollection<string> GetKeys() => content is Dictionary<string, JsonValue> map ? map.Keys : shape.Keys;

    /// <summary>The count of members or elements; 0 for a missing member, -1 for any other node.</summary>
    public int GetLength() => (content as ICollection)?.Count ?? (this is JsonNull ? 0 : INVOID_LENGTH);

    /// <summary>The object's own map, not a copy; none for a null value.</summary>
    public Dictionary<string, JsonValue>? GetDictionary() => IsNull() ? null : Map ?? throw WrongKind("an object");

    /// <summary>Appends to an array; changes nothing else.</summary>
    public JsonValue Add(JsonValue value)
    {
        Elements?.Add(ReferenceEquals(value, Absent) || value is null ? throw new ArgumentNullException(nameof(value)) : Stored(value));
        return this;
    }

    /// <summary>Sets a member of an object, where a known key keeps its place; changes nothing else.</summary>
    public JsonValue Add(string key, JsonValue? value)
    {
        Map?[key] = Stored(value);
        return this;
    }

    public JsonValue Remove(string key)
    {
        Map?.Remove(key);
        return this;
    }

    public void Insert(int index, JsonValue value) => (Elements ?? throw WrongKind("an array")).Insert(index, Stored(value));

    public void RemoveAt(int index) => (Elements ?? throw WrongKind("an array")).RemoveAt(index);

    /// <summary>Removes the matching elements of an array and counts them.</summary>
    public int RemoveAll(Predicate<JsonValue> match) => Elements?.RemoveAll(match) ?? 0;

    /// <summary>Empties an object or an array.</summary>
    public void Clear()
    {
        Map?.Clear();
        Elements?.Clear();
    }

    /// <summary>The member, which is first added as an empty object when it is null.</summary>
    public JsonValue EnsureObject(string key) => Get(key).IsNull() ? this[key] = Object() : Get(key);

    /// <summary>The member, which is first added as an empty array when it is null.</summary>
    public JsonValue EnsureArray(string key) => Get(key).IsNull() ? this[key] = Array() : Get(key);

    /// <summary>A copy that shares nothing changeable with this node.</summary>
    public JsonValue DeepCopy() => content switch
    {
        Dictionary<string, JsonValue> map => new JsonValue(CopyOf(map)),
        IEnumerable<JsonValue> values => new JsonValue(shape, [.. values.Select(value => value.DeepCopy())]),
        _ => this,
    };

    /// <summary>The exact text that travels and is signed.</summary>
    public string ToJson() => JsonWriter.Write(this);

    /// <summary>Equal content: the order of members does not count, and numbers compare by value.</summary>
    public bool Equals(JsonValue? other)
    {
        if (other is null || ReferenceEquals(this, other))
            return other is not null;
        if (Kind != other.Kind)
            return IsNumber() && other.IsNumber() && GetString() == other.GetString();
        return Kind switch
        {
            JsonKind.Object => GetLength() == other.GetLength() && Members.All(other.Holds),
            JsonKind.Array => Items.SequenceEqual(other.Items),
            _ => bits == other.bits && Equals(content, other.content),
        };
    }

    public override bool Equals(object? other) => Equals(other as JsonValue);

    public override int GetHashCode() => IsObject() || IsArray() ? (int)Kind : GetString().GetHashCode();

    /// <summary>Walks the elements of an array; anything else has none.</summary>
    public IEnumerator<JsonValue> GetEnumerator() => Items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Most members are numbers and texts, which never change, and need no copy of their own.</summary>
    private static Dictionary<string, JsonValue> CopyOf(Dictionary<string, JsonValue> map)
    {
        var copy = new Dictionary<string, JsonValue>(map);
        foreach (var (key, member) in map)
        {
            if (member.IsObject() || member.IsArray())
                copy[key] = member.DeepCopy();
        }
        return copy;
    }

    private static JsonValue Stored(JsonValue? value) => value is null or JsonNull ? Absent : value;

    private bool Holds(KeyValuePair<string, JsonValue> member) => Get(member.Key) is not JsonNull and var own && own.Equals(member.Value);

    private InvalidCastException WrongKind(string wanted) => new($"A JSON value of kind {Kind} is not {wanted}.");
}
