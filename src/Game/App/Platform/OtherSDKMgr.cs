namespace Sixways.Game.App;

/// <summary>Which of the rewards for binding an account or rating the game the player has taken.</summary>
public sealed class OtherSDKMgr : ISingletonManager<OtherSDKMgr>
{
    public const int AccountBound = 1, EmailBound = 2, Rated = 3;

    private readonly Dictionary<int, int> accountDic = [];

    /// <summary>The player has been sent to rate the game.</summary>
    public bool CanGetReviewReward { get; set; }

    /// <summary>Replaces the table from the login data or a player update that holds "accountRewardInfo".</summary>
    [Reads("accountRewardInfo")]
    public void InitAccount(JsonValue rewards)
    {
        accountDic.Clear();
        foreach (var reward in rewards)
            accountDic[reward.GetInt("type")] = reward.GetInt("value");
    }

    public void ForgetPlayer()
    {
        accountDic.Clear();
        CanGetReviewReward = false;
    }

    public bool HasType(int type) => accountDic.ContainsKey(type);

    public int GetAccountValueByType(int type) => accountDic.GetValueOrDefault(type);

    public bool IsAccountReward(int type) => GetAccountValueByType(type) > 0;
}
