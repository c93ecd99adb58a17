namespace Sixways.Game.Events;

/// <summary>What shall lie under the cards: one grand prize, two great ones and three good ones.</summary>
public sealed class HappyLotterySelectRewardCtrl : Component
{
    private const int GrandPrize = 1;

    private UIEndlessList groups = null!;
    private Button selectSureBtn = null!;

    /// <summary>The chosen prizes, in the order of the clicks.</summary>
    private readonly List<HappyLotteryEntity> chosen = [];

    private static Dictionary<int, int> Asked => GlobalConfig.Instance.PrizesAsked(ActivityManager.Instance.GetHappyLotteryConfigs());

    public void Show()
    {
        var prizes = ActivityManager.Instance.GetHappyLotteryConfigs().Where(row => Asked.ContainsKey(row.Level));
        groups.Show([.. prizes.Grouped(row => row.Level)],
            (HappyLotterySelectRewardItem item, KeyValuePair<int, List<HappyLotteryEntity>> level) =>
                item.Show(level.Key, level.Value, chosen, Asked[level.Key], Choose));
        selectSureBtn.Grey = chosen.Count < Asked.Values.Sum();
    }

    protected override void OnDeactivated() => chosen.Clear();

    /// <summary>The grand prize changes with a click; of the others one is given back first.</summary>
    private void Choose(HappyLotteryEntity prize)
    {
        if (prize.Level == GrandPrize)
        {
            chosen.RemoveAll(other => other.Level == GrandPrize);
        }
        else if (!chosen.Contains(prize) && chosen.Count(other => other.Level == prize.Level) >= Asked[prize.Level])
        {
            WeakTipCtrl.CreateTip("lottery_select_reward_max_dlg");
            return;
        }
        if (!chosen.Remove(prize))
            chosen.Add(prize);
        Show();
    }

    private void OnSure()
    {
        if (selectSureBtn.Grey)
            WeakTipCtrl.CreateTip("lottery_select_reward_dialog");
        else
            selectSureBtn.SendOnce(() => new SocketIOCommand(NetProtocol.ON_CHOOSE_LOTTERY_REWARD)
            {
                ["rewardList"] = JsonValue.Array(chosen.OrderBy(prize => prize.Level).Select(prize => prize.Id)),
            }.Send());
    }
}

/// <summary>The prizes of one level.</summary>
public sealed class HappyLotterySelectRewardItem : Component
{
    private Label title = null!;
    private UIEndlessList rewardList = null!;

    public void Show(int level, IReadOnlyList<HappyLotteryEntity> prizes, List<HappyLotteryEntity> chosen, int asked,
        Action<HappyLotteryEntity> choose)
    {
        title.Text = $"{LanguageTool.GetText($"lottery_reward_level_{level}")}  {chosen.Count(prize => prize.Level == level)}/{asked}";
        rewardList.Show(prizes, (KnapsackItemCtr icon, HappyLotteryEntity prize) =>
        {
            // A click chooses; what it is, one sees by holding it.
            (icon.ShowDetail, icon.canPress) = (false, true);
            icon.Init(prize.RewardInfo[0], callback: _ => choose(prize));
            icon.Selected = chosen.Contains(prize);
        });
    }
}
