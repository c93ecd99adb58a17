namespace Sixways.Game.Arena;

/// <summary>What the ranks of a board bring, and where the player stands.</summary>
public sealed class RankingReward : UIComponent
{
    private const string PREFAB_PATH = "RankingRewardPanel";

    private Label desc = null!, noReward = null!, reward_text = null!;
    private Fact curVal = null!, highRankVal = null!;
    private RewardRow rewardGrid = null!;
    private UIEndlessList rankingGrid = null!;
    private int type;

    /// <summary>The cloister may tell of another rank while the window is open.</summary>
    private Func<(int Mine, int High)> ranks = () => default;

    /// <summary>Those of the lost cloister, with the furthest wave in place of a best rank.</summary>
    public static RankingReward Create()
    {
        var (cloister, window) = (LostCloisterManager.Instance, Create<RankingReward>(PREFAB_PATH));
        window.highRankVal.Text = LanguageTool.GetText("lost_cloister_max_round");
        window.Show(RankType.Reincarnation, () => (cloister.Run?.myRank ?? 0, cloister.HighWave));
        (window.desc.Text, window.reward_text.Text) =
            (LanguageTool.GetText("lost_cloister_des"), LanguageTool.GetText("lost_cloister_ranking_reward"));
        return window;
    }

    /// <param name="type">A board of <see cref="RankType"/>.</param>
    /// <param name="myRank">Below 1 for a player without a place.</param>
    public static RankingReward CreateByType(int type, int myRank, int highRank, bool isShowHigh)
    {
        var window = Create<RankingReward>(PREFAB_PATH);
        window.highRankVal.Object.Active = isShowHigh;
        if (!isShowHigh)
            window.curVal.Transform.LocalPosition = window.curVal.Transform.LocalPosition with { Y = 0 };
        window.Show(type, () => (myRank, highRank));
        return window;
    }

    protected override void DrawState()
    {
        var (mine, high) = ranks();
        curVal.Value = mine < 1 ? LanguageTool.GetText("society_no_notify") : $"{mine:N0}";
        highRankVal.Value = $"{high:N0}";
        var reward = ArenaManager.Instance.GetRankReward(type, mine);
        rewardGrid.Show(reward);
        noReward.Object.Active = reward.Count == 0;
        rankingGrid.ShowBands(ArenaManager.Instance.GetRankRewardListByType(type), mine);
    }

    private void Show(int board, Func<(int Mine, int High)> standing)
    {
        (type, ranks) = (board, standing);
        desc.Text = LanguageTool.GetText($"ranking_desc_type_{board}");
        reward_text.Text = LanguageTool.GetTextOf("rank_{0}_ranking_reward", board);
        Stale();
    }
}
