namespace Sixways.Game.App;

/// <summary>The road from a login id to the player's data on the chosen game server. Old and new players end it in the same way.</summary>
public static class GameServerLogin
{
    private static SessionManager Session => SessionManager.GetInstance();

    private static AreaServerInfo Server => Session.GetCurrentServer() ?? throw new InvalidOperationException("No server is chosen.");

    /// <summary>From now on short requests go to the chosen game server.</summary>
    public static void Aim() => SocketPinponManager.Instance.SetIPAddress(Server.Host, Server.Port);

    /// <summary>Shows the login id, and opens the persistent connection when it is accepted.</summary>
    /// <param name="accepted">Is told whether the account has a role on this server.</param>
    public static void LogIn(Component? owner, Action<bool> accepted, Action<JsonValue> refused)
    {
        new SocketPinponCommand(owner, NetProtocol.ON_LOGIN, Connect, refused)
        {
            IsAddGID = false,
            ["accountType"] = Session.GetAccountType(),
            ["loginId"] = Session.GetLoginId(),
            ["areaId"] = Server.Id,
            ["isUpdateMac"] = 1,
        }.Send();

        void Connect(JsonValue reply)
        {
            NetCmdManager.Instance.InitCmd();
            SocketIOManager.Instance.Connect(Server.Host, Server.Port);
            var hasRole = reply.GetInt("exist") == 1;
            if (hasRole)
                PlayerInfo.Instance.GpId = reply.GetString("gpId");
            accepted(hasRole);
        }
    }

    /// <param name="done">Is told whether the player's data has come.</param>
    public static void LoadUserData(Component? owner, Action<bool> done) =>
        new SocketIOCommand(owner, NetProtocol.GET_USER_INFO, reply => done(Arrive(reply, isNew: false)), _ => done(false))
        {
            ["areaId"] = Server.Id,
            ["isUpdateMac"] = 1,
        }.Send();

    /// <param name="created">Runs when the new player's data has come.</param>
    public static void CreateRole(Component? owner, PlayerMainHeroEntity lord, Action created)
    {
        var command = new SocketIOCommand(owner, NetProtocol.CREATE_USER_INFO, OnCreated)
        {
            IsAddGID = false,
            ["loginId"] = Session.GetLoginId(),
            ["areaId"] = Server.Id,
            ["heroId"] = lord.Id,
            ["icon"] = lord.Icon,
            ["sex"] = lord.Type,
            ["userGpId"] = Session.GpId,
        };
        if (GamePlatform.GetInstance().Idfa is { Length: > 0 } idfa)
            command["idfa"] = JsonValue.Text(idfa);
        command.Send();

        void OnCreated(JsonValue reply)
        {
            if (Arrive(reply, isNew: true))
                created();
        }
    }

    /// <summary>Ends the session with the game server, and forgets all of its player.</summary>
    public static void Leave()
    {
        SocketIOManager.Instance.Close();
        GameManager.Instance.StopRefreshTime();
        BaseGuideDataManager.Instance.Clear();
        GameModuleManager.Instance.Clear();
        NetCmdManager.Instance.Clear();
        PlayerInfo.Instance.Clear();
    }

    private static bool Arrive(JsonValue reply, bool isNew)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.SERVER_CREATE_USER_INFO) is not { } data || !data.IsObject())
        {
            WeakTipCtrl.Create(ErrorStatus.GetText(StatusCode.UnknownError));
            return false;
        }
        Session.SetLastAreaId(Server.Id);
        Session.Save();
        // It has the id by which a guest is known again, and the first start may have found a full disk.
        ApplicationManager.GetInstance().Save();
        PlayerInfo.Instance.NetLoadInfo(data);
        KeepForDevelopers("UserDataJson", data);
        BattleManager.Instance.ReadHerosAngerFromFile();
        ArtifactManager.Instance.LoadArtifactInfo();
        SocketIOManager.Instance.DispatchHeartbeatMessage();
        Report(isNew);
        return true;
    }

    /// <summary>A debug build keeps what the server said as a file.</summary>
    internal static void KeepForDevelopers(string name, JsonValue json)
    {
        if (PlatformMetaData.Instance.isDebugMode)
            VeskDataManager.GetInstance().WriteData(name, json.ToJson(), VeskDataManager.DEBUG_CONFIG_FILE_FORMAT, VeskDataType.Text);
    }

    private static void Report(bool isNew)
    {
        var statistics = StatManager.GetInstance();
        if (isNew)
            statistics.OnNetStat(DotNetType.CreateRoleSuccess);
        statistics.OnStat(StatType.LoginServer);
        statistics.OnStat(StatType.LoginGame);
        statistics.OnStat(StatType.RoleLevelUp);
        if (isNew)
            statistics.OnStat(StatType.CreateRole);
        new SocketPinponCommand(NetProtocol.ON_UPDATE_LOAD_SERVER_TIME)
        {
            IsAddGID = false,
            BlockType = BlockType.NoBlock,
            ["loginId"] = Session.GetLoginId(),
            ["areaId"] = Server.Id,
        }.SendToLoginServer();
    }
}
