namespace Sixways.Game.Tools;

/// <summary>
/// Starts the editors without a login: it takes the first game server, and loads every manager from that server's tables.
/// </summary>
public static class BattleEditorConfigManager
{
    private static SessionManager Session => SessionManager.GetInstance();

    /// <param name="loaded">Is called once all tables are there.</param>
    public static void Init(Action loaded)
    {
        WQDebug.EnableDebug = true;
        Session.AskForServers(UIManager.GetInstance(), page: null, reply => GetServerSuccess(reply, loaded), Explain);
    }

    private static void GetServerSuccess(JsonValue reply, Action loaded)
    {
        Session.InitServersInfo(reply);
        if (Session.GetFirstServer() is not { } server)
        {
            Explain(reply);
            return;
        }
        Session.SetCurrentServer(server);
        Session.SetLastAreaId(server.Id);
        SocketPinponManager.Instance.SetIPAddress(server.Host, server.Port);
        GameModuleLoadController.Create(isLoaded => (isLoaded ? loaded : Workshop.GoToGate)());
    }

    private static void Explain(JsonValue reply) => BasicWidgetFactory.Instance.CreateInfoDlg(Workshop.GoToGate, "workshop_no_server");
}
