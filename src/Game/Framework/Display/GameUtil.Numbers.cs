namespace Sixways.Game.Framework;

/// <summary>Turns ids and values of the tables into what the player sees. One file a subject.</summary>
public static partial class GameUtil
{
    public const int NUM_K = 1000, NUM_W = 10_000, NUM_M = 1_000_000, NUM_E = 100_000_000, NUM_10_E = 1_000_000_000;
    public const int NUM_W_1 = NUM_W - 1, NUM_10_W_1 = 10 * NUM_W - 1, NUM_M_1 = NUM_M - 1, NUM_E_1 = NUM_E - 1, NUM_10_E_1 = NUM_10_E - 1;

    private static readonly (string Key, int Seconds)[] SpanUnits =
    [
        ("year", 365 * ServerCalendar.Day), ("month", 30 * ServerCalendar.Day), ("day", ServerCalendar.Day),
        ("hour", ServerCalendar.Hour), ("minute", ServerCalendar.Minute), ("second", 1),
    ];

    /// <summary>The mark beside a player's name; who has no VIP level has none.</summary>
    public static string GetVipMark(int level) => level > 0 ? $"VIP {level}" : "";

    /// <summary>A large amount in the short form of the text language.</summary>
    public static string GetCustomUnit(long num) => num switch
    {
        _ when LanguageManager.GetInstance().IsChinese() => Current_CN(num),
        > NUM_10_E => WholeUnits(num, NUM_10_E) + "B",
        > NUM_M => WholeUnits(num, NUM_M) + "M",
        _ => num.ToString(),
    };

    /// <summary>
    /// The short form of a large amount; a smaller one in full, with its thousands set apart. Up to ten million a tenth is shown, too: a
    /// price of 1.5M must not look like 1M.
    /// </summary>
    public static string GetAmountText(long amount)
    {
        const int Tenth = NUM_M / 10;
        var hasTenth = amount is > NUM_M and < 10 * NUM_M && amount / Tenth % 10 > 0 && !LanguageManager.GetInstance().IsChinese();
        return amount <= NUM_M ? $"{amount:N0}" : hasTenth ? $"{amount / NUM_M}.{amount / Tenth % 10}M" : GetCustomUnit(amount);
    }

    public static string Current_CN(long num) => num switch
    {
        > NUM_10_E_1 => WholeUnits(num, NUM_E) + "亿",
        > NUM_10_W_1 => WholeUnits(num, NUM_W) + "万",
        _ => num.ToString(),
    };

    /// <summary>The short form in W (ten thousands) or E (hundred millions), with decimals unless it comes out even.</summary>
    public static string GetNumString(long num, int f)
    {
        if (num < NUM_W)
            return num.ToString();
        var (divisor, unit) = num >= NUM_E ? (NUM_E, "E") : (NUM_W, "W");
        return FixedPoint((float)num / divisor, num % divisor == 0 ? 0 : f) + unit;
    }

    public static string GetPhyPowerFormat(int phyPower, int limitPhyPower) => $"{GetAmountText(phyPower)}/{GetAmountText(limitPhyPower)}";

    public static string GetPercentString(float value, float basic, int point) => FixedPoint(value / basic * 100, point) + "%";

    /// <summary>What is left of something, in per cent: never 0 before all is gone, nor 100 once something is missing.</summary>
    public static string GetPercentLeft(float share, int decimals = 0)
    {
        var (all, least) = (100, MathF.Pow(10, -decimals));
        var shown = share is > 0 and < 1 ? Math.Clamp(share * all, least, all - least) : share * all;
        return shown.ToString($"F{decimals}");
    }

    /// <summary>Seconds as counts with their unit words, from years of 365 days and months of 30 down to seconds.</summary>
    public static string ConvertTimeSpanToString(int timeSpan)
    {
        var text = "";
        foreach (var (key, seconds) in SpanUnits)
        {
            text += timeSpan >= seconds ? timeSpan / seconds + LanguageTool.GetText(key) : "";
            timeSpan %= seconds;
        }
        return text;
    }

    private static long WholeUnits(long num, int unit) => (long)MathF.Floor((float)num / unit);

    /// <summary>Rounds halves away from zero, also those that a float misses in its eighth digit.</summary>
    private static string FixedPoint(float value, int decimals) => Math.Abs(value) < NUM_M
        ? Math.Round((decimal)value, decimals, MidpointRounding.AwayFromZero).ToString("F" + decimals)
        : Math.Round((double)value, decimals, MidpointRounding.AwayFromZero).ToString("F" + decimals);
}
