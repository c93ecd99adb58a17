namespace Sixways.Game.App;

/// <summary>Changes between scenes, through the loading screen or directly.</summary>
public sealed class SVSceneManager : Component
{
    public const string SCENE_STARTUP = "StartupScene", SCENE_LOADING = "Loading";
    public const string SCENE_LOAD_SCENE = "LoadScene", SCENE_MAIN_SCENE = "MainScene";

    private SVScene curScene = new();
    private SVScene? sceneToWait;
    private bool isLoadingScene;

    public static SVSceneManager GetInstance() => Lasting<SVSceneManager>.Instance;

    /// <summary>During a change, the scene that is coming.</summary>
    public SVScene GetCurrentScene() => isLoadingScene ? GetWaitScene() : curScene;

    /// <summary>During a change, the scene that is being left.</summary>
    public SVScene GetLoadingScene() => curScene;

    public SVScene GetWaitScene() => sceneToWait ?? curScene;

    public void SetWaitScene(SVScene scene) => sceneToWait = scene;

    public bool IsLoadingScene() => isLoadingScene;

    public void SetLoadingScene(bool isLoading) => isLoadingScene = isLoading;

    public bool IsBattleScene() => GetCurrentScene().IsBattleScene();

    /// <summary>Loads the main scene when the player stands in a battle's scene that leads back there; false otherwise.</summary>
    public static bool LeaveBattleForMain()
    {
        var manager = GetInstance();
        if (manager.isLoadingScene || !manager.IsBattleScene() || manager.curScene.GetSceneBackUIState() == SceneBackUIState.removeManager)
            return false;
        var main = new MainScene();
        main.Init();
        manager.LoadScene(main);
        return true;
    }

    public void LoadScene(SVScene scene)
    {
        (isLoadingScene, sceneToWait) = (true, scene);
        if (scene.IsLoadDirect())
            Run(LoadSceneAsync(scene));
        else
            Scenes.Load("Scenes/" + SCENE_LOADING);
    }

    /// <summary>Makes the awaited scene the current one, tells the game and starts the scene's music.</summary>
    public void LoadFinished()
    {
        (curScene, isLoadingScene) = (GetWaitScene(), false);
        WQMsgDispatcher.FireMsg(SceneEvent.START_NEW_SCENE_1);
        WQMsgDispatcher.FireMsg(SceneEvent.START_NEW_SCENE);
        AudioManager.Instance.SetMusic(GlobalConfig.Instance.GetSceneMusic(curScene.GetName()));
    }

    /// <summary>Ends the player's session: connection, screens, pushes and record.</summary>
    public void Logout()
    {
        SocketIOManager.Instance.Close();
        UIManager.GetInstance().CloseAllUI();
        NetCmdManager.Instance.Clear();
        PlayerInfo.Instance.Clear();
        MobileSDK.InvokeSDKMethod(SdkType.StatGameReady, "");
    }

    protected override void OnCreated()
    {
        Lasting<SVSceneManager>.Adopt(this);
        curScene.Init(SCENE_STARTUP);
    }

    private IEnumerator<Wait> LoadSceneAsync(SVScene scene)
    {
        curScene.OnPreUnLoad(scene);
        scene.OnPreLoad();
        yield return Wait.For(Scenes.Begin(scene.GetName()));
        curScene.OnPostUnLoad();
        scene.OnPostLoad(curScene);
        LoadFinished();
    }
}
