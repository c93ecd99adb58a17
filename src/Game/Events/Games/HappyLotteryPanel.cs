/*
 * Opens the card game and decides which of its two pages is seen. Create asks for the board and
 * the winners before it builds a new panel, and DrawState reads the board afresh on each run. The
 * table appears once prizes are chosen, the selection before that, and neither while the board is
 * not loaded.
 */
namespace Sixways.Game.Events;

/// <summary>Six cards. First the player chooses what shall lie under them, then turns them one by one, or all.</summary>
public sealed class HappyLotteryPanel : UIComponent, IEnds
{
    private const int Id = OperateEvenType.HappyLottery;

    private HappyLotteryRewardCtrl lotteryRewardCtrl = null!;
    private HappyLotterySelectRewardCtrl selectRewardCtrl = null!;
    private WinnerListCtrl winners = null!;

    public long EndTime => Manager.GetFestivalAct(Id).EndTime;

    private static ActivityManager Manager => ActivityManager.Instance;

    public static HappyLotteryPanel Create()
    {
        // A panel that is still open is handed back as it is, without loading board and winners
        // again.
        if (UIManager.FindSeen<HappyLotteryPanel>() is { IsClosed: false } open)
            return open;
        Manager.LoadLottery();
        Manager.LoadWinners(Id);
        return Create<HappyLotteryPanel>("HappyLotteryPanel");
    }

    protected override void DrawState()
    {
        var board = Manager.GetHappyLotteryInfo();
        (lotteryRewardCtrl.Object.Active, selectRewardCtrl.Object.Active) =
            (board.IsLoadInfo && board.IsChooseReward(), board.IsLoadInfo && !board.IsChooseReward());
        winners.Show(Id);
        if (lotteryRewardCtrl.Object.Active)
            lotteryRewardCtrl.Show(board);
        else if (selectRewardCtrl.Object.Active)
            selectRewardCtrl.Show();
    }

    [ShowsIcon(42)]
    private static EventIcon? ShowCards() => !Manager.CheckFestivalActOpen(Id)
        ? null
        : new($"activity_page_{Id}", LanguageTool.GetText($"act_tab_{Id}"), () => Create());
}
