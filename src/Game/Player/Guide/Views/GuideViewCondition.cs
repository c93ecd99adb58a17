/*
 * Ends its step when GUIDE_CONDITION_COMPLETE is dispatched, whatever its arguments; it checks no
 * condition itself.
 */
namespace Sixways.Game.Player;

/// <summary>Waits until a watched object has gone.</summary>
public sealed class GuideViewCondition : GuideViewModel
{
    public static GuideViewCondition Create() => GuideView.New<GuideViewCondition>("guide_view_condition");

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        WQMsgDispatcher.RegisterMsg(SceneEvent.GUIDE_CONDITION_COMPLETE, OnComplete);
    }

    /// <summary>
    /// Undoes the registration in StartGuide, or a later message would still call this view after
    /// its end.
    /// </summary>
    protected override void OnDestroyed() => WQMsgDispatcher.RemoveMsg(SceneEvent.GUIDE_CONDITION_COMPLETE, OnComplete);

    private void OnComplete(object[] arguments) => View.OnPostClickStep();
}
