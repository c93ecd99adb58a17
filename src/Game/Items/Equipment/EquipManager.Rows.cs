using static BaseEntity.Types;

namespace Sixways.Game.Items;

// The rows of the equipment tables.
public sealed partial class EquipManager
{
    public const int RedEquipQuality = GearGrowth.RedQuality;

    private GearCosts? costs;
    private OrderedDictionary<int, List<EquipDevourEntity>>? potentials;

    public GearCosts Costs => costs ??= new(Tables.Source);

    public GearGrowth Growth => Costs.Growth;

    public EquipEntity? GetEquipConfigOfId(int id) => Found(Growth.Pieces.GetValueOrDefault(id), "equipment row", id);

    public EquipStarEntity? GetEquipStarConfig(int equipId, int star) => Growth.Stars.GetValueOrDefault((equipId, star));

    /// <summary>By star.</summary>
    public OrderedDictionary<int, EquipStarEntity> GetEquipStarConfigs(int equipId) =>
        Growth.Stars.Values.Where(row => row.EquipId == equipId).Unique(row => row.Star);

    public EquipStrengthEntity? GetEquipStrengthConfig(int type, int quality, int level) =>
        Growth.Levels.GetValueOrDefault((type, quality, level));

    public EquipStrengthEntity? GetNextEquipStrengt(EquipInfo piece) => Costs.LevelRow(piece.id, piece.intensifyLv + 1);

    /// <summary>By the number of pieces that a bonus needs.</summary>
    public OrderedDictionary<int, EquipSuitEntity>? GetEquipSuitConfigOfSuitId(int suitId) =>
        Found(Growth.Suits.GetValueOrDefault(suitId), "suit", suitId);

    public EquipSuitEntity? GetEquipSuitConfig(int suitId, int equipNum) => GetEquipSuitConfigOfSuitId(suitId)?.GetValueOrDefault(equipNum);

    /// <summary>The numbers of pieces at which suits give something.</summary>
    public List<int> GetEquipSuitList() => [.. Growth.Suits.Values.SelectMany(suit => suit.Keys).Distinct()];

    /// <param name="type">1 for the weight of a quality of gear, 2 for what a quality of hero can wear.</param>
    public int GetWeight(int type, int id) => Growth.Weights.GetValueOrDefault((type, id))?.Weight ?? 0;

    public EquipDevourEntity? GetEquipDevourEntity(int equipId, int stage) => Growth.Stages.GetValueOrDefault((equipId, stage));

    /// <summary>The highest blessing of each potential, by the potential's level; null for a piece that cannot devour.</summary>
    public OrderedDictionary<int, EquipDevourEntity>? GetAllPotentialByID(int equipId) =>
        StagesOf(equipId)?.Where(row => row.PotentialLevel != 0).GroupBy(row => row.PotentialLevel)
            .Select(potential => potential.MaxBy(row => row.BlessingLevel)!).Unique(row => row.PotentialLevel);

    public EquipDevourEntity? GetCurPotentialMaxEntity(int equipId, int potentialLevel) =>
        GetAllPotentialByID(equipId)?.GetValueOrDefault(potentialLevel);

    public EquipDevourEntity? GetMaxBlessingEquipDevourEntity(int equipId, int potentialLevel) =>
        StagesOf(equipId)?.FindLast(row => row.PotentialLevel == potentialLevel);

    public EquipDevourEntity? GetMaxLevelEquipDevourEntity(int equipId) =>
        GetAllPotentialByID(equipId)?.Values.MaxBy(row => row.PotentialLevel);

    public bool IsLastLevel(EquipDevourEntity stage) =>
        StagesOf(stage.Id)?.Max(row => (row.PotentialLevel, row.BlessingLevel)) == (stage.PotentialLevel, stage.BlessingLevel);

    /// <summary>Whether the next blessing completes the potential.</summary>
    public bool IsShowNextActive(int equipId, EquipDevourEntity stage) =>
        GetMaxBlessingEquipDevourEntity(equipId, stage.PotentialLevel)?.BlessingLevel == stage.BlessingLevel + 1;

    /// <summary>The experience within the current star; 0 for a piece without stars.</summary>
    public long GetEquipStarExp(int equipId, long exp, int star) =>
        GetEquipStarConfig(equipId, star) == null && GetEquipStarConfigs(equipId).Count == 0
            ? 0
            : Growth.ExpWithinStar(equipId, star, exp);

    /// <summary>The experience from this star to the next; 0 at the last one.</summary>
    public long GetUpLevelExp(int equipId, int star) =>
        GetEquipStarConfig(equipId, star + 1) is { } next ? next.Exp - (GetEquipStarConfig(equipId, star)?.Exp ?? 0) : 0;

    public AddBattleProp? GetEquipIntensifyProp(int attr, IEnumerable<AddBattleProp>? props) =>
        props?.FirstOrDefault(prop => (int)prop.Attr == attr);

    private List<EquipDevourEntity>? StagesOf(int equipId) =>
        (potentials ??= Tables.Load<GameConfigEquipDevour>().Root.Grouped(row => row.Id)).GetValueOrDefault(equipId);
}
