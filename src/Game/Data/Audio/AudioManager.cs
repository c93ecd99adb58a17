namespace Sixways.Game.Data;

/// <summary>Plays the music, the sounds of the interface and the tutorial's voice, each by short name and one at a time.</summary>
public sealed class AudioManager : Component
{
    public const string AUDIO_FORMAT = "Audio/{0}";

    private const float MusicVolume = 0.5f, SoundVolume = 0.5f, VoiceVolume = 1, MusicDelay = 0.1f;

    private readonly Dictionary<string, double> leftAt = [];
    private Routine? musicChange;

    public static AudioManager Instance => Lasting<AudioManager>.Instance;

    public AudioSource Music { get; private set; } = null!;

    public AudioSource Sound { get; private set; } = null!;

    public AudioSource Voice { get; private set; } = null!;

    private static bool IsMusicOn => SessionManager.GetInstance().IsMusicOn();

    private static bool IsSoundOn => SessionManager.GetInstance().IsSoundOn();

    public static AudioClip? LoadAudio(string name) => Resources.Load<AudioClip>(string.Format(AUDIO_FORMAT, name));

    /// <summary>Changes the music a moment later; of several calls the last one counts. An unknown name changes nothing.</summary>
    /// <param name="goesOn">The piece is taken up where another one interrupted it, so that all of it is heard in time.</param>
    public void SetMusic(string? music, bool goesOn = false)
    {
        if (ResBinderManage.GetResBinderManage(music) is not { } path)
            return;
        musicChange?.Stop();
        musicChange = Run(ChangeMusic(path, goesOn));
    }

    public void PauseMusic()
    {
        if (IsMusicOn)
            Music.Pause();
    }

    /// <summary>Called when the session's music switch changes. Unmuting starts the music.</summary>
    public void SetMusicMute(bool isMute)
    {
        Music.Mute = isMute;
        if (!isMute && !Music.IsPlaying)
            Music.Play();
    }

    /// <summary>Called when the session's sound switch changes. A voice line that has begun is spoken to its end.</summary>
    public void SetSoundIsMute(bool isMute) => Sound.Mute = Engine.PlaySound.Muted = isMute;

    public void PlaySound(string? soundName) => PlayOnce(Sound, soundName);

    public void PlayGuideSound(string? soundName) => PlayOnce(Voice, soundName);

    public void StopSound() => Sound.Stop();

    protected override void OnCreated()
    {
        Lasting<AudioManager>.Adopt(this);
        (Music, Sound, Voice) = (AddSource(MusicVolume), AddSource(SoundVolume), AddSource(VoiceVolume));
        Music.Loop = true;
    }

    private static void Start(AudioSource source, AudioClip? clip, bool isOn, double from = 0)
    {
        source.Stop();
        source.Clip = clip;
        if (isOn)
            source.Play(from: from);
    }

    private AudioSource AddSource(float volume)
    {
        var source = Object.Add<AudioSource>();
        (source.Volume, source.PlayOnActivated) = (volume, false);
        return source;
    }

    private void PlayOnce(AudioSource source, string? name)
    {
        if (ResourceManager.Instance.Load<AudioClip>(name) is { } clip)
            Start(source, clip, IsSoundOn);
    }

    private IEnumerator<Wait> ChangeMusic(string path, bool goesOn)
    {
        yield return Wait.RealSeconds(MusicDelay);
        var load = PveResources.LoadAsync<AudioClip>(path);
        yield return Wait.For(load);
        if (Music.Clip is { } left && left != load.Asset)
            leftAt[left.Name] = Music.Position;
        // The piece that a loading screen has paused, or that already plays, goes on.
        if (Music.Clip != load.Asset || !IsMusicOn)
            Start(Music, load.Asset, IsMusicOn, goesOn && load.Asset is { } piece ? leftAt.GetValueOrDefault(piece.Name) : 0);
        else if (!Music.IsPlaying)
            Music.Play();
    }
}
