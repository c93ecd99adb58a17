using static BaseEntity.Types;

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

    /// <summary>What is paid besides, such as the tickets of a harder road.</summary>
    public (int Coin, string Amount, bool TooDear) Besides { get; set => Set(ref field, value); }

    /// <summary>What the player can't pay for doesn't shine. A press still tells him where to get it.</summary>
    protected override ButtonKind ShownKind => Price != "" && (TooDear || Besides.TooDear) ? ButtonKind.Plain : Kind;

    /// <summary>Shows a price, in the colour of shortage when less is owned. What costs nothing is free.</summary>
    /// <param name="owned">What the bag holds, unless told otherwise.</param>
    public void Show(int coin, long price, long? owned = null)
    {
        if (price == 0)
        {
            ShowFree(coin);
            return;
        }
        (Coin, Price, TooDear) = (coin, $"{price:N0}", (owned ?? KnapsackManager.Instance.GetItemNum(coin)) < price);
    }

    /// <summary>Shows a price in money. What the platform's store does not know has none, and can't be bought.</summary>
    public void ShowMoney(string? price) => (Coin, Price, TooDear, Grey) = (0, price ?? "", false, price == null);

    /// <summary>Shows a price of one thing or of two, so many times; none for an empty one.</summary>
    /// <param name="owned">How much the player has of an item: what the bag holds, unless told otherwise.</param>
    public void Show(IReadOnlyList<CostInfo> costs, int times = 1, Func<int, long>? owned = null)
    {
        if (costs.Count == 0)
        {
            (Price, TooDear, Besides) = ("", false, default);
            return;
        }
        owned ??= item => KnapsackManager.Instance.GetItemNum(item);
        using var changes = Together();
        Show(costs[0].Type, (long)times * costs[0].Num, owned(costs[0].Type));
        Besides = costs.Count > 1
            ? (costs[1].Type, $"{times * costs[1].Num:N0}", owned(costs[1].Type) < (long)times * costs[1].Num)
            : default;
    }

    /// <summary>Shows what a fight takes, or that it is free just now.</summary>
    /// <param name="usual">What it takes at other times.</param>
    public void ShowFight(IReadOnlyList<CostInfo> costs, IReadOnlyList<CostInfo> usual)
    {
        if (costs.Count == 0 && usual.Count > 0)
            ShowFree(usual[0].Type);
        else
            Show(costs);
    }

    /// <summary>Shows the word for nothing in the price's place.</summary>
    /// <param name="coin">What is paid at other times.</param>
    public void ShowFree(int coin = 0) =>
        (Coin, Price, TooDear, Besides) = (coin, LanguageTool.GetText("story_challge_first_free"), false, default);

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
        if (Besides.Coin == 0)
        {
            ComposePrice("", Coin, Price, TooDear, 0, y, Room);
            return;
        }
        ComposePrice("", Coin, Price, TooDear, -Room / 4, y, Room / 2);
        ComposePrice("_besides", Besides.Coin, Besides.Amount, Besides.TooDear, Room / 4, y, Room / 2);
    }

    private void ComposePrice(string suffix, int coin, string amount, bool tooDear, float x, float y, float room)
    {
        var coinRoom = coin == 0 ? 0 : CoinRoom;
        // The colour of shortage cannot be read on a bright button.
        var plate = tooDear ? Draw($"plate{suffix}", "ground_well", x, y, room, PlateHeight) : null;
        var price = Write($"price{suffix}", amount, Lettering.Count(18).In(tooDear ? Palette.Bad : Ink),
            x + coinRoom / 2, y, room - coinRoom);
        plate?.Width = (int)(price.Width + coinRoom + 2 * PlateRim);
        if (coin != 0)
            DrawSquare($"coin{suffix}", $"item_{coin}", x - price.Width / 2f - 3, y, CoinSide);
    }
}
