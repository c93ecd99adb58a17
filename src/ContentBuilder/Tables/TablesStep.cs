/*
 * Writes the tables that TableCompiler has made, or made earlier for another step, as one protobuf
 * file each. The registry lists their names and MD5 digests and is written last, without an entry
 * for itself. The editors' files that exist are copied beside them unchanged.
 */
using System.Security.Cryptography;
using Google.Protobuf;
using Sixways.Rules;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Packages every table and the texts as protobuf, with the registry of their digests.</summary>
public sealed class TablesStep : ContentStep
{
    /// <summary>What decides the rows. A step that reads <see cref="TableCompiler.Of"/> adds these to its own inputs.</summary>
    public static readonly string[] Sources = [TableCompiler.TableFolder, "src/ContentBuilder/Tables", "src/Schemas"];

    public override string Name => "tables";

    public override string[] Inputs =>
        [.. Sources, TableCompiler.TextFolder, ServerSheets.Folder, "src/Rules/Codes", "src/Rules/Settings", "src/Rules/Events"];

    public override void Build(string root, string output)
    {
        var packaged = new PackagedTables(Directory.CreateDirectory(Path.Combine(output, "Config")).FullName);
        var registry = new GameConfigConfigFile();
        // Ordinal order keeps the registry's bytes independent of the dictionary's order and the
        // machine's culture.
        foreach (var (name, table) in TableCompiler.Of(root).Files.OrderBy(file => file.Key, StringComparer.Ordinal))
        {
            // Serialised once, so that the digest belongs to exactly the bytes in the file.
            var bytes = table.ToByteArray();
            File.WriteAllBytes(packaged.PathOf(name), bytes);
            registry.Root.Add(new ConfigFileEntity { ConfigId = name, ConfigMD5 = Convert.ToHexStringLower(MD5.HashData(bytes)) });
        }
        File.WriteAllBytes(packaged.PathOf(nameof(GameConfigConfigFile)), registry.ToByteArray());
        foreach (var file in EditedRows.All.Select(edited => edited.File)
            .Where(file => File.Exists(Path.Combine(root, TableCompiler.TableFolder, file))))
        {
            var copy = Path.Combine(output, EditedRows.Packaged, file);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // Copying doesn't overwrite: the output must not hold this file yet, or the step
            // fails.
            File.Copy(Path.Combine(root, TableCompiler.TableFolder, file), copy);
        }
    }
}
