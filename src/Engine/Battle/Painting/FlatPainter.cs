namespace Sixways.Engine.Battle;

/// <summary>Draws the flat things of a view: marks on the ground and pictures.</summary>
internal sealed class FlatPainter(ScreenQuad quad)
{
    /// <summary>A sector has its tip at x = -1 and a radius of 2, so a wide one reaches beyond the quad.</summary>
    private const float SectorReach = 3.1f, UsualReach = 1.1f;

    private readonly ShaderProgram marks = new("flat.vs", "mark.fs"), marksBelow = new("flat.vs", "mark.fs", "BELOW_FIGURES");
    private readonly ShaderProgram cards = new("flat.vs", "card.fs"), cardsAmong = new("flat.vs", "card.fs", "AMONG");

    public void Draw(List<Mark> all, Matrix4x4 view, float seconds) => Draw(all, marks.Use(), view, seconds);

    /// <summary>Draws marks over the whole map, however uneven it is, but not over the figures of a render target.</summary>
    public void DrawBelow(FigurePicture figures, List<Mark> all, Matrix4x4 view, float seconds) =>
        Draw(all, marksBelow.Use().Reads("figures", 1, figures.Colours), view, seconds);

    public void Draw(List<Card> all, Matrix4x4 view, Cover? cover = null)
    {
        var shader = cover == null ? cards : cardsAmong;
        foreach (var card in all)
        {
            shader.Use().Set("view", card.Placement * view).Set("reach", 1f).Reads("picture", 1, card.Texture);
            cover?.HideFrom(shader);
            shader.Set("part", card.Part).Set("paint", card.Colour).Set("fill", card.Fill);
            quad.Draw();
        }
    }

    private void Draw(List<Mark> all, ShaderProgram shader, Matrix4x4 view, float seconds)
    {
        foreach (var mark in all)
        {
            shader.Set("view", mark.Placement * view).Set("reach", mark.Shape == MarkShape.Sector ? SectorReach : UsualReach);
            shader.Set("size", new Vector2(mark.Placement.X.Length(), mark.Placement.Y.Length())).Set("shape", (int)mark.Shape);
            shader.Set("paint", mark.Colour).Set("opening", float.DegreesToRadians(mark.Degrees))
                .Set("fill", mark.Fill).Set("time", seconds);
            quad.Draw();
        }
    }
}
