namespace Sixways.Engine;

/// <summary>Changes between scenes: templates whose children become the top of the tree.</summary>
public static class Scenes
{
    private static readonly PerApplication<string> Name = new(() => "");
    private static readonly PerApplication<SceneLoad?> Asked = new(() => null);

    public static string Current => Name.Value;

    /// <summary>Changes at the end of this frame.</summary>
    public static void Load(string name) => Ask(new(name, preload: false));

    /// <summary>Loads the scene's assets over several frames, then changes.</summary>
    public static SceneLoad Begin(string name) => Ask(new(name, preload: true));

    /// <summary>The first such component anywhere, on an active object unless <paramref name="hidden"/> ones count.</summary>
    public static T? Find<T>(bool hidden = false) where T : class =>
        SceneObject.Tops.Where(top => hidden || top.Active).Select(top => top.Below<T>(hidden)).FirstOrDefault(found => found != null);

    /// <summary>Follows a path that begins at any object of that name.</summary>
    public static SceneObject? Find(string path)
    {
        var parts = path.Split('/', 2, StringSplitOptions.RemoveEmptyEntries);
        if (parts is [])
            return null;
        var first = SceneObject.Tops.FirstOrDefault(top => top.Name == parts[0])
            ?? SceneObject.Tops.Select(top => top.Find(parts[0])).FirstOrDefault(found => found != null);
        return parts.Length == 1 ? first : first?.Find(parts[1]);
    }

    internal static void ChangeIfAsked()
    {
        if (Asked.Value is not { Ready: true } load)
            return;
        Asked.Value = null;
        load.End();
        if (load.Template == null)
            Log.Error($"There is no scene '{load.Name}'.");
        else
            Change(load.Name, load.Template);
    }

    private static SceneLoad Ask(SceneLoad load)
    {
        Asked.Value?.End();
        return Asked.Value = load;
    }

    private static void Change(string name, Template template)
    {
        var world = World.Current;
        foreach (var top in world.Tops.Now.Where(top => !top.SurvivesScenes))
            top.Destroy();
        world.Depart();
        Resources.DropUnused();
        Name.Value = name;
        Clock.Scale = 1;
        world.SceneTime = template.Plan.Time;
        var tops = template.Plan.Build(name, null, asScene: true);
        // The root is kept only if it has components.
        if (tops[0].Components is [])
            tops[0].DestroyNow();
        SceneObject.Release(tops);
    }
}
