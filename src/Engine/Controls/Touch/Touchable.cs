namespace Sixways.Engine;

/// <summary>One press of the pointer, from its going down to its release.</summary>
public sealed class PointerPress
{
    /// <summary>The object whose box was pressed.</summary>
    public SceneObject? Target { get; internal init; }

    /// <summary>The way since the press, in screen units.</summary>
    public Vector2 Total { get; internal set; }

    public float Seconds { get; internal set; }
    public bool IsDrag { get; internal set; }

    /// <summary>Set by a control that keeps the press for itself: it scrolls no list and ends in no click.</summary>
    public bool Taken { get; set; }
}

/// <summary>A component that is called when the pointer presses, drags or clicks its object's box.</summary>
public abstract class Touchable : Component
{
    internal virtual void Hovered(bool over) { }

    /// <summary>Every press is followed by its release, also when the object was hidden meanwhile.</summary>
    internal virtual void Pressed(PointerPress press, bool down) { }

    internal virtual void DragBegan(PointerPress press) { }

    internal virtual void Dragged(Vector2 by) { }

    internal virtual void DragEnded() { }

    /// <summary>Comes before the handlers of the object's <see cref="ClickListener"/>.</summary>
    internal virtual void Clicked(bool byCode, string? data) { }
}
