namespace Sixways.Game.Player;

/// <summary>The icon of one event, shown while that runs, with the time that is left.</summary>
public sealed class MainMenuActivityShowCtrl : Component, ITownWay
{
    private Label activityTime = null!;
    private Func<EventIcon?> source = () => null;

    /// <summary>The server's second to which it counts down; 0 for none.</summary>
    public long EndTime { get; private set; }

    public string Caption => Object.Get<MenuButton>()!.Text;

    public string Reason => Object.Get<HoverTip>()?.Text ?? "";

    public Urge Urge => Ask()?.Urge ?? Urge.News;

    public bool IsLit => Ask() is { IsRed: true };

    public bool MayLead => FollowedWays.Instance.MayLead(Object.Name, Urge);

    public void Init(Func<EventIcon?> ask) => source = ask;

    public void Redraw()
    {
        var icon = Ask();
        (Object.Active, EndTime) = (icon is not null, icon?.EndTime ?? 0);
        if (icon is null)
            return;
        var button = Object.Get<MenuButton>()!;
        (button.Picture, button.Text, button.Urge, button.Red) =
            (icon.Picture, icon.Caption, icon.Urge, FollowedWays.Instance.HasNews(Object.Name, icon.Urge, icon.IsRed));
        var hint = LanguageManager.GetInstance().FindText(icon.HintKey) ?? "";
        Object.GetOrAdd<HoverTip>().Text =
            icon is { IsRed: true, Urge: Urge.Prize } ? $"{hint} {LanguageTool.GetText("event_prize_waits")}" : hint;
        activityTime.Text = "";
        // Some events stay beyond their time, and the call at its end comes back here.
        var end = icon.EndTime > ServerClock.Now ? icon.EndTime : 0;
        activityTime.Object.Get<MainMenuIconTime>()!.Init(end, Object.Above<EventRow>()!.Redraw, icon.TimeKey);
    }

    public void Go()
    {
        if (Ask() is not { } icon)
        {
            WeakTipCtrl.CreateTip("turntable_505_not_in_time");
            Object.Above<EventRow>()!.Redraw();
            return;
        }
        Object.Above<MainCtrl>()?.NextCall.Leave(by: this);
        if (icon.IsRed)
            FollowedWays.Instance.Follow(Object.Name);
        icon.Open();
    }

    private void OnOpenActivity() => Go();

    /// <summary>An event that fails has no icon, and takes no other's away.</summary>
    private EventIcon? Ask()
    {
        try
        {
            return source();
        }
        catch (Exception failure)
        {
            WQDebug.LogException(failure, "[EventRow] An event failed");
            return null;
        }
    }
}
