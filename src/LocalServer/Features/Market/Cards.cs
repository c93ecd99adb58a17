namespace Sixways.LocalServer;

/// <summary>The month card and the life card: diamonds at once, and more every day as a quest that is done already.</summary>
public static class Cards
{
    /// <summary>By a life card, which never ends. All days of a month card have been paid for.</summary>
    private const int MostDaysMadeUp = 30;

    private static readonly Section Month = new("monthCardInfo", "{}") { Expires = true }, Life = new("lifeLongCardInfo", "{}");

    /// <summary>The day of the purchase is the first of a card's days, whatever is left of it.</summary>
    [Hears]
    private static void Begin(Player player, Purchased purchase)
    {
        var today = player.Turn.StartOfDay(player.Now);
        if (purchase.Product.Type == ProductType.MonthCard)
            player[Month]["end"] = Math.Max(today, player[Month].GetLong("end")) + (long)purchase.Product.Days * Days.Day;
        else if (purchase.Product.Type == ProductType.LifeCard)
            player[Life]["bought"] = true;
    }

    /// <summary>One life is enough.</summary>
    [Hears]
    private static void Refuse(Player player, Ordering ordering) =>
        Refusal.If(ordering.Product.Type == ProductType.LifeCard && player[Life].GetBoolean("bought"), Refused.AlreadyClaimed);

    [Command(NetProtocol.ON_GET_MONTH_CARD_REWARD)]
    private static void TakeMonths(Player player, Arguments args)
    {
        Refusal.Unless(player[Month].GetLong("end") > player.Now, Refused.NotOwned);
        Refusal.Unless(Periods.Once(player, NameOf(DailyQuestId.MonthCard), DayOf(player)), Refused.AlreadyClaimed);
        DailyQuests.Finish(player, DailyQuestId.MonthCard);
        player[Month]["todayFinish"] = 1;
    }

    [Command(NetProtocol.ON_GET_LIFE_CARD_REWARD)]
    private static void TakeLifes(Player player, Arguments args)
    {
        Refusal.Unless(player[Life].GetBoolean("bought"), Refused.NotOwned);
        Refusal.Unless(Periods.Once(player, NameOf(DailyQuestId.LifeCard), DayOf(player)), Refused.AlreadyClaimed);
        DailyQuests.Finish(player, DailyQuestId.LifeCard);
        player[Life]["received"] = true;
    }

    /// <summary>Every day that a card covers brings its gift, also to whoever was away.</summary>
    [Hears]
    private static void SendWhatIsLeft(Player player, DayOver over)
    {
        var days = Enumerable.Range(DayOf(player) - over.DaysPassed, over.DaysPassed).ToList();
        Send(player, DailyQuestId.MonthCard, days.Where(day => Periods.Numbers(player).StartOf(day) < player[Month].GetLong("end")));
        Send(player, DailyQuestId.LifeCard, player[Life].GetBoolean("bought") ? days : [], MostDaysMadeUp);
    }

    private static void Send(Player player, int quest, IEnumerable<int> days, int most = int.MaxValue) => player.Give(
        player.Tables.Lookup<QuestRows>().Daily[quest].RewardInfo,
        times: days.Where(day => Periods.Once(player, NameOf(quest), day)).Take(most).Count());

    private static string NameOf(int quest) => $"card {quest}";

    private static int DayOf(Player player) => Periods.Numbers(player).DayOf(player.Now);

    /// <summary>A clock that was wrong may have brought the day's gift already.</summary>
    private static bool HasCome(Player player, int quest) => Periods.HasBegun(player, NameOf(quest), DayOf(player));

    [Hears]
    private static void Renew(Player player, TellingDate _)
    {
        if (player[Month].HasKey("todayFinish"))
            player[Month]["todayFinish"] = HasCome(player, DailyQuestId.MonthCard) ? 1 : 0;
        if (player[Life].HasKey("received"))
            player[Life]["received"] = HasCome(player, DailyQuestId.LifeCard);
    }

    [Hears]
    private static void Tell(Player player, AskingRank asked) => asked.HasMonthCard = player[Month].GetLong("end") > player.Now;
}
