namespace Sixways.Engine.Battle;

/// <summary>What all effects of one name share.</summary>
internal sealed class EffectKind
{
    public EffectKind(Recipe recipe, PaintBox paints, RecipeBook book)
    {
        recipe.Allow(2, "life loop strikes toned tone");
        Length = recipe.Has("loop") ? float.PositiveInfinity : recipe.Number("life", 1);
        Emitters = [.. recipe.Lines.Select(line => new Emitter(line, paints, book))];
    }

    /// <summary>Seconds during which sprites are born.</summary>
    public float Length { get; }

    public Emitter[] Emitters { get; }
}
