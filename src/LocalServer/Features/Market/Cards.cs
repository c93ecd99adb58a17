namespace Sixways.LocalServer;

/// <summary>The month card and the life card: diamonds at once, and more every day as a quest that is done already.</summary>
public static class Cards
{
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
