namespace Sixways.Rules;

/// <summary>The ids of the events that are always there. What they are says <see cref="EventKind"/>.</summary>
public static class LongTimeActivityEventId
{
    public const int LevelGift = 1;
    public const int GrowthFun = 2;
    public const int AllPlayerGift = 3;
    public const int OnlineReward = 4;
    public const int LoginTotalGift = 5;
    public const int arenaDailyBattleReward = 6;
    public const int monthlySignin = 7;
}
