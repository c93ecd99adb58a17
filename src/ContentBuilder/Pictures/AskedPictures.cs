/*
 * Collects the picture names that are asked for, from a fixed list and from the packaged tables,
 * and reports those that neither index knows. InTable finds a table's schema by its file name and
 * picks the columns by their names, so a new table needs no entry here. A name is listed once for
 * each place that uses it.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Sixways.Engine;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The names that must have a picture: some fixed ones, and those in the tables.</summary>
internal static class AskedPictures
{
    public const string Source = "asked.txt";

    private static readonly string[] PictureColumns = ["icon", "picture", "image", "texture"];

    /// <summary>Each name without a picture, and where it is used.</summary>
    public static IEnumerable<string> Missing(string root) =>
        RecipeLine.Read(root, Source).SelectMany(line => line.Words.Select(name => (Name: name, By: line.File)))
            .Concat(Resources.Files(".bytes").SelectMany(InTable))
            .Where(asked => asked.Name != "" && !SpriteIndex.Has(asked.Name) && PictureIndex.Find(asked.Name) == null)
            .Distinct().Select(asked => $"{asked.Name}\t{asked.By}");

    private static IEnumerable<(string Name, string By)> InTable(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var schemas = typeof(GameConfigItem);
        // Swaps the file's name into the full name of a known schema, which keeps the namespace. A
        // file without a type of that name is passed over.
        if (schemas.Assembly.GetType(schemas.FullName!.Replace(schemas.Name, name)) is not { } type)
            return [];
        var table = (IMessage)Activator.CreateInstance(type)!;
        // Only a repeated message field called "root" counts as rows; tables of another shape give
        // no names.
        if (table.Descriptor.FindFieldByName("root") is not { FieldType: FieldType.Message, IsRepeated: true } rows)
            return [];
        var columns = rows.MessageType.Fields.InDeclarationOrder().Where(NamesPicture).ToList();
        // The descriptor alone shows the columns, so a table without picture columns is never
        // parsed; its rows stay empty and yield nothing.
        if (columns.Count > 0)
            table.MergeFrom(File.ReadAllBytes(file));
        return ((IEnumerable<IMessage>)rows.Accessor.GetValue(table))
            .SelectMany(row => columns.Select(column => ((string)column.Accessor.GetValue(row), $"{name}.{column.Name}")));
    }

    /// <summary>
    /// Repeated fields are left out because InTable casts each value to a single string. Case is
    /// ignored, so "bigIcon" matches "icon".
    /// </summary>
    private static bool NamesPicture(FieldDescriptor column) => column is { FieldType: FieldType.String, IsRepeated: false }
        && PictureColumns.Any(word => column.Name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
