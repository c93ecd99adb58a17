namespace Sixways.Game.Net;

// The server's word that a purchase for real money has been delivered.
public sealed partial class NetCmdManager
{
    private const int DiamondPack = 1, MonthCard = 200, LifeCard = 201;

    // Delivered, but not yet shown to the player.
    private JsonValue? order;

    /// <summary>Shows what the last purchase gave, once. An order whose product is not known waits for the next change of scene.</summary>
    public void ShowShopReward()
    {
        if (order is not { } shown || ShopManager.Instance.GetGoodItem(shown.GetInt("goodId")) is not { } product)
            return;
        order = null;
        var diamonds = product.Money * (shown.GetInt("fpd") == 1 ? 2 : 1);
        if (product.Type is MonthCard or LifeCard)
            WeakTipCtrl.CreateTip(product.Type == LifeCard ? "life_card_suc" : "buy_month_card_suc");
        else if (product.Type == DiamondPack)
            RewardTip.Create([new BaseEntity.Types.RewardInfo { Type = KnapsackType.Diamond, Num = diamonds }]);
        else
            RewardTip.Create(shown[NetStatus.REWARD_INFO]);
    }

    [SyncMessage(SyncMessageType.PurchaseCompleted)]
    private void OnPurchaseCompleted(JsonValue message)
    {
        order = message;
        var shop = ShopManager.Instance;
        if (shop.GetGoodItem(message.GetInt("goodId")) is { } product)
        {
            message.Add("itemId", product.IapId).Add("price", product.Price).Add("itemName", JsonValue.Text(product.Name));
            StatManager.GetInstance().OnStat(StatType.PayConfirm, message);
            if (!SVSceneManager.GetInstance().IsLoadingScene())
                ShowShopReward();
        }
        else if (!shop.HasProducts)
        {
            shop.SendRecharge(shop.ServerSuccess);
        }
        new SocketIOCommand(NetProtocol.ON_GET_PLAYERINFOBYGPID).Send();
    }
}
