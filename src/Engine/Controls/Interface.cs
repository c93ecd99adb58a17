using System.Text.RegularExpressions;

namespace Sixways.Engine;

/// <summary>The root of all screens. Its world has (0, 0) in the middle of the screen, y up, and the screen's units.</summary>
public static partial class Interface
{
    private const float CameraReach = 30000;
    private const int CameraOrder = 10;

    public static Camera? Camera =>
        Engine.Camera.Active.Find(static camera => camera.ActiveAndEnabled && camera.Sees(Layers.UI) && camera.Place == null);

    /// <summary>The topmost object on layer UI that holds the camera.</summary>
    public static SceneObject? Root
    {
        get
        {
            var root = Camera?.Object;
            while (root?.Parent is { Layer: Layers.UI } parent)
                root = parent;
            return root;
        }
    }

    /// <summary>Where the pointer is in the interface's world.</summary>
    public static Vector2 PointerPoint => ToWorld(Pointer.Position);

    /// <summary>The root with its camera, made when there is none.</summary>
    public static SceneObject EnsureRoot()
    {
        if (Root is { } existing)
            return existing;
        var root = SceneObject.Create(nameof(Interface));
        root.Layer = Layers.UI;
        root.Time = TimeKind.Real;
        var camera = root.Add<Camera>();
        camera.Layers = [Layers.UI];
        camera.Orthographic = true;
        camera.Order = CameraOrder;
        (camera.Near, camera.Far) = (-CameraReach, CameraReach);
        return root;
    }

    public static Vector2 ToWorld(Vector2 screenPoint) => screenPoint - Screen.Size / 2;

    public static Vector2 ToScreen(Vector2 worldPoint) => worldPoint + Screen.Size / 2;

    /// <summary>The object whose box a touch at this point of the screen would reach, leaving out one branch.</summary>
    public static SceneObject? At(Vector2 point, SceneObject? except = null) => InterfaceOrder.Now.BoxAt(ToWorld(point), except)?.Object;

    /// <summary>
    /// What a touch at this point would reach, with its words, and in a list with those of the whole row: they say what a button is about.
    /// Of numbers only the place counts: prices rise.
    /// </summary>
    internal static (SceneObject? Object, string Words) FaceAt(Vector2 point)
    {
        var top = At(point);
        var row = top?.Above<WrapContent>()?.Items.Find(top.IsWithin) ?? top;
        var words = (row?.All<Label>() ?? []).Where(label => label.ActiveAndEnabled).Select(label => label.Shown);
        return (top, Number().Replace(string.Join(' ', words), "#"));
    }

    /// <summary>Follows "Screen/part/part"; the screen is the one nearest to the root, with or without "(Clone)".</summary>
    public static SceneObject? Find(string path)
    {
        var parts = path.Split('/', 2, StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0 || Root is not { } root)
            return null;
        var clone = $"{parts[0]}(Clone)";
        for (var level = root.ChildArray; level.Length > 0; level = [.. level.SelectMany(o => o.ChildArray)])
        {
            var named = Array.FindAll(level, o => o.Name == parts[0] || o.Name == clone);
            if ((named.LastOrDefault(o => o.ActiveInTree) ?? named.LastOrDefault()) is { } screen)
                return parts.Length == 1 ? screen : screen.Find(parts[1]);
        }
        return null;
    }

    /// <summary>A tap by code: hands over the data, switches a toggle on, runs the handlers. The box may be off.</summary>
    public static void Click(SceneObject? o, string? data = null)
    {
        if (o.Alive())
            TouchRouter.Current.Click(o, byCode: true, data);
    }

    /// <summary>Applies the anchors of a branch now, parents first.</summary>
    public static void Reanchor(SceneObject o)
    {
        foreach (var widget in o.All<Widget>(hidden: true))
            widget.ApplyAnchors();
    }

    [GeneratedRegex(@"\d[\d.,]*[KMB]?")]
    private static partial Regex Number();
}
