using static Sixways.Rules.SkillDamageType;

namespace Sixways.Game.Battle;

// Areas that begin at their caster, who can so attack somebody whom they do not reach.
public static partial class CalculateManager
{
    private const float PastBoss = 1;

    /// <summary>Whether the skill would strike an agent that is in its caster's reach, once the caster has turned to it.</summary>
    public static bool CanStrike(SkillLevelEntity skill, Agents caster, Agents agent) => !BeginsAtCaster(skill.Kind)
        || Vector3.Distance(agent.Position, caster.Position) <= OwnReach(skill, caster);

    /// <summary>The size of such an area; it reaches a boss that stands from every milestone.</summary>
    public static float OwnReach(SkillLevelEntity skill, Agents caster)
    {
        var reach = skill.DamageRange.FirstOrDefault();
        if (!BattleManager.Instance.Rules.HasStandingBoss)
            return reach;
        foreach (var boss in AgentsOf(AgentType.MONSTER))
            reach = MathF.Max(reach, Vector3.Distance(boss.Position, caster.Position) + PastBoss);
        return reach;
    }

    private static bool BeginsAtCaster(SkillDamageType kind) => kind is DIRLINE or SECTOR or SELFROUNDNESS or DIR_HERO_MOVE or COWBLOCK;
}
