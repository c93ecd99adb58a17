/*
 * Checks what the server does for a battle between camps, with a bot in place of the client. A
 * console command makes the server send a battle document, which the tests compute themselves or
 * read for its line-up. Others work on the server's state directly through Running.Change and look
 * at the opponents it makes up, their order on the ladder and their strength.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>The server's side of a battle between camps: who stands in it, how it ends, and what a report may change.</summary>
public sealed class CampServerTests : IDisposable
{
    private const int Arena = 10110101;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public CampServerTests() => bot = server.NewPlayer();

    public void Dispose() => server.Dispose();

    [Fact]
    public void ABattleEndsAsTheClientComputesItAndIsReportedOnce()
    {
        bot.Console("grow 40");
        var document = bot.Console($"camp {Arena} 300").Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();

        // Computes the battle from the document as a client would, for the report needs the
        // outcome and the check value that come from it.
        var tables = new PvpTables(PackagedTables.Shipped);
        var battle = new PvpBattleManager(new(document, id => tables.Plays.GetValueOrDefault(id)), tables, PvpField.Of("scheduler_1"));
        battle.OnStart();
        var isWin = battle.IsWonBy(bot.PlayerId, guildId: "");
        // The first report claims the opposite outcome but carries the right check values, so it
        // must be refused. The corrected one is accepted, which shows that a refusal does not use
        // up the battle, and the same report sent again is refused.
        var report = new JsonValue
        {
            ["battleId"] = document["battleId"], ["isWin"] = isWin ? 0 : 1, ["flag"] = battle.Check,
            ["checkWin"] = PvpBattleManager.CheckWin(battle.Check, isWin),
        };

        Assert.NotEqual(0, bot.Send(NetProtocol.ON_SUBMIT_BATTLE_RESULT, report).GetInt("sc"));
        report["isWin"] = isWin ? 1 : 0;
        var verdict = bot.Do(NetProtocol.ON_SUBMIT_BATTLE_RESULT, report).Notified(NetCall.ON_LOAD_PVP_BATTLE_RESULT).Single();
        Assert.Equal(isWin ? 1 : 0, verdict.GetInt("isWin"));
        Assert.NotEqual(0, bot.Send(NetProtocol.ON_SUBMIT_BATTLE_RESULT, report).GetInt("sc"));
    }

    [Fact]
    public void ASavedLineUpFightsWhereItStandsAndOnOneRoadWithoutLords()
    {
        bot.Console("grow 40");
        var heroes = bot.Reload()["heroInfo"].Select(hero => hero.GetInt("heroId")).Take(2).ToList();
        // The place in the array is the slot: the first hero stands at 1, the second at 10.
        bot.Do(NetProtocol.TEAM_EMBATTLE_SAVE, new()
        {
            ["playId"] = Arena, ["camp"] = false, ["formation"] = JsonValue.Array([0, heroes[0], 0, 0, 0, 0, 0, 0, 0, 0, heroes[1]]),
            ["hideIndex"] = -1,
        });

        Assert.Equal([(heroes[0], 1), (heroes[1], 10)], Seats(Arena));
        // In this play the saved places do not count: five heroes stand in the slots from 5 to 9,
        // which are one road.
        Assert.Equal([5, 6, 7, 8, 9], Seats(PvpPlayId.SocietyWar).Select(hero => hero.Slot));

        IEnumerable<(int Hero, int Slot)> Seats(int play) =>
            bot.Console($"camp {play} 300").Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single()["attack"]["playerList"][0]["teamHeros"]
                .Select(hero => (hero.GetInt("heroId"), hero.GetInt("index")));
    }

    [Fact]
    public void TheLadderHasTheSameLordsEveryTimeTheStrongerTheHigher() => server.Running.Change(player =>
    {
        var lords = new[] { 1, 300, 4000 }.Select(rank => Opponents.OnLadder(player.Turn, rank)).ToList();

        Assert.Equal(People.All[^1].Name, lords[0]["name"].GetText());
        Assert.Equal(lords.OrderByDescending(lord => lord.GetLong("battleSword")), lords);
        // Made a second time for the same rank, the opponent must be equal in everything, not only
        // in power.
        Assert.Equal(lords[1], Opponents.OnLadder(player.Turn, 300));
    }, bot.PlayerId);

    [Fact]
    public void PowerFindsItsPlaceOnTheLadder() => server.Running.Change(player =>
    {
        foreach (var power in new long[] { 15_000, 30_000, 50_000 })
        {
            // Goes from power to rank and back to the power of whoever holds it: for 15000 he must
            // have between 9000 and 21000.
            var holder = Opponents.OnLadder(player.Turn, Opponents.PlaceOfPower(player.Turn, power)).GetLong("battleSword");
            Assert.InRange(holder, power * 0.6, power * 1.4);
        }
    }, bot.PlayerId);

    [Theory]
    [InlineData(PvpPlayId.TeamArena3V3), InlineData(PvpPlayId.TeamArena5V5)]
    public void ARivalOfTheTeamArenaIsAsManyAndAsMighty(int play) => server.Running.Change(player =>
    {
        const int fights = 60;
        var won = Enumerable.Range(1, fights).Count(seed =>
        {
            var team = Opponents.Make(player.Turn, seed, new(1 + seed % 30, 1));
            // One hero is taken away, so that the rival has to match a team that is not full.
            team["teamHeros"].RemoveAt(5);
            // Rivals use the seeds from 61 to 120, so none shares a seed with the teams from 1 to
            // 60.
            var document = CampBattles.Document(player.Turn, play, [team], [Opponents.Like(player.Turn, seed + fights, team)]);
            Assert.Equal(document["attack"]["playerList"][0]["teamHeros"].GetLength(),
                document["defend"]["playerList"][0]["teamHeros"].GetLength());
            return CampBattles.Compute(player.Tables, document).IsAttackWin;
        });
        // An even match is meant loosely: between 15 and 45 of the 60 fights may be won.
        Assert.InRange(won, fights / 4, fights * 3 / 4);
    }, bot.PlayerId);
}
