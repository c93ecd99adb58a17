namespace Sixways.Engine.Battle;

/// <summary>Draws the flat things of a view: marks on the ground and pictures.</summary>
internal sealed class FlatPainter(Square square)
{
    /// <summary>A sector has its tip at x = -1 and a radius of 2, so a wide one reaches beyond the square.</summary>
    private const float SectorReach = 3.1f, UsualReach = 1.1f;

    private readonly Brush marks = new("flat.vs", "mark.fs"), marksBelow = new("flat.vs", "mark.fs", "BELOW_FIGURES");
    private readonly Brush cards = new("flat.vs", "card.fs"), cardsAmong = new("flat.vs", "card.fs", "AMONG");

    public void Draw(List<Mark> all, Matrix4x4 view, float seconds) => Draw(all, marks.Use(), view, seconds);

    /// <summary>Draws marks over the whole map, however uneven it is, but not over the figures of a canvas.</summary>
    public void DrawBelow(FigurePicture figures, List<Mark> all, Matrix4x4 view, float seconds) =>
        Draw(all, marksBelow.Use().Reads("figures", 1, figures.Colours), view, seconds);

    public void Draw(List<Card> all, Matrix4x4 view, Cover? cover = null)
    {
        var brush = cover == null ? cards : cardsAmong;
        foreach (var card in all)
        {
            brush.Use().Set("view", card.Placement * view).Set("reach", 1f).Reads("picture", 1, card.Texture);
            cover?.HideFrom(brush);
            brush.Set("part", card.Part).Set("paint", card.Colour).Set("fill", card.Fill);
            square.Draw();
        }
    }

    private void Draw(List<Mark> all, Brush brush, Matrix4x4 view, float seconds)
    {
        foreach (var mark in all)
        {
            brush.Set("view", mark.Placement * view).Set("reach", mark.Shape == MarkShape.Sector ? SectorReach : UsualReach);
            brush.Set("size", new Vector2(mark.Placement.X.Length(), mark.Placement.Y.Length())).Set("shape", (int)mark.Shape);
            brush.Set("paint", mark.Colour).Set("opening", float.DegreesToRadians(mark.Degrees))
                .Set("fill", mark.Fill).Set("time", seconds);
            square.Draw();
        }
    }
}
