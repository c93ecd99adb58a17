using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The ladders on which a hero grows, and the attributes that they add up to.</summary>
public sealed class HeroGrowth(TableSource tables)
{
    /// <summary>The runes of one step of a grade.</summary>
    public const int RuneSlots = 4;

    /// <summary>The talents that passing this grade or a later one opens wait for a function of their own.</summary>
    public const int HighTalentGrade = 4;

    /// <summary>A skill level with this unlock grade is reached by awakening, not by study.</summary>
    public const int AwakenedGrade = 99;

    private readonly GameSettings settings = new(tables);
    private readonly GearGrowth gear = new(tables);

    public OrderedDictionary<int, HeroEntity> Heroes { get; } = tables.Load<GameConfigHero>().Root.LastWins(row => row.Id);

    /// <summary>A level's row holds the price of reaching it.</summary>
    public OrderedDictionary<int, HeroLevelEntity> Levels { get; } = tables.Load<GameConfigHeroLevel>().Root.LastWins(row => row.Level);

    public OrderedDictionary<(int HeroId, int Star), HeroStarEntity> Stars { get; } =
        tables.Load<GameConfigHeroStar>().Root.LastWins(row => (row.HeroId, row.Star));

    /// <summary>Each hero's grade steps, in the order in which they are climbed.</summary>
    public OrderedDictionary<int, List<HeroGradeEntity>> Grades { get; } = tables.Load<GameConfigGrade>().Root.Grouped(row => row.HeroId);

    public OrderedDictionary<int, HeraldryEntity> Runes { get; } = tables.Load<GameConfigHeraldry>().Root.LastWins(row => row.HeraldryId);

    public OrderedDictionary<(int HeroId, int FateId), HeroFateEntity> Fates { get; } =
        tables.Load<GameConfigHeroFate>().Root.LastWins(row => (row.HeroId, row.FateId));

    public OrderedDictionary<(int SkillId, int Level), SkillLevelEntity> SkillLevels { get; } =
        tables.Load<GameConfigSkillLevel>().Root.LastWins(row => (row.SkillId, row.Level));

    /// <summary>There is such a level, and study leads to it.</summary>
    public static bool IsStudied(SkillLevelEntity? level) => level is { UnlockGrade: < AwakenedGrade };

    /// <summary>The skills that a hero has at a grade: those it was born with, and one for every grade finished.</summary>
    public IEnumerable<int> SkillsAt(int heroId, int grade) =>
        Heroes[heroId].SkillIds.Concat(Grades[heroId].Select(step => step.UnlockSkillId)).Distinct()
            .Where(skill => SkillLevels.GetValueOrDefault((skill, 1))?.UnlockGrade <= grade);

    /// <summary>A hero's final attributes. <paramref name="further"/> is what hallows, artifacts, the guild and the like add.</summary>
    public AttributeSet Attributes(HeroProgress hero, AttributeSet? further = null)
    {
        var row = Heroes[hero.HeroId];
        var skills = SkillsAt(hero.HeroId, hero.Grade)
            .Select(skill => SkillLevels[(skill, Math.Max(1, hero.SkillLevels.GetValueOrDefault(skill)))]).ToList();

        return new AttributeSet()
            .Add(row.BaseBattleProp)
            .Add(row.AddBattleProp, hero.Level - 1)
            .Add(OfStars(hero))
            .Add(OfGrades(hero))
            .Add(hero.Fates.SelectMany(fate => Fates[(hero.HeroId, fate)].AddBattleProp))
            .Add(skills.Where(skill => skill.Talent == TalentType.PROPERTY).SelectMany(skill => skill.AddBattleProp))
            .Add(gear.OfWorn(hero.Gear, skills))
            .Add(further ?? new AttributeSet())
            .Settled();
    }

    /// <summary>The hero after the next step of his star, or after the star itself once its steps are full. The last star stays.</summary>
    public HeroProgress WithNextStep(HeroProgress hero) =>
        !Stars.ContainsKey((hero.HeroId, hero.Star + 1)) ? hero
        : hero.StarStep < settings.heroStarStepCount ? hero with { StarStep = hero.StarStep + 1 }
        : hero with { Star = hero.Star + 1, StarStep = 0 };

    /// <summary>The combat power of a hero with these final attributes.</summary>
    public int Power(AttributeSet attributes) => attributes.Power(settings) - settings.battleSworldBaseParam;

    private AttributeSet OfStars(HeroProgress hero)
    {
        var current = Stars[(hero.HeroId, hero.Star)];
        var sum = new AttributeSet().Add(current.AddBattleProp, hero.StarStep).Add(current.AddLevelBattleProp, hero.Level - 1);
        for (var star = 0; star < hero.Star; star++)
            sum.Add(Stars[(hero.HeroId, star)].AddBattleProp, settings.heroStarStepCount);
        return sum;
    }

    /// <summary>The finished steps with their runes, and the runes inlaid since.</summary>
    private IEnumerable<AddBattleProp> OfGrades(HeroProgress hero)
    {
        var finished = Grades[hero.HeroId].TakeWhile(step => (step.Grade, step.Step) != (hero.Grade, hero.GradeStep)).ToList();
        var runes = finished.SelectMany(step => step.HeraldryInfo).Concat(hero.Runes);
        return finished.SelectMany(step => step.AddBattleProp).Concat(runes.SelectMany(rune => Runes[rune].AddBattleProp));
    }
}
