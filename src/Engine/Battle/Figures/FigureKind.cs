namespace Sixways.Engine.Battle;

/// <summary>What all figures of one name share: bones, size, motions by state, and meshes that are built only when one is drawn.</summary>
public sealed class FigureKind
{
    private const string HoldName = "Hold";

    private readonly Dictionary<string, PoseClip> clips;
    private readonly Lazy<FigureMesh> fineMesh, coarseMesh;
    private Task? buildingFine, buildingCoarse;

    internal FigureKind(Skeleton skeleton, float size, Dictionary<string, PoseClip> clips, Func<Detail, FigureMesh> build)
    {
        Skeleton = skeleton;
        Size = size;
        Hold = clips.Remove(HoldName, out var hold) ? hold : null;
        States = [.. clips.Keys];
        this.clips = clips;
        (fineMesh, coarseMesh) = (new(() => build(Detail.Close)), new(() => build(Detail.Battle)));
    }

    public IReadOnlyList<string> States { get; }

    internal Skeleton Skeleton { get; }
    public float Size { get; }

    /// <summary>Whether it has a head that can turn.</summary>
    public bool HasFace => Skeleton.Has("head") && !Skeleton.IsRooted;

    /// <summary>The pose of arms that carry something; every state is played on top of it.</summary>
    internal PoseClip? Hold { get; }

    /// <summary>Seconds of a state at normal speed; 0 for one that the figure lacks.</summary>
    public float Length(string state) => Clip(state)?.Length ?? 0;

    internal PoseClip? Clip(string state) => clips.GetValueOrDefault(state);

    /// <summary>Fine meshes suit close views, coarse ones the many small figures of battles.</summary>
    internal FigureMesh Mesh(bool fine) => (fine ? fineMesh : coarseMesh).Value;

    /// <summary>
    /// Whether a mesh can be had at once. If not, another thread begins to build it, which takes as long as several frames.
    /// </summary>
    internal bool HasMesh(bool fine)
    {
        var mesh = fine ? fineMesh : coarseMesh;
        return mesh.IsValueCreated || ((fine ? ref buildingFine : ref buildingCoarse) ??= Outside.Run(() => _ = mesh.Value)).IsCompleted;
    }
}
