namespace Sixways.Engine.Battle;

/// <summary>A square from -1 to 1, for shaders that do the rest.</summary>
internal sealed class ScreenQuad
{
    private readonly MeshBatch meshes = new();

    public ScreenQuad()
    {
        Vector3[] corners = [new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0), new(-1, 1, 0)];
        Array.ConvertAll(corners, corner => new PackedVertex(corner, 0, 0, 0u)).CopyTo(meshes.Add(corners.Length, [0, 1, 2, 0, 2, 3]));
        meshes.Upload();
    }

    public void Draw() => meshes.Draw();
}
