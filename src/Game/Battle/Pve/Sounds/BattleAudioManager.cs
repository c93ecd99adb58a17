namespace Sixways.Game.Battle;

public enum BattleSoundType { PrepareSound, AttackSound, BeAttackSound }

/// <summary>The sounds of shots, hits and falls, each from its place on the map.</summary>
public sealed class BattleAudioManager : Singleton<BattleAudioManager>
{
    private const float DieVolume = 0.5f;

    /// <summary>The same clip twice within this time would only sound louder.</summary>
    private const double LeastRepeatSeconds = 0.05;

    private readonly Dictionary<string, double> lastPlayed = [];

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

    public void PlayDieSound(SceneObject parent, ModelEntity model) => Play(parent, model.DieAudio, 0, DieVolume);

    private void Play(SceneObject at, string name, float delay, float volume)
    {
        if (name == "" || !SessionManager.GetInstance().IsSoundOn())
            return;
        if (lastPlayed.TryGetValue(name, out var last) && Math.Abs(Clock.Real + delay - last) < LeastRepeatSeconds)
            return;
        lastPlayed[name] = Clock.Real + delay;
        if (ResourceManager.Instance.Load<AudioClip>(name) is { } clip)
            BattleAudioSource.Play(clip, at.Transform.Position, delay, volume);
    }
}
