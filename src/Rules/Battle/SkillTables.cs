namespace Sixways.Rules;

/// <summary>The skills, their levels and the buffs of both kinds of battle. An id or level without a row answers null.</summary>
public sealed class SkillTables
{
    private readonly Dictionary<int, SkillEntity> skills = [];

    public SkillTables(TableSource tables)
    {
        foreach (var skill in tables.Load<GameConfigSkill>().Root)
            skills[skill.SkillId] = skill;
        AllLevels = tables.Load<GameConfigSkillLevel>().Root.Nested(row => row.SkillId, row => row.Level);
        Buffs = tables.Load<GameConfigBuff>().Root.LastWins(row => row.Id);
    }

    private SkillTables() => (AllLevels, Buffs) = ([], []);

    public static SkillTables None { get; } = new();

    /// <summary>The rows of every skill by level, in table order.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, SkillLevelEntity>> AllLevels { get; }

    public OrderedDictionary<int, BuffEntity> Buffs { get; }

    public SkillEntity? Skill(int id) => skills.GetValueOrDefault(id);

    public OrderedDictionary<int, SkillLevelEntity>? Levels(int id) => AllLevels.GetValueOrDefault(id);

    public SkillLevelEntity? Level(int id, int level) => Levels(id)?.GetValueOrDefault(level);

    /// <summary>Among the levels of one rank, the last that is at most one above the learned level; else the rank's first.</summary>
    public SkillLevelEntity? Level(int id, int grade, int learned)
    {
        var ofGrade = Levels(id)?.Values.Where(row => row.UnlockGrade == grade) ?? [];
        return ofGrade.LastOrDefault(row => row.Level <= learned + 1) ?? ofGrade.FirstOrDefault();
    }

    public BuffEntity? Buff(int id) => Buffs.GetValueOrDefault(id);
}
