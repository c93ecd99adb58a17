namespace Sixways.Game.Battle;

/// <summary>The guest who drops onto the last base in the middle of a fight, with full anger.</summary>
public sealed class HelpHeroArrival : Component
{
    private const string Effect = "Effect/70015/70015_chuxian_effect", Clock = "GUI/Fight/guestBase";
    private const float HeraldSeconds = 4.5f, EffectSeconds = 6, ShakeDecay = 0.7f, ShakeIntensity = 10;

    private AgentHero hero = null!;
    private SceneObject clock = null!;

    /// <summary>A clock stands over the milestone that waits for the guest.</summary>
    public static SceneObject MarkBase(Vector3 position, SceneObject parent)
    {
        var clock = PveResources.Load(Clock)!.Create(parent);
        clock.Transform.Position = position;
        return clock;
    }

    public void Init(AgentHero helper)
    {
        (hero, clock) = (helper, MarkBase(helper.birthPos, Object));
        var seconds = GlobalConfig.Instance.pveAssistHeroOpenTime;
        After(seconds - HeraldSeconds, Herald, TimeKind.Game);
        After(seconds, Arrive, TimeKind.Game);
    }

    private void Herald()
    {
        if (BattleManager.Instance.gameStart)
            CalculateManager.LoadEntity(Effect, hero.birthPos)?.Lasts(EffectSeconds);
    }

    private void Arrive()
    {
        if (!BattleManager.Instance.gameStart)
            return;
        clock.Destroy();
        CameraShake.Main?.Execute(ShakeDecay, ShakeIntensity, isRotate: true, hpShake: false);
        hero.Controller.ShowHero();
        hero.Controller.Box.Enabled = true;
        hero.ArmAll();
    }
}
