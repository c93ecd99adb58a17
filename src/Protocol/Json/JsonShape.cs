using System.Runtime.CompilerServices;

namespace Sixways.Protocol;

/// <summary>What nodes have in common: their kind and, for the objects that were read with the same keys, those keys.</summary>
internal sealed class JsonShape(JsonKind kind, string[] keys)
{
    private static readonly JsonShape[] Plain = [.. Enum.GetValues<JsonKind>().Select(kind => new JsonShape(kind, []))];

    public JsonKind Kind => kind;

    public string[] Keys => keys;

    public static JsonShape Of(JsonKind kind) => Plain[(int)kind];

    /// <summary>Whether these are its keys, in its order.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Has(ReadOnlySpan<string> names)
    {
        var same = names.Length == keys.Length;
        for (var slot = 0; same && slot < names.Length; slot++)
            same = names[slot] == keys[slot];
        return same;
    }
}
