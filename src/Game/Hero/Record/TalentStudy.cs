using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>How far a hero has come with those levels of one talent that passing one grade opens.</summary>
public sealed class TalentStudy
{
    public TalentStudy(HeroInfo hero, int skillId, int unLockId, int grade)
    {
        (Hero, SkillId, Grade) = (hero, hero.GetExclusiveSkillId(skillId), grade);
        Levels = (SkillManager.Instance.GetSkillLevelConfigById(SkillId, grade, unLockId) ?? []).Values;
    }

    public HeroInfo Hero { get; }

    public int SkillId { get; }

    public int Grade { get; }

    public IReadOnlyList<SkillLevelEntity> Levels { get; }

    /// <summary>The hero's level of the skill, which may lie below or above these levels.</summary>
    public int Level => Hero.GetSkillLevel(SkillId);

    public int Studied => Levels.Count(row => row.Level <= Level);

    /// <summary>How many of these levels are studied. The skill's own level also counts those of other grades.</summary>
    public string StudiedText => $"{Studied}/{Levels.Count}";

    /// <summary>The last level studied, or else the first.</summary>
    public SkillLevelEntity Described => Levels[Math.Max(0, Studied - 1)];

    /// <summary>Null when all are studied.</summary>
    public SkillLevelEntity? Next => Levels.At(Studied);

    public bool IsOpen => Hero.grade > Grade;

    /// <summary>The levels of earlier grades are all studied.</summary>
    public bool IsWithinReach => Next?.Level == Level + 1;

    /// <summary>The levels of all grades are studied.</summary>
    public bool IsAtTop => Level >= SkillManager.Instance.GetSkillMaxLevelById(SkillId);

    public bool IsAwakened => Hero.IsHeroSkillAwaken(SkillId);

    /// <summary>The grade whose levels lead on, or this one's where none do.</summary>
    public int GradeOfNext => SkillManager.Instance.GetSkillLevelConfig(SkillId, Level + 1)?.UnlockGrade ?? Grade + 1;

    /// <summary>The function that must be open to study these levels.</summary>
    public WndType Function => Grade < HeroGrowth.HighTalentGrade ? WndType.Talent : WndType.FourTalentOpen;

    /// <summary>The next level can be studied now, or the talent awakened.</summary>
    public bool IsRed => (IsAtTop && !IsAwakened && Hero.awakenValue > 0) || (OpenCost is { } cost && Bag.IsCostEnough(cost, false));

    /// <summary>Only materials are missing, and there is a place to get them.</summary>
    public bool IsMaybeUp => OpenCost is { } cost && !Bag.IsCostEnough(cost, false) && Bag.IsOpenGetGetPath(cost, true);

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>The price of the next level, when nothing else stands in its way.</summary>
    private IEnumerable<CostInfo>? OpenCost =>
        IsOpen && IsWithinReach && PlayerInfo.Instance.Level >= Next!.UnlockLevel && GotoFucManager.Instance.IsLevelFull(Function)
            ? Next.CostInfo
            : null;
}
