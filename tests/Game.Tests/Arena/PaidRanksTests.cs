using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Arena;

/// <summary>Ranks that a letter pays once their day or week is over.</summary>
public sealed class PaidRanksTests : IDisposable
{
    private const int MinuteBeforeMonday = 4 * Days.Day + Days.Day / 2 - Days.Minute;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>The others grow every day, and on Mondays some begin anew.</summary>
    [Theory]
    [InlineData("Lost Cloister", LOST_CLOISTER_RANKING, NetCall.ON_LOST_CLOISTER_RANKING, "rank")]
    [InlineData("Team Arena", GET_COMMON_RANK_INFO, NetCall.RANK_, "myRank")]
    [InlineData("Group Ranking", HERO_TRIAL_LOAD_RANK, NetCall.HERO_TRIAL_LOAD_RANK_INFO, "myGroupRank")]
    [InlineData("Season Ranking", HERO_TRIAL_LOAD_RANK, NetCall.HERO_TRIAL_LOAD_RANK_INFO, "mySeasonRank")]
    public void TheLetterHasTheRankThatTheBoardHasShownLast(string board, int command, int told, string rank)
    {
        var bot = Ready("first");
        server.Running.Change(player => Fight(player, 0), bot.PlayerId);
        var shown = bot.Do(command, new() { ["rankType"] = RankType.TeamArenaRank, ["page"] = 1, ["pageNum"] = 50 })
            .Notified(told).Single().GetInt(rank);
        bot.Console("wait 120");
        Assert.Equal(shown, Paid(bot, board));
    }

    /// <summary>Both are far ahead of the others. The second comes for his letter when the first has begun the new week.</summary>
    [Theory]
    [InlineData(100_000)]
    [InlineData(0)]
    public void OfTwoPlayersOnlyOneIsFirst(int lead)
    {
        var (more, less) = (Ready("more"), Ready("less"));
        server.Running.Change(player => Fight(player, 100_000 + lead), more.PlayerId);
        server.Running.Change(player => Fight(player, 100_000), less.PlayerId);
        more.Console("wait 120");
        less.Console("wait 120");
        // Equals have an order, too, though nobody can say which.
        var isMoreFirst = lead > 0 || Paid(more, "Team Arena") == 1;
        Assert.All((string[])["Lost Cloister", "Team Arena", "Group Ranking", "Season Ranking"], board =>
            Assert.Equal(isMoreFirst ? (1, 2) : (2, 1), (Paid(more, board), Paid(less, board))));
    }

    /// <summary>The team arena is fought for a week, the hero trial for a season of some weeks.</summary>
    [Fact]
    public void WhoeverHasStoppedPlayingLosesTheFirstPlaceToThoseWhoPlayOn()
    {
        var (here, away) = (Ready("here"), Ready("away"));
        server.Running.Change(player => Fight(player, 2_000_000), away.PlayerId);
        var weeksOfASeason = PackagedTables.Shipped.Load<GameConfigHeroTrialWave>().Root.Count;
        for (var week = 0; week <= weeksOfASeason; week++)
        {
            server.Running.Change(player => Fight(player, 1_000_000), here.PlayerId);
            here.Console($"wait {Days.Day * ServerCalendar.DaysOfWeek}");
        }
        Assert.All((string[])["Team Arena", "Season Ranking"], board => Assert.Equal([2, 1], AllPaid(here, board)));
    }

    /// <summary>A newcomer stands far down in the arena, and his letter writes the rank as the arena's page does.</summary>
    [Fact]
    public void AHighNumberIsGroupedInItsLetterToo()
    {
        var bot = server.NewPlayer();
        server.Running.Change(player => RankRewards.Pay(player, RankType.ArenaRank, 4321, "arena_title"), bot.PlayerId);
        Assert.Contains(Letters(bot), text => text.Contains("has you as number 4,321."));
    }

    /// <summary>No guide has asked for its name.</summary>
    [Fact]
    public void AGrownAccountIsPaidWithoutAName()
    {
        using var advanced = new TestServer(options => options with { StartAdvanced = true });
        var bot = advanced.NewPlayer();
        bot.Console("arena 300");
        bot.Console($"wait {Days.Day}");
        Assert.Contains(
            "has you as number 300.", advanced.Running.Read(player => player[new Section("letters", "[]")].ToJson(), bot.PlayerId));
    }

    private Bot Ready(string name)
    {
        var bot = server.NewPlayer(name);
        bot.Do(CHANGE_USER_NAME, new() { ["name"] = name });
        bot.Console("grow 30");
        bot.Console($"clock {TestServer.Noon + MinuteBeforeMonday}");
        bot.Do(HERO_TRIAL_LOAD_RANK);
        return bot;
    }

    /// <summary>Brings a player as far as somebody whom many follow closely, and further.</summary>
    private static void Fight(LocalServer.Player player, int further)
    {
        var other = player.Turn.Cast[45];
        player[new Section("lostCloister", "{}")]["highWave"] = Ranks.CountedOn(RankType.Reincarnation)!(other) + further;
        player[new Section("teamArenaScore", "1000")] = TeamArena.ScoreOf(other) + further;
        player[new Section("teamArenaWeek", "0")] = player.Now;
        foreach (var sum in (string[])["week", "season"])
            player[new Section("heroTrialSeason", "{}")][sum] = 3000 + further;
    }

    /// <summary>The place in the only letter about a board.</summary>
    private int Paid(Bot bot, string board) => AllPaid(bot, board).Single();

    private List<int> AllPaid(Bot bot, string board) =>
        [.. Letters(bot).Where(text => text.Contains($"\"{board}\""))
            .Select(text => int.Parse(text.Split("has you as number ")[1].Split('.')[0]))];

    private List<string> Letters(Bot bot) => server.Running.Read(
        player => player[new Section("letters", "[]")].Select(letter => letter["desc"].GetText()).ToList(), bot.PlayerId);
}
