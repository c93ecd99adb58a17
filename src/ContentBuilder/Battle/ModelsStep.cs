/*
 * Turns the recipes under content/models into the game's models and effects, and refuses names
 * that they do not define. Build copies the recipes first and reads the book from those copies, so
 * each later stage works with what is packaged. The names in the tables are held against that
 * book, and then one OutputFolder takes the fixed templates, the models and the effects in turn.
 * Problems end the step as a ContentFault that points into the sources.
 */
using Sixways.ContentBuilder.Pictures;
using Sixways.ContentBuilder.Tables;
using Sixways.Engine.Battle;

namespace Sixways.ContentBuilder.Battle;

/// <summary>Checks and packages the recipes, with a template for every model and effect and the record of the animators' times.</summary>
public sealed class ModelsStep : ContentStep
{
    public const string Sources = "content/models";

    private const string Recipes = "recipes";

    public override string Name => "models";

    /// <summary>
    /// The persons' file counts because ClipSets reads each stance from it; without it, a changed
    /// stance would leave an earlier cached result in use.
    /// </summary>
    public override string[] Inputs =>
    [
        Sources, $"{RecipeLine.Folder}/{People.PersonsFile}", "src/ContentBuilder/Battle", "src/Engine/Battle", .. TablesStep.Sources,
    ];

    public override void Build(string root, string output)
    {
        var sources = Path.Combine(root, Sources);
        var tables = TableCompiler.Of(root);
        var files = new OutputFolder(output);
        files.CopyAll(Path.Combine(sources, Recipes), Recipes);
        var book = CheckedBook(Path.Combine(output, Recipes), Path.Combine(sources, Recipes));
        var maps = tables.Load<GameConfigBattleMap>().Root;
        CheckNames("Battle/maps.tsv", "theme", maps.Select(map => map.Theme), book.ThemeNames);
        CheckNames("Battle/maps.tsv", "part", maps.SelectMany(map => map.Sights).Select(sight => sight.Part), book.PartNames);
        // A wave may leave its hour empty, so empty hours are dropped before the check instead of
        // being reported as unknown.
        CheckNames("Story/difficulties.tsv", "hour",
            tables.Load<GameConfigChapterWave>().Root.Select(wave => wave.Hour).Where(hour => hour != ""), book.HourNames);
        // Copied before templates are generated: CopyAll fails on a file that exists already,
        // while WriteTemplate replaces it.
        files.CopyAll(Path.Combine(sources, "templates"), "");
        ModelTemplates.Write(tables.Load<GameConfigModel>().Root, book, ClipSets(root, book), files);
        var skills = new SkillEffects(sources, tables.Load<GameConfigSkillLevel>().Root, book);
        EffectTemplates.Write(tables.Load<GameConfigEffect>().Root, skills, Path.Combine(sources, "effect-paths.tsv"), book, files);
    }

    private static void CheckNames(string sheet, string kind, IEnumerable<string> used, IEnumerable<string> known)
    {
        if (used.Except(known).FirstOrDefault() is { } name)
            throw new ContentFault($"{TableCompiler.TableFolder}/{sheet}", 1, $"there is no {kind} '{name}' among the recipes");
    }

    /// <summary>For each living portrait the clips of its stance.</summary>
    private static Dictionary<string, string> ClipSets(string root, RecipeBook book) =>
        People.Headers(root).ToDictionary(person => person.Name, person =>
        {
            // The header's third word is the stance: "calm" there asks the book for the figure
            // "portrait.calm".
            var clipSet = $"portrait.{person[2]}";
            return book.Figure(clipSet) == null ? throw person.Fault($"no stance is called '{person[2]}'") : clipSet;
        });

    /// <param name="sources">Where the packaged recipes come from, line by line.</param>
    private static RecipeBook CheckedBook(string folder, string sources)
    {
        try
        {
            var book = new RecipeBook(folder);
            book.Check();
            return book;
        }
        catch (RecipeFault fault)
        {
            // The book was read from the copy in the output, so the fault's file name is put
            // behind the source folder, where the mistake can be mended.
            throw new ContentFault(Path.Combine(sources, Path.GetFileName(fault.File)), fault.Line, fault.Problem);
        }
    }
}
