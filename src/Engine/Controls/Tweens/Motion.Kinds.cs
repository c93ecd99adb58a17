namespace Sixways.Engine;

public sealed partial class Motion
{
    public static Motion Move(SceneObject o, Vector3 to, float seconds, bool world = false) => new(o, seconds, () =>
    {
        var from = PlaceOf(o, world);
        return share => o.Transform.MoveTo(Vector3.Lerp(from, to, share), world);
    });

    /// <summary>Changes only y, so that it can run together with other moves.</summary>
    public static Motion Height(SceneObject o, float to, float seconds, bool world = false) => new(o, seconds, () =>
    {
        var from = PlaceOf(o, world).Y;
        return share => o.Transform.MoveTo(PlaceOf(o, world) with { Y = float.Lerp(from, to, share) }, world);
    });

    public static Motion Scale(SceneObject o, Vector3 to, float seconds) => new(o, seconds, () =>
    {
        var from = o.Transform.LocalScale;
        return share => o.Transform.LocalScale = Vector3.Lerp(from, to, share);
    });

    /// <summary>Takes the shorter way round; towards an angle of a whole turn or more it goes all the way.</summary>
    public static Motion Turn(SceneObject o, Vector3 to, float seconds, bool world = false) => new(o, seconds, () =>
    {
        var from = world ? o.Transform.Euler : o.Transform.LocalEuler;
        var way = to - from;
        for (var axis = 0; axis < 3; axis++)
        {
            if (Math.Abs(to[axis]) < 360)
                way[axis] = Angles.Wrap(way[axis] + 180) - 180;
        }
        return share => o.Transform.TurnTo(from + way * share, world);
    });

    /// <summary>Moves evenly in jumps of this height.</summary>
    public static Motion Jump(SceneObject o, Vector3 to, float seconds, float height, int hops = 1, bool world = false) =>
        new Motion(o, seconds, () =>
        {
            var from = PlaceOf(o, world);
            return share =>
            {
                var hop = share * Math.Max(1, hops) % 1;
                o.Transform.MoveTo(Vector3.Lerp(from, to, share) + Vector3.UnitY * (4 * height * hop * (1 - hop)), world);
            };
        }).Ease(Engine.Ease.Linear);

    /// <summary>Fades the object's panel, else its widget or renderer.</summary>
    public static Motion Fade(SceneObject o, float to, float seconds) => new(o, seconds, () =>
    {
        var fading = IFading.Of(o);
        var from = fading.Alpha;
        return share => fading.Alpha = float.Lerp(from, to, share);
    });

    public static Motion Tint(SceneObject o, Colour to, float seconds) => new(o, seconds, () =>
    {
        if (o.Get<Renderer>() is { Tint: var before } renderer)
            return share => renderer.Tint = Colour.Lerp(before, to, share);
        var widget = o.GetOrAdd<Widget>();
        var from = widget.Colour;
        return share => widget.Colour = Colour.Lerp(from, to, share);
    });

    /// <summary>Hands every value on the way to <paramref name="step"/>, for as long as the object lives.</summary>
    public static Motion Number(SceneObject o, float from, float to, float seconds, Action<float> step) =>
        new(o, seconds, () => share => step(float.Lerp(from, to, share)));

    public static Motion Pause(float seconds) => new(null, seconds, () => _ => { });

    /// <summary>Plays the steps one after the other, in the time of the first object among them.</summary>
    public static Motion Sequence(params Motion[] steps)
    {
        All.Value.RemoveAll(steps.Contains);
        var starts = new float[steps.Length + 1];
        for (var i = 0; i < steps.Length; i++)
            starts[i + 1] = Math.Min(starts[i] + steps[i].Total, EndlessSeconds);

        var shown = 0f;
        var owner = steps.Select(step => step.target).FirstOrDefault(o => o != null);
        Motion sequence = null!;
        return sequence = new Motion(owner, starts[^1], () => ShowSteps).Ease(Engine.Ease.Linear);

        // Every step that lies between the last moment and this one is shown, so that a long frame skips none.
        void ShowSteps(float share)
        {
            var now = share * starts[^1];
            for (var n = 0; n < steps.Length && sequence.Running; n++)
            {
                var i = now >= shown ? n : steps.Length - 1 - n;
                if (starts[i] <= Math.Max(now, shown) && starts[i + 1] >= Math.Min(now, shown))
                    steps[i].Seek(now - starts[i]);
            }
            shown = now;
        }
    }

    private static Vector3 PlaceOf(SceneObject o, bool world) => world ? o.Transform.Position : o.Transform.LocalPosition;
}
