namespace Sixways.Game.Data;

/// <summary>What battles load by full path, and a way to destroy many objects without a long frame.</summary>
public static class PveResources
{
    public static Template? Load(string path) => Resources.Load<Template>(path);

    public static AssetLoad<T> LoadAsync<T>(string path) where T : class => Resources.Begin<T>(path);

    /// <summary>Destroys the object in one of the next frames, one object a frame.</summary>
    public static void AsyncOnDestroy(SceneObject doomed) => Lasting<ResourcesHandler>.Instance.Doomed.Enqueue(doomed);
}

/// <summary>Works off the objects that wait to be destroyed.</summary>
public sealed class ResourcesHandler : Component
{
    internal Queue<SceneObject> Doomed { get; } = [];

    protected override void OnFrame()
    {
        if (Doomed.TryDequeue(out var next))
            next.Destroy();
    }
}
