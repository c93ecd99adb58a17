using System.Collections.Concurrent;

namespace Sixways.Engine;

/// <summary>
/// With software rendering, making a large texture takes as long as several frames. So a thread of its own does it, with a second context
/// that shares the window's textures. It must not write pixels: Mesa then looks through what all contexts have drawn, which is safe only
/// on the thread that draws.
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
        display = LibGl.CurrentDisplay();
        var own = LibGl.CurrentContext();
        if (LibGl.QueryContext(display, own, ConfigId, out var id) != 0)
            return;
        var configs = LibGl.ChooseConfig(display, LibGl.DefaultScreen(display), [ConfigId, id, 0], out var count);
        if (count == 0)
            return;
        if (LibGl.ConfigValue(display, *configs, Surfaces, out var surfaces) == 0 && (surfaces & InMemory) != 0)
        {
            surface = LibGl.CreateSurface(display, *configs, [0]);
            context = LibGl.CreateContext(display, *configs, own, 1, [MajorVersion, 3, MinorVersion, 3, Profile, CoreProfile, 0]);
        }
        LibGl.Free(configs);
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
            LibGl.DestroyContext(display, context);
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
        // If this fails, the window's thread makes the textures itself.
        var isCurrent = LibGl.MakeCurrent(display, surface, surface, context);
        foreach (var order in taken.GetConsumingEnumerable())
        {
            order.Made.SetResult(isCurrent ? TextureUpload.NewTexture(null, order.Width, order.Height) : 0);
            // Mesa locks all textures meanwhile. A frame should wait for one new texture at most.
            FrameIsDone.Reset();
            FrameIsDone.WaitOne(MostMilliseconds);
        }
        LibGl.MakeCurrent(display, 0, 0, 0);
    }

    private sealed record Order(int Width, int Height, TaskCompletionSource<uint> Made);
}
