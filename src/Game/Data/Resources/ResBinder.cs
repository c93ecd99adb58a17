using System.Collections.ObjectModel;

namespace Sixways.Game.Data;

/// <summary>The paths of content/lists/resources.tsv by their short names: the last part of the path, in any letter case.</summary>
public static partial class ResBinder
{
    public static ReadOnlyDictionary<string, string> m_mapData { get; } =
        Paths().ToDictionary(path => path[(path.LastIndexOf('/') + 1)..].ToLowerInvariant(), StringComparer.OrdinalIgnoreCase).AsReadOnly();
}

/// <summary>Turns a short name into the path of a packaged asset.</summary>
public static class ResBinderManage
{
    /// <summary>Null for a name that is not bound.</summary>
    public static string? GetResBinderManage(string? name) => name is null ? null : ResBinder.m_mapData.GetValueOrDefault(name);
}
