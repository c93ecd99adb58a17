using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>Rewards of several victories as one list.</summary>
public static class RewardHeaps
{
    extension(IEnumerable<RewardInfo> rewards)
    {
        /// <summary>Equal things lie in one heap.</summary>
        public IEnumerable<RewardInfo> Heaped() =>
            rewards.GroupBy(reward => reward.Type).Select(heap => new RewardInfo { Type = heap.Key, Num = heap.Sum(reward => reward.Num) });
    }
}
