namespace Sixways.Game.Ui;

/// <summary>What something cost before: a pale price, struck through. Empty without one.</summary>
public sealed class OldPrice : CaptionedBlock
{
    private const float Beyond = 4, Stroke = 2;

    /// <summary>Where the price stands in its box: Left, Centre or Right.</summary>
    public Pivot Side { get; set => Set(ref field, value); } = Pivot.Centre;

    protected override void Compose()
    {
        if (Text == "")
            return;
        var price = Write("price", Text, Lettering.Strong(Math.Clamp(Height * .7f, 15, 24)).In(Palette.Ash.Light),
            0, 0, Width - 2 * Beyond);
        var reach = price.Width / 2f + Beyond;
        var middle = Side switch { Pivot.Left => Left + reach, Pivot.Right => Right - reach, _ => 0 };
        MoveTo(price, middle);
        Draw("stroke", "white", middle, 0, 2 * reach, Stroke).Colour = Palette.Bad;
    }
}
