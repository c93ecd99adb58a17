/*
 * Lets a Wanderer roam by chance, from a given seed, through the functions that deal in gifts, to
 * see that nothing there breaks.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Welfare;

public sealed class RestlessGuestTests
{
    private const int UsualSteps = 250, LongSteps = 3000;

    /// <summary>
    /// Without any players asked for there is still one, with seed 2501, who takes 250 steps; those
    /// asked for take 3000 each.
    /// </summary>
    public static TheoryData<int> Players => [.. Enumerable.Range(2501, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingAmongTheGiftsIsBroken(int seed)
    {
        using var wanderer = new Wanderer(
            seed, advanced: true, (int)WndType.Welfare, (int)WndType.WarToken, (int)WndType.SevenAchieve, (int)WndType.SevenDayRank,
            (int)WndType.GrowFeast, (int)WndType.Desire);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
