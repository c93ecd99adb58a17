namespace Sixways.Engine;

/// <summary>Every sprite of the game by its name. Finding a sprite doesn't load its page.</summary>
public static class SpriteIndex
{
    public const string Folder = "sprites";
    public const string IndexFile = "index.tsv";

    /// <summary>A size is enlarged by this much at most before the next larger one is taken.</summary>
    private const float MostEnlarged = 1.08f;

    /// <summary>The height at which a sprite is shown when nothing else is known.</summary>
    private const float UsualHeight = 56;

    /// <summary>The names that have a picture of their own.</summary>
    public static IEnumerable<string> Names => PackagedLook.Current.Sprites.Select(sizes => sizes.Key);

    public static bool Has(string name) => Sizes(name).Length > 0;

    /// <summary>The size of the sprite that is sharpest when shown so many pixels high; null for a name without a picture.</summary>
    public static SpriteFrame? Find(string name, float shownHeight = 0)
    {
        var sizes = Sizes(name);
        var wanted = shownHeight > 0 ? shownHeight : UsualHeight;
        foreach (var size in sizes)
        {
            if (size.BodyHeight * (size.IsSliced ? 1 : MostEnlarged) >= wanted)
                return size;
        }
        return sizes.Length > 0 ? sizes[^1] : null;
    }

    private static SpriteFrame[] Sizes(string name)
    {
        var look = PackagedLook.Current;
        return look.Found.TryGetValue(name, out var sizes) ? sizes : look.Found[name] = Resolve(look, name);
    }

    private static SpriteFrame[] Resolve(PackagedLook look, string name) =>
        look.Aliases.Resolve(name, look.Sprites.Contains) is var (painted, grey)
            ? [.. look.Sprites[painted].OrderBy(size => size.Height).Select(size => size with { Grey = grey })]
            : [];
}
