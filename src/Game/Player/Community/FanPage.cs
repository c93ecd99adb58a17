namespace Sixways.Game.Player;

/// <summary>The way to the game's page on the web, where the settings ask for one.</summary>
internal static class FanPage
{
    [ShowsIcon(910)]
    private static EventIcon? Icon() => GlobalConfig.Instance.sorveloSocialSwitch == 1 && !SessionManager.GetInstance().IsForQA
        ? new("menu_item_24", LanguageTool.GetText("fb_fan_lab"), Open)
        : null;

    private static void Open() => GamePlatform.GetInstance().GoToURL(GlobalConfig.Instance.glimbrookFbFanUrl);
}
