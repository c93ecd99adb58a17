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
        kept.Voices++;
    }

    public override bool Sounding => Raylib.IsSoundPlaying(sound);

    public override void Play(float volume, float pitch, float pan, bool loop)
    {
        Raylib.SetSoundVolume(sound, Gain(volume, pan));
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

    public override void Dispose()
    {
        Raylib.UnloadSoundAlias(sound);
        kept.Voices--;
    }
}
