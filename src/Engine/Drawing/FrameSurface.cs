using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>
/// What frames are drawn on: the window or, with software rendering, a picture in memory. Mesa draws upright quads several times as fast
/// on a picture without depths whose colours are in the window's order. The picture is upside down, as windows are in memory, so that it
/// can be copied to the window as it is.
/// </summary>
internal static unsafe class FrameSurface
{
    private const int ColourBits = 0x4000, LowerLeft = 0x8CA1, UpperLeft = 0x8CA2, DepthsFromMinusOne = 0x935E;
    private const uint ReadBuffer = 0x8CA8, DrawBuffer = 0x8CA9;
    private const int TrialSide = 8;

    private static (uint Id, uint Colours) used, spare;
    private static int width, height;

    /// <summary>The frame that is shown while the next one is prepared; 0 for none.</summary>
    private static uint waiting;

    private static bool mayWait;

    /// <summary>The frame buffer's number; 0 is the window.</summary>
    public static uint Id => used.Id;

    /// <summary>Whether the last frame is still on it when the next one begins; a window may have lost it.</summary>
    public static bool Lasts => IsSoftware;

    public static bool IsUpsideDown => IsSoftware;

    /// <summary>Whether Mesa draws with the processors, because there is no graphics card.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>Chooses the surface for a window that has just been opened.</summary>
    public static void Choose(QuadPainter quads)
    {
        (used, spare, waiting, width, height) = (default, default, 0, 0, 0);
        MesaFences.Forget();
        IsSoftware = LibGl.IsSoftware;
        if (!IsSoftware)
            return;
        Fit(TrialSide, TrialSide);
        IsSoftware = PassesTrial(quads);
        if (IsSoftware)
            TextureThread.Open();
        else
            used = default;
    }

    public static void Begin()
    {
        if (IsSoftware)
            Fit(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>To be called before a frame is drawn. The last frame keeps its picture if it is still to be shown.</summary>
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
        if (IsSoftware && frame != Rlgl.GetActiveFramebuffer())
            MesaFences.Hold();
        Rlgl.EnableFramebuffer(frame);
    }

    /// <summary>Draws to a part of the window from now on.</summary>
    public static void Target(Pixels part)
    {
        Enter(Id);
        var (x, y, w, h) = InMemory(part);
        Rlgl.Viewport(x, y, w, h);
        if (IsSoftware)
            LibGl.ClipControl(UpperLeft, DepthsFromMinusOne);
    }

    /// <summary>To be called before drawing to another picture, which stands upright.</summary>
    public static void Leave()
    {
        if (IsSoftware)
            LibGl.ClipControl(LowerLeft, DepthsFromMinusOne);
    }

    public static void Scissor(Pixels part)
    {
        Rlgl.EnableScissorTest();
        var (x, y, w, h) = InMemory(part);
        Rlgl.Scissor(x, y, w, h);
    }

    /// <summary>Copies a part of the window as it is now; on a surface that is upside down, so is the copy.</summary>
    public static void CopyTo(uint frame, Pixels part, int width, int height)
    {
        var (x, y, w, h) = InMemory(part);
        Copy(Id, (x, y, x + w, y + h), frame, width, height);
    }

    /// <summary>With software rendering, the other processors begin with what has been drawn so far.</summary>
    public static void Advance()
    {
        if (IsSoftware)
            Send();
    }

    /// <summary>With software rendering, waits until everything has been drawn, so that its time can be measured.</summary>
    public static void Await()
    {
        if (!IsSoftware)
            return;
        MesaFences.Hold();
        LibGl.Finish();
    }

    /// <summary>
    /// To be called when <see cref="Battle.FigureRasterizer"/> has filled a frame's figures. Meanwhile Mesa has finished the frame before,
    /// which is shown here; this one may be shown during the next one in the same way.
    /// </summary>
    public static void Overlap()
    {
        ShowWaiting();
        mayWait = IsSoftware;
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
        else if (IsSoftware)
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
        LibGl.Flush();
    }

    /// <summary>
    /// Where a part of the window begins, and its size, in the pixels that shaders count; a height below 0 counts downwards.
    /// </summary>
    public static (Vector2 Corner, Vector2 Size) InShaders(Pixels part) => IsSoftware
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
        var colours = TextureUpload.NewTexture(null, width, height);
        var id = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(id, colours, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return (id, colours);
    }

    /// <summary>Few programs draw in this way, so Mesa may have faults here: the upper left must be blue, not black.</summary>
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

    private static Pixels InMemory(Pixels part) => IsSoftware ? part with { Y = height - part.Y - part.Height } : part;

    // The package's own declaration lacks the last parameter.
    [DllImport(Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    private static extern void Blit(int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int bits);
}
