namespace Sixways.Game.Player;

/// <summary>A film behind a cover that fades in and out. The step ends with it, or after four seconds.</summary>
public sealed class GuideViewPlayVideo : GuideViewModel
{
    private const float CoverSeconds = 2, LongestSeconds = 4;

    private FadeTween tween = null!;
    private bool isOver;

    public static GuideViewPlayVideo Create() => GuideView.New<GuideViewPlayVideo>("GuideViewPlayVideo");

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        tween.Play();
        After(CoverSeconds, Hide, TimeKind.Real);
        After(LongestSeconds, NextStep, TimeKind.Real);
    }

    private void Hide() => UIVideoPlayer.Play(mStepData.GetGameStringByKey("video") ?? "", NextStep);

    private void NextStep()
    {
        if (isOver)
            return;
        isOver = true;
        View.OnPostClickStep();
    }
}
