namespace Sixways.Rules;

/// <summary>What completes a row of the seven-day event.</summary>
public enum SevenAchieveTaskType
{
    Statistics = 1,
    SpecialPriceGoods = 2,
    DailyLoginReward = 3,
}
