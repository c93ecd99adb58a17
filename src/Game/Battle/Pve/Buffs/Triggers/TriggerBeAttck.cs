namespace Sixways.Game.Battle;

/// <summary>Strikes at every so many hits. While the shield that its skill gives is up, the hits count for the shield instead.</summary>
public sealed class TriggerBeAttck : TriggerBase
{
    private int beAttackCount;
    private bool givesShield, awaitsShield;

    /// <summary>The hit counter of the owner's shield, while it has one.</summary>
    public Action? BeAttack
    {
        get;
        set => (field, awaitsShield) = (value, false);
    }

    public override void Init(Agents owner, SkillLevelEntity skill)
    {
        base.Init(owner, skill);
        givesShield = skill.BuffId.Any(id => HeroManager.Instance.GetBuffConfigById(id)?.Kind == BuffType.Shield);
    }

    public override void Tick(float deltaTime)
    {
        if (givesShield && BeAttack is { } shield)
        {
            shield();
        }
        else if (!awaitsShield && ++beAttackCount >= Threshold)
        {
            (beAttackCount, awaitsShield) = (0, givesShield);
            Strike();
        }
    }
}
