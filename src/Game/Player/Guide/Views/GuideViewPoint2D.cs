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
            BaseGuideDataManager.Instance.Leave();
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
        var area = WithItsHouse(WithWhatJutsOut(Box.Around(centre.AsVector2(), size), mTargetObj), mTargetObj);
        PointAt(Transform.ToLocal(new(area.Centre, centre.Z)).AsVector2(), area.Size);
    }

    /// <summary>A badge or dot on the target's edge stands inside the frame as well.</summary>
    private static Box WithWhatJutsOut(Box area, SceneObject target) => target.All<Block>()
        .Where(block => block is Badge { Text: not "" } or RedDot)
        .Aggregate(area, (all, block) => all.Union(Box.Around(block.Transform.Position.AsVector2(), block.Size)));

    /// <summary>Whoever is led to a place's sign may press the place itself.</summary>
    private static Box WithItsHouse(Box area, SceneObject target) =>
        target.Get<PlaceSign>() is null || target.Get<FunctionButton>() is not { } sign ? area : target.Parent!.Children
            .Where(place => place.Get<FunctionButton>()?.function == sign.function)
            .Aggregate(area, (all, place) => all.Union(Box.Around(place.Transform.Position.AsVector2(), place.Get<Widget>()!.Size)));

    private void WeakStep() => View.OnClickStep(mTargetObj);
}
