using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// The ladders on which artifacts grow: what they give their hero, what every step costs, and what comes back. Client and server must
/// agree to the last digit, so every amount is reckoned in single precision, and the order of the steps counts.
/// </summary>
public sealed class ArtifactGrowth(TableSource tables)
{
    /// <summary>The level up to which a new artifact can be forged.</summary>
    public const int FirstLevelCap = 10;

    /// <summary>What a breakthrough adds to that.</summary>
    public const int LevelsOfABreakthrough = 5;

    /// <summary>Below this grade, an artifact gains no stars.</summary>
    public const int StarGrade = 5;

    /// <summary>The chance, in per cent, of what can't fail.</summary>
    public const int Certain = 100;

    /// <summary>The same artifact, one quality higher, has its id plus this.</summary>
    private const int QualityStep = 100;
    private const float PerMille = 1000, Percent = 100;

    private readonly GameSettings settings = new(tables);

    public OrderedDictionary<int, ArtifactEntity> Artifacts { get; } = tables.Load<GameConfigArtifact>().Root.LastWins(row => row.Id);

    public OrderedDictionary<int, ArtifactGradeEntity> Grades { get; } =
        tables.Load<GameConfigArtifactGrade>().Root.LastWins(row => row.Grade);

    /// <summary>A level's row holds the chance and the cost of reaching it, and the loss when a try from it fails.</summary>
    public OrderedDictionary<int, ArtifactLevelEntity> Levels { get; } =
        tables.Load<GameConfigArtifactLevel>().Root.LastWins(row => row.Level);

    public OrderedDictionary<int, ArtifactQualityEntity> Qualities { get; } =
        tables.Load<GameConfigArtifactQuality>().Root.LastWins(row => row.Quality);

    public OrderedDictionary<int, ArtifactTalentEntity> Talents { get; } =
        tables.Load<GameConfigArtifactTalent>().Root.LastWins(row => row.Id);

    public OrderedDictionary<int, ArtifactAmuletEntity> Amulets { get; } =
        tables.Load<GameConfigArtifactAmulet>().Root.LastWins(row => row.Id);

    /// <summary>A star's row holds the price of reaching it.</summary>
    public OrderedDictionary<(int ArtifactId, int Star), ArtifactStarEntity> Stars { get; } =
        tables.Load<GameConfigArtifactStar>().Root.LastWins(row => (row.ArtifactId, row.Star));

    /// <summary>The levels that open an artifact's talents, one after the other.</summary>
    public IReadOnlyList<int> TalentLevels { get; } =
        [.. tables.Load<GameConfigArtifactLevel>().Root.Where(row => row.UnlockTalent == 1).Select(row => row.Level)];

    /// <summary>One id for each kind of artifact: that of its lowest quality.</summary>
    public IEnumerable<int> Kinds => Artifacts.Keys.Where(id => !Artifacts.ContainsKey(id - QualityStep));

    public int HighestLevel => Levels.Keys.DefaultIfEmpty().Max();

    public int MaxGrade => Grades.Keys.DefaultIfEmpty().Max();

    /// <summary>Per mille, as shares of an amount: one factor after the other, and then cut to a whole number.</summary>
    public static int Scaled(int amount, int qualityRatio, int levelRatio) =>
        (int)(qualityRatio / PerMille * amount * (levelRatio / PerMille));

    /// <summary>The base attributes at a level, with grade and stars.</summary>
    public List<AddBattleProp> AttributesAt(ArtifactProgress artifact, int level)
    {
        if (!Artifacts.TryGetValue(artifact.ArtifactId, out var row))
            return [];
        var grade = (Grades.GetValueOrDefault(artifact.Grade)?.GradeAdditionRatio ?? (int)PerMille) / PerMille;
        var star = Stars.GetValueOrDefault((artifact.ArtifactId, artifact.Star))?.BattlePropRatio ?? 1;
        return [.. row.BaseBattleProp.Select(entry => new AddBattleProp { Attr = entry.Attr, Value = Raised(entry) })];

        float Raised(AddBattleProp entry)
        {
            var value = entry.Value;
            foreach (var gain in row.AddBattleProp.Where(gain => gain.Attr == entry.Attr && level > 0))
                value += gain.Value * level;
            value *= grade;
            return star > 1 ? value + value * (star - 1) : value;
        }
    }

    /// <summary>The rows of the stars that give something of their own.</summary>
    public IEnumerable<ArtifactStarEntity> GetArtifactStarActiveList(int artifactId) =>
        Stars.Values.Where(row => row.ArtifactId == artifactId && row.ExtraBattleProp.Count > 0);

    /// <summary>All that the wearer gains: attributes, the artifact's own trait, the gifts of its stars, and its open talents.</summary>
    public AttributeSet OfWorn(ArtifactProgress artifact) => new AttributeSet()
        .Add(AttributesAt(artifact, artifact.Level))
        .Add(Artifacts.GetValueOrDefault(artifact.ArtifactId)?.ExclusiveBattleProp ?? [])
        .Add(GetArtifactStarActiveList(artifact.ArtifactId).Where(star => star.Star <= artifact.Star)
            .SelectMany(star => star.ExtraBattleProp.Take(1)))
        .Add(artifact.Talents.SelectMany(talent => Talents.GetValueOrDefault(talent)?.AddBattleProp.Take(1) ?? []));

    /// <summary>
    /// The price of reaching a level; the highest level's own when there is none above. What comes to less than one is free.
    /// </summary>
    public List<CostInfo> ForgeCost(int artifactId, int level)
    {
        var row = Levels.GetValueOrDefault(level) ?? Levels.GetValueOrDefault(level - 1);
        return
        [
            .. settings.artifactStrengthenBaseCost.Select(cost => new CostInfo { Type = cost.Type, Num = Share(artifactId, cost.Num, row) })
                .Where(cost => cost.Num > 0),
        ];
    }

    /// <summary>The chance of a try from this level, in per cent; 0 when there is no level above.</summary>
    public int ForgeChance(int level) => (Levels.GetValueOrDefault(level + 1)?.SuccessRate ?? 0) / 10;

    /// <summary>What lucky charms add to a chance, in per cent.</summary>
    public float CharmBonus(int chance) => chance / Percent * (settings.artifactLuckyCharmRate / PerMille) * Percent;

    /// <summary>
    /// What melting gives back, as counts by item: only the first entry of an artifact's reward counts. A forged artifact is worth no less
    /// than it was as found.
    /// </summary>
    public OrderedDictionary<int, int> MeltingReturn(IEnumerable<(int ArtifactId, int Level)> artifacts)
    {
        var back = new OrderedDictionary<int, int>();
        foreach (var (artifactId, level) in artifacts)
        {
            foreach (var reward in Artifacts.GetValueOrDefault(artifactId)?.DecomposeReward.Take(1) ?? [])
                back[reward.Type] = back.GetValueOrDefault(reward.Type) + Math.Max(
                    Share(artifactId, reward.Num, Levels.GetValueOrDefault(0)),
                    Share(artifactId, reward.Num, Levels.GetValueOrDefault(level)));
        }
        return back;
    }

    /// <summary>The price of a new grade: a share of the fragments that the artifact is made of.</summary>
    public CostInfo? RefiningCost(int artifactId) => Artifacts.GetValueOrDefault(artifactId)?.CostInfo is [var cost, ..]
        ? new() { Type = cost.Type, Num = (int)MathF.Ceiling(settings.artifactGradeForgeRate * cost.Num) }
        : null;

    /// <summary>The same artifact, one quality higher; 0 at the highest.</summary>
    public int GetNextQualityId(int artifactId) => Artifacts.ContainsKey(artifactId + QualityStep) ? artifactId + QualityStep : 0;

    /// <summary>How many others of its quality it takes to raise an artifact's quality.</summary>
    public int GetArtifactSynthesisMaxCount(int artifactId) =>
        Qualities.GetValueOrDefault((Artifacts.GetValueOrDefault(artifactId)?.Quality ?? 0) + 1)?.ComposeCount ?? 0;

    /// <summary>Breaking through succeeds with this chance, in per cent, when these artifacts are given away for it.</summary>
    public float BreakthroughChance(int artifactId, IEnumerable<int> given)
    {
        var target = QualityOf(artifactId)?.SurmountTarget ?? 0;
        var score = given.Sum(id => QualityOf(id)?.SurmountScore ?? 0);
        return target == 0 ? 0 : MathF.Min(Percent, score / (float)target * Percent);
    }

    public ArtifactQualityEntity? QualityOf(int artifactId) =>
        Qualities.GetValueOrDefault(Artifacts.GetValueOrDefault(artifactId)?.Quality ?? 0);

    private int Share(int artifactId, int amount, ArtifactLevelEntity? level) =>
        Scaled(amount, QualityOf(artifactId)?.QualityRatio ?? 0, level?.StrengthenRatio ?? 0);
}
