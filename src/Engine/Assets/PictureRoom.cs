namespace Sixways.Engine;

/// <summary>
/// Limits the memory that large pictures take on the graphics card: above it, those that have not been shown for longest are dropped, and
/// read again when they are next shown.
/// </summary>
public static class PictureRoom
{
    /// <summary>Enough for the town, all sprites of one size, and the screens between which a player goes to and fro.</summary>
    private const long UsualLimit = 240_000_000;

    private const double SecondsInSight = 2;

    private static readonly PerApplication<long> Bytes = new(() => UsualLimit);
    private static readonly PerApplication<bool> HasGrown = new(() => false);

    /// <summary>In bytes.</summary>
    public static long Limit
    {
        get => Bytes.Value;
        set => Bytes.Value = value;
    }

    internal static void Grew() => HasGrown.Value = true;

    /// <summary>To be called between two frames.</summary>
    internal static void Tidy()
    {
        if (!HasGrown.Value)
            return;
        HasGrown.Value = false;
        var pictures = Resources.Loaded<Texture>().Where(static picture => picture.ReplaceableBytes > 0).ToList();
        var excess = pictures.Sum(static picture => picture.ReplaceableBytes) - Limit;
        foreach (var picture in pictures.OrderBy(static picture => picture.LastUse))
        {
            if (excess <= 0 || picture.LastUse > Clock.SinceStart - SecondsInSight)
                return;
            excess -= picture.ReplaceableBytes;
            picture.Release();
        }
    }
}
