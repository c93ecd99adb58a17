/*
 * Loads the recipe files of a folder into dictionaries by name, and turns them into figures,
 * effects and scenery meshes on request. The constructor reads all files, merges signatures.txt
 * into the others and works out the effect names; nothing is built yet. Figure and Effect then
 * build on the first request and keep the result, while Thing builds a new mesh at each call.
 * Names that refer to other recipes are mostly resolved during building, so such mistakes stay
 * hidden until then; Check brings them out by building everything.
 */
namespace Sixways.Engine.Battle;

/// <summary>The recipes of one folder. Figures and effects are made from them at first use and then shared.</summary>
public sealed class RecipeBook
{
    private const string NoStance = "none";

    private readonly Dictionary<string, Recipe> figures, palettes, bodies, clips, effects, tones, themes, hours;
    /// <summary>
    /// Effects under the names that callers use, which for toned ones include the tone, unlike the
    /// keys of the effects dictionary.
    /// </summary>
    private readonly Dictionary<string, (Recipe Recipe, Recipe? Tone)> effectsByName = [];
    private readonly Dictionary<string, FigureKind> figureKinds = [];
    private readonly Dictionary<string, EffectKind> effectKinds = [];
    private readonly MeshBuilder meshes;

    public RecipeBook(string folder)
    {
        Dictionary<string, Recipe>[] Read(string file, params string[] kinds) => Recipe.Read(Path.Combine(folder, file), kinds);

        var figureFile = Read("figures.txt", "figure", "palette");
        var effectFile = Read("effects.txt", "effect", "tone");
        var partFile = Read("parts.txt", "part", "outline");
        (figures, palettes) = (figureFile[0], figureFile[1]);
        (effects, tones) = (effectFile[0], effectFile[1]);
        bodies = Read("bodies.txt", "body")[0];
        clips = Read("clips.txt", "clip")[0];
        var mapFile = Read("maps.txt", "theme", "hour");
        (themes, hours) = (mapFile[0], mapFile[1]);
        var signatures = Read("signatures.txt", "part", "outline", "body", "clip", "figure", "effect");
        // Zip pairs by position, so this list must keep the order of the kinds read above. Add
        // fills the existing dictionaries, so figures, clips and the others hold the merged
        // recipes from here on.
        foreach (var (own, all) in signatures.Zip([partFile[0], partFile[1], bodies, clips, figures, effects]))
            Recipe.Add(own, all);
        // This follows the merge so that the parts and outlines of signatures.txt are already in
        // the dictionaries handed over.
        meshes = new(partFile[0], partFile[1]);
        PartNames = partFile[0].Keys;
        foreach (var (name, recipe) in effects)
        {
            if (!recipe.Has("toned"))
                effectsByName[name] = (recipe, recipe.Has("tone") ? recipe.Named(tones, recipe.Text("tone"), "tone") : null);
            // A toned effect is listed once per tone and not under its bare name: "burst" with the
            // tones "fire" and "ice" gives "burst_fire" and "burst_ice". For other effects the
            // filter lets no tone through.
            foreach (var tone in tones.Values.Where(_ => recipe.Has("toned")))
                effectsByName[$"{name}_{tone[1]}"] = (recipe, tone);
        }
    }

    public IReadOnlyCollection<string> FigureNames => figures.Keys;
    public IReadOnlyCollection<string> EffectNames => effectsByName.Keys;
    public IReadOnlyCollection<string> ThemeNames => themes.Keys;
    public IReadOnlyCollection<string> HourNames => hours.Keys;
    public IReadOnlyCollection<string> PartNames { get; }

    public FigureKind? Figure(string name)
    {
        // An unknown name leaves kind null. If Build throws, nothing is stored, and the next
        // request tries again.
        if (!figureKinds.TryGetValue(name, out var kind) && figures.TryGetValue(name, out var recipe))
            figureKinds[name] = kind = Build(recipe);
        return kind;
    }

    /// <summary>The moment of an effect at which it strikes; null when its recipe names none.</summary>
    public float? StrikeOf(string effect) =>
        effectsByName.GetValueOrDefault(effect).Recipe is { } recipe && recipe.Has("strikes") ? recipe.Number("strikes", 0) : null;

    /// <summary>Whether an effect, named without its tone, sheds light.</summary>
    public bool Glows(string effect) =>
        effects.TryGetValue(effect, out var recipe) && recipe.Lines.Exists(line => line.Has("colour") && line.Text("colour").Contains('!'));

    /// <summary>The "light", "main" or "dark" of a tone, as it is written; null when there is none.</summary>
    public string? ToneColour(string tone, string shade) => tones.GetValueOrDefault(tone)?.Text(shade);

    /// <summary>Makes everything once, meshes too, and throws a <see cref="RecipeFault"/> for the first line that is wrong.</summary>
    public void Check()
    {
        var skeletons = bodies.Values.Select(body => new Skeleton(body)).ToList();
        foreach (var track in clips.Values.SelectMany(clip => clip.Lines))
        {
            // One body with the bone is enough here; it need not be the body that the clip is
            // played on.
            if (!skeletons.Exists(skeleton => skeleton.Has(PoseClip.BoneOf(track))))
                throw track.Wrong($"no body has a bone '{PoseClip.BoneOf(track)}'");
        }
        // Build hands the meshes over as a delegate, so making the figure alone would not reach
        // mistakes in its parts.
        foreach (var name in FigureNames)
            Figure(name)!.Mesh(fine: true);
        foreach (var name in EffectNames)
            Effect(name);
        foreach (var theme in themes.Values)
            BattleMap.Check(theme, this);
        // Each hour is checked against each theme: two hours and three themes make six checks.
        foreach (var (hour, theme) in hours.Values.SelectMany(_ => themes.Values, (hour, theme) => (hour, theme)))
            BattleMap.Check(hour, theme, this);
    }

    internal EffectKind? Effect(string name)
    {
        // An effect without a tone is painted from the palette "base", which must therefore exist.
        if (!effectKinds.TryGetValue(name, out var kind) && effectsByName.TryGetValue(name, out var found))
            effectKinds[name] = kind = new(found.Recipe, new PaintBox(found.Tone ?? palettes["base"]), this);
        return kind;
    }

    internal Recipe? Theme(string name) => themes.GetValueOrDefault(name);

    internal Recipe? Hour(string name) => hours.GetValueOrDefault(name);

    /// <summary>A single part such as a tree or a gate, in the paints of a theme and an hour.</summary>
    internal FigureMesh Thing(string part, Recipe theme, Recipe asker, Recipe? hour = null)
    {
        // Only the first indented line of a theme or hour is read as its paints.
        PaintBox Box(Recipe owner, PaintBox behind) =>
            new(owner.Lines.FirstOrDefault() ?? throw owner.Wrong("the paints are missing"), behind);

        // The boxes are stacked: the scenery palette lies behind the theme's paints, and those lie
        // behind the hour's if there is one.
        var paints = Box(theme, Paints("scenery", theme));
        paints = hour == null ? paints : Box(hour, paints);
        return meshes.Build(asker, [part], paints, new(bodies["thing"]), Detail.Plain);
    }

    private PaintBox Paints(string name, Recipe asker)
    {
        var recipe = asker.Named(palettes, name, "palette");
        // The word after a palette's name is the palette behind it, built the same way. Select is
        // lazy, so only the first such word is followed. The chain has to end in a palette that
        // names none, which gets null behind it.
        return new(recipe, recipe.After(1).Select(behind => Paints(behind, recipe)).FirstOrDefault());
    }

    /// <summary>A recipe reads: figure name body stance palette parts..., with size and own colours as options.</summary>
    private FigureKind Build(Recipe recipe)
    {
        var skeleton = new Skeleton(recipe.Named(bodies, recipe[2], "body"));
        var paints = new PaintBox(recipe, Paints(recipe[4], recipe));
        var stance = ClipsOf(recipe[3]);
        // A stance without clips is taken for a misspelling unless the recipe says "none"
        // outright.
        if (stance.Count == 0 && recipe[3] != NoStance)
            throw recipe.Wrong($"no stance '{recipe[3]}'");

        Dictionary<string, PoseClip> states = [];
        // The key is the part after the dot, so "guard.idle" becomes the state "idle". The stance
        // comes second and thereby replaces clips of the body that have the same state.
        foreach (var clip in ClipsOf(skeleton.Clips).Concat(stance))
            states[clip[1].Split('.')[1]] = new(clip, skeleton);
        return new(skeleton, recipe.Number("size", 1), states, detail => meshes.Build(recipe, recipe.After(4), paints, skeleton, detail));
    }

    /// <summary>
    /// The dot belongs to the prefix, so the owner "bow" does not pick up "bowman.idle". It also
    /// ensures that Build finds a second part when it splits the name.
    /// </summary>
    private List<Recipe> ClipsOf(string owner) =>
        [.. clips.Values.Where(clip => clip[1].StartsWith(owner + '.', StringComparison.Ordinal))];
}
