/*
 * Sorts figures into three batches on every call, draws them and then empties the batches, so
 * nothing carries over to the next call. Each batch uploads its gathered meshes and draws them
 * twice, first as surfaces and then swollen as outlines. Opaque figures come first, then
 * transparent ones in two passes, and painted ones leave only depths.
 */
using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>Draws any number of figures with light and dark outlines, in a few draw calls for hundreds of figures.</summary>
/// <param name="isNear">Whether depths are drawn first, so that no hidden pixel is painted.</param>
internal sealed class FigurePainter(string vertexFile, string fragmentFile, bool isNear = false)
{
    private readonly Batch whole = new(vertexFile, fragmentFile, "PLAIN"), fading = new(vertexFile, fragmentFile, "FADING");
    private readonly Batch painted = new(vertexFile, fragmentFile, "PLAIN");

    public void Draw(List<Figure> figures, in StageView view, Light light, float lineWidth, float dim)
    {
        // IsPainted is tested first, so a painted figure with an Alpha of 0.5 goes to the painted
        // batch and not to the fading one.
        foreach (var figure in figures)
            figure.Write((figure.IsPainted ? painted : figure.Alpha < 1 ? fading : whole).Meshes);
        RenderState.Solid();
        if (isNear)
            whole.DrawDepths(view);
        whole.Draw(view, light, lineWidth, dim);
        if (!fading.Meshes.IsEmpty)
            DrawFading(view, light, lineWidth, dim);
        // Coming last, these depths cannot hide any figure drawn above.
        painted.DrawDepths(view);
        whole.Meshes.Clear();
        fading.Meshes.Clear();
        painted.Meshes.Clear();
    }

    /// <summary>The depths first, so that only the front of a transparent figure is seen.</summary>
    private void DrawFading(in StageView view, Light light, float lineWidth, float dim)
    {
        // With colours masked, the full Draw lays down the depths of surfaces and outlines alike;
        // DrawDepths would leave out the outlines.
        Rlgl.ColorMask(false, false, false, false);
        fading.Draw(view, light, lineWidth, dim);
        Rlgl.ColorMask(true, true, true, true);
        RenderState.Veiling();
        fading.Draw(view, light, lineWidth, dim);
        RenderState.Solid();
    }

    private sealed class Batch(string vertexFile, string fragmentFile, string variant)
    {
        private const int Front = 0, Back = 1;

        private readonly ShaderProgram surface = new(vertexFile, fragmentFile, variant), outline = new("solid.vs", "outline.fs", variant);

        public MeshBatch Meshes { get; } = new();

        public void DrawDepths(in StageView view)
        {
            if (Meshes.IsEmpty)
                return;
            Meshes.Upload();
            Rlgl.ColorMask(false, false, false, false);
            surface.Use().Set("view", view.Matrix);
            Meshes.Draw();
            Rlgl.ColorMask(true, true, true, true);
        }

        public void Draw(in StageView view, Light light, float lineWidth, float dim)
        {
            if (Meshes.IsEmpty)
                return;
            Meshes.Upload();
            light.ForFigures(view.ToEye).Apply(surface.Use().Set("view", view.Matrix).Set("toEye", view.ToEye).Set("dim", dim)
                .Set("backLight", light.BackLight).Set("backWay", light.BackWay).Set("relief", lineWidth));
            Meshes.Draw();
            FrameSurface.Advance();
            // Without its front faces, the swollen mesh shows only where it sticks out behind the
            // surface, which makes the line around the figure.
            Rlgl.SetCullFace(Front);
            outline.Use().Set("view", view.Matrix).Set("swell", lineWidth).Set("dim", dim).Set("rim", light.Rim);
            Meshes.Draw();
            // Surfaces drawn later count on back faces being culled again.
            Rlgl.SetCullFace(Back);
        }
    }
}
