namespace Sixways.Protocol;

/// <summary>What nodes have in common: their kind and, for the objects that were read with the same keys, those keys.</summary>
internal sealed class JsonShape(JsonKind kind, string[] keys)
{
    private static readonly JsonShape[] Plain = [.. Enum.GetValues<JsonKind>().Select(kind => new JsonShape(kind, []))];

    public JsonKind Kind => kind;

    public string[] Keys => keys;

    public static JsonShape Of(JsonKind kind) => Plain[(int)kind];
}
