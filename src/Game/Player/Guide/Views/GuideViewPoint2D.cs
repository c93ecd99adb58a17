namespace Sixways.Game.Player;

/// <summary>Points at a control. A press on it goes through, and ends the step.</summary>
public class GuideViewPoint2D : GuideViewPoint
{
    private SceneObject? mTargetObj;

    /// <summary>The target lies on the screen that the player has before him.</summary>
    private bool IsSeen => mTargetObj is { ActiveInTree: true }
        && (UIManager.GetInstance().PeakUIComponent() is not { } top || mTargetObj.IsWithin(top.Object));

    public static GuideViewPoint2D Create() => GuideView.New<GuideViewPoint2D>("guide_view_point1");

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        mTargetObj = FindObjWQUtility.Find(WQUtility.GetPathWithoutParam(step.Path));
        Follow();
    }

    protected override void OnLateFrame() => Follow();

    /// <summary>The target may still be sliding in, or go for good.</summary>
    private void Follow()
    {
        if (!mTargetObj.Alive())
        {
            BaseGuideDataManager.Instance.ClearCurTaskData();
            return;
        }
        if (!IsSeen)
        {
            Hide();
            return;
        }
        Show();
        var (centre, size) = mTargetObj.Below<HitBox>() is { } box
            ? (box.Transform.ToWorld(box.Centre), box.Size.AsVector2())
            : (mTargetObj.Transform.Position, mTargetObj.Get<Widget>()?.Size ?? default);
        var place = Box.Around(Transform.ToLocal(centre).AsVector2(), size);
        // The frame must not cut a tag on the target's edge, nor a name that is wider than its picture.
        foreach (var part in (Widget?[])[mTargetObj.Below<Badge>()?.Object.Below<Sprite>(), mTargetObj.Child("caption")?.Get<Label>()])
        {
            if (part != null)
                place = place.Union(Box.Around(Transform.ToLocal(part.Centre).AsVector2(), part.Size));
        }
        PointAt(place.Centre, place.Size);
    }

    private void WeakStep() => View.OnClickStep(mTargetObj);
}
