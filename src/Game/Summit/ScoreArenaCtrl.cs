/*
 * Runs the main screen of the score match on top of ScoreArenaManager, which holds the scores,
 * counts and opponents and sends the requests. OnCreated asks for the data, and DrawState rebuilds
 * the view from the manager. Clicks on an opponent come back from ScoreArenaEnemItem through
 * Challenge, which checks everything before a fight begins. The screen's own state is lockTime,
 * which spaces out the player's requests for other opponents.
 */
namespace Sixways.Game.Summit;

/// <summary>The score match: where the player stands, three opponents, and the boxes for taking part.</summary>
public sealed class ScoreArenaCtrl : SummitScreen
{
    private ScoreArenaEnemItem[] enemies = [];
    private OutGameLineUpTeamItem[] teams = [];
    private Sprite scoreLevelIcon = null!;
    private Label scoreLevelName = null!;
    private Fact myRankVal = null!, myScoreVal = null!, costNum = null!;
    private Countdown arenaTime = null!;
    private ScoreTrack activity = null!;
    private Button arenaRefreshBtn = null!;
    private IconButton addCostBtn = null!;
    private SceneObject noTeams = null!;
    /// <summary>
    /// The server second until which OnRefresh ignores clicks. It starts at 0, so the first click
    /// passes.
    /// </summary>
    private long lockTime;

    private static ScoreArenaManager Arena => ScoreArenaManager.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>
    /// Each listed item must be there in its full number. An empty cost list counts as paid, since
    /// All holds for no elements.
    /// </summary>
    private static bool HasPass => Settings.scoreMatchFightCost.All(pass => KnapsackManager.Instance.IsItemEnough(pass.Type, pass.Num));

    /// <summary>One at most.</summary>
    public static ScoreArenaCtrl Create() => UIManager.FindSeen<ScoreArenaCtrl>() ?? Create<ScoreArenaCtrl>("ScoreArenaPanel");

    /// <summary>Back from a fight, others stand here. Whoever has only seen a replay finds the same.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        // The base call may have closed the screen because the season moved on, so that is checked
        // before anything is asked. StartScoreBattle sets HasFoughtSince, and the arrival of new
        // opponents clears it.
        if (!IsClosed && Arena.HasFoughtSince)
            AskForOthers();
    }

    internal void Challenge(ScoreArenaEnemyInfo enemy)
    {
        // Others may stand here in a moment.
        if (this.IsWaiting())
            return;
        // The first obstacle decides and the later ones are not mentioned: the team, then the
        // fights left today, then the passes. A missing team opens the team screen instead of a
        // tip. Arena.Fight may still ask for confirmation when this opponent has been fought
        // often.
        if (!TeamChapterManager.Instance.IsEmBattle(PvpPlayId.PeakGame, isOpen: true, camp: 0))
            UIPeakGameTeam.Create();
        else if (Arena.MyLastCount <= 0)
            WeakTipCtrl.Refuse(Refused.NoFightsLeft);
        else if (!HasPass)
            WeakTipCtrl.CreateTip("summit_no_pass");
        else
            Arena.Fight(enemy);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        RedrawOn(AskForOthers, SceneEvent.NEW_DAY_UPDATE);
        Arena.LoadScoreMatchEnemyInfo();
        // The pause is shown again and again so that the remaining time on the button follows the
        // server clock.
        Repeat(1, 1, ShowPause);
    }

    protected override void DrawState()
    {
        var division = Arena.GetScoreMatchDivision(Arena.MyCurScore);
        (scoreLevelIcon.SpriteName, scoreLevelName.Text) = (division?.Icon ?? "", Arena.DivisionOf(Arena.MyCurScore).ToUpperInvariant());
        myRankVal.Value = Arena.MyCurRank < 0 ? LanguageTool.GetText(LanguageConstant.LOST_CLOISTER_NOT_LIST) : $"{Arena.MyCurRank:N0}";
        (myScoreVal.Value, costNum.Value, arenaTime.End) = ($"{Arena.MyCurScore:N0}", $"{Arena.MyLastCount}", Season.nextStateTime);
        // Grey is only the look here; OnAddCost tests the same limit again and tells the player
        // why nothing can be bought.
        addCostBtn.Grey = Arena.MyBuyCount >= Settings.summitScoreMatchDailyBuyCount;
        activity.Show(Arena.MyActivityScore, Arena.summitActiveRewardList, id => Arena.activityRewardList.Contains(id));
        var (lineUp, hidden) = (SummitLineUp.Saved(), TeamChapterManager.Instance.GetHidTeamIndex(PvpPlayId.PeakGame));
        foreach (var (place, item) in enemies.Index())
        {
            // Places without an opponent are hidden and not filled, so fewer opponents than places
            // never lead to an index past the end.
            item.Object.Active = place < Arena.Enemies.Count;
            if (item.Object.Active)
                item.Init(Arena.Enemies[place]);
        }
        // The notice and the team rows exclude each other: without a saved line-up only the notice
        // shows. SetOwn is still called for the hidden rows, with a null line-up.
        noTeams.Active = lineUp is null;
        foreach (var (team, row) in teams.Index())
        {
            row.Object.Active = lineUp is not null;
            row.SetOwn(team, lineUp, isHidden: team == hidden);
        }
    }

    private void OnRefresh()
    {
        if (lockTime > ServerClock.Now)
            return;
        arenaRefreshBtn.SendOnce(() =>
        {
            // The lock is set in the action that sends the request. With a pause of 30, a request
            // at second 1000 locks until 1030: a click at 1029 is ignored, one at 1030 passes.
            lockTime = ServerClock.Now + Settings.summitScoreMatchRefreshCd;
            Arena.UpdateScoreMatchEnemyInfo();
        });
        ShowPause();
    }

    /// <summary>
    /// Used after a fight and on a new day. It leaves lockTime alone, so these requests neither
    /// wait for the player's pause nor start one.
    /// </summary>
    private void AskForOthers() => arenaRefreshBtn.SendOnce(Arena.UpdateScoreMatchEnemyInfo);

    private void ShowPause() => arenaRefreshBtn.Pause("change_enemy", lockTime - ServerClock.Now);

    private void OnAddCost()
    {
        // The test for an empty price list also guards the index below. The first price applies to
        // each purchase, however many were made today.
        if (Arena.MyBuyCount >= Settings.summitScoreMatchDailyBuyCount || Settings.summitScoreMatchBuyFightCountCost.Count == 0)
            WeakTipCtrl.CreateTip(LanguageConstant.SCORE_CANT_BUY_COUNT);
        else
            CostConfirmDlg.Create(KnapsackType.Diamond, Settings.summitScoreMatchBuyFightCountCost[0].Num,
                () => addCostBtn.SendOnce(Arena.BuyCount),
                context: LanguageTool.GetText(LanguageConstant.BUY_ONCE_TIME));
    }

    /// <summary>
    /// Once the reply arrives, OpenBox adds the id to activityRewardList, from which DrawState
    /// tells the opened boxes.
    /// </summary>
    private void OnBox(int box) => activity.SendOnce(() => Arena.OpenBox(box));

    private void OnEmBattle() => UIPeakGameTeam.Create();

    private void OnRecord() => ScoreArenaRecordCtrl.Create();

    private void OnRank() => RankPanelCtrl.Create(RankType.ScoreArenaRank);

    private void OnReward() => ScoreArenaRankRewardCtrl.Create();

    private void OnShop() => StoreCtrl.Create(StoreTabId.PeakGameStore);
}
