/*
 * Plays the sound of a fallen model by handing the DieAudio of its model entity to the shared
 * AudioManager, which does the playing.
 */
namespace Sixways.Game.Battle;

public enum BattleSoundType { PrepareSound, AttackSound, BeAttackSound }

/// <summary>The sounds of a battle.</summary>
public sealed class BattleAudioManager : Singleton<BattleAudioManager>
{
    public void PlaySound(SceneObject parent, BattleSoundType type, SkillLevelEntity? skill, bool isPve) { }

    public void PlayDieSound(SceneObject parent, ModelEntity model) => AudioManager.Instance.PlaySound(model.DieAudio);
}
