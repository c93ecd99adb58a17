namespace Sixways.Game.Battle;

/// <summary>The result of a battle, on the page of victory or of defeat.</summary>
public sealed class BattleEndWnd : UIComponent
{
    private const int MaskedFrames = 3;

    /// <summary>The jingle fades by then, and a quiet piece takes over for as long as the player reads.</summary>
    private const float JingleSeconds = 6.5f;

    private BattleWinWnd winWnd = null!;
    private BattleLoseWnd loseWnd = null!;
    private Widget victoryPage = null!;
    private SceneObject maskObj = null!;
    private int starsToExplain;

    public bool battleWin { get; private set; }

    /// <summary>Until then it takes no touches and holds the popups back.</summary>
    public bool IsRevealed => !maskObj.Active;

    /// <summary>Other players' line-ups can be looked at, and liked.</summary>
    internal static bool ShowsLineUps => Battle.battleType == BattleType.PveInstance;

    private static BattleManager Battle => BattleManager.Instance;

    public static BattleEndWnd Create() => Create<BattleEndWnd>("BattleEndWnd");

    public void BattleEnd(bool isWin, JsonValue data)
    {
        battleWin = isWin;
        FightWnd.Instance?.HideHud();
        (winWnd.Object.Active, loseWnd.Object.Active) = (isWin, !isWin);
        AudioManager.Instance.PauseMusic();
        if (isWin)
            winWnd.Init(data);
        else
            loseWnd.Init(data, OnGrow);
        if (isWin && data.GetInt("star") < StoryTables.MostStars && !GuideManager.Instance.IsGuiding())
            starsToExplain = data.GetInt("star");
        FrameTimer.Add(Object, () => maskObj.Active = false, MaskedFrames, 1);
        After(JingleSeconds, () => AudioManager.Instance.SetMusic(GlobalConfig.Instance.GetSceneMusic(nameof(BattleEndWnd))));
    }

    public override bool GoBack()
    {
        if (IsRevealed)
            OnQuitGame();
        return true;
    }

    protected override void DrawState()
    {
        if (loseWnd.Object.Active)
            loseWnd.ShowLineUps();
    }

    /// <summary>Whenever nothing lies on top, the next popup that the victory has earned comes; the tips on stars are the last.</summary>
    protected override void OnFrame()
    {
        // One big word must not shine through the other.
        victoryPage.Alpha = UIManager.GetInstance().PeakUIComponent() is PlayerLevelUpController ? 0 : 1;
        if (!IsRevealed || !IsOnTop)
            return;
        GotoFucManager.Instance.DequeueFunc();
        if (starsToExplain == 0 || !IsOnTop)
            return;
        UnFullstarPanel.Create(starsToExplain);
        starsToExplain = 0;
    }

    /// <summary>One of the first lessons begins again after a defeat. Whoever can't pay for it may leave.</summary>
    private void OnQuitGame()
    {
        if (!battleWin && Battle.plan.IsLesson && KnapsackManager.Instance.IsCostEnough(Battle.plan.Costs))
        {
            loseWnd.SendOnce(Battle.OnResetGame);
            return;
        }
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_FINISH_ENTER);
        Battle.OnQuitGame();
    }

    private void OnQuestReward()
    {
        if (GuideManager.Instance.IsGuiding())
            return;
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_FINISH_ENTER);
        Battle.LeaveForTown();
    }

    private void OnRestart(SceneObject button) => button.SendOnce(Battle.OnResetGame);

    private void OnNext(SceneObject button) => button.SendOnce(Battle.OnNextPassGame);

    private void OnLineUps() => StoryEmbattleRecommendCtrl.Create();

    private void OnStatistics() => BattleStatisticsController.Create();

    private void OnGrow(WndType function)
    {
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_FINISH_ENTER);
        Battle.LeaveFor(new((int)function));
    }
}
