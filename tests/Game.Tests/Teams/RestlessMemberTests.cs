/*
 * Lets a Wanderer with a fixed seed loose on the team chapters and the team arena, with more seeds
 * and longer walks when WandererTests.Asked is set.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Teams;

public sealed class RestlessMemberTests
{
    private const int UsualSteps = 250, LongSteps = 3000;

    /// <summary>
    /// With Asked at 0 only seed 101 runs, and with 5 the seeds are 101 to 105.
    /// </summary>
    public static TheoryData<int> Players => [.. Enumerable.Range(101, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingInATeamIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.TeamCopy, (int)WndType.TeamArena);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
