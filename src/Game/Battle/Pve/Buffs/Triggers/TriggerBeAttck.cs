namespace Sixways.Game.Battle;

/// <summary>
/// Strikes at every so many hits. After a strike that gives a shield, only hits on the shield count, until it has taken all that its row
/// names: one that time has ended does not come again.
/// </summary>
public sealed class TriggerBeAttck : TriggerBase
{
    private BuffEntity? shield;
    private int beAttackCount, openSkillBeAttackCount;
    private bool skillOpen;

    /// <summary>The hit counter of the owner's shield, while it has one.</summary>
    public Action? BeAttack { get; set; }

    public override void Init(Agents owner, SkillLevelEntity skill)
    {
        base.Init(owner, skill);
        shield = skill.BuffId.Select(HeroManager.Instance.GetBuffConfigById).LastOrDefault(static buff => buff?.Kind == BuffType.Shield);
    }

    public override void Tick(float deltaTime)
    {
        if (skillOpen)
        {
            CountOnShield();
        }
        else if (++beAttackCount >= Threshold)
        {
            (beAttackCount, skillOpen) = (0, shield is not null);
            Strike();
        }
    }

    private void CountOnShield()
    {
        if (BeAttack is not { } count)
            return;
        count();
        if (++openSkillBeAttackCount >= shield!.HurtValue.ElementAtOrDefault(1))
            (skillOpen, openSkillBeAttackCount) = (false, 0);
    }
}
