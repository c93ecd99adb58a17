namespace Sixways.Engine;

/// <summary>One playing of a clip on the sound card. It fades when it is stopped or paused, because a sudden end clicks.</summary>
internal abstract class Voice : IDisposable
{
    private float volume, share = 1;
    private bool isPaused, isLeft;

    public abstract bool Sounding { get; }

    public bool Fading { get; private set; }

    /// <summary>True when it was disposed of, and has faded.</summary>
    public bool Gone { get; private set; }

    protected abstract float FadeSeconds { get; }

    /// <summary>Sets how it sounds; the first call starts it. The pan goes from -1 (left) to 1.</summary>
    public void Play(float loudness, float pitch, float pan, bool loop)
    {
        volume = Gain(loudness, pan);
        SetVolume(volume * share);
        Play(pitch, LeftShare(pan), loop);
    }

    public void Pause(bool paused)
    {
        lock (Speakers.Gate)
        {
            (isPaused, Fading) = (paused, true);
            if (!paused)
                Hold(false);
        }
    }

    public void Dispose()
    {
        lock (Speakers.Gate)
            (isLeft, Fading) = (true, true);
    }

    /// <summary>The feeding thread calls this every few milliseconds.</summary>
    public virtual void Feed(float seconds)
    {
        if (!Fading)
            return;
        var goal = isLeft || isPaused ? 0 : 1;
        share = Math.Clamp(share + (goal == 0 ? -seconds : seconds) / FadeSeconds, 0, 1);
        SetVolume(volume * share);
        if (share != goal && Sounding)
            return;
        Fading = false;
        if (isLeft)
            Release();
        else if (isPaused)
            Hold(true);
    }

    public virtual void Release() => Gone = true;

    protected abstract void Play(float pitch, float leftShare, bool loop);

    protected abstract void SetVolume(float value);

    protected abstract void Hold(bool paused);

    /// <summary>The library counts the share of the left side.</summary>
    private static float LeftShare(float pan) => 0.5f - pan / 2;

    /// <summary>The library's panning takes a third from a sound in the middle; this gives the louder side its whole volume.</summary>
    private static float Gain(float volume, float pan)
    {
        var share = LeftShare(-Math.Abs(pan));
        return volume / (share * (3 - share * share) / 2);
    }
}
