using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Ui;

/// <summary>
/// Shows what the player has just received, as large as it is worth to him. Whoever joins, and what is much at his level, has a popup; all
/// else flies to its place in the bar, and nobody has to put it away. So does whatever he has just chosen by its picture, but not what was
/// drawn by lot. What was paid for with money is worth a <see cref="RewardTip"/> in any case.
/// </summary>
public static class Received
{
    /// <summary>So many diamonds for each level are much: at the highest one a scroll and a half.</summary>
    private const int MuchForEachLevel = 5;

    /// <summary>On the first levels everything would be much.</summary>
    private const int LeastMuch = 15;

    /// <summary>Shops, swaps, packages, and the chest that has shown what lies in it: a popup would tell what he knows.</summary>
    private static readonly HashSet<int> chosen =
    [
        BUY_SHOP_ITEM, ON_HUNT_TREASURE_SCORE_EXCHANGE, ON_HUNT_TREASURE_SCORE_EXCHANGE2, HERO_FRAGMENT_DECOMPOSE_EXCHANGE,
        ON_KNAPSACK_GET, ON_KNAPSACK_BOX, SOCIETY_BOX_REWARD,
    ];

    /// <summary>Something is still shown, or flies to its place. Whoever speaks then would stand behind it.</summary>
    public static bool IsOnItsWay => GoodsCloud.IsShown || GoodsFlight.IsOn;

    /// <param name="json">An array of "type" and "num".</param>
    /// <param name="isDrawn">Nobody could know what it would be.</param>
    public static void Show(JsonValue? json, bool isDrawn = false)
    {
        if (json?.IsArray() == true)
            Show(RewardTip.TransformToReward(json), isDrawn: isDrawn);
    }

    /// <param name="then">Runs once nothing has to be put away any more.</param>
    /// <inheritdoc cref="Show(JsonValue, bool)"/>
    public static void Show(IEnumerable<RewardInfo> rewards, Action? then = null, bool isDrawn = false)
    {
        var (goods, isNews) = (rewards.ToList(), isDrawn || !chosen.Contains(NetReceiveManager.Answered));
        SVSceneManager.WhenThere(() => Present(goods, isNews, then));
    }

    /// <summary>Whether this is much at the player's level.</summary>
    public static bool IsMuch(IEnumerable<RewardInfo> goods) =>
        goods.Sum(static goods => goods.Num * KnapsackManager.Instance.Rows.WorthOf(goods.Type))
        >= Math.Max(LeastMuch, MuchForEachLevel * PlayerInfo.Instance.Level);

    private static void Present(List<RewardInfo> goods, bool isNews, Action? then)
    {
        if (RewardTip.Joins(goods))
        {
            then.Call();
            return;
        }
        if (isNews && (goods.Exists(static reward => KnapsackType.IsHero(reward.Type)) || IsMuch(goods)))
        {
            RewardTip.Create(goods.Concat(GoodsCloud.TakeBack()), then);
            return;
        }
        GuideManager.BetweenLines(() => GoodsCloud.Rise(goods));
        then.Call();
    }
}
