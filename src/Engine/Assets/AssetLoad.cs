namespace Sixways.Engine;

/// <summary>A load that ends in the hand-off of a later frame.</summary>
public abstract class AssetLoad : IPending
{
    private static readonly PerApplication<Inbox<AssetLoad>> Ready = new(() => new());
    private static readonly PerApplication<HashSet<AssetLoad>> Decoding = new(() =>
    {
        HashSet<AssetLoad> loads = [];
        Outside.Watch(() => loads.Count > 0);
        return loads;
    });

    private protected AssetLoad(Asset? asset)
    {
        var ready = Ready.Value;
        // Without a window nothing is decoded, and tests count on the very next frame.
        if (asset == null || !Application.HasWindow)
        {
            ready.Put(this);
            return;
        }
        Decoding.Value.Add(this);
        Task.Run(() =>
        {
            new Action(asset.Prepare).Call();
            ready.Put(this);
        });
    }

    public event Action? Finished;

    public bool Done { get; private set; }
    public float Progress => Done ? 1 : 0;

    [StageWork(Stage.HandOff, order: -2)]
    private static void HandOver()
    {
        while (Ready.Value.Take(out var load))
        {
            Decoding.Value.Remove(load);
            load.Done = true;
            load.Finished.Call();
        }
    }
}

/// <inheritdoc/>
public sealed class AssetLoad<T> : AssetLoad where T : class
{
    private readonly T? asset;

    internal AssetLoad(Asset? asset) : base(asset) => this.asset = asset as T;

    /// <summary>Null until it is done, and when the asset is missing.</summary>
    public T? Asset => Done ? asset : null;
}
