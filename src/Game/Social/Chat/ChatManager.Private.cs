using PageType = Sixways.Game.Social.ChatPanelCtrl.PageType;

namespace Sixways.Game.Social;

// The player's talks with single others.
public sealed partial class ChatManager
{
    private const int MostPrivateLines = 20;

    private readonly Dictionary<string, List<ChatInfo>> privateLines = [];

    /// <summary>The partners of private talks, in the order in which they began.</summary>
    private readonly List<ArenaRankData> partners = [];

    // The partners of the lines that are on their way; an own line comes back without one.
    private readonly Queue<string> written = [];

    /// <summary>The partner of the open talk.</summary>
    public string CurPrivateChatPlayerGpid { get; set; } = "";

    /// <summary>How many private lines wait to be read.</summary>
    public int ChatInfoRedCounts => privateLines.Values.Sum(lines => lines.Count(line => !line.IsRead));

    public IReadOnlyList<ArenaRankData> GetPrivateRecordPlayerList() => partners;

    /// <summary>The talk with a player, newest first; an empty one is begun.</summary>
    public List<ChatInfo> GetPrivateChatInfoListByGpid(string gpId)
    {
        if (!privateLines.TryGetValue(gpId, out var lines))
            privateLines[gpId] = lines = [];
        return lines;
    }

    public ArenaRankData? GetPrivaterRecordPlayerInfo(string gpId) => partners.Find(partner => partner.GpId == gpId);

    public void AddPrivateRecordPlayer(ArenaRankData player)
    {
        if (GetPrivaterRecordPlayerInfo(player.GpId) is null)
            partners.Add(player);
    }

    /// <summary>Forgets a partner and all that was said.</summary>
    public void RemovePrivateRecordPlayer(ArenaRankData player)
    {
        partners.Remove(player);
        privateLines.Remove(player.GpId);
        SaveSoon();
        RedDots.Instance.Touch(WndType.Chat);
    }

    /// <summary>Opens the chat on the talk with this player.</summary>
    public void GotoPrivateChat(ArenaRankData player)
    {
        AddPrivateRecordPlayer(player);
        (OpenChatType, CurPrivateChatPlayerGpid) = (PageType.PrivateIn, player.GpId);
        if (UIManager.FindSeen<ChatPanelCtrl>() is { } open)
            open.SwitchPage(PageType.PrivateIn);
        else
            ChatPanelCtrl.Create();
    }

    /// <summary>All that this partner has said is read now.</summary>
    public void RedMsgByGpid(string gpId)
    {
        var unread = GetPrivateChatInfoListByGpid(gpId).FindAll(line => !line.IsRead);
        if (unread.Count == 0)
            return;
        unread.ForEach(line => line.IsRead = true);
        RedDots.Instance.Touch(WndType.Chat);
        SaveSoon();
    }

    [Lights(WndType.Chat, SceneEvent.ON_CHAT_INFO_ADD)]
    private bool HasUnread() => ChatInfoRedCounts > 0;

    private static ArenaRankData PartnerOf(ChatInfo line) => new()
    {
        GpId = line.Gpid,
        PLayerName = line.Name,
        Icon = line.Icon,
        Frame = line.Frame,
        Level = line.Level,
        VipLevel = line.VipLevel,
    };

    private void AddPrivate(ChatInfo line)
    {
        var partner = line.IsMe ? written.TryDequeue(out var to) ? to : CurPrivateChatPlayerGpid : line.Gpid;
        if (!line.IsMe)
        {
            if (GetPrivaterRecordPlayerInfo(partner) is { } known)
                (known.PLayerName, known.Icon, known.Frame, known.Level, known.VipLevel) =
                    (line.Name, line.Icon, line.Frame, line.Level, line.VipLevel);
            else
                partners.Add(PartnerOf(line));
        }
        AddFirst(GetPrivateChatInfoListByGpid(partner), line, MostPrivateLines);
        SaveSoon();
    }

    /// <summary>The line has been refused, and will not come back.</summary>
    private void ForgetWritten(JsonValue reply) => written.TryDequeue(out _);
}
