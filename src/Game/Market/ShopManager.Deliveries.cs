using static BaseEntity.Types;

namespace Sixways.Game.Market;

// The server's word that a purchase has been delivered. It repeats it until the client has answered, so that no purchase arrives unseen.
public sealed partial class ShopManager
{
    private readonly HashSet<string> knownDeliveries = [];

    /// <summary>Delivered, but not yet shown to the player.</summary>
    private readonly List<JsonValue> unshown = [];

    /// <summary>Shows what purchases have given, each once. One whose product is not known waits for the next change of scene.</summary>
    public void ShowShopReward()
    {
        foreach (var delivery in unshown.ToArray())
        {
            if (GetGoodItem(delivery.GetInt("goodId")) is not { } product)
                continue;
            unshown.Remove(delivery);
            Show(delivery, product);
        }
    }

    private static void Show(JsonValue delivery, ShopItemConfig product)
    {
        if (product.Type is ProductType.MonthCard or ProductType.LifeCard)
            WeakTipCtrl.CreateTip(product.Type == ProductType.LifeCard ? "life_card_suc" : "buy_month_card_suc");
        else if (product.Type == ProductType.DiamondPack)
            RewardTip.Create(
                [new RewardInfo { Type = KnapsackType.Diamond, Num = product.Money * (delivery.GetInt("fpd") == 1 ? 2 : 1) }], TellPoints);
        else
            RewardTip.Create(RewardTip.TransformToReward(delivery[NetStatus.REWARD_INFO]), TellPoints);

        void TellPoints() => VIPAddCtrl.CreateAddScore(product.VipScore, isHideLevelTip: true);
    }

    [SyncMessage(SyncMessageType.PurchaseCompleted)]
    private void OnPurchaseCompleted(JsonValue message)
    {
        new SocketIOCommand(NetProtocol.ON_GET_PLAYERINFOBYGPID).Send();
        // The Big Wheel counts what has been bought.
        if (ActivityManager.Instance.CheckFestivalActOpen(OperateEvenType.DiamondTurntable))
            ActivityManager.Instance.LoadFestival();
        if (!knownDeliveries.Add(message.GetString("orderNo")))
            return;
        unshown.Add(message);
        if (!HasProducts)
        {
            SendRecharge(reply =>
            {
                ServerSuccess(reply);
                Report(message);
            });
            return;
        }
        Report(message);
    }

    /// <summary>To the statistics, and to the player unless a scene is changing: the next one shows it then.</summary>
    private void Report(JsonValue delivery)
    {
        if (GetGoodItem(delivery.GetInt("goodId")) is not { } product)
            return;
        var payment = delivery.DeepCopy().Add("itemId", product.IapId).Add("price", product.Price)
            .Add("itemName", JsonValue.Text(product.Name));
        StatManager.GetInstance().OnStat(StatType.PayConfirm, payment);
        if (!SVSceneManager.GetInstance().IsLoadingScene())
            ShowShopReward();
    }
}
