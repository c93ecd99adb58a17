namespace Sixways.Game.Player;

/// <summary>The icon of one event, shown while that runs, with the time that is left.</summary>
public sealed class MainMenuActivityShowCtrl : Component
{
    private Label activityTime = null!;
    private Func<EventIcon?> source = () => null;

    /// <summary>The server's second to which it counts down; 0 for none.</summary>
    public long EndTime { get; private set; }

    public void Init(Func<EventIcon?> ask) => source = ask;

    public void Redraw()
    {
        var icon = Ask();
        (Object.Active, EndTime) = (icon is not null, icon?.EndTime ?? 0);
        if (icon is null)
            return;
        var button = Object.Get<MenuButton>()!;
        (button.Picture, button.Text, button.Red) = (icon.Picture, icon.Caption, icon.IsRed);
        Object.GetOrAdd<HoverTip>().Text = LanguageManager.GetInstance().FindText(icon.HintKey) ?? "";
        activityTime.Text = "";
        // Some events stay beyond their time, and the call at its end comes back here.
        var end = icon.EndTime > ServerClock.Now ? icon.EndTime : 0;
        activityTime.Object.Get<MainMenuIconTime>()!.Init(end, Object.Above<EventRow>()!.Redraw, icon.TimeKey);
    }

    private void OnOpenActivity()
    {
        if (Ask() is not { } icon)
        {
            WeakTipCtrl.CreateTip("turntable_505_not_in_time");
            Object.Above<EventRow>()!.Redraw();
            return;
        }
        icon.Open();
    }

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
