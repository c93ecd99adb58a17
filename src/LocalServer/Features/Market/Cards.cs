namespace Sixways.LocalServer;

/// <summary>The month card and the life card: diamonds at once, and more every day as a quest that is done already.</summary>
public static class Cards
{
    private const int MostDaysMadeUp = 30;

    private static readonly Section Month = new("monthCardInfo", "{}"), Life = new("lifeLongCardInfo", "{}");

    [Hears]
    private static void Begin(Player player, Purchased purchase)
    {
        if (purchase.Product.Type == Product.MonthCard)
            player[Month]["end"] = Math.Max(player.Now, player[Month].GetLong("end")) + (long)purchase.Product.Days * Days.Day;
        else if (purchase.Product.Type == Product.LifeCard)
            player[Life]["bought"] = true;
    }

    /// <summary>One life is enough.</summary>
    [Hears]
    private static void Refuse(Player player, Ordering ordering) =>
        Refusal.If(ordering.Product.Type == Product.LifeCard && player[Life].GetBoolean("bought"), Refused.AlreadyClaimed);

    [Command(NetProtocol.ON_GET_MONTH_CARD_REWARD)]
    private static void TakeMonths(Player player, Arguments args)
    {
        Refusal.Unless(player[Month].GetLong("end") > player.Now, Refused.NotOwned);
        DailyQuests.Finish(player, DailyQuestId.MonthCard);
        player[Month]["todayFinish"] = 1;
    }

    [Command(NetProtocol.ON_GET_LIFE_CARD_REWARD)]
    private static void TakeLifes(Player player, Arguments args)
    {
        Refusal.Unless(player[Life].GetBoolean("bought"), Refused.NotOwned);
        DailyQuests.Finish(player, DailyQuestId.LifeCard);
        player[Life]["received"] = true;
    }

    /// <summary>Every day that a card covers brings its gift, though not forever to who never comes back.</summary>
    [Hears]
    private static void SendWhatIsLeft(Player player, DayOver over)
    {
        var dates = player.Turn.Dates;
        var (first, end) = (player.Turn.Today - over.DaysPassed, player[Month].GetLong("end"));
        Send(player, DailyQuestId.MonthCard, Math.Min(over.DaysPassed, dates.DayOf(end - 1) - first + 1));
        Send(player, DailyQuestId.LifeCard, player[Life].GetBoolean("bought") ? over.DaysPassed : 0);
    }

    private static void Send(Player player, int quest, int days)
    {
        var taken = DailyQuests.IsClaimed(player, quest) ? 1 : 0;
        player.Give(player.Tables.Lookup<QuestRows>().Daily[quest].RewardInfo, times: Math.Clamp(days - taken, 0, MostDaysMadeUp));
    }

    [Hears]
    private static void Renew(Player player, NewDay _)
    {
        if (player[Month].HasKey("todayFinish"))
            player[Month]["todayFinish"] = 0;
        if (player[Life].HasKey("received"))
            player[Life]["received"] = false;
    }

    [Hears]
    private static void Tell(Player player, AskingRank asked) => asked.HasMonthCard = player[Month].GetLong("end") > player.Now;
}
