namespace Sixways.Game.Player;

/// <summary>A hand that shows a way again and again, and leaves everything to the player.</summary>
public abstract class GuideViewFinger : GuideViewModel
{
    protected SceneObject mFingerObj = null!;

    private GuideViewDialog? caption;
    private double began;

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        began = Clock.Real;
        if (step.Content == "")
            return;
        caption = GuideViewDialog.Create(new(DialogPos.Center, step.Content, IsMask: true));
        View.AddToRemovedList(caption.Object);
        caption.StartGuide(step);
        caption.GetDialog().LocalPosition = CaptionPlace;
    }

    /// <summary>The seconds of a way, and of the pause before the next one.</summary>
    protected virtual (float Way, float Pause) Beat => (1, 1);

    /// <summary>From where to where, in the interface; null while there is no way to show.</summary>
    protected abstract (Vector3 From, Vector3 To)? Way { get; }

    /// <summary>Below the title, where no milestone is.</summary>
    private static Vector3 CaptionPlace => new(0, 262, 0);

    /// <summary>The player reads a window that he has opened over the battle, such as the list of the strays.</summary>
    private static bool IsCovered => UIManager.GetInstance().PeakUIComponent() is not (null or FightWnd);

    protected override void OnLateFrame()
    {
        var isCovered = IsCovered;
        var way = isCovered ? null : Way;
        caption?.Object.Active = !isCovered;
        mFingerObj.Active = way is not null;
        if (way is not var (from, to))
            return;
        var share = Math.Min(1, (float)((Clock.Real - began) % (Beat.Way + Beat.Pause)) / Beat.Way);
        mFingerObj.Transform.LocalPosition = Vector3.Lerp(from, to, share * share * (3 - 2 * share));
    }
}
