namespace Sixways.Engine;

/// <summary>The ordered list of one frame: what is added later lies on top.</summary>
public sealed class DrawList
{
    readonly List<(Texture Texture, Quad Quad)> quads = [];

    /// <summary>Pixels of the window for one unit of the screen: the size to draw glyphs at.</summary>
    public float PixelScale { get; internal set; } = 1;

    internal Box? ClipBox { get; private set; }
    internal Vector2 Soft { get; private set; }

    /// <summary>Cuts what follows to a box in units of the interface, fading over <paramref name="soft"/> units inside its edges.</summary>
    public void Clip(Box? box, Vector2 soft = default) => (ClipBox, Soft) = (box, soft);

    public void Add(Texture texture, in Quad quad) => quads.Add((texture, quad));

    /// <summary>Meshes that stand at one place, seen by the interface camera. The list is copied.</summary>
    public void Add(IReadOnlyList<Drawable> meshes) { }

    /// <summary>All that a placed camera sees.</summary>
    public void Add(Camera camera) { }
}
