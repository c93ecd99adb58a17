namespace Sixways.Rules;

/// <summary>What is sold for money. War tokens have types of their own.</summary>
public static class ProductType
{
    public const int DiamondPack = 1;
    public const int GrowthFund = 50;
    public const int MonthCard = 200;
    public const int LifeCard = 201;
    public const int PrivilegeGift = 300;
}
