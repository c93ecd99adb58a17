/*
 * Shows one of three reward pages, chosen by the tab index: lender ranks on 1, boss levels on 2,
 * damage ranks otherwise. DrawState fills the whole page from the boss and arena managers each
 * time it runs, so no rank or reward is kept here between draws. OnPage only sends the list back
 * to its start and marks the state stale.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Bosses;

/// <summary>What the ranks by damage and as a lender bring, and what felling the boss does on its next levels.</summary>
public sealed class WorldBossRewardRankController : UIComponent
{
    private const int Lenders = 1, LastHit = 2;

    private SubTabs pages = null!;
    private Label columnLab = null!;
    private UIEndlessList bands = null!;
    private SceneObject ownPart = null!, lastHitPart = null!;
    private Fact myRank = null!;
    private RewardRow myReward = null!;

    private static WorldBossManager Boss => WorldBossManager.Instance;

    public static WorldBossRewardRankController Create() => Create<WorldBossRewardRankController>("WorldBossRewardRankPanel");

    protected override void DrawState()
    {
        var isLastHit = pages.Index == LastHit;
        columnLab.Text = LanguageTool.GetText(isLastHit ? "world_boss_reward_rank_boss_level" : "world_boss_reward_rank_number");
        (ownPart.Active, lastHitPart.Active) = (!isLastHit, isLastHit);
        if (isLastHit)
        {
            bands.Show(Boss.GetWorldBossKillReward(Boss.BossId, Boss.BossLv),
                (RankingRewardItem item, (int Level, IReadOnlyList<RewardInfo> Rewards) row) =>
                    item.SetInfo($"Lv.{row.Level}", row.Rewards));
            return;
        }
        // Board and rank are picked as a pair, so that the bands, the rank text and the player's
        // own reward speak of the same ranking.
        var (board, rank) = pages.Index == Lenders
            ? (RankType.WorldBossHelpRank, Boss.MyHelpRank)
            : (RankType.WorldBossHurtRank, Boss.Ranking.MyRank);
        bands.ShowBands(ArenaManager.Instance.GetRankRewardListByType(board), rank);
        // Zero or less counts as unranked.
        myRank.Value = rank > 0 ? $"{rank:N0}" : LanguageTool.GetText("world_boss_un_rank");
        myReward.Show(ArenaManager.Instance.GetRankReward(board, rank));
    }

    private void OnPage(int page)
    {
        bands.ToStart();
        Stale();
    }
}
