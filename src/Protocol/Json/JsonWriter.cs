using System.Buffers;
using System.Text;

namespace Sixways.Protocol;

/// <summary>Writes a document's exact text: no white space, members in their order, nothing for a null value.</summary>
public static class JsonWriter
{
    private const int BUILDER_CAPACITY = 2000;

    private static readonly SearchValues<char> Delicate = SearchValues.Create("\"\\\n\r");
    private static readonly SearchValues<char> HexDigits = SearchValues.Create("0123456789abcdefABCDEF");

    public static string Write(JsonValue? json) => json is null ? "" : WriteValue(new StringBuilder(BUILDER_CAPACITY), json).ToString();

    private static StringBuilder WriteValue(StringBuilder document, JsonValue json) => json.Kind switch
    {
        JsonKind.Object => WriteObject(document, json.Members),
        JsonKind.Array => WriteArray(document, json),
        JsonKind.Text => WriteText(document, json.GetString()),
        JsonKind.Boolean => document.Append(json.GetBoolean() ? "true" : "false"),
        // No reader takes "NaN" or "Infinity": one such number would spoil the whole document.
        JsonKind.Single or JsonKind.Double when !double.IsFinite(json.GetDouble()) => document.Append('0'),
        _ => document.Append(json.GetString()),
    };

    private static StringBuilder WriteObject(StringBuilder document, IEnumerable<KeyValuePair<string, JsonValue>> members)
    {
        var separator = "";
        document.Append('{');
        foreach (var (key, member) in members)
        {
            WriteText(document.Append(separator), key);
            WriteValue(document.Append(':'), member);
            separator = ",";
        }
        return document.Append('}');
    }

    private static StringBuilder WriteArray(StringBuilder document, IEnumerable<JsonValue> elements)
    {
        var separator = "";
        document.Append('[');
        foreach (var element in elements)
        {
            WriteValue(document.Append(separator), element);
            separator = ",";
        }
        return document.Append(']');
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
