using System.Buffers;
using System.Globalization;
using System.Text;

namespace Sixways.Protocol;

/// <summary>Writes a document's exact text: no white space, members in their order, nothing for a null value.</summary>
public static class JsonWriter
{
    private const int BUILDER_CAPACITY = 2000, MOST_DIGITS = 20;

    private static readonly SearchValues<char> Delicate = SearchValues.Create("\"\\\n\r");
    private static readonly SearchValues<char> HexDigits = SearchValues.Create("0123456789abcdefABCDEF");

    [ThreadStatic]
    private static StringBuilder? spare;

    public static string Write(JsonValue? json) => json is null ? "" : WriteValue(new StringBuilder(BUILDER_CAPACITY), json).ToString();

    /// <summary>The text, or null where it is still the one before: what hasn't changed then takes no new memory.</summary>
    public static string? WriteOther(JsonValue json, string? before)
    {
        var text = WriteValue((spare ??= new(BUILDER_CAPACITY)).Clear(), json);
        return before != null && text.Equals(before) ? null : text.ToString();
    }

    private static StringBuilder WriteValue(StringBuilder document, JsonValue json) => json.Kind switch
    {
        JsonKind.Object => WriteObject(document, json),
        JsonKind.Array => WriteArray(document, json),
        JsonKind.Integer => WriteInteger(document, json.GetLong()),
        JsonKind.Text => WriteText(document, json.GetString()),
        JsonKind.Boolean => document.Append(json.GetBoolean() ? "true" : "false"),
        // No reader takes "NaN" or "Infinity": one such number would spoil the whole document.
        JsonKind.Single or JsonKind.Double when !double.IsFinite(json.GetDouble()) => document.Append('0'),
        _ => document.Append(json.GetString()),
    };

    // Whole sections are written after each command, so nothing is made for a node on the way.
    private static StringBuilder WriteObject(StringBuilder document, JsonValue json)
    {
        var separator = "";
        document.Append('{');
        if (json.Packed is { } values)
        {
            for (var i = 0; i < values.Length; i++)
                WriteMember(json.PackedKeys[i], values[i]);
        }
        else
        {
            foreach (var (key, member) in json.GetDictionary()!)
                WriteMember(key, member);
        }
        return document.Append('}');

        void WriteMember(string key, JsonValue member)
        {
            WriteText(document.Append(separator), key);
            WriteValue(document.Append(':'), member);
            separator = ",";
        }
    }

    private static StringBuilder WriteArray(StringBuilder document, JsonValue json)
    {
        document.Append('[');
        for (var i = 0; i < json.GetLength(); i++)
            WriteValue(i == 0 ? document : document.Append(','), json.Get(i));
        return document.Append(']');
    }

    private static StringBuilder WriteInteger(StringBuilder document, long number)
    {
        Span<char> digits = stackalloc char[MOST_DIGITS];
        number.TryFormat(digits, out var length, default, CultureInfo.InvariantCulture);
        return document.Append(digits[..length]);
    }

    // Escaped text is written as it stands. Where someone forgot to escape, the text must still not end its string or its line.
    private static StringBuilder WriteText(StringBuilder document, ReadOnlySpan<char> text)
    {
        document.Append('"');
        for (var at = text.IndexOfAny(Delicate); at >= 0; at = text.IndexOfAny(Delicate))
        {
            document.Append(text[..at]).Append('\\');
            if (text[at] == '\\' && BeginsEscape(text[(at + 1)..]))
                document.Append(text[++at]);
            else
                document.Append(text[at] switch { '\n' => 'n', '\r' => 'r', var other => other });
            text = text[(at + 1)..];
        }
        return document.Append(text).Append('"');
    }

    private static bool BeginsEscape(ReadOnlySpan<char> text) =>
        text is ['"' or '\\' or '/' or 'b' or 'f' or 'n' or 'r' or 't', ..]
        || (text is ['u', _, _, _, _, ..] && !text[1..5].ContainsAnyExcept(HexDigits));
}
