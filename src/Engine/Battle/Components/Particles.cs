using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>An effect of the recipes. It plays from its beginning whenever its object is switched on.</summary>
public sealed class Particles : Renderer
{
    [NotCopied] private RunningEffect? effect;
    [NotCopied] private bool playing;

    public string Recipe
    {
        get;
        set
        {
            field = value;
            effect = null;
            LookChanged();
        }
    } = "";

    public float Speed { get; set; } = 1;

    /// <summary>The time that it follows instead of its object's.</summary>
    public TimeKind? Time { get; set; }

    public bool PlayOnActivated { get; set; } = true;

    /// <summary>From its start until its last sprite is gone; an effect that loops plays until it is stopped.</summary>
    public bool IsPlaying => playing && Effect is { Ended: false };

    private protected override string Look => Recipe;

    private RunningEffect? Effect => effect ??= PackagedRecipes.Effect(Recipe) is { } kind ? new(kind) : null;

    public void Play()
    {
        playing = true;
        effect?.Restart();
    }

    public void Stop() => playing = false;

    protected override void OnActivated()
    {
        base.OnActivated();
        if (PlayOnActivated)
            Play();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Stop();
    }

    protected override void OnMotion()
    {
        if (IsPlaying)
            effect!.Advance(Clock.StepOf(Time ?? Object.Time) * MathF.Max(0, Speed), Placement);
    }

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        if (!IsPlaying)
            return;
        contents.Effects.Add(new(effect!, Placement, colour));
        if (effect!.Body(Placement, contents.Fine) is { } body)
            contents.Figures.Add(Dress(body, colour));
    }
}
