using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>
/// Where the processors do the work of a graphics card, handing over a large picture takes as long as several frames. A second context
/// shares the window's textures, so that any thread can do it beside the game.
/// </summary>
internal static unsafe class SecondContext
{
    private const int ConfigId = 0x8013, Surfaces = 0x8010, InMemory = 4, MajorVersion = 0x2091, MinorVersion = 0x2092,
        Profile = 0x9126, CoreProfile = 1;

    private static readonly Lock Gate = new();
    private static nint display, context, surface;

    public static bool IsOpen => Volatile.Read(ref context) != 0;

    /// <summary>To be called on the thread of the window's own context.</summary>
    public static void Open()
    {
        display = CurrentDisplay();
        var own = CurrentContext();
        if (QueryContext(display, own, ConfigId, out var id) != 0)
            return;
        var configs = ChooseConfig(display, DefaultScreen(display), [ConfigId, id, 0], out var count);
        if (count == 0)
            return;
        if (ConfigValue(display, *configs, Surfaces, out var surfaces) == 0 && (surfaces & InMemory) != 0)
        {
            surface = CreateSurface(display, *configs, [0]);
            Volatile.Write(ref context,
                CreateContext(display, *configs, own, 1, [MajorVersion, 3, MinorVersion, 3, Profile, CoreProfile, 0]));
        }
        Free(configs);
    }

    /// <summary>To be called before the window closes; waits for who is at work.</summary>
    public static void Close()
    {
        lock (Gate)
        {
            if (context != 0)
                DestroyContext(display, context);
            context = 0;
        }
    }

    /// <summary>Runs work on textures beside the game; does nothing where there is no second context.</summary>
    public static void Run(Action work)
    {
        lock (Gate)
        {
            if (context == 0 || !MakeCurrent(display, surface, surface, context))
                return;
            try
            {
                work();
                Finish();
            }
            finally
            {
                MakeCurrent(display, 0, 0, 0);
            }
        }
    }

    [DllImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static extern nint CurrentDisplay();

    [DllImport("libGL.so.1", EntryPoint = "glXGetCurrentContext")]
    private static extern nint CurrentContext();

    [DllImport("libGL.so.1", EntryPoint = "glXQueryContext")]
    private static extern int QueryContext(nint display, nint context, int what, out int value);

    [DllImport("libGL.so.1", EntryPoint = "glXChooseFBConfig")]
    private static extern nint* ChooseConfig(nint display, int screen, int[] wanted, out int count);

    [DllImport("libGL.so.1", EntryPoint = "glXGetFBConfigAttrib")]
    private static extern int ConfigValue(nint display, nint config, int what, out int value);

    [DllImport("libGL.so.1", EntryPoint = "glXCreatePbuffer")]
    private static extern nint CreateSurface(nint display, nint config, int[] wanted);

    [DllImport("libGL.so.1", EntryPoint = "glXCreateContextAttribsARB")]
    private static extern nint CreateContext(nint display, nint config, nint shared, int direct, int[] wanted);

    [DllImport("libGL.so.1", EntryPoint = "glXDestroyContext")]
    private static extern void DestroyContext(nint display, nint context);

    [DllImport("libGL.so.1", EntryPoint = "glXMakeContextCurrent")]
    private static extern bool MakeCurrent(nint display, nint draw, nint read, nint context);

    [DllImport("libGL.so.1", EntryPoint = "glFinish")]
    private static extern void Finish();

    [DllImport("libX11.so.6", EntryPoint = "XDefaultScreen")]
    private static extern int DefaultScreen(nint display);

    [DllImport("libX11.so.6", EntryPoint = "XFree")]
    private static extern void Free(void* memory);
}
