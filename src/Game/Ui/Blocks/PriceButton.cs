namespace Sixways.Game.Ui;

/// <summary>A button that names its price: the caption above, coin and amount below. Without a caption the price stands alone.</summary>
public sealed class PriceButton : Button
{
    private const float CoinSide = 25, CoinRoom = 28, PlateHeight = 22, PlateRim = 8;

    /// <summary>The item that is paid; 0 shows the price without a coin.</summary>
    public int Coin { get; set => Set(ref field, value); }

    /// <summary>The amount as it is shown; without one this is a plain button.</summary>
    public string Price { get; set => Set(ref field, value); } = "";

    public bool TooDear { get; set => Set(ref field, value); }

    /// <summary>Shows a price, in the colour of shortage when less is owned.</summary>
    public void Show(int coin, long price, long owned = long.MaxValue) => (Coin, Price, TooDear) = (coin, $"{price:N0}", owned < price);

    protected override void ComposeFace(float y)
    {
        if (Price == "")
        {
            base.ComposeFace(y);
            return;
        }
        if (Text != "")
        {
            Write("caption", Text, Lettering.Button(Math.Clamp(Height * .3f, 16, 26)).In(Ink), 0, y + Height * .17f, Room);
            y -= Height * .2f;
        }
        var coinRoom = Coin == 0 ? 0 : CoinRoom;
        // The colour of shortage cannot be read on a bright button.
        var plate = TooDear ? Draw("plate", "ground_well", 0, y, Room, PlateHeight) : null;
        var price = Write("price", Price, Lettering.Count(18).In(TooDear ? Palette.Bad : Ink), coinRoom / 2, y, Room - coinRoom);
        plate?.Width = (int)(price.Width + coinRoom + 2 * PlateRim);
        if (Coin != 0)
            DrawSquare("coin", $"item_{Coin}", -price.Width / 2f - 3, y, CoinSide);
    }
}
