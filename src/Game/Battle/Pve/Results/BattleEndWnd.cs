namespace Sixways.Game.Battle;

/// <summary>The result of a battle, on the page of victory or of defeat.</summary>
public sealed class BattleEndWnd : UIComponent
{
    /// <summary>Long enough for the stars to land. A press that was meant for the fight does not leave the result unread.</summary>
    private const float RevealSeconds = 1.2f;

    /// <summary>Whoever fights a battle once more has seen its stars land.</summary>
    private const float RevealSecondsAgain = 0.5f;

    /// <summary>So much later the rewards have landed, too. Then a press or a while brings what comes on top, such as a new hero.</summary>
    private const float SecondsToWhole = 1.2f, LongestLook = 3.2f;

    /// <summary>
    /// The advice on stars hides neither rewards nor buttons, only the word that it follows. A defeat often comes in the middle of a cast.
    /// </summary>
    private const float SecondsBeforeAdvice = 0.6f;

    /// <summary>The jingle fades by then, and a quiet piece takes over for as long as the player reads.</summary>
    private const float JingleSeconds = 6.5f;

    /// <summary>Whoever aims casts about once a second, and may go on for a while before he has seen that it is over.</summary>

    private const float SecondsToShowChoices = 0.25f;

    private readonly List<Widget> choices = [];
    private BattleWinWnd winWnd = null!;
    private BattleLoseWnd loseWnd = null!;
    private Widget victoryPage = null!;
    private SceneObject maskObj = null!, moreLab = null!;
    private int starsToExplain;
    private bool isToldInFull;

    public bool battleWin { get; private set; }

    /// <summary>Until then it takes no touches and holds the popups back.</summary>
    public bool IsRevealed => !maskObj.Active;

    /// <summary>Other players' line-ups can be looked at, and liked.</summary>
    internal static bool ShowsLineUps =>
        Battle.battleType == BattleType.PveInstance && GotoFucManager.Instance.IsLevelFull(WndType.StoryRecommend);

    /// <summary>A defeat leads back into the same battle. Whoever can't pay for it may leave.</summary>
    internal static bool BeginsAgain =>
        Battle.plan.IsLesson && Battle.CanFightAgain && KnapsackManager.Instance.IsCostEnough(Battle.plan.Costs);

    private static BattleManager Battle => BattleManager.Instance;

    public static BattleEndWnd Create() => Create<BattleEndWnd>("BattleEndWnd");

    public void BattleEnd(bool isWin, JsonValue data)
    {
        battleWin = isWin;
        LastTry.Instance.Learn(isWin ? data.GetInt("star") : 0);
        FightWnd.Instance?.HideHud();
        (winWnd.Object.Active, loseWnd.Object.Active) = (isWin, !isWin);
        AudioManager.Instance.PauseMusic();
        if (isWin)
            winWnd.Init(data);
        else
            loseWnd.Init(data, OnGrow);
        if (isWin && data.GetInt("star") < StoryTables.MostStars && !GuideManager.Instance.IsGuiding())
            starsToExplain = data.GetInt("star");
        Run(Reveal());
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
        if (winWnd.Object.Active)
            winWnd.ShowPrice();
        if (!loseWnd.Object.Active)
            return;
        loseWnd.ShowPrice();
        loseWnd.ShowLineUps();
    }

    /// <summary>
    /// Whenever nothing lies on top, the next popup that the victory has earned comes; the advice on stars is the last. The ways on are not
    /// seen before that: nobody reaches for one of them and meets what comes instead.
    /// </summary>
    protected override void OnFrame()
    {
        // One big word must not shine through the other.
        victoryPage.Alpha = UIManager.GetInstance().PeakUIComponent() is PlayerLevelUpController or RoadWonCtrl ? 0 : 1;
        if (isToldInFull)
            choices.ForEach(static page => page.Alpha = MathF.Min(1, page.Alpha + Clock.RealStep / SecondsToShowChoices));
        if (!IsRevealed || !IsOnTop)
            return;
        GotoFucManager.Instance.DequeueFunc();
        if (!IsOnTop || GotoFucManager.Instance.HasWaitingPopups)
            return;
        isToldInFull = true;
        if (starsToExplain is not (> 0 and var stars))
            return;
        starsToExplain = 0;
        UnFullstarPanel.Create(stars, covered: () => starsToExplain = stars);
    }

    private IEnumerator<Wait> Reveal()
    {
        yield return Wait.Seconds(battleWin && Battle.plan.IsWonBefore ? RevealSecondsAgain : RevealSeconds);
        if (GotoFucManager.Instance.HasWaitingPopups)
        {
            yield return Wait.Seconds(SecondsToWhole);
            moreLab.Active = true;
            yield return ForPress(LongestLook);
            moreLab.Active = false;
        }
        else
            yield return Wait.Seconds(starsToExplain > 0 || !battleWin ? SecondsBeforeAdvice : 0);
        maskObj.Active = false;
    }

    private static Wait ForPress(float longest)
    {
        var now = Clock.Real;
        return Wait.Until(() => Pointer.LastRelease.Time > now || Clock.Real > now + longest);
    }

    private void OnQuitGame()
    {
        if (!battleWin && BeginsAgain)
        {
            loseWnd.SendOnce(Battle.OnResetGame);
            return;
        }
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_FINISH_ENTER);
        if (battleWin)
            Battle.OnQuitGame();
        else
            Battle.LeaveDefeat();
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

    private void OnLineUps() => GotoFucManager.Instance.GotoFunctionOfId(WndType.StoryRecommend);

    private void OnStatistics() => BattleStatisticsController.Create();

    private void OnGrow(WndType function)
    {
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_FINISH_ENTER);
        Battle.LeaveToGrow(function, Battle.agentManager.Fought, Battle.plan.HasBoss);
    }
}
