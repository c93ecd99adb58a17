/*
 * Draws one row of the private talk list: the partner's head, name and VIP mark, the latest line
 * with its time, and the unread count. ChatPrivateCtrl fills rows through SetData and hands in the
 * callback that opens a talk. Deleting goes through a confirmation, then removes the record and
 * leads the chat back to the partner list.
 */
namespace Sixways.Game.Social;

/// <summary>A partner of a private talk, with the last line and the way to forget all of them.</summary>
public sealed class ChatOutMsgItemCtrl : Component
{
    private Card card = null!;
    private PlayerHeadCtrl headCtrl = null!;
    private Badge vipLab = null!;
    private Label nameLab = null!, timeLab = null!;
    private UIMixLabel lastLab = null!;
    private RedDot redNumLab = null!;
    private ArenaRankData partner = null!;
    private Action<string>? mCallback;

    private static ChatManager Chat => ChatManager.Instance;

    public void SetData(ArenaRankData player, Action<string> callback)
    {
        (partner, mCallback) = (player, callback);
        headCtrl.Init(player.Icon, player.Frame, player.Level);
        (nameLab.Text, vipLab.Text) = (Label.Plain(player.PLayerName), GameUtil.GetVipMark(player.VipLevel));
        var lines = Chat.GetPrivateChatInfoListByGpid(player.GpId);
        // Index 0 is taken as the latest line, so the list has to come newest first; with no
        // lines, text and time stay empty.
        lastLab.Text = lines.At(0)?.GetMessage() ?? "";
        timeLab.Text = lines.At(0) is { } last ? TimeUtility.GetTimeShortText2(last.Time) : "";
        // With three lines of which two are unread the dot shows 2 and the card is marked; at 0
        // both go out.
        var unread = lines.Count(line => !line.IsRead);
        (redNumLab.Count, redNumLab.Object.Active, card.Chosen) = (unread, unread > 0, unread > 0);
    }

    private void OnSelectPlayer() => mCallback.Call(partner.GpId);

    private void OnDelete()
    {
        // This row may show somebody else by the time of the answer.
        var chosen = partner;
        ConfirmDlg.CreateWarning(
            () => Forget(chosen), LanguageTool.GetText("deleget_record"), LanguageTool.GetText("sure_deleget_chat_record"));
    }

    private static void Forget(ArenaRankData player)
    {
        Chat.RemovePrivateRecordPlayer(player);
        WeakTipCtrl.CreateTip("deleget_succed");
        UIManager.Find<ChatPanelCtrl>()?.SwitchPage(ChatPanelCtrl.PageType.PrivateOut);
    }
}
