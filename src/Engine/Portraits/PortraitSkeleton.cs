namespace Sixways.Engine.Portraits;

/// <summary>How far a bone is from its rest; the turn is in radians.</summary>
internal readonly record struct BoneChange(float Turn, Vector2 Move, Vector2 Stretch);

/// <summary>The flat bones of a painted person. Left and right are the picture's.</summary>
internal sealed class PortraitSkeleton
{
    public const int Root = 0, Hips = 1, Chest = 2, Head = 3, FootL = 12, FootR = 13;

    /// <summary>Heights on the portraits' square at which every body bends.</summary>
    private const float HipsAt = 114, ChestAt = 98, NeckAt = 73;

    /// <summary>A staff goes where its hand goes, but stays upright.</summary>
    private const int StaffL = 10, StaffR = 11;

    private static readonly string[] BoneNames =
        ["root", "hips", "chest", "head", "armL", "foreL", "handL", "armR", "foreR", "handR", "staffL", "staffR", "footL", "footR"];
    private static readonly int[] Parents = [-1, Root, Hips, Chest, Chest, 4, 5, Chest, 7, 8, 6, 9, Root, Root];

    public PortraitSkeleton(float ground, IEnumerable<(string Name, Vector2 Shoulder, Vector2 Elbow, Vector2 Wrist)> arms)
    {
        Joints = new Vector2[BoneNames.Length];
        (Joints[Hips], Joints[Chest], Joints[Head]) = (new(0, ground - HipsAt), new(0, ground - ChestAt), new(0, ground - NeckAt));
        foreach (var (name, shoulder, elbow, wrist) in arms)
        {
            var arm = IndexOf(name);
            (Joints[arm], Joints[arm + 1], Joints[arm + 2]) = (shoulder, elbow, wrist);
        }
        (Joints[StaffL], Joints[StaffR]) = (Joints[Parents[StaffL]], Joints[Parents[StaffR]]);
    }

    public static ReadOnlySpan<string> Names => BoneNames;

    /// <summary>Where each bone turns, at rest.</summary>
    public Vector2[] Joints { get; }

    public static int IndexOf(string name) => Array.IndexOf(BoneNames, name);

    public void Place(ReadOnlySpan<BoneChange> changes, Span<Matrix3x2> bones)
    {
        for (var i = 0; i < bones.Length; i++)
        {
            var change = changes[i];
            bones[i] = Matrix3x2.CreateScale(Vector2.One + change.Stretch, Joints[i])
                * Matrix3x2.CreateRotation(change.Turn, Joints[i])
                * Matrix3x2.CreateTranslation(change.Move);
            if (i is StaffL or StaffR)
                bones[i] *= Matrix3x2.CreateTranslation(Vector2.Transform(Joints[i], bones[Parents[i]]) - Joints[i]);
            else if (i != Root)
                bones[i] *= bones[Parents[i]];
        }
    }
}
