namespace Sixways.Game.Tests.Restless;

/// <summary>
/// Somebody looks at a window while a week ends, and the server takes its time to tell of the new one. What he looks at stays where it is.
/// Only what is over for good may close, and says so.
/// </summary>
public sealed class MidnightTests : IDisposable
{
    private const int SecondsBefore = 60;

    private readonly TestGame game = new();

    private static UIComponent? Top => UIManager.GetInstance().PeakUIComponent();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WindowsWaitForTheServerToTellOfTheNewWeek()
    {
        game.Enter(advanced: true);
        var monday = ServerClock.Calendar.WeekStart(ServerClock.Now) + ServerCalendar.DaysOfWeek * ServerCalendar.Day;
        game.Console($"clock {monday - SecondsBefore}");
        var functions = Tables.Load<GameConfigFunction>().Root.Select(row => row.Id).Where(id => id != (int)WndType.Main);
        var complaints = functions.Select(id => (id, Complaint: LookAt(id, monday))).Where(found => found.Complaint != null).ToList();
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }

    private string? LookAt(int function, long monday)
    {
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(function);
        game.AwaitReplies();
        if (Top is not { } window || window is MainCtrl)
            return null;
        // A window that has lost its place begins again at the first one.
        var tabs = window.Object.Below<TabRail>();
        tabs?.Open(tabs.Tabs.ToList().FindLastIndex(tab => !tab.Locked && tab.Object.Active));
        game.AwaitReplies();
        var page = PageOf(tabs);

        game.Server.Faults.HoldAnswers();
        ServerClock.Sync(monday);
        var isTold = false;
        for (var second = 0; second < 3; second++)
        {
            game.App.Step(1, 1);
            isTold |= Scenes.Find<WeakTipCtrl>() != null;
        }
        var complaint = !window.Alive() || window.IsClosed ? isTold ? null : $"{window} has closed."
            : PageOf(tabs) != page ? $"{window} showed '{page}', and shows '{PageOf(tabs)}'."
            : null;
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        return complaint;
    }

    private static string? PageOf(TabRail? tabs) => tabs?.Tabs.ElementAtOrDefault(tabs.Index)?.Text;
}
