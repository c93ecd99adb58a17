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

    protected virtual void ShowSteps(IReadOnlyList<ActStep> steps)
    {
        ItemGrid.ShowSteadily(steps, step => (step.EventId, step.Gear), (ComActContentItem item, ActStep step) => item.Show(step));
        // The page shows where the player goes on, also once he has taken all that stood before it.
        if (steps.FirstOrDefault(step => step.State != ActItemState.received) is { } next)
            ItemGrid.OpenAt(ItemGrid.PlaceOf((next.EventId, next.Gear)));
    }
}
