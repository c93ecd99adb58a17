/*
 * Asks the server directly through a bot, without any windows, and checks the status "sc" of its
 * replies: 0 is success, and the Refused values name the reason otherwise. An order stays open
 * until Confirm pays it, which lets the tests place several before paying any. Console commands
 * move the clock and set the level and the purse, and server.Running.Read looks into the player's
 * record where a reply doesn't tell enough. Each test has a server and a player of its own.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Market;

/// <summary>What payments bring besides diamonds: cards, packs, gifts and VIP levels.</summary>
public sealed class OfferServerTests : IDisposable
{
    /// <summary>
    /// The numbers of products that are paid for, except the last: PackOfTheWeek is the number of a
    /// pack, as in "weekly-2", and SmallPack is the product that pays for it.
    /// </summary>
    private const int Handful = 2, GrowthFund = 7, MonthCard = 8, LifeCard = 9, WarToken = 11, SmallPack = 31, PackOfTheWeek = 2;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public OfferServerTests() => bot = server.NewPlayer();

    public void Dispose() => server.Dispose();

    [Fact]
    public void AMonthCardPaysOnceADayUntilItEnds()
    {
        Assert.Equal(Refused.NotOwned, bot.Ask(ON_GET_MONTH_CARD_REWARD).GetInt("sc"));
        bot.Pay(MonthCard);
        for (var day = 0; day < 3; day++)
        {
            Assert.Equal(100, bot.Do(ON_GET_MONTH_CARD_REWARD).BagChange(KnapsackType.Diamond));
            Assert.Equal(Refused.AlreadyClaimed, bot.Ask(ON_GET_MONTH_CARD_REWARD).GetInt("sc"));
            bot.Console("mock1Day");
        }
        // The loop has moved on three days, so 26 more make 29: this is the card's thirtieth day,
        // and it still pays.
        bot.Console($"wait {26 * Days.Day}");
        Assert.Equal(0, bot.Ask(ON_GET_MONTH_CARD_REWARD).GetInt("sc"));
        // On the thirty-first day, the hour of the purchase is yet to come.
        bot.Console($"wait {Days.Day - Days.Hour}");
        Assert.Equal(Refused.NotOwned, bot.Ask(ON_GET_MONTH_CARD_REWARD).GetInt("sc"));
    }

    /// <summary>
    /// All days of a month card have been paid for; a life card makes up for thirty. The first day's quests add a little.
    /// </summary>
    [Fact]
    public void WhoeverIsAwayForLongFindsWhatTheCardsHaveBroughtMeanwhile()
    {
        // Three month cards last 90 days at 100 diamonds, which is 9000; the life card adds 30
        // days at 30, or 900. The 100 days away outlast both, so the letters must hold between
        // 9900 and 9950.
        const int ofMonths = 90 * 100, ofLife = 30 * 30, ofQuests = 50;
        foreach (var card in (int[])[MonthCard, MonthCard, MonthCard, LifeCard])
            bot.Pay(card);
        // The player has to be gone before the time passes, and what the cards brought is looked
        // for only after he is back.
        bot.Dispose();
        server.StayOff(100 * Days.Day);
        bot.Reload();
        var diamonds = server.Running.Read(player => player[new Section("letters", "[]")].SelectMany(letter => letter["rewardInfo"])
            .Where(item => item.GetInt("type") == KnapsackType.Diamond).Sum(item => item.GetInt("num")));
        Assert.InRange(diamonds, ofMonths + ofLife, ofMonths + ofLife + ofQuests);
    }

    /// <summary>Somebody asks for one every six hours, from a Wednesday on.</summary>
    [Fact]
    public void APackOfTheWeekThatIsSoldOutComesBackOnMonday()
    {
        const int limit = 2, monday = 1, wednesday = 3;
        bot.Console("level 10");
        bot.Console("give 10000 10000");
        List<int> soldOn = [];
        // 56 visits, four a day, make two weeks and so take in two Mondays. Two packs go on the
        // first Wednesday and two on each Monday, and the visits in between are refused.
        for (var visit = 0; visit < 2 * 7 * 4; visit++)
        {
            if (bot.Send(ON_BUY_PRIVILEGE_GIFT, new() { ["giftId"] = "weekly-1", ["count"] = 1 }).GetInt("sc") == 0)
                soldOn.Add(server.Running.Read(player => player.Turn.Calendar.Weekday, bot.PlayerId));
            bot.Console($"wait {6 * Days.Hour}");
        }
        Assert.Equal([.. Enumerable.Repeat(wednesday, limit), .. Enumerable.Repeat(monday, 2 * limit)], soldOn);
    }

    /// <summary>An order may not name a dear pack and pay for a small one, nor take more than are sold.</summary>
    [Fact]
    public void APackIsPaidWithItsOwnProductAndUpToItsLimit()
    {
        // The very order that is paid below is refused here, because the player hasn't reached
        // level 10 yet.
        Assert.Equal(Refused.BadArguments, bot.Order(SmallPack, $"weekly-{PackOfTheWeek}").GetInt("sc"));
        bot.Console("level 10");
        Assert.Equal(Refused.BadArguments, bot.Order(SmallPack, "weekly-4").GetInt("sc"));
        Assert.Equal(Refused.BadArguments, bot.Order(SmallPack, "level-60").GetInt("sc"));
        // One payment uses up the week's limit for this pack, so the next order is already
        // refused, and a week later it is accepted again.
        bot.Pay(SmallPack, $"weekly-{PackOfTheWeek}");
        Assert.Equal(Refused.NoneLeftToday, bot.Order(SmallPack, $"weekly-{PackOfTheWeek}").GetInt("sc"));
        bot.Console($"wait {7 * Days.Day}");
        Assert.Equal(0, bot.Order(SmallPack, $"weekly-{PackOfTheWeek}").GetInt("sc"));
    }

    /// <summary>Whoever places many orders before he pays the first gets no more than anybody else, and keeps his money.</summary>
    [Theory]
    [InlineData(Handful, "", 4)]
    [InlineData(MonthCard, "", 4)]
    [InlineData(LifeCard, "", 1)]
    [InlineData(GrowthFund, "", 1)]
    [InlineData(WarToken, "", 1)]
    [InlineData(SmallPack, "weekly-2", 1)]
    public void OfFourOpenOrdersAsManyArePaidAsAreSold(int product, string gift, int sold)
    {
        bot.Console("level 60");
        bot.Console("purse 1000");
        // All four orders are accepted, as nothing has been paid yet; the limit must therefore be
        // kept again when they are confirmed.
        var orders = Enumerable.Range(0, 4).Select(_ => bot.Order(product, gift)).ToList();
        Assert.All(orders, order => Assert.Equal(0, order.GetInt("sc")));
        var full = Purse();
        Assert.Equal(0, Confirm(orders[0]));
        var price = full - Purse();
        // The first order is already paid, so one fewer is expected of the other three: with 4
        // sold all three go through, with 1 none.
        Assert.Equal(sold - 1, orders.Skip(1).Count(order => Confirm(order) == 0));
        // Only paid orders may cost anything: at four sold the purse is down by four prices, at
        // one by a single price.
        Assert.Equal(full - sold * price, Purse());
    }

    [Fact]
    public void TheTillTakesOnlyPlayMoneyOfWhichMoreComesEveryMonth()
    {
        const int cart = 6, aMonth = 1500, price = 500;
        Assert.Equal(Refused.BadArguments, Confirm(bot.Order(cart)));
        // A tuple is evaluated from left to right, so the purse is read before the handful is paid
        // for, and shows that the refused order took nothing.
        Assert.Equal((aMonth, 0), (Purse(), Confirm(bot.Order(Handful))));
        Assert.Equal(aMonth - price, Purse());
        bot.Console($"wait {30 * Days.Day}");
        // The month's money is added to the rest: 1500 less 500 and 1500 more make 2500.
        Assert.Equal(2 * aMonth - price, Purse());
    }

    /// <summary>By the dearest price that a shop asks for each thing, as far as shops have all of them.</summary>
    [Fact]
    public void AVipGiftIsWorthAsMuchAsItSays()
    {
        // The price of a single piece, at the higher of the present and the former price: 10
        // pieces for 100, formerly 120, count 12 each. The dearest good of a kind decides.
        var prices = PackagedTables.Shipped.Load<GameConfigStoreGood>().Root.Where(good => good.CostType == KnapsackType.Diamond)
            .GroupBy(good => good.RewardType, good => Math.Max(good.CostNum, good.OriginCostNum) / (double)good.RewardNum)
            .ToDictionary(good => good.Key, good => good.Max());
        // Coins get a fixed value here, whatever the shops ask for them.
        prices[KnapsackType.Coin] = 0.001;
        // A gift with even one thing that has no price is left out, since its sum would be too
        // low.
        var gifts = PackagedTables.Shipped.Load<GameConfigVipLevel>().Root
            .Where(level => level.RewardInfo.All(reward => prices.ContainsKey(reward.Type))).ToList();

        Assert.NotEmpty(gifts);
        Assert.All(gifts, gift => Assert.Equal(gift.RewardInfo.Sum(reward => reward.Num * prices[reward.Type]), gift.Worth, 0.5));
    }

    [Fact]
    public void PaymentsRaiseTheVipLevelAndBringAGiftADay()
    {
        bot.Pay(1);
        Assert.Equal(1, server.Running.Read(player => player.VipLevel));
        JsonValue Take(int id) => bot.Ask(ON_GET_PAY_REWARD, new() { ["type"] = 0, ["id"] = id });
        // The second reward is refused on the day of the payment and can be taken once on the
        // next. The order inside these tuples matters, as each call changes what the following one
        // gets.
        Assert.Equal((0, Refused.BadArguments), (Take(1).GetInt("sc"), Take(2).GetInt("sc")));
        bot.Console("mock1Day");
        Assert.Equal((0, Refused.AlreadyClaimed), (Take(2).GetInt("sc"), Take(2).GetInt("sc")));

        // Enough diamonds, so that the refusals below are about the gift and the level and not
        // about the price.
        bot.Console("give 10000 900");
        JsonValue Buy(int level) => bot.Ask(BUY_VIP_GIFT, new() { ["level"] = level });
        Assert.Equal((0, Refused.VipGiftBought, Refused.LevelTooLow), (Buy(1).GetInt("sc"), Buy(1).GetInt("sc"), Buy(5).GetInt("sc")));
    }

    private int Confirm(JsonValue order) => bot.Ask(ON_PAY_GOOGLE_PLAY, new() { ["orderNo"] = order["orderNo"] }).GetInt("sc");

    /// <summary>
    /// Reads the purse from the reply to a new order, which is left unpaid. Each call thus opens
    /// one more order but takes no money.
    /// </summary>
    private int Purse() => bot.Order(Handful).GetInt("purse");
}
