using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>When achievements and tasks are done, and what the pub asks.</summary>
public static class TaskRows
{
    /// <summary>The kind of progress that is a rank, so that less is better.</summary>
    public const int RankKind = 6;

    /// <summary>Unlike a main-line task, an achievement takes rank 0 for no rank at all.</summary>
    public static bool IsReached(this AchieveTaskEntity tier, long progress) =>
        tier.TaskId == RankKind ? progress != 0 && progress <= tier.Target : progress >= tier.Target;

    public static bool IsReached(this MainLineTaskEntity task, long progress) =>
        task.TaskId == RankKind ? progress <= task.TargetValue : progress >= task.TargetValue;

    /// <summary>The first tier of a chain that is not claimed, or its last one.</summary>
    public static AchieveTaskEntity? CurrentTier(this IReadOnlyList<AchieveTaskEntity> chain, IReadOnlySet<int> claimed) =>
        chain.FirstOrDefault(tier => !claimed.Contains(tier.Id)) ?? chain.LastOrDefault();

    /// <summary>The first band that holds the day's purchase of this number.</summary>
    public static BarTaskRefreshCostEntity? BandOf(this IEnumerable<BarTaskRefreshCostEntity> bands, int useCount) =>
        bands.FirstOrDefault(band => band.MinCount <= useCount && useCount <= band.MaxCount);

    public static CostInfo? GetCostByCount(this IEnumerable<BarTaskRefreshCostEntity> bands, int useCount) =>
        bands.BandOf(useCount)?.CostInfo.FirstOrDefault();

    /// <summary>Every slot needs a free hero of its own.</summary>
    public static bool CanBeManned(this BarTaskEntity task, IReadOnlyList<int> campsOfFreeHeroes) =>
        task.Camps.CountBy(camp => camp).All(asked => campsOfFreeHeroes.Count(camp => camp == asked.Key) >= asked.Value);
}
