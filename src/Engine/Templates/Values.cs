/*
 * Turns attribute text into typed values by trying one kind of reading after another. Read settles
 * strings, nullables, collections and assets itself, and hands other types to ReadPlain, ReadNamed
 * and ParseByType in turn. Null from one of these passes the text on to the next, while an
 * exception ends the search. Collections and tuples come back to Read for their parts, so the same
 * rules hold inside them.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Sixways.Engine;

/// <summary>Reads the text of an attribute as a value of some type; what can't be read throws a <see cref="FormatException"/>.</summary>
internal static class Values
{
    /// <summary>
    /// Ignoring case lets "ivory" find Ivory; the lookup of Parse uses the same flags.
    /// </summary>
    private const BindingFlags Constants = BindingFlags.Static | BindingFlags.Public | BindingFlags.IgnoreCase;

    public static T Read<T>(string text) => (T)Read(typeof(T), text)!;

    public static object? Read(Type type, string text)
    {
        if (type == typeof(string))
            return text;
        // Empty text is null only for nullable types and assets; a plain int refuses it.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return text == "" ? null : Read(inner, text);
        // Parts are read outside the try below, so the message names the bad part alone: "1,x" as
        // float[] complains of 'x'.
        if (Members.ItemType(type) is { } item)
            return Collect(type, [.. Split(text).Select(part => Read(item, part))]);
        // This also stands outside the try, which would replace the message about the missing
        // asset with the general one.
        if (type.IsAssignableTo(typeof(Asset)))
            return text == "" ? null : Templates.Load(type, text) ?? throw new FormatException($"there is no {type.Name} '{text}'");
        try
        {
            return ReadPlain(type, text) ?? ReadNamed(type, text) ?? ParseByType(type, text);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException or TargetInvocationException)
        {
            // An enum's message lists its names, so the writer of the template sees the choices.
            var choice = type.IsEnum ? $" ({string.Join(", ", Enum.GetNames(type))})" : "";
            throw new FormatException($"'{text}' is no {type.Name}{choice}");
        }
    }

    /// <summary>
    /// Empty text gives no parts, where string.Split would give one empty part. Gaps stay: "1,,2"
    /// has three parts, and the middle one fails as a number.
    /// </summary>
    public static string[] Split(string text) => text == "" ? [] : text.Split(',', StringSplitOptions.TrimEntries);

    public static float[] Numbers(string text) => [.. Split(text).Select(part => float.Parse(part, CultureInfo.InvariantCulture))];

    /// <summary>One number scales evenly; two leave z at 1.</summary>
    public static Vector3 Scale(string text) => Read<float[]>(text) switch
    {
        [var all] => new(all),
        [var x, var y] => new(x, y, 1),
        _ => Read<Vector3>(text),
    };

    /// <summary>A new array or list of the given type.</summary>
    public static IList Collect(Type type, object?[] items)
    {
        // The array has the item type itself, not object, so that it can be assigned to a typed
        // field or passed to a list's constructor.
        var array = Array.CreateInstance(Members.ItemType(type)!, items.Length);
        for (var i = 0; i < items.Length; i++)
            array.SetValue(items[i], i);
        return type.IsArray ? array : (IList)Activator.CreateInstance(type, array)!;
    }

    /// <summary>
    /// Null means that the type or the text is not for this method; an exception means that the
    /// text is wrong.
    /// </summary>
    private static object? ReadPlain(Type type, string text)
    {
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out var choice) ? choice : throw new FormatException();
        if (type.IsPrimitive)
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        // No exception here, because the text may still be a palette name.
        if (type == typeof(Colour))
            return Colour.TryParse(text, out var colour) ? colour : null;
        // Each part is read as its own element's type: "1.5, 2" fits (float, int). Another number
        // of parts falls through and ends in ParseByType.
        if (type.IsAssignableTo(typeof(ITuple)) && Split(text) is var parts && parts.Length == type.GenericTypeArguments.Length)
            return Activator.CreateInstance(type, [.. type.GenericTypeArguments.Zip(parts, Read)]);
        if (type != typeof(Vector2) && type != typeof(Vector3) && type != typeof(Vector4) && type != typeof(Box))
            return null;
        // The count alone doesn't decide, as four numbers may be a Vector4 or a Box. Two numbers
        // give a Vector3 with z at 0, unlike in Scale.
        return Numbers(text) switch
        {
            [var x, var y] when type == typeof(Vector2) => new Vector2(x, y),
            [var x, var y] when type == typeof(Vector3) => new Vector3(x, y, 0),
            [var x, var y, var z] when type == typeof(Vector3) => new Vector3(x, y, z),
            [var x, var y, var z, var w] when type == typeof(Vector4) => new Vector4(x, y, z, w),
            [var x, var y, var width, var height] when type == typeof(Box) => new Box(x, y, width, height),
            _ => throw new FormatException(),
        };
    }

    /// <summary>A constant of the type itself or, for colours, of the palette: "Ivory", "Gold.Light".</summary>
    private static object? ReadNamed(Type type, string text)
    {
        Type?[] homes = [type == typeof(Colour) ? typeof(Palette) : null, type];
        var names = text.Split('.');
        // "Gold.Light" takes the constant Gold, then its property Light. A result of another type
        // is passed over and the next home is tried.
        return homes.OfType<Type>()
            .Select(home => names.Skip(1).Aggregate(Constant(home, names[0]), (of, name) => Part(of, name)))
            .FirstOrDefault(type.IsInstanceOfType);
    }

    private static object? Constant(Type home, string name) =>
        home.GetField(name, Constants)?.GetValue(null) ?? home.GetProperty(name, Constants)?.GetValue(null);

    private static object? Part(object? whole, string name) =>
        whole?.GetType().GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase)?.GetValue(whole);

    /// <summary>
    /// The last resort, so a missing Parse is a format error. What Parse itself throws arrives
    /// wrapped in a TargetInvocationException, which Read catches.
    /// </summary>
    private static object? ParseByType(Type type, string text) =>
        (type.GetMethod("Parse", Constants, [typeof(string)]) ?? throw new FormatException()).Invoke(null, [text]);
}
