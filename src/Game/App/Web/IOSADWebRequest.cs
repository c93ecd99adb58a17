using System.Net;

namespace Sixways.Game.App;

/// <summary>What an advertiser is told of.</summary>
public enum IOSAdType { Active, Regist, PayConfirm }

/// <summary>On one channel, tells the advertiser of an installation, a new player or a payment.</summary>
public static class IOSADWebRequest
{
    private const string AdvertisedChannel = "kolvar_ios_td";
    private const string StoredChannel = "serverChannel", StoredAddress = "adCallBack", StoredActive = "iosadtype_active";

    private static GamePlatform Platform => GamePlatform.GetInstance();

    /// <summary>Takes the version check's channel and address, or else the stored ones, and reports the installation once.</summary>
    public static void TakeVersionCheck(string channel, string address)
    {
        Platform.ServerChannel = channel == "" ? Preferences.Get(StoredChannel) : channel;
        if (address != "")
            Preferences.Set(StoredAddress, address);
        Platform.IosAdUrl = Preferences.Get(StoredAddress);
        if (Platform.IosAdUrl == "" || Preferences.Get(StoredActive) != "")
            return;
        CallBackAdType(IOSAdType.Active);
        Preferences.Set(StoredActive, "1");
    }

    /// <summary>The server's channel stays with a player who registers under it; it does not take an old player over.</summary>
    public static void TakePlayerLogin(bool hasRole)
    {
        if (!Platform.IsGuoneiQuick() || Platform.ServerChannel == "")
            return;
        if (!hasRole)
        {
            Preferences.Set(StoredChannel, Platform.ServerChannel);
            CallBackAdType(IOSAdType.Regist);
        }
        else if (Preferences.Get(StoredChannel) == "")
        {
            Platform.ServerChannel = "";
        }
    }

    public static void CallBackAdType(IOSAdType type) => Tell(type, "");

    public static void CallBackAdPayConfirm(IOSAdType type, double amount) =>
        Tell(type, "&props=" + WebUtility.UrlEncode(new JsonValue { ["pay_amount"] = Math.Round(amount * 100, 2) }.ToJson()));

    private static void Tell(IOSAdType type, string details)
    {
        if (Platform.GetChannelName() == AdvertisedChannel && Platform.IosAdUrl != "")
            WebRequestQueue.Get($"{Platform.IosAdUrl}&event_type={(int)type}{details}", null);
    }
}
