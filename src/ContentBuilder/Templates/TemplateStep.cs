/*
 * Copies the XML files below two content folders into the output, and stops at the first file name
 * that comes twice.
 */
namespace Sixways.ContentBuilder;

/// <summary>Packages the templates of screens and scenes as they are. The game finds them by file name, so none may repeat.</summary>
internal sealed class TemplateStep : ContentStep
{
    public const string Folder = "templates";
    public const string SourceFolder = "content";

    private static readonly string[] Homes = [$"{SourceFolder}/screens", $"{SourceFolder}/scenes"];

    public override string Name => Folder;

    public override string[] Inputs => [.. Homes, "src/ContentBuilder/Templates/TemplateStep.cs"];

    public override void Build(string root, string output)
    {
        // Case is ignored, so Main.xml and main.xml clash even in different folders.
        var taken = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        // A home that doesn't exist is skipped. The order settles which of two equal names is
        // reported.
        var files = Homes.Select(home => Path.Combine(root, home)).Where(Directory.Exists)
            .SelectMany(home => Directory.GetFiles(home, "*.xml", SearchOption.AllDirectories)).Order();
        foreach (var file in files)
        {
            var (name, source) = (Path.GetFileName(file), Path.GetRelativePath(root, file));
            if (!taken.TryAdd(name, source))
                throw new ContentFault(source, 1, $"{taken[name]} has the same name");
            // Drops only the leading folder: content/screens/a.xml becomes screens/a.xml.
            // CheckStep.AtSource relies on this layout to find the source again.
            var copy = Path.Combine(output, Path.GetRelativePath(SourceFolder, source));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
