namespace Sixways.Game.App;

/// <summary>Changes between scenes, through the loading screen or directly.</summary>
public sealed class SVSceneManager : Component
{
    public const string SCENE_STARTUP = "StartupScene", SCENE_LOADING = "Loading";
    public const string SCENE_LOAD_SCENE = "LoadScene", SCENE_MAIN_SCENE = "MainScene";

    private SVScene curScene = new();
    private SVScene? sceneToWait;
    private Routine? directLoad;
    private bool isLoadingScene;

    private string SceneMusic => GlobalConfig.Instance.GetSceneMusic(GetCurrentScene().GetName());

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

    public bool IsLoginScene() => GetCurrentScene().GetSceneType() == SVSceneType.LoadScene;

    /// <summary>The scene took the interface root over from the one before, as battles do.</summary>
    public bool IsBackToMain() => curScene.GetSceneBackUIState() != SceneBackUIState.removeManager;

    /// <summary>Brings the screens back that were parked before a battle.</summary>
    public void RecoveryUIContext() => UIManager.GetInstance().RecoveryMainSceneUI();

    /// <summary>
    /// Opens something at once, or when the change of scene is over that is going on: a screen that opened meanwhile would go with the
    /// scene that is left, or lie over a battle. Whoever logs out before then doesn't see it.
    /// </summary>
    public static void WhenThere(Action open)
    {
        if (GetInstance().isLoadingScene)
            RoutineHost.DispatchService(AwaitScene(open));
        else
            open.Call();
    }

    /// <summary>Loads the main scene when the player stands in a battle's scene that leads back there; false otherwise.</summary>
    public static bool LeaveBattleForMain()
    {
        var manager = GetInstance();
        // The makers' battles need no login, and without one there is no town.
        if (manager.isLoadingScene || !manager.IsBattleScene() || !manager.IsBackToMain() || PlayerInfo.Instance.GpId == "")
            return false;
        MainScene.Load();
        return true;
    }

    /// <summary>Begins the change. One that is asked for during another takes over from it.</summary>
    public void LoadScene(SVScene scene)
    {
        (isLoadingScene, sceneToWait) = (true, scene);
        directLoad?.Stop();
        PrepareScreens(scene.GetSceneBackUIState());
        if (scene.IsLoadDirect())
        {
            Dissolve.Hold();
            directLoad = Run(LoadSceneAsync(scene));
        }
        else
            Scenes.Load("Scenes/" + SCENE_LOADING);
    }

    /// <summary>Makes the awaited scene the current one, tells the game and starts the scene's music.</summary>
    public void LoadFinished()
    {
        (curScene, isLoadingScene) = (GetWaitScene(), false);
        WQMsgDispatcher.FireMsg(SceneEvent.START_NEW_SCENE_1);
        WQMsgDispatcher.FireMsg(SceneEvent.START_NEW_SCENE);
        AudioManager.Instance.SetMusic(SceneMusic, goesOn: true);
        ShopManager.Instance.ShowShopReward();
    }

    /// <summary>
    /// For whoever leaves a battle or a house: the music of the place that he comes back to. Screens over the field of a battle that has
    /// been left belong to the town.
    /// </summary>
    public void PlayMusic()
    {
        var battle = BattleManager.Instance;
        var outside = battle.IsOnBattle ? battle.Music
            : IsBattleScene() ? GlobalConfig.Instance.GetSceneMusic(SCENE_MAIN_SCENE)
            : SceneMusic;
        AudioManager.Instance.SetMusic(UIManager.GetInstance().Music ?? outside, goesOn: true);
    }

    /// <summary>Ends the player's session and returns to the login scene. The account stays, so one press enters again.</summary>
    public void Logout()
    {
        BattleManager.Instance.Leave();
        // The screens go first and untold, so that none redraws itself from a cleared manager.
        foreach (var screen in UIManager.GetInstance().GetUIAnchor().Children.ToArray())
            screen.DestroyNow();
        GameServerLogin.Leave();
        var gate = new LoadScene();
        gate.Init();
        LoadScene(gate);
        MobileSDK.InvokeSDKMethod(SdkType.StatGameReady, "");
    }

    /// <summary>A scene's hook that fails must not leave the player between two scenes.</summary>
    internal static void Tell(Action hook) => hook.Call();

    protected override void OnCreated()
    {
        Lasting<SVSceneManager>.Adopt(this);
        curScene.Init(SCENE_STARTUP);
    }

    /// <summary>
    /// Short requests don't wait through a pause: those with tries left go out again. The lasting connection plays on, since a desktop
    /// freezes nobody, and a battle that ends behind other windows must be saved.
    /// </summary>
    protected override void OnAppPause(bool paused)
    {
        if (paused)
            SocketPinponManager.Instance.OnEnterBackground();
        else
            SocketPinponManager.Instance.OnRecoveryFromBackground();
    }

    private static IEnumerator<Wait> AwaitScene(Action open)
    {
        var owner = PlayerInfo.Instance.GpId;
        yield return Wait.Until(() => !GetInstance().isLoadingScene && Scenes.Find<LoadingSync>() is null);
        if (PlayerInfo.Instance.GpId == owner)
            open.Call();
    }

    private static void PrepareScreens(SceneBackUIState state)
    {
        // A root that does not survive goes with its scene, and the next scene gets its own.
        var screens = UIManager.GetInstance();
        screens.Object.SurvivesScenes = state != SceneBackUIState.removeManager;
        if (state == SceneBackUIState.storeContent)
            screens.ChangeToBattleScene();
        if (state != SceneBackUIState.removeContent)
            return;
        screens.CloseAllUI();
        screens.RemoveAllUI();
    }

    private IEnumerator<Wait> LoadSceneAsync(SVScene scene)
    {
        Tell(() => curScene.OnPreUnLoad(scene));
        Tell(scene.OnPreLoad);
        yield return Wait.For(Scenes.Begin(scene.GetName()));
        Tell(curScene.OnPostUnLoad);
        Tell(() => scene.OnPostLoad(curScene));
        LoadFinished();
        Dissolve.Begin(LoadingSync.DissolveSeconds);
    }
}
