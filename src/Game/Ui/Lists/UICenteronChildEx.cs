namespace Sixways.Game.Ui;

/// <summary>
/// Pages of a scroll view: a short drag springs back to the page, and a turn that the screen has begun is not undone by a drag.
/// </summary>
public sealed class UICenteronChildEx : CentreOnChild
{
    private Vector3? startPos;
    private bool isMoving;

    public override void CentreOn(SceneObject child)
    {
        isMoving = true;
        base.CentreOn(child);
    }

    public override void OnDragFinished()
    {
        var way = Vector3.Distance(startPos ?? default, ScrollView!.Transform.LocalPosition);
        // The drag has stopped the spring, so a page that was on its way is sent off again.
        if (Centred != null && (isMoving || way < NextPage))
            base.CentreOn(Centred);
        else
            Recentre();
    }

    protected override void OnStarted()
    {
        Enabled = ScrollView != null;
        ScrollView?.DragStarted += () => startPos = ScrollView.Transform.LocalPosition;
        Finished += () => isMoving = false;
        base.OnStarted();
    }
}
