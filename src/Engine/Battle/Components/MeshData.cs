using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>
/// A plain mesh made by code: corners in its object's space, and three of them for each triangle, clockwise from outside.
/// </summary>
public sealed class MeshData : Asset
{
    public MeshData(string name, Vector3[] corners, int[] triangles) : base(name)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(corners.Length, MeshBatch.VertexLimit);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(triangles.Length, MeshBatch.CornerLimit);
        var positions = Array.ConvertAll(corners, StageSpace.Mirror);
        var normals = new Vector3[corners.Length];
        // The mirror turns every triangle inside out.
        ushort[] mirrored = [.. Enumerable.Reverse(triangles).Select(corner => (ushort)corner)];
        foreach (var triangle in mirrored.Chunk(3))
        {
            var face = Vector3.Cross(positions[triangle[1]] - positions[triangle[0]], positions[triangle[2]] - positions[triangle[0]]);
            foreach (var corner in triangle)
                normals[corner] += face;
        }
        uint[] white = [.. corners.Select(_ => uint.MaxValue)];
        normals = Array.ConvertAll(normals, normal => normal == default ? Vector3.UnitY : Vector3.Normalize(normal));
        Mesh = new(positions, normals, white, mirrored, [(0, 0, corners.Length)], []);
    }

    internal FigureMesh Mesh { get; }
}
