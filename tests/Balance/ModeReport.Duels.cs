using System.Globalization;

namespace Sixways.Balance;

// How often camps win, by the others' power against the player's: what the game may recommend, see LineUps.OddsOf.
internal sealed partial class ModeReport
{
    private const double Band = .05;

    private void PrintDuels(DayPlayer player) => game.Change(own =>
    {
        Console.WriteLine($"day {player.Day,3} level {player.Level,2}");
        foreach (var duels in Duels.Of(own).GroupBy(duel => duel.Play))
        {
            Console.Write($"{LanguageTool.GetText($"pvp_{duels.Key}"),-12}");
            foreach (var band in duels.GroupBy(duel => Math.Floor(duel.Ratio / Band)).OrderBy(band => band.Key))
            {
                Console.Write(string.Create(CultureInfo.InvariantCulture,
                    $"  {band.Key * Band:0.00}:{band.Average(duel => duel.IsWon ? 100 : 0),3:0}% of {band.Count(),-3}"));
            }
            Console.WriteLine();
        }
    });
}
