namespace Sixways.Game.Battle;

// The ways out of a battle: back, again, or on to the next.
public sealed partial class BattleManager
{
    /// <summary>
    /// Leaves the battle for the screens that the player came from, or else for the town, and lists the friends who have asked meanwhile
    /// to share the player's star.
    /// </summary>
    public void OnQuitGame()
    {
        Quit();
        ArenaManager.Instance.ShowStarApplicants();
    }

    /// <summary>Leaves the battle, and opens a screen over whatever that has led to.</summary>
    public void LeaveFor(GotoPageInfo page)
    {
        plan = plan with { Page = page };
        OnQuitGame();
        if (!SVSceneManager.GetInstance().IsLoadingScene())
            GotoFucManager.Instance.GotoFunctionOfId(page.Id, page.Values);
    }

    /// <summary>Leaves the battle for the town, whatever the player came from.</summary>
    public void LeaveForTown()
    {
        // Without a page to go back to, the town would open the battle's own.
        plan = plan with { Page = null };
        Quit();
        UIManager.GetInstance().CloseAllUI(isExceptBasePanel: true, isIncludeActive: true);
        SVSceneManager.LeaveBattleForMain();
    }

    /// <summary>Nothing is cleared before the new battle opens, so a refusal leaves the player where he is.</summary>
    public void OnResetGame() => plan.Again.Call();

    /// <inheritdoc cref="OnResetGame"/>
    public void OnNextPassGame() => plan.Next.Call();

    private void Quit()
    {
        var page = plan.Page;
        Leave();
        SVSceneManager.GetInstance().RecoveryUIContext();
        SVSceneManager.GetInstance().PlayMusic();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_QUIT_BATTLE);
        // Dialogs alone would stand over an empty field. Practice needs no login, and without one there is no town.
        if (UIManager.GetInstance().TopPage is { isBasePanel: false } || PlayerInfo.Instance.GpId == "")
            return;
        if (page is not null)
            GotoFucManager.Instance.SetOpenPanel([page]);
        MainScene.Load();
    }

    private static void ClearScreens()
    {
        ShowGoldManager.Instance.Clear();
        FightWnd.Instance?.Clear();
    }
}
