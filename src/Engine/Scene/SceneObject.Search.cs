namespace Sixways.Engine;

// Searches begin with the object itself and go depth first. Destroyed objects are taken out of the tree, so they are not found; but a
// destroyed branch still finds its own parts, to tidy up.
public sealed partial class SceneObject
{
    public T? Get<T>() where T : class
    {
        foreach (var component in Components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    public Component? Get(Type type) => Array.Find(Components, type.IsInstanceOfType);

    /// <summary>The component of this object or of its nearest parent that has one.</summary>
    public T? Above<T>() where T : class => Get<T>() ?? Parent?.Above<T>();

    /// <summary>The first such component in the branch; children that are switched off count only with <paramref name="hidden"/>.</summary>
    public T? Below<T>(bool hidden = false) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in LiveChildren)
        {
            if ((hidden || child.Active) && child.Below<T>(hidden) is { } found)
                return found;
        }
        return null;
    }

    public IReadOnlyList<T> All<T>(bool hidden = false) where T : class
    {
        List<T> found = [];
        Collect(found, hidden);
        return found;
    }

    /// <summary>The direct child of that name, hidden or not.</summary>
    public SceneObject? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in LiveChildren)
        {
            if (name.SequenceEqual(child.Name))
                return child;
        }
        return null;
    }

    /// <summary>Follows "a/b": each part is a direct child of that name, else the first below.</summary>
    public SceneObject? Find(string path)
    {
        var found = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            if (path.AsSpan(part) is { IsEmpty: false } name)
                found = found?.Child(name) ?? found?.Descendant(name);
        }
        return found;
    }

    /// <summary>True for the branch's top and for all below it.</summary>
    public bool IsWithin(SceneObject branch) => this == branch || (Parent?.IsWithin(branch) ?? false);

    private SceneObject? Descendant(ReadOnlySpan<char> name)
    {
        foreach (var child in LiveChildren)
        {
            if ((name.SequenceEqual(child.Name) ? child : child.Descendant(name)) is { } found)
                return found;
        }
        return null;
    }

    private void Collect<T>(List<T> found, bool hidden)
    {
        foreach (var component in Components)
        {
            if (component is T match)
                found.Add(match);
        }
        foreach (var child in LiveChildren)
        {
            if (hidden || child.Active)
                child.Collect(found, hidden);
        }
    }
}
