namespace Sixways.Game.Battle;

/// <summary>Strikes at every so many hits. While the shield that its skill gives is up, the hits count for the shield instead.</summary>
public sealed class TriggerBeAttck : TriggerBase
{
    private int beAttackCount, blunted, mostBlunted;
    private bool awaitsShield;

    /// <summary>The hit counter of the owner's shield, while it has one.</summary>
    public Action? BeAttack
    {
        get;
        set => (field, awaitsShield, blunted) = (value, false, 0);
    }

    public bool GivesShield => mostBlunted > 0;

    public bool IsShielding => GivesShield && BeAttack is not null;

    /// <summary>The hits until its shield comes or, once that is up, until it breaks. While the owner winds up for it, none.</summary>
    public int HitsLeft => BeAttack is not null ? mostBlunted - blunted : awaitsShield ? 0 : (int)(Threshold ?? 0) - beAttackCount;

    public override void Init(Agents owner, SkillLevelEntity skill)
    {
        base.Init(owner, skill);
        var shield = skill.BuffId.Select(HeroManager.Instance.GetBuffConfigById)
            .LastOrDefault(static buff => buff?.Kind == BuffType.Shield);
        mostBlunted = (int)(shield?.HurtValue.ElementAtOrDefault(1) ?? 0);
    }

    public override void Tick(float deltaTime)
    {
        if (IsShielding)
        {
            blunted++;
            BeAttack!();
        }
        else if (!awaitsShield && ++beAttackCount >= Threshold)
        {
            Strike();
        }
    }

    public override void Strike()
    {
        (beAttackCount, awaitsShield) = (0, GivesShield);
        base.Strike();
    }
}
