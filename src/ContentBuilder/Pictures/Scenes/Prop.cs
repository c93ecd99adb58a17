namespace Sixways.ContentBuilder.Pictures;

/// <summary>A thing in its place in a scene. A grounded one casts a shadow; one of many is stamped instead of painted.</summary>
internal sealed record Prop(string Name, float X, float Y, float Size, Shades Roof, Shades Trim, bool Grounded = false, bool Many = false)
{
    /// <summary>Reads "name x y size colour"; a second colour may follow after a comma. The defaults are 0, 0, 1 and white.</summary>
    public static Prop Read(string[] words, Func<string, Shades> paint, bool grounded = false)
    {
        float At(int i, float other) => words.Length > i ? RecipeLine.Number(words[i]) : other;
        var colours = words.Length > 4 ? words[4].Split(',') : ["white"];
        return new(words[0], At(1, 0), At(2, 0), At(3, 1), paint(colours[0]), paint(colours[^1]), grounded);
    }
}
