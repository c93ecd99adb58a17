namespace Sixways.Game.Arena;

/// <summary>What the ranks of a board bring, and where the player stands.</summary>
public sealed class RankingReward : UIComponent
{
    private const string PREFAB_PATH = "RankingRewardPanel";

    private Label desc = null!, noReward = null!;
    private Fact curVal = null!, highRankVal = null!;
    private RewardRow rewardGrid = null!;
    private UIEndlessList rankingGrid = null!;
    private IReadOnlyList<RankRewardEntity> bands = [];
    private int mRank;

    /// <summary>Those of the lost cloister, with the furthest wave in place of a best rank.</summary>
    public static RankingReward Create()
    {
        var (cloister, window) = (LostCloisterManager.Instance, Create<RankingReward>(PREFAB_PATH));
        window.highRankVal.Text = LanguageTool.GetText("lost_cloister_max_round");
        window.Show(RankType.Reincarnation, cloister.Run?.myRank ?? 0, cloister.HighWave);
        window.desc.Text = LanguageTool.GetText("lost_cloister_des");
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
        window.Show(type, myRank, highRank);
        return window;
    }

    protected override void DrawState() =>
        rankingGrid.Show(bands, (RankingRewardItem item, RankRewardEntity band) => item.SetInfo(band, mRank));

    private void Show(int type, int myRank, int highRank)
    {
        (mRank, bands) = (myRank, ArenaManager.Instance.GetRankRewardListByType(type));
        desc.Text = LanguageTool.GetText($"ranking_desc_type_{type}");
        curVal.Value = myRank < 1 ? LanguageTool.GetText("society_no_notify") : $"{myRank:N0}";
        highRankVal.Value = $"{highRank:N0}";
        var mine = ArenaManager.Instance.GetRankReward(type, myRank);
        rewardGrid.Show(mine);
        noReward.Object.Active = mine.Count == 0;
        Stale();
    }
}
