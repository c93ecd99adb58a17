namespace Sixways.Game.Guild;

/// <summary>Three reels that stop one after the other on the digits of a roll.</summary>
public sealed class RollNumCtrl : UIComponent
{
    private const int Highest = 999;

    /// <summary>Seconds until the first reel is told its digit; before that a tap does not close.</summary>
    public float rollTime = .5f;

    private RollBox[] rollBoxs = [];
    private int[] resultList = [];
    private bool isAnim = true;

    /// <param name="result">From 0 to 999.</param>
    public static RollNumCtrl Create(int result)
    {
        var screen = Create<RollNumCtrl>("RollNumCtrl");
        result = Math.Clamp(result, 0, Highest);
        screen.resultList = [result / 100, result / 10 % 10, result % 10];
        foreach (var (place, reel) in screen.rollBoxs.Index())
            reel.Begin(() => screen.RollEnd(place + 1));
        screen.After(screen.rollTime, () =>
        {
            screen.isAnim = false;
            screen.RollEnd(0);
        });
        return screen;
    }

    public override void BackEnd()
    {
        if (!isAnim)
            base.BackEnd();
    }

    /// <summary>Tells a reel its digit; its end tells the next one.</summary>
    private void RollEnd(int reel)
    {
        if (reel < rollBoxs.Length)
            rollBoxs[reel].RollEnd(resultList[reel]);
    }

    private void OnTap() => BackEnd();
}
