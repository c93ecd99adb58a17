using System.Runtime.InteropServices;
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Blurs what is on the screen by halving it a few times and stretching it back.</summary>
internal sealed class ScreenBlur
{
    private const int ColourBits = 0x4000;
    private const uint ReadBuffer = 0x8CA8;
    private const uint DrawBuffer = 0x8CA9;

    private static readonly int[] Divisors = [2, 4, 8, 16, 8, 4];

    private readonly RenderTexture2D[] steps = Array.ConvertAll(Divisors, MakeStep);

    public void Apply(QuadPainter quads, Box area)
    {
        Rlgl.BindFramebuffer(ReadBuffer, 0);
        Rlgl.BindFramebuffer(DrawBuffer, steps[0].Id);
        var first = steps[0].Texture;
        Blit((int)area.Left, (int)area.Bottom, (int)area.Right, (int)area.Top, 0, 0, first.Width, first.Height, ColourBits);
        for (var i = 1; i < steps.Length; i++)
        {
            Rlgl.EnableFramebuffer(steps[i].Id);
            Rlgl.Viewport(0, 0, steps[i].Texture.Width, steps[i].Texture.Height);
            quads.Fill(steps[i - 1].Texture.Id);
        }
        FramePainter.Target(area);
        quads.Fill(steps[^1].Texture.Id);
    }

    // The package's own declaration lacks the last parameter.
    [DllImport(Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    private static extern void Blit(int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int bits);

    private static RenderTexture2D MakeStep(int divisor)
    {
        var step = Raylib.LoadRenderTexture(Screen.Width / divisor, Screen.Height / divisor);
        Raylib.SetTextureFilter(step.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(step.Texture, TextureWrap.Clamp);
        return step;
    }
}
