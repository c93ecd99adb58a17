namespace Sixways.Rules;

/// <summary>The pages of the welfare window that belong to no event of the server.</summary>
public static class WelfareEvent
{
    public const int VipGift = 100001;
    public const int GiftCode = 100002;
    public const int FirstDay = 100004;
    public const int MonthlySignIn = 100006;
    public const int Cards = 100007;

    /// <summary>The page of a war token is this and the token's number.</summary>
    public const int WarTokens = 100100;
}
