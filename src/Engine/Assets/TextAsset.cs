/*
 * Holds a content file's bytes and decodes them as text on first demand.
 */
using System.Text;

namespace Sixways.Engine;

/// <summary>A packaged file as it is.</summary>
public sealed class TextAsset(string name, byte[] bytes) : Asset(name)
{
    public byte[] Bytes => bytes;

    /// <summary>
    /// GetString keeps a byte order mark, hence the trim.
    /// </summary>
    public string Text => field ??= Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');

    /// <summary>
    /// Resources calls this by reflection; earlier extensions win, so "a" gives a.bytes before
    /// a.txt.
    /// </summary>
    private static TextAsset? Open(string path) =>
        Resources.Locate(path, ".bytes", ".txt", ".json", ".tsv", ".csv", ".bin", ".dat", "") is { } file
            ? new(Path.GetFileNameWithoutExtension(file), File.ReadAllBytes(file))
            : null;
}
