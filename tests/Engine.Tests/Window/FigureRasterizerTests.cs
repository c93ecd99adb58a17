/*
 * Draws one list of figures twice, with FigurePainter on the graphics card and with
 * FigureRasterizer on the processor, and compares the pictures pixel by pixel. Both get the same
 * view, light, line width and dimming from one FigureLook. Read copies each result out of its
 * texture into an array, so it outlives later drawing. The window has to exist before any texture
 * is made, which is why the application is a field and is disposed after the test.
 */
using Raylib_cs;
using Sixways.Engine.Battle;

namespace Sixways.Engine.Tests.Window;

/// <summary>With and without a graphics card a battle's figures are drawn by different means, which must give one picture.</summary>
public sealed unsafe class FigureRasterizerTests : IDisposable
{
    private const int Width = 480, Height = 270;
    private const float Line = 0.03f, Dim = 0.4f;

    private readonly Application app = Application.Windowed();

    public void Dispose() => app.Dispose();

    [Fact]
    public void TheProcessorsDrawFiguresAsAGraphicsCardDoes()
    {
        var figures = new List<Figure>
        {
            Stand("tent-peg", -3, 1),
            Stand("milemarker", -1, 1.5f) with { Dims = true },
            Stand("lostling", 0.5f, 2) with { Alpha = 0.5f },
            Stand("gatecrasher", 2.5f, 1) with { Tint = new(1, 0.5f, 0.5f), Flash = new(0.2f) },
            // In its place a painted person is seen.
            Stand("odrin", 0.5f, 2.2f) with { IsPainted = true },
            // Beyond the picture's edge, and behind the eye.
            Stand("muddle", 6, 1),
            Stand("muddle", 0, 1) with { Placement = Matrix4x4.CreateTranslation(0, 6, 14) },
        };
        var eye = new Vector3(0, 5, 9);
        var toEye = Vector3.Normalize(eye);
        var matrix = Matrix4x4.CreateLookAt(eye, new(0, 1, 0), Vector3.UnitY)
            * Matrix4x4.CreatePerspectiveFieldOfView(0.6f, (float)Width / Height, 2, 150);
        var look = new FigureLook(new(matrix, eye, toEye, Vector3.UnitY), Light.Indoors, Line, Dim, Width, Height);

        using var canvas = new Battle.RenderTarget(Width, Height);
        canvas.Begin();
        new FigurePainter("small.vs", "small.fs").Draw(figures, look.View, look.Light, Line, Dim);
        var card = Read(canvas.Colours);
        var scanner = new FigureRasterizer();
        var processors = Read(scanner.Draw(figures, look).Colours);

        // Between a twentieth and a half of the pixels must be covered, since two empty pictures
        // would agree as well.
        Assert.InRange(card.Count(pixel => pixel.A > 0), Width * Height / 20, Width * Height / 2);
        // At most 129 of the 129600 pixels may differ by more than 2 steps in a channel, which
        // leaves room for rounding along edges.
        Assert.InRange(card.Zip(processors).Count(pair => Distance(pair.First, pair.Second) > 2), 0, Width * Height / 1000);

        // Where figures have stood the picture is clear again.
        Assert.All(Read(scanner.Draw([], look).Colours), pixel => Assert.Equal(0, pixel.A));
    }

    private static Figure Stand(string recipe, float x, float size)
    {
        var puppet = new Puppet(PackagedRecipes.Figure(recipe)!);
        // Without a clip the puppet takes its resting pose. This comes before the bones are handed
        // to the figure.
        puppet.Pose(clip: null, seconds: 0);
        // The scale comes first, so it enlarges the figure around its own origin and leaves x as
        // given.
        return new(puppet.Kind.Mesh(fine: false), puppet.Bones, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x, 0, 0));
    }

    /// <summary>
    /// The largest difference in any channel. Bytes are subtracted as int, so a negative result
    /// does not wrap round.
    /// </summary>
    private static int Distance(Color one, Color other) =>
        new[] { one.R - other.R, one.G - other.G, one.B - other.B, one.A - other.A }.Max(Math.Abs);

    private static Color[] Read(uint texture)
    {
        // The pixels arrive in native memory that the caller owns, so they are copied before being
        // freed. The texture must measure Width by Height, because the span's length is taken from
        // these constants.
        var pixels = (Color*)Rlgl.ReadTexturePixels(texture, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        Color[] read = [.. new ReadOnlySpan<Color>(pixels, Width * Height)];
        Raylib.MemFree(pixels);
        return read;
    }
}
