using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>A price as a row of item icons.</summary>
internal static class CostIcons
{
    /// <summary>What is paid by the thousand, coins or lessons, stands on the button, all else beside it.</summary>
    public static void ShowCosts(this KnapsackItemCtr[] icons, IReadOnlyList<CostInfo> costs, PriceButton button)
    {
        var money = costs.FirstOrDefault(cost => cost.Type is KnapsackType.Coin or KnapsackType.HeroExp);
        icons.ShowCosts([.. costs.Where(cost => cost != money)]);
        if (money != null)
            button.Show(money.Type, money.Num);
        else
            button.Price = "";
    }

    /// <summary>Each shows owned and needed, and leads to the places where its item is found. Icons that are left over hide.</summary>
    public static void ShowCosts(this KnapsackItemCtr[] icons, IReadOnlyList<CostInfo> costs)
    {
        foreach (var (place, icon) in icons.Index())
        {
            icon.Object.Active = place < costs.Count;
            if (place >= costs.Count)
                continue;
            icon.Init(costs[place], showIsEnough: true);
            icon.SetClickShowDes(showDetail: true, showGetPath: true);
            icon.SetMaybeEff(CanBeGathered(costs[place]));
        }
        if (icons is [var first, ..])
            first.Object.Parent!.Get<Grid>()?.Arrange();
    }

    /// <summary>The bag is short of it, and a battle that drops it is open.</summary>
    private static bool CanBeGathered(CostInfo cost) =>
        !KnapsackManager.Instance.IsItemEnough(cost.Type, cost.Num) && KnapsackManager.Instance.IsOpenGetGetPath(cost.Type, copyOnly: true);
}
