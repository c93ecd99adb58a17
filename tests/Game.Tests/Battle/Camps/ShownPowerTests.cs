using Sixways.LocalServer;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>The power that is shown is the power that fights.</summary>
public sealed class ShownPowerTests : IDisposable
{
    private const int Fights = 60, FewestWon = 7, Halvings = 9;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Somebody who has chosen nobody comes with the strongest heroes. Where they stood by their power alone, and walls whose power
    /// promised more than they struck were among them, such a team lost 39 of 40 fights.
    /// </summary>
    [Theory]
    [InlineData("keen", 22), InlineData("keen", 60), InlineData("halfhour", 30), InlineData("payer", 22)]
    public void TheStrongestHeroesHoldTheirOwnAgainstAsMuchPower(string who, int day)
    {
        var age = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == who && player.Day == day);
        var bot = server.NewPlayer();
        bot.Console($"grow {age.Level}");
        server.Running.Change(age.Take, bot.PlayerId);

        var won = server.Running.Read(
            player =>
            {
                var own = CampTeams.Of(player, PvpPlayId.Arena)[0];
                return Enumerable.Range(1, Fights).Select(seed => AsPowerful(player.Turn, seed, own.GetLong("battleSword"))).Count(rival =>
                    CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, PvpPlayId.Arena, [own], [rival])).IsAttackWin);
            },
            bot.PlayerId);

        Assert.True(won >= FewestWon, $"{won} of {Fights}");
    }

    private static JsonValue AsPowerful(Turn turn, int seed, long power)
    {
        var (low, high) = (0d, Age.LastDay);
        for (var halving = 0; halving < Halvings; halving++)
        {
            var middle = (low + high) / 2;
            (low, high) = Opponents.Make(turn, seed, new(middle, 1)).GetLong("battleSword") <= power ? (middle, high) : (low, middle);
        }
        return Opponents.Make(turn, seed, new(low, 1));
    }
}
