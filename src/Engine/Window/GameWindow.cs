using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Sixways.Engine;

/// <summary>The native window. It shows the screen as large as fits, in its own dimmed light where its shape differs.</summary>
internal sealed unsafe class GameWindow : IDisposable
{
    /// <summary>How much of a monitor the window takes at first.</summary>
    private const float ShareOfMonitor = 0.85f;

    private readonly FramePainter painter;
    private bool isHidden = true;

    public GameWindow(string title)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        Open(title);
        if (!Raylib.IsWindowReady())
            throw new IOException("The window could not be opened; it needs OpenGL 3.3.");
        Raylib.SetWindowMinSize((int)Smallest.X, (int)Smallest.Y);
        FitToMonitor();
        Raylib.SetExitKey(KeyboardKey.Null);
        painter = new();
    }

    public int DrawCalls => painter.DrawCalls;

    /// <summary>The pixels that show the screen; empty while the window is minimised or has no size.</summary>
    public static Box Area => Raylib.IsWindowMinimized() ? default : Fit(Size);

    private static Vector2 Smallest => Screen.Size / 2;

    private static Vector2 Size => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    /// <summary>The largest area of the screen's shape in the middle of a window, in whole pixels.</summary>
    public static Box Fit(Vector2 window)
    {
        var size = Vector2.Round(Screen.Size * MathF.Min(window.X / Screen.Width, window.Y / Screen.Height));
        var corner = Vector2.Truncate((window - size) / 2);
        return new(corner.X, corner.Y, size.X, size.Y);
    }

    /// <summary>The window's size at first. Where the screen has room in its own pixels, it isn't shown in fewer.</summary>
    public static Vector2 FirstSize(Vector2 monitor)
    {
        var hasRoom = monitor.X >= Screen.Width && monitor.Y >= Screen.Height;
        return Vector2.Max(Fit(monitor * ShareOfMonitor).Size, hasRoom ? Screen.Size : Smallest);
    }

    /// <summary>The point of the screen under a point of the window, which counts from the upper left.</summary>
    public static Vector2 ToScreen(Vector2 point)
    {
        var pixel = point * Size / Vector2.Max(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Vector2.One);
        var fromBelow = new Vector2(pixel.X, Size.Y - pixel.Y);
        return Area is { IsEmpty: false } area ? (fromBelow - area.Min) / area.Size * Screen.Size : -Vector2.One;
    }

    /// <summary>It opens hidden, because it is black until the first picture has been read.</summary>
    public void Appear()
    {
        if (!isHidden)
            return;
        isHidden = false;
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    /// <summary>False when the window shows the right picture already.</summary>
    public bool Draw(bool always)
    {
        if (Area is not { IsEmpty: false } area)
            return true;
        FrameSurface.Begin();
        if (!painter.Draw(area, Box.Between(Vector2.Zero, Size), always))
            return false;
        FrameSurface.Finish();
        return true;
    }

    /// <summary>The pixels drawn in this frame, at the screen's size; null when there are none.</summary>
    public static byte[]? ReadPicture()
    {
        if (Area is not { IsEmpty: false } area)
            return null;
        var (width, height) = ((int)Size.X, (int)Size.Y);
        var window = Rlgl.ReadScreenPixels(width, height);
        var info = new SKImageInfo(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        fixed (byte* start = pixels)
        {
            using var whole = new SKPixmap(info.WithSize(width, height), (nint)window);
            using var part = whole.ExtractSubset(SKRectI.Create((int)area.X, height - (int)area.Top, (int)area.Width, (int)area.Height));
            using var target = new SKPixmap(info, (nint)start);
            part!.ScalePixels(target, new SKSamplingOptions(SKFilterMode.Linear));
        }
        Raylib.MemFree(window);
        return pixels;
    }

    public static void ShowIcon(SpriteFrame frame, Texture page)
    {
        Color[] pixels =
        [
            .. from y in Enumerable.Range(frame.Y, frame.Height)
               from x in Enumerable.Range(frame.X, frame.Width)
               let pixel = page.At(x, y)
               let cover = MathF.Max(pixel.A, float.Epsilon)
               select new Color(pixel.R / cover, pixel.G / cover, pixel.B / cover, pixel.A),
        ];
        fixed (Color* start = pixels)
        {
            Raylib.SetWindowIcon(
                new() { Data = start, Width = frame.Width, Height = frame.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
        }
    }

    public void Dispose()
    {
        TextureThread.Close();
        Raylib.CloseWindow();
    }

    /// <summary>The drawing library crashes where it finds no desktop, so that is tried first.</summary>
    private static void Open(string title)
    {
        nint display = 0;
        if (OperatingSystem.IsLinux())
        {
            // Pictures are handed over by other threads, too.
            ExpectThreads();
            display = OpenDisplay(name: 0);
            if (display == 0)
                throw new IOException("There is no screen to open a window on; xvfb-run gives a virtual one.");
        }
        Raylib.InitWindow(Screen.Width, Screen.Height, title);
        // Not earlier: a virtual screen restarts when its last client has left.
        if (display != 0)
            CloseDisplay(display);
    }

    private static void FitToMonitor()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var room = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var size = FirstSize(room);
        if (size == Screen.Size)
            return;
        var corner = Raylib.GetMonitorPosition(monitor) + (room - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    [DllImport("libX11.so.6", EntryPoint = "XInitThreads")]
    private static extern int ExpectThreads();

    [DllImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    private static extern nint OpenDisplay(nint name);

    [DllImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static extern void CloseDisplay(nint display);
}
