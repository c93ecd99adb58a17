using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>
/// The drawing library keeps only a button's latest state, so it loses a click that begins and ends within one frame: a tap on
/// a touchpad, or any click during a hitch. On an X11 desktop the waiting events are therefore looked at before it takes them.
/// </summary>
internal static unsafe class QueuedClicks
{
    private const int PressEvent = 4;
    private const int ReleaseEvent = 5;
    private const int LeftButton = 1;

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct DesktopEvent
    {
        [FieldOffset(0)] public int Kind;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }

    public static void Feed()
    {
        DesktopEvent unused;
        if (OperatingSystem.IsLinux() && Environment.Is64BitProcess && CurrentDisplay() is not 0 and var display)
            FindEvent(display, &unused, &Note, 0);
    }

    /// <summary>Accepts no event, so that all stay in the queue.</summary>
    [UnmanagedCallersOnly]
    private static int Note(nint display, DesktopEvent* waiting, nint unused)
    {
        if (*waiting is { Kind: PressEvent or ReleaseEvent, Button: LeftButton } click)
            Pointer.Feed(GameWindow.ToScreen(new(click.X, click.Y)), click.Kind == PressEvent);
        return 0;
    }

    [DllImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static extern nint CurrentDisplay();

    [DllImport("libX11.so.6", EntryPoint = "XCheckIfEvent")]
    private static extern int FindEvent(
        nint display, DesktopEvent* found, delegate* unmanaged<nint, DesktopEvent*, nint, int> test, nint state);
}
