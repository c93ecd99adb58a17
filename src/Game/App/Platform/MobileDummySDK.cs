namespace Sixways.Game.App;

/// <summary>
/// The desktop's bridge: there is no publisher behind it. It opens web links, and no other kind, asks before it ends the program, and
/// confirms payments without taking money, which it says to the player. As from any platform, its answers come in a later frame.
/// </summary>
public sealed class MobileDummySDK : MobileSDKInterface
{
    private static MobileSDKPlatformMsgHandler Game => MobileSDKPlatformMsgHandler.GetInstance();

    public void GoURL(string url) => Application.OpenLink(url);

    /// <summary>The back key goes back one step, and asks only where there is none. With <paramref name="isExit"/> it asks in any case.</summary>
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
        var price = GamePlatform.GetInstance().GetDefaultPrice(order.GetFloat("price"));
        var (purse, title) = (order.GetLong("purse"), LanguageTool.GetText("payment_title"));
        var inPurse = GamePlatform.GetInstance().GetDefaultPrice(purse / 100f);
        if (MathF.Round(order.GetFloat("price") * 100) <= purse)
            ConfirmDlg.CreateTwo(() => Game.kKolvarPaySuccessNotification(receipt), null, title,
                LanguageTool.GetText("payment_is_play", order["itemName"].GetText(), price, inPurse), confirm: LanguageTool.GetText("payment_take"));
        else
            ConfirmDlg.CreateConfirm(null, null, title, LanguageTool.GetText("payment_too_dear", order["itemName"].GetText(), price, inPurse,
                (order.GetLong("purseGrows") + 86399) / 86400));
    });

    public string GetMacAddress() => PlatformUtility.GetMacAddress();
}
