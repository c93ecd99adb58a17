namespace Sixways.Game.App;

/// <summary>The game's name on the night sky. It outlasts the start-up scene and fades over the login screen.</summary>
public sealed class SplashController : Component
{
    public const string GUI_PATH = "SplashPanel";

    private const string Word = "splash_word";
    private const float ShownSeconds = 1, LeastSeconds = 0.4f, FadeSeconds = 0.35f;

    private HitBox cover = null!;
    private Picture night = null!;

    /// <summary>The splash hides the login screen and takes its touches.</summary>
    public static bool IsCovering => Scenes.Find<SplashController>() is { cover.Enabled: true };

    /// <summary>Begins to read its picture, the first that a player sees.</summary>
    public static void Prepare() => WarmUp.Begin(Word);

    public static SplashController Create()
    {
        // It stands outside the interface root, which goes with the scene, but needs a root's camera.
        Interface.EnsureRoot();
        var splash = Resources.Load<Template>(GUI_PATH)!.Create();
        splash.SurvivesScenes = true;
        return splash.Get<SplashController>()!;
    }

    /// <summary>Nothing shows through, so the first picture waits for none of those behind it.</summary>
    protected override void OnCreated() => night.Texture = Texture.White;

    protected override void OnStarted() => Run(Leave());

    private IEnumerator<Wait> Leave()
    {
        // What lies behind it may take a while to be read. Until then the window keeps the last picture, and that is to be a whole one.
        yield return Wait.RealSeconds(LeastSeconds);
        yield return Wait.Until(() => Clock.SinceStart >= ShownSeconds && Scenes.Current != SVSceneManager.SCENE_STARTUP);
        cover.Enabled = false;
        StatManager.GetInstance().OnNetStat(DotNetType.CloseEngineSplash);
        Motion.Fade(Object, 0, FadeSeconds).Then(Object.Destroy);
    }
}
