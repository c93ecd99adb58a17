/*
 * Measures the waiting in a fight by hanging a callback on every frame of one battle by hand,
 * adding up the clock's steps from the first frame after the start, and printing the sums in the
 * order of PaceColumns.
 */
using System.Globalization;

namespace Sixways.Balance;

// How much of a fight is waiting.
internal sealed partial class ModeReport
{
    private const string PaceColumns =
        "the lord's health in %, how long the fight lasts by the clock at its usual speed, when the first stray is in somebody's reach, "
        + "and for how long nobody is after that: at most at a time, and in all";

    private bool showsPace;

    private void PrintPace(string title, BattlePlan plan, IReadOnlyList<int> team, int seed)
    {
        var (first, now, since, longest, idle) = (0d, 0d, 0d, 0d, 0d);
        double? began = null;
        fights.EachFrame = () =>
        {
            if (!BattleManager.Instance.GameStart())
                return;
            began ??= Clock.Real;
            var step = Clock.Real - began.Value - now;
            now += step;
            // Time before the first stray in reach is not idle. If one is near from 4 s on, but
            // none from 10 to 12 and from 20 to 25, first is 4, longest 5 and idle 7.
            if (BattleManager.Instance.agentManager.IsAnyoneNear(way: 0))
                (first, since) = (first == 0 ? now : first, 0);
            else if (first > 0)
                (idle, since) = (idle + step, since + step);
            longest = Math.Max(longest, since);
        };
        var outcome = fights.Fight(plan, team, Casting.ByHand, seed, keepsForBoss: false);
        fights.EachFrame = null;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{title} {100 * outcome.Lord,4:0} {now,6:0.0} s {first,5:0.0} {longest,5:0.0} {idle,5:0.0}"));
    }
}
