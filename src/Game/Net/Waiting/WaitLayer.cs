namespace Sixways.Game.Net;

/// <summary>
/// A layer over all screens while something is awaited. It takes touches at once, but is seen only after half a second, and goes when
/// as many have let go of it as have asked for it.
/// </summary>
public abstract class WaitLayer<T> : Component where T : WaitLayer<T>, IWaitLayer
{
    private const float LazyShowTime = 0.5f;
    private const float FadeTime = 0.2f;
    private const float UnseenAlpha = 0.01f;

    private static T? instance;

    private Panel panel = null!;
    private float originAlpha;
    private float curTime;
    private int count;

    public static T? Instance => instance.Alive() ? instance : null;

    public static void LoadingMaskAdd() => (Instance ?? Create()).count++;

    public static void LoadingMaskReduce()
    {
        if (Instance is { } mask && --mask.count <= 0)
            End();
    }

    /// <summary>Takes the layer down, whatever its count.</summary>
    public static void End() => Instance?.Object.Destroy();

    protected override void OnCreated()
    {
        instance = (T)this;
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

    private static T Create()
    {
        var mask = ResourceManager.Instance.Load(T.GuiPath)!.Create();
        UIManager.GetInstance().CreateTopLayer(mask);
        return mask.Get<T>()!;
    }
}

public interface IWaitLayer
{
    /// <summary>The layer's template.</summary>
    static abstract string GuiPath { get; }
}
