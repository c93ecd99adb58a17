using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>Draws a plain mesh in its tint, lit like the figures.</summary>
public sealed class MeshRenderer : Renderer
{
    public MeshData? Mesh { get; set; }

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        if (Mesh != null)
            contents.Figures.Add(Dress(new(Mesh.Mesh, FigureMesh.Rigid, Placement), colour));
    }
}
