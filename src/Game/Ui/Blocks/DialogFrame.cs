namespace Sixways.Game.Ui;

/// <summary>A window whose title stands on a plate that breaks its upper edge. It has a close mark when somebody listens.</summary>
public sealed class DialogFrame : CaptionedBlock
{
    private const int PlateHeight = 52, LeastPlateWidth = 220, TitleSideRoom = 36, CornerRoom = 110;

    public DialogFrame() => Size = new(560, 320);

    public event Action? Close;

    protected override void Compose()
    {
        Cover("ground", "ground_window");
        TakeTouches();
        if (Text != "")
        {
            var plate = Draw("plate", "ground_chosen", 0, Top - 2, LeastPlateWidth, PlateHeight);
            var title = Write("title", Text, Lettering.Title(28), 0, Top - 2, Width - 2 * CornerRoom);
            plate.Width = Math.Max(LeastPlateWidth, title.Width + 2 * TitleSideRoom);
        }
        if (Close != null)
            Part<CloseMark>("close", Right - 14, Top - 14).SetClick(() => Close.Call());
    }
}
