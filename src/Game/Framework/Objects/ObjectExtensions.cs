namespace Sixways.Game.Framework;

/// <summary>Get-or-add of components, and what is done to a whole branch.</summary>
public static class ObjectExtensions
{
    public static T GetOrAddComponent<T>(this Component child, bool set_enable = false) where T : Component, new()
    {
        var component = child.Object.GetOrAdd<T>();
        component.Enabled |= set_enable;
        return component;
    }

    /// <summary>The component is switched on.</summary>
    public static T GetOrAddComponent<T>(this SceneObject go) where T : Component, new() => go.GetOrAdd<T>().GetOrAddComponent<T>(true);

    /// <summary>Visits the object, then its children, depth first.</summary>
    public static void walk(this SceneObject o, Action<SceneObject> f)
    {
        f(o);
        foreach (var child in o.Children)
            child.walk(f);
    }

    /// <summary>Figures stand in the dark, or come back into the light.</summary>
    public static void Shade(this SceneObject figures, bool isDark)
    {
        foreach (var painted in figures.All<Renderer>())
            painted.Tint = isDark ? Palette.Dusk : Colour.White;
    }
}
