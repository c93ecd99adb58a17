using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Ui;

/// <summary>
/// Shows what the player has just received. What lay in a chest, who joins, scrolls and whatever is purple or better have their popup; all
/// else flies to its place in the bar, and nobody has to put it away. So does whatever the player has just chosen by its picture, and small
/// change out of a chest. What was paid for with money or won in a game of chance is worth a <see cref="RewardTip"/> in any case.
/// </summary>
public static class Received
{
    private const int Purple = 4;

    /// <summary>As many as the altar asks for a hero.</summary>
    private const int ManyDiamonds = 200;

    /// <summary>Whoever has so many times as much hardly notices it.</summary>
    private const long SmallChange = 100;

    /// <summary>The commands that open a chest.</summary>
    private static readonly HashSet<int> chests =
    [
        ON_GET_CHAPTER_RE, TASK_BOX_REWARD, ACHIEVE_GET_BOX_REWARD, GET_SERVEN_ACHIEVE_BOX, GET_BOX_REWARD, WORLD_BOSS_BOX_OPEN,
        ON_OPEN_WILD_BOSS_BOX, ON_SOCIETY_STORY_OPEN_BOX, ON_GET_SOCIETY_BOSS_BOX_REWARD, MAGIC_TOWER_REWARD_BOX,
        LOST_CLOISTER_RECVED_WAVES_MAX, ON_OPEN_BOX, ON_GET_CHAOS_FIRST_REWATD, ON_STAR_BATTLEFIELD_GET_PASS_REWARD,
        ON_RECEIVE_TIME_TEMPLE_REWARD, GET_PEAK_GAME_SCORE_ACTIVITY_REWARD, ON_GET_PRAY_REWARD, ON_GET_PRAY_REWARD_2, ON_GET_PRAY_REWARD_3,
        ON_GET_TURNTABLE_BOX_REWARD, ON_PANDORA_FRAGMENT_GET_REWARD,
    ];

    /// <summary>Shops, swaps, and the chest that has shown what lies in it: a popup would tell the player what he knows.</summary>
    private static readonly HashSet<int> chosen =
    [
        BUY_SHOP_ITEM, ON_HUNT_TREASURE_SCORE_EXCHANGE, ON_HUNT_TREASURE_SCORE_EXCHANGE2, HERO_FRAGMENT_DECOMPOSE_EXCHANGE,
        ON_KNAPSACK_BOX, SOCIETY_BOX_REWARD,
    ];

    /// <summary>Something is still shown, or flies to its place. Whoever speaks then would stand behind it.</summary>
    public static bool IsOnItsWay => GoodsCloud.IsShown || GoodsFlight.IsOn;

    /// <param name="json">An array of "type" and "num".</param>
    public static void Show(JsonValue? json)
    {
        if (json?.IsArray() == true)
            Show(RewardTip.TransformToReward(json));
    }

    public static void Show(IEnumerable<RewardInfo> rewards)
    {
        var (goods, command) = (rewards.ToList(), NetReceiveManager.Answered);
        SVSceneManager.WhenThere(() => Present(goods, command));
    }

    private static void Present(List<RewardInfo> goods, int command)
    {
        if (RewardTip.Joins(goods))
            return;
        if ((chests.Contains(command) && !goods.TrueForAll(IsSmall)) || (!chosen.Contains(command) && goods.Exists(IsGreat)))
            RewardTip.Create(goods.Concat(GoodsCloud.TakeBack()));
        else
            GuideManager.BetweenLines(() => GoodsCloud.Rise(goods));
    }

    /// <summary>The bag has it already.</summary>
    private static bool IsSmall(RewardInfo reward) => KnapsackManager.Instance.GetItemNum(reward.Type) > SmallChange * reward.Num;

    private static bool IsGreat(RewardInfo reward) => (BagType)KnapsackManager.Instance.GetItemBagType(reward.Type) switch
    {
        BagType.Hero => true,
        BagType.Other or BagType.Auto => reward.Type == KnapsackType.Diamond && reward.Num >= ManyDiamonds,
        _ => GameUtil.GetItemQuality(reward.Type) >= Purple,
    };
}
