/*
 * Draws the ranks of an event from the board it is handed, and keeps nothing between calls. The
 * listed players and the player's own line both go through Fill, so they look alike.
 */
namespace Sixways.Game.Events;

/// <summary>The board of an event: the best fifty, and below them the player's own line.</summary>
public sealed class EventRankCtrl : Component
{
    private UIEndlessList list = null!;
    private RankRow myRow = null!;

    public void Show(EventBoardData? board, string coin = "")
    {
        // Without a board the list is emptied and the own line hidden, so nothing of an earlier
        // board stays.
        list.Show(board?.Rows ?? [], (RankRow row, ArenaRankData player) => Fill(row, player, coin));
        myRow.Object.Active = board != null;
        if (board == null)
            return;
        Fill(myRow, ArenaRankData.OfMe(board.MyRank, board.MyScore), coin);
        // Has to follow Fill, which writes the note too and would wipe these words. A rank of 0 or
        // below counts as unranked.
        if (board.MyRank < 1)
            myRow.Note = LanguageTool.GetText(LanguageConstant.OPERATE_NOT_RANK);
    }

    private static void Fill(RankRow row, ArenaRankData player, string coin)
    {
        (row.Rank, row.Text, row.Value, row.Coin) = (player.Rank, Label.Plain(player.PLayerName), $"{player.Value:N0}", coin);
        (row.Head, row.Frame) = (player.Head, GameUtil.GetHeroIconFrame(player.Frame));
        (row.Level, row.Note) = (player.HeadLevel, player.Note);
    }
}
