namespace Sixways.LocalServer;

/// <summary>
/// The 7-Day Goals: a topic a day from the day on which the player began, and growth points that open chests. The eighth day is there to
/// finish; what is left then comes by letter.
/// </summary>
public static class FirstWeek
{
    private const int DaysOfGoals = 7, DaysOpen = DaysOfGoals + 1;

    private static readonly Section Today = new("curAchieveWeekDay", "0"), End = new("achieveWeekEndTime", "0");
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
        player[Taken].Add(goal.Id);
        if (goal.Type == (int)SevenAchieveType.SpecialPriceGoods)
        {
            Stores.BuyFixed(player, (int)StoreType.SpecialPriceGoods, goal.Value, count: 1);
            return;
        }
        Refusal.Unless(IsReached(player, goal), Refused.NotFinished);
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
        player[ChestsTaken].Add(chest.Id);
        player.Give(chest.RewardInfo, shown: true);
    }

    private static void RequireOpen(Player player)
    {
        player.RequireOpen(WndType.SevenAchieve);
        Refusal.If(player.Now >= player[End].GetLong(), Refused.NotOpen);
    }

    private static bool IsReached(Player player, AchieveWeekEntity goal) =>
        goal.TaskType == (int)SevenAchieveTaskType.DailyLoginReward || Counters.Of(player, goal.TaskId) >= goal.Value;

    [Hears]
    private static void Begin(Player player, LoggingIn _) => CountDays(player);

    [Hears]
    private static void GoOn(Player player, NewDay _) => CountDays(player);

    private static void CountDays(Player player)
    {
        var (calendar, before) = (player.Turn.Calendar, player[Today].GetInt());
        var firstDay = calendar.DayStart(player[Profile.CreatedAt].GetLong());
        var day = (int)((calendar.Today - firstDay) / Days.Day) + 1;
        player[End] = firstDay + DaysOpen * Days.Day;
        player[Today] = Math.Clamp(day, 1, DaysOfGoals);
        if (day > DaysOpen && before > 0)
            SendWhatIsLeft(player);
    }

    /// <summary>Chests that were filled and never opened.</summary>
    private static void SendWhatIsLeft(Player player)
    {
        var left = player.Tables.Load<GameConfigAchieveWeekBox>().Root
            .Where(chest => chest.Target <= player[Score].GetInt() && !player[ChestsTaken].Contains(chest.Id)).ToList();
        foreach (var chest in left)
            player[ChestsTaken].Add(chest.Id);
        if (left.Count > 0)
            Post.Send(player, "left", left.SelectMany(chest => chest.RewardInfo));
    }
}
