namespace Sixways.Engine;

public enum TweenStyle { Once, Loop, PingPong }

/// <summary>
/// Moves one value of its object between two ends. It plays while it is enabled, and disables itself at the end. Unless code has started
/// it, it plays whenever its object is switched on.
/// </summary>
public abstract class Tween : Component
{
    private Action? finished;
    private float progress;
    private bool backwards;
    private bool playsByItself = true;
    [NotCopied] private bool running;
    [NotCopied] private float waited;

    /// <summary>Holds a handler once, however often it is added.</summary>
    public event Action? Finished
    {
        add => finished = finished - value + value;
        remove => finished -= value;
    }

    public float Seconds { get; set; } = 1;
    public float Delay { get; set; }
    public TweenStyle Style { get; set; }
    public Curve Curve { get; set; } = Curve.Linear;

    /// <summary>Places and turns count in the world instead of the parent's space.</summary>
    public bool World { get; set; }

    /// <summary>The tween destroys itself, not its object, when it has finished.</summary>
    public bool RemoveAtEnd { get; set; }

    /// <summary>Without one it follows the object's time.</summary>
    public TimeKind? Time { get; set; }

    /// <summary>The tween of this kind that the object has, else a new one with both ends at the present value.</summary>
    public static T Of<T>(SceneObject o) where T : Tween, new()
    {
        var tween = o.Get<T>();
        if (tween == null)
        {
            tween = o.Add<T>();
            tween.StandStill();
        }
        tween.playsByItself = false;
        return tween;
    }

    /// <summary>Runs towards the end from where it stands.</summary>
    public void Play() => Begin(back: false);

    /// <summary>Runs towards the start from where it stands.</summary>
    public void PlayBack() => Begin(back: true);

    /// <summary>Jumps to the start; a tween that is not playing stays there.</summary>
    public void ToStart()
    {
        playsByItself = false;
        Rewind();
    }

    internal override void ShownAgain()
    {
        if (!playsByItself || !Started)
            return;
        Rewind();
        Enabled = true;
    }

    protected override void OnCreated() => playsByItself &= Enabled;

    protected override void OnStarted() => ShowProgress();

    protected override void OnMotion()
    {
        var step = running ? Clock.StepOf(Time ?? Object.Time) : 0;
        running = true;
        var waiting = Math.Clamp(Delay - waited, 0, step);
        waited += waiting;
        if (waited < Delay)
            return;

        var hasLength = Seconds > 0 && float.IsFinite(Seconds);
        progress += (backwards ? -1 : 1) * (hasLength ? (step - waiting) / Seconds : 1);
        var ends = (Style == TweenStyle.Once || !hasLength) && (backwards ? progress <= Clock.Tolerance : progress >= 1 - Clock.Tolerance);
        if (ends)
            progress = backwards ? 0 : 1;
        else if (progress is < 0 or > 1)
            ComeRound();
        ShowProgress();
        if (ends)
            Finish();
    }

    private protected abstract void Show(float share);

    private protected abstract void StandStill();

    private void Rewind()
    {
        progress = waited = 0;
        backwards = running = false;
        ShowProgress();
    }

    private void Begin(bool back)
    {
        playsByItself = false;
        backwards = back;
        if (!Enabled)
        {
            running = false;
            waited = 0;
        }
        Enabled = true;
        ShowProgress();
    }

    private void ShowProgress()
    {
        if (!Dead)
            Show(Curve.At(progress));
    }

    private void ComeRound()
    {
        var rounds = MathF.Floor(progress);
        progress -= rounds;
        if (Style != TweenStyle.PingPong || rounds % 2 == 0)
            return;
        progress = 1 - progress;
        backwards = !backwards;
    }

    private void Finish()
    {
        Enabled = running = false;
        waited = 0;
        finished.Call();
        if (RemoveAtEnd && !Enabled)
            Destroy();
    }
}

/// <summary>A tween between two vectors of the transform.</summary>
public abstract class TransformTween : Tween
{
    public Vector3 From { get; set; }
    public Vector3 To { get; set; }

    private protected abstract Vector3 Value { get; set; }

    private protected override void Show(float share) => Value = Vector3.Lerp(From, To, share);

    private protected override void StandStill() => From = To = Value;
}

public sealed class MoveTween : TransformTween
{
    private protected override Vector3 Value
    {
        get => World ? Transform.Position : Transform.LocalPosition;
        set => Transform.MoveTo(value, World);
    }
}

public sealed class ScaleTween : TransformTween
{
    public ScaleTween() => From = To = Vector3.One;

    private protected override Vector3 Value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }
}

/// <summary>Goes through the angles as they are written, so that 0 to 360 is a whole turn.</summary>
public sealed class TurnTween : TransformTween
{
    private protected override Vector3 Value
    {
        get => World ? Transform.Euler : Transform.LocalEuler;
        set => Transform.TurnTo(value, World);
    }
}

/// <summary>Fades the object's panel, else its widget, which is added when it is missing.</summary>
public sealed class FadeTween : Tween
{
    public float From { get; set; } = 1;
    public float To { get; set; } = 1;

    private protected override void Show(float share) => IFading.Of(Object).Alpha = float.Lerp(From, To, share);

    private protected override void StandStill() => From = To = IFading.Of(Object).Alpha;
}
