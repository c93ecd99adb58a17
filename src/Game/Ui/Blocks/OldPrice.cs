namespace Sixways.Game.Ui;

/// <summary>What something cost before: a pale price, struck through, beside its coin. Empty without one.</summary>
public sealed class OldPrice : CaptionedBlock
{
    private const float Beyond = 4, Stroke = 2;

    /// <summary>The item that is paid; 0 for money, which names itself.</summary>
    public int Coin { get; set => Set(ref field, value); }

    /// <summary>Where the price stands in its box: Left, Centre or Right.</summary>
    public Pivot Side { get; set => Set(ref field, value); } = Pivot.Centre;

    public void Show(string price, int coin)
    {
        using (Together())
            (Text, Coin) = (price, coin);
    }

    protected override void Compose()
    {
        if (Text == "")
            return;
        var coinRoom = Coin < 1 ? 0 : Height;
        var price = Write("price", Text, Lettering.Strong(Math.Clamp(Height * .7f, 15, 24)).In(Palette.Ash.Light),
            0, 0, Width - 2 * Beyond - coinRoom);
        var reach = price.Width / 2f + Beyond;
        var start = Side switch
        {
            Pivot.Left => Left,
            Pivot.Right => Right - 2 * reach - coinRoom,
            _ => -reach - coinRoom / 2f,
        };
        if (Coin >= 1)
            DrawSquare("coin", GameUtil.GetItemIconOfId(Coin), start + coinRoom / 2f, 0, coinRoom);
        var middle = start + coinRoom + reach;
        MoveTo(price, middle);
        Draw("stroke", "white", middle, 0, 2 * reach, Stroke).Colour = Palette.Bad;
    }
}
