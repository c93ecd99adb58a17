namespace Sixways.Game.Player;

/// <summary>Counts down on its label, behind a prefix, and calls once when the time is up. The block <see cref="Countdown"/> has a clock as well.</summary>
public sealed class MainMenuIconTime : Component
{
    private long endTime;
    private string prefix = "";
    private Action? timeOut;

    /// <param name="end">The server's second; 0 counts nothing and leaves the label as it is.</param>
    /// <param name="titleStr">Stands before the time.</param>
    public void Init(long end, Action? timeOutCall = null, string titleStr = "")
    {
        (endTime, timeOut, prefix) = (end, timeOutCall, titleStr);
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (endTime <= 0)
            return;
        var left = endTime - ServerClock.Now;
        Object.Get<Label>()!.Text = left > 0 ? prefix + TimeUtility.Countdown(left) : "";
        if (left > 0)
            return;
        // Cleared first: the call may begin the next countdown.
        endTime = 0;
        timeOut.Call();
    }
}
