/*
 * Shows either the list of private partners or one open talk, as the page given to Show demands.
 * In a talk the partners stand in a row with their online state, which is asked for every 20
 * seconds while the widget is active and at once when the talk changes. Choosing a partner in
 * either list stores the id in ChatManager and sends the panel to PrivateIn.
 */
namespace Sixways.Game.Social;

/// <summary>Private talks: the list of partners, or one talk below a row of all partners.</summary>
public sealed class ChatPrivateCtrl : Widget
{
    private const float AskEvery = 20;

    private UIEndlessList privateOutPart = null!, inMsgItemGrid = null!;
    private SceneObject privateInPart = null!;
    private ChatList privateChatTable = null!;
    /// <summary>
    /// The last answer, replaced as a whole. A partner missing from it is passed to the row as
    /// null, unknown, and not as offline.
    /// </summary>
    private Dictionary<string, bool> online = [];
    /// <summary>
    /// The partner whose talk was drawn last. It keeps repeated draws of the same talk from asking
    /// for online states again.
    /// </summary>
    private string shown = "";
    /// <summary>
    /// Set by Show and read by IsEmpty, so the two must be called in that order.
    /// </summary>
    private bool isTalk;

    private static ChatManager Chat => ChatManager.Instance;

    public bool IsEmpty =>
        isTalk ? Chat.GetPrivateChatInfoListByGpid(Chat.CurPrivateChatPlayerGpid).Count == 0 : Chat.GetPrivateRecordPlayerList().Count == 0;

    /// <param name="covered">So much of the talk's foot is hidden.</param>
    public void Show(ChatPanelCtrl.PageType page, int covered)
    {
        privateChatTable.Covered = covered;
        isTalk = page == ChatPanelCtrl.PageType.PrivateIn;
        (privateOutPart.Object.Active, privateInPart.Active) = (!isTalk, isTalk);
        if (isTalk)
            ShowTalk();
        else
            privateOutPart.Show(Chat.GetPrivateRecordPlayerList(),
                (ChatOutMsgItemCtrl row, ArenaRankData partner) => row.SetData(partner, OnSelectedPlayer));
    }

    public void ToEnd() => privateChatTable.ToEnd();

    public void UpdateTime()
    {
        foreach (var unit in privateChatTable.Shown)
            unit.UpdateTime();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Repeat(0, AskEvery, AskWhoIsOnline);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Cancel(AskWhoIsOnline);
    }

    private void ShowTalk()
    {
        var current = Chat.CurPrivateChatPlayerGpid;
        Chat.RedMsgByGpid(current);
        inMsgItemGrid.Show(Chat.GetPrivateRecordPlayerList(), (ChatInMsgItemCtrl row, ArenaRankData partner) =>
            row.SetData(
                partner, partner.GpId == current, online.TryGetValue(partner.GpId, out var isOnline) ? isOnline : null,
                OnSelectedPlayer));
        privateChatTable.Show(Chat.GetPrivateChatInfoListByGpid(current));
        if (shown == current)
            return;
        // Stored before asking, so the next draw of this talk returns above and leaves further
        // questions to the timer.
        shown = current;
        AskWhoIsOnline();
    }

    private void AskWhoIsOnline()
    {
        var partners = Chat.GetPrivateRecordPlayerList().Select(partner => partner.GpId).ToList();
        if (partners.Count > 0)
            ChatManager.QueryPlayerOnlineState(this, partners, states => online = states);
    }

    private void OnSelectedPlayer(string gpId)
    {
        // The id goes first: SwitchPage reads it to tell whether the input now has other readers.
        Chat.CurPrivateChatPlayerGpid = gpId;
        Object.Above<ChatPanelCtrl>()!.SwitchPage(ChatPanelCtrl.PageType.PrivateIn);
    }
}
