namespace Sixways.Game.App;

/// <summary>The notices of the chosen server, in a dialog.</summary>
public sealed class NotifyController : UIComponent
{
    private const string GUI_PATH = "NotifyPanel";

    public static NotifyController Create() => UIManager.Find<NotifyController>() ?? Create<NotifyController>(GUI_PATH);
}
