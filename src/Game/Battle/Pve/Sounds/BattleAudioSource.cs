namespace Sixways.Game.Battle;

/// <summary>One sound of the battle. It goes back to the pool when its clip has ended.</summary>
public sealed class BattleAudioSource : Component
{
    private const string Path = "GUI/PvpBattle/BattleAudioSource";
    private const float VolumeSpread = 0.3f;

    private AudioSource audioSource = null!;

    public static void Play(AudioClip clip, Vector3 position, float delay, float volume)
    {
        var source = EntityMgr.LoadEntity(Path)!.Get<BattleAudioSource>()!.audioSource;
        source.Transform.Position = position;
        // Not the battle's dice: whether the sound is on must not change a fight.
        (source.Clip, source.Volume) = (clip, volume + VolumeSpread * (2 * Random.Shared.NextSingle() - 1));
        source.Play(delay);
    }

    protected override void OnCreated() => audioSource = Object.Get<AudioSource>()!;

    protected override void OnFrame()
    {
        if (!audioSource.IsPlaying)
            EntityMgr.ReclaimObject(Path, Object);
    }
}
