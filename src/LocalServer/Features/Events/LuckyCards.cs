/*
 * Keeps a round of cards on the player's page of the event, as three lists: the prizes chosen, the
 * same prizes shuffled into cards, and the indexes of the cards turned. Choose starts a round,
 * Turn and TurnAll charge for cards and give what is on them, and Begin clears the lists once no
 * turn is left, which Choose needs before it accepts another choice. Each of these ends by telling
 * the client the page, where a card still face down is sent as 0.
 */
namespace Sixways.LocalServer;

/// <summary>
/// Six cards with prizes that the player has chosen, laid out face down. Each costs the same to turn; all at once they are cheaper, and one
/// may stop after the best.
/// </summary>
public static class LuckyCards
{
    private const string Game = "cards";
    /// <summary>
    /// Prizes of this level are noted among the winners when turned, and the log of winners is made
    /// up from them too.
    /// </summary>
    private const int BestLevel = 1;

    [Command(NetProtocol.ON_LOAD_LOTTERY_INFO)]
    private static void Load(Player player, Arguments args) => Tell(player, PageOf(player));

    [Command(NetProtocol.ON_CHOOSE_LOTTERY_REWARD)]
    private static void Choose(Player player, Arguments args)
    {
        var (page, chosen) = (PageOf(player), args.Ints("rewardList"));
        // Cards on the page mean that a round is under way, and a second choice would wipe it out.
        // The same id twice is refused as well.
        Refusal.If(page["cards"].Any() || chosen.Distinct().Count() != chosen.Count, Refused.BadArguments);
        // An id that is not in the table refuses the whole choice, so Turn can rely on finding the
        // prize of each card.
        var levels = chosen.Select(id => Prize(player, id)?.Level ?? throw new Refusal(Refused.BadArguments)).ToList();
        var asked = player.Settings.PrizesAsked(player.Tables.Load<GameConfigHappyLottery>().Root);
        // Both tests are needed. If one prize of level 1 and two of level 2 are asked, the levels
        // 1, 2, 2, 3 match level by level, and only the total, 4 instead of 3, gives the extra one
        // away.
        Refusal.Unless(chosen.Count == asked.Values.Sum() && asked.All(level => levels.Count(level.Key.Equals) == level.Value),
            Refused.BadArguments);
        // Shuffles a copy, because the chosen list is sent to the client and would otherwise show
        // which prize lies where.
        var cards = chosen.ToArray();
        player.Random.Shuffle(cards);
        (page["chosen"], page["cards"], page["open"]) = (JsonValue.Array(chosen), JsonValue.Array(cards), JsonValue.Array());
        Tell(player, page);
    }

    [Command(NetProtocol.ON_OPEN_CARD_LOTTERY_REWARD)]
    private static void Turn(Player player, Arguments args)
    {
        var (page, index) = (PageOf(player), args.Int("index"));
        // Besides a wrong index or a card already open, this refuses a turn when the settings
        // allow no more, even if some cards are still face down.
        Refusal.If(index < 0 || index >= page["cards"].GetLength() || page["open"].Contains(index) || Left(player, page) == 0,
            Refused.BadArguments);
        player.Spend(player.Settings.happyLotterySingleCost);
        Turn(player, page, index);
        Tell(player, page);
    }

    [Command(NetProtocol.ON_FAST_OPEN_CARD_LOTTERY_REWARD)]
    private static void TurnAll(Player player, Arguments args)
    {
        var page = PageOf(player);
        // Takes the closed cards from the lowest index up, and no more than may still be turned:
        // with six cards, 1 and 4 open and three turns left, these are 0, 2 and 3. The list must
        // be complete before the first turn, since each turn changes what the filter reads.
        var left = Enumerable.Range(0, page["cards"].GetLength()).Where(index => !page["open"].Contains(index))
            .Take(Left(player, page)).ToList();
        Refusal.If(left.Count == 0, Refused.BadArguments);
        // The price depends on how many cards are open already, so it is worked out before TurnAll
        // opens the rest.
        player.Spend(player.Settings.CostOfAllCards(left.Count, page["open"].GetLength()));
        left.ForEach(index => Turn(player, page, index));
        Tell(player, page);
    }

    /// <summary>Once no card can be turned any more, the player chooses anew.</summary>
    [Command(NetProtocol.ON_UPDATE_LOTTERY_INFO)]
    private static void Begin(Player player, Arguments args)
    {
        var page = PageOf(player);
        // Refused before any cards are laid out and as long as one can still be turned, so no
        // round is cleared halfway.
        Refusal.If(!page["cards"].Any() || Left(player, page) > 0, Refused.BadArguments);
        (page["chosen"], page["cards"], page["open"]) = (JsonValue.Array(), JsonValue.Array(), JsonValue.Array());
        Tell(player, page);
    }

    [Command(NetProtocol.ON_LOAD_LOTTERY_LOG)]
    private static void TellWinners(Player player, Arguments args)
    {
        // Only the best prizes go into the log. The function handed to Winners.Latest picks one of
        // them at random with the luck it is given.
        var best = player.Tables.Load<GameConfigHappyLottery>().Root.Where(row => row.Level == BestLevel).ToList();
        player.Tell(NetCall.ON_UPDATE_LOTTERY_LOG,
            Winners.Latest(player, Game, luck => new JsonValue { ["rewardId"] = best[luck.Next(best.Count)].Id },
                CalendarEvent.Find(OperateEvenType.HappyLottery).BegunAt(player.Turn)));
    }

    private static int Left(Player player, JsonValue page) =>
        player.Settings.CardsLeft(page["cards"].GetLength(), page["open"].GetLength());

    /// <summary>
    /// Opens one card for both commands. It neither checks, charges nor tells the client, so a
    /// caller must do all three.
    /// </summary>
    private static void Turn(Player player, JsonValue page, int index)
    {
        var prize = Prize(player, page["cards"][index].GetInt())!;
        page["open"].Add(index);
        player.Give(prize.RewardInfo);
        if (prize.Level == BestLevel)
            Winners.Note(player, Game, new() { ["rewardId"] = prize.Id });
    }

    /// <summary>
    /// A page without these lists gets them empty here, so the other methods can count and search
    /// them without asking whether they exist.
    /// </summary>
    private static JsonValue PageOf(Player player)
    {
        var page = EventBook.Page(player, EventBook.Require(player, OperateEvenType.HappyLottery));
        foreach (var list in (string[])["chosen", "cards", "open"])
            page.EnsureArray(list);
        return page;
    }

    private static HappyLotteryEntity? Prize(Player player, int id) =>
        player.Tables.Load<GameConfigHappyLottery>().Root.FirstOrDefault(row => row.Id == id);

    /// <summary>What lies face down stays here.</summary>
    private static void Tell(Player player, JsonValue page) => player.Tell(NetCall.ON_UPDATE_LOTTERY_INFO, new JsonValue
    {
        ["lotteryInfo"] = JsonValue.Array(page["cards"].Select((card, index) => page["open"].Contains(index) ? card.GetInt() : 0)),
        ["pickUpInfo"] = page["open"].DeepCopy(),
        ["chooseRewards"] = page["chosen"].DeepCopy(),
    });
}
