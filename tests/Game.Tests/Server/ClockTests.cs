using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server;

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

    /// <summary>However often the clock goes there and back: each day of the calendar gives what it gives once, and none is held up.</summary>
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

    private long Today => (clock.Seconds + Days.Hour) / Days.Day;

    /// <summary>A clock without a battery has a date from before the game was made, and the game goes on from the last day that it knows.</summary>
    private bool IsKnownToTheGame => clock.Seconds > TestServer.Start - 7 * Days.Day;

    private void StartAt(int jump)
    {
        clock.Seconds += jump;
        server.Restart();
        clock.Seconds += Days.Minute;
    }

    /// <summary>What of these the player gets now.</summary>
    private List<int> Taken()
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
