/*
 * Compares a captain with helpers to the same captain alone: PrintChapter fights each chapter of a
 * difficulty several times per line-up and prints the share of victories, while TeamOf builds the
 * joint team anew for every fight.
 */
using Sixways.LocalServer;

namespace Sixways.Balance;

// Team chapters: how often a captain wins them with the helpers who come to him, and alone.
internal sealed partial class ModeReport
{
    private const int FightsTried = 20, Helpers = 2, HeroesOfEach = 3, HeroesAlone = 6;

    private static readonly int[] ChapterSlots = [0, 5, 10, 1, 6, 11, 7, 2, 12];

    private void PrintChapter(int difficulty, DayPlayer player) => game.Change(own =>
    {
        var chapters = own.Tables.Load<GameConfigTeamChapter>().Root.Where(row => row.Difficulty == difficulty).ToList();
        // The first row's level speaks for the whole difficulty; a player below it gets no line at
        // all.
        if (chapters[0].OpenLevel > player.Level)
            return;
        Console.Write($"difficulty {difficulty} day {player.Day,3} level {player.Level,2}:");
        foreach (var (helpers, heroes) in new[] { (Helpers, HeroesOfEach), (0, HeroesAlone) })
        {
            foreach (var row in chapters)
            {
                var won = Enumerable.Range(0, FightsTried).Count(_ => CampBattles.Compute(own.Tables, CampBattles.Document(
                    own.Turn, PvpPlayId.TeamStory, [TeamOf(own, helpers, heroes)], [TeamFights.Leader(own.Turn, row)])).IsAttackWin);
                Console.Write($"{100 * won / FightsTried,5}%");
            }
            Console.Write(helpers > 0 ? "   alone" : "\n");
        }
    });

    private static JsonValue TeamOf(LocalServer.Player captain, int mates, int heroesOfEach)
    {
        // The helpers are those of the cast whose power is nearest to the captain's, whether above
        // or below.
        var helpers = captain.Turn.Cast.OrderBy(mate =>
            Math.Abs(mate[Profile.Power].GetLong() - captain[Profile.Power].GetLong())).Take(mates);
        // The captain comes first, and each member fills the next run of ChapterSlots with his
        // strongest heroes. With three each, the third hero of the first helper gets entry 1 * 3 +
        // 2 = 5, which is slot 11. Members times heroes must not exceed the nine entries.
        return TeamFights.Together([.. helpers.Prepend(captain).Select((member, order) => CampTeams.Of(member, member[Roster.Heroes]
            .OrderByDescending(hero => hero.GetLong("battleSword")).Take(heroesOfEach)
            .Select((hero, place) =>
                KeyValuePair.Create(ChapterSlots[order * heroesOfEach + place], hero.GetInt("heroId")))))], captain: 0);
    }
}
