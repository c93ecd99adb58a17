namespace Sixways.Game.Framework;

/// <summary>Reads whole numbers out of untyped arguments; anything else is logged and reads as 0.</summary>
public static class WQObject
{
    public static int GetInt(object? o) => Read<int>(o, "int wrong object");

    public static long GetLong(object? o) => Read<long>(o, "long wrong object");

    private static T Read<T>(object? o, string complaint) where T : struct, IParsable<T>
    {
        if (o is T same)
            return same;
        if (!T.TryParse(o?.ToString(), null, out var number))
            WQDebug.LogError(complaint);
        return number;
    }
}
