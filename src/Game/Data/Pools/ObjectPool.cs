using System.Diagnostics.CodeAnalysis;

namespace Sixways.Game.Data;

/// <summary>Gives out the copies of one row for a list, and takes them back before the list is filled again.</summary>
public sealed class ObjectPool
{
    private readonly Shelf free = new();
    private readonly List<SceneObject> givenOut = [];
    private readonly Func<SceneObject, SceneObject?> makeUnder;

    private ObjectPool(Func<SceneObject, SceneObject?> makeUnder) => this.makeUnder = makeUnder;

    /// <summary>A pool of the template with this short name; null for an empty name.</summary>
    public static ObjectPool? Create(string? prefabPath) =>
        string.IsNullOrEmpty(prefabPath) ? null : new(parent => ResourceManager.Instance.Load(prefabPath)?.Create(parent));

    /// <summary>A pool of copies of this object, which is hidden from the first copy on.</summary>
    [return: NotNullIfNotNull(nameof(prefabGo))]
    public static ObjectPool? Create(SceneObject? prefabGo) => prefabGo is null ? null : new(parent => CopyOf(prefabGo, parent));

    public int ActiveCount() => givenOut.Count;

    /// <summary>A copy at the parent's origin, as its last child; null when the template is missing.</summary>
    public SceneObject? GetItem(SceneObject parent, bool isActive = true)
    {
        if ((free.Take() ?? makeUnder(parent)) is not { } item)
            return null;
        givenOut.Add(item);
        item.SetParent(parent, Keep.Local);
        item.Transform.Index = parent.Children.Count - 1;
        item.Transform.LocalRotation = Quaternion.Identity;
        WQUtility.NormalizeTransform(item.Transform);
        item.Active = isActive;
        return item;
    }

    /// <summary>Takes all copies back, under another parent if one is given. They come out again in the same order.</summary>
    public void RecycleItems(SceneObject? parent = null)
    {
        for (var place = 0; place < givenOut.Count; place++)
        {
            free.Put(givenOut[place]);
            if (parent is not null)
                WQUtility.SetParent(givenOut[place], parent);
        }
        givenOut.Clear();
    }

    public void RecycleItem(SceneObject item)
    {
        if (givenOut.Remove(item))
            free.Put(item);
    }

    private static SceneObject? CopyOf(SceneObject original, SceneObject parent)
    {
        if (!original.Alive())
            return null;
        original.Active = true;
        var copy = original.Copy(parent);
        original.Active = false;
        return copy;
    }
}
