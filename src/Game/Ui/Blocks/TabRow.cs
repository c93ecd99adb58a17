namespace Sixways.Game.Ui;

/// <summary>Tabs of which one is open. They are its children in the template, or are added by code; it gives them their boxes.</summary>
public abstract class TabRow : Block
{
    private int index;

    /// <summary>Somebody has said which page is open. Until then it is the first one that has a prize.</summary>
    private bool isChosen;

    /// <summary>Another tab was opened, by a click or by <see cref="Open(int)"/>. The first choice is not reported.</summary>
    public event Action<int>? Changed;

    /// <summary>The open tab was clicked once more.</summary>
    public event Action? Again;

    /// <summary>A locked tab was clicked: the place to say why it is. Where nobody does, the player only hears that it is closed.</summary>
    public event Action<int>? Refused;

    /// <summary>All tabs, the hidden ones too, so that a page keeps its number.</summary>
    public IReadOnlyList<Tab> Tabs => Object.All<Tab>(hidden: true);

    /// <summary>The open tab's number. Setting it reports nothing.</summary>
    public int Index
    {
        get => index;
        set
        {
            isChosen = true;
            Set(ref index, value);
        }
    }

    public Tab this[int number] => Tabs[number];

    /// <summary>The first page that calls while the open one has nothing to do.</summary>
    public Tab? NextCalling => Tabs.ElementAtOrDefault(Index) is { Red: false }
        ? Tabs.FirstOrDefault(static tab => tab is { Red: true, Locked: false, Object.Active: true })
        : null;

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

    /// <summary>
    /// Whoever comes is shown the first page that has a prize. Afterwards only he turns pages: another list under his hand would take the
    /// press that was meant for this one. For rows whose dots mean prizes; called when these have been set.
    /// </summary>
    /// <returns>Whether another page has been opened.</returns>
    public bool BeginAtPrize()
    {
        var first = isChosen ? null : NextCalling;
        isChosen = true;
        first?.Open();
        return first is not null;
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
