using Sixways.ContentBuilder.Pictures;
using Sixways.Engine;

namespace Sixways.ContentBuilder;

/// <summary>Checks all packaged templates against the game's code and content, and lists the names that have no picture.</summary>
internal sealed class CheckStep : ContentStep
{
    private const string MissingFile = "missing-pictures.txt";

    public override string Name => "checks";

    public override bool ReadsPackaged => true;

    public override string[] Inputs =>
    [
        .. Directory.GetFiles(AppContext.BaseDirectory, "Sixways.*.dll").Order(),
        .. Directory.GetFiles(Program.Packaged, StepCache.KeyFile, SearchOption.AllDirectories)
            .Where(key => Path.GetDirectoryName(key) != Path.Combine(Program.Packaged, Name)).Order(),
        $"{RecipeLine.Folder}/{AskedPictures.Source}",
    ];

    /// <summary>The fault with the place of the source that the packaged template was copied from.</summary>
    public static ContentFault AtSource(TemplateFault fault) => new(
        Path.GetRelativePath(".", fault.File).Replace($"{Program.Packaged}/{TemplateStep.Folder}", TemplateStep.SourceFolder),
        fault.Line, fault.Message);

    public override void Build(string root, string output)
    {
        using var app = Application.Headless(Path.Combine(root, Program.Packaged));
        English.Load();
        var faults = Templates.Check();
        // What loading logs, the check has listed with its place.
        app.Errors.Clear();
        if (faults.Count > 0)
            throw new AggregateException(faults.Select(AtSource));
        File.WriteAllLines(Path.Combine(output, MissingFile), AskedPictures.Missing(root));
    }
}
