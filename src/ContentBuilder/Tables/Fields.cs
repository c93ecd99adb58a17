/*
 * Moves text between the cells of a sheet and the fields of a protobuf message, finding each field
 * by descriptor. A write follows its dotted path one name at a time with Step, then fills the last
 * field according to its kind: map, list or single value. Parse turns the text into the field's
 * type, and for a message it calls Message, which splits the text and writes each part the same
 * way, so values nest. Reads flatten lists and maps along the path, and Show turns values back
 * into text. Text that doesn't fit raises a SourceProblem.
 */
using System.Collections;
using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Writes cells into the fields of a row and reads fields back, by the schema's names. A dot leads into a message.</summary>
internal static class Fields
{
    /// <summary>
    /// Looks only at the name before the first dot; Step checks the names below it when the path is
    /// written or read.
    /// </summary>
    public static bool Exists(MessageDescriptor message, string path) => message.FindFieldByName(path.Split('.')[0]) != null;

    public static void Write(IMessage row, string path, string cell)
    {
        var (field, rest) = Step(row, path);
        if (rest == null)
        {
            Write(row, field, cell);
        }
        else if (field.IsRepeated || field.FieldType != FieldType.Message)
        {
            throw new SourceProblem($"{field.Name} has no fields to set");
        }
        else if (cell.Trim() != "")
        {
            // An unset message field reads as null, so it is made here and belongs to the row only
            // once SetValue has run. A blank cell doesn't get this far, which leaves an unset
            // message unset.
            var inner = (IMessage?)field.Accessor.GetValue(row) ?? New(field.MessageType);
            Write(inner, rest, cell);
            field.Accessor.SetValue(row, inner);
        }
    }

    /// <summary>Every value that the path leads to, through all lists on the way.</summary>
    public static IEnumerable<object> Read(IMessage row, string path)
    {
        var (field, rest) = Step(row, path);
        if (rest != null && field.FieldType != FieldType.Message)
            throw new SourceProblem($"{field.Name} has no fields");
        // The first name is checked at once, but deeper names only while the result is enumerated,
        // and not at all where a list on the way is empty.
        return rest == null ? Read(row, field) : Read(row, field).SelectMany(inner => Read((IMessage)inner, rest));
    }

    /// <summary>
    /// An unset message yields nothing, and a map yields its values without their keys.
    /// </summary>
    public static IEnumerable<object> Read(IMessage row, FieldDescriptor field) => field.Accessor.GetValue(row) switch
    {
        null => [],
        IDictionary map => map.Values.Cast<object>(),
        IList list => list.Cast<object>(),
        var single => [single],
    };

    /// <summary>A field as a formula sees a cell.</summary>
    public static object Cell(IMessage row, FieldDescriptor field) => field.IsRepeated
        ? Read(row, field).Select(Show).ToList()
        : Read(row, field).Select(Show).FirstOrDefault("");

    /// <summary>
    /// Enums and flags show as their numbers. A message shows its fields in number order, joined by
    /// colons, so fields of 2 and 14 give 2:14, a form that Message can read.
    /// </summary>
    public static string Show(object value) => value switch
    {
        Enum or bool => Show(Convert.ToInt32(value)),
        IMessage message => string.Join(':', message.Descriptor.Fields.InFieldNumberOrder().Select(field => Cell(message, field).Text())),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    public static IMessage New(MessageDescriptor message) => (IMessage)Activator.CreateInstance(message.ClrType)!;

    private static (FieldDescriptor Field, string? Below) Step(IMessage row, string path)
    {
        // Cuts at the first dot only: a.b.c gives a and b.c, and a path without a dot gives null
        // for the rest, which tells callers that it ends here.
        var names = path.Split('.', 2);
        var field = row.Descriptor.FindFieldByName(names[0]) ?? throw new SourceProblem($"{row.Descriptor.Name} has no field '{names[0]}'");
        return (field, names.ElementAtOrDefault(1));
    }

    /// <summary>
    /// A list is emptied first, so a second write replaces the first. A map keeps what it holds and
    /// replaces only equal keys, so an empty cell leaves it as it was, while an empty cell clears a
    /// list or a single field.
    /// </summary>
    private static void Write(IMessage row, FieldDescriptor field, string cell)
    {
        if (field.IsMap)
        {
            var map = (IDictionary)field.Accessor.GetValue(row);
            foreach (var pair in Entries(field, cell).Select(entry => entry.Split('=', 2)))
                map[Parse(field.MessageType.Fields[1], pair[0])] = Parse(field.MessageType.Fields[2], pair.ElementAtOrDefault(1) ?? "");
        }
        else if (field.IsRepeated)
        {
            var list = (IList)field.Accessor.GetValue(row);
            list.Clear();
            foreach (var entry in Entries(field, cell))
                list.Add(Parse(field, entry));
        }
        else if (cell == "")
        {
            field.Accessor.Clear(row);
        }
        else
        {
            field.Accessor.SetValue(row, Parse(field, cell));
        }
    }

    /// <summary>Names may hold blanks, so a list with texts in it is separated by semicolons.</summary>
    private static IEnumerable<string> Entries(FieldDescriptor field, string cell)
    {
        // For a message, its direct fields decide; a map counts as a message of key and value
        // here, so text in either calls for semicolons.
        var holdsText = field.FieldType == FieldType.String
            || (field.FieldType == FieldType.Message && field.MessageType.Fields.InFieldNumberOrder().Any(IsText));
        return Split(cell, at => cell[at] == (holdsText ? ';' : ' ')).Where(entry => entry != "");

        static bool IsText(FieldDescriptor inner) => inner.FieldType == FieldType.String;
    }

    private static object Parse(FieldDescriptor field, string text) => field.FieldType switch
    {
        FieldType.String => text,
        FieldType.Int32 => (int)Whole(field, text, int.MaxValue),
        FieldType.Int64 => Whole(field, text, long.MaxValue),
        FieldType.Float => (float)text.Number(),
        FieldType.Double => text.Number(),
        FieldType.Bool => text is "0" or "1" ? text == "1" : throw new SourceProblem($"{field.Name} is 0 or 1, not '{text}'"),
        FieldType.Enum => Enum.ToObject(field.EnumType.ClrType, Enumerator(field, text).Number),
        FieldType.Message => Message(field.MessageType, text),
        _ => throw new SourceProblem($"{field.Name} has a type that sheets cannot fill"),
    };

    /// <summary>
    /// The limit holds on both sides, so the cast to int in Parse can't overflow; the lowest int
    /// and the lowest long are refused as well.
    /// </summary>
    private static long Whole(FieldDescriptor field, string text, long limit) =>
        long.TryParse(text, out var number) && number >= -limit && number <= limit
            ? number
            : throw new SourceProblem($"{field.Name} needs a whole number, not '{text}'");

    private static EnumValueDescriptor Enumerator(FieldDescriptor field, string text) =>
        (int.TryParse(text, out var number) ? field.EnumType.FindValueByNumber(number) : field.EnumType.FindValueByName(text))
        ?? throw new SourceProblem($"'{text}' is no {field.EnumType.Name}");

    /// <summary>The fields in their order, as in 2:14, 10001x400 or 3,0,-1.5; an inner list stands in brackets.</summary>
    private static IMessage Message(MessageDescriptor type, string text)
    {
        var fields = type.Fields.InFieldNumberOrder();
        // An x separates only before a digit and after a character no higher than '9': 10001x400
        // is cut at index 5, box2 is not cut.
        var parts = Split(text, at => text[at] is ':' or ',' || (at > 0 && text.AsSpan(at - 1) is [<= '9', 'x', >= '0' and <= '9', ..]));
        if (parts.Count > fields.Count)
            throw new SourceProblem($"'{text}' has more parts than a {type.Name} has fields");
        var message = New(type);
        // Zip stops at the shorter side, so fields without a part keep their defaults. In 5:[1 2],
        // the second part loses its brackets and 1 2 reaches the list field as its cell.
        foreach (var (field, part) in fields.Zip(parts))
            Write(message, field, part is ['[', .. var inner, ']'] ? inner : part);
        return message;
    }

    private static List<string> Split(string text, Func<int, bool> isMark)
    {
        var parts = new List<string>();
        var (start, depth) = (0, 0);
        // Runs one step past the end so that the last part is added too; an empty text thus gives
        // one empty part. Marks count only at depth 0: 5:[1:2]:3 gives 5, [1:2] and 3.
        for (var at = 0; at <= text.Length; at++)
        {
            if (at == text.Length || (depth == 0 && isMark(at)))
            {
                parts.Add(text[start..at].Trim());
                start = at + 1;
            }
            else if (text[at] is '[' or ']')
            {
                depth += text[at] == '[' ? 1 : -1;
            }
        }
        return parts;
    }
}
