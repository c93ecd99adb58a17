namespace Sixways.Game.Summit;

/// <summary>A place in a bracket: whoever has won it, or the two who will fight for it.</summary>
public sealed class OutGamePlayerHeadItem : Component
{
    /// <summary>The name stands below the head.</summary>
    public bool showsName;

    /// <summary>
    /// Or it stands so far beside the head, but for the time in which the plate of the next match names both and needs the room.
    /// </summary>
    public float nameBeside;

    public int head = 46;

    /// <summary>Where the plate of two rivals stands beside the place.</summary>
    public float pairingAt;

    /// <summary>The place that the winner reaches, seen from this one.</summary>
    public Vector2 way;

    private const int FrameOfMatch = 3;

    private KnockoutWay onward = null!;
    private ItemPicture playerIcon = null!;
    private Card pairing = null!;
    private ItemPicture[] rivals = [];
    private Label[] rivalNames = [];
    private Label playerNameLab = null!;
    private string groupName = "";
    private OutGameMatch? match;

    protected override void OnCreated()
    {
        const float below = 12, offTheWay = 12;
        const int roomBeside = 102;
        const float roomBelow = 1.35f;
        onward.To = way;
        playerIcon.Size = new(head);
        // Below the head the ways to it pass on both sides.
        (playerNameLab.Pivot, playerNameLab.Width) = nameBeside == 0
            ? (Pivot.Centre, (int)(head * roomBelow))
            : (nameBeside > 0 ? Pivot.Left : Pivot.Right, roomBeside);
        // The way turns up or down beside the head, and the name stands on its other side.
        playerNameLab.Transform.LocalPosition = nameBeside == 0
            ? new(0, -head / 2f - below, 0)
            : new(nameBeside, way.Y > 0 ? -offTheWay : offTheWay, 0);
        pairing.Transform.LocalPosition = new(pairingAt, 0, 0);
    }

    /// <param name="won">The match that leads to this place; null while nobody knows who will fight it.</param>
    /// <param name="next">The match to which this place leads, once it is known.</param>
    public void SetInfo(string group, OutGameMatch? won, OutGameMatch? next)
    {
        (groupName, match) = (group, next ?? won);
        var winner = won?.Winner;
        playerIcon.Show(winner == null ? "" : GameUtil.GetIconString(winner.icon), FrameOfMatch);
        (playerIcon.Grey, playerIcon.Selected) = (next is { IsOver: true } && next.Winner!.gpId != winner?.gpId, winner is { IsMe: true });
        var hasRoom = nameBeside == 0 ? showsName : next is not { IsOver: false };
        playerNameLab.Text = hasRoom ? Label.Plain(winner?.name ?? "") : "";
        onward.Own = winner is { IsMe: true };
        ShowRivals(won is { IsOver: false } ? [won.attack, won.defend] : []);
    }

    private void ShowRivals(OutGameHead[] both)
    {
        (pairing.Object.Active, playerIcon.Object.Active) = (both.Length > 0, both.Length == 0);
        pairing.Chosen = both.Any(rival => rival.IsMe);
        onward.Hidden = both.Length == 0 ? 0 : pairing.Width / 2f + pairingAt * MathF.Sign(way.X);
        foreach (var (side, rival) in both.Index())
        {
            rivals[side].Show(GameUtil.GetIconString(rival.icon), FrameOfMatch);
            rivalNames[side].Text = Label.Plain(rival.name);
            rivalNames[side].Colour = rival.IsMe ? Palette.Honey : Palette.Ivory;
        }
    }

    private void OnMatch()
    {
        if (match != null)
            UILineup.Create(groupName, match);
    }
}
