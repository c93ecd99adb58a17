namespace Sixways.Game.Battle;

/// <summary>
/// The result of a battle between camps, on the page that fits the play. Only the first result of a battle brings rewards: whoever looks at
/// it once more sees how it was computed.
/// </summary>
public sealed class PvpBattleResultController : UIComponent
{
    private const float JingleSeconds = 6.5f;

    private PvpBattleSingleResultController singleResultController = null!;
    private PvpBattleMultiResultController multiResultController = null!;
    private PvpBattleDamageResultController damageResultController = null!;
    private SceneObject rewardObj = null!;
    private RewardRow rewardGrid = null!;
    private Grid buttons = null!;
    private Button closeBtn = null!, goOnBtn = null!;
    private bool isLive;

    private static PvpBattleLogManager Log => PvpBattleLogManager.Instance;

    private static PvpBattleManager Battle => Log.Battle!;

    private static bool IsDamageRanking => (PvpPlayNum)Battle.Play.PlayNum == PvpPlayNum.MSWheelBattle;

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
        var page = IsDamageRanking ? damageResultController
            : Log.HasSeveralPlayers ? multiResultController
            : (Component)singleResultController;
        page.Object.Active = true;
        AudioManager.Instance.PauseMusic();
        After(JingleSeconds, () => AudioManager.Instance.SetMusic(GlobalConfig.Instance.GetSceneMusic(nameof(BattleEndWnd))));
    }

    /// <summary>Leaves the battle for a function that makes the player stronger.</summary>
    public void LeaveFor(WndType function)
    {
        End();
        Leave();
        BattleManager.Instance.LeaveFor(new((int)function));
    }

    /// <summary>Anew with each reply: whoever skips at once may be here before the server's verdict.</summary>
    protected override void DrawState()
    {
        var isWin = isLive ? Log.IsWin : Log.IsComputedWin;
        var rewards = isLive && Log.Reward is { } json && json.IsArray() ? json : JsonValue.Array();
        if (IsDamageRanking)
            damageResultController.Init(isWin, rewards);
        else if (Log.HasSeveralPlayers)
            multiResultController.Init(isWin);
        else
            singleResultController.Init(isWin);
        var goods = IsDamageRanking ? [] : RewardTip.TransformToReward(rewards);
        rewardObj.Active = goods.Count > 0;
        rewardGrid.Show(goods);
        ShowWays(canGoOn: isWin && Log.TookPart && Battle.Play.Id == PvpPlayId.CampTrial && CampTrialMgr.Instance.CanGoOn);
    }

    /// <summary>After a wave of the time temple the next may follow at once.</summary>
    private void ShowWays(bool canGoOn)
    {
        goOnBtn.Object.Active = canGoOn;
        closeBtn.Kind = canGoOn ? ButtonKind.Plain : ButtonKind.Main;
        closeBtn.Text = LanguageTool.GetText(canGoOn ? "quit_battle" : "continue_battle");
        buttons.Arrange();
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
    private void OnGoOn() => goOnBtn.SendOnce(CampTrialMgr.Instance.Fight);
}
