namespace Sixways.Game.App;

/// <summary>The game's name on the night sky. It outlasts the start-up scene and fades over the login screen.</summary>
public sealed class SplashController : Component
{
    public const string GUI_PATH = "SplashPanel";

    private const float ShownSeconds = 1, FadeSeconds = 0.35f;

    private HitBox cover = null!;

    /// <summary>The splash hides the login screen and takes its touches.</summary>
    public static bool IsCovering => Scenes.Find<SplashController>() is { cover.Enabled: true };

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
        yield return Wait.Until(() => Clock.SinceStart >= ShownSeconds && Scenes.Current != SVSceneManager.SCENE_STARTUP);
        cover.Enabled = false;
        StatManager.GetInstance().OnNetStat(DotNetType.CloseEngineSplash);
        Motion.Fade(Object, 0, FadeSeconds).Then(Object.Destroy);
    }
}
