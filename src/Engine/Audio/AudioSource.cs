namespace Sixways.Engine;

/// <summary>Plays one clip on real time. It keeps the same state with and without a sound card.</summary>
public sealed class AudioSource : Component
{
    private const float WidestPan = 0.6f;

    private Voice? voice;
    [NotCopied] private bool paused;
    [NotCopied] private bool begun;
    [NotCopied] private double position, start;

    /// <summary>Another clip stops what is playing.</summary>
    public AudioClip? Clip
    {
        get;
        set
        {
            if (field != value)
                Stop();
            field = value;
        }
    }

    public float Volume { get; set => field = value > 0 ? Math.Min(value, 1) : 0; } = 1;
    public float Pitch { get; set; } = 1;

    /// <summary>From 0 to 1: how much the sound comes from its object's side of the screen.</summary>
    public float Spatial { get; set; }

    public bool Loop { get; set; }
    public bool Mute { get; set; }
    public bool PlayOnActivated { get; set; }

    /// <summary>Also true during the delay.</summary>
    [field: NotCopied]
    public bool IsPlaying { get; private set; }

    /// <summary>The second of the clip that is heard.</summary>
    public double Position => Clip is { Length: > 0 } clip && Loop ? Math.Max(position, 0) % clip.Length : position;

    /// <summary>Starts from the beginning or from a later second, or goes on after <see cref="Pause"/>.</summary>
    public void Play(float delay = 0, double from = 0)
    {
        if (Clip == null || !ActiveAndEnabled)
            return;
        if (!paused)
        {
            Stop();
            (position, start) = (-Math.Max(delay, 0), from);
        }
        (IsPlaying, paused) = (true, false);
        voice?.Pause(false);
    }

    public void Pause()
    {
        paused |= IsPlaying;
        IsPlaying = false;
        voice?.Pause(true);
    }

    public void Stop()
    {
        IsPlaying = paused = begun = false;
        voice?.Dispose();
        voice = null;
    }

    protected override void OnActivated()
    {
        if (PlayOnActivated)
            Play();
    }

    protected override void OnDeactivated() => Stop();

    protected override void OnLateFrame()
    {
        if (!IsPlaying)
            return;
        if (begun || position < 0)
            position += Clock.WallStep * (begun ? Math.Abs(Pitch) : 1);
        if (!begun && position >= 0)
            (begun, position, voice) = (true, start, Speakers.Open(Clip!, Loop, start));
        voice?.Play(Mute ? 0 : Volume, Math.Abs(Pitch), Pan(), Loop);
        if (!Loop && position >= Clip!.Length && voice?.Sounding != true)
            Stop();
    }

    private float Pan() => Spatial > 0 && Camera.Main is { } camera
        ? Math.Clamp(camera.WorldToScreen(Transform.Position).X / Screen.Width * 2 - 1, -1, 1) * Math.Min(Spatial, 1) * WidestPan
        : 0;
}
