namespace Sixways.Engine;

/// <summary>One size of a sprite with its margin: its corner on the page in pixels from the upper left, its lengths in units.</summary>
/// <param name="Page">The page's file below the packaged content.</param>
/// <param name="Margin">Shadow and glow that lie outside the widget. It scales with a sprite unless that is sliced.</param>
/// <param name="BorderX">What keeps its size at the left and right, margin included; above 0 the sprite is always drawn sliced.</param>
/// <param name="BorderY">The same above and below.</param>
/// <param name="Grey">Whether the name that led here asks for the grey twin.</param>
public sealed record SpriteFrame(string Page, int X, int Y, int Width, int Height, int Margin, int BorderX, int BorderY, bool Grey = false)
{
    /// <summary>Sliced sprites keep their size in units, so they are painted with this many pixels each: sharp in a large window.</summary>
    public const int SlicedDensity = 2;

    public bool IsSliced => BorderX > 0;

    /// <summary>Pixels of the page for one unit.</summary>
    public int Density => IsSliced ? SlicedDensity : 1;

    /// <summary>Its pixels on the page.</summary>
    public Box Source => new(X, Y, Width * Density, Height * Density);

    /// <summary>The same without the margin.</summary>
    public Box Body => Source.Grown(new(-Margin * Density));

    public int BodyWidth => Width - 2 * Margin;

    public int BodyHeight => Height - 2 * Margin;

    /// <summary>The frame as a line of a packaged index.</summary>
    public string ToRow(string name) => string.Join('\t', name, Page, X, Y, Width, Height, Margin, BorderX, BorderY);

    internal static SpriteFrame FromRow(string[] row)
    {
        int At(int column) => int.Parse(row[column]);
        return new(row[1], At(2), At(3), At(4), At(5), At(6), At(7), At(8));
    }
}
