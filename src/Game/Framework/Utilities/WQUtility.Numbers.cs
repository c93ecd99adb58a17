namespace Sixways.Game.Framework;

public static partial class WQUtility
{
    private const string RollAlphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890";

    private static readonly DateTime StandardDate = new(1970, 1, 1, 8, 0, 0, DateTimeKind.Local);
    private static readonly DateTime Epoch = new(1970, 1, 1);

    /// <summary>-1 for a text that is no whole number.</summary>
    public static int ParseStringToInt(string? str) => int.TryParse(str, out var number) ? number : -1;

    /// <summary>The whole part, forgiving a rounding error, and below <paramref name="max"/>.</summary>
    public static int DoubleToInt(double dVal, int max) => Math.Min(max - 1, (int)Math.Round(dVal, 3));

    public static char RollChar() => RollAlphabet[Chance.Int(0, RollAlphabet.Length)];

    /// <summary>"RRGGBBAA".</summary>
    public static string ColorToHex(Colour color) => $"{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}{ToByte(color.A):X2}";

    /// <summary>The opaque colour of the first six digits.</summary>
    public static Colour HexToColor(string hex) => Colour.Parse(hex[..6]);

    /// <summary>Seconds since 08:00 on 1 January 1970 by the device's clock.</summary>
    public static long GetStandardFileTime() => (long)(DateTime.UtcNow - StandardDate.ToUniversalTime()).TotalSeconds;

    /// <summary>The date of milliseconds since 1970, in no zone.</summary>
    public static DateTime ToDataTime(long time) => Epoch.AddTicks(time * TimeSpan.TicksPerMillisecond);

    /// <summary>The date of seconds since 1970, in no zone.</summary>
    public static DateTime ToDataTime_10(long time) => ToDataTime(time * 1000);

    /// <summary>Shuffles so that no element stays in its place.</summary>
    public static void RandomizeBuiltinArray<T>(T[] arr)
    {
        for (var last = arr.Length - 1; last > 0; last--)
        {
            var other = Chance.Int(0, last);
            (arr[last], arr[other]) = (arr[other], arr[last]);
        }
    }

    public static List<T>? ArrayToList<T>(T[]? array) => array?.ToList();

    private static int ToByte(float channel) => (int)MathF.Round(Math.Clamp(channel, 0, 1) * byte.MaxValue);
}
