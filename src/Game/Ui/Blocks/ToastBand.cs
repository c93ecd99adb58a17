namespace Sixways.Game.Ui;

/// <summary>A passing notice, no larger than it needs. What is too long for one line takes more.</summary>
public sealed class ToastBand : CaptionedBlock
{
    private const int LeastHeight = 42, SideRoom = 18, BellSide = 24, BellRoom = 32, Rim = 16, MostWidth = 560;

    protected override void Compose()
    {
        var ground = Cover("ground", "ground_tip");
        var text = Write("caption", Text, Lettering.Strong(18), BellRoom / 2f, 0);
        text.Overflow = Overflow.Free;
        if (text.Width > MostWidth)
            (text.Overflow, text.Width) = (Overflow.Tall, MostWidth);
        ground.Size = Size = new(text.Width + BellRoom + 2 * SideRoom, Math.Max(LeastHeight, text.Height + Rim));
        DrawSquare("bell", "sign_bell", -text.Width / 2f, 0, BellSide);
    }
}
