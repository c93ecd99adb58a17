using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>
/// Raylib keeps only a button's latest state, so it loses a click that begins and ends within one frame, as a tap on a touchpad, and all
/// but one of the wheel's steps. So on X11 this reads the waiting events first.
/// </summary>
internal static unsafe class QueuedClicks
{
    private const int PressEvent = 4;
    private const int ReleaseEvent = 5;
    private const int LeftButton = 1;
    private const int WheelAway = 4;
    private const int WheelTowards = 5;

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct DesktopEvent
    {
        [FieldOffset(0)] public int Kind;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }

    /// <summary>The drawing library's connection to an X11 desktop; 0 on any other.</summary>
    public static nint Display => OperatingSystem.IsLinux() && Environment.Is64BitProcess ? CurrentDisplay() : 0;

    /// <returns>The notches that the wheel was turned away from the player.</returns>
    public static int Feed()
    {
        DesktopEvent unused;
        var notches = 0;
        if (Display is not 0 and var display)
            FindEvent(display, &unused, &Note, &notches);
        return notches;
    }

    /// <summary>Accepts no event, so that all stay in the queue.</summary>
    [UnmanagedCallersOnly]
    private static int Note(nint display, DesktopEvent* waiting, int* notches)
    {
        if (*waiting is { Kind: PressEvent or ReleaseEvent, Button: LeftButton } click)
            Pointer.Feed(GameWindow.ToScreen(new(click.X, click.Y)), click.Kind == PressEvent);
        else if (*waiting is { Kind: PressEvent, Button: WheelAway or WheelTowards })
            *notches += waiting->Button == WheelAway ? 1 : -1;
        return 0;
    }

    [DllImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static extern nint CurrentDisplay();

    [DllImport("libX11.so.6", EntryPoint = "XCheckIfEvent")]
    private static extern int FindEvent(
        nint display, DesktopEvent* found, delegate* unmanaged<nint, DesktopEvent*, int*, int> test, int* state);
}
