namespace Sixways.Engine;

/// <summary>Films between scenes. The desktop game ships none and has no player for them.</summary>
public static class Video
{
    /// <summary>False: nothing plays, <paramref name="done"/> is not called, and the caller goes on by itself.</summary>
    public static bool Play(string name, Action done)
    {
        Log.Info($"There is no video '{name}'.");
        return false;
    }
}
