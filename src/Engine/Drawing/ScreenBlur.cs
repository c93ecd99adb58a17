/*
 * Copies a part of the frame into the first of a row of small textures, draws each into the next
 * with QuadPainter.Fill, and stretches the last one back over the frame. Apply covers the area
 * itself, Surround only the rims beside it. Both go through Shrink, which leaves a small texture
 * as the target, so they must target the frame again before they draw.
 */
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Blurs what is on the screen by halving it a few times and stretching it back.</summary>
internal sealed class ScreenBlur
{
    private static readonly int[] Divisors = [2, 4, 8, 16, 8, 4];

    private const float Dusk = .7f;

    private readonly RenderTexture2D[] steps = Array.ConvertAll(Divisors, MakeStep);

    public void Apply(QuadPainter quads, Box area)
    {
        Shrink(quads, area);
        FrameSurface.Target(Pixels.Of(area));
        quads.Fill(steps[^1].Texture.Id);
    }

    /// <summary>Lets the blurred picture go on, darker, where a window of another shape leaves room around it.</summary>
    public void Surround(QuadPainter quads, Box area, Box window)
    {
        Shrink(quads, area);
        // The larger ratio makes the picture cover the whole window: an area of 1280 by 720 in a
        // window of 1280 by 800 grows to about 1422 by 800.
        var size = area.Size * MathF.Max(window.Width / area.Width, window.Height / area.Height);
        FrameSurface.Target(Pixels.Of(Box.Around(window.Centre, size)));
        var sideways = area.Width < window.Width;
        Box[] rims = sideways
            ? [window with { Width = area.Left }, window with { X = area.Right, Width = window.Right - area.Right }]
            : [window with { Height = area.Bottom }, window with { Y = area.Top, Height = window.Top - area.Top }];
        foreach (var rim in rims)
        {
            // The viewport spans the area too, so only the scissor keeps the sharp picture there
            // from being painted over.
            FrameSurface.Scissor(Pixels.Of(rim));
            quads.Fill(steps[^1].Texture.Id, Dusk);
        }
        Rlgl.DisableScissorTest();
        FrameSurface.Target(Pixels.Of(area));
    }

    private void Shrink(QuadPainter quads, Box area)
    {
        FrameSurface.CopyTo(steps[0].Id, Pixels.Of(area), steps[0].Texture.Width, steps[0].Texture.Height);
        for (var i = 1; i < steps.Length; i++)
        {
            FrameSurface.Enter(steps[i].Id);
            Rlgl.Viewport(0, 0, steps[i].Texture.Width, steps[i].Texture.Height);
            quads.Fill(steps[i - 1].Texture.Id);
        }
    }

    private static RenderTexture2D MakeStep(int divisor)
    {
        var step = Raylib.LoadRenderTexture(Screen.Width / divisor, Screen.Height / divisor);
        // Where a step halves the last one, a bilinear read averages four pixels. Clamping keeps
        // the opposite edge from bleeding in.
        Raylib.SetTextureFilter(step.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(step.Texture, TextureWrap.Clamp);
        return step;
    }
}
