namespace Sixways.Engine.Battle;

/// <summary>The round space that a shape fills, for its soft shadow: half sizes, turned.</summary>
internal readonly record struct Lump(int Bone, Vector3 Centre, Matrix4x4 Axes);

/// <summary>Something that lights the ground around it.</summary>
internal readonly record struct Lamp(Vector3 Position, Vector3 Colour);

/// <summary>A coloured mesh. Its corners come in runs that each follow one bone and are stored in that bone's space.</summary>
internal sealed record FigureMesh(
    Vector3[] Positions, Vector3[] Normals, uint[] Colours, ushort[] Triangles, (int Bone, int Start, int End)[] Runs, Lump[] Lumps)
{
    /// <summary>The bones of a mesh that is all of one piece.</summary>
    public static readonly Matrix4x4[] Rigid = [Matrix4x4.Identity];

    public Lamp[] Lamps { get; init; } = [];

    /// <summary>The parts that move without a clip, such as flags.</summary>
    public MovingPart[] Moving { get; init; } = [];

    /// <summary>Also the positions of the moving parts, at rest.</summary>
    public IEnumerable<Vector3> AllPositions =>
        Positions.Concat(Moving.SelectMany(part => part.Mesh.AllPositions.Select(corner => corner + part.Place)));

    /// <summary>For each corner, where the grain of its surface is read. Only meshes for a near look have them.</summary>
    public uint[] Spots { get; init; } = [];

    /// <summary>For each bone, the eight corners of a box around all that follows it.</summary>
    public (int Bone, Vector3 Corner)[] Hull => field ??=
    [
        .. from run in Runs
           where run.End > run.Start
           let least = Positions[run.Start..run.End].Aggregate(Vector3.Min)
           let most = Positions[run.Start..run.End].Aggregate(Vector3.Max)
           from corner in Enumerable.Range(0, 8)
           select (run.Bone, Vector3.Lerp(least, most, new Vector3(corner & 1, corner >> 1 & 1, corner >> 2))),
    ];
}
