using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>An off-screen picture that is drawn into, and whose colours and depths can be read afterwards.</summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    private readonly uint frame = Rlgl.LoadFramebuffer();

    public RenderTarget(int width, int height)
    {
        (Width, Height) = (width, height);
        Colours = NewTexture(null, width, height);
        Depths = Rlgl.LoadTextureDepth(width, height, false);
        Rlgl.FramebufferAttach(frame, Colours, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(frame, Depths, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public int Width { get; }
    public int Height { get; }
    public uint Colours { get; }
    public uint Depths { get; }

    /// <summary>A smooth texture of these pixels, or an empty one.</summary>
    public static uint NewTexture(void* pixels, int width, int height)
    {
        var texture = TextureUpload.NewTexture(pixels, width, height);
        foreach (var filter in (int[])[Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_MAG_FILTER])
            Rlgl.TextureParameters(texture, filter, Rlgl.TEXTURE_FILTER_LINEAR);
        foreach (var wrap in (int[])[Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_T])
            Rlgl.TextureParameters(texture, wrap, Rlgl.TEXTURE_WRAP_CLAMP);
        return texture;
    }

    /// <summary>Clears the target and draws into it from now on.</summary>
    public void Begin() => Begin(Width, Height);

    /// <summary>Draws into the target from now on, over what it already shows.</summary>
    public void GoOn() => GoOn(Width, Height);

    /// <summary>The same for a corner of the target alone.</summary>
    public void Begin(int width, int height)
    {
        GoOn(width, height);
        Rlgl.EnableDepthMask();
        if (width < Width || height < Height)
        {
            // One pixel more, because smoothing reads beyond the corner's edge.
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(0, 0, width + 1, height + 1);
        }
        Raylib.ClearBackground(Color.Blank);
        Rlgl.DisableScissorTest();
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(Colours);
        // The depths go with their frame.
        Rlgl.UnloadFramebuffer(frame);
    }

    private void GoOn(int width, int height)
    {
        FrameSurface.Leave();
        FrameSurface.Enter(frame);
        Rlgl.Viewport(0, 0, width, height);
    }
}
