namespace Sixways.Game.Tests.Restless;

/// <summary>RESTLESS=20 lets twenty players wander for long. Every third is new, and the guides speak to him.</summary>
public sealed class WandererTests
{
    private const int UsualPlayers = 3, UsualSteps = 300, LongSteps = 3000;

    public static readonly int Asked = int.TryParse(Environment.GetEnvironmentVariable("RESTLESS"), out var count) ? count : 0;

    public static TheoryData<int> Players => [.. Enumerable.Range(1, Math.Max(Asked, UsualPlayers))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingThatCanBePressedIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: seed % 3 != 0);
        wanderer.Wander(Asked > 0 ? LongSteps : UsualSteps);
    }

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingIsBrokenForThosePlayersWhoOwnNothing(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true).Penniless();
        wanderer.Wander(UsualSteps);
    }
}
