/*
 * Hands each question on to the danmaku or the marquee manager and keeps no state here, so what is
 * set through IsOpenMsgDM lives in the former.
 */
namespace Sixways.Game.Social;

// What other rooms ask about the banner, and about the lines that fly over the screen.
public sealed partial class ChatManager
{
    /// <summary>
    /// Looked up anew at each use, not stored.
    /// </summary>
    private static DanmakuManager Sky => DanmakuManager.Instance;

    private static MarqueeManager Banner => MarqueeManager.Instance;

    public long nextDanmuChatSpeakTime => Sky.nextDanmuChatSpeakTime;

    public int LoginMsgCount => Sky.LoginMsgCount;

    public bool IsOpenMsgDM
    {
        get => Sky.IsOpenMsgDM;
        set => Sky.IsOpenMsgDM = value;
    }

    public static bool IsCanShowMsgDM() => DanmakuManager.IsCanShowMsgDM();

    public int GetMsgLoginDMCount() => Sky.GetMsgLoginDMCount();

    public IReadOnlyList<ChatInfo> GetMsgDMList() => Sky.GetMsgDMList();

    /// <summary>
    /// Null is passed on as it comes, so callers must expect it.
    /// </summary>
    public ChatInfo? GetMsgDM() => Sky.GetMsgDM();

    public static void GetOtherMarquee() => MarqueeManager.GetOtherMarquee();

    public BaseChatInfo? GetMauquee() => Banner.GetMauquee();
}
