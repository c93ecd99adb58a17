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

        /// <summary>What lies between two whole numbers is the chance of one more, so that a tenth of three charms isn't lost.</summary>
        public IEnumerable<RewardInfo> Times(float factor, Random random) => rewards.Select(reward => new RewardInfo
        {
            Type = reward.Type,
            Num = (int)(Math.Round(reward.Num * factor, 2) + random.NextDouble()),
        });
    }
}
