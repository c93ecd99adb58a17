using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Guild;

public sealed class RestlessMemberTests
{
    private const int UsualSteps = 250, LongSteps = 3000;

    public static TheoryData<int> Players => [.. Enumerable.Range(201, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingInAGuildIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.Guild, (int)WndType.SocietyStory);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
