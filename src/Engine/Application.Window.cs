using System.Diagnostics;
using Raylib_cs;
using Sixways.Engine.Battle;

namespace Sixways.Engine;

public sealed partial class Application
{
    private const int MinimisedFrameLimit = 15;
    private const int IconSize = 64;

    private static readonly PerApplication<Action<Texture>?> AskedCapture = new(() => null);

    private GameWindow? window;
    private Action? draw;
    private bool paused;

    /// <summary>Whether the last frame came into the window; one that looks like the one before it doesn't.</summary>
    private bool drawn;

    /// <summary>Draw calls of the interface in the last frame; a group of meshes counts as one.</summary>
    public int DrawCalls => window?.DrawCalls ?? 0;

    /// <summary>For a driven game: draws only frames of which a picture is taken, because drawing is most of a frame's cost.</summary>
    public bool DrawsOnlyCaptures { get; set; }

    /// <summary>For measurements: even what the window shows already is drawn again.</summary>
    public bool DrawsAlways { get; set; }

    /// <summary>Whether a frame may wait for pictures that are still being read. Frames of a test don't, unless it asks for it.</summary>
    public bool DelaysFrames { get; set; }

    /// <summary>With a window and sound. <see cref="Run"/> hands it to the player; <see cref="Step"/> drives it as a test does.</summary>
    /// <param name="meanwhile">Runs on other threads while the window opens, which takes half a second.</param>
    /// <inheritdoc cref="Headless"/>
    public static Application Windowed(
        string content = "content", string? dataPath = null, string title = "Sixways", Action? meanwhile = null)
    {
        var app = new Application(content, dataPath);
        Log.Written += WriteToConsole;
        meanwhile?.Invoke();
        app.window = new(title);
        app.draw = () => app.drawn = app.window.Draw(always: app.DrawsAlways || AskedCapture.Value != null);
        HasWindow = true;
        Speakers.Start();
        return app;
    }

    /// <summary>A routine that puts a sprite into the title bar and the task bar once its page is read. It needs a window.</summary>
    public static IEnumerator<Wait> ShowIcon(string sprite)
    {
        if (SpriteIndex.Find(sprite, IconSize) is not { } frame)
            yield break;
        var page = Texture.FromFile(Path.Combine(Resources.Folder, frame.Page));
        var reading = Task.Run(page.ReadFile);
        yield return Wait.Until(() => reading.IsCompleted);
        GameWindow.ShowIcon(frame, page);
    }

    /// <summary>Whether a picture of this frame is taken.</summary>
    internal static bool IsCaptured => AskedCapture.Value != null;

    /// <summary>Whether a player sees every frame, and would see it stand still.</summary>
    internal static bool IsWatched => current is { window: not null, DelaysFrames: true, DrawsOnlyCaptures: false, paused: false };

    /// <summary>Whether this frame may come later. One whose picture is taken must be complete.</summary>
    internal static bool MayDelayFrames => current is { DelaysFrames: true } && !IsCaptured;

    /// <summary>Gives the picture of this frame's end, a blank one without a window. False while another is being taken.</summary>
    public static bool Capture(Action<Texture> done)
    {
        if (AskedCapture.Value != null)
            return false;
        AskedCapture.Value = done;
        return true;
    }

    /// <summary>Runs by the wall clock, with the real mouse and keyboard, until the window closes or the game quits.</summary>
    public void Run()
    {
        (driven, DelaysFrames) = (false, true);
        var watch = Stopwatch.StartNew();
        for (double last = 0, due = 0; !Quitting;)
        {
            var now = watch.Elapsed.TotalSeconds;
            if (window != null)
                ReadWindow();
            RunFrame(now - last, limited: true);
            RenderScale.Watch(now - last);
            last = now;
            // Counting from when the frame was due keeps the rate even, though sleep comes in whole milliseconds.
            var period = paused ? 1.0 / MinimisedFrameLimit : FrameLimit > 0 ? 1.0 / FrameLimit : 0;
            due = Math.Max(due + period, watch.Elapsed.TotalSeconds - period);
            if (due - watch.Elapsed.TotalSeconds is > 0 and var rest)
                Thread.Sleep(TimeSpan.FromSeconds(rest));
        }
    }

    /// <summary>The window has been minimised or is back; a test says so itself.</summary>
    public void Pause(bool pause)
    {
        paused = pause;
        foreach (var component in World.Current.Created())
            component.TellPause(pause);
    }

    [StageWork(Stage.Departures)]
    private static void TakeCapture()
    {
        if (AskedCapture.Value is not { } done || current is { window: not null, drawn: false })
            return;
        AskedCapture.Value = null;
        done.Call(new Texture("capture", Screen.Width, Screen.Height, HasWindow ? GameWindow.ReadPicture() : null));
    }

    private void RunFrame(double seconds, bool limited)
    {
        if (driven)
            window?.Appear();
        var draws = drawn = window != null && (!DrawsOnlyCaptures || AskedCapture.Value != null);
        FrameLoop.Run(seconds, limited, draws ? draw : null);
        if (!draws)
            return;
        // A player sees no window before there is something in it.
        if (drawn && DrawCalls > 0)
            window!.Appear();
        FrameSurface.Show(drawn);
        TextureThread.LetGoOn();
        if (driven)
            Raylib.PollInputEvents();
    }

    private void ReadWindow()
    {
        WindowInput.Read();
        ScreenSaver.PutOff();
        if (Raylib.WindowShouldClose() && MayClose?.Invoke() != false)
            Quit();
        if (paused == Raylib.IsWindowMinimized())
            return;
        Pause(!paused);
    }

    private static void WriteToConsole(LogLine line)
    {
        try
        {
            (line.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(line);
        }
        catch (IOException)
        {
            // The log may go to a file on a full disk, and the game plays on without its lines.
        }
    }

    private void CloseWindow()
    {
        ScreenSaver.Allow();
        Speakers.Stop();
        window?.Dispose();
        HasWindow = false;
    }
}
