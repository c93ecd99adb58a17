namespace Sixways.Game.Ui;

/// <summary>A caption with its value right behind it: "Owned 12".</summary>
public sealed class Fact : CaptionedBlock
{
    private const float Gap = 7;

    public string Value { get; set => Set(ref field, value); } = "";

    /// <summary>Honey for power, time and treasure; good and bad for enough and short.</summary>
    public Colour ValueColour { get; set => Set(ref field, value); } = Palette.Ivory;

    public int FontSize { get; set => Set(ref field, value); } = 18;

    protected override void Compose()
    {
        var value = Write("value", Value, Lettering.Strong(FontSize).In(ValueColour).FromLeft, 0, 0);
        var caption = Write("caption", Text, Lettering.Body(FontSize).FromLeft, Left, 0, Math.Max(0, Width - value.Width - Gap));
        MoveTo(value, Left + caption.Width + Gap);
    }
}
