namespace Sixways.Game.Guild;

/// <summary>
/// A reel: a column of digits that slides down in steps. The lowest one goes back to the top as the next digit, and once the reel knows its
/// digit it stops when that stands in the middle.
/// </summary>
public sealed class RollBox : Component
{
    private const float TickSeconds = .05f, RestSeconds = .1f;
    private const float TopPlace = 250, WrapPlace = -172;
    private const int Digits = 10;

    /// <summary>How far the digits slide in a step, and how far they are apart.</summary>
    public float rollSpeek = 90, disVector = 125;

    // The digit that comes in at the top is three ahead of the one that then stands in the middle.
    private int lastSort = 3, nowSort;

    private Label[] rollItems = [];
    private Action? ended;
    private int? answer;

    public void Begin(Action whenEnded)
    {
        ended = whenEnded;
        Repeat(0, TickSeconds, RollStart);
    }

    public void RollEnd(int digit) => answer = digit;

    private void RollStart()
    {
        foreach (var label in rollItems)
            label.Transform.LocalPosition -= new Vector3(0, rollSpeek, 0);
        if (rollItems[^1].Transform.LocalPosition.Y > WrapPlace)
            return;
        var wrapped = rollItems[^1];
        wrapped.Transform.LocalPosition = rollItems[0].Transform.LocalPosition + new Vector3(0, disVector, 0);
        wrapped.Text = $"{lastSort}";
        rollItems = [wrapped, .. rollItems[..^1]];
        (lastSort, nowSort) = ((lastSort + 1) % Digits, (nowSort + 1) % Digits);
        if (nowSort == answer)
            Stop();
    }

    private void Stop()
    {
        Cancel(RollStart);
        foreach (var (place, label) in rollItems.Index())
            label.Transform.LocalPosition = new(0, TopPlace - disVector * place, 0);
        After(RestSeconds, () => ended.Call());
    }
}
