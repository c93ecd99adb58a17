/*
 * Lets a seeded Wanderer loose on the score match and the summit screen, beginning at a season
 * step that depends on the seed.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Summit;

public sealed class RestlessClimberTests
{
    private const int UsualSteps = 200, LongSteps = 3000, Steps = 9;

    public static TheoryData<int> Players => [.. Enumerable.Range(301, Math.Max(WandererTests.Asked, 2))];

    /// <summary>Each of them comes at another step of the season, and hours pass.</summary>
    [Theory]
    [MemberData(nameof(Players))]
    public void NothingOnTheSummitIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.ScoreArena, (int)WndType.PeakGame);
        wanderer.Console("score 2100");
        wanderer.Console("give 10069 5000");
        // Seed 301 gives 1 + 301 % 9 = 5 and seed 302 gives 6.
        wanderer.Console($"summit {1 + seed % Steps}");
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
