using Sixways.Engine.Battle;
using SkiaSharp;

namespace Sixways.Engine;

/// <summary>One line of outlined text that stands in the scene, centred in its object's x and y.</summary>
public sealed class SceneText : Renderer
{
    private const int FontPixels = 48, EdgePixels = 4, LinePixels = 72, WidestPixels = 2048;

    [NotCopied] private Texture? picture;

    public string Text
    {
        get;
        set => (field, picture) = (value, value == field ? picture : null);
    } = "";

    /// <summary>The height of the line, in its object's units.</summary>
    public float Height { get; set; } = 1;

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        if (Text == "")
            return;
        picture ??= Write();
        var size = Matrix4x4.CreateScale(Height / 2 * picture.Width / picture.Height, Height / 2, 1);
        contents.Cards.Add(new(picture.Id, new(0, 0, 1, 1), size * Placement, colour, Fill: 1));
    }

    private Texture Write()
    {
        // The highest letter decides the face, because a Chinese one has the Latin letters too.
        using var font = new SKFont(Typefaces.Of(Face.Strong, Text.EnumerateRunes().Max()).Typeface, FontPixels);
        using var ink = new SKPaint { IsAntialias = true, StrokeWidth = 2 * EdgePixels, StrokeJoin = SKStrokeJoin.Round };
        var width = Math.Min((int)font.MeasureText(Text) + 4 * EdgePixels, WidestPixels);
        using var bitmap = new SKBitmap(width, LinePixels, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        foreach (var isEdge in (bool[])[true, false])
        {
            (ink.IsStroke, ink.Color) = (isEdge, isEdge ? SKColors.Black : SKColors.White);
            canvas.DrawText(Text, 2 * EdgePixels, FontPixels + EdgePixels, SKTextAlign.Left, font, ink);
        }
        return new(Text, width, LinePixels, bitmap.Bytes);
    }
}
