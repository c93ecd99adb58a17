namespace Sixways.Game.App;

/// <summary>A channel's choice between its kinds of account. Each button of the template names its kind.</summary>
public sealed class ChannelLoginController : UIComponent
{
    public const string TencentPanel = "TencentLoginPanel", MirkPanel = "MirkLoginPanel";

    public static ChannelLoginController Create(string template) => Create<ChannelLoginController>(template);

    private void OnLogin(int sdkType) => EndThen(() =>
    {
        MobileSDK.InitSDK(sdkType);
        MobileSDK.Login();
    });
}
