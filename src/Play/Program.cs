/*
 * Runs the game from the command line to the exit code. Main reads the options, calls Play and
 * turns the expected failures into a message and a code. Play opens the application, starts the
 * local server beside it unless another is named, and fills PlatformMetaData with the signing key,
 * host and port before SystemStartup.Begin. It then either runs the game loop or saves one
 * picture. What it opened is disposed in reverse order, so the server ends before the application.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Sixways.Engine;
using Sixways.Game.App;
using Sixways.Game.Framework;
using Sixways.Game.Tools;
using Sixways.LocalServer;

namespace Sixways.Play;

/// <summary>Opens the window, starts the local server unless another is named, and runs the game.</summary>
internal static class Program
{
    private const int Failed = 1, Misused = 2;
    private const int KeyLength = 32;
    /// <summary>
    /// Compared with HResult, in which .NET on Unix puts the system's error number.
    /// </summary>
    private const int ReadOnlyFileSystem = 30;
    private const string Icon = "story_sign";

    private static int Main(string[] arguments)
    {
        // Asked before the options are read, because Read refuses --help as unknown.
        if (arguments.Contains("--help") || arguments.Contains("-h"))
        {
            Say(Console.Out, Options.Usage);
            return 0;
        }
        try
        {
            Play(Options.Read(arguments));
            return 0;
        }
        catch (FormatException fault)
        {
            Say(Console.Error, $"{fault.Message}\n{Options.Usage}");
            return Misused;
        }
        catch (Exception fault) when (fault is UnauthorizedAccessException or IOException { HResult: ReadOnlyFileSystem })
        {
            Say(Console.Error,
                $"Sixways cannot save: {fault.Message.TrimEnd('.')}. Name a folder that it may write in with --data FOLDER.");
            return Failed;
        }
        catch (Exception fault) when (fault is IOException or SocketException or InvalidDataException)
        {
            Say(Console.Error, $"Sixways cannot run: {fault.Message}");
            return Failed;
        }
    }

    private static void Play(Options options)
    {
        // Set in the callback below, which must have finished when Windowed returns, since the
        // lines after it read this variable.
        Task<GameServer>? starting = null;
        using var app = Application.Windowed(dataPath: options.DataFolder, meanwhile: () =>
        {
            SplashController.Prepare();
            // The game's own server listens to this game alone, and to nobody else on this machine.
            var key = PlatformMetaData.Instance.cryptSign = options.SignKey
                ?? (options.Server == null ? RandomNumberGenerator.GetHexString(KeyLength) : PlatformMetaData.Instance.cryptSign);
            // The key is handed over as a value that the client's settings already hold, so both
            // sides sign alike. Without --sign-key the own server gets 32 random hex digits at
            // each start.
            starting = options.Server == null ? Task.Run(() => StartServer(options, key)) : null;
        });
        // GetResult throws the server's own exception, not an AggregateException, so the filters
        // in Main recognise it. With another server named, there is no task and this stays null.
        using var server = starting?.GetAwaiter().GetResult();
        var settings = PlatformMetaData.Instance;
        (settings.slbHost, settings.slbPort) = options.Server ?? (server!.Host, server.Port);
        settings.isUseLocalServer = false;
        using var interrupt = QuitOn(PosixSignal.SIGINT);
        using var terminate = QuitOn(PosixSignal.SIGTERM);
        if (options.Console || settings.isDebugMode)
            Game.App.DeveloperConsole.Allow();
        Workshop.Chosen = options.Scene;
        SystemStartup.Begin();
        RoutineHost.DispatchService(LogStartUpTime());
        RoutineHost.DispatchService(Application.ShowIcon(Icon));
        using var report = new FaultReport(options.Server == null ? "with its own server" : "with another server");
        // The report is written before the fault goes on to Main, which still chooses the message
        // and the exit code.
        try
        {
            if (options.Picture is { } file)
                SaveFirstScreen(app, file);
            else
                app.Run();
        }
        catch (Exception fault)
        {
            report.Crash(fault);
            Say(Console.Error, $"Sixways has stopped. What is known of it lies in {report.FilePath}");
            throw;
        }
    }

    private static IEnumerator<Wait> LogStartUpTime()
    {
        // A routine that waits in three steps: for the login to be reached, for the splash to be
        // gone, and for that frame to end. The time counts from the start of the process, not from
        // Main.
        yield return Wait.Until(() => LoginManager.GetInstance() is { State: LoginState.AccountLogin or LoginState.Idle });
        yield return Wait.Until(() => !SplashController.IsCovering);
        yield return Wait.EndOfFrame;
        using var process = Process.GetCurrentProcess();
        Log.Info($"Ready after {(DateTime.Now - process.StartTime).TotalSeconds:0.00} s");
    }

    private static GameServer StartServer(Options options, string signKey) => new(new ServerOptions
    {
        DataFolder = Path.Combine(options.DataFolder, "server"),
        SignKey = signKey,
        StartAdvanced = options.StartAdvanced,
        AllowConsole = options.Console || PlatformMetaData.Instance.isDebugMode,
    });

    /// <summary>The first screen is the one on which the game waits for the player.</summary>
    private static void SaveFirstScreen(Application app, string file)
    {
        const float LongestWait = 120, SettlingStep = 0.1f;
        const int SettlingFrames = 8;
        app.Until(() => (LoginManager.GetInstance() != null || Workshop.IsOpen) && !SplashController.IsCovering
            && !Outside.Busy, LongestWait);
        // Eight steps of 0.1 advance the game by 0.8 before the picture is taken.
        app.Step(SettlingFrames, SettlingStep);
        // What went wrong by now is logged and in the fault report, as in any other game. Only a test ends by it.
        app.Errors.Clear();
        // Options.Read has made the path absolute, so even a bare file name has a folder here.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        app.Player.Picture(file);
        Say(Console.Out, $"Saved {file}");
    }

    /// <summary>Whoever listens may be gone, and a full disk takes nothing: neither is worth more than the line itself.</summary>
    private static void Say(TextWriter output, string line)
    {
        try
        {
            output.WriteLine(line);
        }
        catch (IOException)
        {
        }
    }

    private static PosixSignalRegistration QuitOn(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        // Without this the runtime would end the process at once; Quit lets Play return and
        // dispose what it holds. The registration works until it is disposed, so Play keeps it in
        // a using variable.
        context.Cancel = true;
        Application.Quit();
    });
}
