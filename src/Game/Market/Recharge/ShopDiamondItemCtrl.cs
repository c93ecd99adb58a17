/*
 * Draws one row of the diamond list and orders its pack; ShopCtrl picks the golden row with the
 * same IsDoubled, so that row's title also tells of the double.
 */
namespace Sixways.Game.Market;

/// <summary>A pack of diamonds.</summary>
public sealed class ShopDiamondItemCtrl : Component
{
    private Sprite iconSp = null!;
    private Label diamondCountLab = null!, titleLab = null!;
    private PriceButton buyBtn = null!;
    private ShopItemConfig curConfig = null!;

    /// <summary>The first purchase of some packs gives the diamonds twice.</summary>
    public static bool IsDoubled(ShopItemConfig pack) => pack.DoublesFirstPurchase && PlayerInfo.Instance.isFirstRecharge(pack.IapId);

    public void SetData(ShopItemConfig pack, bool isGolden)
    {
        curConfig = pack;
        iconSp.SpriteName = pack.Icon;
        // The pack's own amount, even when doubled: a pack of 60 shows 60 here and gives the title
        // another 60, not 120.
        diamondCountLab.Text = $"{pack.Money:N0}";
        (titleLab.Text, titleLab.Colour) = IsDoubled(pack)
            ? (LanguageTool.GetText("first_pay_extral", $"{pack.Money:N0}"), Palette.Honey)
            : (LanguageTool.GetText("diamond_vip_score", pack.VipScore), Palette.Mist);
        buyBtn.ShowMoney(pack.PriceText);
        buyBtn.Kind = isGolden ? ButtonKind.Main : ButtonKind.Plain;
    }

    /// <summary>
    /// The pack is read at the press, so the row sells what SetData stored last.
    /// </summary>
    private void OnClickBuy() => buyBtn.SendOnce(() => ShopManager.Instance.GoPay(curConfig, Object.Above<UIComponent>()!.End));
}
