namespace Sixways.Game.Social;

/// <summary>The lines that fly over the screen.</summary>
public sealed class DanmakuManager : FeatureManager<DanmakuManager>
{
    private const int SecondsBetweenSaves = 5;

    private readonly Queue<ChatInfo> msgDMCache = [], msgLoginDMCache = [];
    private readonly List<ChatInfo> msgHisCache = [];

    // Whatever is said on the way into town is among the past that the town then asks for.
    private bool isPastKnown;

    /// <summary>The player may let the next line fly from this server second on.</summary>
    public long nextDanmuChatSpeakTime { get; private set; }

    /// <summary>How many lines of the past began to fly at the login, and how many of them have.</summary>
    public int LoginMsgCount { get; private set; }

    /// <summary>For the buttons that lead to its switch: whether lines fly.</summary>
    public string SwitchPicture => IsOpenMsgDM ? "danmu" : "danmu_guan";

    public bool IsOpenMsgDM
    {
        get => SessionManager.GetInstance().IsOpenDM();
        set
        {
            SessionManager.GetInstance().SetOpenDM(value);
            SessionManager.GetInstance().Save();
            WQMsgDispatcher.FireMsg(SceneEvent.LIVE_CHAT_SWITCHED);
        }
    }

    private static int Most => GlobalConfig.Instance.danmuMaxCount;

    public override void Clear()
    {
        msgDMCache.Clear();
        msgLoginDMCache.Clear();
        msgHisCache.Clear();
        (LoginMsgCount, nextDanmuChatSpeakTime, isPastKnown) = (0, 0, false);
    }

    /// <summary>
    /// Whether the top screen lets lines fly over it: the town, maps and battles do. Dialogs, guides and pages want to be read.
    /// </summary>
    public static bool IsCanShowMsgDM() =>
        IsCanShowBanner()
        && UIManager.GetInstance().PeakUIComponent() is not { isForCrowds: false } or { isWndPanel: false, isHideUnderPanel: false };

    /// <summary>The banner keeps to the uppermost line, so it also runs over pages.</summary>
    public static bool IsCanShowBanner() =>
        !SocialBtnController.IsTakingPicture && !GuideManager.Instance.IsGuiding()
        && UIManager.GetInstance().PeakUIComponent() is not ({ isShowDM: true } or { isWithMask: true });

    public int GetMsgLoginDMCount() => msgLoginDMCache.Count;

    /// <summary>The history, oldest first.</summary>
    public IReadOnlyList<ChatInfo> GetMsgDMList() => msgHisCache;

    /// <summary>The next line to fly; those of the past go first.</summary>
    public ChatInfo? GetMsgDM() => msgLoginDMCache.TryDequeue(out var line) || msgDMCache.TryDequeue(out line) ? line : null;

    public void SendDanmaku(string text, Action<JsonValue> success)
    {
        if (PlayerInfo.Instance.IsCanSpeekWithTip())
            new SocketIOCommand(NetProtocol.ON_SEND_DM_MSG, success) { ["msg"] = WQUtility.EncodeBase64(text) }.Send();
    }

    /// <summary>What has flown before the login. What the player has not seen flies now.</summary>
    public void TakePast(IEnumerable<JsonValue> items)
    {
        msgHisCache.Clear();
        msgLoginDMCache.Clear();
        msgHisCache.AddRange(items.Select(item => new ChatInfo(item)));
        var seen = SessionManager.GetInstance().GetMarqueeTime();
        foreach (var line in msgHisCache.Where(line => line.Time > seen))
            msgLoginDMCache.Enqueue(line);
        (LoginMsgCount, isPastKnown) = (msgLoginDMCache.Count, true);
        if (msgHisCache.Count > 0)
            NoteSeen();
    }

    [SyncMessage(SyncMessageType.Danmaku)]
    private void AddMsgDM(JsonValue item)
    {
        if (!isPastKnown)
            return;
        var line = new ChatInfo(item);
        // With room for none, none is kept.
        Keep(msgDMCache, line);
        msgHisCache.Add(line);
        if (msgHisCache.Count > Most)
            msgHisCache.RemoveAt(0);
        NoteSeen(SecondsBetweenSaves);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_DM_MSG_ADD, line);
    }

    private static void Keep(Queue<ChatInfo> lines, ChatInfo line)
    {
        lines.Enqueue(line);
        while (lines.Count > Most)
            lines.Dequeue();
    }

    [Reads("nextDanmuChatSpeakTime")]
    private void ReadMute(JsonValue time) => nextDanmuChatSpeakTime = time.GetLong();

    /// <summary>The next login flies only what is newer. The record is written now and then, not with each of a thousand lines.</summary>
    private static void NoteSeen(int atLeastAfter = 0)
    {
        var session = SessionManager.GetInstance();
        if (ServerClock.Now < session.GetMarqueeTime() + atLeastAfter)
            return;
        session.SetMarqueeTime(ServerClock.Now);
        session.Save();
    }
}
