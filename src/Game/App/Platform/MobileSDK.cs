/*
 * Forwards platform calls from the game to one current bridge, looked up anew at each call. Init
 * chooses that bridge and runs its PreInit; GamePlatform calls InitSDK after it, and only where
 * isThirdSDK is set. A call made before Init still finds a bridge, the desktop's, but without
 * PreInit having run.
 */
namespace Sixways.Game.App;

/// <summary>The one door from the game to the platform's bridge.</summary>
public static class MobileSDK
{
    private static readonly MobileSDKInterface Desktop = new MobileDummySDK();
    private static MobileSDKInterface? installed;

    /// <summary>
    /// Runs once, at the first use of the class; after a reset, calls go to the desktop's bridge
    /// until Init is called again.
    /// </summary>
    static MobileSDK() => RunState.OnReset(() => installed = null);

    private static MobileSDKInterface Bridge => installed ?? Desktop;

    /// <summary>Installs a publisher's bridge, or the desktop's.</summary>
    public static void Init(MobileSDKInterface? bridge = null)
    {
        WQDebug.Log("MobileSDK Init");
        // Null keeps what is installed: Init(a) and then Init() leaves a in place and runs its
        // PreInit twice. Assigned before PreInit, so that calls made from there already reach the
        // new bridge.
        installed = bridge ?? Bridge;
        installed.PreInit();
    }

    /// <summary>
    /// False does not mean that calls fail, since Bridge then falls back to Desktop.
    /// </summary>
    public static bool IsInit() => installed is not null;

    public static void InitSDK(int sdkType) => Bridge.Init(sdkType);

    public static void InvokeSDKMethod(int sdkType, string content) => Bridge.InvokeSDKMethod(sdkType, content);

    public static void Login() => Bridge.Login();

    public static void Logout() => Bridge.Logout();

    public static void SetLoginState(bool isLogin) => Bridge.SetLoginState(isLogin);

    public static bool IsLogined() => Bridge.IsLogined();

    public static void SetDebugMode() => Bridge.SetDebugMode();

    public static void UniPay(string content) => Bridge.UniPay(content);

    public static void Pay(string orderId, string itemId) => Bridge.Pay(orderId, itemId);

    public static void PayConfirm(string orderId, string itemId, double price, string extra) =>
        Bridge.PayConfirm(orderId, itemId, price, extra);

    public static void GoURL(string url) => Bridge.GoURL(url);

    public static void RateApp() => Bridge.RateApp();

    public static void ConfirmExit(int isExit) => Bridge.ConfirmExit(isExit);

    public static void Exit() => Bridge.Exit();

    public static void Stat(int sdkType, string content) => Bridge.Stat(sdkType, content);

    public static void LoadAppShop(string itemIds) => Bridge.LoadAppShop(itemIds);

    public static string GetPushToken() => Bridge.GetPushToken();

    public static string GetMacAddress() => Bridge.GetMacAddress();

    public static string? GetThirdChannel() => Bridge.GetThirdChannel();

    public static void SavePhoto(string path) => Bridge.SavePhoto(path);

    public static bool IsSupportLogout() => Bridge.IsSupportLogout();
}
