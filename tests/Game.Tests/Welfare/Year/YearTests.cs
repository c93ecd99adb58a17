using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Welfare.Year;

/// <summary>
/// A year of a server with four players, through both changes of summer time, a journey, a clock that was fast and one that had lost its
/// date. The test keeps a calendar of its own, and counts what each feature promises by it and what it gives.
/// </summary>
public sealed class YearTests : IDisposable
{
    private const int Year = 365, TwoMonths = 60;
    private const int FastOn = 118, DaysFast = 40, WithoutADateOn = 244;
    private const int Summer = 81, Journey = 150, Home = 165, Winter = 291;

    /// <summary>The inn still has soup, and the world's boss has gone.</summary>
    private const long HalfPastOne = TestServer.Noon + 90 * Days.Minute;

    private readonly Clock clock = new();
    private readonly ChangedTables tables = new();
    private readonly TestServer server;

    /// <summary>The card gives something that nothing else does, so that it can be told in a letter.</summary>
    public YearTests()
    {
        var quests = PackagedTables.Shipped.Load<GameConfigDailyTask>().Clone();
        quests.Root.Single(quest => quest.TaskId == DailyQuestId.LifeCard).RewardInfo[0].Type = Life.OfTheCard;
        tables.With(quests);
        server = new(options => options with { Time = clock, Tables = tables.Tables });
    }

    public void Dispose()
    {
        server.Dispose();
        tables.Dispose();
    }

    [Fact]
    public void EverythingThatAYearPromisesIsGivenOnce()
    {
        Life[] lives =
        [
            new("daily", server, Enter("daily", rank: 1000), _ => true),
            new("weekends", server, Enter("weekends", rank: 1500), day => DateOf(day).DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday),
            new("every third day", server, Enter("third", rank: 2000), day => day % 3 == 0),
            new("two months away", server, Enter("away", rank: 2500), day => day is < TwoMonths or >= 2 * TwoMonths),
        ];
        for (var day = 0; day < Year; day++)
        {
            var zone = day switch { Summer => 1, Journey => 9, Home => 1, Winter => 0, _ => -1 };
            if (zone >= 0)
                server.Restart(options => options with { TimeZone = zone });
            clock.Seconds = HalfPastOne + day * (long)Days.Day;
            foreach (var life in lives.Where(life => life.Plays(day) || day == Year - 1))
            {
                if (day is FastOn or WithoutADateOn)
                    VisitByAWrongClock(life, day);
                else
                    life.Visit(day);
            }
        }
        // The arena pays every evening, and for the race of the first week besides.
        foreach (var life in lives)
            life.Promise("arena", Year - 1 + 1);
        var faults = lives.SelectMany(life => life.Faults()).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static DateTime DateOf(int day) => DateTimeOffset.FromUnixTimeSeconds(TestServer.Noon).AddDays(day).Date;

    private Bot Enter(string name, int rank)
    {
        var bot = server.NewPlayer(name);
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = name });
        foreach (var line in (string[])["level 20", $"arena {rank}"])
            bot.Console(line);
        bot.Pay(Life.LifeCard);
        return bot;
    }

    /// <summary>One is forty days ahead, the other in the year 2000: then it still is the day before.</summary>
    private void VisitByAWrongClock(Life life, int day)
    {
        var right = clock.Seconds;
        clock.Seconds = day == FastOn ? right + DaysFast * Days.Day : 950_000_000;
        server.Restart();
        life.Visit(day == FastOn ? day + DaysFast : day - 1);
        clock.Seconds = right;
        server.Restart();
    }

    /// <summary>One player with a ledger: by feature and item, what was promised and what came.</summary>
    private sealed class Life(string name, TestServer server, Bot bot, Func<int, bool> plays)
    {
        public const int LifeCard = 9, OfTheCard = 18604;

        private const int LevelGifts = 1;
        private const int Monthly = 3, Weekly = 1, FirstDays = 2, DaysOfTheCard = 30;

        private static readonly PackagedTables tables = PackagedTables.Shipped;

        private readonly Dictionary<(string Feature, int Item), (long Promised, long Given)> ledger = [];
        private readonly HashSet<int> lived = [], paid = [];
        private int last;

        public bool Plays(int day) => plays(day);

        public void Visit(int day)
        {
            bot.Reload();
            var isNew = lived.Add(day);
            Sign(day, isNew);
            Take("soup", isNew ? Quest(DailyQuestId.Meal) : [], NetProtocol.GET_DAILY_TASK_REWARD,
                new() { ["taskId"] = DailyQuestId.Meal });
            Take("level gift", lived.Count == 1 ? LevelGift() : [], NetProtocol.GET_ACT_REWARD,
                new() { ["eventId"] = LevelGifts, ["gear"] = 1 });
            CountCard(day);
            CountLetters();
            last = day;
            bot.Dispose();
        }

        public void Promise(string feature, int times) => Enter(feature, 0, promised: times);

        public IEnumerable<string> Faults() => ledger.Where(entry => entry.Value.Promised != entry.Value.Given).Select(entry =>
            $"{name}: {entry.Key.Feature} promised {entry.Value.Promised} of {entry.Key.Item}, and gave {entry.Value.Given}.");

        private static IEnumerable<RewardInfo> Quest(int id) =>
            tables.Load<GameConfigDailyTask>().Root.Single(quest => quest.TaskId == id).RewardInfo;

        private static IEnumerable<RewardInfo> LevelGift() =>
            tables.Load<GameConfigPermanentActivity>().Root.Single(row => row.Type == LevelGifts && row.Gear == 1).RewardInfo;

        private static IEnumerable<RewardInfo> SignIn(int type, int day) =>
            tables.Load<GameConfigSignIn>().Root.Where(row => row.Type == type && row.Day == day).SelectMany(row => row.RewardInfo);

        /// <summary>
        /// Each day of the month on which one was here brings the next gift, each weekday its own, and the first seven are another row.
        /// </summary>
        private void Sign(int day, bool isNew)
        {
            var month = DateOf(day).ToString("yyyyMM");
            var weekday = DateOf(day).DayOfWeek is var name && name == DayOfWeek.Sunday ? 7 : (int)name;
            Take("month", isNew ? SignIn(Monthly, lived.Count(other => DateOf(other).ToString("yyyyMM") == month)) : [],
                NetProtocol.ON_MONTHLY_SIGNIN);
            Take("week", isNew ? SignIn(Weekly, weekday) : [], NetProtocol.WEEK_SIGN);
            Take("first days", isNew ? SignIn(FirstDays, lived.Count) : [], NetProtocol.SEVEN_SIGN);
        }

        /// <summary>Asks for it twice.</summary>
        private void Take(string feature, IEnumerable<RewardInfo> promised, int command, JsonValue? fields = null)
        {
            foreach (var gift in promised)
                Enter(feature, gift.Type, promised: gift.Num);
            for (var time = 0; time < 2; time++)
            {
                foreach (var gift in bot.Send(command, fields).Notified(NetCall.ON_BAG_CHANGE).SelectMany(changes => changes)
                    .SelectMany(change => change["data"]))
                    Enter(feature, gift.GetInt("type"), given: gift.GetLong("num"));
            }
        }

        /// <summary>The card pays for each day, also for thirty days of an absence.</summary>
        private void CountCard(int day)
        {
            List<int> due = [.. Enumerable.Range(last, Math.Max(0, day - last)).Where(paid.Add).Take(DaysOfTheCard)];
            if (paid.Add(day))
                due.Add(day);
            Take("card", [], NetProtocol.ON_GET_LIFE_CARD_REWARD);
            Enter("card", OfTheCard, promised: due.Count * Quest(DailyQuestId.LifeCard).Single().Num);
        }

        /// <summary>
        /// What the letters since the last visit bring: the card's gifts for the days away, and the arena's pay of each evening.
        /// </summary>
        private void CountLetters()
        {
            foreach (var letter in server.Running.Read(player => player[new Section("letters", "[]")].DeepCopy(), bot.PlayerId))
            {
                if (letter.GetInt("isRecv") > 0)
                    continue;
                if (letter["title"].GetText() == "Left on the Counter")
                    Enter("card", OfTheCard, given: letter["rewardInfo"].Find("type", OfTheCard).GetLong("num"));
                if (letter["desc"].GetText().Contains("Arena"))
                    Enter("arena", 0, given: letter.GetInt("times", 1));
            }
            bot.Send(NetProtocol.ON_GET_ALL_MAIL);
        }

        private void Enter(string feature, int item, long promised = 0, long given = 0)
        {
            var (before, had) = ledger.GetValueOrDefault((feature, item));
            ledger[(feature, item)] = (before + promised, had + given);
        }
    }

    private sealed class Clock : TimeProvider
    {
        public long Seconds { get; set; } = HalfPastOne;

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Seconds);
    }
}
