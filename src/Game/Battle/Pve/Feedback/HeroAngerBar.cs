namespace Sixways.Game.Battle;

/// <summary>The two rings of anger around a hero's feet, and the clock by which anger grows.</summary>
public sealed class HeroAngerBar : Component
{
    public const string Path = "GUI/Fight/Anger";

    /// <summary>After a cast the rings are dark for a moment, and then fill up to what is left.</summary>
    private const float DarkSeconds = 0.35f, RefillSeconds = 0.4f;

    /// <summary>Only who can cast shines.</summary>
    private const float Gathering = 0.65f, Ready = 1;

    private Agents agent = null!;
    private float angRecSpeed, sinceCast = DarkSeconds + RefillSeconds;
    private bool isSuper;

    /// <summary>Fills up to the special skill.</summary>
    public GroundMark anger1 { get; set; } = null!;

    /// <summary>Fills from there to the super skill.</summary>
    public GroundMark anger2 { get; set; } = null!;

    public SceneObject angerEffect { get; set; } = null!;

    public SceneObject superAnferEffect { get; set; } = null!;

    public bool IsRefilling => sinceCast < DarkSeconds + RefillSeconds;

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
        var (special, super) = agent is AgentHero hero
            ? (hero.skillAnger, hero.superSkillAnger)
            : (((AgentAssistTower)agent).skillAnger, AgentHero.Never);
        var shown = Math.Clamp((sinceCast - DarkSeconds) / RefillSeconds, 0, 1);
        anger1.Material.Set(Material.CutRate, shown * agent.CurAnger / special);
        anger2.Material.Set(Material.CutRate, super == AgentHero.Never ? 0 : shown * (agent.CurAnger - special) / (super - special));
    }

    public void SetSkillEffect(bool isSuperSkill) => isSuper = isSuperSkill;

    /// <summary>A skill has been cast. Whatever anger is left, nobody shall take the caster for ready.</summary>
    public void Spend()
    {
        sinceCast = 0;
        SetAnger();
        Shine();
    }

    public void UpdateAngerBar(float deltaTime)
    {
        if ((angRecSpeed -= deltaTime) > 0)
            return;
        angRecSpeed = agent.angerBaseRecSpeed;
        agent.SetAnger(agent.GetAngerRenewal(), killEnemy: false);
    }

    protected override void OnFrame()
    {
        if (IsRefilling)
        {
            sinceCast += Clock.Step;
            SetAnger();
        }
        Shine();
    }

    /// <summary>Together with the skill's picture: the next skill may be armed while the last one is still being cast.</summary>
    private void Shine()
    {
        var isReady = agent.agentController is AgentCasterController { ShinesReady: true };
        (angerEffect.Active, superAnferEffect.Active) = (isReady && !isSuper, isReady && isSuper);
        anger1.Alpha = anger2.Alpha = isReady ? Ready : Gathering;
    }
}
