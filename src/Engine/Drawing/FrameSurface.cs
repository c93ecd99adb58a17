using System.Buffers;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>
/// What frames are drawn on: the window or, where the processor does the work of a graphics card, a picture in memory. Mesa draws
/// upright quads several times as fast on a picture without depths whose colours lie in the window's order. It stands on its head, as
/// windows do in memory, so that showing it is a plain copy.
/// </summary>
internal static unsafe class FrameSurface
{
    private const int Renderer = 0x1F01, ColourBits = 0x4000, Texture2D = 0x0DE1, Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401,
        Red = 0x1903, Floats = 0x1406, RowLength = 0x0CF2;
    private const int LowerLeft = 0x8CA1, UpperLeft = 0x8CA2, DepthsFromMinusOne = 0x935E;
    private const uint ReadBuffer = 0x8CA8, DrawBuffer = 0x8CA9;
    private const int TrialSide = 8;
    private const int PixelsOfStrip = 128 * 1024;

    private static bool inMemory;
    private static (uint Id, uint Colours) used, spare;
    private static int width, height;

    /// <summary>The frame that is to come into the window while the next one is prepared; 0 for none.</summary>
    private static uint waiting;

    private static bool mayWait;

    /// <summary>The frame buffer's number; 0 is the window.</summary>
    public static uint Id => used.Id;

    /// <summary>Whether the last frame is still on it when the next one begins; a window may have lost it.</summary>
    public static bool Lasts => inMemory;

    public static bool OnItsHead => inMemory;

    /// <summary>Whether the processors do the work of a graphics card.</summary>
    public static bool OnProcessors => inMemory;

    /// <summary>Chooses the surface for a window that has just been opened.</summary>
    public static void Choose(QuadPainter quads)
    {
        (used, spare, waiting, width, height) = (default, default, 0, 0, 0);
        MesaFences.Forget();
        inMemory = OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libGL.so.1", out var library) && NativeLibrary.TryGetExport(library, "glClipControl", out _)
            && Marshal.PtrToStringUTF8(GetString(Renderer))?.StartsWith("llvmpipe") == true;
        if (!inMemory)
            return;
        Fit(TrialSide, TrialSide);
        inMemory = PassesTrial(quads);
        if (inMemory)
            TextureThread.Open();
        else
            used = default;
    }

    /// <summary>A texture of red, green, blue and alpha, which the surface may keep in another order.</summary>
    public static uint NewTexture(void* pixels, int width, int height)
    {
        if (!inMemory)
            return Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        var id = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(id);
        TexImage2D(Texture2D, 0, Rgba, width, height, 0, Bgra, Bytes, null);
        Rlgl.DisableTexture();
        if (pixels != null)
            Fill(id, pixels, width, height);
        return id;
    }

    /// <summary>Writes the pixels of a new texture.</summary>
    public static void Fill(uint texture, void* pixels, int width, int height) => Fill(texture, new((uint*)pixels, width * height), width);

    /// <summary>
    /// In strips, which stay in the processor's cache on their way. Mesa itself takes several times as long to change the order of the
    /// colours.
    /// </summary>
    private static void Fill(uint texture, ReadOnlySpan<uint> pixels, int width)
    {
        var rows = Math.Max(1, PixelsOfStrip / width);
        var strip = ArrayPool<uint>.Shared.Rent(rows * width);
        for (var y = 0; !pixels.IsEmpty; y += rows)
        {
            var part = pixels[..Math.Min(pixels.Length, rows * width)];
            SwapRedAndBlue(part, strip);
            Rlgl.EnableTexture(texture);
            fixed (uint* first = strip)
                TexSubImage2D(Texture2D, 0, 0, y, width, part.Length / width, Bgra, Bytes, first);
            pixels = pixels[part.Length..];
        }
        Rlgl.DisableTexture();
        ArrayPool<uint>.Shared.Return(strip);
    }

    private static void SwapRedAndBlue(ReadOnlySpan<uint> from, Span<uint> to)
    {
        var (green, low) = (new Vector<uint>(0xFF00FF00), new Vector<uint>(0xFF));
        var i = 0;
        for (; i <= from.Length - Vector<uint>.Count; i += Vector<uint>.Count)
        {
            var pixels = new Vector<uint>(from[i..]);
            ((pixels & green) | ((pixels >>> 16) & low) | ((pixels & low) << 16)).CopyTo(to[i..]);
        }
        for (; i < from.Length; i++)
            to[i] = (from[i] & 0xFF00FF00) | ((from[i] >> 16) & 0xFF) | ((from[i] & 0xFF) << 16);
    }

    /// <summary>Replaces a part of a texture from a picture in memory that is so wide.</summary>
    public static void Write<T>(uint texture, Pixels part, T[] picture, int width) where T : unmanaged
    {
        var (order, kind) = typeof(T) == typeof(float) ? (Red, Floats) : (Bgra, Bytes);
        Rlgl.EnableTexture(texture);
        PixelStore(RowLength, width);
        fixed (T* first = &picture[part.Y * width + part.X])
            TexSubImage2D(Texture2D, 0, part.X, part.Y, part.Width, part.Height, order, kind, first);
        PixelStore(RowLength, 0);
        Rlgl.DisableTexture();
    }

    public static void Begin()
    {
        if (inMemory)
            Fit(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>To be called before the first thing of a frame is drawn. The last one may still wait, and keeps its picture.</summary>
    public static void Turn()
    {
        if (waiting == 0)
            return;
        (used, spare) = (spare, used);
        if (used.Id == 0)
            used = NewPicture();
    }

    /// <summary>Draws to another frame buffer from now on.</summary>
    public static void Enter(uint frame)
    {
        if (inMemory && frame != Rlgl.GetActiveFramebuffer())
            MesaFences.Hold();
        Rlgl.EnableFramebuffer(frame);
    }

    /// <summary>Draws to a part of the window from now on.</summary>
    public static void Target(Pixels part)
    {
        Enter(Id);
        var (x, y, w, h) = InMemory(part);
        Rlgl.Viewport(x, y, w, h);
        if (inMemory)
            ClipControl(UpperLeft, DepthsFromMinusOne);
    }

    /// <summary>To be called before drawing to another picture, which stands upright.</summary>
    public static void Leave()
    {
        if (inMemory)
            ClipControl(LowerLeft, DepthsFromMinusOne);
    }

    public static void Scissor(Pixels part)
    {
        Rlgl.EnableScissorTest();
        var (x, y, w, h) = InMemory(part);
        Rlgl.Scissor(x, y, w, h);
    }

    /// <summary>Copies a part of the window as it is now; on a surface that stands on its head the copy does so, too.</summary>
    public static void CopyTo(uint frame, Pixels part, int width, int height)
    {
        var (x, y, w, h) = InMemory(part);
        Copy(Id, (x, y, x + w, y + h), frame, width, height);
    }

    /// <summary>Lets the other processors begin with what has been drawn so far, while this one prepares the rest.</summary>
    public static void Advance()
    {
        if (inMemory)
            Send();
    }

    /// <summary>Waits until all has been drawn, where that takes the processors: otherwise nobody could tell how long it takes.</summary>
    public static void Await()
    {
        if (!inMemory)
            return;
        MesaFences.Hold();
        FinishAll();
    }

    /// <summary>
    /// To be called when the processors have reckoned a frame's figures. Beside that they have finished the frame before, which comes into
    /// the window here; and this one may wait for its successor in the same way.
    /// </summary>
    public static void Overlap()
    {
        ShowWaiting();
        mayWait = inMemory;
    }

    /// <summary>To be called when all of a frame has been drawn.</summary>
    public static void Finish()
    {
        ShowWaiting();
        if (mayWait && !Application.IsCaptured)
        {
            waiting = Id;
            Send();
        }
        else if (inMemory)
            CopyToWindow(Id);
        mayWait = false;
    }

    /// <summary>Lets the window show the frame that has been drawn, or the one before when there is none.</summary>
    public static void Show(bool drawn)
    {
        if (!drawn)
            ShowWaiting();
        else if (waiting == 0)
            Raylib.SwapScreenBuffer();
    }

    private static void ShowWaiting()
    {
        if (waiting == 0)
            return;
        CopyToWindow(waiting);
        waiting = 0;
        Raylib.SwapScreenBuffer();
    }

    private static void CopyToWindow(uint frame)
    {
        Copy(frame, (0, height, width, 0), 0, width, height);
        Rlgl.DisableFramebuffer();
    }

    private static void Copy(uint from, (int Left, int Bottom, int Right, int Top) part, uint to, int toWidth, int toHeight)
    {
        MesaFences.Hold();
        Rlgl.BindFramebuffer(ReadBuffer, from);
        Rlgl.BindFramebuffer(DrawBuffer, to);
        Blit(part.Left, part.Bottom, part.Right, part.Top, 0, 0, toWidth, toHeight, ColourBits);
        MesaFences.Hold();
    }

    private static void Send()
    {
        MesaFences.Hold();
        Flush();
    }

    /// <summary>
    /// Where a part of the window begins, and its size, in the pixels that shaders count; a height below 0 counts downwards.
    /// </summary>
    public static (Vector2 Corner, Vector2 Size) InShaders(Pixels part) => inMemory
        ? (new(part.X, height - part.Y), new(part.Width, -part.Height))
        : (new(part.X, part.Y), new(part.Width, part.Height));

    private static void Fit(int newWidth, int newHeight)
    {
        if ((newWidth, newHeight) == (width, height))
            return;
        foreach (var (id, colours) in (ReadOnlySpan<(uint, uint)>)[used, spare])
        {
            if (id == 0)
                continue;
            Rlgl.UnloadTexture(colours);
            Rlgl.UnloadFramebuffer(id);
        }
        (width, height, spare, waiting) = (newWidth, newHeight, default, 0);
        used = NewPicture();
    }

    private static (uint Id, uint Colours) NewPicture()
    {
        var colours = NewTexture(null, width, height);
        var id = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(id, colours, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return (id, colours);
    }

    /// <summary>Few programs draw in this way, so a fault of Mesa could go unnoticed: the upper left must be blue, not black.</summary>
    private static bool PassesTrial(QuadPainter quads)
    {
        var batch = new Batch { Key = new(Texture.White, BatchStyle.Plain, null, default) };
        batch.Add(new(Screen.Whole, Texture.White.Whole, Colour.Blue) { Bottom = Colour.Black }, default);
        Target(new(0, 0, TrialSide, TrialSide));
        quads.Begin();
        quads.Draw(batch);
        quads.End();
        var pixel = Rlgl.ReadScreenPixels(1, 1);
        var passed = pixel[0] < 9 && pixel[1] < 9 && pixel[2] > 200;
        Raylib.MemFree(pixel);
        return passed;
    }

    private static Pixels InMemory(Pixels part) => inMemory ? part with { Y = height - part.Y - part.Height } : part;

    [DllImport("libGL.so.1", EntryPoint = "glGetString")]
    private static extern nint GetString(int name);

    [DllImport("libGL.so.1", EntryPoint = "glTexImage2D")]
    private static extern void TexImage2D(
        int target, int level, int inner, int width, int height, int border, int format, int type, void* pixels);

    [DllImport("libGL.so.1", EntryPoint = "glTexSubImage2D")]
    private static extern void TexSubImage2D(
        int target, int level, int x, int y, int width, int height, int format, int type, void* pixels);

    [DllImport("libGL.so.1", EntryPoint = "glPixelStorei")]
    private static extern void PixelStore(int what, int value);

    [DllImport("libGL.so.1", EntryPoint = "glFlush")]
    private static extern void Flush();

    [DllImport("libGL.so.1", EntryPoint = "glFinish")]
    private static extern void FinishAll();

    [DllImport("libGL.so.1", EntryPoint = "glClipControl")]
    private static extern void ClipControl(int origin, int depths);

    // The package's own declaration lacks the last parameter.
    [DllImport(Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    private static extern void Blit(int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int bits);
}
