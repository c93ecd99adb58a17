namespace Sixways.Engine;

/// <summary>A polygon, filled in the widget's colour and outlined. All its corners must be in sight of the widget's origin.</summary>
public sealed class PolygonDrawer : Widget
{
    /// <summary>In the order of the outline, either way round.</summary>
    public Vector2[] Vertices { get; set => Restyle(ref field, value); } = [];

    public Colour LineColour { get; set => Restyle(ref field, value); } = Colour.White;

    public float LineWidth { get; set => Restyle(ref field, value); } = 4;

    /// <summary>Of the filling alone; the outline is as solid as the widget.</summary>
    public float FillAlpha { get; set => Restyle(ref field, value); } = 1;

    private protected override void Paint(Canvas canvas)
    {
        var edges = Vertices.Select((from, index) => (From: from, To: Vertices[(index + 1) % Vertices.Length])).ToList();
        foreach (var (from, to) in edges)
            Add(canvas, Texture.White, Texture.White.Whole, Tint.WithAlpha(FillAlpha), [default, from, to, default]);

        // A cut through the glow has soft rims, so a slanted line shows no steps.
        if (SpriteIndex.Find("glow") is not { } glow || SpritePages.Of(glow) is not { } page)
            return;
        var cut = glow.Source with { X = glow.Source.Centre.X, Width = 0 };
        foreach (var (from, to) in edges.Where(edge => edge.From != edge.To))
        {
            var along = Vector2.Normalize(to - from);
            var aside = new Vector2(-along.Y, along.X) * LineWidth / 2;
            Add(canvas, page, cut, LineColour, [from - aside, from + aside, to + aside, to - aside]);
        }
    }

    private static void Add(Canvas canvas, Texture texture, Box source, Colour colour, ReadOnlySpan<Vector2> corners) =>
        canvas.Add(texture, canvas.Place(default, source, colour) with
        {
            BottomLeft = Vector2.Transform(corners[0], canvas.Matrix),
            TopLeft = Vector2.Transform(corners[1], canvas.Matrix),
            TopRight = Vector2.Transform(corners[2], canvas.Matrix),
            BottomRight = Vector2.Transform(corners[3], canvas.Matrix),
        });
}
