namespace Sixways.Game.Battle;

public enum BattleSoundType { PrepareSound, AttackSound, BeAttackSound }

/// <summary>The sounds of shots, hits and falls, each from its place on the map.</summary>
public sealed class BattleAudioManager : Singleton<BattleAudioManager>
{
    private const string ArrivalSound = "beAttack";
    private const float DieVolume = 0.5f, ArrivalVolume = 0.7f;

    /// <summary>The same clip twice within this time would only sound louder.</summary>
    private const double LeastRepeatSeconds = 0.05;

    private readonly Dictionary<string, double> lastPlayed = [];
    private readonly Dictionary<string, AudioClip> localClips = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>For the skill editors: battle sounds come from <see cref="LocalFolder"/>, and those that it lacks are silent.</summary>
    public bool isUseLocalAudio { get; set; }

    /// <summary>Where a sound can be tried before it has a recipe.</summary>
    public static string LocalFolder => Path.Combine(Application.DataPath, "LocalAudio");

    /// <summary>Reads all loose sounds anew, by their names below the folder. Returns how many there are.</summary>
    public int DownLoadAllLocalAudioFileInCache()
    {
        localClips.Clear();
        foreach (var file in Directory.CreateDirectory(LocalFolder).GetFiles("*.wav", SearchOption.AllDirectories))
        {
            if (AudioClip.OfFile(file.FullName) is { } clip)
                localClips[Path.ChangeExtension(Path.GetRelativePath(LocalFolder, file.FullName), null).Replace('\\', '/')] = clip;
        }
        return localClips.Count;
    }

    public AudioClip? Find(string name) =>
        isUseLocalAudio ? localClips.GetValueOrDefault(name) : ResourceManager.Instance.Load<AudioClip>(name);

    public void PlaySound(SceneObject parent, BattleSoundType type, SkillLevelEntity? skill)
    {
        if (skill?.SkillSound is not { } sounds)
            return;
        if (type == BattleSoundType.BeAttackSound)
        {
            if (sounds.BeAttackSound is { } hit)
                Play(parent, hit.SoundName, hit.DelayTime, hit.SoundVolume);
            return;
        }
        var list = type == BattleSoundType.PrepareSound ? sounds.PrepareSound : sounds.AttackSound;
        for (var i = 0; i < list.Count; i++)
            Play(parent, list[i].SoundName, list[i].DelayTime, list[i].SoundVolume);
    }

    /// <summary>A stray has reached the lord, and no skill says how that sounds.</summary>
    public void PlayArrivalSound(SceneObject lord) => Play(lord, ArrivalSound, 0, ArrivalVolume);

    public void PlayDieSound(SceneObject parent, ModelEntity model) => Play(parent, model.DieAudio, 0, DieVolume);

    private void Play(SceneObject at, string name, float delay, float volume)
    {
        if (name == "" || !SessionManager.GetInstance().IsSoundOn())
            return;
        if (lastPlayed.TryGetValue(name, out var last) && Math.Abs(Clock.Real + delay - last) < LeastRepeatSeconds)
            return;
        lastPlayed[name] = Clock.Real + delay;
        if (Find(name) is { } clip)
            BattleAudioSource.Play(clip, at.Transform.Position, delay, volume);
    }
}
