/*
 * Prints one row for a boss battle by letting BossMoment play the same plan under three ways of
 * casting and writing the four measures of each behind a bar, in the order that BossColumns
 * explains.
 */
using System.Globalization;

namespace Sixways.Balance;

// What players see of the story's bosses.
internal sealed partial class ModeReport
{
    private const string BossColumns =
        "automatic, cast as soon as blue glows, by hand: the lord's health in %; how long the boss lived; who fell behind it, and how long "
        + "that took";

    private void PrintBoss(int key, BattlePlan plan, DayPlayer player, List<int> team, List<int> wise)
    {
        Console.Write($"{key} day {player.Day,3} ");
        foreach (var casting in (Casting[])[Casting.Automatic, Casting.AtBlue, Casting.ByHand])
        {
            // Only the column by hand is played with the wise heroes; the other two share the
            // plain team, so the last column differs in its heroes as well as in its casting.
            var seen = BossMoment.Of(fights, plan, casting == Casting.ByHand ? wise : team, casting, key);
            Console.Write(string.Create(CultureInfo.InvariantCulture, $" | {100 * seen.Lord,3:0} {seen.Lived,4:0.0} s"));
            Console.Write(string.Create(CultureInfo.InvariantCulture, $", {seen.Followers,2} {seen.Rest,4:0.0} s"));
        }
        Console.WriteLine();
    }
}
