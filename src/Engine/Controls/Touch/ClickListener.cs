namespace Sixways.Engine;

/// <summary>Calls handlers when its object is clicked, pressed or dragged. The events are the template's and run first.</summary>
public sealed class ClickListener : Touchable
{
    private Action<SceneObject>? click;
    private Action<SceneObject, bool>? press;
    private Action<SceneObject>? dragStart;
    private Action<SceneObject, Vector2>? drag;
    private Action<SceneObject>? dragEnd;
    [NotCopied] private double restsUntil;

    /// <summary>Comes before all handlers of a click: for the control's own answer to it.</summary>
    public event Action? Clicking;

    /// <summary>The pointer has come over the control, or has left it.</summary>
    public event Action<bool>? Hovering;

    public event Action? WaitingChanged;

    /// <summary>Asked at each click: true keeps it from all handlers.</summary>
    public Func<bool>? Stops { get; set; }

    public event Action<SceneObject>? Click;
    public event Action<SceneObject, bool>? Press;
    public event Action<SceneObject>? DragStart;
    public event Action<SceneObject, Vector2>? Drag;
    public event Action<SceneObject>? DragEnd;

    /// <summary>Wall seconds after a click in which the control takes no press or click, but still covers what lies behind.</summary>
    public float CoolDown { get; set; }

    /// <summary>While true the control rests as in a cool-down: its command is on its way.</summary>
    [field: NotCopied]
    public bool Waiting
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            WaitingChanged.Call();
        }
    }

    public bool HasClickHandler => Click != null || click != null;

    /// <summary>The text that a click by code sets first and the control's own action reads.</summary>
    public string GuideData { get; set; } = "";

    public bool Rests => Waiting || Clock.SinceStart < restsUntil;

    /// <summary>The object's listener, added when it has none. Without a value the cool-down stays as it is.</summary>
    public static ClickListener Of(SceneObject o, float coolDown = 0)
    {
        var listener = o.GetOrAdd<ClickListener>();
        if (coolDown > 0)
            listener.CoolDown = coolDown;
        return listener;
    }

    public void SetClick(Action<SceneObject>? handler) => click = handler;

    public void AddClick(Action<SceneObject> handler) => click += handler;

    public void SetPress(Action<SceneObject, bool>? handler) => press = handler;

    public void SetDragStart(Action<SceneObject>? handler) => dragStart = handler;

    public void SetDrag(Action<SceneObject, Vector2>? handler) => drag = handler;

    public void SetDragEnd(Action<SceneObject>? handler) => dragEnd = handler;

    /// <summary>Whether a click can't do anything; <see cref="Stops"/> then tells the player why.</summary>
    public bool Refuses() => Stops?.Invoke() == true;

    internal void RunClick()
    {
        restsUntil = Clock.SinceStart + CoolDown;
        Clicking.Call();
        if (Refuses())
            return;
        (Click + click).Call(Object);
    }

    internal override void Hovered(bool over) => Hovering.Call(over);

    internal override void Pressed(PointerPress current, bool down) => (Press + press).Call(Object, down);

    internal override void DragBegan(PointerPress current) => (DragStart + dragStart).Call(Object);

    internal override void Dragged(Vector2 by) => (Drag + drag).Call(Object, by);

    internal override void DragEnded() => (DragEnd + dragEnd).Call(Object);
}
