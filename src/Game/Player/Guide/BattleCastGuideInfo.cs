namespace Sixways.Game.Player;

/// <summary>Something that has happened in a battle, for which a guide may speak up.</summary>
public sealed record BattleCastGuideInfo(GuideBattleType CastType)
{
    public int SkillId { get; init; }

    /// <summary>The object of the one whose skill is ready: a guide teaches each caster once.</summary>
    public int InstanceId { get; init; }

    /// <summary>Who has died.</summary>
    public int PlayerId { get; init; }

    public int BattleResult { get; init; }

    public static BattleCastGuideInfo CreateSkillCanCastEvent(int skillId, int instanceId) =>
        new(GuideBattleType.SkillCanCast) { SkillId = skillId, InstanceId = instanceId };

    public static BattleCastGuideInfo CreateBattleStateInfo(GuideBattleType type, int result) => new(type) { BattleResult = result };

    public static BattleCastGuideInfo CreateDeadPlayer(int agentId) => new(GuideBattleType.PlayerDeath) { PlayerId = agentId };
}
