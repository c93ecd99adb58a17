namespace Sixways.Rules;

/// <summary>What a mine costs, and when its chests come up.</summary>
public static class MineRows
{
    /// <summary>A full shift has as many steps as a mine has chests.</summary>
    public const int Steps = 4, LastUpgrade = Steps - 1;

    /// <summary>Of a fight, or of moving into an empty mine.</summary>
    public static int FightCost(this MineEntity mine) => mine.OccupyCostNum[0];

    public static int UpgradeCost(this MineEntity mine, int upgrades) =>
        mine.OccupyCostNum[Math.Min(upgrades + 1, mine.OccupyCostNum.Count - 1)];

    /// <summary>The first chest is there for everybody, each later one only in a mine that was upgraded once more.</summary>
    public static bool IsWithin(this MineBox box, int upgrades) => box.Id <= upgrades + 1;

    /// <param name="start">The server second at which the shift began.</param>
    public static bool IsDue(this MineBox box, long start, int stepTime, long now) => start + (long)box.Id * stepTime < now;

    /// <summary>What so many members of a guild on one page add to the output, in thousandths.</summary>
    public static int OfMembers(this IReadOnlyDictionary<int, int> additions, int members) =>
        additions.Where(addition => addition.Key >= 0 && addition.Key <= members).OrderBy(addition => addition.Key).LastOrDefault().Value;
}
