namespace Sixways.Game.Data;

/// <summary>What battles load by full path, and ways to load, make and destroy many objects without a long frame.</summary>
public static class PveResources
{
    private static ResourcesHandler Handler => Lasting<ResourcesHandler>.Instance;

    /// <summary>The engine keeps what is loaded until the scene changes.</summary>
    public static Template? Load(string path) => Resources.Load<Template>(path);

    public static AssetLoad<T> LoadAsync<T>(string path) where T : class => Resources.Begin<T>(path);

    /// <summary>Loads a template in the background, one at a time.</summary>
    public static void Push(string? path)
    {
        if (!string.IsNullOrEmpty(path))
            Handler.Wanted.Enqueue(path);
    }

    /// <summary>Puts copies of a template into the entity pool, one a frame.</summary>
    public static void AsyncInstantiate(string path, int count)
    {
        for (var copy = 0; copy < count; copy++)
            Handler.Spares.Enqueue(path);
    }

    /// <summary>Destroys the object in one of the next frames, one object a frame.</summary>
    public static void AsyncOnDestroy(SceneObject doomed) => Handler.Doomed.Enqueue(doomed);

    /// <summary>Forgets what was to be loaded or made, and destroys what waited for that.</summary>
    public static void AssetClear()
    {
        Handler.Wanted.Clear();
        Handler.Spares.Clear();
        while (Handler.Doomed.TryDequeue(out var doomed))
            doomed.Destroy();
    }
}

/// <summary>Works off the queues of <see cref="PveResources"/>.</summary>
public sealed class ResourcesHandler : Component
{
    private AssetLoad? running;

    internal Queue<string> Wanted { get; } = [];

    internal Queue<string> Spares { get; } = [];

    internal Queue<SceneObject> Doomed { get; } = [];

    protected override void OnFrame()
    {
        if (running is not { Done: false } && Wanted.TryDequeue(out var wanted))
            running = PveResources.LoadAsync<Template>(wanted);
        if (Spares.TryDequeue(out var path) && EntityMgr.LoadObj(path) is { } spare)
        {
            spare.Name = path;
            EntityMgr.ReclaimObject(path, spare);
        }
        if (Doomed.TryDequeue(out var next))
            next.Destroy();
    }
}
