using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>Translates the animator's clip into a gesture of the painted person.</summary>
/// <param name="stance">The figure's own clips, if the person stands in the place of one.</param>
internal sealed class PortraitGestures(bool isLeftHanded, FigureKind? stance)
{
    /// <summary>On a field the first skill is a plain blow, and resting persons look out.</summary>
    private const string FirstSkill = "Skill_1", Blow = "Strike", Wait = "Wait";

    /// <summary>How far the inner ends of worried brows rise.</summary>
    private const float Sorrow = 2.6f;

    private Puppet? puppet;
    private int statesSeen;

    /// <summary>Where head and eyes turn, from -1 to 1 each way.</summary>
    public Vector2 Look { get; private set; }
    public Vector2 Gaze { get; private set; }

    /// <summary>How far the eyes laugh (x) and are shut (y).</summary>
    public Vector2 Lids { get; private set; }

    public bool Laughs { get; private set; }
    public bool Frowns { get; private set; }
    public bool Gasps { get; private set; }

    /// <summary>How far the brows' inner ends stand above the others (x), and how far both are raised (y), in units.</summary>
    public Vector2 Brows { get; private set; }

    public float Wind { get; private set; }

    /// <summary>How strongly lights flare up, and how many sparks fly, from 0 to 1.</summary>
    public float Light { get; private set; }
    public float Sparks { get; private set; }

    /// <param name="lived">Seconds since the person came.</param>
    public void Read(Animator? animator, Span<BoneChange> changes, float lived)
    {
        if (animator == null || (stance ?? animator.Kind) is not { } figure)
            return;
        if (puppet?.Kind != figure)
            puppet = new(figure);
        if (animator.StatesBegun != statesSeen)
        {
            statesSeen = animator.StatesBegun;
            puppet.Remember();
        }
        var clip = figure.Clip(stance == null ? animator.State
            : animator.State switch { FirstSkill => Blow, Animator.Rest => Wait, var state => state });
        puppet.Pose(clip, stance == null || clip == null ? animator.Seconds : SecondsOf(clip, animator, lived), animator.ShareOfLastPose);
        for (var i = 0; i < changes.Length; i++)
            changes[i] = Change(PortraitSkeleton.Names[i]);
        (Look, Gaze, Lids, Brows) = (Move("look"), Move("gaze"), Move("lids"), Move("brows"));
        var mouth = Move("mouth");
        (Laughs, Frowns, Gasps) = (mouth.Y > .5f, mouth.Y < -.5f, mouth.X > .5f);
        if (animator.Suffers)
            (Laughs, Frowns, Brows) = (false, true, new(Sorrow, 0));
        (Wind, Light, Sparks) = (Move("wind").X, Move("light").Y, Move("spark").Y);
    }

    /// <summary>Blows last as long as the figure's; repeated gestures have their own time.</summary>
    private static float SecondsOf(PoseClip clip, Animator animator, float lived) =>
        clip.Loops ? lived : animator.Seconds / MathF.Max(.01f, animator.StateLength) * clip.Length;

    private static string Other(string bone) => bone[^1] switch { 'L' => bone[..^1] + 'R', 'R' => bone[..^1] + 'L', _ => bone };

    private Vector2 Move(string channel) => Find(channel).Move.AsVector2();

    private BonePose Find(string bone) => puppet!.Kind.Skeleton.IndexOf(bone) is var index and >= 0 ? puppet.Changes[index] : default;

    /// <summary>Clips count degrees, clockwise; an arm's lift it away from the body.</summary>
    private BoneChange Change(string bone)
    {
        var change = Find(isLeftHanded ? Other(bone) : bone);
        var way = bone[^1] == 'R' ? 1 : -1;
        return new(way * float.DegreesToRadians(change.Turn.Z), change.Move.AsVector2(), change.Stretch.AsVector2());
    }
}
