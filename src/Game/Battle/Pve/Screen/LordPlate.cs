namespace Sixways.Game.Battle;

/// <summary>The lord's face and health, and the red edges of the screen when he is hit or nearly beaten.</summary>
public sealed class LordPlate : Component
{
    private const float FlashSeconds = 1 / 3f, LowShare = 0.5f;

    private ItemPicture face = null!;
    private Label nameLab = null!;
    private Progress health = null!;
    private Widget mainHeroBeAttackTex = null!;
    private SceneObject mainHeroDyingTex = null!;
    private AgentMainHero? lord;
    private (float Hp, float Most) shown;

    /// <summary>How grave it is when the lord has this share of his health left.</summary>
    internal static Hue HueOf(float share) =>
        share <= GlobalConfig.Instance.mainHeroDyingRatio ? Hue.Ruby : share < LowShare ? Hue.Amber : Hue.Jade;

    public void Init(AgentMainHero? agent)
    {
        (lord, Object.Active) = (agent, agent is not null);
        face.Picture = GameUtil.GetIconString(PlayerInfo.Instance.Icon);
        nameLab.Text = PlayerInfo.Instance.ShownName;
    }

    /// <param name="isDying">The edges stay red for the rest of the battle.</param>
    public void Flash(bool isDying)
    {
        mainHeroDyingTex.Active |= isDying;
        (mainHeroBeAttackTex.Object.Active, mainHeroBeAttackTex.Alpha) = (true, 1);
    }

    protected override void OnFrame()
    {
        if (mainHeroBeAttackTex.Object.Active)
            mainHeroBeAttackTex.Object.Active = (mainHeroBeAttackTex.Alpha -= Clock.RealStep / FlashSeconds) > 0;
        if (lord is null || shown == (lord.curHp, lord.GetMaxHp()))
            return;
        shown = (lord.curHp, lord.GetMaxHp());
        health.Show((long)MathF.Ceiling(shown.Hp), (long)MathF.Ceiling(shown.Most));
        face.Grey = shown.Hp <= 0;
        health.Hue = HueOf(health.Value);
    }
}
