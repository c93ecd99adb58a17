namespace Sixways.Game.Tests.Story.Road;

public sealed class LedForwardTests : IDisposable
{
    private const int MostSteps = 120, BehindFenna = 110501, FennaHasMoved = 442;

    private readonly TestGame game = new() { HasGuides = true };

    public void Dispose() => game.Dispose();

    /// <summary>Nobody is sent back to where he comes from, and from a reward the way leads on to the next battle.</summary>
    [Fact]
    public void WhoeverFollowsTheGoldenButtonsGoesInNoCircle()
    {
        game.Enter();
        var nell = new Follower(game);

        for (var steps = 0; !StoryManager.Instance.IsPassId(BehindFenna); steps++)
        {
            Assert.True(steps < MostSteps, string.Join('\n', nell.Way));
            nell.Step();
        }

        Assert.Contains(nell.Way, static step => step == "town: Adventure");
        Assert.Contains(FennaHasMoved, nell.Guides.Heard);
        Assert.DoesNotContain(nell.Way, static step => step is "map: home" or "chooser: back");
    }
}
