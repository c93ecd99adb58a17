namespace Sixways.Game.Battle;

/// <summary>Gives its bearer anger, and is over.</summary>
public sealed class BuffAddAnger : BuffBase
{
    protected override void Apply()
    {
        Give(targetAgent, initialValue);
        SetEnd();
    }

    /// <summary>It shows at once; a skill is armed by it with the hero's next own gain.</summary>
    internal static void Give(Agents hero, float anger)
    {
        hero.CurAnger += anger;
        hero.agentController?.SetAngerBar();
        if (hero is AgentHero { IsOnField: true } seen)
            seen.ShowAnger(anger);
    }
}

/// <summary>A bounty: the hero who gave it gains anger when the monster is felled.</summary>
public sealed class BuffDieAddAnger : BuffBase
{
    public override void SetBuffFire()
    {
        if (Giver is AgentHero hero && targetAgent is AgentMonster monster)
            BuffAddAnger.Give(hero, GetRealValue(monster.angerValue));
    }
}

/// <summary>Gives a hero back the anger that the skill with this buff has cost.</summary>
public sealed class BuffUnConsumeAnger : BuffBase
{
    protected override void Apply()
    {
        if (targetAgent is not AgentHero hero || skillLevelEntity is null)
            return;
        var isSmall = SkillManager.Instance.TypeOf(skillLevelEntity) == BaseEntity.Types.SkillTypeEnum.TowerSmallSkill;
        if ((isSmall ? hero.skillAnger : hero.superSkillAnger) is var cost && cost != AgentHero.Never)
            hero.SetAnger(cost, killEnemy: false);
    }
}
