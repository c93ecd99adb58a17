using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Ui;

/// <summary>
/// Shows what the player has just received, as large as it is worth to him. Whoever joins, and what is much at his level, has a popup; all
/// else flies to its place in the bar, and nobody has to put it away. What a page has promised before he claimed it is no news, so only a
/// feast stops him there, and nothing that he has bought or chosen. The delivery of a purchase is worth a <see cref="RewardTip"/> in any
/// case.
/// </summary>
public static class Received
{
    /// <summary>So many diamonds for each level are much: at the highest one a scroll and a half.</summary>
    private const int MuchForEachLevel = 5;

    /// <summary>On the first levels everything would be much.</summary>
    private const int LeastMuch = 15;

    /// <summary>Steps are claimed one after the other. What was promised is a feast when it is so many times as much.</summary>
    private const int Feast = 4;

    /// <summary>However much it is.</summary>
    private const int Never = int.MaxValue;

    /// <summary>Shops, swaps, packages, and the chest that has shown what lies in it: a popup would tell what he knows.</summary>
    private static readonly HashSet<int> chosen =
    [
        BUY_SHOP_ITEM, ON_HUNT_TREASURE_SCORE_EXCHANGE, ON_HUNT_TREASURE_SCORE_EXCHANGE2, HERO_FRAGMENT_DECOMPOSE_EXCHANGE,
        ON_KNAPSACK_GET, ON_KNAPSACK_BOX, SOCIETY_BOX_REWARD,
    ];

    /// <summary>Drawn by lot, earned by a fight that others have fought for him, or named by no page.</summary>
    private static readonly HashSet<int> unforeseen =
    [
        ON_PRAY, ON_PRAY_2, ON_PRAY_3, ON_PANDORA_FRAGMENT_GET_REWARD, ON_OPEN_BOX, ON_OPEN_WILD_BOSS_BOX, WORLD_BOSS_BOX_OPEN,
        WORLD_BOSS_RED_BAG_OPEN, WORLD_BOSS_AUTO_BATTLE, ON_SOCIETY_STORY_OPEN_BOX, ON_SOCIETY_GIFE_OPEN, ON_SOCIETY_GIFE_ONE_OPEN,
        TRIAL_STORY_SWEEP, LOST_CLOISTER_SWEEP, MAGIC_TOWER_SWEEP, GET_GIFT, ON_GET_ALL_MAIL,
    ];

    /// <summary>Something is still shown, or flies to its place. Whoever speaks then would stand behind it.</summary>
    public static bool IsOnItsWay => GoodsCloud.IsShown || GoodsFlight.IsOn;

    /// <summary>What the bag has gained, by a claim or unasked.</summary>
    /// <param name="json">An array of "type" and "num".</param>
    /// <param name="isDrawn">Nobody could know what it would be.</param>
    public static void ShowGain(JsonValue json, bool isDrawn)
    {
        var command = NetReceiveManager.Answered;
        if (!json.IsArray())
            return;
        var times = isDrawn || command == 0 || unforeseen.Contains(command) ? 1 : chosen.Contains(command) ? Never : Feast;
        Show(RewardTip.TransformToReward(json), times, null, TitleOf(command));
    }

    /// <param name="json">An array of "type" and "num".</param>
    public static void Show(JsonValue? json)
    {
        if (json?.IsArray() == true)
            Show(RewardTip.TransformToReward(json));
    }

    /// <summary>What nobody could know before.</summary>
    /// <param name="then">Runs once nothing has to be put away any more.</param>
    public static void Show(IEnumerable<RewardInfo> rewards, Action? then = null) => Show(rewards, 1, then);

    /// <summary>Whether this is much at the player's level.</summary>
    public static bool IsMuch(IEnumerable<RewardInfo> goods) => IsMuch(goods, 1);

    private static bool IsMuch(IEnumerable<RewardInfo> goods, int times) =>
        goods.Sum(static goods => goods.Num * KnapsackManager.Instance.Rows.WorthOf(goods.Type))
        >= times * Math.Max(LeastMuch, MuchForEachLevel * PlayerInfo.Instance.Level);

    /// <param name="times">How many times as much as usual stops the player.</param>
    private static void Show(IEnumerable<RewardInfo> rewards, int times, Action? then, string title = "")
    {
        var goods = rewards.ToList();
        SVSceneManager.WhenThere(() => Present(goods, times, then, title));
    }

    /// <summary>The main quest pays wherever the player is, and often on his way home.</summary>
    private static string TitleOf(int command) =>
        command == GET_MAIN_LINE_TASK_REWARD ? LanguageTool.GetText("get_main_line_reward") : "";

    private static void Present(List<RewardInfo> goods, int times, Action? then, string title)
    {
        if (RewardTip.Joins(goods))
        {
            then.Call();
            return;
        }
        if (times < Never && (goods.Exists(static reward => KnapsackType.IsHero(reward.Type)) || IsMuch(goods, times)))
        {
            RewardTip.Create(goods.Concat(GoodsCloud.TakeBack()), then);
            return;
        }
        Rise(goods, title);
        then.Call();
    }

    private static void Rise(List<RewardInfo> goods, string title)
    {
        if (UIManager.GetInstance().IsMomentOn)
            RoutineHost.DispatchService(RiseAfterMoment(goods, title));
        else
            GoodsCloud.Rise(goods, title);
    }

    private static IEnumerator<Wait> RiseAfterMoment(List<RewardInfo> goods, string title)
    {
        var owner = PlayerInfo.Instance.GpId;
        yield return Wait.Until(static () => !UIManager.GetInstance().IsMomentOn);
        if (PlayerInfo.Instance.GpId == owner)
            SVSceneManager.WhenThere(() => Rise(goods, title));
    }
}
