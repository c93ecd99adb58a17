namespace Sixways.Game.Battle;

// The ways out of a battle: back, again, or on to the next.
public sealed partial class BattleManager
{
    /// <summary>Whether the day allows this battle once more, and the mode offers it.</summary>
    public bool CanFightAgain => plan is { Again: not null, HasMore: { } hasMore } && hasMore();

    /// <summary>Asks for the battle to which the victory leads; null when there is none.</summary>
    public FollowingBattle? NextBattle => plan.Next();

    /// <summary>What the place is called to which a defeat leads back, and where the battle waits; null where it leads elsewhere.</summary>
    public string? PlaceToRetry => plan.WayToRetry is var (page, name)
        && (UIManager.GetInstance().ParkedPage is not { } from || (int)from.wndType == page.Id) ? name : null;

    /// <summary>Leaves the battle for the screens that the player came from, or else for the town.</summary>
    public void OnQuitGame() => QuitFor(plan.Page, isMeant: false);

    /// <summary>Leaves a defeat. Whoever has come straight from the town finds the lost battle chosen.</summary>
    public void LeaveDefeat() => QuitFor(plan.WayToRetry?.Page ?? plan.Page, isMeant: true);

    private void QuitFor(GotoPageInfo? page, bool isMeant)
    {
        Leave();
        SVSceneManager.GetInstance().RecoveryUIContext();
        SVSceneManager.GetInstance().PlayMusic();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_QUIT_BATTLE);
        // Dialogs alone would stand over an empty field. Practice needs no login, and without one there is no town.
        if (UIManager.GetInstance().TopPage is { isBasePanel: false } || PlayerInfo.Instance.GpId == "")
            return;
        if (page is not null)
            GotoFucManager.Instance.SetOpenPanel([page], isMeant);
        MainScene.Load();
    }

    /// <summary>Leaves the battle, and opens a screen, or several on one another, over whatever that has led to.</summary>
    public void LeaveFor(params IReadOnlyList<GotoPageInfo> pages)
    {
        plan = plan with { Page = pages[0] };
        OnQuitGame();
        if (SVSceneManager.GetInstance().IsLoadingScene())
        {
            GotoFucManager.Instance.SetOpenPanel(pages);
            return;
        }
        foreach (var page in pages)
            GotoFucManager.Instance.GotoFunctionOfId(page.Id, page.Values);
    }

    /// <summary>Leaves a defeat for a function that makes the player stronger.</summary>
    /// <inheritdoc cref="WaysToGrow.Init"/>
    public void LeaveToGrow(WndType function, IReadOnlyCollection<int> fought, bool isStruck) =>
        LeaveFor(WayToGrow.PagesOf(function, fought, isStruck));

    /// <summary>Leaves the battle for the town, whatever the player came from.</summary>
    public void LeaveForTown()
    {
        // Without a page to go back to, the town would open the battle's own.
        plan = plan with { Page = null };
        OnQuitGame();
        UIManager.GetInstance().CloseAllUI(isExceptBasePanel: true, isIncludeActive: true);
        SVSceneManager.LeaveBattleForMain();
    }

    /// <summary>Nothing is cleared before the new battle opens, so a refusal leaves the player where he is.</summary>
    public void OnResetGame() => plan.Again.Call();

    /// <summary>The way on may have closed while the player looked at the result: then he sees where he stands.</summary>
    /// <inheritdoc cref="OnResetGame"/>
    public void OnNextPassGame()
    {
        if (NextBattle is not { } next)
        {
            OnQuitGame();
            return;
        }
        next.Enter();
    }

    private static void ClearScreens()
    {
        ShowGoldManager.Instance.Clear();
        FightWnd.Instance?.Clear();
    }
}
