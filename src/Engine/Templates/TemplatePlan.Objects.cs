/*
 * Turns the attributes of a scene object into steps. ObjectStep reads and checks each value while
 * planning, so faults show then, and returns an action that applies it to a created object.
 * PlaceBox and TouchStep share At and Frame on the nodes: a parent must be planned before its
 * children, and a box before the node's other attributes.
 */
namespace Sixways.Engine;

internal sealed partial class TemplatePlan
{
    private void PlanObject(Node node)
    {
        // The box comes first: an "at" beside it moves the object and keeps the size.
        foreach (var setting in node.Settings.Values.OrderBy(setting => !setting.Is("box")))
        {
            Attempt(setting, () =>
            {
                // A FormatException here leaves the setting without a step; Attempt notes the
                // fault.
                var apply = ObjectStep(node, setting);
                steps.Add((setting, made => apply(made.Objects[node.Index], made)));
            });
        }
    }

    private static Action<SceneObject, Made> ObjectStep(Node node, Setting setting)
    {
        var text = setting.Value;
        switch (setting.Name.ToLowerInvariant())
        {
            case "box" or "at":
                node.At = setting.Is("at") ? Values.Read<Vector3>(text) : PlaceBox(node, setting);
                // Reads At when the step runs. With both "box" and "at" given, both steps
                // therefore write the position from "at".
                return (o, _) => o.Transform.LocalPosition = node.At;
            case "turn":
                // A single number turns about the z axis: "90" becomes (0, 0, 90).
                var turn = text.Contains(',') ? Values.Read<Vector3>(text) : new(0, 0, Values.Read<float>(text));
                return (o, _) => o.Transform.LocalEuler = turn;
            case "scale":
                var scale = Values.Scale(text);
                return (o, _) => o.Transform.LocalScale = scale;
            case "layer":
                return Layers.NumberOf(text) >= 0 ? (o, _) => o.Layer = text : throw new FormatException($"there is no layer '{text}'");
            case "tag":
                return (o, _) => o.Tag = text;
            case "active":
                var active = Values.Read<bool>(text);
                return (o, _) => o.Active = active;
            case "time":
                var time = Values.Read<TimeKind>(text);
                return (o, _) => o.Time = time;
            case "touch":
                return TouchStep(node, text);
            default:
                // Of the names the reader lets through, "above" and "below" remain here.
                return PlaceStep(setting);
        }
    }

    /// <summary>Notes the node's frame and gives its local position.</summary>
    private static Vector3 PlaceBox(Node node, Setting setting)
    {
        // Y counts downwards from the frame's top. In a frame with Left -400 and Top 300, the box
        // "10,20,100,50" has its bottom left at (-390, 230); a middle pivot adds (50, 25), giving
        // (-340, 255).
        var box = Values.Read<Box>(setting.Value);
        var pivot = PivotShare(node);
        var widget = node.PieceOf(typeof(IRectangular));
        var size = widget?.Setting("size") is { } own ? Values.Read<Vector2>(own.Value) : box.Size;
        // The frame is relative to the node's pivot: a size of 100 by 50 with a middle pivot spans
        // (-50, -25) to (50, 25).
        node.Frame = Box.Between(-pivot * size, (Vector2.One - pivot) * size);

        var outer = node.Parent;
        var between = Vector3.Zero;
        // Climbs to the nearest ancestor with a frame. The offsets passed on the way are
        // subtracted at the end, because the position is local to the direct parent.
        for (; outer is { Frame: null }; outer = outer.Parent)
        {
            // Where another file puts a block, its boxes go along.
            if (outer.Settings.GetValueOrDefault("at")?.Scope == setting.Scope)
                between += outer.At;
        }
        var frame = outer?.Frame ?? Box.Around(default, Screen.Size);
        var bottomLeft = new Vector2(frame.Left + box.X, frame.Top - box.Y - box.Height);
        return new Vector3(bottomLeft + pivot * box.Size, 0) - between;
    }

    private static Vector2 PivotShare(Node node)
    {
        // "TopLeft" gives (0, 1). An axis that is not named, or a missing pivot, gives 0.5.
        var pivot = node.PieceOf(typeof(IRectangular))?.Setting("pivot")?.Value ?? "";
        float Share(string least, string most) =>
            pivot.Contains(least, StringComparison.OrdinalIgnoreCase) ? 0
            : pivot.Contains(most, StringComparison.OrdinalIgnoreCase) ? 1 : 0.5f;
        return new(Share("Left", "Right"), Share("Bottom", "Top"));
    }

    private static Action<SceneObject, Made> TouchStep(Node node, string text)
    {
        if (text == "false")
            return (o, _) => o.Get<HitBox>()?.Enabled = false;
        if (text == "true" && node.PieceOf(typeof(IRectangular)) != null)
            return (o, _) => o.Get<HitBox>()!.FitsWidget = true;
        // Relies on the box being planned already, since PlaceBox sets the frame.
        var size = text != "true" ? Values.Read<Vector2>(text)
            : node.Frame?.Size ?? throw new FormatException("there is neither a widget nor a box to fit; give a size");
        var centre = node.Frame?.Centre ?? default;
        return (o, _) =>
        {
            // The reader adds a HitBox for each "touch" other than "false", and components exist
            // before steps run.
            var box = o.Get<HitBox>()!;
            (box.Centre, box.Size) = (new(centre, 0), new(size, 0));
        };
    }

    /// <summary>Reads "@id" or "@id,steps".</summary>
    private static Action<SceneObject, Made> PlaceStep(Setting setting)
    {
        var parts = Values.Split(setting.Value);
        var anchor = Reference(typeof(Component), parts.FirstOrDefault() ?? "", setting.Scope);
        var count = parts.Length > 1 ? Values.Read<int>(parts[1]) : 1;
        var steps = setting.Is("above") ? count : -count;
        return (o, made) => o.Place = new((Component)anchor(made)!, steps);
    }
}
