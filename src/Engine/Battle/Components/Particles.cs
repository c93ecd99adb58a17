using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>An effect of the recipes. It plays from its beginning whenever its object is switched on.</summary>
public sealed class Particles : Renderer
{
    private const float PastStep = 0.02f;

    [NotCopied] private RunningEffect? effect;
    [NotCopied] private bool playing;
    [NotCopied] private float waited;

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

    /// <summary>Seconds from its start until it shows. If negative, it starts as if it had been running for so long.</summary>
    public float Delay { get; set; }

    /// <summary>The time that it follows instead of its object's.</summary>
    public TimeKind? Time { get; set; }

    public bool PlayOnActivated { get; set; } = true;

    /// <summary>From its start until its last sprite is gone; an effect that loops plays until it is stopped.</summary>
    public bool IsPlaying => playing && Effect is { Ended: false };

    private protected override string Look => Recipe;

    private RunningEffect? Effect => effect ??= PackagedRecipes.Effect(Recipe) is { } kind ? new(kind) : null;

    public void Play()
    {
        (playing, waited) = (true, 0);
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
        var step = Clock.StepOf(Time ?? Object.Time) * MathF.Max(0, Speed);
        if (!IsPlaying)
            return;
        for (var past = waited == 0 && step > 0 ? -Delay : 0; past > 0; past -= PastStep)
            effect!.Advance(MathF.Min(past, PastStep), Placement);
        if ((waited += step) >= Delay)
            effect!.Advance(step, Placement);
    }

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        if (!IsPlaying || waited < Delay)
            return;
        contents.Effects.Add(new(effect!, Placement, colour, IsHeld: Clock.StepOf(Time ?? Object.Time) == 0));
        foreach (ref var particle in effect!.Particles)
        {
            if (particle.Puppet is not { } puppet || (Application.MayDelayFrames && !puppet.Kind.HasMesh(contents.Fine)))
                continue;
            var tint = colour * new Vector4(particle.Emitter.From.Colour, 1);
            // While the player aims, the field is darker, but not the skills.
            var piece = SolidPiece.Show(particle, puppet, Placement, effect.Kind.Length - effect.Age, contents.Fine);
            contents.Figures.Add(Dress(piece, tint) with { Dims = false });
        }
    }
}
