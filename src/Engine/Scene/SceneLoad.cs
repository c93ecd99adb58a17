namespace Sixways.Engine;

/// <summary>A change of scene that was asked for.</summary>
public sealed class SceneLoad : IPending
{
    private const float LoadedShare = 0.9f;

    private readonly AssetLoad[] loads = [];
    private int? endFrame;

    internal SceneLoad(string name, bool preload)
    {
        Name = name;
        Template = Resources.Load<Template>($"scenes/{name}");
        if (preload)
            loads = [new AssetLoad<Asset>(Template), .. (Template?.Plan.Assets ?? []).Select(asset => new AssetLoad<Asset>(asset))];
    }

    /// <summary>Up to 0.9 while assets load, 1 when the scene has changed.</summary>
    public float Progress => endFrame != null ? 1 : LoadedShare * loads.Count(load => load.Done) / Math.Max(loads.Length, 1);

    /// <summary>True from the frame after the change, and also when the scene is missing or another was asked for.</summary>
    public bool Done => Clock.Frame > endFrame;

    internal string Name { get; }
    internal Template? Template { get; }
    internal bool Ready => Array.TrueForAll(loads, load => load.Done);

    internal void End() => endFrame = Clock.Frame;
}
