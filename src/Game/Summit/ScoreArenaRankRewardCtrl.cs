/*
 * Shows the season's rewards on two pages that share one screen, by rank or by division. DrawState
 * reads the chosen page, switches lists and headings to match, and fills only the list in sight.
 * The rows of the division page are ScoreArenaRankItem, which finds the player's own division
 * through ScoreArenaManager.
 */
namespace Sixways.Game.Summit;

/// <summary>What the score match pays at its end: for the rank, and for the division.</summary>
public sealed class ScoreArenaRankRewardCtrl : SummitScreen
{
    private const int ByRank = 0;

    private SubTabs pages = null!;
    private Label rankHelp = null!;
    private Fact standing = null!;
    private UIEndlessList bands = null!, divisions = null!;
    private SceneObject bandHeads = null!, divisionHeads = null!;

    private static ScoreArenaManager Arena => ScoreArenaManager.Instance;

    public static void Create() => Create<ScoreArenaRankRewardCtrl>("ScoreArenaRankRewardPanel");

    protected override void DrawState()
    {
        var byRank = pages.Index == ByRank;
        (bands.Object.Active, divisions.Object.Active) = (byRank, !byRank);
        (bandHeads.Active, divisionHeads.Active) = (byRank, !byRank);
        // Pages count from 0 but the text keys from 1, so the rank page takes the key ending in 1.
        rankHelp.Text = LanguageTool.GetText($"score_arena_reward_panel_rank_desc_{pages.Index + 1}");
        standing.Text = LanguageTool.GetText(byRank ? "score_arena_my_rank_title" : "score_arena_step_item_cur_ste");
        // The division page shows the division's name with the score in brackets. The rank page
        // shows the rank, or the text for unknown while it is negative, as it is before the first
        // fight.
        standing.Value = !byRank ? $"{Arena.DivisionOf(Arena.MyCurScore)} ({Arena.MyCurScore:N0})"
            : Arena.MyCurRank < 0 ? LanguageTool.GetText(LanguageConstant.UNKONW) : $"{Arena.MyCurRank:N0}";
        if (byRank)
        {
            bands.ShowBands(ArenaManager.Instance.GetRankRewardListByType(RankType.ScoreArenaRank), Arena.MyCurRank);
            return;
        }
        // The table runs from the lowest division to the highest, so it is reversed to put the
        // best on top. The manager's list itself keeps its order, on which GetScoreMatchDivision
        // relies.
        divisions.Show([.. Arena.scoreMatchDivisionList.Reverse()],
            (ScoreArenaRankItem item, ScoreMatchDivisionEntity row) => item.SetInfo(row));
    }
}

/// <summary>A division, the scores that belong to it, and what it pays.</summary>
public sealed class ScoreArenaRankItem : Component
{
    private Card card = null!;
    private Sprite rankSpr = null!;
    private Label stepName = null!, stepScore = null!;
    private RewardRow rewardGrid = null!;

    public void SetInfo(ScoreMatchDivisionEntity row)
    {
        (rankSpr.SpriteName, stepName.Text) = (row.Icon, LanguageTool.GetText(row.Name).ToUpperInvariant());
        // A division of one single score gets its own wording instead of a range with two equal
        // ends.
        stepScore.Text = row.ScoreMin == row.ScoreMax
            ? LanguageTool.GetText("score_arena_step_rewawrd_score_foramt", $"{row.ScoreMax:N0}")
            : $"{row.ScoreMin:N0}-{row.ScoreMax:N0}";
        // The manager picks the row from the same list, so a score outside every range still marks
        // one: the last row if it lies above, otherwise the first.
        card.Chosen = row == ScoreArenaManager.Instance.GetScoreMatchDivision(ScoreArenaManager.Instance.MyCurScore);
        rewardGrid.Show(row.SeasonReward);
    }
}
