/*
 * Checks that the goals set for a player's power fit the power that recorded players have on
 * certain days. PowerOf rebuilds such a player on a test server and returns the power reckoned
 * there; the tests hold it against the shipped tables. Changing either the tables or the recorded
 * players can therefore make them fail.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Welfare;

/// <summary>What waits for a player's power keeps pace with it: some of it comes soon, and there is more to come for months.</summary>
public sealed class PowerGoalTests : IDisposable
{
    private const int PowerCounter = 5;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("halfhour", 10, 90)]
    [InlineData("keen", 10, 60)]
    public void WishesAndAchievementsLastForMonths(string who, int early, int late)
    {
        var tables = PackagedTables.Shipped;
        List<long>[] ladders =
        [
            [.. tables.Load<GameConfigDesire>().Root.Select(wish => (long)wish.Value)],
            [.. tables.Load<GameConfigAchieveTask>().Root.Where(goal => goal.TaskId == PowerCounter).Select(goal => (long)goal.Target)],
        ];
        var (first, last) = (PowerOf(who, early), PowerOf(who, late));

        Assert.All(ladders, ladder =>
        {
            // On the early day at least one rung is reached but no more than half; on the late day
            // more than half, but not all. For 20 rungs that means 1 to 10, and then 11 to 19.
            Assert.InRange(ladder.Count(power => power <= first), 1, ladder.Count / 2);
            Assert.InRange(ladder.Count(power => power <= last), ladder.Count / 2 + 1, ladder.Count - 1);
        });
    }

    [Fact]
    public void TheFirstWeeksPowerIsReachedInItsLastDays()
    {
        var goal = PackagedTables.Shipped.Load<GameConfigAchieveWeek>().Root.Single(goal => goal.TaskId == PowerCounter);

        Assert.InRange(goal.Value, PowerOf("halfhour", 5), PowerOf("halfhour", 7));
    }

    [Fact]
    public void AGuildCanAskForAsMuchPowerAsItsPlayersHave() =>
        Assert.True(PackagedTables.Shipped.Settings.societySwordLimit[1] > PowerOf("keen", 120));

    /// <summary>
    /// Looks up the recorded day, grows a new player to its level and puts the record in its place.
    /// First throws if there is no such row.
    /// </summary>
    private long PowerOf(string who, int day)
    {
        var age = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == who && player.Day == day);
        var bot = server.NewPlayer($"{who} {day}");
        bot.Console($"grow {age.Level}");
        return server.Running.Read(
            player =>
            {
                age.Take(player);
                // Heroes that the record does not name would add to the power, so they go before
                // it is reckoned.
                player[Roster.Heroes].RemoveAll(hero => age.Heroes.All(own => own.Id != hero.GetInt("heroId")));
                Profile.ReckonPower(player);
                return player[Profile.Power].GetLong();
            },
            bot.PlayerId);
    }
}
