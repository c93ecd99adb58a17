/*
 * Drives the friend window with its three pages: friends, players to ask, and applicants.
 * FriendManager holds the players; this screen keeps just the page, the delete mode and the ticked
 * ids, and DrawState rebuilds the list, bars and counts from them. Buttons send requests through
 * the manager and do not touch its lists themselves. Rows report ticks back through DelSelectBack,
 * and two timers ask for online states and count down the refresh button.
 */
namespace Sixways.Game.Social;

/// <summary>Friends on the porch, others to ask, and those who have asked; each page has its own bar at the foot.</summary>
public sealed class FriendController : UIComponent
{
    private const string WND_PATH = "FriendWnd";
    private const int Add = 1, Applicants = 2;
    private const float AskEvery = 20;

    /// <summary>
    /// Ids ticked for deletion. They are kept here and not in the rows, which receive their tick
    /// through SetInfo at each draw; changing page or mode empties the set.
    /// </summary>
    private readonly HashSet<string> delList = [];
    private SubTabs pages = null!;
    private Fact friendLimit = null!, todayDisStrength = null!, applyNum = null!;
    private UIEndlessList endList = null!;
    private EmptyState noFriendObj = null!;
    private SceneObject[] bottoms = [];
    /// <summary>
    /// Index 0 is the dot for gifts that can be taken, index 1 the one for applicants.
    /// </summary>
    private RedDot[] waiting = [];
    private SceneObject usualBar = null!, delBar = null!;
    private Button delFriendBtn = null!, delOkBtn = null!, receiveStrengthAllBtn = null!, giveStrengthAllBtn = null!;
    private Button lookForBtn = null!, refreshBtn = null!, addFriendAllBtn = null!, noAllBtn = null!, okAllBtn = null!;
    private Field lookForInput = null!;
    /// <summary>
    /// The players as last drawn. The online query and the grey state of the buttons for all go by
    /// this list, so they concern the current page.
    /// </summary>
    private List<FriendData> shown = [];
    private bool isDel;

    private static FriendManager Manager => FriendManager.Instance;

    /// <param name="page">0 for friends, 1 to find some, 2 for those who have asked.</param>
    public static FriendController Create(int page)
    {
        // When each was here last is as old as the list.
        Manager.onLoadFriend();
        var screen = Create<FriendController>(WND_PATH);
        screen.pages.Index = page;
        // Puts the page into its starting state and, for page 1, also asks for players to
        // recommend.
        screen.OnPage(page);
        return screen;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Repeat(0, AskEvery, UpdateLine);
        Repeat(1, 1, ShowPause);
    }

    protected override void DrawState()
    {
        var page = pages.Index;
        foreach (var (number, bar) in bottoms.Index())
            bar.Active = number == page;
        (usualBar.Active, delBar.Active) = (!isDel, isDel);
        // Friends that are gone lose their tick. This is how a deletion empties the set:
        // DeleteChosen leaves it alone, and the ids drop out once the manager no longer knows
        // them.
        delList.RemoveWhere(id => !Manager.IsFriend(id));
        var players = page switch { Add => Manager.GetRecommended(), Applicants => Manager.GetApplicants(), _ => Manager.GetMyFriends() };
        // Delete mode puts those longest away first. Otherwise a waiting gift weighs most, then
        // being online, then battleSword, level and the latest visit: an offline friend with a
        // gift and 100 battleSword stands above an online one without a gift and 900.
        shown = isDel
            ? [.. players.OrderBy(player => player.updateAt)]
            :
            [
                .. players.OrderByDescending(player => player.CanRecv).ThenByDescending(player => player.IsOnline)
                    .ThenByDescending(player => player.battleSword).ThenByDescending(player => player.lv)
                    .ThenByDescending(player => player.updateAt),
            ];
        endList.Show(shown, (FriendItem row, FriendData player) =>
            row.SetInfo(player, page, isDel, delList.Contains(player.gpid), DelSelectBack));
        (noFriendObj.Text, noFriendObj.Hint) = (
            LanguageTool.GetTextOf("friend_not_body_{0}", page), LanguageTool.GetTextOf("friend_not_hint_{0}", page));
        ShowCounts();
    }

    /// <summary>
    /// Opened without values, it shows page 0, the friends.
    /// </summary>
    [Function(WndType.Friend)]
    private static void Open(IReadOnlyList<int> values) => Create(values.FirstOrDefault());

    private void ShowCounts()
    {
        friendLimit.Value = $"{Manager.GetMyFriends().Count}/{GlobalConfig.Instance.friendLimit}";
        todayDisStrength.Value = $"{Manager.GiftsLeft}";
        applyNum.Value = $"{Manager.GetApplicants().Count}";
        // Gifts that can no longer be taken today do not light the dot: with five waiting and
        // GiftsLeft at 0 the count is 0 and the dot is hidden.
        ShowWaiting(waiting[0], Manager.GiftsLeft > 0 ? Manager.GetStrengthNum() : 0);
        ShowWaiting(waiting[1], Manager.GetApplicants().Count);
        delFriendBtn.Object.Active = Manager.HasFriend();
        (receiveStrengthAllBtn.Grey, giveStrengthAllBtn.Grey) = (!Manager.CanRecvStrength(), !Manager.CanGiveStrength());
        addFriendAllBtn.Grey = okAllBtn.Grey = noAllBtn.Grey = shown.Count == 0;
        delOkBtn.Grey = delList.Count == 0;
    }

    private static void ShowWaiting(RedDot dot, int count) => (dot.Object.Active, dot.Count) = (count > 0, count);

    private void OnPage(int page)
    {
        isDel = false;
        delList.Clear();
        lookForInput.Value = "";
        endList.ToStart();
        // Opening the page is not a press, so it asks even during the refresh pause and does not
        // start a new one.
        if (page == Add)
            Manager.Recommend(isPressed: false);
        Stale();
    }

    private void UpdateLine()
    {
        // An empty page has nobody to ask about, so no query goes out.
        if (shown.Count > 0)
            Manager.UpdateLine(this, shown.Select(player => player.gpid));
    }

    private void ShowPause() => refreshBtn.Pause(LanguageConstant.FRIEND_REFRESH, Manager.ResetDisTime);

    private void DelSelectBack(string gpId)
    {
        // Toggles the tick: Remove returns false when the id was not in the set, and then it is
        // added.
        if (!delList.Remove(gpId))
            delList.Add(gpId);
        Stale();
    }

    private void OnDelete() => SetDel(true);

    private void OnBack() => SetDel(false);

    private void SetDel(bool isOn)
    {
        // The way back stands where the way there was.
        Pointer.EndClick();
        isDel = isOn;
        delList.Clear();
        endList.ToStart();
        Stale();
    }

    private void OnDeleteOk()
    {
        // Without a tick no dialog opens.
        if (delList.Count > 0)
            ConfirmDlg.CreateWarning(
                DeleteChosen, LanguageTool.GetText(LanguageConstant.FRIEND_DEL),
                LanguageTool.GetText(LanguageConstant.DO_YOU_DEL_FRIENDS));
    }

    /// <summary>The player may go on choosing.</summary>
    private void DeleteChosen() => delOkBtn.SendOnce(() => Manager.onFriendDel(delList));

    private void OnGiveAll()
    {
        // Asked again at the press, since the manager may have changed after the button was last
        // drawn.
        if (Manager.CanGiveStrength())
            giveStrengthAllBtn.SendOnce(() => Manager.GiveStrength());
    }

    private void OnReceiveAll()
    {
        if (Manager.CanRecvStrength())
            receiveStrengthAllBtn.SendOnce(() => Manager.ReceiveStrength());
    }

    private void OnLookFor()
    {
        // A blank input does nothing; otherwise the text goes out without the spaces around it.
        if (!string.IsNullOrWhiteSpace(lookForInput.Value))
            lookForBtn.SendOnce(() => Manager.Search(lookForInput.Value.Trim()));
    }

    private void OnRefresh()
    {
        Manager.Recommend(isPressed: true);
        // Shows the countdown at once instead of at the timer's next turn, up to a second later.
        ShowPause();
    }

    private void OnAddAll() => addFriendAllBtn.SendOnce(Manager.onFriendAddAll);

    private void OnNoAll() => noAllBtn.SendOnce(Manager.onFriendApplyDeltAll);

    private void OnOkAll() => okAllBtn.SendOnce(Manager.onFriendAcceptAll);
}
