/*
 * Reads a JSON text into JsonValue nodes in one pass. Decode calls ParseValue, which looks at the
 * next character and descends into objects and arrays; each method leaves the index just behind
 * what it read. Open objects and arrays share two growing lists, and each remembers where its own
 * part begins and cuts the lists back when it closes. Small integers, keys and key lists are
 * reused to save memory. The index is never reset, so a parser serves for one reading.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Sixways.Protocol;

/// <summary>One reading of a text, as loose as the peers: spare commas and left-out values are legal, trailing text is ignored.</summary>
public sealed class JsonParser(string? text)
{
    /// <summary>
    /// Reading is recursive, so this bounds the call stack: 128 levels pass, the 129th fails.
    /// </summary>
    public const int MaxDepth = 128;

    // Shared keys are searched one by one; an object with more of them gets a map.
    private const int MaxSharedKeys = 32;

    // The login document is read once, right after start-up, when code that is left to warm up would still be slow.
    private const MethodImplOptions Hot = MethodImplOptions.AggressiveOptimization;

    private static readonly JsonValue[] SmallIntegers = [.. Enumerable.Range(0, 1024).Select(number => (JsonValue)number)];

    private readonly string json = text ?? "";
    private readonly StringBuilder unescaped = new();
    /// <summary>
    /// The length must stay a power of two, because a slot is chosen with hash &amp; (length - 1),
    /// which also keeps a negative hash in range. A collision just replaces the older entry.
    /// </summary>
    private readonly string?[] recentKeys = new string?[256];
    private readonly JsonShape?[] recentShapes = new JsonShape?[256];

    // The keys and values of all objects and arrays that are still open.
    private readonly List<string> keys = [];
    private readonly List<JsonValue> values = [];
    private int index;
    private int depth;

    /// <summary>When set, receives where in the text the value of each member of the outermost object stands.</summary>
    internal Dictionary<string, Range>? MemberRanges { get; init; }

    /// <summary>The top node, which is a null value for the empty text. Fails with a <see cref="FormatException"/>.</summary>
    public JsonValue Decode() => json.Length == 0 ? JsonValue.Absent : ParseValue();

    [MethodImpl(Hot)]
    private JsonValue ParseValue()
    {
        switch (LookAhead())
        {
            case '{':
                return ParseObject();
            case '[':
                return ParseArray();
            case '"':
                index++;
                return ParseString();
            case (>= '0' and <= '9') or '-' or '+' or '.':
                return ParseNumber();
            // A left-out value. Nothing is consumed, so the caller still sees the character:
            // {"a":,"b":1} gives a null "a" and goes on to "b".
            case '}' or ']' or ',' or ':':
                return JsonValue.Absent;
            default:
                return ParseWord();
        }
    }

    [MethodImpl(Hot)]
    private JsonValue ParseObject()
    {
        Enter();
        var first = keys.Count;
        while (NextItem('}'))
        {
            // Takes the quote that opens the key; ParseKey expects to stand right behind it.
            SkipToken();
            var key = ParseKey();
            if (SkipToken() != ':')
                throw new FormatException($"Expected colon at index {index}");
            // Skips blanks so that the range begins at the value itself: in {"a": 12} it is 6..8.
            // A key that comes twice keeps the later range.
            LookAhead();
            var start = index;
            values.Add(ParseValue());
            keys.Add(key);
            if (depth == 1)
                MemberRanges?[key] = start..index;
        }
        // The span looks into the live list, so the keys may be cut back only after MakeObject has
        // copied or compared them. Leave touches just the values.
        var result = MakeObject(CollectionsMarshal.AsSpan(keys)[first..], Leave(keys.Count - first));
        CollectionsMarshal.SetCount(keys, first);
        return result;
    }

    [MethodImpl(Hot)]
    private JsonValue MakeObject(ReadOnlySpan<string> names, JsonValue[] members)
    {
        // A cheap hash from each key's length, first and last character: "sc" alone gives 2 + 115
        // * 7 + 99 * 3 = 1104, slot 80. Different key lists can meet in a slot, so Has compares
        // the keys themselves.
        var hash = 0;
        foreach (var name in names)
            hash = hash * 31 + (name.Length == 0 ? 0 : name.Length + name[0] * 7 + name[^1] * 3);
        ref var recent = ref recentShapes[hash & (recentShapes.Length - 1)];
        if (recent is not null && recent.Has(names))
            return new JsonValue(recent, members);

        // The first object with a given key list gets a map and leaves a shape for those that
        // follow. When a key comes twice the last value wins; the map is then smaller than the
        // list and no shape is stored, so the keys of a shape are distinct.
        var map = new Dictionary<string, JsonValue>(names.Length);
        for (var slot = 0; slot < names.Length; slot++)
            map[names[slot]] = members[slot];
        if (map.Count == names.Length && map.Count <= MaxSharedKeys)
            recent = new JsonShape(JsonKind.Object, names.ToArray());
        return new JsonValue(map);
    }

    [MethodImpl(Hot)]
    private JsonValue ParseArray()
    {
        Enter();
        var first = values.Count;
        // '}' and ':' must fail here: ParseValue would return a null value without moving on, and
        // the loop would never end.
        while (NextItem(']'))
            values.Add(json[index] is '}' or ':' ? throw NoToken() : ParseValue());
        return new JsonValue(JsonShape.Of(JsonKind.Array), Leave(values.Count - first));
    }

    private void Enter()
    {
        if (++depth > MaxDepth)
            throw new FormatException($"Nested deeper than {MaxDepth} at index {index}");
        index++;
    }

    [MethodImpl(Hot)]
    private JsonValue[] Leave(int count)
    {
        depth--;
        // Copied before the list is cut, since cutting clears the slots.
        var own = CollectionsMarshal.AsSpan(values)[^count..].ToArray();
        CollectionsMarshal.SetCount(values, values.Count - count);
        return own;
    }

    [MethodImpl(Hot)]
    private bool NextItem(char closing)
    {
        // Commas are skipped, not required: [1,,2], [1,2,] and [1 2] all give two elements.
        while (LookAhead() == ',')
            index++;
        if (json[index] != closing)
            return true;
        index++;
        return false;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private char LookAhead()
    {
        for (; index < json.Length; index++)
        {
            if (json[index] is not (' ' or '\t' or '\n' or '\r'))
                return json[index];
        }
        throw new FormatException("Reached end of string unexpectedly");
    }

    [MethodImpl(Hot)]
    private char SkipToken()
    {
        var first = LookAhead();
        if (first is '"' or ':' or '{' or '}' or '[' or ']' or ',' or (>= '0' and <= '9') or '-' or '+' or '.')
            index++;
        else
            ParseWord();
        return first;
    }

    private JsonValue ParseWord()
    {
        if (Skip("true"))
            return true;
        if (Skip("false"))
            return false;
        return Skip("null") ? JsonValue.Absent : throw NoToken();
    }

    private bool Skip(string word)
    {
        var found = json.AsSpan(index).StartsWith(word);
        index += found ? word.Length : 0;
        return found;
    }

    // The same few keys come thousands of times; they share one string.
    [MethodImpl(Hot)]
    private string ParseKey()
    {
        // The index stays put until the closing quote is found, so that a key with a backslash, or
        // without an end, can be read again from its start by ParseString.
        var end = index;
        var hash = 0;
        for (; end < json.Length && json[end] is not ('"' or '\\'); end++)
            hash = hash * 31 + json[end];
        if (end == json.Length || json[end] == '\\')
            return ParseString();

        var key = json.AsSpan(index..end);
        ref var recent = ref recentKeys[hash & (recentKeys.Length - 1)];
        index = end + 1;
        return recent is not null && key.SequenceEqual(recent) ? recent : recent = key.ToString();
    }

    [MethodImpl(Hot)]
    private string ParseString()
    {
        if (unescaped.Length > 0)
            unescaped.Clear();
        while (true)
        {
            var length = json.AsSpan(index).IndexOfAny('"', '\\');
            // The second test refuses a backslash as the very last character, so the letter after
            // it can be read below without a check.
            if (length < 0 || (json[index + length] == '\\' && index + length + 1 == json.Length))
                throw new FormatException("Unexpectedly reached end of string");
            var run = json.AsSpan(index, length);
            index += length + 1;
            if (json[index - 1] == '"')
                return unescaped.Length == 0 ? run.ToString() : unescaped.Append(run).ToString();
            unescaped.Append(run);
            ParseEscape(json[index++]);
        }
    }

    private void ParseEscape(char letter)
    {
        if (letter is '"' or '\\' or 'b' or 'f' or 'n' or 'r' or 't')
            unescaped.Append('\\').Append(letter);
        else if (letter == '/')
            unescaped.Append(letter);
        else if (letter == 'u' && json.Length - index >= 4)
            ParseUnicode();
    }

    private void ParseUnicode()
    {
        var code = 0;
        foreach (var digit in json.AsSpan(index, 4))
            code = code * 16 + Math.Max(0, "0123456789abcdef".IndexOf(char.ToLowerInvariant(digit)));
        index += 4;
        // A lone backslash in stored text would swallow the character after it.
        unescaped.Append((char)code, code == '\\' ? 2 : 1);
    }

    [MethodImpl(Hot)]
    private JsonValue ParseNumber()
    {
        var start = index;
        var (value, negative, fractional) = (0L, false, false);
        for (; index < json.Length; index++)
        {
            var character = json[index];
            // Digits beyond the range of a long wrap around without failing. Wrapping also lets
            // the smallest long be read, whose digits alone do not fit.
            if (char.IsAsciiDigit(character))
                value = unchecked(value * 10 + (character - '0'));
            else if (character is '-' or '+')
                negative = character == '-';
            else if (character is '.' or 'e' or 'E')
                fractional = true;
            else
                break;
        }
        // A point or exponent makes the whole run a double, even when its value is whole: 1e3 is
        // the Double 1000.
        if (fractional)
            return double.Parse(json.AsSpan(start..index), NumberStyles.Float, CultureInfo.InvariantCulture);
        value = negative ? unchecked(-value) : value;
        return value >= 0 && value < SmallIntegers.Length ? SmallIntegers[value] : value;
    }

    private FormatException NoToken() => new($"{json[index]} Could not find token at index {index}");
}
