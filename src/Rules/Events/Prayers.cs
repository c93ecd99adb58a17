using Sixways.Protocol;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The three prayers have one set of rules, and each its own numbers.</summary>
public static class Prayers
{
    /// <summary>The score boxes for the player's own prayers.</summary>
    public static int OwnBoxes(int eventId) => ScoreBoxType.FirstPrayer + 2 * (eventId - OperateEvenType.PrayActivity);

    /// <summary>The score boxes for everybody's prayers.</summary>
    public static int AreaBoxes(int eventId) => OwnBoxes(eventId) + 1;

    /// <summary>The item that tells who has prayed the most.</summary>
    public static int Ranking(int eventId) => eventId switch
    {
        OperateEvenType.PrayActivity2 => NetCall.ON_GET_PRAY_RANK_2,
        OperateEvenType.PrayActivity3 => NetCall.ON_GET_PRAY_RANK_3,
        _ => NetCall.ON_GET_PRAY_RANK,
    };

    public static CostInfo PrayerCost(this GameSettings settings, int eventId, bool ten) => (eventId, ten) switch
    {
        (OperateEvenType.PrayActivity2, false) => settings.timeLimitDesireCost1_2[0],
        (OperateEvenType.PrayActivity2, true) => settings.timeLimitDesireCost10_2[0],
        (OperateEvenType.PrayActivity3, false) => settings.timeLimitDesireCost1_3[0],
        (OperateEvenType.PrayActivity3, true) => settings.timeLimitDesireCost10_3[0],
        (_, false) => settings.timeLimitDesireCost1[0],
        _ => settings.timeLimitDesireCost10[0],
    };

    /// <summary>The price of one coin.</summary>
    public static CostInfo PrayerCoinCost(this GameSettings settings, int eventId) => eventId switch
    {
        OperateEvenType.PrayActivity2 => settings.addPrayTimesCost_2[0],
        OperateEvenType.PrayActivity3 => settings.addPrayTimesCost_3[0],
        _ => settings.addPrayTimesCost[0],
    };
}
