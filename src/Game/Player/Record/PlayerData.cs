using System.Reflection;

namespace Sixways.Game.Player;

/// <summary>Hands the login data and each update to the features that read them. One that fails stops no other.</summary>
internal static class PlayerData
{
    private static readonly Reader[] Readers =
        Sorted([.. Catalogue.Marked<ReadsAttribute>().Select(found => new Reader(found.Method, found.Mark))]);

    private static readonly (string Name, Action<JsonValue> Call)[] Greeters =
    [
        .. Catalogue.Marked<OnLoginAttribute>().OrderBy(found => found.Mark.Order)
            .Select(found => (NameOf(found.Method), NetHandlers.Bind(found.Method))),
    ];

    public static void HandOutLogin(JsonValue data)
    {
        HandOut(data);
        foreach (var (name, call) in Greeters)
            Guarded(name, call, data);
    }

    /// <summary>An update holds only what has changed.</summary>
    public static void HandOut(JsonValue data)
    {
        foreach (var reader in Readers)
        {
            if (reader.PartOf(data) is { } part)
                Guarded(reader.Name, reader.Call, part);
        }
    }

    /// <summary>Runs a reader; what it throws is logged under this name and goes no further.</summary>
    public static void Guarded(string name, Action<JsonValue> reader, JsonValue value)
    {
        try
        {
            reader(value);
        }
        catch (Exception failure)
        {
            WQDebug.LogException(failure, $"[PlayerData] {name} failed");
        }
    }

    private static string NameOf(MethodInfo method) => $"{method.DeclaringType!.Name}.{method.Name}";

    private static Reader[] Sorted(Reader[] readers)
    {
        return [.. readers.OrderBy(PlaceOf)];

        int PlaceOf(Reader reader) =>
            reader.Mark.After is { } first ? 1 + readers.Where(other => other.Mark.Sections.Contains(first)).Max(PlaceOf) : 0;
    }

    private sealed class Reader(MethodInfo method, ReadsAttribute mark)
    {
        public string Name { get; } = NameOf(method);

        public ReadsAttribute Mark => mark;

        public Action<JsonValue> Call { get; } = NetHandlers.Bind(method);

        /// <summary>What the reader gets of a document; null when there is nothing for it.</summary>
        public JsonValue? PartOf(JsonValue data)
        {
            var present = mark.Sections.Where(section => !data[section].IsNull()).ToList();
            return present.Count == 0 ? null
                : mark.Sections.Count == 1 ? data[present[0]]
                : JsonValue.GetJsonByDictionary(present.Select(section => KeyValuePair.Create(section, data[section])));
        }
    }
}
