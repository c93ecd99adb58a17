namespace Sixways.Game.App;

/// <summary>
/// The desktop's bridge: there is no publisher behind it. It opens web links, and no other kind, asks before it ends the program, and
/// reports every payment as made without taking money. As from any platform, its answers come in a later frame.
/// </summary>
public sealed class MobileDummySDK : MobileSDKInterface
{
    private static MobileSDKPlatformMsgHandler Game => MobileSDKPlatformMsgHandler.GetInstance();

    public void GoURL(string url) => Application.OpenLink(url);

    public void ConfirmExit(int isExit) => Loom.QueueOnMainThread(Game.kNdGameCenterExit);

    public void Exit() => Application.Quit();

    public void UniPay(string content)
    {
        var receipt = new JsonValue { ["orderNo"] = JsonValue.Parse(content)["orderNo"] }.ToJson();
        Loom.QueueOnMainThread(() => Game.kKolvarPaySuccessNotification(receipt));
    }

    public string GetMacAddress() => PlatformUtility.GetMacAddress();
}
