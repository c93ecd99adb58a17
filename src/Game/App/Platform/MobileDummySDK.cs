namespace Sixways.Game.App;

/// <summary>
/// The desktop's bridge: there is no publisher behind it. It opens web links, and no other kind, asks before it ends the program, and
/// confirms payments for play money, which it says to the player. As from any platform, its answers come in a later frame.
/// </summary>
public sealed class MobileDummySDK : MobileSDKInterface
{
    private static MobileSDKPlatformMsgHandler Game => MobileSDKPlatformMsgHandler.GetInstance();

    public void GoURL(string url) => Application.OpenLink(url);

    /// <summary>
    /// The back key goes back one step, and asks only where there is none. With <paramref name="isExit"/> it asks in any case.
    /// </summary>
    public void ConfirmExit(int isExit) => Loom.QueueOnMainThread(() =>
    {
        if (isExit != 0 || !UIManager.GetInstance().GoBack())
            Game.kNdGameCenterExit();
    });

    public void Exit() => Application.Quit();

    public void UniPay(string content) => Loom.QueueOnMainThread(() =>
    {
        var order = JsonValue.Parse(content);
        var receipt = new JsonValue { ["orderNo"] = order["orderNo"] }.ToJson();
        var (title, item) = (LanguageTool.GetText("payment_title"), order["itemName"].GetText());
        var (price, purse) = (order.GetFloat("price"), order.GetLong("purse") / 100f);
        var (priceText, purseText) = (GamePlatform.GetInstance().GetDefaultPrice(price), GamePlatform.GetInstance().GetDefaultPrice(purse));
        if (price <= purse)
            ConfirmDlg.CreateTwo(() => Game.kKolvarPaySuccessNotification(receipt), null, title,
                LanguageTool.GetText("payment_is_play", item, priceText, purseText), confirm: LanguageTool.GetText("payment_take"));
        else
            ConfirmDlg.CreateConfirm(
                null, null, title, LanguageTool.GetText("payment_too_dear", item, priceText, purseText, order["daysToMore"].GetInt()),
                confirm: LanguageTool.GetText("basic_confirm"));
    });

    public string GetMacAddress() => PlatformUtility.GetMacAddress();
}
