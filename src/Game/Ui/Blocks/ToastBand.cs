namespace Sixways.Game.Ui;

/// <summary>A passing notice of one line, on a dark band that is as wide as it needs.</summary>
public sealed class ToastBand : CaptionedBlock
{
    private const int BandHeight = 58, SideRoom = 130, BellRoom = 36;

    protected override void Compose()
    {
        var band = Cover("ground", "toast_band");
        var text = Write("caption", Text, Lettering.Strong(20), BellRoom / 2f, 0, Screen.Width - 2 * SideRoom);
        band.Size = new(text.Width + 2 * SideRoom, BandHeight);
        DrawSquare("bell", "sign_bell", -text.Width / 2f - 4, 0, 30);
    }
}
