namespace Sixways.Game.Ui;

/// <summary>A window whose title stands on a plate that breaks its upper edge. It has a close mark when somebody listens.</summary>
public sealed class DialogFrame : CaptionedBlock
{
    private const int PlateHeight = 52, LeastPlateWidth = 220, TitleSideRoom = 36, CornerRoom = 110, PlateSinks = 2;

    /// <summary>What a short list has left over at the lower edge.</summary>
    private int spareRoom;

    /// <summary>The upper edge of the title's plate on the screen.</summary>
    public float PlateTop => Corners[2].Y + PlateHeight / 2 - PlateSinks;

    public DialogFrame() => Size = new(560, 320);

    public event Action? Close;

    /// <summary>
    /// Ends the window below a list that doesn't fill it. What stands below the list moves up, all else keeps its distance from the title. To be
    /// called whenever the list has been filled.
    /// </summary>
    public void EndBelow(UIEndlessList list, int leastRows)
    {
        var rows = (list.Count + list.PerLine - 1) / list.PerLine;
        var room = Math.Max(0, list.Height - (int)list.Cell.Y * Math.Max(leastRows, rows));
        var change = room - spareRoom;
        var listEnd = list.Transform.LocalPosition.Y - list.Height / 2f + spareRoom;
        foreach (var child in Object.Children)
        {
            // The middle of a list may itself lie below the end of its few rows.
            var isBelow = child != list.Object && child != list.empty && child.Transform.LocalPosition.Y < listEnd;
            child.Transform.LocalPosition += new Vector3(0, (isBelow ? change : -change) / 2f, 0);
        }
        spareRoom = room;
        Height -= change;
    }

    protected override void Compose()
    {
        Cover("ground", "ground_window");
        TakeTouches();
        if (Text != "")
        {
            var plate = Draw("plate", "ground_chosen", 0, Top - PlateSinks, LeastPlateWidth, PlateHeight);
            var title = Write("title", Text, Lettering.Title(28), 0, Top - PlateSinks, Width - 2 * CornerRoom);
            plate.Width = Math.Max(LeastPlateWidth, title.Width + 2 * TitleSideRoom);
        }
        if (Close != null)
            Part<CloseMark>("close", Right - 14, Top - 14).SetClick(() => Close.Call());
    }
}
