namespace Sixways.Engine.Battle;

/// <summary>What all effects of one name share.</summary>
internal sealed class EffectKind
{
    public EffectKind(Recipe recipe, PaintBox paints, RecipeBook book)
    {
        recipe.Allow(2, "life loop body grow toned");
        Length = recipe.Has("loop") ? float.PositiveInfinity : recipe.Number("life", 1);
        Grow = recipe.Number("grow", 0);
        Emitters = [.. recipe.Lines.Select(line => new Emitter(line, paints))];
        if (recipe.Has("body"))
            Body = book.Figure(recipe.Text("body")) ?? throw recipe.Wrong($"no figure '{recipe.Text("body")}'");
    }

    /// <summary>Seconds during which sprites are born.</summary>
    public float Length { get; }

    /// <summary>Seconds that the body takes to reach its size, and to lose it.</summary>
    public float Grow { get; }
    public Emitter[] Emitters { get; }

    /// <summary>The solid piece that some effects carry, such as an arrow.</summary>
    public FigureKind? Body { get; }
}
