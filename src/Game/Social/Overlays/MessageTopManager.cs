namespace Sixways.Game.Social;

/// <summary>
/// Puts timed events on the banner. One that comes before the player is in the game, or between two scenes, is not shown.
/// </summary>
public sealed class MessageTopManager : Singleton<MessageTopManager>
{
    public static MessageTopManager Instacne => Instance;

    internal static bool IsInGame => SVSceneManager.GetInstance() is var scenes
        && !scenes.IsLoadingScene() && !scenes.IsLoginScene() && scenes.GetCurrentScene().GetName() != SVSceneManager.SCENE_STARTUP;

    public void RecvInfo(JsonValue json) =>
        ShowMsg(new(json.GetInt("type"), json.GetInt("bossId"), json.GetString("id"), json.GetLong("endTime", long.MaxValue)));

    public void RecvInfo(int type) => ShowMsg(new(type));

    public void ShowMsg(MessageTopInfo info)
    {
        // Nobody is called to a place that he can't enter yet.
        if (IsInGame && SessionManager.GetInstance().IsPushMsg() && GotoFucManager.Instance.IsLevelFull(info.Place) && info.eventMsg != "")
            MessageTopTipsCtr.Create(info);
    }

    [SyncMessage(SyncMessageType.TopBanner)]
    private static void OnBanner(JsonValue message) => Instance.RecvInfo(message["content"]);
}
