/*
 * Lets a Wanderer with a fixed seed loose on the tavern and the mines, with more seeds and longer
 * walks when WandererTests.Asked is set.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Tavern;

public sealed class RestlessGuestTests
{
    private const int UsualSteps = 200, LongSteps = 3000;

    /// <summary>
    /// With Asked at 0 only seed 301 runs, and with 5 the seeds are 301 to 305.
    /// </summary>
    public static TheoryData<int> Players => [.. Enumerable.Range(301, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingInTheTavernAndTheMinesIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.Pub, (int)WndType.Mine);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
