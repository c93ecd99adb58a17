/*
 * Looks up the step's target once when the step starts and re-aims the pointer at it in
 * OnLateFrame; a battle step hides mContainer and returns before the lookup.
 */
namespace Sixways.Game.Player;

/// <summary>Points at a thing of the scene. In a battle it only speaks.</summary>
public sealed class GuideViewPoint3D : GuideViewPoint
{
    private const float Side = 110;

    private SceneObject? target;

    public static GuideViewPoint3D Create() => GuideView.New<GuideViewPoint3D>("guide_view_point2");

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        if (GuideManager.IsBattleType(Guide.Type))
        {
            mContainer.Active = false;
            return;
        }
        target = FindObjWQUtility.Find(step.Path);
        Follow();
    }

    protected override void OnLateFrame() => Follow();

    private void Follow()
    {
        // Computed anew at each call, as target and view may move; once the target is gone, the
        // pointer stays where it was.
        if (target.Alive())
            PointAt(Transform.ToLocal(UIManager.GetInstance().ToWidgetPoint(target.Transform.Position)).AsVector2(), new(Side));
    }

    private void ClickStep()
    {
        mContainer.Active = false;
        View.OnClickStep(null);
    }
}
