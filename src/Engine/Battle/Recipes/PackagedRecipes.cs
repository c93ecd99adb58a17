namespace Sixways.Engine.Battle;

/// <summary>The recipes of the running game. What is missing or damaged is logged once and not shown.</summary>
public static class PackagedRecipes
{
    /// <summary>Where the recipes lie, below the content's sources and below the packaged content alike.</summary>
    public const string Folder = "models/recipes";

    private static readonly PerApplication<HashSet<string>> Reported = new(() => []);
    private static (string Folder, RecipeBook Book)? opened;
    private static Painted? last;

    /// <summary>All landmarks of a map with their corners.</summary>
    public static IEnumerable<(string Part, IReadOnlyList<Vector3> Corners)> Landmarks(
        string theme, IEnumerable<Vector3[]> paths, IEnumerable<Vector3> bases, IReadOnlyList<Landmark> sights)
    {
        foreach (var mark in MapLayout.Of(paths, bases, [], sights).Landmarks)
        {
            var turn = Matrix4x4.CreateRotationY(float.DegreesToRadians(mark.Facing));
            var corners = Find("theme", theme,
                book => book.Theme(theme) is { } recipe ? book.Thing(mark.Part, recipe, recipe) : null)?.AllPositions;
            yield return (mark.Part, [.. (corners ?? []).Select(corner =>
                StageSpace.Mirror(Vector3.Transform(corner, turn) + mark.Position))]);
        }
    }

    internal static FigureKind? Figure(string name) => Find("figure", name, book => book.Figure(name));

    internal static EffectKind? Effect(string name) => Find("effect", name, book => book.Effect(name));

    internal static FigureMesh? Mesh(FigureKind kind, bool fine) => Find("mesh", "of a figure", _ => kind.Mesh(fine));

    /// <summary>The map as <see cref="LayOut"/> makes it; waits for it.</summary>
    internal static BattleMap? Map(string theme, string hour, MapLayout layout) =>
        Find("theme", theme, _ => LayOut(theme, hour, layout)?.GetAwaiter().GetResult());

    /// <summary>Prepares a map on another thread. The last one is kept, because battles often follow each other on one map.</summary>
    internal static Task<BattleMap>? LayOut(string theme, string hour, MapLayout layout) => Find("theme", theme, book =>
    {
        if (book.Theme(theme) is not { } recipe)
            return null;
        var light = Find("hour", hour, _ => book.Hour(hour));
        if (last is not { } kept || (kept.Theme, kept.Hour) != (recipe, light) || !kept.Layout.IsLike(layout))
            last = kept = new(recipe, light, layout, Outside.Run(() => new BattleMap(recipe, light, layout, book)));
        return kept.Map;
    });

    private static T? Find<T>(string kind, string name, Func<RecipeBook, T?> find) where T : class
    {
        if (name == "")
            return null;

        var problem = $"There is no {kind} '{name}'.";
        try
        {
            if (opened?.Folder != Resources.Folder)
                opened = (Resources.Folder, new(Path.Combine(Resources.Folder, Folder)));
            if (find(opened.Value.Book) is { } found)
                return found;
        }
        catch (Exception fault) when (fault is RecipeFault or IOException)
        {
            problem = $"The recipes are damaged: {fault.Message}";
        }
        if (Reported.Value.Add(problem))
            Log.Error(problem);
        return null;
    }

    private sealed record Painted(Recipe Theme, Recipe? Hour, MapLayout Layout, Task<BattleMap> Map);
}
