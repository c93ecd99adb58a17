/*
 * Grants VIP points on each new day and sells every VIP level's gift once, remembering the levels
 * bought in Gifts. Welcome stores the day's points in DailyScore and sets Told to 0; TellOnce then
 * lets one login pass with them and clears them at the next.
 */
namespace Sixways.LocalServer;

/// <summary>VIP points for coming every day, and each level's gift, which is sold once.</summary>
public static class Vip
{
    private static readonly Section Gifts = new("vipLevelRewardRecord", "[]");

    /// <summary>What today's first login has brought; 0 once the client has been told.</summary>
    private static readonly Section DailyScore = new("dailyVipScore", "0") { Notify = Notify.AtLoginOnly };

    private static readonly Section Told = new("dailyVipTold", "1") { Notify = Notify.Private };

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
        // Grows with the days in a row up to the level's maximum: with 10 first, 5 added and 30 at
        // most, three days give 25 and five give 30.
        var score = row == null ? 0 : Math.Min(row.FirstScore + row.AddScore * player[Days.DaysInARow].GetInt(), row.MaxScore);
        player.Add(Profile.VipScore, score);
        (player[DailyScore], player[Told]) = (score, 0);
    }

    [Hears]
    private static void TellOnce(Player player, LoggingIn _)
    {
        // Told is still 0 at the first login after Welcome, so the score survives that one.
        if (player[Told].GetInt() == 1)
            player[DailyScore] = 0;
        player[Told] = 1;
    }
}
