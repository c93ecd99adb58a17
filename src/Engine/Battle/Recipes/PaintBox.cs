namespace Sixways.Engine.Battle;

/// <summary>The paints that a line names in its options; a name that is missing is looked up in the box behind.</summary>
internal sealed class PaintBox(Recipe line, PaintBox? behind = null)
{
    private readonly Dictionary<string, Paint> paints = line.Options
        .Where(option => option.Key != "size")
        .ToDictionary(option => option.Key, option => Paint.Parse(option.Value, line));

    /// <summary>Finds "main", "main*0.8" for a darker main, "main!" for a glowing one, or a plain colour such as "ffd840".</summary>
    public Paint Find(string name, Recipe asker)
    {
        if (name.Split('*') is [var plain, var factor])
        {
            var paint = Find(plain, asker);
            return paint with { Colour = paint.Colour * asker.ToNumber(factor) };
        }
        if (name.EndsWith('!'))
            return Find(name[..^1], asker) with { Finish = Finish.Glow };
        return paints.TryGetValue(name, out var own) ? own : behind?.Find(name, asker) ?? Paint.Parse(name, asker);
    }
}
