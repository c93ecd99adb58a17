using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server.Calendar;

/// <summary>The computer's clock jumps, and its zone changes: at the next start the world lives on from now.</summary>
public sealed class ClockTests : IDisposable
{
    private const int MonthlyGift = 1, WeekdayGift = 2, LevelGift = 3;

    private readonly Clock clock = new();
    private readonly TestServer server;
    private readonly Bot bot;

    public ClockTests()
    {
        server = new(options => options with { Time = clock, TimeZone = 1 });
        bot = server.NewPlayer();
        bot.Console("level 60");
    }

    public void Dispose() => server.Dispose();

    /// <summary>A journey, and both changes of summer time.</summary>
    [Fact]
    public void AnotherZoneGivesNothingTwice()
    {
        Assert.Equal([MonthlyGift, WeekdayGift, LevelGift], Taken());
        foreach (var zone in (int[])[2, -8, 10, 1])
        {
            server.Restart(options => options with { TimeZone = zone });
            clock.Seconds += Days.Hour;
            Assert.Equal([], Taken());
        }
        clock.Seconds += Days.Day;
        Assert.Equal([MonthlyGift, WeekdayGift], Taken());
    }

    /// <summary>Older saves have the seconds at which their days, weeks and events began, by whatever zone the computer then had.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(-8)]
    public void AnOlderSaveGoesOnWhereItWas(int zone)
    {
        Assert.Equal([MonthlyGift, WeekdayGift, LevelGift], Taken());
        server.Running.Change(player =>
        {
            var then = new ServerCalendar(player.Now, zone);
            foreach (var counted in (string[])["periods", "periodsPast"])
                player[new(counted, "{}")] = JsonValue.Object();
            player[new("signInsBegan", "{}")] = new JsonValue
            {
                ["week"] = then.WeekStart(player.Now), ["month"] = then.Today - (then.DateOf(player.Now).Day - 1) * (long)Days.Day,
            };
            foreach (var (_, page) in player[new("eventPages", "{}")].Members)
                page["begin"] = then.Today;
        }, bot.PlayerId);
        Assert.Equal([], Taken());
        clock.Seconds += Days.Day;
        Assert.Equal([MonthlyGift, WeekdayGift], Taken());
        Assert.Equal((1, 2), (bot.Data.GetInt("monthlySigninDays"), bot.Data.GetInt("continueLoginCount")));
    }

    /// <summary>
    /// However often the clock goes there and back: each day of the calendar gives what it gives once, and none is held up.
    /// </summary>
    [Theory]
    [InlineData(-3600)]
    [InlineData(3600)]
    [InlineData(Days.Day)]
    [InlineData(60 * Days.Day)]
    [InlineData(400 * Days.Day)]
    [InlineData(-2 * Days.Day)]
    [InlineData(-1_767_000_000)]
    public void AClockThatIsWrongForAWhileHoldsNothingUpAndGivesNothingTwice(int jump)
    {
        HashSet<long> days = [Today];
        Assert.Equal([MonthlyGift, WeekdayGift, LevelGift], Taken());
        for (var time = 0; time < 3; time++)
        {
            StartAt(jump);
            Assert.Equal(IsKnownToTheGame && days.Add(Today) ? [MonthlyGift, WeekdayGift] : [], Taken());
            StartAt(-jump);
            Assert.Equal([], Taken());
        }
        for (var day = 0; day < 4; day++)
        {
            clock.Seconds += Days.Day;
            Assert.Equal(days.Add(Today) ? [MonthlyGift, WeekdayGift] : [], Taken());
            Assert.InRange(bot.Data.GetLong("nextResetTime"), clock.Seconds, clock.Seconds + Days.Day);
        }
    }

    /// <summary>
    /// What a day or a week allows, it allows once, wherever it is counted: a clock that was ahead for a start takes nothing from the days
    /// that it has shown, and gives them nothing more.
    /// </summary>
    [Theory]
    [InlineData(NetProtocol.BUY_SHOP_ITEM, 1)]
    [InlineData(NetProtocol.HOLY_DEVICE_NOR_TRANS, 1)]
    [InlineData(NetProtocol.ON_TIME_TRIAL, 1)]
    [InlineData(NetProtocol.ON_RECEIVE_TIME_TEMPLE_REWARD, 1)]
    [InlineData(NetProtocol.ON_STAR_BATTLEFIELD_REFRESH_CONDITION, 1)]
    [InlineData(NetProtocol.ON_KNAPSACK_BUY_PP, 1)]
    [InlineData(NetProtocol.ON_BUY_PRIVILEGE_GIFT, 7)]
    public void WhatADayAllowsItAllowsOnce(int code, int days)
    {
        var command = HonestCommands.ByCode[code];
        foreach (var isUsed in (bool[])[false, true])
        {
            using var own = new TestServer(options => options with { Time = clock });
            using var bot = HonestCommands.NewPlayer(own);
            command.LeadUp(own, bot);
            var allowed = Times();
            Assert.InRange(allowed, 1, 20);
            Jump(days * Days.Day);
            Assert.Equal(isUsed ? allowed : 0, isUsed ? Times() : 0);
            Jump(-days * Days.Day + Days.Minute);
            Assert.Equal(0, Times());
            Jump(days * Days.Day);
            Assert.Equal(isUsed ? 0 : allowed, Times());

            int Times() => Enumerable.Range(0, 30).TakeWhile(_ => bot.Send(code, command.Json).GetInt("sc") == StatusCode.Success).Count();

            void Jump(int seconds)
            {
                clock.Seconds += seconds;
                bot.Dispose();
                bot.Reload();
            }
        }
    }

    /// <summary>
    /// Two players take every three hours whatever has grown, one of them also by a clock that is ten days ahead. In the end both have had
    /// the same.
    /// </summary>
    [Fact]
    public void WhatGrowsWithTimeGrowsOnceForEachHour()
    {
        var (honest, hasty) = (Grown(leaps: 0), Grown(leaps: 2));
        Assert.Equal(honest, hasty);
        Assert.DoesNotContain("0", honest.Split(' '));
    }

    /// <summary>
    /// A clock that is a little wrong is taken as it is. To push it to and fro for an hour brings the points of that hour and of the half
    /// one ahead.
    /// </summary>
    [Theory]
    [InlineData(KnapsackType.Power)]
    [InlineData(KnapsackType.Vitality)]
    [InlineData(KnapsackType.ArtifactStrengthPoint)]
    public void AClockThatIsPushedToAndFroMakesNothingGrowFaster(int point)
    {
        const int push = 29 * Days.Minute;
        Take();
        clock.Seconds += Days.Hour + push;
        var honest = Take();
        var hasty = 0L;
        for (var minute = 0; minute < 60; minute++)
        {
            clock.Seconds += push;
            hasty += Take();
            clock.Seconds += Days.Minute - push;
            hasty += Take();
        }
        Assert.InRange(hasty, 1, honest + 1);

        long Take()
        {
            var had = 0L;
            bot.Reload();
            server.Running.Change(player => player.Spend(point, had = player.Count(point)), bot.PlayerId);
            return had;
        }
    }

    [Fact]
    public void AMineThatHasPaidForHoursToComeDigsOnAfterThem()
    {
        const int shift = 12 * Days.Hour;
        Dig();
        clock.Seconds += Days.Day;
        bot.Reload();
        Dig();
        clock.Seconds -= Days.Day;
        bot.Reload();
        Assert.InRange(server.Running.Read(player => Mine.HeldBy(player.Turn, player.Id).Single().End, bot.PlayerId) - clock.Seconds,
            shift + Days.Hour, 2 * shift);

        void Dig() => bot.Console("mine 1 1 0");
    }

    /// <summary>
    /// A year ahead for an evening on which everything was done: afterwards nothing waits for that date, but for what was promised until
    /// then. A number that is as great as a moment stays.
    /// </summary>
    [Fact]
    public void NothingWaitsForTheDateOfAWrongClock()
    {
        var seed = clock.Seconds + 10 * Days.Day;
        clock.Seconds += 365 * Days.Day;
        using var bot = HonestCommands.NewPlayer(server);
        foreach (var command in HonestCommands.ByCode.Values)
        {
            try
            {
                command.LeadUp(server, bot);
                bot.Send(command.Code, command.Json);
            }
            catch (InvalidOperationException)
            {
                // One command may stand in the way of another.
            }
        }
        server.Running.Change(player => player[new("starRuleOfFight", "0")] = seed, bot.PlayerId);
        clock.Seconds -= 365 * Days.Day;
        server.Restart();
        bot.Dispose();
        bot.Reload();

        var now = server.Running.Read(player => player.Now, bot.PlayerId);
        Assert.Equal(seed, server.Running.Read(player => player[new("starRuleOfFight", "0")].GetLong(), bot.PlayerId));
        server.Running.Dispose();
        string[] stay = ["letters", "monthCardInfo", "iconFrameTime", "starRuleOfFight", "clock"];
        var late = Directory.GetFiles(server.Folder, "*.json").Select(file => JsonValue.Parse(File.ReadAllText(file))["sections"])
            .SelectMany(sections => sections.Members.Where(section => !stay.Contains(section.Key)))
            .SelectMany(section => NumbersIn(section.Value, section.Key))
            .Where(number => (number.Value / 100 > now ? number.Value / 1000 : number.Value) - now is > 30 * Days.Day and < 400 * Days.Day);
        Assert.Empty(late);
    }

    /// <summary>Nobody else grows by the time between a slow clock and the right one.</summary>
    [Fact]
    public void ASlowEveningMakesNoOldServerOfAYoungOne()
    {
        clock.Seconds += 200 * Days.Day;
        using var young = new TestServer(options => options with { Time = clock });
        using var guest = young.NewPlayer();
        foreach (var jump in (int[])[3 * Days.Day, -180 * Days.Day, Days.Hour, 180 * Days.Day])
        {
            clock.Seconds += jump;
            young.Restart();
            guest.Dispose();
            guest.Reload();
        }
        Assert.Equal((3, 4), (young.Running.Read(player => player.Turn.Today), guest.Data.GetInt("curAchieveWeekDay")));
    }

    /// <summary>The game has the fights of the wrong clock in a file, and asks for newer ones.</summary>
    [Fact]
    public void FightsAfterAWrongClockAreHeardOf()
    {
        clock.Seconds += 60 * Days.Day;
        bot.Reload();
        var wrong = clock.Seconds;
        clock.Seconds -= 60 * Days.Day;
        bot.Reload();
        var fight = HonestCommands.ByCode[NetProtocol.ON_ARENA_BATTLE];
        fight.LeadUp(server, bot);
        bot.FightOut(bot.Do(fight.Code, fight.Json));
        Assert.Single(bot.Do(NetProtocol.ON_GET_ARENA_DATA, new() { ["isGuide"] = 0, ["lastLogTime"] = wrong })
            .Notified(NetCall.ON_ARENA_DATA).Single()["arenaLogs"]);
    }

    /// <summary>An errand of some hours isn't over because a clock has shown tomorrow, nor does the market's cart leave.</summary>
    [Fact]
    public void WhatIsUnderWayTakesItsTime()
    {
        var errand = HonestCommands.ByCode[NetProtocol.START_BAR_TASK];
        errand.LeadUp(server, bot);
        bot.Do(errand.Code, errand.Json);
        bot.Console("cart 3600");
        var ends = Ends();
        Assert.All(ends, end => Assert.InRange(end, clock.Seconds + 1, clock.Seconds + Days.Day));
        foreach (var jump in (int[])[Days.Day, Days.Minute - Days.Day, 30 * Days.Day, Days.Minute - 30 * Days.Day])
            StartAt(jump);
        Assert.Equal(ends, Ends());

        long[] Ends()
        {
            bot.Dispose();
            var data = bot.Reload();
            return [.. data["barTaskInfo"]["taskList"].Select(task => task.GetLong("finishTime")).Where(end => end > 0),
                .. data["fixedTimeStoreInfo"].Select(store => store.GetLong("closeTime")).Where(end => end > 0)];
        }
    }

    /// <summary>New goods come at the market's hours, and those of each hour once.</summary>
    [Fact]
    public void GoodsComeAtTheirHoursAndOnce()
    {
        const int store = 4;
        List<string> seen = [Goods()];
        Look([Days.Day, -Days.Day, Days.Day, -Days.Day]);
        Assert.Equal(2, seen.Count);
        // Six o'clock passes while the clock shows tomorrow.
        Look([Days.Day, 4 * Days.Hour - Days.Day]);
        Assert.Equal(3, seen.Count);
        Look(Enumerable.Repeat(Days.Hour, 44));
        Assert.Equal(2 + 8 - 1, seen.Count);

        void Look(IEnumerable<int> jumps)
        {
            foreach (var jump in jumps)
            {
                clock.Seconds += jump;
                if (Goods() is var goods && goods != seen[^1])
                    seen.Add(goods);
            }
        }

        string Goods()
        {
            bot.Dispose();
            return bot.Reload()["fixedTimeStoreInfo"].Find("storeType", store)!["goodInfo"].ToJson();
        }
    }

    /// <summary>
    /// The day on which the server opened was a wrong one, and comes weeks later. Whoever is away until then finds a young server, and all
    /// that is his.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(21)]
    [InlineData(400)]
    public void AFirstStartByAFastClockGivesNothingTwice(int days)
    {
        clock.Seconds += days * Days.Day;
        using var young = new TestServer(options => options with { Time = clock });
        using var first = young.NewPlayer();
        first.Console("level 60");
        Assert.Equal([MonthlyGift, WeekdayGift, LevelGift], Taken(first));
        foreach (var (jump, isNew) in (IEnumerable<(int, bool)>)[(-days, true), (1, days > 1), (days, true), (1, true)])
        {
            clock.Seconds += jump * Days.Day;
            young.Restart();
            Assert.Equal(isNew ? [MonthlyGift, WeekdayGift] : [], Taken(first));
        }
    }

    /// <summary>
    /// What a player has had in six days: points of each kind, the cloister's coins, free draws that take a day or two, and errands.
    /// </summary>
    private string Grown(int leaps)
    {
        const int step = 3 * Days.Hour, leap = 10 * Days.Day;
        int[] points = [KnapsackType.Power, KnapsackType.Vitality, KnapsackType.ArtifactStrengthPoint], draws = [2, 4, 6];
        using var own = new TestServer(options => options with { Time = clock });
        using var bot = own.NewPlayer();
        bot.Console("level 60");
        bot.Console("cloister 30");
        var had = new long[6];
        Take();
        had = new long[6];
        for (var time = 0; time < 48; time++)
        {
            foreach (var jump in time < leaps ? (int[])[leap, step - leap] : [step])
            {
                clock.Seconds += jump;
                Take();
            }
        }
        return string.Join(' ', had);

        void Take()
        {
            bot.Dispose();
            bot.Reload();
            own.Running.Change(player =>
            {
                foreach (var (place, point) in points.Index())
                {
                    had[place] += player.Count(point);
                    player.Spend(point, player.Count(point));
                }
                had[0] += player[ChargingStation.Station].GetInt("power");
                player[ChargingStation.Station]["power"] = 0;
                had[5] += player[new("barTaskInfo", "{}")]["taskList"].GetLength();
            }, bot.PlayerId);
            foreach (var errand in bot.Reload()["barTaskInfo"]["taskList"])
                bot.Do(NetProtocol.GIVE_UP_BAR_TASK, new() { ["taskId"] = errand["taskId"] });
            var coins = Coins();
            bot.Send(NetProtocol.LOST_CLOISTER_HANGUP_REWARD);
            had[3] += Coins() - coins;
            had[4] += draws.Count(draw =>
                new[] { NetProtocol.ON_CALL_ALTAR, NetProtocol.ON_MAKE_ALTAR, NetProtocol.ON_ARITFACT_ALTAR }.Any(altar =>
                    bot.Send(altar, new() { ["drawType"] = draw, ["count"] = 1, ["isFree"] = 1, ["useItem"] = 0 }).GetInt("sc") == 0));
        }

        long Coins() => own.Running.Read(player => player.Count(KnapsackType.Coin), bot.PlayerId);
    }

    private static IEnumerable<(string Name, long Value)> NumbersIn(JsonValue value, string name) => value.Kind == JsonKind.Integer
        ? [(name, value.GetLong())]
        : value.Members.SelectMany(member => NumbersIn(member.Value, $"{name}.{member.Key}"))
            .Concat(value.IsArray() ? value.SelectMany(element => NumbersIn(element, name)) : []);

    private long Today => (clock.Seconds + Days.Hour) / Days.Day;

    /// <summary>
    /// A clock without a battery has a date from before the game was made, and the game goes on from the last day that it knows.
    /// </summary>
    private bool IsKnownToTheGame => clock.Seconds > TestServer.Start - 7 * Days.Day;

    private void StartAt(int jump)
    {
        clock.Seconds += jump;
        server.Restart();
        clock.Seconds += Days.Minute;
    }

    /// <summary>What of these the player gets now.</summary>
    private List<int> Taken() => Taken(bot);

    private static List<int> Taken(Bot bot)
    {
        bot.Dispose();
        bot.Reload();
        List<int> taken = [];
        if (bot.Send(NetProtocol.ON_MONTHLY_SIGNIN).GetInt("sc") == 0)
            taken.Add(MonthlyGift);
        if (bot.Send(NetProtocol.WEEK_SIGN).GetInt("sc") == 0)
            taken.Add(WeekdayGift);
        if (bot.Send(NetProtocol.GET_ACT_REWARD, new() { ["eventId"] = 1, ["gear"] = 1 }).GetInt("sc") == 0)
            taken.Add(LevelGift);
        return taken;
    }

    private sealed class Clock : TimeProvider
    {
        public long Seconds { get; set; } = TestServer.Start;

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Seconds);
    }
}
