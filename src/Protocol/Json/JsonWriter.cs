using System.Buffers;
using System.Globalization;
using System.Text;

namespace Sixways.Protocol;

/// <summary>Writes a document's exact text: no white space, members in their order, nothing for a null value.</summary>
public static class JsonWriter
{
    private const int MOST_DIGITS = 20;

    private static readonly SearchValues<char> Delicate = SearchValues.Create("\"\\\n\r\0");
    private static readonly SearchValues<char> HexDigits = SearchValues.Create("0123456789abcdefABCDEF");

    [ThreadStatic]
    private static Sheet? spare;

    public static string Write(JsonValue? json) => json is null ? "" : WriteValue(new(), json).Text.ToString();

    /// <summary>The text, or null where it is still the one before: what hasn't changed then takes no new memory.</summary>
    public static string? WriteOther(JsonValue json, string? before)
    {
        var text = WriteValue((spare ??= new()).Clear(), json).Text;
        return before != null && text.SequenceEqual(before) ? null : text.ToString();
    }

    private static Sheet WriteValue(Sheet document, JsonValue json) => json.Kind switch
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
    private static Sheet WriteObject(Sheet document, JsonValue json)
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

    private static Sheet WriteArray(Sheet document, JsonValue json)
    {
        document.Append('[');
        for (var i = 0; i < json.GetLength(); i++)
            WriteValue(i == 0 ? document : document.Append(','), json.Get(i));
        return document.Append(']');
    }

    private static Sheet WriteInteger(Sheet document, long number)
    {
        number.TryFormat(document.Room(MOST_DIGITS), out var length, default, CultureInfo.InvariantCulture);
        return document.Grow(length);
    }

    // Escaped text is written as it stands. Where someone forgot to escape, the text must still not end its string or its line, nor look
    // like a hole in a file.
    private static Sheet WriteText(Sheet document, ReadOnlySpan<char> text)
    {
        document.Append('"');
        for (var at = text.IndexOfAny(Delicate); at >= 0; at = text.IndexOfAny(Delicate))
        {
            document.Append(text[..at]).Append('\\');
            if (text[at] == '\\' && BeginsEscape(text[(at + 1)..]))
                document.Append(text[++at]);
            else
                document.Append(text[at] switch { '\n' => "n", '\r' => "r", '\0' => "u0000", _ => text.Slice(at, 1) });
            text = text[(at + 1)..];
        }
        return document.Append(text).Append('"');
    }

    private static bool BeginsEscape(ReadOnlySpan<char> text) =>
        text is ['"' or '\\' or '/' or 'b' or 'f' or 'n' or 'r' or 't', ..]
        || (text is ['u', _, _, _, _, ..] && !text[1..5].ContainsAnyExcept(HexDigits));

    /// <summary>One long row of letters. A <see cref="StringBuilder"/> would look for the right piece at each of them.</summary>
    private sealed class Sheet
    {
        private char[] letters = new char[2000];
        private int length;

        public ReadOnlySpan<char> Text => letters.AsSpan(0, length);

        public Sheet Clear() => Grow(-length);

        /// <summary>What was written into the <see cref="Room"/> now belongs to the text.</summary>
        public Sheet Grow(int count)
        {
            length += count;
            return this;
        }

        public Span<char> Room(int count)
        {
            if (length + count > letters.Length)
                Array.Resize(ref letters, Math.Max(length + count, 2 * letters.Length));
            return letters.AsSpan(length);
        }

        public Sheet Append(char letter)
        {
            Room(1)[0] = letter;
            return Grow(1);
        }

        public Sheet Append(ReadOnlySpan<char> text)
        {
            text.CopyTo(Room(text.Length));
            return Grow(text.Length);
        }
    }
}
