/*
 * Sends a seeded wanderer into one of the two hunts, on a day when it runs, and lets it wander for
 * a fixed number of steps, more of them when players are asked for.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Events.Hunts;

/// <summary>Odd players go on the Treasure Hunt, even ones on the Soul Hunt.</summary>
public sealed class RestlessHunterTests
{
    private const int UsualSteps = 200, LongSteps = 3000;

    /// <summary>
    /// Never fewer than two, so 401 and 402 cover both hunts.
    /// </summary>
    public static TheoryData<int> Players => [.. Enumerable.Range(401, Math.Max(WandererTests.Asked, 2))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingInTheHuntsIsBroken(int seed)
    {
        var (function, day) = seed % 2 == 1 ? (WndType.HuntTreasure, 16) : (WndType.HuntTreasure2, 30);
        using var wanderer = new Wanderer(seed, advanced: true, (int)function);
        wanderer.Console($"day {day}");
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
