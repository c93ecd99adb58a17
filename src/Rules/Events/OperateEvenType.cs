namespace Sixways.Rules;

/// <summary>
/// The ids of the first events that run for a while; the calendar may have more. What one is, its <see cref="EventKind"/> says and not its
/// id.
/// </summary>
public static class OperateEvenType
{
    public const int LimitTimeExchange = 501;
    public const int SingleRecharge = 502;
    public const int RechargeBonus = 503;
    public const int CallActivity = 504;
    public const int DiamondTurntable = 505;
    public const int HappyLottery = 506;
    public const int NewHeroActivity = 507;
    public const int LuckyRollActivity = 508;
    public const int PrayActivity = 509;
    public const int PrayActivity2 = 510;
    public const int PrayActivity3 = 511;
    public const int LimitTimeExchange2 = 512;
    public const int LimitTimeExchange3 = 513;
    public const int RechargeBonus2 = 515;
    public const int SumPayMoney = 1001;
    public const int SumCostMoney = 1002;
    public const int SumSeniorSummon = 1003;
    public const int SumPayMoneyDaily = 3001;
    public const int SumCostMoneyDaily = 3002;
    public const int PromotionGift = 100003;
    public const int ElevenMall = 100005;
}
