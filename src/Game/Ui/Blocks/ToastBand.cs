namespace Sixways.Game.Ui;

/// <summary>A passing notice on a dark band that is as wide as it needs. What is too long for one line takes more.</summary>
public sealed class ToastBand : CaptionedBlock
{
    private const int BandHeight = 58, SideRoom = 130, BellRoom = 36, Rim = 26;

    protected override void Compose()
    {
        var band = Cover("ground", "toast_band");
        var text = Write("caption", Text, Lettering.Strong(20), BellRoom / 2f, 0);
        text.Overflow = Overflow.Free;
        if (text.Width > Screen.Width - 2 * SideRoom)
            (text.Overflow, text.Width) = (Overflow.Tall, (int)Screen.Width - 2 * SideRoom);
        band.Size = new(text.Width + 2 * SideRoom, Math.Max(BandHeight, text.Height + Rim));
        DrawSquare("bell", "sign_bell", -text.Width / 2f - 4, 0, 30);
    }
}
