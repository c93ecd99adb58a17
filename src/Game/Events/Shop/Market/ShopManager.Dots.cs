namespace Sixways.Game.Events;

// Each tab of the market has a red dot until it has been looked at that day.
public sealed partial class ShopManager
{
    private const string DAIY_RED_PATH = "shop_daily_red_";

    private ShopDailyRedEntity? red;

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    private static string RedFile => DAIY_RED_PATH + SessionManager.GetInstance().GetLoginId() + PlayerInfo.Instance.GpId;

    /// <summary>The tabs that have been opened today.</summary>
    public ShopDailyRedEntity GetRedEntity()
    {
        red ??= Files.LoadData(RedFile, ShopDailyRedEntity.Parser, VeskDataManager.DATA_LOG_FORMAT) ?? new();
        if (red.Day != DateTime.Now.Day)
            red = new() { Day = DateTime.Now.Day };
        return red;
    }

    public void SetClick(int tabId)
    {
        if (GetRedEntity().ClickList.Contains(tabId))
            return;
        red!.ClickList.Add(tabId);
        Files.WriteData(RedFile, red, VeskDataManager.DATA_LOG_FORMAT);
    }

    public bool GetTabRed(int tabId) => IsOpen(tabId) && !GetRedEntity().ClickList.Contains(tabId);

    [Lights(WndType.BlackMark)]
    public bool GetEnterRed() => GetTabIds().Any(GetTabRed);
}
