/*
 * Shows an agent's health in a pooled bar that follows it over the map. Init binds the agent and
 * hides the bar, UpdateHpBar redraws it from the current health, and OnLateFrame moves it and
 * fades the flash. Release unbinds the agent, after which both do nothing until the next Init.
 */
namespace Sixways.Game.Battle;

/// <summary>The small bar over an agent's head. It shows from the first lost hit point on.</summary>
public sealed class HpBar : HpBarBase
{
    public const string Path = "GUI/Fight/HpBar";

    private const float FlashSeconds = 0.35f;

    private static readonly Vector2 StraySize = new(46, 9), HeroSize = new(72, 12), LordSize = new(104, 20);

    private Agents? agent;
    private float shownHp;

    public Progress hpBar { get; set; } = null!;

    /// <summary>Flashes over the bar at a hit.</summary>
    public Sprite bjLight { get; set; } = null!;

    public static HpBar Create() => Overlay.Take<HpBar>(Path);

    /// <summary>
    /// The last shown health starts at the maximum, so that the first loss already counts as a hit
    /// and flashes.
    /// </summary>
    public override void Init(Agents owner)
    {
        (agent, shownHp) = (owner, owner.GetMaxHp());
        (hpBar.Hue, hpBar.Size) = owner.agentType switch
        {
            AgentType.MONSTER => (Hue.Ruby, StraySize),
            AgentType.HERO => (Hue.Jade, HeroSize),
            _ => (Hue.Jade, LordSize),
        };
        (hpBar.Text, bjLight.Alpha) = ("", 0);
        Object.Active = false;
    }

    public override void UpdateHpBar()
    {
        // Full health keeps only a hidden bar hidden: one that has appeared stays, even after
        // healing to the full.
        if (agent is null || (!Object.Active && agent.curHp >= agent.GetMaxHp()))
            return;
        Object.Active = true;
        hpBar.Value = agent.curHp / agent.GetMaxHp();
        if (agent.agentType == AgentType.MIAN_HERO)
        {
            hpBar.Text = $"{MathF.Ceiling(agent.curHp):0}/{MathF.Ceiling(agent.GetMaxHp()):0}";
            hpBar.Hue = LordPlate.HueOf(hpBar.Value);
        }
        if (agent.curHp < shownHp)
            bjLight.Alpha = 0.8f;
        shownHp = agent.curHp;
        bjLight.Size = new(MathF.Max(1, (hpBar.Width - 4) * hpBar.Value), hpBar.Height - 4);
        // Keeps the light's left edge 2 inside the bar's: in a bar 46 wide at half health it is 21
        // wide and centred at -10.5, so it starts at -21, the bar at -23.
        bjLight.Transform.LocalPosition = new(2 - (hpBar.Width - bjLight.Width) / 2f, 0, 0);
        // Places the bar at once, as it may just have appeared.
        OnLateFrame();
    }

    public override void Release()
    {
        agent = null;
        Overlay.Return(Path, Object);
    }

    protected override void OnLateFrame()
    {
        if (agent is null)
            return;
        Transform.LocalPosition = MapManger.PlaceAbove(agent.Position, agent.offset);
        // From 0.8 the flash is gone after 0.28 seconds.
        if (bjLight.Alpha > 0)
            bjLight.Alpha = MathF.Max(0, bjLight.Alpha - Clock.Step / FlashSeconds);
    }
}
