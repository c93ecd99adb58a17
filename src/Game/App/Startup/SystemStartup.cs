namespace Sixways.Game.App;

/// <summary>Brings the services up behind the splash, once a process, and goes on to the login scene.</summary>
public sealed class SystemStartup : Component
{
    private static PlatformMetaData Settings => PlatformMetaData.Instance;

    private static StatManager Statistics => StatManager.GetInstance();

    /// <summary>Starts the game with the next frame.</summary>
    public static void Begin() => Scenes.Load(SVSceneManager.SCENE_STARTUP);

    protected override void OnStarted()
    {
        Object.SurvivesScenes = true;
        WQDebug.EnableDebug = Settings.isEnableLog;
        LanguageManager.GetInstance().FetchLanguage();
        GamePlatform.GetInstance().Init();
        VeskAccountManager.GetInstance().Init();
        Loom.noop();
        SessionManager.GetInstance().Init();
        Statistics.OnNetStat(DotNetType.StartUp);
        if (Settings.isUseEngineSplash)
        {
            Statistics.OnNetStat(DotNetType.ShowEngineSplash);
            SplashController.Create();
        }
        MobileSDK.InvokeSDKMethod(SdkType.GameCloseSplash, "");
        Statistics.OnStat(StatType.StartUp);
        DropTablesOfAnotherVersion();
        Run(StartUpImpl());
    }

    private static void DropTablesOfAnotherVersion()
    {
        var session = SessionManager.GetInstance();
        var packaged = VeskDataConfigManager.GetPackagedVersion();
        if (session.GetConfigVersion() == packaged)
            return;
        VeskDataManager.GetInstance().RemoveConfigs();
        session.SetConfigVersion(packaged);
        session.Save();
    }

    private static void LoadSettingsAndTexts()
    {
        try
        {
            GroundFloor.Start();
        }
        catch (Exception failure)
        {
            // Only a downloaded table can be at fault; the packaged ones were checked by the build.
            Log.Error($"[SystemStartup] {failure}");
            ConfigFileManager.DiscardDownloads();
            GroundFloor.Start();
        }
    }

    private IEnumerator<Wait> StartUpImpl()
    {
        // The splash is drawn first; the login begins behind it, so that its second is not spent waiting.
        yield return Wait.EndOfFrame;
        LoadSettingsAndTexts();
        yield return Wait.Until(() => GamePlatform.GetInstance().IsInitSDK);

        SVScene first = Workshop.Chosen is { } bench ? new BattleEditorScene(bench) : new LoadScene();
        first.Init();
        first.Init(first.GetName(), isLoadDirect: true);
        SVSceneManager.GetInstance().LoadScene(first);
        Lasting<Main>.Instance.Enabled = true;
        Object.Destroy();
    }
}
