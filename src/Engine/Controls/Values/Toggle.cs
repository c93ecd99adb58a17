namespace Sixways.Engine;

/// <summary>A switch, a check box, or with a group one of several of which only one is on. Groups end at their screen.</summary>
public sealed class Toggle : Touchable
{
    private bool on;
    [NotCopied] private bool reported;

    public event Action<bool>? Changed;
    public event Action? TurnedOn;

    /// <summary>The others of its group are switched off first. Setting an equal value raises no event.</summary>
    public bool On
    {
        get => on;
        set
        {
            if (on == value || Dead)
                return;
            on = value;
            ShowState();
            if (!Object.IsBeingBuilt)
                Report();
        }
    }

    /// <summary>Whether a click switches off the one that is on in a group.</summary>
    public bool CanBeNone { get; set; }

    /// <summary>It is on from the beginning, and reports that once as it starts.</summary>
    public bool StartsOn
    {
        get;
        set
        {
            field = value;
            if (Started)
                return;
            on = value;
            ShowState();
        }
    }

    /// <summary>0 for a toggle that stands alone.</summary>
    public int Group { get; set; }

    public SceneObject? OnLook { get; set; }
    public SceneObject? OffLook { get; set; }

    /// <summary>The text that a click by code sets first and the toggle's own action reads.</summary>
    public string GuideData { get; set; } = "";

    internal override void Clicked(bool byCode, string? data)
    {
        GuideData = data ?? GuideData;
        On = byCode || !on || (Group != 0 && !CanBeNone);
    }

    protected override void OnCreated() => ShowState();

    protected override void OnStarted()
    {
        ShowState();
        if (on && StartsOn && !reported)
            Report();
    }

    private void ShowState()
    {
        OnLook?.Active = on;
        OffLook?.Active = !on;
    }

    private void Report()
    {
        var state = on;
        reported = true;
        if (state && Group != 0)
            SwitchOthersOff();
        if (on == state)
            Changed.Call(state);
        if (on && state)
            TurnedOn.Call();
    }

    private void SwitchOthersOff()
    {
        foreach (var other in Scope().All<Toggle>(hidden: true))
        {
            // Pages of one screen may use the same number while only one of them is shown.
            var together = other.Object.ActiveInTree == Object.ActiveInTree || other.Object.Parent == Object.Parent;
            if (other != this && other.Group == Group && together && on)
                other.On = false;
        }
    }

    /// <summary>The outermost panel below the interface's camera, which is the screen's; else the whole tree.</summary>
    private SceneObject Scope()
    {
        SceneObject? screen = null;
        var o = Object;
        for (; o.Parent != null && o.Get<Camera>() == null; o = o.Parent)
        {
            if (o.Get<Panel>() != null)
                screen = o;
        }
        return screen ?? o;
    }
}
