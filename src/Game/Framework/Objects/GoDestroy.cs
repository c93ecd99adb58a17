/*
 * Holds callbacks in one delegate that runs when the component is destroyed.
 */
namespace Sixways.Game.Framework;

/// <summary>Calls back when its object is destroyed.</summary>
public sealed class GoDestroy : Component
{
    private SystemDelegate.VoidDelegate? callbacks;

    public static GoDestroy Create(SceneObject holder, SystemDelegate.VoidDelegate? destroyDel)
    {
        var watcher = holder.Add<GoDestroy>();
        watcher.Init(destroyDel);
        return watcher;
    }

    /// <summary>
    /// Adds to the callbacks already held instead of replacing them; null changes nothing.
    /// </summary>
    public void Init(SystemDelegate.VoidDelegate? initDel) => callbacks += initDel;

    protected override void OnDestroyed() => callbacks?.Invoke();
}
