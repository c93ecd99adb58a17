namespace Sixways.Game.Net;

/// <summary>The layer while requests to the servers wait.</summary>
public sealed class LoadingController : WaitLayer<LoadingController>, IWaitLayer
{
    public const string GUI_PATH = "LoadingPanel";

    static string IWaitLayer.GuiPath => GUI_PATH;
}
