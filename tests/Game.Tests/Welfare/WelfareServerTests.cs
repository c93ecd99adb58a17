/*
 * Drives a local server through one bot player and checks what the returning-player rewards give:
 * sign-ins, online gifts, seven-day goals and races, the war token, fund, feast and wishes.
 * Requests are judged mainly by the reply's "sc" status, where 0 is success, or by what the server
 * notifies or puts in the bag. Console commands move the clock, raise the level and hand out
 * items, while server.Running reads or changes the player's state directly. Steps within a test
 * depend on each other, since claims, purchases and elapsed days stay in force.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Welfare;

/// <summary>What the server gives for coming back, and that it gives it once.</summary>
public sealed class WelfareServerTests : IDisposable
{
    /// <summary>
    /// Product numbers as passed to Order. The third token is refused as NotOpen while the player
    /// is still in the first grade, so it serves only as a negative case.
    /// </summary>
    private const int FundProduct = 7, FirstTokenProduct = 11, ThirdTokenProduct = 13;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public WelfareServerTests()
    {
        // xUnit constructs the class anew for each test case, so claims and clock changes in one
        // test can't reach another.
        bot = server.NewPlayer();
        bot.Console("level 12");
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void EachOfThirtyFiveDaysIsSignedOnceOnEveryCalendar()
    {
        for (var day = 1; day <= 35; day++)
        {
            // Tuple elements are evaluated from left to right, so the first request claims and the
            // second must be refused. The other tests rely on this order too.
            Assert.Equal((0, Refused.AlreadyClaimed), (Ask(WEEK_SIGN), Ask(WEEK_SIGN)));
            Assert.Equal((0, Refused.AlreadyClaimed), (Ask(ON_MONTHLY_SIGNIN), Ask(ON_MONTHLY_SIGNIN)));
            Assert.Equal(day <= 7 ? 0 : Refused.NoneLeftToday, Ask(SEVEN_SIGN));
            bot.Reload();
            var date = DateTimeOffset.FromUnixTimeSeconds(TestServer.Start).AddDays(day - 1);
            // In January the count equals the sign-ins made so far. Once the month turns, it
            // starts again, and since no day was skipped it equals the day of the month.
            Assert.Equal(date.Month == 1 ? day : date.Day, bot.Data.GetInt("monthlySigninDays"));
            Assert.Contains(bot.Data["weeklySignInfo"], signed => signed.GetInt() == bot.Data.GetInt("weekDay"));
            // The clock moves last, so that the checks above still see the day that was just
            // signed.
            bot.Console("mock1Day");
        }
    }

    /// <summary>The test begins on a Wednesday.</summary>
    [Fact]
    public void AMissedWeekdayIsMadeUpForNothingOnlyInTheFirstWeek()
    {
        bot.Console("give 10000 100");
        int MakeUp(int weekday) => bot.Ask(MAKE_UP_SIGN, new() { ["weekDay"] = weekday }).GetInt("sc");
        var before = bot.Count(KnapsackType.Diamond);
        // Weekday 3 is today, the Wednesday on which the test begins, so it was not missed and
        // can't be made up. Weekday 1 has already passed.
        Assert.Equal((0, Refused.AlreadyClaimed, Refused.BadArguments), (MakeUp(1), MakeUp(1), MakeUp(3)));
        Assert.Equal(before, bot.Count(KnapsackType.Diamond));

        // Seven days later it is Wednesday again and weekday 1 has been missed a second time.
        // Making it up now costs 10 diamonds.
        bot.Console($"wait {7 * Days.Day}");
        Assert.Equal(0, MakeUp(1));
        Assert.Equal(before - 10, bot.Count(KnapsackType.Diamond));
    }

    [Fact]
    public void TheFirstDaysPayForMinutesInTheGame()
    {
        int Take(int gear) => bot.Ask(ON_GET_OPEN_SERVER_ONLINE, new() { ["gear"] = gear }).GetInt("sc");
        Assert.Equal(Refused.NotFinished, Take(1));
        bot.Console("wait 300");
        Assert.Equal((0, Refused.AlreadyClaimed, Refused.NotFinished), (Take(1), Take(1), Take(2)));
        // The second gear was never claimed. The refusal changes from NotFinished to NotOpen
        // because the offer itself has ended, whatever time was played.
        bot.Console($"wait {2 * Days.Day}");
        Assert.Equal(Refused.NotOpen, Take(2));
    }

    [Fact]
    public void TheGoalsOpenDayByDayAndWhatIsLeftComesByLetter()
    {
        int Take(int id) => bot.Ask(SEVEN_ACHIEVE, new() { ["id"] = id }).GetInt("sc");
        int Open(int id) => bot.Ask(GET_SERVEN_ACHIEVE_BOX, new() { ["id"] = id }).GetInt("sc");
        // The first digit of a goal's id is its day: 110 and 111 belong to the first day, 210 to
        // the second, which is why it is not open yet.
        Assert.Equal((0, Refused.AlreadyClaimed, Refused.NotFinished, Refused.NotOpen), (Take(110), Take(110), Take(111), Take(210)));
        Assert.Equal(Refused.NotFinished, Open(1));

        bot.Console("pass 1 10");
        bot.Console("level 30");
        foreach (var goal in (int[])[111, 112, 113, 123])
            Assert.Equal(0, Take(goal));
        Assert.Equal((0, Refused.AlreadyClaimed), (Open(1), Open(1)));
        bot.Console("give 10000 900");
        Assert.Equal((0, Refused.AlreadyClaimed, Refused.NotOpen), (Take(130), Take(130), Take(131)));

        // The score is written directly, so the test needn't finish further goals to have
        // something unclaimed when the week ends.
        server.Running.Change(player => player[new Section("achieveWeekScore", "0")] = 120, bot.PlayerId);
        // Disposing takes the player offline, so the week runs out while nobody is there. The same
        // bot can still be used afterwards.
        bot.Dispose();
        bot.Console($"wait {8 * Days.Day}");
        Assert.Equal((Refused.NotOpen, Refused.NotOpen), (Take(710), Open(2)));
        Assert.Single(Letters("Left on the Counter"));
        // Nothing else is reached by who takes the day's gift and goes.
        bot.Do(GET_DAILY_TASK_REWARD, new() { ["taskId"] = DailyQuestId.VipGift });
        bot.Dispose();
        bot.Console("mock1Day");
        // A further day away must not send the leftovers a second time.
        Assert.Single(Letters("Left on the Counter"));
    }

    [Fact]
    public void GoalsThatWereReachedAndNeverClaimedFillTheirChests()
    {
        bot.Console("pass 1 10");
        bot.Console("level 30");
        bot.Dispose();
        bot.Console($"wait {30 * Days.Day}");

        var left = Letters("Left on the Counter").Single()["rewardInfo"];
        var (goals, chests) =
            (PackagedTables.Shipped.Load<GameConfigAchieveWeek>().Root, PackagedTables.Shipped.Load<GameConfigAchieveWeekBox>().Root);
        // After the week has been settled, this list also names goals that were paid by letter,
        // though the bot claimed none itself. Their scores added together decide which chests were
        // earned.
        var taken = bot.Reload()["weekAchieveIds"].Select(id => goals.Single(goal => goal.Id == id.GetInt())).ToList();
        // Without this check an empty list would let the comparison below pass without testing
        // anything.
        Assert.True(taken.Count > 3);
        var earned = taken.SelectMany(goal => goal.RewardInfo)
            .Concat(chests.Where(chest => chest.Target <= taken.Sum(goal => goal.Score)).SelectMany(chest => chest.RewardInfo));
        Assert.All(earned.Heaped(), gift => Assert.True(left.Find("type", gift.Type).GetLong("num") >= gift.Num, $"{gift}"));
    }

    /// <summary>All have opened by the end, whoever was there to see it. A gift for coming is only for those who came.</summary>
    [Fact]
    public void AGoalThatWasReachedBeforeItsDayIsPaidToWhoIsAwayThen()
    {
        // Both goals are met on the first day, long before the seventh day's level goal opens.
        bot.Console("pass 1 10");
        bot.Console("level 45");
        bot.Dispose();
        bot.Console($"wait {9 * Days.Day}");
        var taken = bot.Reload()["weekAchieveIds"].Select(id => id.GetInt()).ToList();
        const int LevelOnTheSeventhDay = 712, ComingOnTheSeventhDay = 710;
        Assert.Contains(LevelOnTheSeventhDay, taken);
        Assert.DoesNotContain(ComingOnTheSeventhDay, taken);
    }

    [Fact]
    public void ARaceEndsAtMidnightAndItsRewardIsFetchedOrSent()
    {
        bot.Do(CHANGE_USER_NAME, new() { ["name"] = "Racer" });
        int Take(int race) => bot.Ask(GET_SEVEN_RANK_REWARD, new() { ["rankType"] = race }).GetInt("sc");
        // Each call asks the server afresh and reads the record from the notification, so two
        // calls can show a change in between.
        JsonValue Race(int race) =>
            bot.Do(SEVEN_RANK_LOAD).Notified(NetCall.SEVEN_RANK_DATA).Single().First(record => record.GetInt("rankType") == race);
        // Status 0 is a race that has not begun, 1 one that is running and 2 one that has ended.
        Assert.Equal((1, 0), (Race(2).GetInt("status"), Race(15).GetInt("status")));
        Assert.Equal(Refused.BadArguments, Take(2));
        var rank = Race(2).GetInt("myRank");

        bot.Console("mock1Day");
        Assert.Equal((2, 1, rank), (Race(2).GetInt("status"), Race(15).GetInt("status"), Race(2).GetInt("myRank")));
        // Growing after midnight must not move the rank, which was fixed when the race ended.
        bot.Console("level 60");
        Assert.Equal(rank, Race(2).GetInt("myRank"));
        Assert.Equal((0, Refused.AlreadyClaimed), (Take(2), Take(2)));
        Assert.Equal(1, Race(2).GetInt("received"));

        // The reward fetched by hand brings no letter, while a race left unfetched can no longer
        // be claimed and is paid by letter instead.
        bot.Console($"wait {7 * Days.Day}");
        Assert.Equal(Refused.NotOpen, Take(15));
        Assert.Contains(Letters("Somebody Counted"), letter => letter.ToJson().Contains("Power"));
        Assert.DoesNotContain(Letters("Somebody Counted"), letter => letter.ToJson().Contains(": Level"));
    }

    /// <summary>By the next morning the others have grown, and it may be months until somebody starts the game again.</summary>
    [Theory]
    [InlineData(RankType.LevelRank, 1, 18 * Days.Hour)]
    [InlineData(RankType.LevelRank, 1, 90 * Days.Day)]
    [InlineData(RankType.StoryStarRank, 2, 2 * Days.Minute)]
    [InlineData(RankType.StoryStarRank, 2, 3 * Days.Day)]
    public void WhoLeadsARaceAtMidnightHasWonIt(int race, int day, int later)
    {
        bot.Do(CHANGE_USER_NAME, new() { ["name"] = "Racer" });
        // This is one minute before midnight of the given day. For day 1 it is noon plus 24 hours,
        // less 12 hours and a minute, which gives 23:59.
        bot.Console($"clock {TestServer.Noon + day * Days.Day - Days.Day / 2 - Days.Minute}");
        server.Running.Change(TakeTheLead, bot.PlayerId);
        Assert.Equal((1, 1), Standing());
        bot.Dispose();
        server.StayOff(later);
        bot.Reload();
        Assert.Equal((2, 1), Standing());

        void TakeTheLead(LocalServer.Player player)
        {
            // Only rivals in this race count, and they are measured at this very moment, because
            // the others grow as time passes.
            var best = player.Turn.Cast.Where(other => SevenDayRanks.IsRival(other, race)).Max(Ranks.CountedOn(race)!);
            // One point above the best rival is enough to lead. With a best of 5000 and 1200
            // experience in hand, 3801 is given.
            if (race == RankType.LevelRank)
                player.Give(KnapsackType.PlayerExp, best + 1 - player.Count(KnapsackType.PlayerExp));
            else
                player[StoryProgress.Levels] = JsonValue.Parse($$"""[{"chapterId":101,"waves":[{"id":1,"star":{{best + 1}}}]}]""");
        }

        (int Status, int Rank) Standing()
        {
            var told = bot.Do(SEVEN_RANK_LOAD).Notified(NetCall.SEVEN_RANK_DATA).Single()
                .First(record => record.GetInt("rankType") == race);
            return (told.GetInt("status"), told.GetInt("myRank"));
        }
    }

    /// <summary>
    /// Nobody in the first race is stronger than one can be on the first day. The board for everyone knows stronger ones.
    /// </summary>
    [Fact]
    public void AKeenNewcomerMayWinARace()
    {
        bot.Do(CHANGE_USER_NAME, new() { ["name"] = "Racer" });
        bot.Console("level 27");
        // Asking with "race" ranks the player among the race's rivals; without it the board for
        // everyone is used.
        JsonValue Board(JsonValue asked) =>
            bot.Do(GET_COMMON_RANK_INFO, asked.Add("rankType", 2).Add("page", 1).Add("pageNum", 50)).Notified(NetCall.RANK_).Single();
        var race = bot.Do(SEVEN_RANK_LOAD).Notified(NetCall.SEVEN_RANK_DATA).Single().First(record => record.GetInt("rankType") == 2);
        Assert.Equal((1, "Racer"), (race.GetInt("myRank"), race["topGamer"].GetString("name")));
        var standing = Board(new() { ["race"] = 1 });
        Assert.Equal((1, "Racer"), (standing.GetInt("myRank"), standing["rankInfo"][0].GetString("name")));
        Assert.InRange(standing["rankInfo"].GetLength(), 10, 50);
        Assert.True(Board(new()).GetInt("myRank") > 20);
    }

    [Fact]
    public void TenFreeStepsLeadToTheNextGradeAndTheLuxuryEditionIsSoldOnce()
    {
        int Take(int id) => bot.Ask(ON_GET_WAR_TOKEN_REWARD, new() { ["id"] = id }).GetInt("sc");
        JsonValue Token() => Assert.Single(bot.Do(ON_LOAD_WAR_TOKEN_INFO).Notified(NetCall.ON_WAR_TOKEN_INFO).Last());
        Assert.Equal((0, 1, 3), (Token().GetInt("currValue"), Token().GetInt("grade"), Token().GetInt("boughtCount")));
        bot.Console("count 9 3");
        bot.Do(GET_DAILY_TASK_REWARD, new() { ["taskId"] = 4 });
        Assert.True(Token().GetInt("currValue") > 0);

        // The value is enough for all ten steps of the first grade. The index needs an existing
        // token entry, as the default list is empty.
        server.Running.Change(player => player[new Section("warTokens", "[]")][0]["currValue"] = 3600, bot.PlayerId);
        Assert.Equal((Refused.NotOwned, Refused.NotOpen, Refused.NotOpen), (Take(11101), Take(10201), Take(20101)));
        Assert.Equal(Refused.NotOpen, Order(ThirdTokenProduct));
        for (var step = 1; step <= 10; step++)
            Assert.Equal((0, Refused.AlreadyClaimed), (Take(10100 + step), Take(10100 + step)));
        // Taking the tenth step raises the grade. The second grade's first step then changes from
        // NotOpen to NotFinished, so the old value does not carry it.
        Assert.Equal((2, Refused.NotFinished), (Token().GetInt("grade"), Take(10201)));

        int TakeGift() => bot.Ask(ON_GET_WAR_TOKEN_WELFARE_REWARD, new() { ["id"] = 11 }).GetInt("sc");
        Assert.Equal(Refused.NotOwned, TakeGift());
        Assert.Equal((0, Refused.AlreadyClaimed), (Order(FirstTokenProduct), Order(FirstTokenProduct)));
        Assert.Equal((4, 0), (Token().GetInt("boughtCount"), Take(11101)));
        // Owning the token is not enough on the day of purchase. The gift is given once the next
        // day has come and the token has been loaded again.
        Assert.Equal(Refused.NotFinished, TakeGift());
        bot.Console("mock1Day");
        Token();
        Assert.Equal(0, TakeGift());
    }

    [Fact]
    public void TheFundIsSoldOnceAndTheFeastServesWhoHasPaid()
    {
        int Eat(int level, int target) => bot.Ask(FEAST_GET_REWARD, new() { ["level"] = level, ["target"] = target }).GetInt("sc");
        Assert.Equal((Refused.NotOpen, Refused.NotEnoughItems), (Eat(1, 0), bot.Ask(FEAST_UP_LEVEL).GetInt("sc")));
        bot.Console("give 10035 1400");
        // The 1400 items cover 28 upgrades, so these cost at most 50 each on average.
        for (var level = 1; level <= 28; level++)
            bot.Do(FEAST_UP_LEVEL);
        Assert.Equal(Refused.AtHighestLevel, bot.Ask(FEAST_UP_LEVEL).GetInt("sc"));
        Assert.Equal((0, Refused.AlreadyClaimed, Refused.NotOpen), (Eat(28, 0), Eat(28, 0), Eat(28, 300)));

        // Buying the fund also counts as paying for the feast: the target of 300 opens, while 1260
        // remains out of reach.
        Assert.Equal((0, Refused.AlreadyClaimed), (Order(FundProduct), Order(FundProduct)));
        Assert.Equal(300, bot.Do(GET_ACT_REWARD, new() { ["eventId"] = 2, ["gear"] = 1 }).BagChange(KnapsackType.Diamond));
        Assert.Equal((0, Refused.NotOpen), (Eat(28, 300), Eat(28, 1260)));
    }

    [Fact]
    public void AWishIsKeptOncePowerIsThereAndTheNextOneFollows()
    {
        bot.Console("level 23");
        int Choose(int item) => bot.Ask(SAVE_DESIRE_CHOICE, new() { ["item"] = item }).GetInt("sc");
        void HavePower(int power) => server.Running.Change(player => player[Profile.Power] = power, bot.PlayerId);
        Assert.Equal(Refused.BadArguments, bot.Ask(GET_DESIRE_REWARD).GetInt("sc"));
        // One below the threshold of 55,000, to test the exact boundary. Choosing is allowed
        // before the power is there, and a later choice replaces the earlier one.
        HavePower(54_999);
        Assert.Equal((0, 0, Refused.NotFinished), (Choose(1), Choose(3), bot.Ask(GET_DESIRE_REWARD).GetInt("sc")));
        HavePower(55_000);
        Assert.Equal(5, bot.Do(GET_DESIRE_REWARD).BagChange(61006));
        Assert.Equal(Refused.AlreadyClaimed, bot.Ask(GET_DESIRE_REWARD).GetInt("sc"));
        // With the first wish paid, this choice belongs to the second, which starts unclaimed.
        Choose(2);
        Assert.Equal((2, 2, 0), (Wish("id"), Wish("item"), Wish("status")));

        int Wish(string member) => bot.Reload()["desireInfo"].GetInt(member);
    }

    /// <summary>Orders and pays, if the order is taken; gives its status.</summary>
    private int Order(int product)
    {
        var status = bot.Order(product).GetInt("sc");
        if (status == 0)
            bot.Pay(product);
        return status;
    }

    private int Ask(int command) => bot.Ask(command).GetInt("sc");

    /// <summary>
    /// Matches the text anywhere in the letter's JSON, not only in its title. Copies are made, and
    /// the list is filled, inside the read, so callers hold no live player state.
    /// </summary>
    private List<JsonValue> Letters(string title) => server.Running.Read(player => player[new Section("letters", "[]")]
        .Where(letter => letter.ToJson().Contains(title)).Select(letter => letter.DeepCopy()).ToList());
}
