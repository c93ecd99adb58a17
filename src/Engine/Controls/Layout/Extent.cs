namespace Sixways.Engine;

/// <summary>Measures branches by local values alone, so that they may be hidden or scaled to nothing from above.</summary>
internal static class Extent
{
    public static Matrix4x4 ToParent(SceneObject o)
    {
        var transform = o.Transform;
        var matrix = Matrix4x4.CreateScale(transform.LocalScale with { Z = 1 });
        if (!transform.LocalRotation.IsIdentity)
            matrix *= Matrix4x4.CreateFromQuaternion(transform.LocalRotation);
        matrix.Translation = transform.LocalPosition;
        return matrix;
    }

    /// <summary>The box around the shown widgets of a branch, in its parent's space; null without any.</summary>
    public static Box? Of(SceneObject branch) => Of(branch, ToParent(branch));

    /// <summary>The box around the shown widgets below an object, in its own space; null without any.</summary>
    public static Box? Below(SceneObject o) => Below(o, Matrix4x4.Identity, null);

    private static Box? Of(SceneObject o, in Matrix4x4 matrix)
    {
        if (o.Get<Panel>() is { Clips: true } panel)
            return panel.LocalRect.Placed(matrix);
        var own = o.Get<Widget>() is { Enabled: true, LocalRect: { IsEmpty: false } rect } ? rect.Placed(matrix) : (Box?)null;
        return Below(o, matrix, own);
    }

    private static Box? Below(SceneObject o, in Matrix4x4 matrix, Box? all)
    {
        foreach (var child in o.ChildArray)
        {
            if (child.Active && Of(child, ToParent(child) * matrix) is { } box)
                all = all?.Union(box) ?? box;
        }
        return all;
    }
}
