namespace Sixways.Game.Teams;

/// <summary>
/// A screen on which the player drags heroes between a list and places. What is derived from it decides what a drop means.
/// </summary>
public abstract class HeroBoard : UIComponent
{
    /// <summary>Who is being dragged.</summary>
    public DragTeamController? InHand { get; private set; }

    internal virtual bool MayDrag => true;

    protected abstract IReadOnlyList<TeamEmbattlePitCtrl> Pits { get; }

    /// <summary>Where the player takes heroes off the plan.</summary>
    protected abstract SceneObject ListArea { get; }

    internal void PickUp(DragTeamController token)
    {
        InHand = token;
        token.SetLifted(true);
        CarryOver(null);
    }

    internal void CarryOver(SceneObject? surface)
    {
        var under = surface?.Above<TeamEmbattlePitCtrl>();
        foreach (var pit in Pits)
            pit.Invite(pit.isOpen && pit == under ? InvitationKind.Here : InvitationKind.Open);
    }

    /// <param name="from">Where the hero stood; 0 in the list.</param>
    internal void Drop(int hero, int from, SceneObject? surface)
    {
        PutDown();
        if (surface?.Above<TeamEmbattlePitCtrl>() is { } pit)
        {
            if (pit.isOpen)
                DropOn(pit, hero, from);
        }
        else if (from > 0 && surface?.IsWithin(ListArea) == true)
        {
            TakeOff(from);
        }
    }

    protected abstract void DropOn(TeamEmbattlePitCtrl pit, int hero, int from);

    protected abstract void TakeOff(int from);

    /// <summary>A drag that ended outside the window, or with another screen on top, is none.</summary>
    protected override void OnFrame()
    {
        if (InHand != null && DragItem.Carried.Count == 0)
            PutDown();
    }

    private void PutDown()
    {
        if (InHand.Alive())
            InHand.SetLifted(false);
        InHand = null;
        foreach (var pit in Pits)
            pit.Invite(InvitationKind.None);
    }
}
