namespace Sixways.Game.Events;

/// <summary>The board of an event: the best fifty, and below them the player's own line.</summary>
public sealed class EventRankCtrl : Component
{
    private UIEndlessList list = null!;
    private RankRow myRow = null!;

    public void Show(EventBoardData? board, string coin = "")
    {
        var players = board?.Rows ?? [];
        var places = players.Count == 0 ? 0 : Math.Max(players.Count, (int)(list.Height / list.Cell.Y));
        list.Show([.. Enumerable.Range(0, places)], (RankRow row, int place) =>
        {
            if (players.At(place) is { } player)
                Fill(row, player, coin);
            else
                ShowFree(row, place + 1);
        });
        myRow.Object.Active = board != null;
        if (board != null)
            Fill(myRow, ArenaRankData.OfMe(board.MyRank, board.MyScore), coin);
    }

    private static void ShowFree(RankRow row, int rank)
    {
        (row.Rank, row.Text) = (rank, LanguageTool.GetText("event_place_free"));
        row.Head = row.Note = row.Value = row.Coin = "";
    }

    private static void Fill(RankRow row, ArenaRankData player, string coin)
    {
        (row.Rank, row.Text, row.Value, row.Coin) = (player.Rank, Label.Plain(player.PLayerName), $"{player.Value:N0}", coin);
        (row.Head, row.Frame) = (player.Head, GameUtil.GetHeroIconFrame(player.Frame));
        (row.Level, row.Note) = (player.HeadLevel, player.Note);
    }
}
