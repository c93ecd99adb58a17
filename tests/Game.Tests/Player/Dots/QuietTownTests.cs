namespace Sixways.Game.Tests.Player.Dots;

/// <summary>
/// Whoever does all that the town's dots ask for finds none left, pays no diamond for it, and is not called back over his tea.
/// </summary>
public sealed class QuietTownTests : IDisposable
{
    private const int MinutesOfTea = 10;

    private readonly TestGame game = new(server: options => options with { Time = new PassingClock() });

    public void Dispose() => game.Dispose();

    [Fact]
    public void ATownFallsSilentOnTheFirstEvening() => MakeQuiet(Regular.OfDay);

    [Fact]
    public void ATownFallsSilentInTheFirstWeek() => MakeQuiet(Regular.OfWeek);

    [Fact]
    public void ATownFallsSilentAfterAMonth() => MakeQuiet(Regular.OfMonth);

    private void MakeQuiet(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        var follower = new DotFollower(game);
        Assert.True(follower.LookAtTown().Count > 10, "There is nothing to do.");

        follower.Follow();
        // Those whom he has sent out on errands may come home just as he is done.
        if (follower.LookAtTown() is ["pubBtn"])
            follower.Follow();

        var way = string.Join('\n', follower.Way);
        Assert.True(follower.LookAtTown() is [], $"Still lit: {string.Join(", ", follower.LookAtTown())}. The way:\n{way}");
        Assert.True(follower.DiamondsSpent == 0, $"The dots have asked for diamonds:\n{way}");

        game.Console($"wait {MinutesOfTea * 60}");
        game.Ask(NetProtocol.HEART);
        // The next ones may be home, and somebody may have taken his place in the arena.
        string[] news = ArenaManager.Instance.HasFallen ? ["pubBtn", "trialLandBtn"] : ["pubBtn"];
        Assert.Equal([], follower.LookAtTown().Except(news));
    }
}
