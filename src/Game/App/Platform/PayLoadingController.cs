namespace Sixways.Game.App;

/// <summary>The layer during a payment, which the platform opens and closes whatever the network does.</summary>
public sealed class PayLoadingController : WaitLayer<PayLoadingController>, IWaitLayer
{
    public const string GUI_PATH = "PayLoadingPanel";

    static string IWaitLayer.GuiPath => GUI_PATH;
}
