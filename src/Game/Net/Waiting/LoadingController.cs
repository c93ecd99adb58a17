namespace Sixways.Game.Net;

/// <summary>The mask over all screens while requests wait. It takes touches at once, but is seen only after half a second.</summary>
public sealed class LoadingController : Component
{
    public const string GUI_PATH = "LoadingPanel";

    private const float LazyShowTime = 0.5f;
    private const float FadeTime = 0.2f;
    private const float UnseenAlpha = 0.01f;

    private static LoadingController? instance;

    private Panel panel = null!;
    private float originAlpha;
    private float curTime;
    private int count;

    public static LoadingController? Instance => instance.Alive() ? instance : null;

    public static void LoadingMaskAdd() => (Instance ?? Create()).count++;

    public static void LoadingMaskReduce()
    {
        if (Instance is { } mask && --mask.count <= 0)
            End();
    }

    /// <summary>Takes the mask down, whatever its count.</summary>
    public static void End() => Instance?.Object.Destroy();

    protected override void OnCreated()
    {
        instance = this;
        panel = Object.GetOrAdd<Panel>();
        panel.SortingOrder = 1;
        originAlpha = panel.Alpha;
        panel.Alpha = UnseenAlpha;
    }

    protected override void OnFrame()
    {
        curTime += Clock.RealStep;
        panel.Alpha = float.Lerp(UnseenAlpha, originAlpha, Math.Clamp((curTime - LazyShowTime) / FadeTime, 0, 1));
    }

    private static LoadingController Create()
    {
        var mask = ResourceManager.Instance.Load(GUI_PATH)!.Create();
        UIManager.GetInstance().CreateTopLayer(mask);
        return mask.Get<LoadingController>()!;
    }
}
