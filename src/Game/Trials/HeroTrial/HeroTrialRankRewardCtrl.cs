/*
 * Shows four pages made from two choices, group or season and ranking or rewards. The tab index
 * alone decides both, and DrawState fills either the list of players or the bands of rewards from
 * the standing that HeroTrialManager keeps. Creating the panel asks the server for a fresh
 * standing.
 */
namespace Sixways.Game.Trials;

/// <summary>The two rankings of the hero trial, in the group and in the season, and what their ranks bring.</summary>
public sealed class HeroTrialRankRewardCtrl : UIComponent
{
    private SubTabs pages = null!;
    private SceneObject rankPage = null!, rewardPage = null!;
    private UIEndlessList ranks = null!, bands = null!;
    private RankRow myRow = null!;
    private Label ruleLab = null!, none = null!;

    /// <summary>
    /// Pages 2 and 3 are the season's, and the odd ones show rewards: page 3 is the season's
    /// rewards, page 0 the group's ranking.
    /// </summary>
    private bool IsSeason => pages.Index >= 2;

    private bool ShowsRewards => pages.Index % 2 == 1;

    /// <param name="page">0 and 1 are the group's ranking and rewards, 2 and 3 the season's.</param>
    public static HeroTrialRankRewardCtrl Create(int page)
    {
        var panel = Create<HeroTrialRankRewardCtrl>("HeroTrialRankRewardPanel");
        panel.pages.Open(page);
        return panel;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HeroTrialManager.Instance.Load();
    }

    protected override void DrawState()
    {
        (rankPage.Active, rewardPage.Active) = (!ShowsRewards, ShowsRewards);
        var standing = HeroTrialManager.Instance.Standing;
        var rank = standing.GetInt(IsSeason ? "mySeasonRank" : "myGroupRank");
        if (ShowsRewards)
        {
            ruleLab.Text = LanguageTool.GetText($"hero_trial_rule_{pages.Index}");
            bands.ShowBands(
                ArenaManager.Instance.GetRankRewardListByType(IsSeason ? RankType.HeroTrialSeasonRank : RankType.HeroTrialGroupRank), rank);
            return;
        }
        var rows = standing[IsSeason ? "seasonRankInfo" : "groupRankInfo"];
        none.Object.Active = rows.GetLength() == 0;
        // The rank is the place in the server's list plus one, so the rows must arrive in order of
        // rank.
        ranks.Show([.. rows.Index()], (RankRow row, (int Index, JsonValue Item) entry) =>
            row.ShowPlayer(entry.Index + 1, entry.Item, $"{entry.Item.GetLong("score"):N0}"));
        myRow.ShowMyself(rank, $"{standing.GetLong(IsSeason ? "mySeasonScore" : "myGroupScore"):N0}");
    }

    private void OnPage(int page)
    {
        // Both lists serve group and season alike, so they would otherwise open where the last
        // page was scrolled to.
        ranks.ToStart();
        bands.ToStart();
        Stale();
    }
}
