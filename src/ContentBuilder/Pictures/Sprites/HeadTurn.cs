using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>A head that looks aside: parts further forward move further, and get narrower beyond the middle.</summary>
/// <param name="Way">How far the head turns.</param>
/// <param name="Gaze">How much further the eyes look.</param>
internal sealed record HeadTurn(SKPoint Way, SKPoint Gaze)
{
    public const string Word = "turn";

    /// <summary>The middle of every head, and how far from it nothing moves any more.</summary>
    private static readonly SKPoint Middle = new(50, 46), Reach = new(29, 38);

    /// <summary>Reads "x,y,x,y": the way of the head, then that of the eyes, which may be missing.</summary>
    public static HeadTurn Read(string text)
    {
        var numbers = text.Split(',').Select(RecipeLine.Number).ToArray();
        return new(new(numbers[0], numbers[1]), new(numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3)));
    }

    /// <param name="head">Where the head stands.</param>
    /// <param name="depth">How far forward the shape is; below 0 it is behind the head and moves the other way.</param>
    /// <param name="looks">Whether it moves with the gaze.</param>
    public SKPath Turn(SKPath path, SKMatrix head, float depth, bool looks) =>
        Brush.Moved(path, head, point => Turn(point, depth) + (looks ? Gaze : SKPoint.Empty));

    private SKPoint Turn(SKPoint point, float depth)
    {
        var (x, y) = ((point.X - Middle.X) / Reach.X, (point.Y - Middle.Y) / Reach.Y);
        var share = depth < 0 ? Math.Max(depth, -1) : depth * Math.Max(0, 1 - x * x - y * y);
        return new(point.X + share * Way.X, point.Y + share * Way.Y);
    }
}
