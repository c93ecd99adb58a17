using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Bosses;

/// <summary>RESTLESS=12 lets twelve players press everything on the bosses' screens for long, at all hours.</summary>
public sealed class BossWandererTests
{
    private const int UsualSteps = 200, LongSteps = 2000;

    public static TheoryData<int> Players => [.. Enumerable.Range(1, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingThatCanBePressedIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.WorldBoss, (int)WndType.WildBossList);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
