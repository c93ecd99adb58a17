namespace Sixways.Engine.Battle;

/// <summary>The bones of a body, parents first. Bones also serve as the named points where things hang.</summary>
internal sealed class Skeleton
{
    private readonly List<Bone> bones = [new("root", -1, default, default)];

    public Skeleton(Recipe recipe)
    {
        recipe.Allow(2, "clips rooted");
        IsRooted = recipe.Has("rooted");
        Clips = recipe.Text("clips", recipe[1]);
        foreach (var line in recipe.Lines)
        {
            line.Allow(5, "pair turn");
            bones.Add(new(line[0], Find(line[1], line), line.Vector(2), line.Vector("turn")));
            if (line.Has("pair"))
                bones.Add(new(Other(line[0]), Find(Other(line[1]), line), StageSpace.Mirror(line.Vector(2)), line.Vector("turn")));
        }
    }

    public int Count => bones.Count;

    /// <summary>Whether it stands as it was built, like a tower.</summary>
    public bool IsRooted { get; }

    /// <summary>The body whose clips this one plays.</summary>
    public string Clips { get; }

    public static Matrix4x4 Turn(Vector3 degrees)
    {
        var angles = degrees * (MathF.PI / 180);
        return degrees == default ? Matrix4x4.Identity : Matrix4x4.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
    }

    public int IndexOf(string name) => bones.FindIndex(bone => bone.Name == name);

    public bool Has(string name) => IndexOf(name) >= 0;

    public int Find(string name, Recipe asker) => Has(name) ? IndexOf(name) : throw asker.Wrong($"no bone '{name}'");

    /// <summary>The same bone on the other side of the body.</summary>
    public int Twin(int bone, Recipe asker) => Find(Other(bones[bone].Name), asker);

    /// <summary>Where the bone begins when the body rests.</summary>
    public Vector3 Rest(int bone) => bone < 0 ? default : bones[bone].Offset + Rest(bones[bone].Parent);

    /// <summary>Turns a pose into one matrix per bone, starting from that of the whole body.</summary>
    public void Place(ReadOnlySpan<BonePose> pose, Matrix4x4 body, Span<Matrix4x4> matrices)
    {
        for (var i = 0; i < bones.Count; i++)
        {
            var local = Matrix4x4.CreateScale(Vector3.One + pose[i].Stretch) * Turn(bones[i].Turn + pose[i].Turn);
            local.Translation = bones[i].Offset + pose[i].Move;
            matrices[i] = local * (i == 0 ? body : matrices[bones[i].Parent]);
        }
    }

    private static string Other(string name) => name.EndsWith('L') ? name[..^1] + 'R' : name;

    private sealed record Bone(string Name, int Parent, Vector3 Offset, Vector3 Turn);
}
