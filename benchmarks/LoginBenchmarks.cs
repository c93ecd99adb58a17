/*
 * Times the start of the client at three depths: the managers' Init calls alone, a whole game
 * process up to its ready line, and a login that ends in the town. The town benchmarks share
 * ComeBackAfter, which makes an account on a test server, moves a Calendar forward while that
 * server is down, then runs the windowed client. The routine Enter presses on through the login,
 * reports the times and quits the application, which lets ComeBackAfter return.
 */
using System.Diagnostics;
using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>How long a player waits on the way into the game, by the wall clock and in a window.</summary>
internal static class LoginBenchmarks
{
    /// <summary>
    /// StartProgram reads the game's output up to a line with this beginning, so it must match what
    /// the game prints.
    /// </summary>
    private const string Ready = "Ready after ";

    /// <summary>
    /// In megabytes. Some 300 of them are what would lie on a graphics card, where there is one: pages of pictures, and the compiler of its
    /// shaders. The objects of game and server take 65, and 150 after a long absence.
    /// </summary>
    private const double MostMemory = 600;

    /// <summary>Each is timed at a second login, so that compiling it at run time does not count.</summary>
    [Benchmark]
    private static void ManagersInit()
    {
        // Both arrays are replaced in each pass, so the report sees only the second.
        double[] times = [];
        string[] names = [];
        for (var login = 0; login < 2; login++)
        {
            using var app = Application.Headless();
            GroundFloor.Start();
            names = [.. GameModuleManager.Managers.Select(manager => manager.GetType().Name)];
            // The spread runs the lazy Select at once, so each Init is called in list order while
            // the application still lives.
            times = [.. GameModuleManager.Managers.Select(TimeInit)];
        }
        foreach (var (name, time) in names.Zip(times).OrderByDescending(manager => manager.Second).Take(3))
            Report(name, time, "ms", 30);
        Report("all managers with their tables", times.Sum(), "ms", 400);

        static double TimeInit(IBaseManager manager)
        {
            var watch = Stopwatch.StartNew();
            manager.Init();
            return watch.Elapsed.TotalMilliseconds;
        }
    }

    [Benchmark]
    private static void ProgramToLoginScreen()
    {
        var data = Directory.CreateTempSubdirectory("sixways-start-");
        Report("./play, built already, with a new data folder", StartProgram(data.FullName), "s", 2);
        // The second start meets the folder as the first one left it.
        Report("./play again", StartProgram(data.FullName), "s", 2);
        data.Delete(recursive: true);
    }

    [Benchmark]
    private static void EnterToTown() => ComeBackAfter(days: 0, seconds: 2);

    [Benchmark]
    private static void EnterToTownAfterTwoMonths() => ComeBackAfter(days: 60, seconds: 2);

    [Benchmark]
    private static void EnterToTownAfterAYear() => ComeBackAfter(days: 365, seconds: 5);

    private static void ComeBackAfter(int days, double seconds)
    {
        using var app = Application.Windowed();
        var clock = new Calendar();
        using var server = new TestServer(
            options => options with { StartAdvanced = true, Time = clock }, PlatformMetaData.Instance.cryptSign);
        PlatformMetaData.Instance.slbPort = server.Port;
        using (var guest = server.NewPlayer(SessionManager.GetInstance().GetMacAddr()))
            guest.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Wayfarer" });
        // The days pass between Kill and Restart. With 60 days, the account is made at
        // TestServer.Start and the restarted server reads a time 60 days later.
        server.Running.Kill();
        clock.Days = days;
        server.Restart();
        VeskAccountManager.GetInstance().UseGuest();
        SystemStartup.Begin();
        // The routine must be dispatched before Run, which holds this thread until Enter quits.
        RoutineHost.DispatchService(Enter(seconds));
        app.Run();
    }

    private static IEnumerator<Wait> Enter(double most)
    {
        yield return Wait.Until(() => LoginManager.GetInstance() is { State: LoginState.Idle });
        // Nobody finds the button sooner.
        yield return Wait.RealSeconds(1);
        // The watch is never reset, so the time until the town is seen includes that for tables
        // and data.
        var watch = Stopwatch.StartNew();
        LoginManager.GetInstance()!.UpdateState(LoginState.VeskLogin);
        yield return Wait.Until(() => LoginManager.GetInstance() == null);
        Report("tables and data of a grown account", watch.Elapsed.TotalSeconds, "s");
        yield return Wait.Until(() => !SVSceneManager.GetInstance().IsLoadingScene() && Scenes.Find<LoadingSync>() == null);
        Report("until the town is seen", watch.Elapsed.TotalSeconds, "s", most);
        Report("memory of game and server", Environment.WorkingSet / 1e6, "MB", MostMemory);
        Application.Quit();
    }

    internal sealed class Calendar : TimeProvider
    {
        public int Days { get; set; }

        /// <summary>
        /// The clock stands still between changes of Days, so the machine's own time has no
        /// influence.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(TestServer.Start).AddDays(Days);
    }

    private static double StartProgram(string dataFolder)
    {
        var watch = Stopwatch.StartNew();
        // The path is resolved against the current directory, so the benchmark must be started
        // where play lies.
        using var game = Process.Start(
            new ProcessStartInfo(Path.GetFullPath("play"), ["--data", dataFolder]) { RedirectStandardOutput = true })!;
        // ReadLine gives null once the output is closed; throwing then keeps a game that died
        // early from being waited for forever.
        while (!(game.StandardOutput.ReadLine() ?? throw new IOException("The game has ended.")).StartsWith(Ready))
        {
        }
        // Taken before Kill, so that shutting down is not counted. WaitForExit then ensures that
        // the process is gone before its folder is used again or deleted.
        var seconds = watch.Elapsed.TotalSeconds;
        game.Kill();
        game.WaitForExit();
        return seconds;
    }
}
