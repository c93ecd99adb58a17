namespace Sixways.Game.Market;

// Each tab of the market has a red dot until it has been looked at that day.
public sealed partial class ShopManager
{
    private readonly DailyClicks clicks = new("shop_daily_red_");

    public void SetClick(int tabId) => clicks.Add(tabId);

    public bool GetTabRed(int tabId) => IsOpen(tabId) && !clicks.Has(tabId);

    [Lights(WndType.BlackMark)]
    public bool GetEnterRed() => GetTabIds().Any(GetTabRed);
}
