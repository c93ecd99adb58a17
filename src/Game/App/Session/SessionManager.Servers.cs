namespace Sixways.Game.App;

// The list of game servers, held for this run only.
public sealed partial class SessionManager
{
    /// <summary>In place of a page number: the reply to a request that named no page, which holds the last one.</summary>
    public const int LastPage = -1;

    private readonly OrderedDictionary<int, AreaServerInfo> servers = [];
    private readonly Dictionary<int, List<AreaServerInfo>> pageServers = [];
    private List<AreaServerInfo> lastLoginAreaList = [];
    private AreaServerInfo? currentServer;

    public int TotalPageCount { get; private set; }

    public int ServerNumPerPage { get; set; }

    /// <summary>The player id that the server list came with.</summary>
    public string GpId { get; private set; } = "";

    /// <summary>Asks the login server for one page of its list; without a page, for the last.</summary>
    /// <param name="insists">False fails at the first silence.</param>
    public void AskForServers(Component owner, int? page, Action<JsonValue> success, Action<JsonValue>? failure = null, bool insists = true)
    {
        var command = new SocketPinponCommand(owner, NetProtocol.ON_GET_SERVERS, success, failure)
        {
            IsAddGID = false,
            Insists = insists,
            ["areaId"] = GetLastAreaId(),
            ["lang"] = LanguageManager.GetInstance().GetLanguage(),
            ["versionCode"] = PlatformMetaData.Instance.versionCode,
        };
        if (HasLoginId())
            command["loginId"] = GetLoginId();
        if (page is { } number)
            command["page"] = number;
        command.SendToLoginServer();
    }

    /// <summary>Replaces the whole list.</summary>
    public void InitServersInfo(JsonValue? reply)
    {
        if (JsonValue.IsNull(reply))
            return;
        ClearServers();
        SetServers(reply, LastPage);
    }

    public void SetServers(JsonValue reply, int page)
    {
        TotalPageCount = reply.GetInt("totalPageCount");
        GpId = reply.GetString("gpId", GpId);
        lastLoginAreaList = FileServers(reply["lastLoginAreaList"]);
        pageServers[page == LastPage ? TotalPageCount : page] = FileServers(reply["areaList"]);
    }

    public void ClearServers()
    {
        servers.Clear();
        pageServers.Clear();
        lastLoginAreaList = [];
    }

    public bool HasServers() => servers.Count > 0;

    public bool HasOtherServers => servers.Count > 1 || TotalPageCount > 1;

    /// <summary>By area id, in the order in which they were first listed.</summary>
    public IReadOnlyDictionary<int, AreaServerInfo> GetServers() => servers;

    public AreaServerInfo? GetServer(int areaId) => servers.GetValueOrDefault(areaId);

    public IReadOnlyDictionary<int, List<AreaServerInfo>> GetPageServers() => pageServers;

    public bool ContainsPage(int page) => pageServers.ContainsKey(page);

    public IReadOnlyList<AreaServerInfo> GetLastLoginServerList() => lastLoginAreaList;

    public AreaServerInfo? GetLastLoginServer() => GetServer(GetLastAreaId());

    public AreaServerInfo? GetFirstServer() => servers.Values.FirstOrDefault(server => !server.IsAudit);

    public void SetCurrentServer(AreaServerInfo? server)
    {
        currentServer = server;
        if (server is not null)
            WQDebug.Log($"set the server name {server.Name}");
    }

    public AreaServerInfo? GetCurrentServer() => currentServer;

    public bool HasCurrentServer() => currentServer is not null;

    public int GetCurrentServerId() => currentServer?.Id ?? 0;

    public string GetCurrentServerName() => currentServer?.Name ?? LanguageTool.GetText("null_server");

    public int GetCurrentOrder() => currentServer?.Order ?? 0;

    private List<AreaServerInfo> FileServers(JsonValue list)
    {
        var listed = list.Select(server => new AreaServerInfo(server)).ToList();
        foreach (var server in listed)
            servers[server.Id] = server;
        return listed;
    }
}
