namespace Sixways.Rules;

/// <summary>The ladders on which the lord grows, talents and lord power, and what they add up to.</summary>
public sealed class LordGrowth(TableSource tables)
{
    /// <summary>The two types of lord power skills.</summary>
    public const int RoadSkill = 0, CampSkill = 1;

    /// <summary>The star whose skills a quality keeps once it is broken through.</summary>
    public const int PassedStar = 11;

    public const int ExpOfATraining = 100;

    /// <summary>The chance, in per cent, of a break that cannot fail.</summary>
    public const int Certain = 100;

    private const int UsualStarCount = 10;

    // Skills have no attributes to weigh.
    private const int PowerOfASkillLevel = 40, PowerOfAStar = 120;

    private readonly GameSettings settings = new(tables);
    private readonly PlayerLevels levels = new(tables);
    private readonly OrderedDictionary<int, PlayerMainHeroEntity> lords = tables.Load<GameConfigMainHero>().Root.LastWins(row => row.Id);

    /// <summary>A level's row holds the price of reaching it, and all that the talent gives by then.</summary>
    public OrderedDictionary<(int Id, int Level), PlayerMainTalentLevelEntity> Talents { get; } =
        tables.Load<GameConfigTalentLevel>().Root.LastWins(row => (row.Id, row.Level));

    /// <summary>A quality's row holds the price and the chance of breaking into it.</summary>
    public OrderedDictionary<int, LordPowerEntity> Qualities { get; } =
        tables.Load<GameConfigLordPower>().Root.LastWins(row => row.Quality);

    public OrderedDictionary<(int Quality, int Star), LordPowerStarEntity> Stars { get; } =
        tables.Load<GameConfigLordPowerStar>().Root.LastWins(row => (row.Quality, row.Star));

    public OrderedDictionary<(int Quality, int Type, int Star), LordPowerSkillEntity> Skills { get; } =
        tables.Load<GameConfigLordPowerSkill>().Root.LastWins(row => (row.Quality, row.Type, row.Star));

    /// <summary>The stars of every quality.</summary>
    public int StarCount => Stars.Keys.Count(key => key.Quality == 1) is > 0 and var count ? count : UsualStarCount;

    /// <summary>The talent points that a lord has earned by a level.</summary>
    public static int PointsEarned(GameSettings settings, int level) => settings.talentDefaultPoint + level - 1;

    public static int BreakChance(LordPowerEntity into, int luck) => Math.Min(Certain, into.SurmountSuccessRate + luck);

    /// <summary>The star at which the skills of a quality stand for a lord who has come so far; 0 while they are not had.</summary>
    public static int SkillStar(int quality, int reachedQuality, int reachedStar) =>
        quality < reachedQuality ? PassedStar : quality == reachedQuality ? reachedStar : 0;

    /// <summary>The experience from the start of a quality up to one of its stars.</summary>
    public int ExpUpTo(int quality, int star) => Stars.Values.Where(row => row.Quality == quality && row.Star <= star).Sum(row => row.Exp);

    /// <summary>The row of the quality after this one; null at the highest.</summary>
    public LordPowerEntity? QualityAfter(int quality) =>
        quality < settings.lordPowerMaxQuality ? Qualities.GetValueOrDefault(quality + 1) : null;

    /// <summary>The lord has had this level from the start, and never paid for it.</summary>
    public bool IsInborn(int lordId, PlayerMainTalentLevelEntity talent) =>
        talent.Level == 1 && lords.GetValueOrDefault(lordId)?.SkillIds.Contains(talent.SkillId) == true;

    /// <summary>Every talent level that the lord has paid for.</summary>
    public List<PlayerMainTalentLevelEntity> Studied(LordProgress lord) =>
        [.. Talents.Values.Where(row => row.Level <= lord.Talents.GetValueOrDefault(row.Id) && !IsInborn(lord.Id, row))];

    public int PointsLeft(LordProgress lord) => Math.Max(0, PointsEarned(settings, lord.Level) - Studied(lord).Count);

    /// <summary>What level and talents give, not settled yet.</summary>
    public AttributeSet Attributes(LordProgress lord) => new AttributeSet()
        .Add(levels.Lord.GetValueOrDefault(lord.Level)?.BattleProp ?? [])
        .Add(lord.Talents.SelectMany(talent => Talents.GetValueOrDefault((talent.Key, talent.Value))?.AddBattleProp ?? []));

    /// <summary>The lord power skills that the lord takes onto the road or between camps: one of each quality begun.</summary>
    public IEnumerable<LordPowerSkillEntity> PowerSkills(LordProgress lord, int type) => Skills.Values.Where(
        row => row.Type == type && row.Star > 0 && row.Star == SkillStar(row.Quality, lord.PowerQuality, lord.PowerStar));

    /// <summary>All that the lord casts between camps: talents, and skills of lord power.</summary>
    public IEnumerable<(int Id, int Level)> CampSkills(LordProgress lord) => lord.Talents.Select(talent => (talent.Key, talent.Value))
        .Concat(PowerSkills(lord, CampSkill).Select(skill => (skill.SkillId, skill.SkillLevel)));

    /// <summary>How far lord power has come with so many stars in all.</summary>
    public (int Quality, int Star) PowerWith(int stars)
    {
        var quality = Math.Min(settings.lordPowerMaxQuality, 1 + stars / StarCount);
        return (quality, stars - (quality - 1) * StarCount);
    }

    /// <summary>The combat power of a lord with these final attributes.</summary>
    public int Power(LordProgress lord, AttributeSet attributes) => attributes.Power(settings)
        + PowerOfASkillLevel * Studied(lord).Count(row => row.SkillId != 0)
        + PowerOfAStar * PowerSkills(lord, RoadSkill).Sum(row => row.Star);
}
