namespace Sixways.Game.Events;

/// <summary>The page of an event that consists of steps: its picture, what it asks, and the steps side by side.</summary>
public class ComActContentCtrl : ComAct
{
    private ActTitle title = null!;
    private UIEndlessList ItemGrid = null!;
    private bool isOpen;

    public override void Refresh()
    {
        title.Show(EventId);
        ShowSteps(Manager.StepsOf(EventId));
    }

    protected virtual void ShowSteps(IReadOnlyList<ActStep> steps)
    {
        ItemGrid.ShowSteadily(steps, step => (step.EventId, step.Gear), (ComActContentItem item, ActStep step) => item.Show(step));
        // The page opens where the player goes on. While he claims there, nothing moves away from under his hand.
        if (!isOpen && steps.FirstOrDefault(step => step.State != ActItemState.received) is { } next)
            ItemGrid.OpenAt(ItemGrid.PlaceOf((next.EventId, next.Gear)));
        isOpen |= steps.Count > 0;
    }
}
