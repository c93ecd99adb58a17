namespace Sixways.Game.Tests.Support;

/// <summary>A copy of the project's content for an editor to write to and to package, until the test ends.</summary>
public sealed class ProjectCopy : IDisposable
{
    private const string Content = "content", Packaged = "out/content/tables/Config";

    private readonly string original = ProjectTables.Root!, folder = Directory.CreateTempSubdirectory("sixways-project-").FullName;

    public ProjectCopy()
    {
        string[] folders = [Path.Combine(original, Content), Path.Combine(original, Packaged)];
        foreach (var file in folders.SelectMany(part => Directory.GetFiles(part, "*", SearchOption.AllDirectories)))
        {
            var copy = PathOf(Path.GetRelativePath(original, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        foreach (var shared in (string[])["src", "out/build"])
            Directory.CreateSymbolicLink(PathOf(shared), Path.Combine(original, shared));
        ProjectTables.Root = folder;
        Tables = new(PathOf(Packaged));
    }

    /// <summary>For the server; it reads them again when it is told to forget them.</summary>
    public PackagedTables Tables { get; }

    public string PathOf(string file) => Path.Combine(folder, file);

    public string PathOf(EditedRows edited) => PathOf($"{Content}/tables/{edited.File}");

    public void Dispose()
    {
        ProjectTables.Root = original;
        Directory.Delete(folder, recursive: true);
    }
}
