namespace Sixways.Game.Summit;

/// <summary>A place in a bracket: whoever has won it, or the two who will fight for it.</summary>
public sealed class OutGamePlayerHeadItem : Component
{
    /// <summary>The name stands below the head.</summary>
    public bool showsName;

    private const int FrameOfMatch = 3;

    private ItemPicture playerIcon = null!;
    private ItemPicture[] rivals = [];
    private Label playerNameLab = null!;
    private Label[] rivalNames = [];
    private string groupName = "";
    private OutGameMatch? match;

    /// <param name="won">The match that leads to this place; null while nobody knows who will fight it.</param>
    /// <param name="next">The match to which this place leads, once it is known.</param>
    public void SetInfo(string group, OutGameMatch? won, OutGameMatch? next)
    {
        (groupName, match) = (group, next ?? won);
        var winner = won?.Winner;
        playerIcon.Show(winner == null ? "" : GameUtil.GetIconString(winner.icon), FrameOfMatch);
        (playerIcon.Grey, playerIcon.Selected) = (next is { IsOver: true } && next.Winner!.gpId != winner?.gpId, winner is { IsMe: true });
        playerNameLab.Text = showsName ? Label.Plain(winner?.name ?? "") : "";
        var hasRivals = won is { IsOver: false };
        playerIcon.Object.Active = !hasRivals;
        foreach (var (rival, icon) in new[] { won?.attack, won?.defend }.Zip(rivals))
        {
            icon.Object.Active = hasRivals;
            icon.Show(GameUtil.GetIconString(rival?.icon ?? 0), FrameOfMatch);
            icon.Selected = rival is { IsMe: true };
        }
        foreach (var (rival, name) in new[] { won?.attack, won?.defend }.Zip(rivalNames))
            name.Text = hasRivals ? Label.Plain(rival?.name ?? "") : "";
    }

    private void OnMatch()
    {
        if (match != null)
            UILineup.Create(groupName, match);
    }
}
