namespace Sixways.Game.Tests.Restless;

/// <summary>
/// Somebody looks at a window while a week ends, and the server takes its time to tell of the new one. What he looks at stays where it is.
/// Only what is over for good may close, and says so.
/// </summary>
public sealed class MidnightTests : IDisposable
{
    private const int SecondsBefore = 60, LongRounds = 4;

    private readonly TestGame game = new();

    private static IEnumerable<int> Functions =>
        Tables.Load<GameConfigFunction>().Root.Select(row => row.Id).Where(id => id != (int)WndType.Main);

    private static UIComponent? Top => UIManager.GetInstance().PeakUIComponent();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WindowsWaitForTheServerToTellOfTheNewWeek()
    {
        game.Enter(advanced: true);
        var monday = ServerClock.Calendar.WeekStart(ServerClock.Now) + ServerCalendar.DaysOfWeek * ServerCalendar.Day;
        game.Console($"clock {monday - SecondsBefore}");
        var complaints = Functions.Select(id => (id, Complaint: LookAt(id, monday))).Where(found => found.Complaint != null).ToList();
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }

    /// <summary>The same with new days that really come, one for each window. RESTLESS=1 goes on for a year.</summary>
    [Fact]
    public void WindowsGoOnIntoTheNewDay()
    {
        game.Enter(advanced: true);
        List<string> complaints = [];
        foreach (var function in Enumerable.Repeat(Functions, Seeds.AreMany ? LongRounds : 1).SelectMany(all => all))
        {
            game.CloseDownTo<MainCtrl>();
            game.Console($"clock {ServerClock.Calendar.Today + ServerCalendar.Day - SecondsBefore}");
            if (Open(function) is not { } window)
                continue;
            var (tabs, before) = (window.Object.Below<TabRail>(), game.App.Errors.Count);
            var page = PageOf(tabs);
            // A toast may be gone before the last answer has come.
            var toast = RoutineHost.DispatchService(AwaitToast())!;
            game.Console($"wait {SecondsBefore + 1}");
            for (var second = 0; second < 3; second++)
            {
                game.App.Step(1, 1);
                game.AwaitReplies();
            }
            if (ComplaintAbout(window, tabs, page, isTold: toast.Done) is { } complaint)
                complaints.Add($"{function}: {complaint}");
            toast.Stop();
            complaints.AddRange(game.App.Errors.Skip(before).Select(error => $"{function}: {error}"));
        }
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }

    private static IEnumerator<Wait> AwaitToast()
    {
        yield return Wait.Until(() => Scenes.Find<WeakTipCtrl>() != null);
    }

    private string? LookAt(int function, long monday)
    {
        game.CloseDownTo<MainCtrl>();
        if (Open(function) is not { } window)
            return null;
        var tabs = window.Object.Below<TabRail>();
        var page = PageOf(tabs);

        game.Server.Faults.HoldAnswers();
        ServerClock.Sync(monday);
        var isTold = false;
        for (var second = 0; second < 3; second++)
        {
            game.App.Step(1, 1);
            isTold |= Scenes.Find<WeakTipCtrl>() != null;
        }
        var complaint = ComplaintAbout(window, tabs, page, isTold);
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        return complaint;
    }

    /// <summary>Null when the function opens no window.</summary>
    private UIComponent? Open(int function)
    {
        GotoFucManager.Instance.GotoFunctionOfId(function);
        game.AwaitReplies();
        if (Top is not { } window || window is MainCtrl)
            return null;
        // A window that has lost its place begins again at the first one.
        var tabs = window.Object.Below<TabRail>();
        tabs?.Open(tabs.Tabs.ToList().FindLastIndex(tab => !tab.Locked && tab.Object.Active));
        game.AwaitReplies();
        return window;
    }

    /// <summary>An event that is over may lose its tab, but not its page.</summary>
    private static string? ComplaintAbout(UIComponent window, TabRail? tabs, string? page, bool isTold) =>
        !window.Alive() || window.IsClosed ? isTold ? null : $"{window} has closed."
        : PageOf(tabs) is { } shown && shown != page ? $"{window} showed '{page}', and shows '{shown}'."
        : null;

    private static string? PageOf(TabRail? tabs) => tabs?.Tabs.ElementAtOrDefault(tabs.Index)?.Text;
}
