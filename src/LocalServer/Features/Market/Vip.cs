namespace Sixways.LocalServer;

/// <summary>
/// VIP points for coming every day, and each level's gift, which is sold once. The points are not announced: the page of the levels tells.
/// </summary>
public static class Vip
{
    private static readonly Section Gifts = new("vipLevelRewardRecord", "[]");

    [Command(NetProtocol.BUY_VIP_GIFT)]
    private static void BuyGift(Player player, Arguments args)
    {
        var level = args.Int("level", 1);
        var row = player.Tables.Lookup<PlayerLevels>().VipRow(level) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(player.VipLevel < level, Refused.LevelTooLow);
        Refusal.If(player[Gifts].Contains(level), Refused.VipGiftBought);
        player[Gifts].Add(level);
        player.Spend(row.CostInfo);
        player.Give(row.RewardInfo, shown: true);
    }

    [Hears(Order = 10)]
    private static void Welcome(Player player, NewDay _)
    {
        var row = player.Tables.Lookup<PlayerLevels>().VipRow(player.VipLevel);
        var score = row == null ? 0 : Math.Min(row.FirstScore + row.AddScore * player[Days.DaysInARow].GetInt(), row.MaxScore);
        player.Add(Profile.VipScore, score);
    }
}
