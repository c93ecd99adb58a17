/*
 * Pays for the arena in three ways that share no state but the player. Fights counted in Today
 * open daily gifts, and whatever was earned but not taken is handed out when the day ends. A
 * better best rank, heard as Climbed, lowers the tops in Best and Climb; Climb gathers rewards
 * until the player collects them, while Best only decides which bands TakeBest may pay. PayRanks
 * runs as an alarm and pays by the present rank, not the best one.
 */
namespace Sixways.LocalServer;

/// <summary>What the arena pays: for today's fights, for each better best rank, and every evening for the rank itself.</summary>
public static class ArenaRewards
{
    /// <summary>
    /// Stands for a player without a best rank yet. Smaller ranks are better, so any rank below it
    /// counts as the first improvement.
    /// </summary>
    private const int NoRank = 9999;

    private static readonly Section Today = new("arenaDailyBattleReward", """{"currentValue":0,"recvInfo":[]}""") { Daily = true };
    private static readonly Section Best = new("arenaHistoryRankReward", $$"""{"top":{{NoRank}},"recvInfo":[]}""");
    /// <summary>
    /// The "rewardInfo" is what still waits to be collected, "recvRewardInfo" the sum of what has
    /// been.
    /// </summary>
    private static readonly Section Climb = new(
        "arenaHistoryRankRushReward", $$"""{"top":{{NoRank}},"lastTop":0,"rewardInfo":[],"recvRewardInfo":[]}""");
    private static readonly Tally BestRank = new(6);

    public static int FightsToday(Player player) => player[Today].GetInt("currentValue");

    /// <summary>
    /// Arena.Fight calls this when a fight begins, not when its result is known, so one that is
    /// never finished still uses up one of the day's fights.
    /// </summary>
    internal static void CountFight(Player player) => player[Today]["currentValue"] = FightsToday(player) + 1;

    /// <summary>Each band of ranks pays once, when the best rank first enters it.</summary>
    [Hears]
    private static void Climbing(Player player, Climbed climbed)
    {
        var (rank, best) = (climbed.Rank, player[Best].GetInt("top"));
        if (rank >= best)
            return;
        player[Best]["top"] = player[Climb]["top"] = rank;
        player[Climb]["lastTop"] = best == NoRank ? 0 : best;
        // Compares with the best rank from before this climb. With bands ending at 100 and 50,
        // going from 120 to 40 enters both at once and pays both; going on from 40 to 30 enters
        // neither.
        var entered = player.Tables.Load<GameConfigArenaHistoryRushRank>().Root.Where(band => rank <= band.End && best > band.End);
        foreach (var reward in entered.SelectMany(band => band.RewardInfo))
            AddTo(player[Climb]["rewardInfo"], reward.Type, reward.Num);
        player.CountBest(BestRank, rank);
        if (rank == 1)
            Announcements.TellOf(player, "arena");
    }

    [Command(NetProtocol.ON_ARENA_HISTORY_RANK)]
    private static void TakeClimb(Player player, Arguments args)
    {
        var waiting = player[Climb]["rewardInfo"];
        Refusal.If(waiting.GetLength() == 0, Refused.AlreadyClaimed);
        foreach (var reward in waiting)
        {
            player.Give(reward.GetInt("type"), reward.GetLong("num"), shown: true);
            AddTo(player[Climb]["recvRewardInfo"], reward.GetInt("type"), reward.GetLong("num"));
        }
        // Emptied only after the loop, which reads this very list; a second request then finds
        // nothing waiting and is refused.
        player[Climb]["rewardInfo"] = JsonValue.Array();
    }

    [Command(NetProtocol.ON_ARENA_HISTORY_RANK_STAGE_GET)]
    private static void TakeBest(Player player, Arguments args)
    {
        var band = player.Tables.Load<GameConfigRankReward>().Root
            .FirstOrDefault(band => band.Type == RankType.historyTopRank && band.Id == args.Int("gear"));
        // Measured by the best rank ever reached, so a player who has since fallen can still take
        // the band.
        Refusal.If(band == null || player[Best].GetInt("top") > band.RankEnd, Refused.BadArguments);
        Take(player, player[Best]["recvInfo"], band.Id, band.RewardInfo);
    }

    internal static void TakeToday(Player player, int gear)
    {
        var gift = player.Tables.Load<GameConfigPermanentActivity>().Root
            .FirstOrDefault(row => row.Type == LongTimeActivityEventId.arenaDailyBattleReward && row.Gear == gear);
        Refusal.If(gift == null || FightsToday(player) < gift.Target, Refused.BadArguments);
        Take(player, player[Today]["recvInfo"], gift.Gear, gift.RewardInfo);
    }

    [Hears]
    private static void TakeWhatIsLeft(Player player, DayOver _)
    {
        // Reads today's count and claims, so it has to run before the Today section starts anew.
        // The list is fixed before TakeToday adds to the claims that the filter looks at.
        var gifts = player.Tables.Load<GameConfigPermanentActivity>().Root
            .Where(row => row.Type == LongTimeActivityEventId.arenaDailyBattleReward
                && row.Target <= FightsToday(player) && !player[Today]["recvInfo"].Contains(row.Gear));
        foreach (var gift in gifts.ToList())
            TakeToday(player, gift.Gear);
    }

    /// <summary>
    /// The list passed in is the section's own, so adding the gear to it is what makes a second
    /// claim fail.
    /// </summary>
    private static void Take(Player player, JsonValue taken, int gear, IEnumerable<RewardInfo> rewards)
    {
        Refusal.If(taken.Contains(gear), Refused.AlreadyClaimed);
        taken.Add(gear);
        player.Give(rewards, shown: true);
    }

    /// <summary>The evening's post brings what the rank is worth.</summary>
    [Alarm(MakesUp = RankRewards.DaysMadeUp * Days.Day)]
    private static long PayRanks(Turn turn)
    {
        // With a reward hour of 21, a run at 20:00 only asks to be woken at 21:00; a run at 21:05
        // pays and asks for 21:00 tomorrow. Counting on from the evening and not from the present
        // time keeps a late run from shifting the hour.
        var evening = turn.StartOfDay(turn.Now) + turn.Tables.Settings.arenaRewardTime * Days.Hour;
        if (turn.Now < evening)
            return evening;
        foreach (var player in Profile.Named(turn))
            RankRewards.PayDay(player, RankType.ArenaRank, Ladder.RankOf(player), "arena_title", evening);
        return evening + Days.Day;
    }

    /// <summary>
    /// Keeps one entry for each type: 50 and then 30 of the same type become a single entry of 80.
    /// </summary>
    private static void AddTo(JsonValue items, int type, long count)
    {
        if (items.Find("type", type) is { } item)
            item["num"] = item.GetLong("num") + count;
        else
            items.Add(Json.Item(type, count));
    }
}
