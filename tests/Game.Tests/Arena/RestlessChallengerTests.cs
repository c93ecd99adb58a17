/*
 * Sends a seeded Wanderer through the KingdomWar and Rank windows, once per seed from 201 up;
 * WandererTests.Asked sets how many seeds run, and any positive value lengthens each walk to 3000
 * steps.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Arena;

public sealed class RestlessChallengerTests
{
    private const int UsualSteps = 200, LongSteps = 3000;

    public static TheoryData<int> Players => [.. Enumerable.Range(201, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingInTheArenaAndItsRankingsIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.KingdomWar, (int)WndType.Rank);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
