using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The ladders on which gear grows, and what it gives its wearer.</summary>
public sealed class GearGrowth(TableSource tables)
{
    /// <summary>The materials of gear, in the order of the attributes that stand for their mastery.</summary>
    private static readonly int[] Materials = [1, 2, 3, 4, 11, 12, 13, 14];

    private readonly OrderedDictionary<int, List<EquipSuitEntity>> suits =
        tables.Load<GameConfigEquipSuitInfo>().Root.Grouped(row => row.SuitId);

    public OrderedDictionary<int, EquipEntity> Pieces { get; } = tables.Load<GameConfigEquip>().Root.Unique(row => row.Id);

    /// <summary>A level's row holds the price of reaching it.</summary>
    public OrderedDictionary<(int Slot, int Quality, int Level), EquipStrengthEntity> Levels { get; } =
        tables.Load<GameConfigEquipStrength>().Root.Unique(row => (row.Type, row.Quality, row.Level));

    public OrderedDictionary<(int EquipId, int Star), EquipStarEntity> Stars { get; } =
        tables.Load<GameConfigEquipStar>().Root.Unique(row => (row.EquipId, row.Star));

    public OrderedDictionary<(int EquipId, int Stage), EquipDevourEntity> Stages { get; } =
        tables.Load<GameConfigEquipDevour>().Root.LastWins(row => (row.Id, row.Stage));

    /// <summary>The material that a mastery's attribute stands for, or 0.</summary>
    public static int MaterialOf(AttributeType mastery) =>
        Materials.ElementAtOrDefault((int)mastery % AttributeSet.PercentOffset - (int)AttributeType.WeaponResource1);

    /// <summary>One piece's attributes. The wearer's mastery raises base and strengthening, but not stars and blessings.</summary>
    public AttributeSet OfPiece(GearProgress piece, double masteryPercent = 0)
    {
        var row = Pieces[piece.EquipId];
        var star = Stars[(piece.EquipId, piece.Star)];
        var mastery = 1 + masteryPercent / 100;
        var sum = new AttributeSet()
            .Add(row.BaseBattleProp, mastery)
            .Add(row.AddBattleProp, (piece.Level - 1) * star.BattlePropRatio * mastery)
            .Add(star.ExtraBattleProp);
        return piece.DevourStage > 0 ? sum.Add(Stages[(piece.EquipId, piece.DevourStage)].BlessingAddBattleProp) : sum;
    }

    /// <summary>All that a hero has from its gear: the pieces, their potentials and the suits that they make.</summary>
    public AttributeSet OfWorn(IReadOnlyList<GearProgress> worn, IReadOnlyList<AddBattleProp> masteries)
    {
        var sum = new AttributeSet().Add(ActiveSuits(worn).SelectMany(suit => suit.BattleProp));
        foreach (var piece in worn)
        {
            var material = Pieces[piece.EquipId].Material;
            var mastery = masteries.FirstOrDefault(bonus => material != 0 && MaterialOf(bonus.Attr) == material);
            sum.Add(OfPiece(piece, mastery?.Value ?? 0)).Add(PotentialOf(piece));
        }
        return sum;
    }

    /// <summary>The suit bonuses that one hero's gear has reached. Their <c>MainHeroProp</c> goes to the lord.</summary>
    public IEnumerable<EquipSuitEntity> ActiveSuits(IEnumerable<GearProgress> worn) =>
        worn.CountBy(piece => Pieces[piece.EquipId].SuitId)
            .SelectMany(suit => suits.GetValueOrDefault(suit.Key)?.Where(bonus => bonus.EquipNum <= suit.Value) ?? []);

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
