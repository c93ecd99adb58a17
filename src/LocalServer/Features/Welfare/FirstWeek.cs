namespace Sixways.LocalServer;

/// <summary>
/// The 7-Day Goals: a topic a day from the day on which the player began, and growth points that open chests. The eighth day is there to
/// finish; what is left then comes by letter.
/// </summary>
public static class FirstWeek
{
    private const int DaysOfGoals = 7, DaysOpen = DaysOfGoals + 1;

    private static readonly Section Today = new("curAchieveWeekDay", "0"), End = new("achieveWeekEndTime", "0") { Expires = true };
    private static readonly Section Taken = new("weekAchieveIds", "[]"), Score = new("achieveWeekScore", "0");
    private static readonly Section ChestsTaken = new("weekAchieveBoxes", "[]");

    [Command(NetProtocol.SEVEN_ACHIEVE)]
    private static void Take(Player player, Arguments args)
    {
        RequireOpen(player);
        var goal = player.Tables.Load<GameConfigAchieveWeek>().Root.FirstOrDefault(row => row.Id == args.Int("id"));
        Refusal.If(goal == null, Refused.BadArguments);
        Refusal.If(goal!.Day > player[Today].GetInt(), Refused.NotOpen);
        Refusal.If(player[Taken].Contains(goal.Id), Refused.AlreadyClaimed);
        if (IsForSale(goal))
        {
            player[Taken].Add(goal.Id);
            Stores.BuyFixed(player, (int)StoreType.SpecialPriceGoods, goal.Value, count: 1);
            return;
        }
        Refusal.Unless(IsReached(player, goal), Refused.NotFinished);
        Take(player, goal);
    }

    private static void Take(Player player, AchieveWeekEntity goal)
    {
        player[Taken].Add(goal.Id);
        player.Add(Score, goal.Score);
        player.Give(goal.RewardInfo, shown: true);
    }

    [Command(NetProtocol.GET_SERVEN_ACHIEVE_BOX)]
    private static void OpenChest(Player player, Arguments args)
    {
        RequireOpen(player);
        var chest = player.Tables.Load<GameConfigAchieveWeekBox>().Root.FirstOrDefault(row => row.Id == args.Int("id"));
        Refusal.If(chest == null, Refused.BadArguments);
        Refusal.If(player[ChestsTaken].Contains(chest!.Id), Refused.AlreadyClaimed);
        Refusal.If(player[Score].GetInt() < chest.Target, Refused.NotFinished);
        Open(player, chest);
    }

    private static void Open(Player player, AchieveWeekBoxEntity chest)
    {
        player[ChestsTaken].Add(chest.Id);
        player.Give(chest.RewardInfo, shown: true);
    }

    private static void RequireOpen(Player player)
    {
        player.RequireOpen(WndType.SevenAchieve);
        Refusal.If(player.Now >= player[End].GetLong(), Refused.NotOpen);
    }

    private static bool IsForSale(AchieveWeekEntity goal) => goal.Type == (int)SevenAchieveType.SpecialPriceGoods;

    /// <summary>For some it is enough to have been here on their day, or later.</summary>
    private static bool IsReached(Player player, AchieveWeekEntity goal) => goal.TaskType == (int)SevenAchieveTaskType.DailyLoginReward
        ? goal.Day <= player[Today].GetInt()
        : Counters.Of(player, goal.TaskId) >= goal.Value;

    [Hears]
    private static void CountDays(Player player, TellingDate _)
    {
        var dates = player.Turn.Dates;
        var firstDay = dates.DayOf(player[Profile.CreatedAt].GetLong());
        var day = dates.DayOf(player.Now) - firstDay + 1;
        player[End] = dates.StartOf(firstDay + DaysOpen);
        player[Today] = Math.Clamp(day, 1, DaysOfGoals);
    }

    /// <summary>
    /// On the first day after the end: goals that were reached, and the chests that they fill. All have opened by then, also for whoever
    /// was away.
    /// </summary>
    [Hears]
    private static void TakeWhatIsLeft(Player player, DayOver _)
    {
        if (player[End].GetLong() is var end && (player.Now < end || player.CountedTime.Now >= end))
            return;
        var goals = player.Tables.Load<GameConfigAchieveWeek>().Root.Where(goal =>
            !IsForSale(goal) && !player[Taken].Contains(goal.Id) && IsReached(player, goal));
        foreach (var goal in goals.ToList())
            Take(player, goal);
        var chests = player.Tables.Load<GameConfigAchieveWeekBox>().Root
            .Where(chest => chest.Target <= player[Score].GetInt() && !player[ChestsTaken].Contains(chest.Id));
        foreach (var chest in chests.ToList())
            Open(player, chest);
    }
}
