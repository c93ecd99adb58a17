namespace Sixways.Game.Data;

/// <summary>Pools of template copies by path, without a limit: the hit numbers and bars of a replay.</summary>
public static class PoolsManager
{
    private static readonly Dictionary<string, Shelf> Shelves = [];

    static PoolsManager() => RunState.OnReset(Clear);

    /// <summary>An active copy, which the caller places; null when there is no such template.</summary>
    public static SceneObject? createPrefabName(string prefabName)
    {
        if (!Shelves.TryGetValue(prefabName, out var shelf))
            Shelves[prefabName] = shelf = new Shelf();
        var copy = shelf.Take() ?? LoadObject<Template>(prefabName)?.Create();
        copy?.Active = true;
        return copy;
    }

    /// <summary>False, and nothing happens, when no copy of that path was ever asked for.</summary>
    public static bool reclaimObject(string prefabName, SceneObject go)
    {
        var shelf = Shelves.GetValueOrDefault(prefabName);
        shelf?.Put(go);
        return shelf is not null;
    }

    public static T? LoadObject<T>(string objectName) where T : class => Resources.Load<T>(objectName);

    /// <summary>Forgets the copies; they go with their scene.</summary>
    public static void Clear() => Shelves.Clear();
}
