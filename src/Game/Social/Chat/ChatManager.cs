using PageType = Sixways.Game.Social.ChatPanelCtrl.PageType;

namespace Sixways.Game.Social;

/// <summary>What has been said: in the world, in the guild, in the team, by the game, and between the player and others.</summary>
public sealed partial class ChatManager : FeatureManager<ChatManager>
{
    private const int MostLines = 50;

    // All newest first.
    private readonly List<ChatInfo> worldLines = [], societyLines = [], teamLines = [], starLines = [];
    private readonly List<BaseChatInfo> systemLines = [];
    private List<PhizEntity> faces = [];
    private bool initMsg;

    /// <summary>The latest line that came, which the town shows.</summary>
    public BaseChatInfo? showChatInfo { get; private set; }

    /// <summary>The chat opens where it was closed.</summary>
    public bool IsLockChannel { get; set; }

    public PageType OpenChatType { get; set; }

    private static PlayerInfo Me => PlayerInfo.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public override void Init()
    {
        Clear();
        faces = [.. Tables.Load<GameConfigPhiz>().Root];
    }

    /// <summary>The game's own lines stay until the player leaves the team.</summary>
    public override void Clear()
    {
        SaveIfPending();
        worldLines.Clear();
        societyLines.Clear();
        teamLines.Clear();
        starLines.Clear();
        privateLines.Clear();
        partners.Clear();
        written.Clear();
        (IsLockChannel, OpenChatType, CurPrivateChatPlayerGpid, showChatInfo, initMsg) = (false, PageType.World, "", null, false);
    }

    /// <summary>The player's guild has ended, and what was said in it is not for the next one.</summary>
    public void ClearSocietyChat()
    {
        societyLines.Clear();
        SaveSoon();
    }

    public void ClearTeamChat()
    {
        teamLines.Clear();
        systemLines.Clear();
    }

    /// <summary>Takes a line from the server.</summary>
    [SyncMessage(
        SyncMessageType.WorldChat, SyncMessageType.SystemChat, SyncMessageType.PrivateChat, SyncMessageType.SocietyChat,
        SyncMessageType.TeamChat, SyncMessageType.StarsShareChat)]
    public void AddChatInfo(JsonValue item)
    {
        BaseChatInfo line = (ChatType)item.GetInt("type") switch
        {
            ChatType.System => new SystemChatInfo(item),
            ChatType.StarsShare => new ChatInfoHyperLink(item),
            _ => new ChatInfo(item),
        };
        AddChatInfo(line);
        if (line.Type == ChatType.System)
            WQMsgDispatcher.FireMsg(SceneEvent.ON_SYSTEM_WORD, line.GetMessage());
        else
            showChatInfo = line;
    }

    /// <summary>Adds a line to its channel and tells the screens; those of the game itself are told by nobody.</summary>
    public void AddChatInfo(BaseChatInfo line)
    {
        if (line.Type == ChatType.System)
        {
            AddFirst(systemLines, line, MostLines);
            return;
        }
        if (line is ChatInfo said)
            Add(said);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_CHAT_INFO_ADD, line);
    }

    /// <summary>What the world page shows: everybody's lines, offers of stars and the game's own, newest first.</summary>
    public List<BaseChatInfo> GetWorldChatInfoList() =>
        [.. worldLines.Concat(starLines).Concat(systemLines).OrderByDescending(line => line.Time)];

    public List<BaseChatInfo> GetSocietyChatInfoList() => [.. societyLines, .. systemLines];

    public List<BaseChatInfo> GetTeamChatInfoList() => [.. teamLines, .. systemLines];

    public IReadOnlyList<PhizEntity> GetPhizList() => faces;

    /// <param name="chatId">The partner of a private line.</param>
    public void SendChatMsg(ChatType type, string msg, Action<JsonValue>? success = null, string chatId = "")
    {
        var code = type switch
        {
            ChatType.World => NetProtocol.ON_SEND_WORLD_CHAT_MSG,
            ChatType.Private => NetProtocol.ON_SEND_PRIVATE_CHAT_MSG,
            ChatType.Society => NetProtocol.ON_SEND_SOCIETY_CHAT_MSG,
            ChatType.Team => NetProtocol.ON_SEND_TEAM_CHAT_MSG,
            _ => 0,
        };
        if (code == 0)
            return;
        if (type is ChatType.World or ChatType.Private && Me.Level < Settings.chatLevelLimit)
        {
            WeakTipCtrl.CreateTip("chat_level_limit_dialog", Settings.chatLevelLimit);
            return;
        }
        if (!Me.IsCanSpeekWithTip())
            return;
        var isPrivate = type == ChatType.Private;
        var command = new SocketIOCommand(code, success, isPrivate ? ForgetWritten : null) { ["msg"] = WQUtility.EncodeBase64(msg) };
        if (isPrivate)
        {
            command["chatId"] = CurPrivateChatPlayerGpid = chatId;
            written.Enqueue(chatId);
        }
        command.Send();
    }

    /// <summary>Asks who of these players is online; the answer is a map from id to that.</summary>
    public static void QueryPlayerOnlineState(Component screen, IEnumerable<string> gpIds, Action<Dictionary<string, bool>> success) =>
        new SocketIOCommand(screen, NetProtocol.UPDATE_INFO_ONLINE, reply => success(OnlineStates(reply)))
        {
            ["gpIds"] = JsonValue.Array(gpIds),
        }.Send();

    public static Dictionary<string, bool> OnlineStates(JsonValue reply) =>
        (GameUtil.GetServerJsonToData(reply, NetCall.ON_PLAYER_ONLINE_STATE) ?? JsonValue.Array())
            .LastWins(state => state.GetString("gpId")).ToDictionary(state => state.Key, state => state.Value.GetInt("isOnline") == 1);

    /// <summary>Once a login: what was said before, and what was written to the player meanwhile.</summary>
    public void LoadDMMsg()
    {
        if (initMsg)
            return;
        initMsg = true;
        LoadRecords();
        // Without a past, what is said from now on flies all the same.
        new SocketIOCommand(NetProtocol.ON_LOAD_DM_MSG, LoadDMSuccess, _ => Sky.TakePast([])) { BlockType = BlockType.NoBlock }.Send();
    }

    private static void AddFirst<T>(List<T> lines, T line, int most)
    {
        while (lines.Count >= most)
            lines.RemoveAt(lines.Count - 1);
        lines.Insert(0, line);
    }

    private void Add(ChatInfo line)
    {
        switch (line.Type)
        {
            case ChatType.World:
                AddFirst(worldLines, line, MostLines);
                break;
            case ChatType.Private:
                AddPrivate(line);
                break;
            case ChatType.Society:
                AddFirst(societyLines, line, MostLines);
                SaveSoon();
                break;
            case ChatType.Team:
                AddFirst(teamLines, line, MostLines);
                break;
            case ChatType.StarsShare:
                AddFirst(starLines, line, MostLines);
                break;
        }
    }

    /// <summary>The server may leave out either past.</summary>
    private void LoadDMSuccess(JsonValue reply)
    {
        var data = GameUtil.GetServerJsonToData(reply, NetCall.ON_LOAD_DM_MSG) ?? JsonValue.Object();
        // What was said on the way into town has come by itself, and is among them.
        if (data.HasKey("worldChatInfo"))
            worldLines.Clear();
        foreach (var item in data["worldChatInfo"].Reverse())
            AddChatInfo(item);
        Sky.TakePast(data["danmuChatInfo"]);
    }
}
