namespace Sixways.Game.Ui;

/// <summary>A window whose title stands on a plate that breaks its upper edge. It has a close mark when somebody listens.</summary>
public sealed class DialogFrame : CaptionedBlock
{
    private const int PlateHeight = 52, LeastPlateWidth = 220, TitleSideRoom = 36, CornerRoom = 110, PlateSinks = 2;

    /// <summary>The upper edge of the title's plate on the screen.</summary>
    public float PlateTop => Corners[2].Y + PlateHeight / 2 - PlateSinks;

    public DialogFrame() => Size = new(560, 320);

    public event Action? Close;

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
