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

    /// <summary>What the next level changes first of all, in a line.</summary>
    public string GainText => TextGains.InShort(SkillId, Level, Level + 1);

    public bool IsOpen => Hero.grade > Grade;

    /// <summary>The levels of earlier grades are all studied.</summary>
    public bool IsWithinReach => Next?.Level == Level + 1;

    /// <summary>The levels of all grades are studied.</summary>
    public bool IsAtTop => Level >= SkillManager.Instance.GetSkillMaxLevelById(SkillId);

    public bool IsAwakened => Hero.IsHeroSkillAwaken(SkillId);

    /// <summary>All its levels are studied, and the hero has a point for it.</summary>
    public bool CanAwaken => IsAtTop && !IsAwakened && Hero.awakenValue > 0;

    /// <summary>The grade whose levels lead on, or this one's where none do.</summary>
    public int GradeOfNext => SkillManager.Instance.GetSkillLevelConfig(SkillId, Level + 1)?.UnlockGrade ?? Grade + 1;

    /// <summary>What the next step costs, in a line. What the bag is short of stands out.</summary>
    public string PriceText => CanAwaken
        ? LanguageTool.GetText("hero_next_price_point")
        : LanguageTool.GetText("hero_next_price", string.Join(", ", (Next?.CostInfo ?? [])
            .OrderBy(static cost => cost.Type == KnapsackType.Coin).Select(static cost => WidgetUtility.GetTextWithColor(
                Bag.IsItemEnough(cost.Type, cost.Num) ? Palette.Ivory : Palette.Bad,
                LanguageTool.GetText(
                    cost.Type == KnapsackType.Coin ? "hero_next_price_coins" : "hero_next_price_books", cost.Num, $"{cost.Num:N0}")))));

    /// <summary>The function that must be open to study these levels.</summary>
    public WndType Function => Grade < HeroGrowth.HighTalentGrade ? WndType.Talent : WndType.FourTalentOpen;

    /// <summary>The next level can be studied now, or the talent awakened.</summary>
    public bool IsRed => CanAwaken || (OpenCost is { } cost && Bag.IsCostEnough(cost, false));

    /// <summary>The next level would count in a battle of the road.</summary>
    public bool HelpsOnTheRoad => RoadUse.Helps(Next ?? Described);

    /// <summary>Only materials are missing, and there is a place to get them.</summary>
    public bool IsMaybeUp => OpenCost is { } cost && !Bag.IsCostEnough(cost, false) && Bag.IsOpenGetGetPath(cost, true);

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>The price of the next level, when nothing else stands in its way.</summary>
    private IEnumerable<CostInfo>? OpenCost =>
        IsOpen && IsWithinReach && PlayerInfo.Instance.Level >= Next!.UnlockLevel && GotoFucManager.Instance.IsLevelFull(Function)
            ? Next.CostInfo
            : null;
}
