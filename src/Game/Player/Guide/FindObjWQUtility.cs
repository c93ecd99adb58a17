namespace Sixways.Game.Player;

/// <summary>Finds a control by its path, "screen/child/grandchild", and taps it for the player.</summary>
public static class FindObjWQUtility
{
    /// <param name="isCreate">A screen that is not open is opened, and every object on the way is shown.</param>
    public static SceneObject? Find(string path, bool isCreate = false)
    {
        var names = path.Split('/');
        var found = GetComponentObj(path) ?? (isCreate ? Open(names[0]) : null);
        foreach (var name in names.Skip(1).Where(name => name != ""))
        {
            found = FindChild(found, name);
            if (isCreate)
                found?.Active = true;
        }
        return found;
    }

    public static SceneObject? FindChild(SceneObject? parent, string name) =>
        parent?.Child(name) ?? (parent?.Name == name ? parent : parent?.Find(name));

    /// <summary>The screen at the head of a path.</summary>
    public static SceneObject? GetComponentObj(string path) =>
        Anchor.Children.FirstOrDefault(screen => UIManager.NameOf(screen) == path.Split('/')[0]);

    public static void TriggerEvent(SceneObject? control, string? data = null) => Interface.Click(control, data == "" ? null : data);

    /// <summary>The path that <see cref="Find"/> reads, with a slash at its end.</summary>
    public static string GetPath(SceneObject control) =>
        control.Parent == null ? "/" : (control.Parent == Anchor ? "" : GetPath(control.Parent).TrimStart('/')) + control.Name + "/";

    private static SceneObject Anchor => UIManager.GetInstance().GetUIAnchor();

    private static SceneObject? Open(string name)
    {
        var screen = ResourceManager.Instance.Load(name)?.Create(Anchor);
        screen?.Name = name;
        return screen;
    }
}
