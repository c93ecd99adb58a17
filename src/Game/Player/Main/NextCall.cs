namespace Sixways.Game.Player;

/// <summary>
/// Whoever follows a dot out of town to a prize or to a chance of the day comes at once to the page that called. When nothing is left to do
/// there, a button leads him on to the next page or place that calls: one press in place of the way back and the search for it. It lies in
/// the title bar of a page, and below a dialog.
/// </summary>
public sealed class NextCall : Component
{
    private const int AboveScreens = 900, FramesToDraw = 3;
    private const float LookSeconds = .25f, LineHeight = 327, SideRoom = 12, DialogRoom = 34;

    private MainCtrl town = null!;
    private Button button = null!;
    private HoverTip reason = null!;
    private TitleBar? bar;
    private ITownWay? came;
    private int framesThere;

    private Action? goOn;

    public static NextCall Create(MainCtrl town)
    {
        var made = UIComponent.Create<NextCall>(nameof(NextCall));
        var stack = UIManager.GetInstance();
        stack.CreateDefaultLayer(made.Object, stack.curDepth + AboveScreens);
        made.town = town;
        return made;
    }

    /// <summary>The player takes a way out of town, or is back.</summary>
    internal void Leave(ITownWay? by)
    {
        (came, framesThere) = (by is { IsLit: true } && by.Urge.IsFree() ? by : null, 0);
        if (by is not null)
            TaskManager.Instance.LeaveTown();
    }

    protected override void OnStarted() => Repeat(0, LookSeconds, LookRound);

    /// <summary>A screen knows which of its pages call once it has been drawn.</summary>
    protected override void OnFrame()
    {
        if (came is not null && framesThere < FramesToDraw && Place() is { } screen && ++framesThere == FramesToDraw)
            CallingTab(screen)?.Open();
        // It counts in the title bar, too, and is soon gone.
        if (NewCombatWnd.IsCounting && bar is not null)
            (button.Object.Active, bar.Taken) = (false, 0);
    }

    /// <summary>Where the way has led to. Whoever has gone further comes back there first.</summary>
    private UIComponent? Place()
    {
        var stack = UIManager.GetInstance();
        return stack.GetUIComponentByIndex(1) == town && !GuideManager.Instance.IsGuiding() ? stack.PeakUIComponent() : null;
    }

    /// <summary>A page that calls, in a row whose open page has nothing to do.</summary>
    private static Tab? CallingTab(UIComponent screen) =>
        screen.Object.All<TabRow>().Select(static row => row.NextCalling).FirstOrDefault(static tab => tab is not null);

    private void LookRound()
    {
        bar?.Taken = 0;
        goOn = null;
        if (came is not null && Place() is { } screen)
            ChooseNext(screen);
        button.Object.Active = goOn is not null && FindPlace(Place()!.Object);
    }

    private void ChooseNext(UIComponent screen)
    {
        if (CallingTab(screen) is { } tab)
            Offer(tab.Text, "", tab.Open);
        else if (!(came!.IsLit && came.Urge.IsFree()) && town.NextWay(came, screen) is { } way)
            Offer(way.Caption, way.Reason, () => GoOn(way));
    }

    private void Offer(string place, string why, Action go) =>
        (button.Text, reason.Text, goOn) = (LanguageTool.GetText("town_next_call", place), why, go);

    private bool FindPlace(SceneObject screen)
    {
        bar = screen.Below<TitleBar>();
        if (bar is null)
        {
            var frame = screen.Below<DialogFrame>();
            button.Transform.LocalPosition = frame is null ? default : new(frame.Transform.Position.X, frame.Corners[0].Y - DialogRoom, 0);
            return frame is not null;
        }
        var (left, right) = bar.Gap;
        if (NewCombatWnd.IsCounting || right - left < button.Width + SideRoom)
            return false;
        button.Transform.LocalPosition = new(right - SideRoom - button.Width / 2, LineHeight, 0);
        bar.Taken = button.Width + SideRoom;
        return true;
    }

    private void OnGo() => goOn.Call();

    /// <summary>The page is closed as its own mark does it, for it may have more to do at its end.</summary>
    private static void GoOn(ITownWay way)
    {
        var stack = UIManager.GetInstance();
        if (stack.GoBack() && stack.IsBasePanel())
            way.Go();
    }
}
