/*
 * Shows what the luxury edition of one grade would give and starts its purchase. Create gets the
 * steps from WarTokenMgr and fills two lists through the same Show: all steps, and those whose
 * target is already reached. OnBuy pays through ShopManager, then closes the panel and runs the
 * caller's action.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Welfare;

/// <summary>What the luxury edition of a grade gives in all, and what of it is ready at once.</summary>
public sealed class WarTokenLuxuryCtrl : UIComponent
{
    private DialogFrame frame = null!;
    private UIEndlessList allList = null!, nowList = null!;
    private PriceButton buyBtn = null!;
    private ShopItemConfig product = null!;
    private Action? placed;

    /// <param name="placed">Follows once the store has the order.</param>
    public static WarTokenLuxuryCtrl Create(int token, int grade, ShopItemConfig product, Action? placed)
    {
        var panel = Create<WarTokenLuxuryCtrl>("WarTokenLuxuryPanel");
        (panel.product, panel.placed) = (product, placed);
        panel.buyBtn.ShowMoney(product.PriceText);
        panel.frame.Text = $"{LanguageTool.GetText($"war_token_title_{token}")} {LanguageTool.GetText("grade_num_format", grade)}";
        var steps = WarTokenMgr.Instance.GetWarTokenList(token, grade, WarTokenType.Luxury);
        Show(panel.allList, steps);
        // Without data for the token the comparison is false for each step, and this list stays
        // empty.
        Show(panel.nowList, steps.Where(step => WarTokenMgr.Instance.GetWarTokenData(token)?.currValue >= step.Target));
        return panel;
    }

    private static void Show(UIEndlessList list, IEnumerable<WarTokenEntity> steps)
    {
        // Rewards of the same type are added up: steps that give 5 and 10 of one thing make a
        // single icon with 15.
        var sums = steps.SelectMany(step => step.RewardInfo)
            .GroupBy(reward => reward.Type,
                (type, alike) => new RewardInfo { Type = type, Num = alike.Sum(reward => reward.Num) }).ToList();
        list.Show(sums, (KnapsackItemCtr icon, RewardInfo reward) => icon.Init(reward));
    }

    private void OnBuy() => buyBtn.SendOnce(() => ShopManager.Instance.GoPay(product, () => EndThen(placed)));
}
