namespace Sixways.Game.Data;

/// <summary>The pool of all that a battle shows, by template path.</summary>
public static class EntityMgr
{
    private const int KeptPerPath = 20;

    private static readonly Dictionary<string, Shelf> Shelves = [];

    static EntityMgr() => RunState.OnReset(Shelves.Clear);

    /// <summary>An active object. A used one keeps the parent, place and scale that it was given back with.</summary>
    public static SceneObject? LoadEntity(string path)
    {
        var entity = Shelves.GetValueOrDefault(path)?.Take() ?? LoadObj(path);
        if (entity is null)
            WQDebug.LogError($"Model {path} cannot be loaded.");
        entity?.Active = true;
        return entity;
    }

    /// <summary>Hides and keeps the object. Without an <paramref name="id"/>, what goes beyond twenty of a path is destroyed.</summary>
    public static void ReclaimObject(string path, SceneObject? entity, int id = 0)
    {
        if (!entity.Alive())
            return;
        if (!Shelves.TryGetValue(path, out var shelf))
            Shelves[path] = shelf = new Shelf();
        if (id != 0 || shelf.Count < KeptPerPath || shelf.Holds(entity!))
        {
            shelf.Put(entity!);
            return;
        }
        entity!.Active = false;
        PveResources.AsyncOnDestroy(entity);
    }

    public static SceneObject? LoadObj(string path) => PveResources.Load(path)?.Create();

    /// <summary>A pooled effect at the parent's origin, drawn at a place of the interface if one is given.</summary>
    public static SceneObject? LoadEffect(string path, SceneObject parent, Place? place = null, bool shown = true)
    {
        if (LoadEntity(path) is not { } effect)
            return null;
        effect.Place = place;
        effect.SetParent(parent);
        effect.Transform.LocalPosition = default;
        effect.Active = shown;
        return effect;
    }

    public static void ClearCacheEntities()
    {
        foreach (var shelf in Shelves.Values)
        {
            while (shelf.Take() is { } entity)
                entity.Destroy();
        }
        Shelves.Clear();
    }

    public static void DestroyEntity(SceneObject? entity, float delay = 0)
    {
        if (delay > 0)
            entity?.Destroy(delay);
        else
            entity?.Destroy();
    }
}
