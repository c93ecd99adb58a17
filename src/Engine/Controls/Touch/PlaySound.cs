namespace Sixways.Engine;

public enum SoundTrigger { Click, Activation, Told }

/// <summary>Plays a clip at a click, when its object is switched on, or when called. The sound goes on when its object closes.</summary>
public sealed class PlaySound : Touchable
{
    private static readonly PerApplication<SceneObject?> Speaker = new(() => null);
    private static readonly PerApplication<bool> Silence = new(() => false);

    /// <summary>The player's sound switch, for all of these controls.</summary>
    public static bool Muted
    {
        get => Silence.Value;
        set => Silence.Value = value;
    }

    public AudioClip? Clip { get; set; }
    public SoundTrigger Trigger { get; set; }
    public float Volume { get; set; } = .5f;
    public float Pitch { get; set; } = 1;
    public float Delay { get; set; }

    /// <param name="delay">Seconds; without them, <see cref="Delay"/>.</param>
    public void Play(float? delay = null)
    {
        if (Clip == null || Muted || Dead)
            return;
        var source = FreeSource();
        (source.Clip, source.Volume, source.Pitch) = (Clip, Volume, Pitch);
        source.Play(delay ?? Delay);
    }

    internal override void Clicked(bool byCode, string? data)
    {
        if (Trigger == SoundTrigger.Click)
            Play();
    }

    protected override void OnActivated()
    {
        if (Trigger == SoundTrigger.Activation)
            Play();
    }

    private static AudioSource FreeSource()
    {
        if (!Speaker.Value.Alive())
        {
            Speaker.Value = SceneObject.Create("ControlSounds");
            Speaker.Value.SurvivesScenes = true;
        }
        return Speaker.Value.All<AudioSource>().FirstOrDefault(source => !source.IsPlaying) ?? Speaker.Value.Add<AudioSource>();
    }
}
