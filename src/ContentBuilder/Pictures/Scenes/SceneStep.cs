using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The words of one step of a scene, read by their places; its name is at 0. Colours are seen in the light of the dusk.</summary>
internal readonly record struct SceneStep(string[] Words, SKColor Dusk)
{
    /// <summary>A shorter word is a number.</summary>
    private const int ColourDigits = 6;

    public string Name => Words[0];

    public float this[int place] => RecipeLine.Number(Words[place]);

    public bool Has(int place) => place < Words.Length;

    /// <summary>The dice whose seed follows the name.</summary>
    public Random Chance() => new((int)this[1]);

    public SKColor Colour(int place) => Air.Lit(RecipeLine.Colour(Words[place]), Dusk);

    public SKColor[] Colours(int from) =>
        [.. Enumerable.Range(from, Words[from..].TakeWhile(word => word.Length >= ColourDigits).Count()).Select(Colour)];

    public SKRect Area(int from) => new(this[from], this[from + 1], this[from + 2], this[from + 3]);

    public SKPoint[] Points(int from) => [.. Words[from..].Select(RecipeLine.Number).Chunk(2).Select(at => new SKPoint(at[0], at[1]))];

    public SKPath Outline(int from) => Brush.Svg(string.Join(' ', Words[from..]));
}
