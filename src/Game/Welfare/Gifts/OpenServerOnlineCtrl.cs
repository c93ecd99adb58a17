/*
 * Shows the gifts for the first days' online time, each with a bar for its own stretch of the way.
 * All state lies in SignInManager: the page redraws from it on a repeating timer, since
 * totalOnlineTime grows with the clock and no message announces it. Each item keeps the row it was
 * last shown, and a click on it sends that row's gear.
 */
namespace Sixways.Game.Welfare;

/// <summary>The first days' gifts for minutes in the game, as a path that one walks by staying.</summary>
[ActivityPage("OpenServerOnlineObj", EventKind.FirstDay)]
public sealed class OpenServerOnlineCtrl : ComAct
{
    private Label onlineTimeLab = null!;
    private UIEndlessList ItemGrid = null!;

    public override long EndTime => SignInManager.EndOfFirstDayOnline;

    public override void Refresh()
    {
        onlineTimeLab.Text = LanguageTool.GetText(
            "you_had_online_time_format", SignInManager.Instance.totalOnlineTime / ServerCalendar.Minute);
        ItemGrid.Show(SignInManager.Instance.GetFirstDayOnline(),
            (OpenServerOnlineItem item, FirstDayOnlineRewardEntity row) => item.Show(row));
    }

    protected override void OnStarted() => Repeat(1, 1, Refresh);

    /// <summary>
    /// Null, so no icon, once the first days are over or while the level for the welfare window is
    /// missing.
    /// </summary>
    [ShowsIcon(5)]
    private static EventIcon? ShowIcon() =>
        !SignInManager.Instance.IsShowFirstDayOnline() || !GotoFucManager.Instance.IsLevelFull(WndType.Welfare) ? null
            : new("sign_time", LanguageTool.GetText("open_server_online_reward"),
                () => GotoFucManager.Instance.GotoFunctionOfId(WndType.Welfare, WelfareEvent.FirstDay))
            { IsRed = SignInManager.Instance.IsFirstDayOnlineRed() };
}

/// <summary>One gift of the path, and the way to it.</summary>
public sealed class OpenServerOnlineItem : Component
{
    private GiftCard gift = null!;
    private Progress way = null!;
    private Badge onlineLab = null!;
    private FirstDayOnlineRewardEntity row = new();

    public void Show(FirstDayOnlineRewardEntity data)
    {
        row = data;
        var manager = SignInManager.Instance;
        var isReached = manager.IsFirstDayOnlineReached(row);
        // Taken is asked first, because a gift that was taken remains reached.
        gift.Show(row.RewardInfo[0], manager.IsFirstDayOnlineTaken(row.Gear) ? GiftState.Taken
            : isReached ? GiftState.Ready
            : GiftState.ToCome);
        // A bar begins where the previous gift stood, or at 0 for the first. With gifts at 300 and
        // 900 seconds and 600 online, the second shows (600 - 300) / (900 - 300) = 0.5.
        var before = manager.GetFirstDayOnline().LastOrDefault(other => other.Time < row.Time)?.Time ?? 0;
        way.Value = (float)(manager.totalOnlineTime - before) / (row.Time - before);
        (onlineLab.Text, onlineLab.Hue) =
            (LanguageTool.GetText("online_minute_format", row.Time / ServerCalendar.Minute), isReached ? Hue.Amber : Hue.Ash);
    }

    private void OnTake() => gift.SendOnce(() => SignInManager.TakeFirstDayOnline(row.Gear));
}
