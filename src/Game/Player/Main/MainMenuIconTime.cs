namespace Sixways.Game.Player;

/// <summary>
/// Counts down on its label, in a sentence if need be, and calls once when the time is up. The block <see cref="Countdown"/> has a clock as
/// well.
/// </summary>
public sealed class MainMenuIconTime : Component
{
    private long endTime;
    private string sentence = "";
    private Action? timeOut;

    /// <param name="end">The server's second; 0 counts nothing and leaves the label as it is.</param>
    /// <param name="timeKey">The key of a text with a place for minutes and seconds; empty for the bare time.</param>
    public void Init(long end, Action? timeOutCall = null, string timeKey = "")
    {
        (endTime, timeOut, sentence) = (end, timeOutCall, timeKey);
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (endTime <= 0)
            return;
        var left = endTime - ServerClock.Now;
        Object.Get<Label>()!.Text = left <= 0 ? ""
            : sentence == "" ? TimeUtility.Countdown(left)
            : LanguageTool.GetText(sentence, TimeUtility.ConvertTimeFromTimeSpan2(left));
        if (left > 0)
            return;
        // Cleared first: the call may begin the next countdown.
        endTime = 0;
        timeOut.Call();
    }
}
