namespace Sixways.Game.Events;

/// <summary>The page of an event that consists of steps: its picture, what it asks, and the steps side by side.</summary>
public class ComActContentCtrl : ComAct
{
    private ActTitle title = null!;
    private UIEndlessList ItemGrid = null!;

    public override void Refresh()
    {
        title.Show(EventId);
        ShowSteps(Manager.StepsOf(EventId));
    }

    protected virtual void ShowSteps(IReadOnlyList<ActStep> steps) =>
        ItemGrid.Show(steps, (ComActContentItem item, ActStep step) => item.Show(step));
}
