/*
 * Lets a seeded wanderer loose on the summoning, calling and fragment exchange windows, in short
 * runs unless longer ones are asked for.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Hero;

public sealed class RestlessCallerTests
{
    private const int UsualSteps = 250, LongSteps = 3000;

    /// <summary>
    /// At least one seed remains: Asked 0 gives 301 alone, Asked 4 gives 301 to 304.
    /// </summary>
    public static TheoryData<int> Players => [.. Enumerable.Range(301, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingAtTheAltarsIsBroken(int seed)
    {
        using var wanderer = new Wanderer(
            seed, advanced: true, (int)WndType.SummonAltar, (int)WndType.EquipCall, (int)WndType.ArtifactCall, (int)WndType.HeroFragmentExchange);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
