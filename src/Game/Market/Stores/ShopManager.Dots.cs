namespace Sixways.Game.Market;

// A tab of the market has a red dot once a day, if it has new goods, and the player can pay them with what nobody takes elsewhere. Whoever
// wants what is there every day comes by himself.
public sealed partial class ShopManager
{
    /// <summary>What every place takes. Whoever wants to spend it comes by himself.</summary>
    private static readonly int[] Everyday = [KnapsackType.Diamond, KnapsackType.Coin];

    private readonly DailyClicks clicks = new("shop_daily_red_");

    public void SetClick(int tabId)
    {
        clicks.Add(tabId);
        RedDots.Instance.Touch(WndType.BlackMark);
    }

    public bool GetTabRed(int tabId) => IsOpen(tabId) && !clicks.Has(tabId) && GetTabStoreList(tabId)
        .Where(store => store.RefreshType != 0).SelectMany(store => GetOffers(store.StoreType)).Any(IsForItsOwnCoins);

    [Lights(WndType.BlackMark, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.NEW_DAY_UPDATE)]
    public bool GetEnterRed() => GetTabIds().Any(GetTabRed);

    private static bool IsForItsOwnCoins(StoreOffer offer) => offer is { IsSoldOut: false, Lock: null }
        && !Everyday.Contains(offer.Cost.Type) && KnapsackManager.Instance.IsItemEnough(offer.Cost.Type, offer.Cost.Num);
}
