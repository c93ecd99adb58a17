using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>
/// Where the processors do the work of a graphics card, making room for a large picture takes as long as several frames. A thread of its
/// own does it beside the game, with a second context that shares the window's textures. It does nothing else: while Mesa writes pixels,
/// it looks through the drawing of all contexts, and only the thread that draws may do that.
/// </summary>
internal static unsafe class TextureThread
{
    private const int ConfigId = 0x8013, Surfaces = 0x8010, InMemory = 4, MajorVersion = 0x2091, MinorVersion = 0x2092,
        Profile = 0x9126, CoreProfile = 1;

    /// <summary>A frame's usual length.</summary>
    private const int MostMilliseconds = 16;

    private static readonly Lock Gate = new();
    private static readonly AutoResetEvent FrameIsDone = new(false);
    private static nint display, context, surface;
    private static BlockingCollection<Order>? orders;
    private static Thread? thread;

    public static bool IsOpen => Volatile.Read(ref orders) != null;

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
            context = CreateContext(display, *configs, own, 1, [MajorVersion, 3, MinorVersion, 3, Profile, CoreProfile, 0]);
        }
        Free(configs);
        if (context == 0)
            return;
        var taken = new BlockingCollection<Order>();
        thread = new(() => Serve(taken)) { IsBackground = true, Name = "Textures" };
        thread.Start();
        Volatile.Write(ref orders, taken);
    }

    /// <summary>To be called before the window closes; waits for what has been ordered.</summary>
    public static void Close()
    {
        lock (Gate)
        {
            orders?.CompleteAdding();
            orders = null;
        }
        thread?.Join();
        if (context != 0)
            DestroyContext(display, context);
        (thread, context) = (null, 0);
    }

    /// <summary>Waits for a new texture whose pixels are still to be written, by the window's thread.</summary>
    /// <returns>Its number; 0 where there is no second context.</returns>
    public static uint NewTexture(int width, int height)
    {
        var order = new Order(width, height, new());
        lock (Gate)
        {
            if (orders == null)
                return 0;
            orders.Add(order);
        }
        return order.Made.Task.Result;
    }

    /// <summary>To be called when a frame has been drawn.</summary>
    public static void LetGoOn() => FrameIsDone.Set();

    private static void Serve(BlockingCollection<Order> taken)
    {
        // Without it nothing is made, and the window's thread does it all.
        var isCurrent = MakeCurrent(display, surface, surface, context);
        foreach (var order in taken.GetConsumingEnumerable())
        {
            order.Made.SetResult(isCurrent ? FrameSurface.NewTexture(null, order.Width, order.Height) : 0);
            // Mesa lets nobody else at a texture meanwhile. Of several in a row, a frame should wait for one at the most.
            FrameIsDone.Reset();
            FrameIsDone.WaitOne(MostMilliseconds);
        }
        MakeCurrent(display, 0, 0, 0);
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

    [DllImport("libX11.so.6", EntryPoint = "XDefaultScreen")]
    private static extern int DefaultScreen(nint display);

    [DllImport("libX11.so.6", EntryPoint = "XFree")]
    private static extern void Free(void* memory);

    private sealed record Order(int Width, int Height, TaskCompletionSource<uint> Made);
}
