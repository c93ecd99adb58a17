/*
 * Runs a windowed game that nobody touches, and checks from outside that the desktop is kept
 * awake. One test reads the desktop's idle time, the other listens on a message bus of its own for
 * the request.
 */
using System.Diagnostics;

namespace Sixways.Game.Tests.Window;

public sealed class WatchedTests
{
    private const int Alone = 500;

    /// <summary>A long battle needs no hand on the mouse.</summary>
    [Fact]
    public void TheDesktopDoesNotDarkenAGameThatIsOnlyWatched()
    {
        using var app = Application.Windowed(title: "Watched");
        using var desktop = new Desktop("Watched");
        Thread.Sleep(Alone);
        // Proves that the idle time really grows before the game runs; otherwise the last check
        // would mean nothing.
        Assert.InRange(desktop.Idle, Alone, int.MaxValue);
        var watch = Stopwatch.StartNew();
        using var end = new Timer(_ => Application.Quit(), null, 200, Timeout.Infinite);
        app.Run();
        // If the run takes 300 ms, an untouched counter would stand at 800 or more, while 550 is
        // the most allowed.
        Assert.InRange(desktop.Idle, 0, watch.ElapsedMilliseconds + Alone / 2);
    }

    /// <summary>Desktops on Wayland want to be asked. They forget a request when the one who made it has gone.</summary>
    [Fact]
    public void TheDesktopIsAskedToLeaveTheScreenOnUntilTheGameEnds()
    {
        // Made before the window, which must find this bus in the environment, and disposed after
        // it, so that it can still be asked who is there.
        using var bus = new MessageBus("org.freedesktop.ScreenSaver");
        using (var app = Application.Windowed(title: "Watched"))
        {
            var watch = Stopwatch.StartNew();
            // Looks every 50 ms and gives up after 20 seconds, so that a missing request fails the
            // check below instead of running on for ever.
            using var end = new Timer(_ => QuitOnceAsked(), null, 50, 50);
            app.Run();
            Assert.Equal(("Inhibit", "Sixways"), (bus.Call?.Method, bus.Call?.Word));
            Assert.True(bus.IsThere(bus.Call!.Value.Caller));

            void QuitOnceAsked()
            {
                if (bus.Call != null || watch.Elapsed.TotalSeconds > 20)
                    Application.Quit();
            }
        }
        // The daemon notices a closed connection a little later, hence the patience of five
        // seconds.
        Assert.True(SpinWait.SpinUntil(() => !bus.IsThere(bus.Call!.Value.Caller), 5000));
    }
}
