namespace Sixways.Engine;

/// <summary>The large pictures by their names: sceneries, illustrations and busts.</summary>
public static class PictureIndex
{
    public const string Folder = "pictures";

    /// <summary>The picture's file below the packaged content, or null. Of a path only the last part counts.</summary>
    public static string? Find(string name)
    {
        var look = PackagedLook.Current;
        var found = look.Aliases.Resolve(name[(name.LastIndexOf('/') + 1)..], look.Pictures.Contains);
        return found is { } picture ? look.Pictures[picture.Name].First() : null;
    }
}
