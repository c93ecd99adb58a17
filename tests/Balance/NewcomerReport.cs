/*
 * Prints a table with a row for each chosen battle and a group of columns for each habit in
 * Players. Run sorts its numbers by size into levels and tries, then one RoadWalk goes through the
 * story and fights each chosen battle again and again by way of Try. Golden and Seconds are kept
 * by the walk and not returned, so they are added up right after the Try that they belong to.
 */
namespace Sixways.Balance;

/// <summary>How first tries end for players with different habits, battle by battle.</summary>
internal static class NewcomerReport
{
    private const int LeastLevel = 1000;

    /// <summary>
    /// The order is that of the columns, and the legend printed by Run explains the habits in the
    /// same order, so change both together.
    /// </summary>
    private static readonly (Casting Habit, string Name)[] Players =
    [
        (Casting.Nobody, "never"), (Casting.Careless, "random"), (Casting.NowAndThen, "at times"),
        (Casting.AtBlue, "blue"), (Casting.ForGold, "gold"),
        (Casting.ByHand, "hand"),
    ];

    /// <param name="words">Levels as 1101, a number of tries, and "unraised" for a player who spends nothing.</param>
    public static int Run(string[] words)
    {
        var numbers = words.Select(word => int.TryParse(word, out var number) ? number : 0).ToList();
        var levels = numbers.Where(number => number >= LeastLevel).ToList();
        if (levels.Count == 0)
        {
            Console.Error.WriteLine("Usage: scripts/balance newcomers LEVEL... [TRIES] [unraised]");
            return 2;
        }
        // The largest number below 1000 wins; a word that is no number counts as 0, which is
        // lifted to one try.
        var tries = Math.Max(1, numbers.Where(number => number < LeastLevel).Max());
        using var game = new TestGame().Enter();
        var walk = new RoadWalk(game, raises: !words.Contains("unraised"));
        Console.WriteLine($"The stars of {tries} fights each: cast never, at random, all who glow every 15 s, as soon as blue glows,");
        Console.WriteLine("only golden, by a good hand;");
        Console.WriteLine("behind them in how many the lord was hurt, the golden skills of a fight, and its seconds.\n");
        // A group is one digit for each fight plus 14 characters of figures and blanks, so 20
        // tries need 34.
        Console.WriteLine($"battle  {string.Concat(Players.Select(player => player.Name.PadRight(tries + 14)))}");
        // 1101 / 1000 gives road 1. Battles not asked for are dropped only after the walk has
        // yielded them, and the first one beyond the highest level ends the loop.
        foreach (var wave in walk.Battles(levels.Max() / LeastLevel).TakeWhile(wave => wave.ParentId <= levels.Max())
            .Where(wave => levels.Contains(wave.ParentId)))
        {
            Console.Write($"{wave.Key}  ");
            foreach (var (habit, _) in Players)
            {
                var (golden, hurt, seconds) = (0, 0, 0f);
                for (var fight = 1; fight <= tries; fight++)
                {
                    var left = walk.Try(wave, habit, fight: fight);
                    Console.Write(Program.StarsOf(left));
                    (golden, hurt, seconds) = (golden + walk.Golden, hurt + (left < 1 ? 1 : 0), seconds + walk.Seconds);
                }
                // Without the cast the division would drop the fraction: 7 golden skills in 2
                // fights are 3.5.
                Console.Write($" {hurt,2} {(float)golden / tries,4:0.0} {seconds / tries,3:0}  ");
            }
            Console.WriteLine();
        }
        return 0;
    }
}
