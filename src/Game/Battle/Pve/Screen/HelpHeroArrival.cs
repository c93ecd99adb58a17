/*
 * Counts down from the start of the fight to the helper's entry, with two independent timers set
 * by Init: one for an effect at his place, one for the hero himself.
 */
namespace Sixways.Game.Battle;

/// <summary>The guest who drops onto the last base in the middle of a fight, with full anger.</summary>
public sealed class HelpHeroArrival : Component
{
    private const string Effect = "Effect/70015/70015_chuxian_effect";
    private const float HeraldSeconds = 4.5f, EffectSeconds = 6, ShakeDecay = 0.7f, ShakeIntensity = 10;

    private AgentHero hero = null!;

    public void Init(AgentHero helper)
    {
        hero = helper;
        var seconds = GlobalConfig.Instance.pveAssistHeroOpenTime;
        // With an opening time of 20, the effect starts at 15.5 and, lasting 6, outlives the
        // arrival by 1.5.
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
        // The timer may fire after the fight has ended; then the helper is neither shown nor
        // armed.
        if (!BattleManager.Instance.gameStart)
            return;
        CameraShake.Main?.Execute(ShakeDecay, ShakeIntensity, isRotate: true, hpShake: false);
        hero.Controller.ShowHero();
        hero.Controller.Box.Enabled = true;
        hero.ArmAll();
    }
}
