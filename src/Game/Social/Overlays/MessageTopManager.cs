namespace Sixways.Game.Social;

/// <summary>
/// Puts timed events on the banner, and keeps the latest: the banner goes with its scene, and the next one brings it back. One that comes
/// before the player is in the game, or between two scenes, is not shown.
/// </summary>
public sealed class MessageTopManager : FeatureManager<MessageTopManager>
{
    public static MessageTopManager Instacne => Instance;

    /// <summary>What the player has not closed yet, and what is not over.</summary>
    public MessageTopInfo? News { get; internal set; }

    internal static bool IsInGame => SVSceneManager.GetInstance() is var scenes
        && !scenes.IsLoadingScene() && !scenes.IsLoginScene() && scenes.GetCurrentScene().GetName() != SVSceneManager.SCENE_STARTUP;

    public override void Init()
    {
        Clear();
        WQMsgDispatcher.RegisterMsg(SceneEvent.CLOSE_WILD_BOSS_STATUE_CHANGE, CloseWithBoss);
    }

    public override void Clear()
    {
        News = null;
        WQMsgDispatcher.RemoveMsg(SceneEvent.CLOSE_WILD_BOSS_STATUE_CHANGE, CloseWithBoss);
    }

    public void RecvInfo(JsonValue json) =>
        ShowMsg(new(json.GetInt("type"), json.GetInt("bossId"), json.GetString("id"), json.GetLong("endTime", long.MaxValue)));

    public void RecvInfo(int type) => ShowMsg(new(type));

    public void ShowMsg(MessageTopInfo info)
    {
        // Nobody is called to a place that he can't enter yet.
        if (IsInGame && SessionManager.GetInstance().IsPushMsg() && GotoFucManager.Instance.IsLevelFull(info.Place) && info.eventMsg != "")
            MessageTopTipsCtr.Create(info);
        else if (info == News)
            News = null;
    }

    /// <summary>Nobody is called to a boss that has been beaten or has run away.</summary>
    private void CloseWithBoss(object[] arguments)
    {
        if (arguments is [string id, ..] && id == News?.boss)
            News = null;
    }

    [SyncMessage(SyncMessageType.TopBanner)]
    private static void OnBanner(JsonValue message) => Instance.RecvInfo(message["content"]);
}
