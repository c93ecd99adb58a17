namespace Sixways.Engine.Battle;

/// <summary>A mesh as it is drawn in this frame: posed, placed on the stage and coloured.</summary>
internal readonly record struct Figure(FigureMesh Mesh, Matrix4x4[] Bones, Matrix4x4 Placement)
{
    /// <summary>Multiplies all colours.</summary>
    public Vector3 Tint { get; init; } = Vector3.One;

    /// <summary>Added to all colours, as when the figure is hit.</summary>
    public Vector3 Flash { get; init; }
    public float Alpha { get; init; } = 1;

    /// <summary>The alpha as shaders get it: from 1 to 127.</summary>
    public int Cover => (int)Math.Clamp(Alpha * sbyte.MaxValue, 1, sbyte.MaxValue);

    public bool CastsShadow { get; init; }

    /// <summary>Where it stands for the sun.</summary>
    public Matrix4x4 Ground { get; init; } = Placement;

    /// <summary>A painted person is seen in its place: it only casts its shadow, and hides what glows behind it.</summary>
    public bool IsPainted { get; init; }

    /// <summary>Whether it grows dark with the field while the player aims.</summary>
    public bool Dims { get; init; }

    /// <summary>Adds the figure's vertices to a batch.</summary>
    public void Write(MeshBatch meshes)
    {
        var (positions, normals, colours, spots) = (Mesh.Positions, Mesh.Normals, Mesh.Colours, Mesh.Spots);
        var vertices = meshes.Add(positions.Length, Mesh.Triangles);
        var plain = Tint == Vector3.One && Flash == default;
        // The shader reads the size of this number as the alpha, and its sign as whether to dim.
        var extra = (sbyte)(Dims ? -Cover : Cover);
        foreach (var (bone, start, end) in Mesh.Runs)
        {
            var matrix = Bones[bone] * Placement;
            for (var i = start; i < end; i++)
            {
                var normal = Vector3.TransformNormal(normals[i], matrix) * Shrink;
                vertices[i] = new(Vector3.Transform(positions[i], matrix), normal, plain ? colours[i] : Coloured(colours[i]), extra,
                    spots.Length > 0 ? spots[i] : 0);
            }
        }
    }

    /// <summary>What makes normals of the mesh as long again as they were, however large the figure stands.</summary>
    public float Shrink => 1 / MathF.Max(1e-6f, StageSpace.ScaleOf(Bones[0] * Placement));

    /// <summary>A colour of the mesh as the figure wears it.</summary>
    public Vector3 PaintOf(uint colour) => Vector3.ClampNative(Paint.Unpack(colour) * Tint + Flash, Vector3.Zero, Vector3.One);

    private uint Coloured(uint colour) => Paint.Pack(PaintOf(colour), (byte)(colour >> 24));
}
