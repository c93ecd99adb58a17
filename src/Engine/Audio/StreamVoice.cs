/*
 * Streams a clip from its file: the feeding thread refills the buffer through Feed, while Play
 * starts the music once and afterwards only adjusts it.
 */
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Plays a clip from its file, piece by piece.</summary>
internal sealed class StreamVoice(Music music, float from) : Voice
{
    private bool started;

    public override bool Sounding => Raylib.IsMusicStreamPlaying(music);

    protected override float FadeSeconds => 0.5f;

    public override void Feed(float seconds)
    {
        if (started)
            Raylib.UpdateMusicStream(music);
        // Comes after the update, because it may call Release, which unloads the stream.
        base.Feed(seconds);
    }

    public override void Release()
    {
        base.Release();
        Raylib.UnloadMusicStream(music);
    }

    protected override void Play(float pitch, float leftShare, bool loop)
    {
        Raylib.SetMusicPitch(music, pitch);
        Raylib.SetMusicPan(music, leftShare);
        // Changes this object's own copy of the struct, which later updates hand to the library.
        music.Looping = loop;
        if (!started)
            Raylib.PlayMusicStream(music);
        // Only on the first call, or each frame would throw the music back to this second.
        if (!started && from > 0)
            Raylib.SeekMusicStream(music, from);
        started = true;
    }

    protected override void SetVolume(float value) => Raylib.SetMusicVolume(music, value);

    protected override void Hold(bool paused)
    {
        if (paused)
            Raylib.PauseMusicStream(music);
        else
            Raylib.ResumeMusicStream(music);
    }
}
