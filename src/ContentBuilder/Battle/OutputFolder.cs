/*
 * Maps the game's paths to files below one output folder. Writing and copying both go through
 * Prepare, which makes the missing folders first, so callers can name nested paths freely.
 */
using System.Xml.Linq;

namespace Sixways.ContentBuilder.Battle;

/// <summary>The packaged files of the models step, by the paths that the game asks for.</summary>
internal sealed class OutputFolder(string folder)
{
    /// <summary>
    /// Template paths come without their extension: "Effect/skill/10001_hit" is looked up as
    /// "Effect/skill/10001_hit.xml".
    /// </summary>
    public bool HasTemplate(string path) => File.Exists(Path.Combine(folder, path + ".xml"));

    public void WriteTemplate(string path, XElement root) => File.WriteAllText(Prepare(path + ".xml"), root.ToString());

    public void Write(string path, byte[] bytes) => File.WriteAllBytes(Prepare(path), bytes);

    public void CopyAll(string sources, string below)
    {
        // Subfolders keep their place below the target, and an existing file there makes File.Copy
        // throw.
        foreach (var file in Directory.GetFiles(sources, "*", SearchOption.AllDirectories))
            File.Copy(file, Prepare(Path.Combine(below, Path.GetRelativePath(sources, file))));
    }

    private string Prepare(string path)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }
}
