namespace Sixways.Engine.Battle;

/// <summary>
/// The paints that a line names in its options; a missing name is looked up in the box behind. A paint without a material has the material
/// of the paint with its name there.
/// </summary>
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
        if (!paints.TryGetValue(name, out var own))
            return behind?.Find(name, asker) ?? Paint.Parse(name, asker);
        return own.Finish == Finish.Matte && behind?.Own(name) is { HasGrain: true } same ? own with { Finish = same.Finish } : own;
    }

    private Paint? Own(string name) => paints.TryGetValue(name, out var own) ? own : behind?.Own(name);
}
