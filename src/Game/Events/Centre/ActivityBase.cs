namespace Sixways.Game.Events;

/// <summary>A window with a tab for each event, and its page beside them: the activity centre, and welfare.</summary>
public abstract class ActivityBase : UIComponent
{
    private readonly List<int> shown = [];
    private TabRail tabs = null!;
    private SceneObject contentPos = null!;
    private SceneObject? none;
    private ComAct? mCurContentCtr;

    /// <summary>The events in the order of their tabs.</summary>
    public IReadOnlyList<int> Shown => shown;

    /// <summary>0 while no page is open.</summary>
    public int curEventId { get; private set; }

    protected static ActivityManager Manager => ActivityManager.Instance;

    /// <summary>The events that have a tab now. The window opens with the first of them, wherever its tab stands.</summary>
    protected abstract IEnumerable<int> Events { get; }

    protected abstract bool IsRed(int eventId);

    /// <summary>Shows an event's page. One without a tab can be opened all the same.</summary>
    public void OpenActContent(int eventId)
    {
        if (eventId == curEventId)
            return;
        ClosePage();
        curEventId = eventId;
        if (ResourceManager.Instance.Load(ActivityPageAttribute.TemplateOf(eventId)) is { } template)
        {
            var page = template.Create(contentPos);
            page.Transform.LocalPosition = Vector3.Zero;
            // Lists stand above the window by themselves; the depths that a template names count from it.
            foreach (var panel in page.All<Panel>(hidden: true).Where(panel => panel.Depth < GetDepth()))
                panel.Depth += GetDepth();
            mCurContentCtr = page.Get<ComAct>()!;
            mCurContentCtr.EventId = eventId;
        }
        Stale();
    }

    protected static T Create<T>(string template, int eventId) where T : ActivityBase
    {
        var window = UIManager.FindSeen<T>() is { IsClosed: false } open ? open : Create<T>(template);
        if (eventId != 0)
            window.OpenActContent(eventId);
        Manager.LoadAllActivity();
        return window;
    }

    protected override void OnStarted() => Repeat(1, 1, LookAtClock);

    protected override void DrawState()
    {
        DrawTabs();
        if (curEventId == 0 && shown.Count > 0)
            OpenActContent(Events.First());
        none?.Active = curEventId == 0;
        mCurContentCtr?.Refresh();
    }

    private void ClosePage()
    {
        mCurContentCtr?.Object.Destroy();
        (mCurContentCtr, curEventId) = (null, 0);
    }

    private void DrawTabs()
    {
        var now = EventsInOrder();
        if (!now.SequenceEqual(shown))
        {
            tabs.Clear();
            shown.Clear();
            shown.AddRange(now);
            foreach (var id in now)
                tabs.Add(LanguageTool.GetText($"act_tab_{id}"), $"activity_page_{id}");
        }
        tabs.Index = shown.IndexOf(curEventId);
        DrawDots();
    }

    private void DrawDots()
    {
        foreach (var (place, id) in shown.Index())
            tabs[place].Red = IsRed(id);
    }

    /// <summary>Events begin and end, and minutes make gifts ripe, while the window stands open.</summary>
    private void LookAtClock()
    {
        if (EventsInOrder().SequenceEqual(shown))
            DrawDots();
        else
            Stale();
    }

    /// <summary>
    /// First those that the settings put in order, then the others as the server tells of them. What ends while its page is open loses its
    /// tab alone.
    /// </summary>
    private List<int> EventsInOrder()
    {
        var order = GlobalConfig.Instance.activityPanelTabIndex;
        return [.. Events.OrderBy(id => order.IndexOf(id) is >= 0 and var place ? place : order.Count)];
    }

    private void OnTab(int place) => OpenActContent(shown[place]);
}
