using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// What the bag pays for.
public sealed partial class HeroManager
{
    /// <summary>No hero passes the player's level.</summary>
    public int heroCurrMaxLevel => Math.Min(PlayerInfo.Instance.Level, heroMaxLevel);

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public IReadOnlyList<CostInfo>? GetHeroLevelCostByLevel(int level) => GetHeroLevelConfigByLevel(level)?.CostInfo;

    /// <summary>
    /// The price of as many levels as the bag pays for, up to the player's level; the next level is looked at in any case.
    /// </summary>
    /// <param name="maxUpLevel">The last of these levels; 0 when there is none.</param>
    public List<CostInfo> GetHeroLevelConfigByMaxLevel(int level, out int maxUpLevel)
    {
        maxUpLevel = 0;
        List<CostInfo> covered = [];
        for (var next = level + 1; next <= Math.Max(level + 1, heroCurrMaxLevel) && GetHeroLevelCostByLevel(next) is { } cost; next++)
        {
            var totals = covered.Concat(cost).AggregateBy(entry => entry.Type, 0L, (sum, entry) => sum + entry.Num).ToList();
            if (totals.Any(total => Bag.GetItemNum(total.Key) < total.Value))
                break;
            covered = [.. totals.Select(total => new CostInfo { Type = total.Key, Num = (int)total.Value })];
            maxUpLevel = next;
        }
        return covered;
    }

    /// <summary>The hero is not owned, and the bag holds the fragments that recruit it.</summary>
    public bool IsSummonCostInfoEnough(int heroId) => !IsOwnHero(heroId) && IsPayable(GetHeroConfigById(heroId)?.SummonCostInfo);

    public bool CanCall(int heroId) => GetHeroConfigById(heroId) is { } row && Bag.IsCostEnough(row.SummonCostInfo, false);

    /// <summary>The fragments that recruit the hero.</summary>
    public int GetCallNumByDebris(int heroId) => GetHeroConfigById(heroId)?.SummonCostInfo.FirstOrDefault()?.Num ?? 0;

    /// <summary>As what a hero comes who is owned already.</summary>
    public static RewardInfo AsFragments(HeroEntity hero, int times = 1) =>
        new() { Type = hero.DebrisId, Num = times * GlobalConfig.Instance.heroDebrisTransCount.AtOrLast((int)hero.Quality) };

    /// <summary>The bag holds the shards that make the rune.</summary>
    public bool IsHeraldryCostInfoEnough(int heraldryId) => IsPayable(GetHeraldryConfigById(heraldryId)?.CostInfo);

    /// <summary>The bag holds the lesser runes that make the rune.</summary>
    public bool IsHeraldrySynthesisCostInfoEnough(int heraldryId) => IsPayable(GetHeraldryConfigById(heraldryId)?.SynthesisCostInfo);

    /// <summary>What breaking these fragments down would give; null when there are none.</summary>
    public List<RewardInfo>? GetFragmentDecomposeReward(IReadOnlyList<RewardInfo>? fragments) => fragments is null or [] ? null :
    [
        .. from fragment in fragments
           from reward in GetHeroExchangeEntity(GameUtil.GetItemQuality(fragment.Type))?.SellInfo ?? []
           group (long)reward.Num * fragment.Num by reward.Type into yields
           select new RewardInfo { Type = yields.Key, Num = (int)Math.Min(yields.Sum(), int.MaxValue) },
    ];

    /// <summary>The combat power with which a hero joins.</summary>
    public int GetHeroBaseBattleSword(int heroId) => GetHeroConfigById(heroId) is { } row ? GameUtil.GetBattleSword(row.BaseBattleProp) : 0;

    private static bool IsPayable(IReadOnlyList<CostInfo>? cost) => cost is [_, ..] && Bag.IsCostEnough(cost, false);
}
