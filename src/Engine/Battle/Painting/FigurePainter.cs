using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>Draws any number of figures, lit and outlined: one draw call for surfaces and one for lines per hundred monsters.</summary>
/// <param name="isNear">Whether each pixel is so dear that none is painted which something else hides.</param>
internal sealed class FigurePainter(string vertexFile, string fragmentFile, bool isNear = false)
{
    private readonly Batch whole = new(vertexFile, fragmentFile, "PLAIN"), fading = new(vertexFile, fragmentFile, "FADING");
    private readonly Batch painted = new(vertexFile, fragmentFile, "PLAIN");

    public void Draw(List<Figure> figures, in StageView view, Light light, float lineWidth, float dim)
    {
        foreach (var figure in figures)
            figure.Write((figure.IsPainted ? painted : figure.Alpha < 1 ? fading : whole).Pages);
        Layering.Solid();
        if (isNear)
            whole.DrawDepths(view);
        whole.Draw(view, light, lineWidth, dim);
        if (!fading.Pages.IsEmpty)
            DrawFading(view, light, lineWidth, dim);
        painted.DrawDepths(view);
        whole.Pages.Clear();
        fading.Pages.Clear();
        painted.Pages.Clear();
    }

    /// <summary>First their depths alone: of a figure that one sees through, only the front is seen.</summary>
    private void DrawFading(in StageView view, Light light, float lineWidth, float dim)
    {
        Rlgl.ColorMask(false, false, false, false);
        fading.Draw(view, light, lineWidth, dim);
        Rlgl.ColorMask(true, true, true, true);
        Layering.Veiling();
        fading.Draw(view, light, lineWidth, dim);
        Layering.Solid();
    }

    private sealed class Batch(string vertexFile, string fragmentFile, string variant)
    {
        private const int Front = 0, Back = 1;

        private readonly Brush surface = new(vertexFile, fragmentFile, variant), outline = new("solid.vs", "outline.fs", variant);

        public VertexPages Pages { get; } = new();

        public void DrawDepths(in StageView view)
        {
            if (Pages.IsEmpty)
                return;
            Pages.Upload();
            Rlgl.ColorMask(false, false, false, false);
            surface.Use().Set("view", view.Matrix);
            Pages.Draw();
            Rlgl.ColorMask(true, true, true, true);
        }

        public void Draw(in StageView view, Light light, float lineWidth, float dim)
        {
            if (Pages.IsEmpty)
                return;
            Pages.Upload();
            light.ForFigures(view.ToEye).Apply(surface.Use().Set("view", view.Matrix).Set("toEye", view.ToEye).Set("dim", dim)
                .Set("backLight", light.BackLight).Set("backWay", light.BackWay).Set("relief", lineWidth));
            Pages.Draw();
            FrameSurface.Advance();
            Rlgl.SetCullFace(Front);
            outline.Use().Set("view", view.Matrix).Set("swell", lineWidth).Set("dim", dim).Set("rim", light.Rim);
            Pages.Draw();
            Rlgl.SetCullFace(Back);
        }
    }
}
