using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The ladders on which gear grows, and what it gives its wearer.</summary>
public sealed class GearGrowth(TableSource tables)
{
    public const int RedQuality = 6;

    private const int PieceWeight = 1, HeroCapacity = 2;

    private static readonly Dictionary<EquipPartType, int> RedMasteryGrades =
        new() { [EquipPartType.Weapon] = 5, [EquipPartType.Clothes] = 4 };

    /// <summary>The materials of gear, in the order of the attributes that stand for their mastery.</summary>
    private static readonly int[] Materials = [1, 2, 3, 4, 11, 12, 13, 14];

    private readonly Lazy<OrderedDictionary<int, SkillLevelEntity>> firstLevels =
        new(() => tables.Load<GameConfigSkillLevel>().Root.Where(row => row.Level == 1).LastWins(row => row.SkillId));

    /// <summary>The bonuses of each suit, by the number of pieces that they need.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, EquipSuitEntity>> Suits { get; } =
        tables.Load<GameConfigEquipSuitInfo>().Root.Grouped(row => row.SuitId).Mapped(suit => suit.Unique(row => row.EquipNum));

    public OrderedDictionary<(int Type, int Quality), WeightEntity> Weights { get; } =
        tables.Load<GameConfigWeight>().Root.Unique(row => (row.Type, row.Id));

    public OrderedDictionary<int, EquipEntity> Pieces { get; } = tables.Load<GameConfigEquip>().Root.Unique(row => row.Id);

    /// <summary>A level's row holds the price of reaching it.</summary>
    public OrderedDictionary<(int Slot, int Quality, int Level), EquipStrengthEntity> Levels { get; } =
        tables.Load<GameConfigEquipStrength>().Root.Unique(row => (row.Type, row.Quality, row.Level));

    public OrderedDictionary<(int EquipId, int Star), EquipStarEntity> Stars { get; } =
        tables.Load<GameConfigEquipStar>().Root.Unique(row => (row.EquipId, row.Star));

    public OrderedDictionary<(int EquipId, int Stage), EquipDevourEntity> Stages { get; } =
        tables.Load<GameConfigEquipDevour>().Root.LastWins(row => (row.Id, row.Stage));

    /// <summary>Whether the hero can wear things of the piece's material.</summary>
    public static bool Fits(EquipEntity piece, HeroEntity hero) => piece.Material == 0 || hero.EquipMaterial.Contains(piece.Material);

    /// <summary>The material that a mastery's attribute stands for, or 0.</summary>
    public static int MaterialOf(AttributeType mastery) =>
        Materials.ElementAtOrDefault((int)mastery % AttributeSet.PercentOffset - (int)AttributeType.WeaponResource1);

    /// <summary>The grade that teaches the mastery of a red piece; 0 for a slot that has none.</summary>
    public static int RedMasteryGradeOf(EquipEntity piece) => RedMasteryGrades.GetValueOrDefault((EquipPartType)piece.Type);

    /// <summary>
    /// Of the experience over all stars, the share within the piece's own. A star may have come without its experience, or cost less
    /// at the time: then all that the piece has counts towards the next.
    /// </summary>
    public long ExpWithinStar(int equipId, int star, long exp) =>
        Stars.GetValueOrDefault((equipId, star)) is { } row && exp >= row.Exp ? exp - row.Exp : exp;

    /// <summary>What a piece of this quality weighs.</summary>
    public int WeightOf(int quality) => Weights.GetValueOrDefault((PieceWeight, quality))?.Weight ?? 0;

    /// <summary>The weight that a hero of this quality can wear.</summary>
    public int CapacityOf(int heroQuality) => Weights.GetValueOrDefault((HeroCapacity, heroQuality))?.Weight ?? 0;

    /// <summary>One piece's attributes, worn by a hero who has learned these skills. Rows that are missing add nothing.</summary>
    public GearAttributes OfPiece(GearProgress piece, IEnumerable<SkillLevelEntity>? wearersSkills = null)
    {
        var row = Pieces.GetValueOrDefault(piece.EquipId) ?? new EquipEntity();
        var stage = piece.DevourStage > 0 ? Stages.GetValueOrDefault((piece.EquipId, piece.DevourStage)) : null;
        return new(row, piece.Level, Stars.GetValueOrDefault((piece.EquipId, piece.Star)), stage, MasteryOf(row, wearersSkills ?? []));
    }

    /// <summary>All that a hero has from its gear: the pieces, their potentials and the suits that they make.</summary>
    public AttributeSet OfWorn(IReadOnlyList<GearProgress> worn, IReadOnlyList<SkillLevelEntity> wearersSkills)
    {
        var sum = new AttributeSet().Add(ActiveSuits(worn).SelectMany(suit => suit.BattleProp));
        foreach (var piece in worn)
        {
            foreach (var (attribute, amount) in OfPiece(piece, wearersSkills).Total)
                sum.Add(attribute, amount);
            sum.Add(PotentialOf(piece));
        }
        return sum;
    }

    /// <summary>The suit bonuses that one hero's gear has reached. Their <c>MainHeroProp</c> goes to the lord.</summary>
    public IEnumerable<EquipSuitEntity> ActiveSuits(IEnumerable<GearProgress> worn) =>
        worn.CountBy(piece => Pieces[piece.EquipId].SuitId)
            .SelectMany(suit => Suits.GetValueOrDefault(suit.Key)?.Values.Where(bonus => bonus.EquipNum <= suit.Value) ?? []);

    /// <summary>A red weapon or armour takes the first level of the mastery that its grade teaches, whatever it is made of.</summary>
    private AddBattleProp? MasteryOf(EquipEntity piece, IEnumerable<SkillLevelEntity> skills)
    {
        var masteries = skills.Where(skill => skill.Talent == TalentType.EQUIP_EXCEL);
        if (piece.Quality != RedQuality)
            return masteries.SelectMany(skill => skill.AddBattleProp).FirstOrDefault(bonus => IsFor(piece.Material, bonus));
        if (!RedMasteryGrades.TryGetValue((EquipPartType)piece.Type, out var grade))
            return null;
        return masteries.Select(skill => firstLevels.Value.GetValueOrDefault(skill.SkillId))
            .LastOrDefault(first => first?.UnlockGrade == grade)?.AddBattleProp.FirstOrDefault();
    }

    private static bool IsFor(int material, AddBattleProp mastery) => material != 0 && MaterialOf(mastery.Attr) == material;

    /// <summary>The potential of the highest tier whose last stage the piece has reached; it includes those below.</summary>
    private IEnumerable<AddBattleProp> PotentialOf(GearProgress piece)
    {
        for (var stage = piece.DevourStage; stage > 0; stage--)
        {
            var row = Stages[(piece.EquipId, stage)];
            if (Stages.GetValueOrDefault((piece.EquipId, stage + 1))?.PotentialLevel != row.PotentialLevel)
                return row.PotentialAddBattleProp;
        }
        return [];
    }
}
