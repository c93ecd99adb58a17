using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>One painted person in motion: its gestures, the life beneath them, and everything that swings along.</summary>
internal sealed class PortraitPose
{
    private const float BreathSeconds = 3.4f;

    /// <summary>How far something of depth 1 goes along when the head looks aside, and how far the irises go, in units.</summary>
    private static readonly Vector2 LookReach = new(1.6f, 1.2f), GazeReach = new(1.5f, .8f);

    /// <summary>How far down an open eye its shut lid lies, as a share of the eye's height.</summary>
    private const float ShutAt = .58f;

    /// <summary>How high the arch of a shut lid is at most, in units and as a share of the open one.</summary>
    private const float HighestArch = 4.5f, ShutArch = .5f;

    /// <summary>How narrow eyes become that have no lids, but shine.</summary>
    private const float NarrowestShine = .15f;

    /// <summary>A lid is never drawn flatter than this share of its height.</summary>
    private const float ThinnestLid = .25f;

    private readonly PortraitKind kind;
    private readonly PortraitGestures gestures;
    private readonly PortraitFace face = new();
    private readonly BoneChange[] changes = new BoneChange[PortraitSkeleton.Names.Length];
    private readonly Matrix3x2[] bones = new Matrix3x2[PortraitSkeleton.Names.Length];
    private readonly LayerPose[] poses;
    private readonly Sway[] sways;
    private readonly Sparks?[] sparks;
    private readonly PaintedCorner[] painted;

    /// <summary>The height to which the eyes narrow, how much of them is seen then, and how much of the lid's arch.</summary>
    private readonly Vector2? lidLine;
    private readonly float narrowest, shutArch;

    /// <summary>Whether its eyes are two arches that are never opened: they neither blink nor laugh more, but turn over in grief.</summary>
    private readonly bool alwaysLaughs;

    private readonly FieldTemper temper;

    private float lived = Whim.Float(0, 60);

    public PortraitPose(PortraitKind kind, FigureKind? stance = null)
    {
        temper = stance == null ? FieldTemper.None : FieldTemper.Of(kind.Name);
        (this.kind, gestures) = (kind, new(kind.IsLeftHanded, stance));
        (poses, sways) = (new LayerPose[kind.Layers.Length], new Sway[kind.Layers.Length]);
        sparks = Array.ConvertAll(kind.Layers, layer => layer.Flies ? new Sparks(layer) : null);
        painted = new PaintedCorner[kind.Layers.Sum(layer => layer.Flies ? Sparks.RoomFor(layer) : layer.Edge.Length + layer.Fill.Length)];
        alwaysLaughs = Find(Manner.White) == null;
        if ((Find(Manner.White) ?? Find(Manner.Lid)) is not { } eyes)
            return;
        var shutAt = eyes.Top - ShutAt * eyes.Height;
        if (Find(Manner.Lid) is { } lid)
        {
            shutArch = MathF.Min(ShutArch, HighestArch / lid.Height);
            lidLine = new(0, (shutAt + shutArch * lid.Centre.Y) / (1 + shutArch));
        }
        else
            (lidLine, narrowest) = (new(0, shutAt), NarrowestShine);

        Box? Find(Manner manner) => Array.Find(kind.Layers, layer => layer.Manner == manner)?.Body;
    }

    /// <param name="turned">Radians by which its object has turned away from the player.</param>
    /// <param name="moving">From the face to something that moves near it, in screen units.</param>
    public void Advance(Animator? animator, float turned, Vector2? moving, float seconds)
    {
        lived += seconds;
        face.Advance(moving, seconds);
        gestures.Read(animator, changes, lived * temper.Pace);
        Step(MathF.Sin(turned));
        Breathe();
        kind.Skeleton.Place(changes, bones);
        var look = LookReach * (gestures.Look + new Vector2(MathF.Sin(turned), 0));
        for (var i = 0; i < poses.Length; i++)
        {
            poses[i] = Pose(kind.Layers[i], look, i, seconds);
            sparks[i]?.Advance(poses[i].Bone, gestures.Sparks, seconds);
        }
    }

    /// <summary>First the dark lines around all parts, then the parts, so that no line runs between them.</summary>
    public ArraySegment<PaintedCorner> Corners()
    {
        var count = 0;
        foreach (var (i, layer) in kind.Layers.Index())
            count += layer.Flies ? 0 : poses[i].Write(layer.Edge, layer.Manner, painted.AsSpan(count));
        foreach (var (i, layer) in kind.Layers.Index())
            count += sparks[i]?.Write(painted.AsSpan(count)) ?? poses[i].Write(layer.Fill, layer.Manner, painted.AsSpan(count));
        return new(painted, 0, count);
    }

    /// <summary>Clips step to the right; persons who look to the left step there, and those who look ahead stay in place.</summary>
    private void Step(float aside)
    {
        foreach (ref var foot in changes.AsSpan(PortraitSkeleton.FootL, 2))
            foot = foot with { Move = foot.Move with { X = foot.Move.X * MathF.Sign(aside) } };
    }

    private void Breathe()
    {
        var breath = temper.Breath * MathF.Sin(lived * temper.Pace / BreathSeconds * MathF.Tau);
        ref var chest = ref changes[PortraitSkeleton.Chest];
        chest = new(
            chest.Turn + temper.Lean.X, chest.Move + new Vector2(0, .6f * breath), chest.Stretch + new Vector2(.01f, .005f) * breath);
        ref var head = ref changes[PortraitSkeleton.Head];
        head = head with { Turn = head.Turn + temper.Lean.Y + .014f * MathF.Sin(lived * .9f) };
    }

    private LayerPose Pose(PortraitLayer layer, Vector2 look, int number, float seconds)
    {
        var pose = new LayerPose { Bone = bones[layer.Bone], Shift = layer.Depth * look, Paint = uint.MaxValue };
        var middle = layer.Body.Centre;
        switch (layer.Manner)
        {
            case Manner.Limb:
                pose.Next = bones[layer.Bone + 1];
                break;
            case Manner.Legs:
                pose.Next = bones[PortraitSkeleton.Hips];
                break;
            case Manner.Body:
                pose.Next = bones[PortraitSkeleton.Chest];
                Swing(ref pose, layer, kind.Skeleton.Joints[PortraitSkeleton.Hips], number, seconds);
                break;
            case Manner.Hang or Manner.Stand:
                Swing(ref pose, layer, layer.Pivot + pose.Shift, number, seconds);
                break;
            case Manner.Float:
                var apart = middle - kind.Skeleton.Joints[PortraitSkeleton.Chest];
                var drift = new Vector2(MathF.Sin(lived * .8f + number), 1.6f * MathF.Sin(lived * 1.3f + number * 2));
                pose.Shift = layer.Amount * drift + apart * (.16f * gestures.Light);
                break;
            case Manner.Turn:
                pose.Bone = Matrix3x2.CreateScale(1 + .12f * gestures.Light, middle)
                    * Matrix3x2.CreateRotation(lived * layer.Amount, middle) * pose.Bone;
                break;
            case Manner.Glow:
                var strength = layer.Amount * (.8f + .2f * MathF.Sin(lived * 5 + number) * MathF.Sin(lived * 3.1f) + gestures.Light);
                // Colour without cover is added.
                pose.Paint = (uint)(255 * Math.Clamp(strength, 0, 1)) * 0x010101u;
                break;
            case Manner.White or Manner.Iris or Manner.Lid:
                Close(ref pose, layer.Manner);
                break;
            case Manner.Brow:
                (pose.Shift.Y, pose.Slant) = (pose.Shift.Y + gestures.Brows.Y, gestures.Brows.X);
                break;
            case Manner.Mouth when gestures.Laughs || gestures.Frowns || gestures.Gasps:
            case Manner.Laugh when !gestures.Laughs:
            case Manner.Frown when !gestures.Frowns:
            case Manner.Gasp when !gestures.Gasps:
            case Manner.Blink when !IsBlinking(number):
                pose.Paint = 0;
                break;
        }
        return pose;
    }

    /// <summary>Animals blink in a rhythm of their own.</summary>
    private bool IsBlinking(int number) => (lived + number * .31f) % 3.7f < .16f;

    private void Swing(ref LayerPose pose, PortraitLayer layer, Vector2 pivot, int number, float seconds)
    {
        var wind = .035f * MathF.Sin(lived * 1.1f + number) + .02f * MathF.Sin(lived * 2.7f + number * 2.3f) + gestures.Wind;
        pose.Pivot = Vector2.Transform(pivot, pose.Bone);
        ref var sway = ref sways[number];
        sway.Advance(pose.Pivot, wind, seconds);
        (pose.Swing, pose.EndSwing) = (layer.Amount * sway.Angle, layer.Amount * sway.End);
    }

    private void Close(ref LayerPose pose, Manner manner)
    {
        if (manner == Manner.Iris)
            pose.Shift += (face.Gaze + gestures.Gaze) * GazeReach;
        if (lidLine is not { } line)
            return;
        var (laughing, blinking) = alwaysLaughs ? default : (gestures.Lids.X, face.Lids);
        var shut = Math.Clamp(MathF.Max(blinking, gestures.Lids.Y), 0, 1);
        // Shutting, the upper lid comes down past the lower one, so that its arch turns over; laughing, the arch stays.
        var open = manner == Manner.Lid
            ? MathF.Min(1 - (1 + shutArch) * shut * (1 - laughing), 1 - .5f * laughing)
            : MathF.Max(manner == Manner.White ? narrowest : 0, 1 - 1.33f * MathF.Max(shut, laughing));
        // Half-way an arch would be flat, and its line no more than a row of dots.
        if (manner == Manner.Lid && MathF.Abs(open) < ThinnestLid)
            open = MathF.CopySign(ThinnestLid, open);
        pose.Bone = Matrix3x2.CreateScale(1, open, line) * pose.Bone;
    }
}
