/*
 * Create hangs the warning under the battle's HpParent and plays its sound; once started, the
 * object destroys itself after 1.5 seconds, so callers have nothing to clear.
 */
namespace Sixways.Game.Battle;

/// <summary>The short warning that a boss has come.</summary>
public sealed class BossAttackTip : Component
{
    private const string EntrySound = "boss_enter";
    private const float Seconds = 1.5f;

    public static void Create()
    {
        PveResources.Load(nameof(BossAttackTip))!.Create(BattleManager.Instance.HpParent);
        AudioManager.Instance.PlaySound(EntrySound);
    }

    protected override void OnStarted() => After(Seconds, Object.Destroy, TimeKind.Game);
}
