namespace Sixways.Engine;

/// <summary>One playing of a clip on the sound card.</summary>
internal abstract class Voice : IDisposable
{
    public abstract bool Sounding { get; }

    /// <summary>Sets how it sounds; the first call starts it. The pan goes from -1 (left) to 1.</summary>
    public abstract void Play(float volume, float pitch, float pan, bool loop);

    public abstract void Pause(bool paused);

    public abstract void Dispose();

    /// <summary>The library counts the share of the left side.</summary>
    protected static float LeftShare(float pan) => 0.5f - pan / 2;

    /// <summary>The library's panning takes a third from a sound in the middle; this gives the louder side its whole volume.</summary>
    protected static float Gain(float volume, float pan)
    {
        var share = LeftShare(-Math.Abs(pan));
        return volume / (share * (3 - share * share) / 2);
    }
}
