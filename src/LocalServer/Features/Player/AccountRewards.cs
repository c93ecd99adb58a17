namespace Sixways.LocalServer;

/// <summary>One reward each for binding a platform's account, for binding an address, and for rating the game.</summary>
internal static class AccountRewards
{
    private const int Platform = 1, Email = 2, Rating = 3;

    private static readonly Section Taken = new("accountRewardInfo", "[]");

    [Command(NetProtocol.BING_ACCOUNT_GET_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        var type = args.Int("type", Platform, Rating);
        var bound = Accounts.TypesOf(player);
        var (isEarned, reward) = type switch
        {
            Platform => (bound.Except([Accounts.Guest, Accounts.OwnAccount]).Any(), player.Settings.accountReward_1),
            Email => (bound.Contains(Accounts.OwnAccount), player.Settings.accountReward_2),
            _ => (true, player.Settings.accountReward_3),
        };
        Refusal.Unless(isEarned, Refused.AccountNotBound);
        Refusal.If(player[Taken].Find("type", type) != null, Refused.BindRewardClaimed);
        player[Taken].Add(new JsonValue { ["type"] = type, ["value"] = 1 });
        player.Give(reward, shown: true);
    }
}
