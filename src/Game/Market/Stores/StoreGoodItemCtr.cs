namespace Sixways.Game.Market;

/// <summary>A good on the shelf: what it is, what it was, how many are left, and its price on the button that buys it.</summary>
public sealed class StoreGoodItemCtr : Component
{
    private KnapsackItemCtr iconCtr = null!;
    private Badge discount = null!;
    private Label goodName = null!, limitLab = null!, boughtLab = null!;
    private OldPrice oldPrice = null!;
    private PriceButton buyBtn = null!;
    private StoreOffer offer = null!;

    /// <param name="isBargain">The one golden button of a shelf is that of its best offer.</param>
    public void SetData(StoreOffer shown, bool isBargain)
    {
        offer = shown;
        iconCtr.Init(offer.Reward);
        GameUtil.SetItemNameById(goodName, offer.Reward.Type);
        (limitLab.Text, limitLab.Colour) = offer.Lock is { } reason ? (reason, Palette.Bad) : (Left(), Palette.Mist);
        discount.Object.Active = offer.OldPrice > 0;
        discount.Text = LanguageTool.GetText("discount", offer.Discount);
        oldPrice.Show(discount.Object.Active && !offer.IsSoldOut ? $"{offer.OldPrice:N0}" : "", offer.Cost.Type);
        buyBtn.Show(offer.Cost.Type, offer.Cost.Num);
        (buyBtn.Kind, buyBtn.Grey) = (isBargain ? ButtonKind.Main : ButtonKind.Plain, offer.Lock != null);
        (buyBtn.Object.Active, boughtLab.Object.Active) = (!offer.IsSoldOut, offer.IsSoldOut);
    }

    /// <summary>How many are left. Of a fragment the player sees how far he is, of the guild's goods that they can be had.</summary>
    private string Left()
    {
        var (item, need) = (offer.Reward.Type, KnapsackManager.Instance.Rows.RecipeOf(offer.Reward.Type)?.Costs.FirstOrDefault()?.Num ?? 0);
        var left = offer.Left is { } count and > 0 ? LanguageTool.GetText("store_left", count) : "";
        var owned = offer.IsOfGuild ? LanguageTool.GetText("can_buy")
            : need > 0 ? $"{KnapsackManager.Instance.GetItemNum(item):N0}/{need}" : "";
        return string.Join("   ", ((string[])[owned, left]).Where(text => text != ""));
    }

    private void OnBuy()
    {
        if (offer.Lock != null)
            WeakTipCtrl.Create(offer.Lock);
        else
            Choose(offer);
    }

    /// <summary>Other goods may lie here by the time that the player has decided: he gets what he was shown, or nothing.</summary>
    private static void Choose(StoreOffer chosen) => BuyTipCtrl.CreateForStore(chosen.Reward.Type, chosen.Cost, (count, close) =>
    {
        if (ShopManager.Instance.IsOnOffer(chosen))
        {
            ShopManager.Instance.BuyShopItem(chosen.Store, chosen.Id, count, _ => close());
            return;
        }
        close();
        WeakTipCtrl.CreateTip("store_goods_changed");
        // Whoever only visits the black market sees no hour strike, and nobody has asked for its new goods yet.
        NetHeartBeatManager.Instance.SendHeartBeat();
    }, chosen.Left, chosen.Reward.Num);
}
