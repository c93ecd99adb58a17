namespace Sixways.Game.Framework;

/// <summary>Amounts in thousands (k), ten thousands (w) and millions (m), to seven digits, and with separators.</summary>
public static class CurrencyUtility
{
    public const int LONG_NUM = 10000, LONG_EN_NUM = 1000;

    public static string CutDownNumByW(int val) => $"{(float)val / LONG_NUM:G7}w";

    public static string CutDownNumByK(int val) => $"{(float)val / LONG_EN_NUM:G7}k";

    public static string CutDownNumByM(int val) => $"{(float)val / LONG_EN_NUM / LONG_EN_NUM:G7}m";

    public static string CutDownNumIntByK(long val) => val <= GameUtil.NUM_10_W_1 ? val.ToString() : $"{val / LONG_EN_NUM}k";

    public static string CutDownNum(int val) =>
        val >= GameUtil.NUM_M ? CutDownNumByM(val) : val >= LONG_EN_NUM ? CutDownNumByK(val) : $"{val}";

    public static string GetCommaNum(long val) => val.ToString("N0");
}
