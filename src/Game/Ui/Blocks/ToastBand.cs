namespace Sixways.Game.Ui;

/// <summary>A passing notice, no larger than it needs. What is too long for one line takes more.</summary>
public sealed class ToastBand : CaptionedBlock
{
    private const int LeastHeight = 42, QuietHeight = 34, SideRoom = 18, BellSide = 24, Rim = 16;
    private const int LongestLine = 560;

    /// <summary>Explains something instead of calling: without the bell, and in smaller letters.</summary>
    public bool IsQuiet { get; set => Set(ref field, value); }

    private float BellRoom => IsQuiet ? 0 : 32;

    protected override void Compose()
    {
        var ground = Cover("ground", "ground_tip");
        var text = Write("caption", Text, IsQuiet ? Lettering.Body(16).In(Palette.Ivory) : Lettering.Strong(18), BellRoom / 2, 0);
        text.Overflow = Overflow.Free;
        if (text.Width > LongestLine)
            (text.Overflow, text.Width) = (Overflow.Tall, LongestLine);
        ground.Size = Size = new(text.Width + BellRoom + 2 * SideRoom, Math.Max(IsQuiet ? QuietHeight : LeastHeight, text.Height + Rim));
        if (!IsQuiet)
            DrawSquare("bell", "sign_bell", -text.Width / 2f, 0, BellSide);
    }
}
