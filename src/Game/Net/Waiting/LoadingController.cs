namespace Sixways.Game.Net;

/// <summary>The mask over all screens while requests wait. It takes touches at once, but is seen only after half a second.</summary>
public sealed class LoadingController : Component
{
    private static LoadingController? instance;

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

    private static LoadingController Create() => instance = SceneObject.Create("LoadingPanel").Add<LoadingController>();
}
