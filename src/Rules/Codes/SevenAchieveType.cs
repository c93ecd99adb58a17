namespace Sixways.Rules;

/// <summary>The tabs of a day in the seven-day event.</summary>
public enum SevenAchieveType
{
    DailyWelFare = 1,
    TodayChallenge = 2,
    SpecialPriceGoods = 3,
}
