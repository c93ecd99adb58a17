namespace Sixways.Engine;

/// <summary>A timed change of objects of a template, with the methods to call on the way.</summary>
public sealed record Clip(string Name, float Length, IReadOnlyList<ClipTrack> Tracks, IReadOnlyList<ClipEvent> Events, bool Loop = false)
    : IShared;

/// <summary>A method to call at a time of a clip, as "Method" or "Method(literal)".</summary>
public readonly record struct ClipEvent(float At, string Call);

/// <summary>The course of one value of the object at a path below the player.</summary>
/// <param name="Property">"at", "turn", "scale", "active", or a number, vector or colour of one of the object's components.</param>
/// <param name="Smooth">Eases in and out between the keys.</param>
public sealed record ClipTrack(string Path, string Property, (float At, Vector4 Value)[] Keys, bool Smooth = false)
{
    internal void Show(SceneObject root, float time)
    {
        if ((Path == "" ? root : root.Find(Path)) is not { } target)
            return;
        var value = ValueAt(time);
        switch (Property)
        {
            case "at": target.Transform.LocalPosition = value.AsVector3(); break;
            case "turn": target.Transform.LocalEuler = value.AsVector3(); break;
            case "scale": target.Transform.LocalScale = value.AsVector3(); break;
            case "active": target.Active = value.X != 0; break;
            default: SetProperty(target, value); break;
        }
    }

    private Vector4 ValueAt(float time)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].At <= time)
            next++;
        if (next == 0 || next == Keys.Length || Property == "active")
            return Keys[Math.Max(next - 1, 0)].Value;
        var (from, to) = (Keys[next - 1], Keys[next]);
        var share = (time - from.At) / (to.At - from.At);
        return Vector4.Lerp(from.Value, to.Value, Smooth ? share * share * (3 - 2 * share) : share);
    }

    private void SetProperty(SceneObject target, Vector4 value)
    {
        foreach (var component in target.Components)
        {
            if (Members.SlotOf(component.GetType(), Property) is not { Type: var type } slot)
                continue;
            slot.Set(component, type == typeof(Colour) ? Colour.From(value)
                : type == typeof(Vector2) ? value.AsVector2()
                : type == typeof(Vector3) ? value.AsVector3()
                : Convert.ChangeType(value.X, type));
            return;
        }
    }
}
