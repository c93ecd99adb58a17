using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>
/// Shows what the player has just received. Who joins, scrolls and whatever is purple or better have their popup; all else flies to its
/// place in the bar, and nobody has to put it away. What was bought or won in a game of chance is worth a <see cref="RewardTip"/> in any
/// case.
/// </summary>
public static class Received
{
    private const int Purple = 4;

    /// <summary>As many as the altar asks for a hero.</summary>
    private const int ManyDiamonds = 200;

    /// <param name="json">An array of "type" and "num".</param>
    public static void Show(JsonValue? json)
    {
        if (json?.IsArray() == true)
            Show(RewardTip.TransformToReward(json));
    }

    public static void Show(IEnumerable<RewardInfo> rewards)
    {
        var goods = rewards.ToList();
        SVSceneManager.WhenThere(() => Present(goods));
    }

    private static void Present(List<RewardInfo> goods)
    {
        if (RewardTip.Joins(goods))
            return;
        if (goods.Exists(IsGreat))
            RewardTip.Create(goods.Concat(GoodsCloud.TakeBack()));
        else
            GoodsCloud.Rise(goods);
    }

    private static bool IsGreat(RewardInfo reward) => (BagType)KnapsackManager.Instance.GetItemBagType(reward.Type) switch
    {
        BagType.Hero => true,
        BagType.Other or BagType.Auto => reward.Type == KnapsackType.Diamond && reward.Num >= ManyDiamonds,
        _ => GameUtil.GetItemQuality(reward.Type) >= Purple,
    };
}
