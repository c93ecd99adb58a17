namespace Sixways.Engine.Battle;

/// <summary>The pose of one figure: a moment of a state's clip, blended with the pose before it.</summary>
internal sealed class Puppet(FigureKind kind)
{
    private readonly BonePose[] pose = new BonePose[kind.Skeleton.Count], before = new BonePose[kind.Skeleton.Count];

    public FigureKind Kind => kind;

    /// <summary>How far each bone is from its rest.</summary>
    public ReadOnlySpan<BonePose> Changes => pose;

    /// <summary>One matrix a bone, in the figure's own space.</summary>
    public Matrix4x4[] Bones { get; } = new Matrix4x4[kind.Skeleton.Count];

    /// <summary>Keeps the present pose, to fade out of it.</summary>
    public void Remember()
    {
        for (var i = 0; i < pose.Length; i++)
        {
            // A whole spin looks like none, and must not be unwound.
            before[i] = pose[i];
            before[i].Turn -= Vector3.Round(pose[i].Turn / 360) * 360;
        }
    }

    public void Pose(PoseClip? clip, float seconds, float shareOfBefore = 0)
    {
        Array.Clear(pose);
        kind.Hold?.Apply(0, pose);
        clip?.Apply(clip.Loops ? seconds / clip.Length % 1 : MathF.Min(1, seconds / clip.Length), pose);
        for (var i = 0; shareOfBefore > 0 && i < pose.Length; i++)
            pose[i] = BonePose.Mix(pose[i], before[i], shareOfBefore);
        kind.Skeleton.Place(pose, Matrix4x4.CreateScale(kind.Size), Bones);
    }
}
