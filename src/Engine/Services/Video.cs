namespace Sixways.Engine;

/// <summary>Films between scenes. The desktop game ships none and has no player for them.</summary>
public static class Video
{
    /// <summary>False if nothing plays; <paramref name="done"/> is then not called.</summary>
    public static bool Play(string name, Action done)
    {
        Log.Info($"There is no video '{name}'.");
        return false;
    }
}
