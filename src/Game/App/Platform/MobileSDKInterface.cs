/*
 * Declares what the game asks of a platform, with do-nothing or neutral bodies for most calls. An
 * implementation must supply GoURL, Exit and GetMacAddress, which have no body. The default bodies
 * are reached only through a reference of the interface type, not of the implementing class.
 */
namespace Sixways.Game.App;

/// <summary>The bridge to a publisher's accounts, payments and statistics. No call waits; what a platform lacks does nothing.</summary>
public interface MobileSDKInterface
{
    void PreInit() { }

    void Init(int sdkType) { }

    void InvokeSDKMethod(int sdkType, string content) { }

    void Login() { }

    void Logout() { }

    void SetLoginState(bool isLogin) { }

    bool IsLogined() => false;

    void SetDebugMode() { }

    void UniPay(string content) { }

    void Pay(string orderId, string itemId) { }

    void PayConfirm(string orderId, string itemId, double price, string extra) { }

    void GoURL(string url);

    void RateApp() { }

    void ConfirmExit(int isExit) { }

    void Exit();

    void Stat(int sdkType, string content) { }

    void LoadAppShop(string itemIds) { }

    string GetPushToken() => "";

    string GetMacAddress();

    string? GetThirdChannel() => null;

    void SavePhoto(string path) { }

    bool IsSupportLogout() => true;
}
