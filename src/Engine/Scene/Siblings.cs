using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>The living children of one parent. Readers get a snapshot, so the tree may change while they walk it.</summary>
internal sealed class Siblings
{
    private readonly List<SceneObject> list = [];
    private SceneObject[]? snapshot;

    public SceneObject[] Now => snapshot ??= [.. list];

    /// <summary>For a walk that changes nothing: it needs no snapshot.</summary>
    public ReadOnlySpan<SceneObject> Live => CollectionsMarshal.AsSpan(list);

    public int IndexOf(SceneObject o) => list.IndexOf(o);

    public void Insert(SceneObject o, int index = int.MaxValue)
    {
        list.Insert(Math.Clamp(index, 0, list.Count), o);
        Changed();
    }

    public void Remove(SceneObject o)
    {
        list.Remove(o);
        Changed();
    }

    private void Changed()
    {
        snapshot = null;
        SceneObject.TreeChanged();
    }
}
