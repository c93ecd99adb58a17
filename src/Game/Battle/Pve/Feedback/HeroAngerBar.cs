/*
 * Draws an agent's anger as two rings at its birth place and hands it new anger at intervals.
 * Create binds the bar to its agent and draws it once; after that SetAnger redraws the rings from
 * the agent's current anger, while UpdateAngerBar only runs the countdown and passes the gain to
 * the agent.
 */
namespace Sixways.Game.Battle;

/// <summary>The two rings of anger around a hero's feet, and the clock by which anger grows.</summary>
public sealed class HeroAngerBar : Component
{
    public const string Path = "GUI/Fight/Anger";

    private Agents agent = null!;
    private float angRecSpeed;

    /// <summary>Fills up to the special skill.</summary>
    public GroundMark anger1 { get; set; } = null!;

    /// <summary>Fills from there to the super skill.</summary>
    public GroundMark anger2 { get; set; } = null!;

    public SceneObject angerEffect { get; set; } = null!;

    public SceneObject superAnferEffect { get; set; } = null!;

    public static HeroAngerBar Create(Agents agent)
    {
        var bar = PveResources.Load(Path)!.Create().Get<HeroAngerBar>()!;
        bar.Transform.Position = agent.birthPos;
        (bar.agent, bar.angRecSpeed) = (agent, agent.angerBaseRecSpeed);
        bar.SetAnger();
        return bar;
    }

    public void SetAnger()
    {
        // An agent that is no hero must be an AgentAssistTower, or the cast throws. A tower has no
        // super skill, so its second ring stays at 0.
        var (special, super) = agent is AgentHero hero
            ? (hero.skillAnger, hero.superSkillAnger)
            : (((AgentAssistTower)agent).skillAnger, AgentHero.Never);
        anger1.Material.Set(Material.CutRate, agent.CurAnger / special);
        // Shares are not clamped here: with thresholds of 100 and 300, an anger of 200 gives 2 and
        // 0.5.
        anger2.Material.Set(Material.CutRate, super == AgentHero.Never ? 0 : (agent.CurAnger - special) / (super - special));
        if (agent.CurAnger < special)
            CloseEffect();
    }

    public void SetSkillEffect(bool isSuper) => (angerEffect.Active, superAnferEffect.Active) = (!isSuper, isSuper);

    public void CloseEffect() => angerEffect.Active = superAnferEffect.Active = false;

    public void UpdateAngerBar(float deltaTime)
    {
        // Here angerBaseRecSpeed is the time between two gains, not a rate. The countdown restarts
        // from the full span, so one call gives anger at most once, however long deltaTime is.
        if ((angRecSpeed -= deltaTime) > 0)
            return;
        angRecSpeed = agent.angerBaseRecSpeed;
        agent.SetAnger(agent.GetAngerRenewal(), killEnemy: false);
    }
}
