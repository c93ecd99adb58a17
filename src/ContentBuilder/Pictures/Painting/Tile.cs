using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>
/// One sprite in one size: its body, the margin for shadow and glow, and the edges of the body that keep their size when the middle
/// stretches. The painter gets the body's rectangle.
/// </summary>
internal sealed record Tile(string Name, int Width, int Height, int Margin, Action<SKCanvas, SKRect> Paint, int EdgeX = 0, int EdgeY = 0)
{
    private const int Middle = 8;

    public int FullWidth => Width + 2 * Margin;

    public int FullHeight => Height + 2 * Margin;

    public int PixelWidth => FullWidth * Density;

    public int PixelHeight => FullHeight * Density;

    private int Density => EdgeX > 0 ? SpriteFrame.SlicedDensity : 1;

    /// <summary>A square picture in each of the sizes; its margin is a share of its side.</summary>
    public static IEnumerable<Tile> Squares(string name, int[] sides, float margin, Action<SKCanvas, SKRect> paint) =>
        sides.Select(side => new Tile(name, side, side, (int)MathF.Ceiling(side * margin), paint));

    /// <summary>A ground that stretches both ways.</summary>
    public static Tile Plate(string name, int edge, int margin, Action<SKCanvas, SKRect> paint) =>
        new(name, 2 * edge + Middle, 2 * edge + Middle, margin, paint, edge, edge);

    /// <summary>A body of one height that stretches sideways.</summary>
    public static Tile Strip(string name, int edge, int height, int margin, Action<SKCanvas, SKRect> paint) =>
        new(name, 2 * edge + Middle, height, margin, paint, edge);

    public SKImage Picture() => Brush.Picture(PixelWidth, PixelHeight, canvas =>
    {
        canvas.Scale(Density);
        Paint(canvas, SKRect.Create(Margin, Margin, Width, Height));
    });
}
