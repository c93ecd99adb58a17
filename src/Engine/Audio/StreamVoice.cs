using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Plays a clip from its file, piece by piece.</summary>
internal sealed class StreamVoice(Music music) : Voice
{
    private bool started;

    public override bool Sounding => Raylib.IsMusicStreamPlaying(music);

    public override void Play(float volume, float pitch, float pan, bool loop)
    {
        Raylib.SetMusicVolume(music, Gain(volume, pan));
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
