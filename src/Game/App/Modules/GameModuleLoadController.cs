namespace Sixways.Game.App;

/// <summary>The bar under the gate: it brings the tables up to date, loads every manager from them, and warms the screens up.</summary>
public sealed class GameModuleLoadController : Component
{
    private const string GUI_PATH = "GameModuleLoadPanel";
    private const string SyncError = "sync_config_error";
    private const float TablesShare = 0.6f;

    /// <summary>Where the bar stands when all is loaded: what comes after that takes a moment, too.</summary>
    private const float LoadedShare = 0.85f;
    private const int ServerClosed = -15, ServerExplains = -2000;

    private Progress progress = null!;
    private Label progressTxt = null!;
    private Action<bool> finished = null!;

    /// <param name="finished">Is told whether all was loaded; a failure has been explained to the player by then.</param>
    public static GameModuleLoadController Create(Action<bool> finished)
    {
        var panel = UIComponent.Create<GameModuleLoadController>(GUI_PATH);
        panel.finished = finished;
        new SocketPinponCommand(panel, NetProtocol.ON_SYNC_CONFIG_HTTP, reply => panel.Run(panel.SyncConfigFiles(reply)), panel.OnRefused)
        {
            IsAddGID = false,
            DoGlobalHandle = false,
            BlockType = BlockType.BlockNoMask,
            Insists = false,
        }.Send();
        StatManager.GetInstance().OnNetStat(DotNetType.StartGame);
        return panel;
    }

    private void OnRefused(JsonValue reply) => Fail(reply.GetInt(NetStatus.SC) switch
    {
        ServerClosed => "server_close",
        StatusCode.Maintenance => "dialog_server_maintain",
        ServerExplains => reply[NetStatus.ON_ERROR_MSG].GetText(),
        _ => SyncError,
    });

    private IEnumerator<Wait> SyncConfigFiles(JsonValue reply)
    {
        GameServerLogin.KeepForDevelopers("20006JsonConfig", reply);
        var files = ConfigFileManager.GetInstance();
        var isSynced = false;
        yield return Wait.For(Run(Download()));
        if (isSynced)
        {
            StatManager.GetInstance().OnNetStat(DotNetType.ResourceLoadStart);
            yield return Wait.For(Run(LoadTablesAndScreens()));
        }
        if (!isSynced || GameModuleManager.Instance.IsError)
        {
            ConfigFileManager.DiscardDownloads();
            Fail(SyncError);
            yield break;
        }
        // For developers: skills as they were last saved in the editor, packaged or not.
        if (PlatformMetaData.Instance.isUseLocalData)
            Workshop.Try(static () => _ = new EffectEditorMgr());
        if (Application.HasWindow)
            yield return Wait.For(Run(ScreenWarmUp.Rehearse()));
        Show(1, "login_loading");
        StatManager.GetInstance().OnStat(StatType.ResourceLoadFinish);
        StatManager.GetInstance().OnNetStat(DotNetType.ResourceLoadFinish);
        End(true);

        // A routine of its own: an exception ends it alone, and counts as a failed download.
        IEnumerator<Wait> Download()
        {
            using var sync = files.Sync(reply, share => Show(share, "login_downloading"));
            while (sync.MoveNext())
                yield return sync.Current;
            isSynced = !files.IsError();
        }
    }

    private IEnumerator<Wait> LoadTablesAndScreens()
    {
        var (tables, screens) = (0f, 0f);
        var warming = Application.HasWindow ? Run(ScreenWarmUp.Prepare(share => Advance(tables, share))) : null;
        yield return Wait.For(Run(GameModuleManager.Instance.LoadConfigs(percent => Advance(percent / 100f, screens))));
        if (warming != null)
            yield return Wait.For(warming);

        void Advance(float ofTables, float ofScreens)
        {
            (tables, screens) = (ofTables, ofScreens);
            Show(LoadedShare * float.Lerp(screens, tables, TablesShare), "login_loading");
        }
    }

    private void Show(float share, string key)
    {
        progress.Value = share;
        progressTxt.Text = LanguageTool.GetText(key);
    }

    private void Fail(string key)
    {
        Object.Active = false;
        BasicWidgetFactory.Instance.CreateInfoDlg(() => End(false), key);
    }

    private void End(bool isLoaded)
    {
        Object.Destroy();
        finished(isLoaded);
    }
}
