using System.Globalization;

namespace Sixways.Engine.Portraits;

/// <summary>A painted person as the content build has packaged it: one picture with all layers, and how they hang together.</summary>
public sealed class PortraitKind : Asset
{
    /// <summary>Where the persons lie below the packaged content.</summary>
    public const string Folder = "portraits";

    /// <summary>Added to a person's name for the smaller picture that battles use.</summary>
    public const string SmallMark = "_small";

    /// <summary>The x of the portraits' square that stands over the middle of the feet.</summary>
    private const float Middle = 50;

    private PortraitKind(string name, Texture picture, string[][] rows) : base(name)
    {
        (Picture, IsSmall) = (picture, name.EndsWith(SmallMark));
        var ground = Number(rows[0], 1);
        IsLeftHanded = rows[0][2] == "left";
        Skeleton = new(ground, rows.Where(row => row[0] == "limb")
            .Select(row => (row[1], Point(row, 2, ground), Point(row, 4, ground), Point(row, 6, ground))));
        Layers = [.. rows.Where(row => row[0] == "layer").Select(row => new PortraitLayer(row, ground, this))];
        Height = Layers.Max(layer => layer.Body.Top);
    }

    /// <summary>Whether its arms change their parts in all clips.</summary>
    internal bool IsLeftHanded { get; }

    internal Texture Picture { get; }

    /// <summary>Whether its picture has half the size, and its layers bend less finely.</summary>
    internal bool IsSmall { get; }

    /// <summary>The size of the full picture in pixels, which the layers' places refer to.</summary>
    internal Vector2 SheetSize => new Vector2(Picture.Width, Picture.Height) * (IsSmall ? 2 : 1);
    internal PortraitSkeleton Skeleton { get; }
    internal PortraitLayer[] Layers { get; }
    internal float Height { get; }

    /// <summary>The person's height on a field, hat included; null for figures that aren't painted there.</summary>
    public static float? HeightOnField(string name) => Resources.Load<PortraitKind>(name + SmallMark)?.Height * FieldPerson.UnitSize;

    internal static float Number(string[] row, int column) => float.Parse(row[column], CultureInfo.InvariantCulture);

    /// <summary>A point in the person's own units: from the middle of the feet, upwards.</summary>
    internal static Vector2 Point(string[] row, int column, float ground) =>
        new(Number(row, column) - Middle, ground - Number(row, column + 1));

    private static PortraitKind? Open(string path)
    {
        var name = $"{Folder}/{path}";
        return Resources.Locate(name.Replace(SmallMark, ""), ".tsv") is { } rows && Resources.Locate(name, ".png") is { } picture
            ? new(path, Texture.FromFile(picture), [.. File.ReadLines(rows).Select(row => row.Split('\t'))])
            : null;
    }
}
