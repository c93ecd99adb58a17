namespace Sixways.Game.Ui;

/// <summary>
/// A clock, what it counts towards, and the time that is left. It counts by itself, and is unseen once the time is over; one that "ends"
/// takes its time from the <see cref="IEnds"/> around it, and stands at zero then, unless it has other words for it.
/// </summary>
public sealed class Countdown : CaptionedBlock
{
    private const float Gap = 7, ClockShare = 1.35f;

    public event Action? Ended;

    /// <summary>The server's second at which the time is over; 0 for none. Then <see cref="Value"/> may say something else.</summary>
    public long End
    {
        get;
        set
        {
            if (value == 0 && field != 0)
                Value = "";
            field = value;
            Count();
        }
    }

    public string Value { get; set => Set(ref field, value); } = "";

    /// <summary>Where the line stands in its box: Left, Centre or Right.</summary>
    public Pivot Side { get; set => Set(ref field, value); } = Pivot.Left;

    /// <summary>For a short time that is told in seconds: a text with {0}.</summary>
    [TextKey]
    public string SecondsKey { get; set; } = "";

    /// <summary>In the last hour only minutes and seconds are told.</summary>
    public bool DropsHours { get; set; }

    /// <summary>What one that "ends" shows when the time is over.</summary>
    public string Over { get; set; } = "00:00:00";

    [TextKey]
    public string OverKey
    {
        get;
        set
        {
            field = value;
            Over = LanguageTool.GetText(value);
        }
    } = "";

    /// <summary>The time of one that "ends" is over.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Looks at the time now, as after a change of what the clock belongs to.</summary>
    public void Count()
    {
        if (Ends)
        {
            Follow();
            return;
        }
        if (End == 0)
            return;
        var left = End - ServerClock.Now;
        Value = left <= 0 ? ""
            : SecondsKey != "" ? LanguageTool.GetText(SecondsKey, left)
            : DropsHours && left < ServerCalendar.Hour ? TimeUtility.ConvertTimeFromTimeSpan2(left)
            : TimeUtility.Countdown(left);
        if (left > 0)
            return;
        End = 0;
        Ended.Call();
    }

    protected override void OnStarted()
    {
        Count();
        Repeat(1, 1, Count);
    }

    protected override void Compose()
    {
        if (Value == "")
            return;
        var size = Math.Clamp(Height * .62f, 15, 20);
        var clock = DrawSquare("clock", "sign_time", 0, 0, size * ClockShare);
        var value = Write("value", Value, Lettering.Count(size).In(Palette.Honey).FromLeft, 0, 0);
        var room = Math.Max(0, Width - clock.Width - value.Width - 2 * Gap);
        var caption = Write("caption", Text, Lettering.Count(size).In(Palette.Mist).FromLeft, 0, 0, room);
        var captionRoom = Text == "" ? 0 : caption.Width + Gap;
        var wide = clock.Width + Gap + captionRoom + value.Width;
        var start = Side switch { Pivot.Left => Left, Pivot.Right => Right - wide, _ => -wide / 2 };
        MoveTo(clock, start + clock.Width / 2f);
        MoveTo(caption, start + clock.Width + Gap);
        MoveTo(value, start + clock.Width + Gap + captionRoom);
    }

    private void Follow()
    {
        var (end, wasOn) = (Object.Above<IEnds>()?.CountsUntil ?? 0, !HasEnded);
        HasEnded = end > 0 && end <= ServerClock.Now;
        Value = HasEnded ? Over : end > 0 ? TimeUtility.Countdown(end - ServerClock.Now) : "";
        if (HasEnded && wasOn)
            Ended.Call();
    }
}
