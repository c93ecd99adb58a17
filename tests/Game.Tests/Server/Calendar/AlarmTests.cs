/*
 * Checks which news a player is told of when the server's time moves on or turns out wrong. Time
 * is moved by the console's wait or by a Clock handed to the server, and the marquee messages that
 * reach a bot are then compared as Unix seconds.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server.Calendar;

/// <summary>What happens by itself, whoever plays: here the news of the others, which come every 20 to 30 minutes.</summary>
public sealed class AlarmTests : IDisposable
{
    private const int LongestPause = 90 * ServerCalendar.Minute;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void WhatIsDueWhileTheClockMovesHappensInOrderAndReachesThoseWhoAreOnline()
    {
        var (here, idle, gone) = (Grown(server, "here"), Grown(server, "idle"), Grown(server, "gone"));
        gone.Dispose();
        // The server learns of the closed connection in its own time; until then the third player
        // could still count as online.
        Assert.True(SpinWait.SpinUntil(() => server.Running.Read(player => player.Turn.Online.Count()) == 2, 30_000));

        var told = Times(here.Console($"wait {2 * LongestPause}"));
        Assert.InRange(told.Count, 2, 3);
        Assert.Equal(told.Order(), told);
        Assert.InRange(told[0], TestServer.Start + 1, TestServer.Start + LongestPause);
        // NextTimes stops at the first line with news, so the idle player must get the whole list
        // in one line.
        Assert.Equal(told, NextTimes(idle));
        Assert.Empty(Times(gone.Do(NetProtocol.HEART)));
    }

    [Fact]
    public void AnIdlePlayerHearsOfAMomentWithoutAskingAndOldMomentsAreNotMadeUp()
    {
        var clock = new Clock();
        using var running = new TestServer(options => options with { Time = clock });
        var idle = Grown(running, "idle");
        clock.Seconds += 10 * Days.Day;

        // After ten days the first moment told may be at most three hours old; news made up for
        // the days between would begin earlier.
        Assert.InRange(NextTimes(idle).First(), clock.Seconds - 2 * LongestPause, clock.Seconds);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(30)]
    public void AClockThatWasFastAtFirstHoldsUpNoDayAndHidesNobody(int days)
    {
        var clock = new Clock { Seconds = TestServer.Start + days * Days.Day };
        using var running = new TestServer(options => options with { Time = clock });
        var bot = Grown(running, "here");
        // Set back before the restart, so that the server resumes a world whose last moments lie 1
        // or 30 days ahead.
        clock.Seconds = TestServer.Start;
        running.Restart();
        bot.Dispose();

        Assert.InRange(bot.Reload().GetLong("nextResetTime"), clock.Seconds, clock.Seconds + Days.Day);
        bot.Do(NetProtocol.ON_LOAD_HERO_COMMET_INFO, new() { ["heroId"] = 70018 });
        clock.Seconds += 2 * LongestPause;
        // A next moment still reckoned from the fast clock would lie beyond the upper bound.
        Assert.InRange(NextTimes(bot).First(), TestServer.Start, clock.Seconds);
    }

    private static Bot Grown(TestServer server, string device)
    {
        var bot = server.NewPlayer(device);
        bot.Console("level 30");
        return bot;
    }

    /// <summary>
    /// Passes over lines without news. It has no limit of its own, so news must be due before the
    /// call.
    /// </summary>
    private static List<long> NextTimes(Bot bot)
    {
        while (true)
        {
            if (Times(JsonValue.Parse(bot.Read())) is { Count: > 0 } times)
                return times;
        }
    }

    /// <summary>
    /// One line may carry several notifications, each a list of messages; their times come in
    /// milliseconds.
    /// </summary>
    private static List<long> Times(JsonValue line) =>
        [.. line.Notified(NetCall.ON_SYNC_MESSAGE).SelectMany(messages => messages)
            .Where(message => message.GetInt("type") == (int)ChatType.Marquee).Select(message => message.GetLong("time") / 1000)];

    /// <summary>
    /// Stands still until a test moves it. Timers and timestamps of the base class still follow
    /// real time.
    /// </summary>
    private sealed class Clock : TimeProvider
    {
        public long Seconds { get; set; } = TestServer.Start;

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Seconds);
    }
}
