namespace Sixways.Game.Battle;

/// <summary>A boss that outlasts a battle: what its row says, and the level and hit points that the server reported.</summary>
public sealed record BossPlan(MonsterEntity Monster, long BaseHp, int Attack)
{
    /// <summary>The world boss rises a level whenever it is beaten.</summary>
    public int Level { get; set; }

    /// <summary>The hit points that it begins with; none for all.</summary>
    public long? Hp { get; init; }

    /// <summary>Where a standing boss stands.</summary>
    public Placement At { get; init; }

    /// <summary>The whole that the server names; without one it follows from the level.</summary>
    public long? FullHp { get; init; }

    public long MaxHp => FullHp ?? BossHealth.At(GlobalConfig.Instance, BaseHp, Level);

    public static BossPlan Of(WorldBossEntity row, int level, long? hp = null) =>
        new(Body(row.Id, row.Name, row.ModelId, row.PhysicalNeutValue, row.MagicNeutValue, row.SkillIds, row.MoveSpeed),
            row.BossHp, row.Attack)
        {
            Level = level,
            Hp = hp,
        };

    public static BossPlan Of(SocietyBossEntity row, int level, long? hp) =>
        new(Body(row.Id, row.Name, row.ModelId, row.PhysicalNeutValue, row.MagicNeutValue, row.SkillIds), row.BossHp, row.Attack)
        {
            Level = level,
            Hp = hp,
            At = BattlePlan.Places(row.BirthTipsPosition, row.BirthTipsDirction).FirstOrDefault(),
        };

    public static BossPlan Of(WildBossEntity row, int level, long? hp) =>
        new(Body(row.Id, row.Name, row.ModelId, row.PhysicalNeutValue, row.MagicNeutValue, row.SkillIds), row.BossHp, row.Attack)
        {
            Level = level,
            Hp = hp,
            At = BattlePlan.Places(row.BirthTipsPosition, row.BirthTipsDirection).FirstOrDefault(),
        };

    private static MonsterEntity Body(
        int id, string name, int model, float physical, float magic, IEnumerable<int> skills, float speed = 0) =>
        new()
        {
            Id = id,
            Name = name,
            ModelId = model,
            MoveSpeed = speed,
            PhysicalNeutValue = physical,
            MagicNeutValue = magic,
            SkillIds = { skills },
        };
}
