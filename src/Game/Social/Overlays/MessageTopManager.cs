namespace Sixways.Game.Social;

/// <summary>Puts timed events on the banner, but none that comes before the player is in the game, or between two scenes.</summary>
public sealed class MessageTopManager : FeatureManager<MessageTopManager>
{
    public static MessageTopManager Instacne => Instance;

    internal static bool IsInGame => SVSceneManager.GetInstance() is var scenes
        && !scenes.IsLoadingScene() && !scenes.IsLoginScene() && scenes.GetCurrentScene().GetName() != SVSceneManager.SCENE_STARTUP;

    /// <summary>What stands there until the player closes it. The banner goes with its scene, and the next one brings it back.</summary>
    public MessageTopInfo? News { get; internal set; }

    public override void Init() => Clear();

    public override void Clear() => News = null;

    public void RecvInfo(JsonValue json) =>
        ShowMsg(new(json.GetInt("type"), json.GetInt("bossId"), json.GetLong("endTime", long.MaxValue)));

    public void RecvInfo(int type) => ShowMsg(new(type));

    public void ShowMsg(MessageTopInfo info)
    {
        if (IsInGame && SessionManager.GetInstance().IsPushMsg() && info.eventMsg != "")
            MessageTopTipsCtr.Create(info);
    }

    [SyncMessage(SyncMessageType.TopBanner)]
    private static void OnBanner(JsonValue message) => Instance.RecvInfo(message["content"]);
}
