namespace Sixways.Game.Tests.Support;

/// <summary>
/// Lets the server's clock go as the game's does, and on when the game is opened again:
/// <c>new TestGame(server: options => options with { Time = new PassingClock() })</c>.
/// </summary>
public sealed class PassingClock : TimeProvider
{
    private readonly Lock gate = new();
    private double formerGames, latest;

    public override DateTimeOffset GetUtcNow()
    {
        lock (gate)
        {
            var now = Clock.SinceStart;
            if (now < latest)
                formerGames += latest;
            latest = now;
            return DateTimeOffset.FromUnixTimeSeconds(TestServer.Start).AddSeconds(formerGames + now);
        }
    }
}
