using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// What is worth saving for once all levels are bought.
public sealed partial class HeroInfo
{
    /// <summary>With fewer pieces a whole set is too far away to look forward to.</summary>
    private const int HalfASet = 3;

    private static readonly SkillTypeEnum[] greatestFirst = [SkillTypeEnum.TowerBigSkill, SkillTypeEnum.TowerSmallSkill];

    /// <summary>
    /// An awakening while he has a point for it, or his next runes bring the first one, else the rest of a set, else a star. Null before
    /// the highest level: until then each level is felt.
    /// </summary>
    public GreatStep? Ahead => level < Heroes.heroMaxLevel ? null : NextAwakening() ?? NextSet() ?? NextStar();

    /// <summary>The greatest skill of the road to which a point of awakening can go, or 0.</summary>
    public int SkillToAwaken => greatestFirst.Take(awakenValue > 0 ? greatestFirst.Length : BringsPoint ? 1 : 0)
        .SelectMany(type => config.SkillIds.Where(skill => Skills.GetSkillConfigById(skill)?.Type == type)).Select(GetExclusiveSkillId)
        .FirstOrDefault(CanAwaken);

    /// <summary>The steps of a star that the fragments in the bag pay for together, at least one; none once all are filled.</summary>
    public int StepsAtOnce => GetStarConfig() is { CostDebrisCount: > 0 and var price }
        ? Math.Min(maxStarStep - starStep, Math.Max(1, Bag.GetItemNum(config.DebrisId) / price))
        : 0;

    /// <summary>The next press on the star page brings the star, which costs nothing itself.</summary>
    public bool IsStarNext => starStep + StepsAtOnce >= maxStarStep && (StepsAtOnce == 0 || isRedStar());

    /// <summary>His attributes further up the stars.</summary>
    public AttributeSet AttributesAt(int star, int step)
    {
        var gain = new AttributeSet();
        if (GetStarConfig() is { } now && Heroes.GetHeroStarConfig(heroId, star) is { } then)
            gain.Add(then.AddLevelBattleProp, level - 1).Add(now.AddLevelBattleProp, 1 - level)
                .Add(then.AddBattleProp, step).Add(now.AddBattleProp, -starStep);
        for (var full = starLevel; full < star; full++)
            gain.Add(Heroes.GetHeroStarConfig(heroId, full)?.AddBattleProp ?? [], maxStarStep);
        return AttributesIn([.. Worn.Select(piece => piece.Progress)], gain);
    }

    /// <summary>What the whole way to a star, or to one of its steps, still brings.</summary>
    public int PowerTo(int star, int step = 0) => AttributesAt(star, step).HeroPower(GlobalConfig.Instance) - battleSword;

    /// <summary>What a climb adds to his power, with the masteries that a new grade teaches.</summary>
    public int GainOf(GradeClimb climb)
    {
        var lessons = LessonsUpTo(climb.Grade);
        var gain = new AttributeSet().Add(climb.Gains)
            .Add(lessons.Where(static skill => skill.Talent == TalentType.PROPERTY).SelectMany(static skill => skill.AddBattleProp));
        return AttributesIn([.. Worn.Select(piece => piece.Progress)], gain, lessons).HeroPower(GlobalConfig.Instance) - battleSword;
    }

    private bool BringsPoint => Heroes.GetHeroGradeConfigByHeroId(heroId, grade, gradeStep)?.Awaken > 0;

    /// <summary>His grade has opened all levels before it.</summary>
    private bool CanAwaken(int skill) =>
        !IsHeroSkillAwaken(skill) && grade >= LevelOf(skill, Skills.GetSkillMaxLevelById(skill))?.UnlockGrade;

    private static SkillLevelEntity? LevelOf(int skill, int level) => Skills.GetSkillLevelConfig(skill, level);

    private GreatStep? NextAwakening()
    {
        var (skill, top) = (SkillToAwaken, Skills.GetSkillMaxLevelById(SkillToAwaken));
        if (LevelOf(skill, GetSkillLevel(skill)) is not { } now || LevelOf(skill, top + 1) is not { } awake)
            return null;
        var gain = now.SkillPower > 0
            ? LanguageTool.GetText("hero_ahead_harm", 100 * awake.SkillPower / now.SkillPower - 100)
            : LanguageTool.GetText("hero_ahead_help");
        return new(
            LanguageTool.GetText("hero_ahead_awakening", LanguageTool.GetText(now.Name)),
            string.Join(", ", WayTo(top - now.Level)) is [var first, .. var rest]
                ? LanguageTool.GetText("hero_ahead_way", char.ToUpperInvariant(first) + rest, gain)
                : LanguageTool.GetText("hero_ahead_awaken_now", gain),
            Skill: skill,
            Hint: SkillItem.HintOf(awake) + PriceOf(skill, now.Level, top));
    }

    /// <summary>What stands before an awakening.</summary>
    private List<string> WayTo(int levels)
    {
        var (way, runes) = (new List<string>(), HeroGrowth.RuneSlots - heraldrys.Count);
        if (levels > 0)
            way.Add(LanguageTool.GetText("hero_ahead_levels", levels));
        if (awakenValue < 1)
            way.Add(LanguageTool.GetText(runes > 0 ? "hero_ahead_runes" : "hero_ahead_step", runes));
        return way;
    }

    /// <summary>What the levels from one to another cost together, in a line of its own.</summary>
    private static string PriceOf(int skill, int level, int top)
    {
        var costs = Enumerable.Range(level + 1, top - level).SelectMany(next => LevelOf(skill, next)?.CostInfo ?? [])
            .AggregateBy(static cost => cost.Type, 0, static (sum, cost) => sum + cost.Num)
            .Select(static cost => $"{cost.Value:N0} {GameUtil.GetItemNameById(cost.Key)}").ToList();
        return costs.Count == 0 ? "" : "\n" + LanguageTool.GetText("hero_ahead_price", string.Join(", ", costs));
    }

    /// <summary>
    /// The finest set that he wears, as long as he can carry all of it. For the rest of a plainer one he would give up better pieces.
    /// </summary>
    private GreatStep? NextSet()
    {
        var gear = EquipManager.Instance;
        if (Worn.GroupBy(piece => piece.config.SuitId).MaxBy(static set => (set.First().config.Quality, set.Count())) is not { } worn
            || worn.Count() is < HalfASet or EquipSlots || worn.First().weight * EquipSlots > weightNegative
            || gear.GetEquipSuitConfig(worn.Key, EquipSlots) is not { } whole)
            return null;
        var missing = gear.Growth.Pieces.Values.First(piece =>
            piece.SuitId == worn.Key && GearGrowth.Fits(piece, config) && worn.All(other => other.config.Type != piece.Type));
        var gains = whole.BattleProp
            .Select(static gain => $"{GameUtil.GetAttributeText(gain.Attr)} +{GearTexts.Value(gain.Attr, gain.Value)}");
        return new(
            LanguageTool.GetText("hero_ahead_set", GameUtil.GetSuitName(worn.Key)),
            LanguageTool.GetText("hero_ahead_pieces", EquipSlots - worn.Count(), string.Join(", ", gains)),
            Item: missing.CostInfo[0].Type);
    }

    private GreatStep? NextStar()
    {
        if (GetStarConfig() is not { } star || starLevel >= maxStarLevel)
            return null;
        var steps = maxStarStep - starStep;
        var fragments = Math.Max(0, steps * star.CostDebrisCount - Bag.GetItemNum(config.DebrisId));
        return new(
            LanguageTool.GetText("hero_ahead_star", starLevel + 1),
            LanguageTool.GetText(fragments > 0 ? "hero_ahead_fragments" : "hero_ahead_star_now", fragments, $"{PowerTo(starLevel + 1):N0}"),
            Item: config.DebrisId, IsAtHand: fragments == 0);
    }
}
