/*
 * Plays through an alias of a KeptSound, so that several voices can sound at once from one copy of
 * the samples.
 */
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Plays a clip that lies in memory.</summary>
internal sealed class KeptVoice : Voice
{
    private readonly KeptSound kept;
    private readonly Sound sound;
    private bool started;

    public KeptVoice(KeptSound kept)
    {
        this.kept = kept;
        sound = Raylib.LoadSoundAlias(kept.Sound);
        // The count keeps Speakers from dropping the samples while this alias uses them.
        lock (Speakers.Gate)
            kept.Voices++;
    }

    public override bool Sounding => Raylib.IsSoundPlaying(sound);

    protected override float FadeSeconds => 0.12f;

    public override void Release()
    {
        base.Release();
        Raylib.UnloadSoundAlias(sound);
        // Callers hold Speakers.Gate or have ended the feeding thread, so the count needs no lock
        // here.
        kept.Voices--;
    }

    protected override void Play(float pitch, float leftShare, bool loop)
    {
        Raylib.SetSoundPitch(sound, pitch);
        Raylib.SetSoundPan(sound, leftShare);
        // The sound doesn't repeat by itself: with loop on, the first call after its end starts it
        // again.
        if (!started || (loop && !Sounding))
            Raylib.PlaySound(sound);
        started = true;
    }

    protected override void SetVolume(float value) => Raylib.SetSoundVolume(sound, value);

    protected override void Hold(bool paused)
    {
        if (paused)
            Raylib.PauseSound(sound);
        else
            Raylib.ResumeSound(sound);
    }
}
