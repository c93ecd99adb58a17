namespace Sixways.Engine;

/// <summary>A name under which the game asks for sprites. Every atlas shows the one sprite index; "XGrayAtlas" shows it grey.</summary>
public sealed class Atlas : Asset
{
    private const string Ending = "Atlas", GreyEnding = "GrayAtlas";

    private Atlas(string name) : base(name) { }

    public bool Grey => Name.EndsWith(GreyEnding, StringComparison.OrdinalIgnoreCase);

    public IReadOnlyList<string> Names => [.. SpriteIndex.Names];

    /// <summary>The atlas of that name or path; null when the name is not that of an atlas.</summary>
    public static Atlas? Named(string name) => Resources.Load<Atlas>(name[(name.LastIndexOf('/') + 1)..]);

    public bool Has(string name) => SpriteIndex.Has(name);

    /// <summary>Where the sprite's body lies on its page.</summary>
    public Box? Rect(string name) => SpriteIndex.Find(name)?.Body;

    private static Atlas? Open(string path) =>
        path.EndsWith(Ending, StringComparison.OrdinalIgnoreCase) ? new(path[(path.LastIndexOf('/') + 1)..]) : null;
}
