using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>A rune for one slot of a step; slots count from 1.</summary>
public sealed record RuneInlay(int Slot, HeraldryEntity Rune)
{
    public static List<int> Slots => [.. Enumerable.Range(1, HeroGrowth.RuneSlots)];

    public static List<RuneInlay> All(HeroGradeEntity step, IEnumerable<int> slots) =>
    [
        .. from slot in slots
           let rune = HeroManager.Instance.GetHeraldryConfigById(step.HeraldryInfo.ElementAtOrDefault(slot - 1))
           where rune != null
           select new RuneInlay(slot, rune),
    ];

    /// <summary>The slots that the bag can fill together, each with a rune that it holds or one made of shards.</summary>
    /// <param name="taken">What has been taken out of the bag before. This adds to it.</param>
    public static List<RuneInlay> AtHand(HeroGradeEntity step, IEnumerable<int> slots, Dictionary<int, long> taken)
    {
        return All(step, slots).FindAll(inlay => Take([new() { Type = inlay.Rune.HeraldryId, Num = 1 }]) || Take(inlay.Rune.CostInfo));

        bool Take(IList<CostInfo> costs)
        {
            if (costs.Count == 0
                || costs.Any(cost => KnapsackManager.Instance.GetItemNum(cost.Type) < taken.GetValueOrDefault(cost.Type) + cost.Num))
                return false;
            foreach (var cost in costs)
                taken[cost.Type] = taken.GetValueOrDefault(cost.Type) + cost.Num;
            return true;
        }
    }
}
