/*
 * Opens the list of a race's leading players over the race screen. Create stores the race and then
 * sends one of two requests: the final result for a race that is over, the common board for one
 * that is not. Both replies end in Show, which writes the player's own rank and fills the rows. If
 * a request is refused or brings no rows, the panel closes itself.
 */
namespace Sixways.Game.Welfare;

/// <summary>The first fifty of a race: as they stand, or as they stood at midnight.</summary>
public sealed class SevenDayRankingCtr : UIComponent
{
    private const int RowsShown = 50;

    private DialogFrame frame = null!;
    private Fact myRank = null!;
    private UIEndlessList list = null!;
    private SevenRankData race = null!;

    public static SevenDayRankingCtr Create(SevenRankData race)
    {
        var panel = Create<SevenDayRankingCtr>("SevenDayRankingPanel");
        // Set before anything is sent, since AskForStanding and the reply handlers read it.
        panel.race = race;
        panel.frame.Text = LanguageTool.GetText($"seven_rank_{race.RankType}");
        if (race.Status == SevenRankData.END_STATUS)
            new SocketIOCommand(NetProtocol.GET_SEVEN_RANK, panel.ShowResult, panel.Leave) { ["rankType"] = race.RankType }.Send();
        else
            panel.AskForStanding();
        return panel;
    }

    /// <summary>
    /// The final list is shown with the rank that the race already holds, while the running board
    /// brings its own in the reply.
    /// </summary>
    private void ShowResult(JsonValue reply) => Show(GameUtil.GetServerJsonToData(reply, NetCall.SEVEN_RANKING_DATA), race.MyRank);

    /// <summary>The board that everybody sees all the time, but only with those who race.</summary>
    private void AskForStanding() => new SocketIOCommand(NetProtocol.GET_COMMON_RANK_INFO, ShowStanding, Leave)
    {
        ["rankType"] = race.RankType,
        ["page"] = 1,
        ["pageNum"] = RowsShown,
        ["race"] = 1,
    }.Send();

    private void ShowStanding(JsonValue reply)
    {
        var board = GameUtil.GetServerJsonToData(reply, NetCall.RANK_);
        Show(board?["rankInfo"], board.GetInt("myRank"));
    }

    private void Leave(JsonValue reply) => End();

    private void Show(JsonValue? rows, int rank)
    {
        if (rows == null)
        {
            End();
            return;
        }
        // Ranks from 1 to 99,999 are written as numbers; 0 and 100,000 both read as not ranked.
        myRank.Value = rank is > 0 and <= SevenRankData.LastRank ? $"{rank:N0}" : LanguageTool.GetText(LanguageConstant.OPERATE_NOT_RANK);
        list.Show([.. rows.Select(ArenaRankData.Read)], (RankRow row, ArenaRankData player) => Fill(row, player));
    }

    private void Fill(RankRow row, ArenaRankData player)
    {
        (row.Rank, row.Text, row.Own) = (player.Rank, Label.Plain(player.PLayerName), player.GpId == PlayerInfo.Instance.GpId);
        (row.Head, row.Frame) = (player.Head, GameUtil.GetHeroIconFrame(player.Frame));
        (row.Level, row.Note) = (player.HeadLevel, player.Note);
        // What a row is measured by depends on the board: a level, a storey worked out from the
        // value, or a count. The arena counts the rank itself, and a type not named here falls
        // back to the player's value.
        row.Value = race.RankType switch
        {
            RankType.LevelRank => ArenaRankData.LevelText(player.Level),
            RankType.TowerOfIllusionsRank => LanguageTool.GetText("rank_storey", TowerResult.Of(player.Value).Storey),
            RankType.ArenaRank => Counted(player.Rank),
            _ => Counted(player.Value),
        };
        row.SetClick(() => PlayerInfoPanelController.CreateByGpId(player.GpId));

        // The label's key is made from the race's type, so a new kind of race needs a
        // seven_ranking_ text of its own.
        string Counted(long count) => $"{LanguageTool.GetText($"seven_ranking_{race.RankType}")} {count:N0}";
    }
}
