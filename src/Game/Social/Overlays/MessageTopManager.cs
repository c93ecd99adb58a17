namespace Sixways.Game.Social;

/// <summary>
/// Puts timed events on the banner, and keeps the latest of each kind: the banner goes with its scene, and the next one brings it back. One
/// that comes before the player is in the game, or between two scenes, is not shown.
/// </summary>
public sealed class MessageTopManager : FeatureManager<MessageTopManager>
{
    // The latest last.
    private readonly List<MessageTopInfo> calls = [];

    public static MessageTopManager Instacne => Instance;

    /// <summary>The latest that the player has not closed yet. After it comes the one before it, if that is not over.</summary>
    public MessageTopInfo? News => calls.LastOrDefault();

    internal static bool IsInGame => SVSceneManager.GetInstance() is var scenes
        && !scenes.IsLoadingScene() && !scenes.IsLoginScene() && scenes.GetCurrentScene().GetName() != SVSceneManager.SCENE_STARTUP;

    public override void Init()
    {
        Clear();
        WQMsgDispatcher.RegisterMsg(SceneEvent.CLOSE_WILD_BOSS_STATUE_CHANGE, CloseWithBoss);
    }

    public override void Clear()
    {
        calls.Clear();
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
        else
            calls.Remove(info);
    }

    internal void Keep(MessageTopInfo info)
    {
        calls.RemoveAll(call => call.type == info.type);
        calls.Add(info);
    }

    internal void Close()
    {
        if (News is { } closed)
            calls.Remove(closed);
    }

    /// <summary>Whoever has been there meanwhile is not called again.</summary>
    internal void ForgetVisited() => calls.RemoveAll(call => call != News && UIManager.GetInstance().IsOpen(call.Place));

    /// <summary>Nobody is called to a boss that has been beaten or has run away.</summary>
    private void CloseWithBoss(object[] arguments)
    {
        if (arguments is [string id, ..])
            calls.RemoveAll(call => call.boss == id);
    }

    [SyncMessage(SyncMessageType.TopBanner)]
    private static void OnBanner(JsonValue message) => Instance.RecvInfo(message["content"]);
}
