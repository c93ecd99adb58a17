namespace Sixways.Game.Market;

// A tab of the market has a red dot until it is opened that day.
public sealed partial class ShopManager
{
    private readonly DailyClicks clicks = new("shop_daily_red_");

    public void SetClick(int tabId)
    {
        clicks.Add(tabId);
        RedDots.Instance.Touch(WndType.BlackMark);
    }

    public bool GetTabRed(int tabId) => IsOpen(tabId) && !clicks.Has(tabId);

    [Lights(WndType.BlackMark, SceneEvent.NEW_DAY_UPDATE)]
    public bool GetEnterRed() => GetTabIds().Any(GetTabRed);
}
