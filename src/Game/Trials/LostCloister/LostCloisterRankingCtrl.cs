/*
 * Asks for the ranking once when the page is created, and draws what LostCloisterManager holds:
 * the player's wave and rank from Run, the rows from Board. Until a reply has come, Board is empty
 * or still the ranking from an earlier request.
 */
namespace Sixways.Game.Trials;

/// <summary>Who has come furthest in the lost cloister.</summary>
public sealed class LostCloisterRankingCtrl : UIComponent
{
    private UIEndlessList list = null!;
    private Fact roundNum = null!;
    private RewardRow rewardGrid = null!;

    private static LostCloisterManager Cloister => LostCloisterManager.Instance;

    public static LostCloisterRankingCtrl Create() => Create<LostCloisterRankingCtrl>("LostCloisterRankingPanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        Cloister.LoadRanking();
    }

    protected override void DrawState()
    {
        roundNum.Value = $"{Cloister.Run?.currWave ?? 0}";
        rewardGrid.Show(ArenaManager.Instance.GetRankReward(RankType.Reincarnation, Cloister.Run?.myRank ?? 0));
        list.Show([.. Cloister.Board], (RankRow row, JsonValue player) =>
            row.ShowPlayer(player.GetInt("rank"), player, $"{player.GetInt("wave")}"));
        // The request covers one page of 20 rows, so a player further down isn't found and the
        // index is -1.
        list.OpenAt(Cloister.Board.ToList().FindIndex(player => player.GetString("gpId") == PlayerInfo.Instance.GpId));
    }
}
