/*
 * Plays against a test server through a Bot and checks the event rules on the server side. Console
 * lines set the day, let time pass or give items. Commands then come back with a status in sc,
 * where 0 is success, and with notifications that carry the state of the events. Told, Take and
 * Letters wrap the three usual steps: read the states, claim a gift, and count what was sent by
 * letter. The order of the calls matters, since the clock, the payments and the claims build on
 * each other within a test.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Events;

/// <summary>The calendar of the server: what runs when, what it counts and what it gives.</summary>
public sealed class EventServerTests : IDisposable
{
    /// <summary>
    /// ScrollBack is the number of an item, the other two are packs for Pay.
    /// </summary>
    private const int ScrollBack = 10012, DearPack = 5, SmallPack = 1;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public EventServerTests()
    {
        // Players that a test adds later start without this level and must be raised on their own.
        bot = server.NewPlayer();
        bot.Console("level 30");
    }

    public void Dispose() => server.Dispose();

    /// <summary>
    /// As a float, 1.3 is a little too small, so the product lies just below 1950 and cutting off
    /// its fraction would give 1949.
    /// </summary>
    [Fact]
    public void AFactorOfTheBigWheelCountsInFull() => Assert.Equal(1950, Wheels.Winnings(1.3f, 1500));

    [Theory]
    [InlineData(7, "")]
    [InlineData(8, "501 502 503 509")]
    [InlineData(13, "502 503 509")]
    [InlineData(20, "505 506")]
    [InlineData(22, "504 1001 1003 2001 3001")]
    [InlineData(29, "1001 1002 2001 2002 3001 3002")] // the gifts of the former week can still be taken
    [InlineData(36, "502 510 512 515 1002 2002 3002")]
    [InlineData(92, "501 502 509 515 1002 2002 3002")]
    public void EveryEventHasItsDays(int day, string events)
    {
        bot.Console($"day {day}");
        var told = Told(LOAD_FESTIVAL_ACT_LIST, NetCall.ON_FESTIVAL_LOAD)
            .Concat(Told(OPERATIONAL_ACTIVITIES_INFO_LOAD, NetCall.ON_OPERATE_LOAD));
        // The numbers are sorted as integers, so 504 stands before 1001, whatever the order in
        // which the server tells them.
        Assert.Equal(events, string.Join(' ', told.Select(state => state.GetInt("eventId")).Order()));
    }

    /// <summary>The fair opens with the first.</summary>
    [Theory]
    [InlineData(27, 1001)]
    [InlineData(29, 1002)]
    public void WhatRunsIsToldBeforeWhatIsOver(int day, int first)
    {
        bot.Console($"day {day}");
        // On day 29 event 1001 is over but still told because of its gifts, so it must stand
        // behind 1002 in spite of its smaller number.
        Assert.Equal(first, Told(OPERATIONAL_ACTIVITIES_INFO_LOAD, NetCall.ON_OPERATE_LOAD).First().GetInt("eventId"));
    }

    [Fact]
    public void AStepPaysOnceAndWhatIsLeftComesByLetter()
    {
        bot.Console("day 22");
        // Nothing has been paid yet, so the step is not reached. That is answered with
        // BadArguments, not with a status of its own.
        Assert.Equal(Refused.BadArguments, Take(1001, 1));
        bot.Pay(DearPack);
        // The claims run from left to right: the first is paid, the same one again is refused as
        // taken, and step 7 is refused like a step that was not reached.
        Assert.Equal((0, Refused.EventGiftTaken, Refused.BadArguments), (Take(1001, 1), Take(1001, 1), Take(1001, 7)));
        // The second week has not begun on day 22.
        Assert.Equal(Refused.NotOpen, Take(1002, 1));

        // Counted before the week closes, so that only the difference is checked below.
        var scrolls = Letters("Left on the Counter", ScrollBack);
        bot.Console("day 30");
        Assert.Equal(Refused.NotOpen, Take(1001, 2));
        // Steps 3 and 4 of the week have a scroll each.
        Assert.Equal(scrolls + 2, Letters("Left on the Counter", ScrollBack));
    }

    [Fact]
    public void EachDayWithAPaymentOpensOnePurse()
    {
        bot.Console("day 8");
        bot.Pay(SmallPack);
        // The small pack brings 66 towards the day's purse, which is not enough to open it. The
        // next pack is, whereupon the days go up to 1 and the money back to 0.
        Assert.Equal((0, 66), Purse());
        bot.Pay(2);
        Assert.Equal((1, 0), Purse());
        // A further payment on the same day changes nothing, however large it is.
        bot.Pay(DearPack);
        Assert.Equal((1, 0), Purse());
        // Only one day has counted so far, so the first purse can be taken and the second cannot.
        Assert.Equal((0, Refused.BadArguments), (Take(503, 1), Take(503, 2)));
        bot.Console("mock1Day");
        bot.Pay(DearPack);
        Assert.Equal((2, 0), Purse());

        // One payment earns one gift: the largest that it reaches and that is left, which is there once.
        Assert.Equal((0, Refused.EventGiftTaken), (Take(502, 5), Take(502, 5)));
        // Two dear packs have been paid for, one on each day. The first earned gift 5, and as that
        // is there only once, the second earned gift 4.
        Assert.Equal(0, Take(502, 4));

        (int, int) Purse()
        {
            var state = Told(LOAD_FESTIVAL_ACT_LIST, NetCall.ON_FESTIVAL_LOAD).Single(state => state.GetInt("eventId") == 503);
            return (state.GetInt("currentValue"), state.GetInt("money"));
        }
    }

    [Fact]
    public void ASwapCostsWhatItSaysAndHasItsLimit()
    {
        const int Whetstone = 14002, Casket = 61006, Swap = 50103;
        bot.Console("day 8");
        Assert.Equal(Refused.NotEnoughItems, Take(501, Swap));
        bot.Console($"give {Whetstone} 100");
        var caskets = bot.Count(Casket);
        // The limit is three swaps. They cost 60 of the 100 whetstones, 20 each, so the fourth is
        // refused although 40 are left to pay for it.
        Assert.Equal((0, 0, 0, Refused.EventGiftTaken), (Take(501, Swap), Take(501, Swap), Take(501, Swap), Take(501, Swap)));
        Assert.Equal((40, caskets + 3), (bot.Count(Whetstone), bot.Count(Casket)));
        Assert.Equal(Refused.BadArguments, Take(501, 51201));
    }

    [Fact]
    public void EachGameOfChanceHasWinnersOfItsOwn()
    {
        bot.Console("day 21");
        // Compares the names of the winners in both logs, which would be equal if both games drew
        // on one list.
        Assert.NotEqual(Names(ON_LOAD_LOTTERY_LOG, NetCall.ON_UPDATE_LOTTERY_LOG),
            Names(ON_LOAD_TURNTABLE_REWARD_LOG, NetCall.TURNTABLE_REWARD_LOG));

        // An hour after the cards have come, nobody has won there for longer.
        bot.Console("day 47");
        // The day command sets the clock to noon, so 13 hours lead to one o'clock on the following
        // night.
        bot.Console($"wait {13 * 3600}");
        Assert.InRange(Names(ON_LOAD_LOTTERY_LOG, NetCall.ON_UPDATE_LOTTERY_LOG).Count, 1, 3);

        List<string> Names(int command, int code) => [.. Told(command, code).Select(win => win.GetString("name"))];
    }

    [Fact]
    public void MinutesCountForOneGiftAfterTheOther()
    {
        // The first gift takes three minutes: 170 seconds are too few, ten more are enough.
        bot.Console("wait 170");
        Assert.Equal(Refused.BadArguments, Take(4, 1));
        bot.Console("wait 10");
        Assert.Equal((0, Refused.BadArguments), (Take(4, 1), Take(4, 2)));
        // Seven more minutes fill the second gift. The third is refused although ten minutes have
        // passed altogether, as its own count starts only after the second.
        bot.Console("wait 420");
        Assert.Equal((Refused.BadArguments, 0), (Take(4, 3), Take(4, 2)));
        // Whoever is away gathers no minutes.
        bot.Dispose();
        // The clock is moved on the server itself, because the player must be away during this
        // hour.
        server.Running.Change(player => player.Turn.MoveClock(player.Now + 3600), bot.PlayerId);
        bot.Reload();
        Assert.Equal(Refused.BadArguments, Take(4, 3));
        // The next day has them all again.
        bot.Console("day 2");
        // Gift 1 was taken the day before and can be taken again, while gift 3 is out of reach
        // once more.
        Assert.Equal((0, Refused.BadArguments), (Take(4, 1), Take(4, 3)));
    }

    [Fact]
    public void TheFundPaysThoseWhoHoldIt()
    {
        Assert.Equal((0, Refused.EventGiftTaken, Refused.BadArguments), (Take(1, 6), Take(1, 6), Take(1, 7)));
        // Events 2 and 3 refuse until the player holds the fund, whereas event 1 above pays
        // without it. The same two claims succeed after GiveFund.
        Assert.Equal((Refused.BadArguments, Refused.BadArguments), (Take(2, 1), Take(3, 1)));
        server.Running.Change(PermanentEvents.GiveFund, bot.PlayerId);
        Assert.Equal((0, 0), (Take(2, 1), Take(3, 1)));
    }

    [Fact]
    public void TheSettingsMayLeaveCardsFaceDown()
    {
        using var tables = new ChangedTables().WithSetting("happyLotteryGridCount", "[4]");
        // Declared after the tables, so the server is disposed of before the tables that it reads.
        using var other = new TestServer(options => options with { Tables = tables.Tables });
        var player = other.NewPlayer();
        foreach (var line in (string[])["level 30", "day 20", "give 10000 500"])
            player.Console(line);
        // Picks as many prizes from a level as its number says, so level 2 gives two and level 3
        // gives three.
        var prizes = tables.Tables.Load<GameConfigHappyLottery>().Root.GroupBy(prize => prize.Level)
            .SelectMany(level => level.Take(level.Key)).Select(prize => prize.Id);
        player.Do(ON_CHOOSE_LOTTERY_REWARD, new() { ["rewardList"] = JsonValue.Array(prizes) });
        // Fast opening turns four cards, as the setting says. The board that follows has no chosen
        // prizes, so the round is over without the rest being turned.
        Assert.Equal(4, Board(ON_FAST_OPEN_CARD_LOTTERY_REWARD)["pickUpInfo"].GetLength());
        Assert.Empty(Board(ON_UPDATE_LOTTERY_INFO)["chooseRewards"]);

        JsonValue Board(int command) => player.Do(command).Notified(NetCall.ON_UPDATE_LOTTERY_INFO).Single();
    }

    /// <summary>The first has so much at the end, and the player's place follows from that.</summary>
    [Fact]
    public void ABoardPaysItsPlacesByLetter()
    {
        bot.Console("day 22");
        bot.Pay(SmallPack);
        // One small pack is too little for the board, and -1 stands for having no place.
        Assert.Equal(-1, Rank());
        var board = bot.Do(OPERATIONAL_ACTIVITIES_RANK_LOAD, new() { ["eventId"] = 2001 })
            .Notified(NetCall.ON_OPERATE_RANK).Single()["rankInfo"];
        Assert.NotEmpty(board);
        // Even the last line needs 1,000, which is why the small pack did not get the player onto
        // the board.
        Assert.All(board, line => Assert.InRange(line.GetInt("value"), 1000, int.MaxValue));
        for (var payment = 0; payment < 4; payment++)
            bot.Pay(6);
        Assert.Equal(1, Rank());
        bot.Console("day 30");
        // First place is worth ten of this item.
        Assert.Equal(10, Letters("Somebody Counted", 14003));

        int Rank() => Told(OPERATIONAL_ACTIVITIES_INFO_LOAD, NetCall.ON_OPERATE_LOAD)
            .Single(state => state.GetInt("eventId") == 2001).GetInt("value");
    }

    /// <summary>Both have paid more than all others. The second comes back for the reward days after the first.</summary>
    [Fact]
    public void OfTwoPlayersOnlyOneIsFirst()
    {
        var other = server.NewPlayer("other");
        bot.Do(CHANGE_USER_NAME, new() { ["name"] = "More" });
        other.Do(CHANGE_USER_NAME, new() { ["name"] = "Less" });
        other.Console("level 30");
        // This sets the day for both players, as the clock belongs to the server.
        bot.Console("day 22");
        // The first four payments are made by bot and the other four by other, so both end with
        // the same sum.
        for (var payment = 0; payment < 8; payment++)
            (payment < 4 ? bot : other).Pay(6);
        // Equal sums must still give two different places. Which of the two comes first is left
        // open, hence the sorting.
        Assert.Equal([1, 2], new[] { Board(bot).Rank, Board(other).Rank }.Order());
        // One more payment breaks the tie, and from here on the order is certain.
        bot.Pay(6);
        Assert.Equal((1, "More Less"), Board(bot));
        Assert.Equal((2, "More Less"), Board(other));
        bot.Console("day 30");
        // A day later than the first player, who has already been paid. The second place must
        // still bring its eight.
        other.Console("mock1Day");
        Assert.Equal((10, 8), (Letters("Somebody Counted", 14003), Letters("Somebody Counted", 14003, other)));

        static (int Rank, string First) Board(Bot player)
        {
            var board = player.Do(OPERATIONAL_ACTIVITIES_RANK_LOAD, new() { ["eventId"] = 2001 })
                .Notified(NetCall.ON_OPERATE_RANK).Single();
            return (board.GetInt("myRank"), string.Join(' ', board["rankInfo"].Take(2).Select(line => line.GetString("name"))));
        }
    }

    /// <summary>What everybody does together counts each player of the server.</summary>
    [Fact]
    public void PrayersAndFundsOfAllPlayersCountForAll()
    {
        var other = server.NewPlayer("other");
        other.Do(CHANGE_USER_NAME, new() { ["name"] = "Other" });
        bot.Console("day 8");
        other.Console("level 30");
        // Both counts may already be above zero through others on the server, so the test compares
        // with these values.
        var (prayed, bought) = (Prayed(), Bought());
        other.Console("give 10068 10");
        other.Do(ON_PRAY, new() { ["type"] = 1 });
        server.Running.Change(PermanentEvents.GiveFund, other.PlayerId);
        // The ten prayers of the other player add 100 points and the fund adds one buyer, both
        // read by a player who did neither.
        Assert.Equal((prayed + 100, bought + 1), (Prayed(), Bought()));

        int Prayed() =>
            Told(LOAD_FESTIVAL_ACT_LIST, NetCall.ON_FESTIVAL_LOAD).Single(state => state.GetInt("eventId") == 509).GetInt("areaScore");
        int Bought() => Told(LOAD_LONG_ACT, NetCall.ON_LONG_TIME_LOAD).Single(state => state.GetInt("eventId") == 3).GetInt("boughtCount");
    }

    /// <summary>Each prayer brings something, and fills both rows of chests.</summary>
    [Fact]
    public void PrayersFillTheirChestsAndTheRestComesByLetter()
    {
        const int Caskets = 61006;
        bot.Console("day 8");
        bot.Console("give 10068 20");
        var prayed = bot.Do(ON_PRAY, new() { ["type"] = 1 });
        // Type 1 is ten prayers at once, paid with ten of the twenty coins.
        Assert.Equal(-10, prayed.BagChange(KnapsackType.PrayCoin));
        var state = prayed.Notified(NetCall.ON_FESTIVAL_LOAD).SelectMany(data => data).Single(state => state.GetInt("eventId") == 509);
        // Twelve hours of thirty points, and ten for each prayer.
        Assert.Equal((10, 460), (state.GetInt("currentValue"), state.GetInt("areaScore")));
        // Ten prayers fill chest 601 but not 602, and a chest opens only once.
        Assert.Equal((0, Refused.EventGiftTaken, Refused.BadArguments), (Open(601), Open(601), Open(602)));
        bot.Console("day 20");
        // 5,000 points have all four chests of everybody, of which the first and the last hold caskets.
        Assert.Equal(4, Letters("Left on the Counter", Caskets));

        int Open(int box) => bot.Send(ON_GET_PRAY_REWARD, new() { ["boxId"] = box }).GetInt("sc");
    }

    /// <summary>Thirty points an hour: the third chest of 4,000 is full between one and two o'clock.</summary>
    [Fact]
    public void WhoIsElsewhereHearsOfAFullChest()
    {
        bot.Console("day 13");
        // Day 13 starts at noon, 132 hours after the event began at the start of day 8. At 30
        // points an hour that makes 3,960, and one hour later 3,990, still short of 4,000.
        Assert.Empty(bot.Console("wait 3600").Notified(NetCall.ON_FESTIVAL_LOAD));
        // The second hour brings 4,020 and passes the mark, so the server speaks up without being
        // asked, and only once.
        var told = Assert.Single(bot.Console("wait 3600").Notified(NetCall.ON_FESTIVAL_LOAD));
        Assert.Equal(4020, Assert.Single(told).GetInt("areaScore"));
    }

    /// <summary>Ten spins open the first chest of the month; the next month begins without it.</summary>
    [Fact]
    public void AChestOfTheWheelThatNobodyOpenedComesByLetter()
    {
        bot.Console("give 10001 200000");
        Assert.Equal(0, bot.Send(ON_TURNTABLE_START, new() { ["count"] = 10, ["type"] = 0 }).GetInt("sc"));
        bot.Console("day 40");
        // The count of spins starts from zero in the new month, so the unopened chest can come
        // only from the letter.
        Assert.Equal(0, bot.Do(ON_LOAD_TURNTABLE_INFO).Notified(NetCall.LOAD_TURNTABLE_INFO).Single().GetInt("drawCount"));
        Assert.Equal(1, Letters("Left on the Counter", 61005));
    }

    /// <summary>Free rolls go with the event.</summary>
    [Fact]
    public void RollsThatWerePaidForAreNotLostWithTheirEvent()
    {
        bot.Console("day 27");
        bot.Console("give 10000 1000");
        for (var roll = 0; roll < 3; roll++)
            Assert.Equal(0, bot.Send(BUY_LUCKY_ROLL_TIMES).GetInt("sc"));
        // Of the three rolls that were paid for, at least two are left when the event ends.
        Assert.Equal(0, bot.Send(LUCKY_ROLL_OPEN).GetInt("sc"));
        // This quest, the gifts for minutes and the waiting mail are collected first, so that the
        // day's end does not send them by letter and blur the count.
        bot.Do(GET_DAILY_TASK_REWARD, new() { ["taskId"] = DailyQuestId.VipGift });
        // Half an hour is enough for each of the four gifts, so none of them is left over.
        Assert.All([1, 2, 3, 4], gift =>
        {
            bot.Console("wait 1800");
            Assert.Equal(0, Take(4, gift));
        });
        bot.Do(ON_GET_ALL_MAIL, new() { ["lastTime"] = 0 });
        bot.Dispose();
        var before = GiftsIn("Left on the Counter").Count;
        bot.Console("day 30");
        // One more is the coins of a quest, and equal gifts lie in one heap.
        Assert.InRange(GiftsIn("Left on the Counter").Count, before + 2, before + 4);
    }

    [Fact]
    public void AWeekendHasFourPacksWithTheirLimits()
    {
        const int ForMoney = 41;
        bot.Console("give 10000 500");
        // The first day is no weekend, so the packs are closed both for diamonds and for money.
        Assert.Equal(Refused.NotOpen, Buy(501));
        Assert.Equal(Refused.NotOpen, bot.Order(ForMoney).GetInt("sc"));
        bot.Console("day 4");
        // Pack 501 can be bought once a day.
        Assert.Equal((0, Refused.NoneLeftToday), (Buy(501), Buy(501)));
        // Neither number belongs to this weekend. Pack 511 is on sale a week later, on day 11.
        Assert.Equal((Refused.BadArguments, Refused.BadArguments), (Buy(503), Buy(511)));
        var scrolls = bot.Count(ScrollBack);
        bot.Pay(ForMoney);
        Assert.Equal(scrolls + 1, bot.Count(ScrollBack));
        // The order itself is refused, so nobody pays for a pack that is no longer to be had.
        Assert.Equal(Refused.NoneLeftToday, bot.Order(ForMoney).GetInt("sc"));
        bot.Console("day 11");
        Assert.Equal(0, Buy(511));

        int Buy(int pack) => bot.Send(PROMOTION_GIFT_BUY, new() { ["goodType"] = pack }).GetInt("sc");
    }

    /// <summary>The 50th day begins her second visit. Of five hundred draws at least four are sure to be rare.</summary>
    [Fact]
    public void WhileSorrelIsInPortNobodyOfHerQualityComesBeforeHer()
    {
        const int Sorrel = 70035;
        // Also serves to tell heroes from the other things drawn, since only their numbers are
        // keys here.
        var rank = PackagedTables.Shipped.Load<GameConfigHero>().Root.ToDictionary(hero => hero.Id, hero => hero.Quality);
        bot.Console("give 10000 900000");
        // Before her visit, five hundred draws must not bring her at all.
        Assert.DoesNotContain(Sorrel, Called());
        bot.Console("day 51");
        var called = Called();
        Assert.Contains(Sorrel, called);
        // During the visit, each hero drawn of her quality must be she herself. Heroes of other
        // qualities are left out of the check.
        Assert.All(called.Where(hero => rank[hero] == rank[Sorrel]), hero => Assert.Equal(Sorrel, hero));

        // Fifty calls of ten draws each. The list is filled at once, so the draws take place on
        // the day on which Called is used.
        List<int> Called() => [.. Enumerable.Range(0, 50).SelectMany(_ => bot.Do(ON_CALL_ALTAR, new()
        {
            ["drawType"] = (int)CallAltarType.DiamondCall, ["count"] = 10, ["isFree"] = 0, ["useItem"] = 0,
        }).Notified(NetCall.ON_CALL_ALTAR).SelectMany(drawn => drawn)).Select(drawn => drawn.GetInt("itemType")).Where(rank.ContainsKey)];
    }

    /// <summary>
    /// Flattens the notifications of this code into their entries, so that a list of events gives
    /// one element per event.
    /// </summary>
    private IEnumerable<JsonValue> Told(int command, int code) => bot.Do(command).Notified(code).SelectMany(data => data);

    /// <summary>
    /// The result is the status: 0 if the gift was paid, otherwise one of the Refused values.
    /// </summary>
    private int Take(int eventId, int gear) => bot.Send(GET_ACT_REWARD, new() { ["eventId"] = eventId, ["gear"] = gear }).GetInt("sc");

    /// <summary>How many of an item lie in the letters of this title.</summary>
    private long Letters(string title, int item, Bot? to = null) =>
        GiftsIn(title, to).Where(reward => reward.GetInt("type") == item).Sum(reward => reward.GetLong("num"));

    /// <summary>
    /// Reads the letters on the server, not through a command, so it also works while the player is
    /// away. A player without letters counts as having an empty list. ToList must stay inside the
    /// Read, since a lazy query would run only after it has returned.
    /// </summary>
    private List<JsonValue> GiftsIn(string title, Bot? to = null) => server.Running.Read(
        player => player[new Section("letters", "[]")].Where(letter => letter["title"].GetText() == title)
            .SelectMany(letter => letter["rewardInfo"]).ToList(),
        (to ?? bot).PlayerId);
}
