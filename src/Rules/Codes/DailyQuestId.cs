namespace Sixways.Rules;

/// <summary>The quests of the day that code knows by their rows' ids.</summary>
public static class DailyQuestId
{
    public const int Meal = 1;
    public const int VipGift = 2;
    public const int MonthCard = 3;
    public const int LifeCard = 15;
}
