namespace Sixways.Game.Tests.Support;

/// <summary>Lets the server's clock go as the game's does: <c>new TestGame(server: options => options with { Time = new PassingClock() })</c>.</summary>
public sealed class PassingClock : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(TestServer.Start).AddSeconds(Clock.SinceStart);
}
