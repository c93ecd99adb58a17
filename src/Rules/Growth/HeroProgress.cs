namespace Sixways.Rules;

/// <summary>How far a hero has been raised: all that its attributes depend on.</summary>
public sealed record HeroProgress(int HeroId, int Level = 1, int Star = 0, int StarStep = 0, int Grade = 0, int GradeStep = 0)
{
    /// <summary>The runes inlaid in the current step of the grade; those of earlier steps count by themselves.</summary>
    public IReadOnlyList<int> Runes { get; init; } = [];

    /// <summary>Skill levels by skill id. A skill that the grade has taught and that is missing here is at level 1.</summary>
    public IReadOnlyDictionary<int, int> SkillLevels { get; init; } = new Dictionary<int, int>();

    public IReadOnlyList<int> Fates { get; init; } = [];

    public IReadOnlyList<GearProgress> Gear { get; init; } = [];
}

/// <summary>How far a piece of gear has been raised.</summary>
public sealed record GearProgress(int EquipId, int Level = 1, int Star = 0, int DevourStage = 0);
