/*
 * Sends a Wanderer through the windows of the guild and of its war, with a seed for each case. For
 * the war, After first brings the player into a guild and opens the war, and only then does the
 * walk begin.
 */
using Sixways.Game.Tests.Restless;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Guild;

public sealed class RestlessMemberTests
{
    private const int UsualSteps = 250, LongSteps = 3000;

    /// <summary>
    /// With nothing asked there is still one player, 201. With 5 they are 201 to 205, and each
    /// takes 3000 steps, not 250.
    /// </summary>
    public static TheoryData<int> Players => [.. Enumerable.Range(201, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingInAGuildIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.Guild, (int)WndType.SocietyStory);
        wanderer.Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingInAWarIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.SocietyWar, (int)WndType.SocietyHouse);
        wanderer.After(game =>
        {
            game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
            game.Console("war");
        }).Wander(WandererTests.Asked > 0 ? LongSteps : UsualSteps);
    }
}
