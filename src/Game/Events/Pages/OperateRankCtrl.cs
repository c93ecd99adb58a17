/*
 * Shows a ranking event and asks for its board again whenever the player's own score has changed.
 * Refresh draws what the manager holds at that moment, so a board just asked for appears with a
 * later Refresh.
 */
namespace Sixways.Game.Events;

/// <summary>The page of an event that pays the best: who they are, and what the ranks bring.</summary>
[ActivityPage("OperateRankObj", EventKind.PaymentRanks, EventKind.SpendingRanks)]
public sealed class OperateRankCtrl : ComAct
{
    private ActTitle title = null!;
    private EventRankCtrl board = null!;
    private Label counted = null!, least = null!;
    private UIEndlessList bands = null!;
    private int? rankedScore;

    public override string Period => $"{TimeUtility.GetDateText(BeginTime)}-{TimeUtility.GetDateText(EndTime)}";

    public override void Refresh()
    {
        // Null while the event's data is missing. The title and board are drawn even so, but the
        // bands are left as they are.
        var data = Manager.GetOperationActivities(EventId);
        // Whoever pays or spends while the page is open moves up on it.
        if (data != null && data.myConsum != rankedScore)
        {
            // Starts as null, so the first Refresh with data asks for the board. It is set before
            // the request, so further draws at the same score don't ask again: going from 500 to
            // 800 sends one request.
            rankedScore = data.myConsum;
            Manager.LoadRank(EventId);
        }
        var kind = Occasion.KindOf(EventId);
        title.Show(EventId, kind == EventKind.SpendingRanks ? data?.eventName?.Value ?? "" : "");
        board.Show(Manager.GetBoard(EventId), "item_10000");
        var (score, words) = (GlobalConfig.Instance.LeastScore(kind), kind == EventKind.PaymentRanks ? "operate" : "consume");
        counted.Text = LanguageTool.GetText($"{words}_recharge");
        least.Text = $"{LanguageTool.GetText($"{words}_min_consum")}: {LanguageTool.GetText("operate_cost", $"{score:N0}")}";
        if (data != null)
            bands.ShowBands([.. data.rewardInfo.Select(BandOf)], data.myRank);
    }

    /// <summary>
    /// A row's lowest and highest target are ranks here, not amounts. The gifts are added to the
    /// list that the new entity already owns.
    /// </summary>
    private static RankRewardEntity BandOf(OperationalActivitiesRawardData row) =>
        new() { RankStart = row.targetValue_min, RankEnd = row.targetValue_max, RewardInfo = { row.rewardList } };
}
