using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Where the eyes, brows and glasses are in a face. This makes people differ.</summary>
/// <param name="Apart">How much further than usual each is from the nose.</param>
/// <param name="Down">How much lower they are.</param>
/// <param name="Size">How large they are.</param>
internal sealed record EyeSet(float Apart, float Down, float Size)
{
    public const string Word = "eyes";

    private const float Middle = 50;

    private static readonly string[] Layers = [LayerKind.Eyes, "brows", "glasses"];

    /// <summary>The middle of the right eye.</summary>
    private static readonly SKPoint Eye = new(60, 49);

    public static bool IsWord(string word) => word.StartsWith($"{Word}=");

    /// <summary>Reads "apart,down,size".</summary>
    public static EyeSet Read(string text)
    {
        var numbers = text.Split(',').Select(RecipeLine.Number).ToArray();
        return new(numbers[0], numbers[1], numbers[2]);
    }

    public SKPath Set(SKPath path, SKMatrix head, LayerKind layer) =>
        Layers.Contains(layer.Name) ? Brush.Moved(path, head, Set) : new(path);

    private SKPoint Set(SKPoint point)
    {
        var side = point.X < Middle ? -1 : 1;
        var aside = (point.X - Middle) * side - (Eye.X - Middle);
        return new(Middle + side * (Eye.X - Middle + Apart + aside * Size), Eye.Y + Down + (point.Y - Eye.Y) * Size);
    }
}
