namespace Sixways.Game.Ui;

/// <summary>
/// What is offered for a while only: a screen, a page or a row. Everything in it that is marked "ends" follows its time by itself. The
/// <see cref="Countdown"/> counts down to zero; buttons turn grey, and a press only says that it is over.
/// </summary>
public interface IEnds
{
    /// <summary>The server's second from which on nothing can be had any more; 0 for what never ends.</summary>
    long EndTime { get; }

    /// <summary>What the clock counts towards, where it isn't the end: what was earned may still be taken for a while.</summary>
    long CountsUntil => EndTime;
}

/// <summary>The one answer to whoever comes too late.</summary>
public static class Ending
{
    public static bool IsOver(this IEnds offer) => offer.EndTime > 0 && ServerClock.Now >= offer.EndTime;

    /// <summary>Whether it is too late for a control, which tells the player so.</summary>
    public static bool Stops(Component control)
    {
        if (control is not Block { IsOver: true })
            return false;
        WeakTipCtrl.CreateTip("turntable_505_not_in_time");
        return true;
    }
}
