using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>
/// Keeps the desktop from darkening and locking the screen under a battle that needs no hand. It does so while the window has the keyboard.
/// </summary>
internal static class ScreenSaver
{
    /// <summary>No desktop gives up sooner than after a minute.</summary>
    private const double Seconds = 30;

    private static readonly PerApplication<double> DueAt = new(() => 0);
    private static readonly PerApplication<WakeRequest?> Request = new(() => null);

    public static void PutOff()
    {
        if (!Raylib.IsWindowFocused())
            Allow();
        else if (Clock.SinceStart >= DueAt.Value)
            PutOffAgain();
    }

    public static void Allow()
    {
        Request.Value?.Dispose();
        Request.Value = null;
    }

    private static void PutOffAgain()
    {
        DueAt.Value = Clock.SinceStart + Seconds;
        if (QueuedClicks.Display is not 0 and var display)
            Reset(display);
        Request.Value ??= WakeRequest.Send();
    }

    [DllImport("libX11.so.6", EntryPoint = "XResetScreenSaver")]
    private static extern int Reset(nint display);
}
