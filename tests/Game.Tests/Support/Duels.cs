/*
 * Pits a player against rivals of comparable power in five modes, and sets each outcome beside the
 * odds that the two powers give. Of gathers his team and the rivals for a mode; its local Fight
 * drops unequal pairs, writes the battle documents and has Compute fight them in parallel. The
 * results keep the order of modes and rivals. The player handed in loses his saved line-ups.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Support;

/// <summary>A computed fight between camps, and what the powers that are shown had promised.</summary>
/// <param name="Ratio">The others' power against the player's.</param>
public sealed record Duel(int Play, double Ratio, Odds Odds, bool IsWon);

/// <summary>Duels of a player with everybody of about his power whom the modes have.</summary>
public static class Duels
{
    private const int FightsWithEach = 4, RanksApart = 10;
    private const double LeastMet = .3, MostMet = 1.3;

    /// <summary>Without line-ups of his own, so with the strongest.</summary>
    public static List<Duel> Of(LocalServer.Player own)
    {
        own[Formations.Saved] = JsonValue.Array();
        var (turn, tables) = (own.Turn, own.Tables);
        // Whole-number division drops the rest: 45 lords would give the ranks 10, 20, 30 and 40.
        var ranks = Enumerable.Range(1, Ladder.Lords / RanksApart).Select(step => step * RanksApart).ToList();
        return
        [
            .. Fight(PvpPlayId.Arena, CampTeams.Of(own, PvpPlayId.Arena), ranks.Select(rank => Alone(Opponents.OnLadder(turn, rank)))),
            .. Fight(PvpPlayId.MagicTower, CampTeams.Of(own, PvpPlayId.MagicTower),
                tables.Load<GameConfigMagicTower>().Root.Select(row => Alone(MagicTower.HostOf(own, row)))),
            .. Fight(PvpPlayId.CampTrial, CampTeams.Of(own, PvpPlayId.CampTrial),
                tables.Load<GameConfigTimeTempleWave>().Root.Select(wave => Alone(CampTrials.EnemyOf(own, wave)))),
            .. own[Roster.Heroes].Select(hero => hero.GetInt("heroId")).ToList().SelectMany(hero => Fight(
                PvpPlayId.Mirror, [MirrorTrial.Helped(own, hero)],
                tables.Load<GameConfigMirrorTrial>().Root.Select(row => Alone(MirrorTrial.ReflectionOf(own, hero, row.Mission))))),
            .. Fight(PvpPlayId.PeakGame, SummitTeams.Of(turn, own.Id), ranks.Select(rank => SummitTeams.Of(turn, Opponents.IdAt(rank)))),
        ];

        // Both bounds are open: 300 against 1000 is left out, 400 is fought four times. A team
        // with no power gives infinity or NaN, which fails the test. ToList finishes the documents
        // one after another before the parallel part begins.
        List<Duel> Fight(int play, List<JsonValue> team, IEnumerable<List<JsonValue>> rivals) =>
        [
            .. rivals.Where(rival => (double)PowerOf(rival) / PowerOf(team) is > LeastMet and < MostMet)
                .SelectMany(rival => Enumerable.Repeat(rival, FightsWithEach))
                .Select(rival => CampBattles.Document(turn, play, Copy(team), Copy(rival))).ToList()
                .AsParallel().AsOrdered().Select(document => Compute(tables, document)),
        ];

        static List<JsonValue> Alone(JsonValue team) => [team];

        // One rival goes into four documents, so without deep copies they would share the same
        // nodes.
        static IEnumerable<JsonValue> Copy(List<JsonValue> teams) => teams.Select(team => team.DeepCopy());
    }

    private static Duel Compute(PackagedTables tables, JsonValue document)
    {
        // The player attacks: a rival of 1500 against his 2000 gives a Ratio of .75.
        var (play, own, power) = (document.GetInt("id"), Side("attack"), Side("defend"));
        return new(play, (double)power / own, LineUps.OddsOf(play, power, own), CampBattles.Compute(tables, document).IsAttackWin);

        long Side(string camp) => PowerOf(document[camp]["playerList"]);
    }

    private static long PowerOf(IEnumerable<JsonValue> teams) => teams.Sum(team => team.GetLong("battleSword"));
}
