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
        Assert.InRange(desktop.Idle, Alone, int.MaxValue);
        var watch = Stopwatch.StartNew();
        using var end = new Timer(_ => Application.Quit(), null, 200, Timeout.Infinite);
        app.Run();
        Assert.InRange(desktop.Idle, 0, watch.ElapsedMilliseconds + Alone / 2);
    }
}
