/*
 * Offers the rest of the program short ways to read and write JSON. Parsing and writing go to
 * JsonValue.Parse and JsonWriter; the getters add a fallback for members that are missing or null,
 * all through Member. Two further methods turn texts into their escaped form and back, which lets
 * one document travel as a text inside another.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Sixways.Protocol;

/// <summary>Reading and writing documents, members with defaults, lists, and the escaped form of texts.</summary>
public static class JsonUtility
{
    /// <summary>
    /// Paired by position with EscapeLetters: the newline and 'n' both stand at index 2. A change
    /// to one needs the same change in the other.
    /// </summary>
    private const string Escaped = "\b\t\n\f\r\"\\";
    private const string EscapeLetters = "btnfr\"\\";

    public static bool IsNull([NotNullWhen(false)] JsonValue? json) => JsonValue.IsNull(json);

    public static JsonValue ToObject(string? text) => JsonValue.Parse(text);

    /// <summary>Reads a document that travelled as a text inside another.</summary>
    public static JsonValue ToObjectFromJS(string? text) => ToObject(UnEscapeJavascriptString(text));

    public static string ToString(JsonValue? json) => JsonWriter.Write(json);

    /// <summary>Writes a document that is to travel as a text inside another.</summary>
    public static string ToStringForJS(JsonValue? json) => EscapeJavascriptString(ToString(json));

    /// <summary>
    /// The fallback replaces only a missing or null member. One that is there but cannot be
    /// converted, such as the text "abc", makes the getter throw.
    /// </summary>
    public static int GetInt(this JsonValue? json, string key, int fallback = 0) => Member(json, key)?.GetInt() ?? fallback;

    public static long GetLong(this JsonValue? json, string key, long fallback = 0) => Member(json, key)?.GetLong() ?? fallback;

    public static float GetFloat(this JsonValue? json, string key, float fallback = 0) => Member(json, key)?.GetFloat() ?? fallback;

    public static double GetDouble(this JsonValue? json, string key, double fallback = 0) => Member(json, key)?.GetDouble() ?? fallback;

    public static string GetString(this JsonValue? json, string key, string fallback = "") => Member(json, key)?.GetString() ?? fallback;

    public static bool GetBoolean(this JsonValue? json, string key, bool fallback = false) => Member(json, key)?.GetBoolean() ?? fallback;

    public static void CopyJsonToIntList(JsonValue? json, List<int> list) => Copy(json, list, element => element.GetInt());

    public static void CopyJsonToStrList(JsonValue? json, List<string> list) => Copy(json, list, element => element.GetString());

    [return: NotNullIfNotNull(nameof(list))]
    public static JsonValue? CreateJsonByIntList(IEnumerable<int>? list) => list is null ? null : JsonValue.Array(list);

    [return: NotNullIfNotNull(nameof(list))]
    public static JsonValue? CreateJsonByStrList(IEnumerable<string>? list) => list is null ? null : JsonValue.Array(list);

    [return: NotNullIfNotNull(nameof(text))]
    public static string? EscapeJavascriptString(string? text)
    {
        // Null stays null, and a text with nothing to escape is returned as it is, without a copy.
        if (text is null || !text.AsSpan().ContainsAny(Escaped))
            return text;
        var result = new StringBuilder();
        foreach (var character in text)
        {
            if (Escaped.IndexOf(character) is >= 0 and var known)
                result.Append('\\').Append(EscapeLetters[known]);
            else
                result.Append(character);
        }
        return result.ToString();
    }

    [return: NotNullIfNotNull(nameof(text))]
    public static string? UnEscapeJavascriptString(string? text)
    {
        if (text is null || !text.Contains('\\'))
            return text;
        var result = new StringBuilder();
        for (var at = 0; at < text.Length; at++)
        {
            if (text[at] != '\\')
            {
                result.Append(text[at]);
            }
            else if (text.AsSpan(++at) is ['u', _, _, _, _, ..])
            {
                result.Append((char)ushort.Parse(text.AsSpan(at + 1, 4), NumberStyles.AllowHexSpecifier));
                at += 4;
            }
            else if (at < text.Length)
            {
                result.Append(EscapeLetters.IndexOf(text[at]) is >= 0 and var known ? Escaped[known] : text[at]);
            }
        }
        return result.ToString();
    }

    private static JsonValue? Member(JsonValue? json, string key) => json?.Get(key) is { Kind: not JsonKind.Absent } member ? member : null;

    private static void Copy<T>(JsonValue? json, List<T> list, Func<JsonValue, T> read)
    {
        // Cleared before the check, so the old entries are gone even when an object is refused. A
        // null reference leaves the list empty.
        list.Clear();
        if (json?.IsObject() ?? false)
            throw new InvalidCastException("A JSON object is not an array.");
        list.AddRange(json?.Select(read) ?? []);
    }
}
