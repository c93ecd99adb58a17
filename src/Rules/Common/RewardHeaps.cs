using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>Rewards of several victories, or of one with what is added to it.</summary>
public static class RewardHeaps
{
    extension(IEnumerable<RewardInfo> rewards)
    {
        /// <summary>Equal things lie in one heap.</summary>
        public IEnumerable<RewardInfo> Heaped() =>
            rewards.GroupBy(reward => reward.Type).Select(heap => new RewardInfo
            {
                Type = heap.Key,
                Num = int.CreateSaturating(heap.Sum(reward => (long)reward.Num)),
            });

        /// <summary>To the nearest whole, so that no single coin gets lost in a fraction.</summary>
        public IEnumerable<RewardInfo> Times(float factor) =>
            rewards.Select(reward => new RewardInfo { Type = reward.Type, Num = (int)MathF.Round(reward.Num * factor) });
    }
}
