namespace Sixways.Game.App;

// The notices of the chosen server, and which revision of each the player has seen.
public sealed partial class SessionManager
{
    public const string NOTICE_DATA_FILE = "NoticeRecord";

    private readonly Dictionary<(int AreaId, int Type), int> noticeFlags = [];
    private readonly OrderedDictionary<int, NoticeNode> noticeInfoDic = [];
    private int noticeAreaId;

    public bool HasNewNotice => noticeInfoDic.Count > 0 && noticeInfoDic.Values.Any(notice => notice.IsNew);

    /// <summary>Asks the login server for a server's notices; <paramref name="show"/> runs when there are any to show.</summary>
    public void LoadNotice(int areaId, Action? show = null) =>
        new SocketPinponCommand(NetProtocol.ON_GET_NOTICE, reply => OnNotices(areaId, reply["notices"], show))
        {
            IsAddGID = false,
            ["areaId"] = areaId,
            ["lang"] = LanguageManager.GetInstance().GetLanguage(),
        }.SendToLoginServer();

    /// <summary>By type, in the server's order.</summary>
    public IReadOnlyDictionary<int, NoticeNode> GetNotice() => noticeInfoDic;

    private void OnNotices(int areaId, JsonValue notices, Action? show)
    {
        if (notices.Any() || areaId != noticeAreaId)
            noticeInfoDic.Clear();
        noticeAreaId = areaId;
        foreach (var notice in notices.DistinctBy(notice => notice.GetInt("type")))
        {
            var (type, flag) = (notice.GetInt("type"), notice.GetInt("flag"));
            var isNew = !noticeFlags.TryGetValue((areaId, type), out var seen) || seen != flag;
            noticeInfoDic[type] = new NoticeNode(type, notice["title"].GetText(), notice["content"].GetText(), flag) { IsNew = isNew };
            noticeFlags[(areaId, type)] = flag;
        }
        if (noticeInfoDic.Count == 0)
            return;
        SaveNoticeFlags();
        show.Call();
    }

    private void LoadNoticeFlags()
    {
        var record = Files.LoadData(NOTICE_DATA_FILE, NoticeRecordRoot.Parser, VeskDataManager.DATA_LOG_FORMAT);
        noticeFlags.Clear();
        foreach (var row in record?.Root ?? [])
            noticeFlags[(row.AreaId, row.Type)] = row.Flag;
        if (record is null)
            SaveNoticeFlags();
    }

    private void SaveNoticeFlags()
    {
        var rows = noticeFlags.Select(seen => new NoticeRecordEntity { AreaId = seen.Key.AreaId, Type = seen.Key.Type, Flag = seen.Value });
        var record = new NoticeRecordRoot { Root = { rows.OrderBy(row => row.AreaId) } };
        Files.KeepData(NOTICE_DATA_FILE, record, VeskDataManager.DATA_LOG_FORMAT);
    }

    /// <summary>One notice; its texts are plain, fit to be shown, and its flag is its revision.</summary>
    public sealed record NoticeNode(int Type, string Title, string Content, int Flag)
    {
        public bool IsNew { get; set; }
    }
}
