/*
 * Sets each hero's damage against its power and marks those far out of proportion.
 * HeroWorth.Measure supplies the figures; Run picks its day and rounds, sorts by damage for power
 * and prints. Marks do not change the return value, which stays 0.
 */
using System.Globalization;

namespace Sixways.Balance;

/// <summary>Tells whether every hero is worth the power that is shown.</summary>
internal static class HeroReport
{
    private const int UsualDay = 30, UsualRounds = 24;
    private const double MostOfPower = 1.8, LeastOfPower = 0.5, Help = 0.05;

    public static int Run(string[] words)
    {
        var numbers = words.Select(word => int.Parse(word, CultureInfo.InvariantCulture)).ToList();
        TestBattle.LoadTables();
        using var game = new TestGame().Enter();
        // A missing word reads as 0 and so gets the usual value, as a negative one does.
        var heroes = HeroWorth.Measure(
            game, numbers.ElementAtOrDefault(0) is var day and > 0 ? day : UsualDay,
            numbers.ElementAtOrDefault(1) is var rounds and > 0 ? rounds : UsualRounds);
        Console.WriteLine("In %: power, damage automatically and by greatest skills, strays felled beyond the average, damage for power.");
        foreach (var worth in heroes.OrderByDescending(worth => worth.OfPower))
        {
            var row = worth.Hero.config;
            // Felling strays excuses little damage: at 0.4 for its power, a hero with 0.02 felled
            // is marked, one with 0.08 is not.
            var mark = worth.OfPower > MostOfPower ? "far more than shown"
                : worth.OfPower < LeastOfPower && worth.Felled < Help ? "far less than shown" : "";
            Console.WriteLine($"{row.Id} {LanguageTool.GetText(row.Name),-10}{row.Quality,-4}{row.Type,-9}{100 * worth.Power,5:0}"
                + $"{100 * worth.Automatic,6:0}{100 * worth.ByHand,5:0}{100 * worth.Felled,6:0}{100 * worth.OfPower,6:0} {mark}");
        }
        return 0;
    }
}
