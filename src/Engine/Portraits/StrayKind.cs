namespace Sixways.Engine.Portraits;

/// <summary>A painted stray as the content build has packaged it: one picture with its parts, each of which goes with a bone.</summary>
public sealed class StrayKind : Asset
{
    /// <summary>Where the strays lie below the packaged content, by the names of their figures.</summary>
    public const string Folder = "strays";

    /// <summary>Added to a stray's name, so that it is never confused with a portrait.</summary>
    public const string Mark = "_stray";

    private const float Middle = 50;

    private StrayKind(string name, Texture picture, string[][] rows) : base(name)
    {
        Picture = picture;
        var (tall, top, bottom) = (PortraitKind.Number(rows[0], 0), PortraitKind.Number(rows[0], 1), PortraitKind.Number(rows[0], 2));
        Height = tall;
        Parts = [.. rows.Skip(1).Select(row => new Part(row, picture, tall / (bottom - top), bottom))];
    }

    internal Texture Picture { get; }
    internal float Height { get; }
    internal Part[] Parts { get; }

    private static StrayKind? Open(string path)
    {
        var name = $"{Folder}/{path}{Mark}";
        return Resources.Locate(name, ".tsv") is { } rows && Resources.Locate(name, ".png") is { } picture
            ? new(path, Texture.FromFile(picture), [.. File.ReadLines(rows).Select(row => row.Split('\t'))])
            : null;
    }

    /// <summary>A part that moves as one. Its place is in units of the field, from between the feet.</summary>
    internal sealed class Part
    {
        private const int Corners = 4;

        public Part(string[] row, Texture picture, float unit, float ground)
        {
            float At(int column) => PortraitKind.Number(row, column);

            Bone = row[0];
            var (density, sheet) = (At(1), new Vector2(picture.Width, picture.Height));
            Vector2 corner = new(At(2), At(3)), size = new(At(4), At(5));
            Vector2 place = new(At(6) - Middle, ground - At(7));
            for (var i = 0; i < Corners; i++)
            {
                var share = new Vector2(i is 1 or 2 ? 1 : 0, i is 2 or 3 ? 1 : 0) * size;
                Places[i] = (place + new Vector2(share.X, -share.Y) / density) * unit;
                Uvs[i] = (corner + share) / sheet;
            }
            Joint = row[^1] == "" ? null : new Vector2(At(8) - Middle, ground - At(9)) * unit;
        }

        public string Bone { get; }

        /// <summary>Where it hangs on the body; null for what hangs on nothing.</summary>
        public Vector2? Joint { get; }

        public Vector2[] Places { get; } = new Vector2[Corners];
        public Vector2[] Uvs { get; } = new Vector2[Corners];
    }
}
