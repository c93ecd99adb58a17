namespace Sixways.Engine.Battle;

/// <summary>A motion of a body: for some bones, how one channel changes over the clip's length.</summary>
internal sealed class PoseClip
{
    private const int FirstMove = 3, FirstStretch = 6;

    private static readonly string[] Channels = ["x", "y", "z", "mx", "my", "mz", "sx", "sy", "sz"];

    private readonly Track[] tracks;

    public PoseClip(Recipe recipe, Skeleton skeleton)
    {
        recipe.Allow(2, "length loop stay");
        Length = recipe.Number("length", 1);
        if (Length <= 0)
            throw recipe.Wrong("a clip needs a length above 0");
        (Loops, Stays) = (recipe.Has("loop"), recipe.Has("stay"));
        // Bodies that share clips need not share all bones.
        tracks = [.. recipe.Lines.Where(line => skeleton.Has(BoneOf(line))).Select(line => Read(line, skeleton))];
    }

    /// <summary>Seconds at normal speed.</summary>
    public float Length { get; }
    public bool Loops { get; }

    /// <summary>The figure keeps the last pose instead of going back to "Stand".</summary>
    public bool Stays { get; }

    public static string BoneOf(Recipe track) => track[0].Split('.')[0];

    /// <summary>Adds the clip's changes at a moment (0 to 1) to a pose.</summary>
    public void Apply(float moment, Span<BonePose> pose)
    {
        foreach (var (bone, channel, keys) in tracks)
        {
            var value = Value(keys, moment);
            if (channel < FirstMove)
                pose[bone].Turn[channel] += value;
            else if (channel < FirstStretch)
                pose[bone].Move[channel - FirstMove] += value;
            else
                pose[bone].Stretch[channel - FirstStretch] += value;
        }
    }

    private static Track Read(Recipe line, Skeleton skeleton)
    {
        var channel = Array.IndexOf(Channels, line[0].Split('.')[^1]);
        if (channel < 0)
            throw line.Wrong($"no channel in '{line[0]}'");
        float[] keys = [.. line.After(0).Select(line.ToNumber)];
        if (keys.Length == 0 || (keys.Length > 1 && keys.Length % 2 == 1))
            throw line.Wrong("a track is one value, or times and values in pairs");
        return new(skeleton.Find(BoneOf(line), line), channel, keys);
    }

    private static float Value(float[] keys, float moment)
    {
        var next = 2;
        while (next < keys.Length && keys[next] <= moment)
            next += 2;
        if (next >= keys.Length)
            return keys[^1];
        var share = (moment - keys[next - 2]) / (keys[next] - keys[next - 2]);
        return float.Lerp(keys[next - 1], keys[next + 1], share * share * (3 - 2 * share));
    }

    private readonly record struct Track(int Bone, int Channel, float[] Keys);
}
