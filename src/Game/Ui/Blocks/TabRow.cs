namespace Sixways.Game.Ui;

/// <summary>Tabs of which one is open. They are its children in the template, or are added by code; it gives them their boxes.</summary>
public abstract class TabRow : Block
{
    private int index;

    /// <summary>Another tab was opened, by a click or by <see cref="Open(int)"/>. The first choice is not reported.</summary>
    public event Action<int>? Changed;

    /// <summary>The open tab was clicked once more.</summary>
    public event Action? Again;

    /// <summary>A locked tab was clicked: the place to say why it is. Where nobody does, the player only hears that it is closed.</summary>
    public event Action<int>? Refused;

    /// <summary>All tabs, the hidden ones too, so that a page keeps its number.</summary>
    public IReadOnlyList<Tab> Tabs => Object.All<Tab>(hidden: true);

    /// <summary>The open tab's number. Setting it reports nothing.</summary>
    public int Index { get => index; set => Set(ref index, value); }

    public Tab this[int number] => Tabs[number];

    protected virtual SceneObject Holder => Object;

    public Tab Add(string text, string picture = "")
    {
        var tab = NewTab(SceneObject.Create(Tabs.Count.ToString(), Holder));
        (tab.Text, tab.Picture) = (text, picture);
        Refresh();
        return tab;
    }

    public void Clear()
    {
        foreach (var tab in Tabs)
            tab.Object.Destroy();
        index = 0;
    }

    /// <summary>Shows or hides a tab; the others close the gap.</summary>
    public void Show(int number, bool shown)
    {
        this[number].Object.Active = shown;
        Refresh();
    }

    /// <summary>Opens a tab as a click does.</summary>
    public void Open(int number)
    {
        if (number == Index)
            return;
        ScreenMotion.Turn();
        Index = number;
        Changed.Call(number);
    }

    internal void Open(Tab tab)
    {
        var number = Tabs.ToList().IndexOf(tab);
        if (tab.Locked && Refused is null)
            WeakTipCtrl.Refuse(Protocol.Refused.NotOpen);
        else if (tab.Locked)
            Refused.Call(number);
        else if (number == Index)
            Again.Call();
        else
            Open(number);
    }

    protected abstract Tab NewTab(SceneObject on);

    protected abstract void Arrange(List<Tab> shown);

    protected sealed override void Compose()
    {
        var tabs = Tabs;
        foreach (var (number, tab) in tabs.Index())
            tab.Chosen = number == Index;
        Arrange([.. tabs.Where(tab => tab.Object.Active)]);
    }
}
