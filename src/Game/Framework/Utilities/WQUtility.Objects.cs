namespace Sixways.Game.Framework;

public static partial class WQUtility
{
    /// <summary>Keeps the local position and scale, and the rotation in the world.</summary>
    public static void SetParent(SceneObject target, SceneObject? parent)
    {
        var rotation = target.Transform.Rotation;
        target.SetParent(parent, Keep.Local);
        target.Transform.Rotation = rotation;
    }

    /// <summary>Fails when there is no template at the path.</summary>
    public static SceneObject BuildPrefab(string path, SceneObject? parent) =>
        Resources.Load<Template>(path)?.Create(parent) ?? throw new ArgumentException($"There is no template \"{path}\".", nameof(path));

    public static SceneObject BuildPrefab(SceneObject preObject, SceneObject? parent) => preObject.Copy(parent);

    public static SceneObject BuildPrefabImpl(SceneObject newObject, SceneObject? parent)
    {
        newObject.SetParent(parent, Keep.Local);
        return newObject;
    }

    /// <summary>Puts a copy of a template in the object's place, under its name.</summary>
    public static void Replace(string replacePath, SceneObject origin) => UIReplace(origin, BuildPrefab(replacePath, origin.Parent));

    public static void UIReplace(SceneObject replaced, SceneObject substitute)
    {
        substitute.SetParent(replaced.Parent);
        substitute.Name = replaced.Name;
        substitute.Transform.LocalPosition = replaced.Transform.LocalPosition;
        substitute.Transform.LocalScale = replaced.Transform.LocalScale;
        substitute.Transform.LocalRotation = replaced.Transform.LocalRotation;
        replaced.Destroy();
    }

    public static void WorldAssignParent(SceneObject replaced, SceneObject? parent) => replaced.SetParent(parent);

    public static void AlignGameObject(SceneObject obj, SceneObject movingObj)
    {
        movingObj.SetParent(obj.Parent);
        movingObj.Transform.Position = obj.Transform.Position;
        movingObj.Transform.Rotation = obj.Transform.Rotation;
    }

    public static void NormalizeTransform(Transform transform) =>
        (transform.LocalPosition, transform.LocalScale) = (Vector3.Zero, Vector3.One);

    /// <summary>Destroys all children, hidden ones too.</summary>
    public static void PurgeChildren(SceneObject go, bool instant = false)
    {
        foreach (var child in go.Children)
        {
            if (instant)
                child.DestroyNow();
            else
                child.Destroy();
        }
    }

    /// <summary>Hides the row that serves as a template, and destroys all children.</summary>
    public static void ClearChild(SceneObject parent, SceneObject? preObj = null)
    {
        preObj?.Active = false;
        PurgeChildren(parent);
    }

    public static void ClearChildren(SceneObject parent) => PurgeChildren(parent, instant: true);

    public static void SafeClearChildren(SceneObject parent) => ClearChildren(parent);

    /// <summary>The children, or all descendants level by level.</summary>
    public static List<SceneObject> GetChildList(SceneObject parent, bool bIsIncludeAll, bool bIsIncludeSelf)
    {
        List<SceneObject> found = [.. parent.Children];
        for (var next = 0; bIsIncludeAll && next < found.Count; next++)
            found.AddRange(found[next].Children);
        return bIsIncludeSelf ? [parent, .. found] : found;
    }

    public static T AddComponentIfNull<T>(SceneObject go) where T : Component, new() => go.GetOrAdd<T>();

    public static void ChangeLayer(SceneObject go, string layerName, bool isIncludeChildren) => go.SetLayer(layerName, isIncludeChildren);

    /// <summary>Empties every label of the branch, hidden ones too.</summary>
    public static void ClearLabel(SceneObject? branch)
    {
        foreach (var label in branch?.All<Label>(hidden: true) ?? [])
            label.Text = "";
    }

    public static void EnableCollider(SceneObject branch) => SwitchBoxes(branch, true);

    public static void DisEnableCollider(SceneObject branch) => SwitchBoxes(branch, false);

    public static void LoadAnim(string carrierPath, SceneObject toAddTo)
    {
        var carrier = BuildPrefab(carrierPath, null);
        LoadAnim(carrier, toAddTo);
        carrier.Destroy();
    }

    /// <summary>Gives an object all clips of another.</summary>
    public static void LoadAnim(SceneObject preCarrier, SceneObject toAddTo)
    {
        var player = toAddTo.GetOrAdd<ClipPlayer>();
        foreach (var clip in preCarrier.Get<ClipPlayer>()?.Clips ?? [])
            player.Add(clip);
    }

    /// <summary>Plays the object's first clip, forwards or backwards, and tells its length in seconds.</summary>
    public static float PlayBtnAnim(SceneObject btnObj, bool isRevert)
    {
        var player = btnObj.Get<ClipPlayer>();
        player?.Play(speed: isRevert ? -1 : 1);
        return player?.Length() ?? 0;
    }

    /// <summary>Where the ray's line meets the plane, also behind its origin; the origin itself when they are parallel.</summary>
    public static Vector3 PlaneRayIntersection(Plane plane, Ray ray)
    {
        var approach = Vector3.Dot(ray.Direction, plane.Normal);
        return approach == 0 ? ray.Origin : ray.Origin - ray.Direction * (Plane.DotCoordinate(plane, ray.Origin) / approach);
    }

    public static Vector3 ScreenPointToWorldPointOnPlane(Vector2 screenPoint, Plane plane, Camera camera) =>
        PlaneRayIntersection(plane, camera.Ray(screenPoint));

    private static void SwitchBoxes(SceneObject branch, bool on)
    {
        foreach (var box in branch.All<HitBox>())
            box.Enabled = on;
    }
}
