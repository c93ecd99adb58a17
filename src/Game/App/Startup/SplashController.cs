namespace Sixways.Game.App;

/// <summary>The game's name on the night sky. It outlasts the start-up scene and fades over the login screen.</summary>
public sealed class SplashController : Component
{
    public const string GUI_PATH = "SplashPanel";

    private const float FadeSeconds = 0.35f;

    public static SplashController Create()
    {
        // It stands outside the interface root, which goes with the scene, but needs a root's camera.
        Interface.EnsureRoot();
        var splash = Resources.Load<Template>(GUI_PATH)!.Create();
        splash.SurvivesScenes = true;
        return splash.Get<SplashController>()!;
    }

    protected override void OnStarted() => Run(Leave());

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.Until(() => Scenes.Current != SVSceneManager.SCENE_STARTUP);
        StatManager.GetInstance().OnNetStat(DotNetType.CloseEngineSplash);
        Motion.Fade(Object, 0, FadeSeconds).Then(Object.Destroy);
    }
}
