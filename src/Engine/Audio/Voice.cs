using Raylib_cs;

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
}

internal sealed class KeptVoice(Sound sound) : Voice
{
    private bool started;

    public override bool Sounding => Raylib.IsSoundPlaying(sound);

    public override void Play(float volume, float pitch, float pan, bool loop)
    {
        Raylib.SetSoundVolume(sound, volume);
        Raylib.SetSoundPitch(sound, pitch);
        Raylib.SetSoundPan(sound, LeftShare(pan));
        if (!started || (loop && !Sounding))
            Raylib.PlaySound(sound);
        started = true;
    }

    public override void Pause(bool paused)
    {
        if (paused)
            Raylib.PauseSound(sound);
        else
            Raylib.ResumeSound(sound);
    }

    public override void Dispose() => Raylib.UnloadSoundAlias(sound);
}

internal sealed class StreamVoice(Music music) : Voice
{
    private bool started;

    public override bool Sounding => Raylib.IsMusicStreamPlaying(music);

    public override void Play(float volume, float pitch, float pan, bool loop)
    {
        Raylib.SetMusicVolume(music, volume);
        Raylib.SetMusicPitch(music, pitch);
        Raylib.SetMusicPan(music, LeftShare(pan));
        music.Looping = loop;
        if (started)
            return;
        started = true;
        Raylib.PlayMusicStream(music);
        lock (Speakers.Gate)
            Speakers.Streams.Add(this);
    }

    public override void Pause(bool paused)
    {
        if (paused)
            Raylib.PauseMusicStream(music);
        else
            Raylib.ResumeMusicStream(music);
    }

    public void Feed() => Raylib.UpdateMusicStream(music);

    public override void Dispose()
    {
        lock (Speakers.Gate)
            Speakers.Streams.Remove(this);
        Raylib.UnloadMusicStream(music);
    }
}
