namespace Sixways.LocalServer;

/// <summary>What the login server tells before anyone has logged in: the newest version, the one game server, the notices.</summary>
internal static class Lobby
{
    public const int AreaId = 1;

    private const int ServersPerPage = 20;
    private const int Recommended = 1;

    /// <summary>When this server first had a visitor.</summary>
    public static long OpenedAt(Turn turn)
    {
        var server = turn.Shared("server");
        if (!server.HasKey("openedAt"))
            server["openedAt"] = turn.Now;
        return server.GetLong("openedAt");
    }

    [Request(NetProtocol.ON_GET_VERSION)]
    private static void CheckVersion(Turn turn, Arguments args) =>
        turn.Reply.Add("versionCode", 0).Add("force", 0).Add("upgradeUrl", "").Add("openSocial", 1).Add("pageNum", ServersPerPage);

    [Request(NetProtocol.ON_GET_SERVERS)]
    private static void ListServers(Turn turn, Arguments args)
    {
        var (host, port) = (turn.Address.Address.ToString(), turn.Address.Port);
        var area = new JsonValue
        {
            ["areaId"] = AreaId,
            ["areaName"] = "Sixways Inn",
            ["host"] = host,
            ["port"] = port,
            ["slbHost"] = host,
            ["slbPort"] = port,
            ["status"] = Recommended,
            ["publishTime"] = OpenedAt(turn),
            ["order"] = 1,
            ["isSuggest"] = 1,
            ["isAudit"] = 0,
        };
        var playerId = args.Has("loginId") ? Accounts.PlayerIdOf(turn, args.Text("loginId")) : null;
        var hasPlayed = playerId != null && turn.Find(playerId) != null;
        turn.Reply
            .Add("totalPageCount", 1)
            .Add("gpId", hasPlayed ? playerId : "")
            .Add("areaList", args.IntOr("page", 1) == 1 ? JsonValue.Array(area) : JsonValue.Array())
            .Add("lastLoginAreaList", hasPlayed ? JsonValue.Array(area) : JsonValue.Array());
    }

    /// <summary>A notice opens by itself at the gate, so there is one only when something must be said there.</summary>
    [Request(NetProtocol.ON_GET_NOTICE)]
    private static void ListNotices(Turn turn, Arguments args) => turn.Reply["notices"] = JsonValue.Array();

    [Request(NetProtocol.ON_DOT_CODE)]
    [Request(NetProtocol.ON_THIRD_CREATE_ROLE)]
    [Request(NetProtocol.ON_UPDATE_LOAD_SERVER_TIME)]
    private static void TakeReport(Turn turn, Arguments args)
    {
        // Statistics have no reader here; the client only needs its answer.
    }
}
