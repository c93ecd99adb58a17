using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>
/// The result of a battle between camps, on the page that fits the play. Only the first result of a battle brings rewards: whoever looks at
/// it once more sees how it was computed.
/// </summary>
public sealed class PvpBattleResultController : UIComponent
{
    private const float JingleSeconds = 6.5f, Aside = 200;

    /// <summary>Where the advice stands: below the teams, or between them and the buttons while there are no gains.</summary>
    private const float AboveGains = -136, InTheirPlace = -196;

    private PvpBattleSingleResultController singleResultController = null!;
    private PvpBattleMultiResultController multiResultController = null!;
    private PvpBattleDamageResultController damageResultController = null!;
    private SceneObject gains = null!, rewardObj = null!;
    private PvpResultMove move = null!;
    private Label counsel = null!;
    private RewardRow rewardGrid = null!;
    private Grid buttons = null!;
    private Button closeBtn = null!, goOnBtn = null!;
    private bool isLive;

    private static PvpBattleLogManager Log => PvpBattleLogManager.Instance;

    private static PvpBattleManager Battle => Log.Battle!;

    private static PvpPlayNum PlayNum => (PvpPlayNum)Battle.Play.PlayNum;

    private static bool IsDamageRanking => PlayNum == PvpPlayNum.MSWheelBattle;

    private static bool HasSeveralPlayers => PlayNum is PvpPlayNum.MMWheelBattle
        or PvpPlayNum.MxMWheelBattle or PvpPlayNum.MBossWheelBattle
        or PvpPlayNum.MBossSameTime or PvpPlayNum.MSWave or PvpPlayNum.MMWvae or PvpPlayNum.MMSocietyBattle
        or PvpPlayNum.MPeakGameScoreBattle;

    /// <summary>The own line-up is one that defends. Only the arena has defenders of its own; elsewhere the attackers defend.</summary>
    private static bool IsOfDefenders =>
        Log.OwnCamp == PvpCampType.Defend && TeamChapterManager.Instance.IsEmBattle(Battle.Play.Id, isOpen: false, camp: 1);

    public static PvpBattleResultController Create() => Create<PvpBattleResultController>("PvpBattleResultPanel");

    public override bool GoBack()
    {
        OnClose();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        isLive = !Battle.Info.IsVideo;
        Battle.Info.IsVideo = true;
        var page = IsDamageRanking ? damageResultController : HasSeveralPlayers ? multiResultController : (Component)singleResultController;
        page.Object.Active = true;
        AudioManager.Instance.PauseMusic();
        After(JingleSeconds, () => AudioManager.Instance.SetMusic(GlobalConfig.Instance.GetSceneMusic(nameof(BattleEndWnd))));
    }

    /// <summary>Leaves the battle for a function that makes the player stronger.</summary>
    public void LeaveFor(WndType function)
    {
        var fought = Log.OwnHeroes;
        End();
        Leave();
        BattleManager.Instance.LeaveToGrow(function, fought, isStruck: true);
    }

    /// <summary>Leaves the battle for its line-up, which shows who should stand elsewhere.</summary>
    public void LeaveForLineUp()
    {
        var (play, defends) = (Battle.Play.Id, IsOfDefenders);
        OnClose();
        SVSceneManager.WhenThere(() =>
        {
            if (TeamChapterManager.Instance.IsEmBattle(play, isOpen: true, camp: defends ? 1 : 0))
                TeamEmbattleController.Create(play, camp: defends);
        });
    }

    /// <summary>Anew with each reply: whoever skips at once may be here before the server's verdict.</summary>
    protected override void DrawState()
    {
        var isWin = isLive ? Log.IsWin : Log.IsComputedWin;
        var rewards = isLive && Log.Reward is { } json && json.IsArray() ? json : JsonValue.Array();
        var advice = isWin || !Log.TookPart ? "" : PvpCounsel.For(Battle, Log.OwnCamp);
        if (IsDamageRanking)
            damageResultController.Init(isWin, rewards);
        else if (HasSeveralPlayers)
            multiResultController.Init(isWin);
        else
            singleResultController.Init(isWin, advice);
        counsel.Text = IsDamageRanking || HasSeveralPlayers ? advice : "";
        if (Log.TookPart)
            TeamChapterManager.Instance.Advice = !isWin && PvpCounsel.BetterPlace(Battle, Log.OwnCamp) is { } place
                ? new(Battle.Play.Id, IsOfDefenders, place) { Rivals = Log.OtherHeroes }
                : null;
        ShowGains(IsDamageRanking ? [] : RewardTip.TransformToReward(rewards), Log.Moves.FirstOrDefault());
        ShowWays(canGoOn: isWin && Log.NextBattle is not null);
    }

    /// <summary>Goods on the left, and beside them what has become of a rank, a score or a bet; either alone in the middle.</summary>
    private void ShowGains(IReadOnlyList<RewardInfo> goods, PvpMove? moved)
    {
        (rewardObj.Active, move.Object.Active) = (goods.Count > 0, moved is not null);
        gains.Active = rewardObj.Active || move.Object.Active;
        var aside = rewardObj.Active && move.Object.Active ? Aside : 0;
        (rewardObj.Transform.LocalPosition, move.Transform.LocalPosition) = (new(-aside, 0, 0), new(aside, 0, 0));
        counsel.Transform.LocalPosition = new(0, gains.Active ? AboveGains : InTheirPlace, 0);
        rewardGrid.Show(goods);
        if (moved is not null)
            move.Show(moved);
    }

    private void ShowWays(bool canGoOn)
    {
        goOnBtn.Object.Active = canGoOn;
        closeBtn.Text = LanguageTool.GetText(canGoOn ? "quit_battle" : "continue_battle");
        buttons.EndWith(canGoOn && Log.IsNextAdvised ? goOnBtn : closeBtn);
    }

    private static void Leave()
    {
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_FINISH_ENTER);
        Log.ClearBattleResultReward();
    }

    private void OnClose()
    {
        End();
        Leave();
        BattleManager.Instance.OnQuitGame();
    }

    private void OnRePlay()
    {
        CloseImmediately();
        PvpScheduler.Instance?.RePlayGame();
    }

    /// <summary>The result stays until the battle comes, so a refusal leaves the player here.</summary>
    private void OnGoOn()
    {
        if (Log.NextBattle is { } next)
            goOnBtn.SendOnce(next);
        else
            OnClose();
    }

    private void OnStatistics() => PvpStatisticsController.Create();
}
