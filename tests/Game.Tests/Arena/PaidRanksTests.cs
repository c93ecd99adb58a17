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
        var bot = server.NewPlayer();
        bot.Console("grow 30");
        bot.Console($"clock {TestServer.Noon + MinuteBeforeMonday}");
        bot.Do(HERO_TRIAL_LOAD_RANK);
        server.Running.Change(Fight, bot.PlayerId);
        var shown = bot.Do(command, new() { ["rankType"] = RankType.TeamArenaRank, ["page"] = 1, ["pageNum"] = 50 }).Notified(told).Single().GetInt(rank);
        bot.Console("wait 120");
        var letters = server.Running.Read(player => player[new Section("letters", "[]")].Select(letter => letter["desc"].GetText()).ToList(), bot.PlayerId);
        Assert.Contains($"has you as number {shown}.", letters.Single(letter => letter.Contains($"\"{board}\"")));

        // Just as far as somebody whom many follow closely.
        static void Fight(LocalServer.Player player)
        {
            var other = player.Turn.Cast[45];
            player[new Section("lostCloister", "{}")]["highWave"] = Ranks.CountedOn(RankType.Reincarnation)!(other);
            player[new Section("teamArenaScore", "1000")] = TeamArena.ScoreOf(other);
            player[new Section("teamArenaWeek", "0")] = player.Now - Days.Day;
            foreach (var sum in (string[])["week", "season"])
                player[new Section("heroTrialSeason", "{}")][sum] = 3000;
        }
    }
}
