/*
 * Pays three sign-in calendars out of one reward table, whose rows are told apart by type and day.
 * The week keeps a list of the weekdays signed, so a day can be missed and made up. The month and
 * the first seven days only keep a count and a mark for today, so a missed day delays the next
 * reward and forfeits none. TurnPage sets the weekday and begins week and month anew when the date
 * is told.
 */
namespace Sixways.LocalServer;

/// <summary>The three sign-ins: the weekdays, where missed ones can be made up, the month, and a newcomer's first seven days.</summary>
public static class SignIns
{
    /// <summary>
    /// These are values of the Type column in the sign-in table and must agree with it.
    /// </summary>
    private const int Weekly = 1, Monthly = 3, FirstDays = 2;

    private static readonly Section Weekday = new("weekDay", "0"), SignedThisWeek = new("weeklySignInfo", "[]");
    /// <summary>
    /// The mark for today has to fall back to 0 with the new day, hence Daily; otherwise SignNext
    /// would go on refusing.
    /// </summary>
    private static readonly Section DaysOfMonth = new("monthlySigninDays", "0"),
        MonthToday = new("monthlySigninToday", "0") { Daily = true };
    private static readonly Section DaysOfSeven = new("signInCount7Days", "0"),
        SevenToday = new("recvedSignInReward7Days", "0") { Daily = true };

    /// <summary>The counted week and month of older saves.</summary>
    private static readonly Section Began = new("signInsBegan", "{}") { Notify = Notify.Private };

    [Command(NetProtocol.WEEK_SIGN)]
    private static void SignToday(Player player, Arguments args) => SignWeekday(player, player.Turn.Calendar.Weekday);

    /// <summary>In the week in which they came, nobody pays for the days before that.</summary>
    [Command(NetProtocol.MAKE_UP_SIGN)]
    private static void MakeUp(Player player, Arguments args)
    {
        var (weekday, dates) = (args.Int("weekDay"), player.Turn.Dates);
        // On weekday 4 only 1 to 3 pass. Today itself is signed through SignToday, at no cost.
        Refusal.Unless(weekday >= 1 && weekday < player.Turn.Calendar.Weekday, Refused.BadArguments);
        if (dates.WeekOf(player[Profile.CreatedAt].GetLong()) != dates.WeekOf(player.Now))
            player.Spend(player.Settings.weekSupplementCost);
        SignWeekday(player, weekday);
    }

    private static void SignWeekday(Player player, int weekday)
    {
        player.RequireOpen(WndType.Welfare);
        Refusal.If(player[SignedThisWeek].Contains(weekday), Refused.AlreadyClaimed);
        player[SignedThisWeek].Add(weekday);
        Give(player, Weekly, weekday);
    }

    [Command(NetProtocol.ON_MONTHLY_SIGNIN)]
    private static void SignMonth(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Welfare);
        SignNext(player, Monthly, DaysOfMonth, MonthToday);
    }

    [Command(NetProtocol.SEVEN_SIGN)]
    private static void SignSeven(Player player, Arguments args)
    {
        player.RequireOpen(WndType.SevenAchieve);
        SignNext(player, FirstDays, DaysOfSeven, SevenToday);
    }

    private static void SignNext(Player player, int calendar, Section days, Section today)
    {
        Refusal.If(player[today].GetInt() > 0, Refused.AlreadyClaimed);
        player[today] = 1;
        // The count goes up first and then names the row: after four sign-ins the next one pays
        // day 5, whatever the date.
        player.Add(days);
        Give(player, calendar, player[days].GetInt());
    }

    private static void Give(Player player, int calendar, int day)
    {
        // A day beyond the rows of its calendar has no reward and is refused.
        var row = player.Tables.Load<GameConfigSignIn>().Root.FirstOrDefault(row => row.Type == calendar && row.Day == day);
        player.Give((row ?? throw new Refusal(Refused.NoneLeftToday)).RewardInfo, shown: true);
    }

    [Hears]
    private static void TurnPage(Player player, TellingDate _)
    {
        var (dates, began) = (Periods.Numbers(player), player[Began]);
        player[Weekday] = player.Turn.Calendar.Weekday;
        // The count of the first seven days is handed to neither period, so it runs on across
        // weeks and months.
        Periods.Begin(player, "week", dates.WeekOf(player.Now), [SignedThisWeek],
            began.HasKey("week") ? dates.ReadWeek(began.GetLong("week")) : null);
        Periods.Begin(player, "month", dates.MonthOf(player.Now), [DaysOfMonth],
            began.HasKey("month") ? dates.ReadMonth(began.GetLong("month")) : null);
    }
}
