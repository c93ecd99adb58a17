/*
 * Draws one of two knockout brackets, from the group matches through semi-finals and final to the
 * champion, with the state of the evening beside it. Create waits for the player's group name,
 * picks the tab and calls Load, which requests the brackets from OutGameManager; DrawState reads
 * the chosen one from there. Load runs again on resume and on a timer. Changing tabs needs no
 * request, as Load asks for both brackets where there is a master group.
 */
namespace Sixways.Game.Summit;

/// <summary>The knockout: four groups climb from both sides towards the cup.</summary>
public sealed class UIOutGame : SummitScreen
{
    private const int KingTab = 0, MasterTab = 1;

    private SubTabs brackets = null!;
    private OutGameGroupItem[] allGroup = [];
    private OutGamePlayerHeadItem[] groupWinners = [], finalists = [];
    private OutGamePlayerHeadItem champion = null!;
    private SceneObject championParten = null!, tonight = null!;
    private Label championName = null!, stepName = null!, matchTime = null!;
    private Countdown nextChange = null!;
    private Button mMyGameBtn = null!;

    private static OutGameManager Knockout => OutGameManager.Instance;

    private string GroupName => OutGameManager.GroupName(brackets.Index == KingTab);

    /// <summary>
    /// Opens on the bracket in which the player fights, or else on the one that he looked at last. Who has pressed twice before the answer
    /// gets one.
    /// </summary>
    /// <param name="door">Whoever has left this screen by then sees nothing.</param>
    public static void Create(Component? door = null) => Knockout.LoadMyGroupName(door, () =>
    {
        if (UIManager.GetInstance().PeakUIComponent() is UIOutGame)
            return;
        var screen = Create<UIOutGame>("OutGamePanel");
        var group = Knockout.myGroupName != "" ? Knockout.myGroupName : Knockout.ShownGroup;
        // The player's own group goes before the one last shown. The master tab is taken only if
        // that bracket exists this season; any other name falls back to the king tab.
        screen.brackets.Index = Season.HasMasterGroup && group == OutGameManager.GroupName(isKing: false) ? MasterTab : KingTab;
        screen.Load();
    });

    /// <summary>A match may have been fought meanwhile.</summary>
    public override void OnResume()
    {
        base.OnResume();
        Load();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        const int look = 60;
        // Create and OnResume load by themselves; this keeps a screen up to date that simply stays
        // open.
        Repeat(look, look, Load);
    }

    protected override void DrawState()
    {
        var (name, bracket) = (GroupName, Knockout.Bracket(GroupName));
        foreach (var (group, item) in allGroup.Index())
            item.SetInfo(name, bracket.MatchesOf(group));
        // The positions carry meaning: the first semi-final in Finals belongs to groups 0 and 2,
        // the second to 1 and 3, by group % 2 below. Group 3, for example, looks for its next
        // match at index 1. Matches that do not exist yet come out as null.
        var semiFinals = bracket.Finals.Where(match => match.step == PeakGameState.OutGame4To2).ToList();
        var final = bracket.Finals.FirstOrDefault(match => match.step == PeakGameState.OutGameChampion);
        // A and C meet on the left side, B and D on the right.
        foreach (var (group, head) in groupWinners.Index())
            head.SetInfo(name, LastOf(bracket.MatchesOf(group)), semiFinals.ElementAtOrDefault(group % 2));
        foreach (var (side, head) in finalists.Index())
            head.SetInfo(name, semiFinals.ElementAtOrDefault(side), final);
        champion.SetInfo(name, final, next: null);
        // Without a final there is no winner and the name is empty. The line below also counts a
        // missing final as not over, so the panel for tonight stays until the final is decided.
        championName.Text = Label.Plain(final?.Winner?.name ?? "");
        (championParten.Active, tonight.Active) = (final is { IsOver: true }, final is not { IsOver: true });
        DrawTonight();
        mMyGameBtn.Grey = Knockout.myTeamId == 0;
    }

    /// <summary>Both brackets, so that the other one is there at once.</summary>
    private void Load()
    {
        // The timer and the resume both lead here, so a screen that has ended must not ask any
        // more.
        if (IsOver)
            return;
        Knockout.LoadOutGameInfo(OutGameManager.GroupName(isKing: true));
        if (Season.HasMasterGroup)
            Knockout.LoadOutGameInfo(OutGameManager.GroupName(isKing: false));
    }

    /// <summary>
    /// A group's last match is the one from eight to four; null while the group has none.
    /// </summary>
    private static OutGameMatch? LastOf(IReadOnlyList<OutGameMatch> group) =>
        group.FirstOrDefault(match => match.step == PeakGameState.OutGame8TO4);

    private void DrawTonight()
    {
        stepName.Text = UIPeakGame.StepName(Season.gameState);
        // Tested in this order: while bets are taken the clock runs to their close; once betStatus
        // has reached the current step, to the start of the matches; otherwise they are running.
        matchTime.Text = LanguageTool.GetText(
            Season.TakesBets ? "summit_bets_close" : Season.betStatus == Season.gameState ? "summit_matches_begin" : "summit_matches_run");
        nextChange.End = Season.NextChange;
    }

    private void OnBracket(int tab)
    {
        // Without a master group the tab jumps back and ShownGroup is left alone. Otherwise the
        // choice is remembered there, and Create uses it for players who have no group of their
        // own.
        if (tab == MasterTab && !Season.HasMasterGroup)
        {
            brackets.Index = KingTab;
            WeakTipCtrl.CreateTip(LanguageConstant.NO_MASTER_GROUP);
            return;
        }
        Knockout.ShownGroup = GroupName;
        Stale();
    }

    private void OnGroupA() => OutGameSortWindow.Create(GroupName, group: 0);

    private void OnGroupB() => OutGameSortWindow.Create(GroupName, group: 1);

    private void OnGroupC() => OutGameSortWindow.Create(GroupName, group: 2);

    private void OnGroupD() => OutGameSortWindow.Create(GroupName, group: 3);

    private void OnFinals() => OutGameSortWindow.Create(GroupName, OutGameSortWindow.Finals);

    private void OnMyGame()
    {
        // Looks in the player's own bracket, which need not be the one on show. The greyed button
        // still gets an answer, through the tip.
        if (Knockout.Bracket(Knockout.myGroupName).Match(Knockout.myTeamId) is { } match)
            UILineup.Create(Knockout.myGroupName, match);
        else
            WeakTipCtrl.CreateTip(LanguageConstant.NO_MY_GAME);
    }

    private void OnBets() => UIBetRecording.Create();

    private void OnRewards() => UIOutGameRewardPanel.Create();

    private void OnGlory() => UIGloriousTip.Create();

    private void OnShop() => StoreCtrl.Create(StoreTabId.PeakGameStore);
}
