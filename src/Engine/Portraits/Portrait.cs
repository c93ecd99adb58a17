using Sixways.Engine.Battle;
using Sixways.Engine.Portraits;

namespace Sixways.Engine;

/// <summary>
/// A painted person in a window. The nearest <see cref="Animator"/> above decides its gestures; it breathes, blinks and swings without one.
/// It always faces the player: when its object turns, only its head does.
/// </summary>
public sealed class Portrait : Renderer
{
    /// <summary>The scene's units for one of the painting's: on a dais a grown person is 2.3 high.</summary>
    private const float UnitSize = 1 / 68f;

    /// <summary>In the painting's units: taller persons, hats included, are shown smaller.</summary>
    private const float MostHeight = 168;

    private const float HeadHeight = 1.7f, NoticeSeconds = 2;

    [NotCopied] private PortraitKind? kind;
    [NotCopied] private PortraitPose? pose;
    [NotCopied] private Task decoding = Task.CompletedTask;
    [NotCopied] private Animator? animator;
    [NotCopied] private float sincePointerMoved = NoticeSeconds;

    /// <summary>A name of content/pictures/living/persons.txt.</summary>
    [PersonName]
    public string Person
    {
        get;
        set
        {
            kind?.Picture.Release();
            (field, kind) = (value, Resources.Load<PortraitKind>(value));
            pose = kind == null ? null : new(kind);
            decoding = kind is { Picture.IsUploaded: false } && Application.HasWindow
                ? Outside.Run(kind.Picture.Prepare)
                : Task.CompletedTask;
            LookChanged();
        }
    } = "";

    /// <summary>Whether its picture has been read from the disk.</summary>
    internal bool IsReady => decoding.IsCompleted;

    /// <summary>-1 for a reflection, whose place is mirrored.</summary>
    private float Side => Transform.Matrix.GetDeterminant() < 0 ? -1 : 1;

    private protected override string Look => Person;

    protected override void OnActivated()
    {
        base.OnActivated();
        animator = null;
    }

    /// <summary>A person takes as much memory as hundreds of sprites, so it is released when it is not shown.</summary>
    protected override void OnDestroyed() => kind?.Picture.Release();

    protected override void OnMotion()
    {
        if (!animator.Alive())
            animator = Object.Above<Animator>();
        var step = Clock.StepOf(Object.Time);
        var ahead = Transform.Matrix * Side;
        pose?.Advance(animator, MathF.Atan2(ahead.M13, ahead.M11), NearPointer(step), step);
    }

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        // No frame waits for a person, unless it is to be a picture itself.
        if (kind == null || pose == null || !(IsReady || Application.IsCaptured))
            return;
        var placement = Placement;
        var size = StageSpace.ScaleOf(placement) * UnitSize * MathF.Min(1, MostHeight / kind.Height);
        // The stage counts x the other way round.
        var facing = Matrix4x4.CreateScale(-size * Side, size, size) with { Translation = placement.Translation };
        contents.Persons.Add(new(kind.Picture.Id, pose.Corners(), facing, colour, kind.Height));
    }

    private Vector2? NearPointer(float step)
    {
        sincePointerMoved = Pointer.Moved == default ? sincePointerMoved + step : 0;
        if (Object.Layer != Layers.UI || sincePointerMoved > NoticeSeconds)
            return null;
        var matrix = Transform.Matrix;
        return Interface.PointerPoint - matrix.Translation.AsVector2() - new Vector2(0, HeadHeight * matrix.M22);
    }
}
