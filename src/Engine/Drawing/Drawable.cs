namespace Sixways.Engine;

/// <summary>What cameras draw apart from widgets: meshes, figures, lines, particles, maps.</summary>
public abstract class Drawable : Component
{
    private static readonly PerApplication<List<Drawable>> Switched = new(() => []);

    /// <summary>Those that are switched on, oldest first. Those that were destroyed in this frame are still included.</summary>
    internal static List<Drawable> Active => Switched.Value;

    internal bool IsSeenBy(Camera camera) => ActiveAndEnabled && Object.Layer is not Layers.UI and var layer && camera.Sees(layer);

    protected override void OnActivated() => Active.AddByAge(this);

    protected override void OnDeactivated() => Active.RemoveByAge(this);
}
