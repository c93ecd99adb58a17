using Sixways.LocalServer;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>The power that is shown is the power that fights.</summary>
public sealed class ShownPowerTests : IDisposable
{
    private const int Fights = 60, FewestWon = 7, Halvings = 9, TowerStoreys = 6, TowerFights = 20;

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
        var id = Grown(who, day);

        var won = server.Running.Read(
            player =>
            {
                var own = CampTeams.Of(player, PvpPlayId.Arena)[0];
                return Enumerable.Range(1, Fights).Select(seed => AsPowerful(player.Turn, seed, own.GetLong("battleSword"))).Count(rival =>
                    CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, PvpPlayId.Arena, [own], [rival])).IsAttackWin);
            },
            id);

        Assert.True(won >= FewestWon, $"{won} of {Fights}");
    }

    /// <summary>
    /// On each difficulty of the magic tower. A player of thirty days, who had more power than the hosts of a storey, once lost all fights.
    /// </summary>
    /// <param name="storey">The one that such a player reaches.</param>
    [Theory]
    [InlineData("halfhour", 7, 7), InlineData("halfhour", 30, 22), InlineData("halfhour", 60, 37)]
    [InlineData("keen", 7, 9), InlineData("keen", 30, 26), InlineData("keen", 60, 42)]
    public void WhoeverHasMorePowerThanTheHostsOfTheTowerMostlyWins(string who, int day, int storey)
    {
        var id = Grown(who, day);

        var (stronger, weaker) = server.Running.Read(player => (Won(player, storey, 1.1), Won(player, storey, .8)), id);

        Assert.True(stronger > .5 && weaker < .4, $"A tenth stronger: {stronger:0%}. A fifth weaker: {weaker:0%}.");
    }

    private string Grown(string who, int day)
    {
        var age = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == who && player.Day == day);
        var bot = server.NewPlayer();
        bot.Console($"grow {age.Level}");
        server.Running.Change(age.Take, bot.PlayerId);
        return bot.PlayerId;
    }

    /// <summary>The share of victories on the last storeys, with so many times the power of the hosts.</summary>
    private static double Won(LocalServer.Player player, int storey, double ratio)
    {
        var fights = from row in player.Tables.Load<GameConfigMagicTower>().Root
                     where row.Storey > storey - TowerStoreys && row.Storey <= storey && row.Level == 1 + row.Storey % 3
                     from seed in Enumerable.Range(1, TowerFights)
                     select IsWon(row, seed);
        return fights.Average(isWon => isWon ? 1 : 0);

        bool IsWon(MagicTowerEntity row, int seed)
        {
            var (own, host) = (CampTeams.Of(player, PvpPlayId.MagicTower)[0], MagicTower.HostOf(player, row));
            CampTeams.Strengthen(own, ratio * host.GetDouble("battleSword") / own.GetDouble("battleSword"));
            var document = CampBattles.Document(player.Turn, PvpPlayId.MagicTower, [own], [host]);
            document["battleSeed"] = seed * 7919L;
            return CampBattles.Compute(player.Tables, document).IsAttackWin;
        }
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
