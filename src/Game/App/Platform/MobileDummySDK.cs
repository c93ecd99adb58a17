namespace Sixways.Game.App;

/// <summary>The desktop's bridge: there is no publisher behind it. It opens web links, and no other kind, and ends the program.</summary>
public sealed class MobileDummySDK : MobileSDKInterface
{
    public void GoURL(string url) => Application.OpenLink(url);

    public void Exit() => Application.Quit();

    public string GetMacAddress() => PlatformUtility.GetMacAddress();
}
