namespace Sixways.Engine;

/// <summary>A half line; its direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 Direction { get; } = Direction == Vector3.Zero ? Direction : Vector3.Normalize(Direction);

    public Vector3 At(float distance) => Origin + Direction * distance;
}

/// <summary>Where a ray met a box, and the box's own object.</summary>
public readonly record struct Hit(Vector3 Point, SceneObject Object, float Distance);

/// <summary>Finds enabled boxes of active objects outside the interface. Without layers, all layers count.</summary>
public static class Physics
{
    /// <summary>The nearest box that the ray enters within its length.</summary>
    public static Hit? Ray(Ray ray, float length, params string[] layers)
    {
        Hit? nearest = null;
        foreach (var box in HitBox.Active)
        {
            if (Counts(box, layers) && Entry(box, ray) is { } distance && distance <= length && !(nearest?.Distance <= distance))
                nearest = new(ray.At(distance), box.Object, distance);
        }
        return nearest;
    }

    /// <summary>The boxes that reach into the sphere, in the order of their creation.</summary>
    public static IReadOnlyList<HitBox> Sphere(Vector3 centre, float radius, params string[] layers) =>
        HitBox.Active.FindAll(box => Counts(box, layers) && Vector3.Distance(box.Nearest(centre), centre) <= radius + 1e-5f);

    internal static bool Counts(HitBox box, string[] layers) =>
        box.ActiveAndEnabled && box.Object.Layer is not Layers.UI and var layer && (layers.Length == 0 || layers.Contains(layer));

    private static float? Entry(HitBox box, Ray ray)
    {
        if (box.Seen is { } seen && Camera.Main is { } camera)
            return Meeting(box.Transform, seen, ray, camera.Transform);
        var start = box.Transform.ToLocal(ray.Origin);
        var direction = box.Transform.ToLocal(ray.Origin + ray.Direction) - start;
        var (origin, half) = (start - box.Centre, Vector3.Abs(box.Size) / 2);
        var (enter, leave) = (float.NegativeInfinity, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            if (direction[axis] == 0)
            {
                if (MathF.Abs(origin[axis]) > half[axis])
                    return null;
                continue;
            }
            var (a, b) = ((-half[axis] - origin[axis]) / direction[axis], (half[axis] - origin[axis]) / direction[axis]);
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        return enter >= 0 && enter <= leave ? enter : null;
    }

    /// <summary>Where the ray meets a figure that faces the camera. The ground right before its feet counts as well.</summary>
    private static float? Meeting(Transform figure, Vector2 size, Ray ray, Transform eye)
    {
        var distance = Vector3.Dot(figure.Position - ray.Origin, eye.Forward) / Vector3.Dot(ray.Direction, eye.Forward);
        var place = (ray.At(distance) - figure.Position) / figure.Scale.Y;
        var (across, up) = (Vector3.Dot(place, eye.Right), Vector3.Dot(place, eye.Up));
        return distance >= 0 && MathF.Abs(across) <= size.X / 2 && up >= -size.X / 2 && up <= size.Y ? distance : null;
    }
}
