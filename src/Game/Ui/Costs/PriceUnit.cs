/*
 * Lays out a price in a single line and redraws it from four properties: item, amount, colour and
 * centring. Show sets the colour by comparing the amount with the bag, but only at the moment of
 * the call; ResourceCtrl repeats it on each change. SetPriceShow leaves the colour as it was.
 */
namespace Sixways.Game.Ui;

/// <summary>A price in one line: caption, the item's picture, the amount. It stands at the left of its box, or in the middle.</summary>
public class PriceUnit : CaptionedBlock
{
    private const float Gap = 8;

    public int Item { get; set => Set(ref field, value); }

    public string Amount { get; set => Set(ref field, value); } = "";

    public Colour AmountColour { get; set => Set(ref field, value); } = Palette.Ivory;

    public bool Centred { get; set => Set(ref field, value); }

    /// <summary>The amount, in the colour of shortage while the bag holds less.</summary>
    public void Show(int item, long amount)
    {
        SetPriceShow(item, GameUtil.GetAmountText(amount));
        SetColor(KnapsackManager.Instance.GetItemNum(item) < amount ? Palette.Bad : Palette.Ivory);
    }

    public void Init(string title, int itemType, long itemNum, bool isShowBg = false)
    {
        Text = title;
        SetPriceShow(itemType, itemNum, isShowBg);
    }

    /// <param name="isShowBg">Reads "owned/needed".</param>
    public void SetPriceShow(int itemType, long itemNum, bool isShowBg = false)
    {
        // With 30 owned and 50 needed the text reads "30/50".
        var owned = isShowBg ? GameUtil.GetAmountText(KnapsackManager.Instance.GetItemNum(itemType)) + "/" : "";
        SetPriceShow(itemType, owned + GameUtil.GetAmountText(itemNum));
    }

    public void SetPriceShow(int itemType, string itemNum) => (Item, Amount) = (itemType, itemNum);

    public void SetColor(Colour colour) => AmountColour = colour;

    protected override void Compose()
    {
        var size = Math.Clamp(Height * .55f, 16, 24);
        // Written before the caption, which only gets the width that amount and picture leave
        // over.
        var amount = Write("amount", Amount, Lettering.Strong(size).In(AmountColour).FromLeft, 0, 0);
        var coinRoom = Item < 1 ? 0 : Height + Gap / 2;
        var room = Math.Max(0, Width - amount.Width - coinRoom);
        var caption = Write("caption", Text, Lettering.Body(Math.Min(size, 18)).FromLeft, 0, 0, room);
        var captionRoom = Text == "" ? 0 : caption.Width + Gap;
        // Captions of 60, amounts of 50 and a height of 30 give 68 + 34 + 50 = 152, so the line
        // starts at -76 and the amount at 26.
        var start = Centred ? -(captionRoom + coinRoom + amount.Width) / 2 : Left;
        MoveTo(caption, start);
        MoveTo(amount, start + captionRoom + coinRoom);
        if (Item >= 1)
            DrawSquare("coin", GameUtil.GetItemIconOfId(Item), start + captionRoom + Height / 2f, 0, Height);
    }
}
